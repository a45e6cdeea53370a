import { observableRef, runInAction } from 'mobx'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { isRecord, readNumber, toList, toNumber, toText } from '../../../core/util/outside'
import { readMoment } from '../../../core/util/TimeUtil'
import { PROTOCOL, reported, reportedRecord, type Unread, type UpdateSource } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'

/** A code slot of the hub that holds a code. */
export interface LearnedChannel {
  /** The channel, which is the number of the slot. Each key of a remote has its own. */
  rfChl: number
  /** The code itself. */
  rfVal?: unknown
}

const readLearned = (record: unknown): LearnedChannel | [] =>
  isRecord(record) ? { ...record, rfChl: readNumber(record['rfChl']) ?? record['rfChl'] } : []

/** Params like `rfChl3` report that channel 3 was learned, those like `rfTrig3` when it was pressed last. */
const learnedPrefix = 'rfChl'
const pressedPrefix = 'rfTrig'

/** Hubs that learn the codes of radio remotes, repeat them, and report when a remote is pressed. */
export class RF_HUBS_PROTOCOL extends PROTOCOL {
  @observableRef accessor rfList: readonly LearnedChannel[] = []
  /** "arm" or "disarm"; only gateways for doorbells can be armed. */
  @reported accessor setState = 'disarm'
  /** The channel that was learned last: a new object each time, even for the same channel. */
  @observableRef accessor lastLearned: LearnedChannel | undefined = undefined
  /** The channel that a phone has last asked the hub to learn, or to stop learning. */
  @observableRef accessor lastCapture: Pick<LearnedChannel, 'rfChl'> | undefined = undefined

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === 'rfList') return void (this.rfList = toList(value).flatMap(readLearned))
    // An old report in the cloud's record doesn't count: the channel may have been deleted since.
    if (this.fromServer || !key.startsWith(learnedPrefix) || key === learnedPrefix)
      return super.updateParam(key, value, params)
    const channel = { rfChl: Number.parseInt(key.slice(learnedPrefix.length), 10), rfVal: value }
    this.rfList = [...this.rfList, channel]
    this.lastLearned = channel
  }

  /** Also notes the channel that a phone has asked the hub to learn. */
  override updateParams(params: Params, source?: UpdateSource | false): void {
    super.updateParams(params, source)
    const { cmd, rfChl } = params
    if (!this.fromServer && toText(cmd).startsWith('capture'))
      runInAction(() => (this.lastCapture = { rfChl: toNumber(rfChl) }))
  }

  /** When the channel was pressed last; 0 for never. */
  getLastPress(rfChl: number): number {
    return readMoment(this.params[pressedPrefix + rfChl]) ?? 0
  }
  /** The command that makes the hub forget these channels. */
  forget(channels: readonly number[]): Params {
    const pressedChannels = channels.filter((rfChl) => this.getLastPress(rfChl))
    return {
      cmd: 'edit',
      rfList: this.rfList.filter(({ rfChl }) => !channels.includes(rfChl)),
      ...Object.fromEntries(pressedChannels.map((rfChl) => [pressedPrefix + rfChl, 0])),
    }
  }

  getTransmitApi(): string {
    return mdnsPath.LAN_CONTROL_RF_TRANSMIT
  }
  getCaptureApi(): string {
    return mdnsPath.LAN_CONTROL_RF_CAPTURE
  }
  getCaptureCancelApi(): string {
    return mdnsPath.LAN_CONTROL_RF_CAPTURE_CANCEL
  }
}

const defaultDelay = 60 // seconds
const readArmDelay = ({ enable, time }: Unread) => ({ enable: toNumber(enable), time: toNumber(time, defaultDelay) })
/** A radio hub that can be armed. */
export class DOORBELL_GATEWAY_PROTOCOL extends RF_HUBS_PROTOCOL {
  /** How long it waits before it is armed. Reported only once the user has set it. */
  @reportedRecord(readArmDelay) accessor setArmDelay = { enable: 0, time: defaultDelay }
}
