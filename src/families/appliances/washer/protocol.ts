import { action, observable } from 'mobx'
import { now } from '../../../core/util/now'
import { readNumber, toNumber } from '../../../core/util/outside'
import { writeDay, writeTime } from '../../../core/util/words'
import { SWITCHED_PROTOCOL } from '../../../things/kits/SWITCHED_PROTOCOL'
import { type FaultCode, readFault } from '../../../things/kits/appliance/fault'
import type { ReportsFaults } from '../../../things/protocol/abilities'
import { reportedAs, reportedText } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

const minute = 60_000
/** The states of a wash that has begun. */
const washing = ['start', 'work', 'pause', 'fault']

/** The state of a washing machine. The methods return commands. */
export class MIDEA_WASHING_MACHINE_PROTOCOL extends SWITCHED_PROTOCOL implements ReportsFaults {
  protected override get switchKey() {
    return 'power'
  }
  /** "start", "work", "pause", "delay", "order", "fault"; anything else is idle. */
  @reportedText accessor running_status = ''
  @reportedAs(readFault) accessor error_code: FaultCode | undefined
  /** In minutes; undefined until the machine has reported it. */
  @observable accessor remain_time: number | undefined
  /** The longest time left that this wash has reported, in minutes; 0 between washes. */
  @observable accessor wholeTime = 0
  /** The start of a planned wash, calculated from the delay that the machine reports. */
  @observable accessor startsAt = 0
  /** The last reported delay, in minutes. */
  private reportedDelay?: number

  @action override updateParams(...update: Parameters<SWITCHED_PROTOCOL['updateParams']>): void {
    super.updateParams(...update)
    this.wholeTime = washing.includes(this.running_status) ? Math.max(this.wholeTime, this.remain_time ?? 0) : 0
  }
  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'remain_time') this.remain_time = readNumber(value)
    else if (key === 'appointment_time') this.updateStart(toNumber(value))
    else super.updateParam(key, value, params)
  }
  /**
   * Calculates the start from a reported delay. A reload of the home repeats the old delay, which doesn't move the
   * start.
   */
  private updateStart(delay: number): void {
    if (this.fromServer && delay === this.reportedDelay) return
    this.reportedDelay = delay
    this.startsAt = now() + delay * minute
  }

  get isError(): boolean {
    return this.error_code !== undefined
  }
  /** Day and time of the planned start; "--" until the machine has reported a delay. */
  get runingTime(): { day: string; time: string } {
    if (!this.startsAt) return { day: '', time: '--' }
    return { day: writeDay(this.startsAt), time: writeTime(this.startsAt) }
  }
  start(): Params {
    return { control: 'start' }
  }
  pause(): Params {
    return { control: 'pause' }
  }
  /** Plans a wash that starts after some hours. */
  appoint(hours: number): Params {
    return { appointment: 'on', appointment_time: hours * 60 }
  }
  cancelAppoint(): Params {
    return { control: 'cancel' }
  }
}
