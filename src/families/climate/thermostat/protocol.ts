import { readNumber } from '../../../core/util/outside'
import { observable } from 'mobx'
import type { Device, TranslatesParams } from '../../../connectivity/device'
import { LogUtil } from '../../../core/log/LogUtil'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { type FaultCode, readFault } from '../../../things/kits/appliance/fault'
import { fromShown, toShown } from '../../../things/kits/readings/format'
import type { Switched } from '../../../things/protocol/abilities'
import { PROTOCOL, reported, reportedAs, reportedNumber, reportedText } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { clamp } from '../../../ui/sliders/steps'
import { type DayId, dayIds, isDayId } from '../programs/days'
import { putSlot, readDay } from '../programs/dayProgram'

const toggleWord = (word: string): string => (word === 'on' ? 'off' : 'on')

/** What thermostats with day programs have in common. */
abstract class ThermostatProtocol extends PROTOCOL implements Switched {
  /** Undefined until the device has reported it. */
  @observable accessor switchStatus: string | undefined
  @reportedNumber accessor temperature: number | undefined
  @reportedNumber accessor targetTemp: number | undefined
  /** How the target is chosen, such as by hand or by the schedule. */
  @reportedNumber accessor workMode: number | undefined
  /** What the thermostat does at this moment, such as heating. */
  @reportedNumber accessor workState: number | undefined
  @reportedAs(readFault) accessor fault: FaultCode | undefined
  @reported accessor childLock = 'off'
  /** The schedule, a text for each day; undefined for days that weren't reported. */
  @reported accessor mon: string | undefined
  @reported accessor tues: string | undefined
  @reported accessor wed: string | undefined
  @reported accessor thur: string | undefined
  @reported accessor fri: string | undefined
  @reported accessor sat: string | undefined
  @reported accessor sun: string | undefined
  /** The param that says whether the device is on. */
  protected abstract readonly power: string

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === this.power) this.switchStatus = value
    else super.updateParam(key, value, params)
  }
  get isReported(): boolean {
    return this.switchStatus !== undefined
  }
  isOn(): boolean {
    return this.switchStatus === 'on'
  }
  isOff(): boolean {
    return !this.isOn()
  }
  toggle(isOn: boolean): Params {
    return { [this.power]: isOn ? 'off' : 'on' }
  }
  protocolSelectMode(workMode: number): Params {
    return { workMode }
  }
  /** The command that changes the child lock; `childLock` is its present state. */
  protocolLockToggle(childLock: string): Params {
    return { childLock: toggleWord(childLock) }
  }
  /** `protocolLockToggle` under another name. No page uses it. */
  childLockToggle(childLock: string): Params {
    return this.protocolLockToggle(childLock)
  }
}

/** A thermostat with Wi-Fi. Its temperatures are whole degrees in its own unit. */
export class THERMOSTAT_PROTOCOL extends ThermostatProtocol implements TranslatesParams {
  protected readonly power = 'switch'
  /** How far the room may be from the target before the heating starts. */
  @reportedNumber accessor volatility: number | undefined
  @reported accessor tempScale = 'c'
  /** The day shown on the schedule's page. */
  @reportedText accessor getProgram = 'mon'
  /** The edited point, for `onSaveTmpProgramData`. No page uses it, nor the three below. */
  @observable accessor tmpHour = 0
  @observable accessor tmpMinute = 0
  /** In tenths of a degree Celsius. */
  @observable accessor tmpTarget = 0
  @observable accessor editIndex: number | string = 0

  /** The day that is shown on the schedule's page. */
  private get day(): DayId {
    const day = this.getProgram.toLowerCase()
    return isDayId(day) ? day : 'sun'
  }
  getToggleApi(): string {
    return mdnsPath.LAN_CONTROL_SWITCH
  }
  /** The command for a target that differs from this one by some degrees. */
  private stepTarget(target: number, by: number): Params {
    const [lowest, highest] = this.range
    return { targetTemp: clamp(target + by, lowest, highest) }
  }
  /** The range of the target temperature, in the thermostat's own unit. */
  get range(): readonly [lowest: number, highest: number] {
    return this.tempScale === 'f' ? [41, 95] : [5, 35]
  }
  protocolAddSetTemp(target: number): Params {
    return this.stepTarget(target, 1)
  }
  protocolSubSetTemp(target: number): Params {
    return this.stepTarget(target, -1)
  }

  /** Puts the edited point into its day. No page uses it. */
  onSaveTmpProgramData(): void {
    const { day, tmpHour, tmpMinute, tmpTarget: target } = this
    this[day] = putSlot(this[day] ?? '', Number(this.editIndex), { start: 60 * tmpHour + tmpMinute, target })
  }
  /** The schedule of the shown day as text. No page uses it. */
  getProgramListData(): string {
    return this[this.day] ?? ''
  }
  /** Reads the times from a day's text. No page uses it. */
  getData = readDay
  /** The times of the shown day, in order. No page uses it. */
  getProgramData(): Params {
    const points = this.getData(this.getProgramListData()) ?? []
    return { [this.day]: points.sort((a, b) => a.start - b.start) }
  }
  /** The params that a group of thermostats stores. */
  updateToGroup(params: Params): Params {
    const { switchStatus, targetTemp, workMode, childLock, getProgram, tempScale } = this
    const days = Object.fromEntries(dayIds.map((day) => [day, this[day]]))
    const own = { switch: switchStatus, targetTemp, workMode, childLock, getProgram, tempScale }
    return { ...own, ...days, ...params }
  }
  /** Converts a group's target into the unit of this thermostat. */
  fromGroup(params: Params, group: Device): Params | undefined {
    const target = readNumber(params['targetTemp'])
    const isFahrenheit = this.tempScale === 'f'
    const isSame = (group.protocol.getReported('tempScale') === 'f') === isFahrenheit
    if (target === undefined || isSame) return undefined
    const own = isFahrenheit ? toShown(target, true) : fromShown(target, true)
    return { ...params, targetTemp: clamp(Math.round(own), ...this.range) }
  }
}

/** A thermostat or valve behind a Zigbee hub. Its temperatures are tenths of a degree. */
export class THERMOSTAT_1769_PROTOCOL extends ThermostatProtocol {
  protected readonly power = 'power'
  /** The day that `setProgramData` changes. */
  @reportedText accessor checkedDay = ''

  /** The day with this point changed; undefined if there is no such point. Doesn't change the stored day. */
  setProgramData(index: number, hour: number, minute: number, target: number): string | undefined {
    const day = this.checkedDay.toLowerCase()
    const text = (isDayId(day) && this[day]) || ''
    if (readDay(text)?.[index]) return putSlot(text, index, { start: hour * 60 + minute, target }).toLowerCase()
    LogUtil.warn('THERMOSTAT_1769_PROTOCOL no time ', index, ' on ', day)
    return undefined
  }
}
