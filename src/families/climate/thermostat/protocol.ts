import { observable } from 'mobx'
import { mdnsPath } from '../../../connectivity/lan/mdnsPath'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import type { Params } from '../../../things/templates/template'
import { type DayId, dayIds, isDayId } from '../programs/days'
import { putSlot, readDay } from '../programs/dayProgram'

const toggleWord = (word: string): string => (word === 'on' ? 'off' : 'on')

const shared = ['temperature', 'targetTemp', 'workMode', 'workState', 'fault', 'childLock', ...dayIds]

/** What thermostats with day programs have in common. */
abstract class ThermostatProtocol extends PROTOCOL {
  @observable accessor switchStatus = 'off'
  @observable accessor temperature: number | undefined
  @observable accessor targetTemp = 0
  @observable accessor workMode = 0
  @observable accessor workState = 0
  @observable accessor fault = 0
  @observable accessor childLock = 'off'
  @observable accessor mon = ''
  @observable accessor tues = ''
  @observable accessor wed = ''
  @observable accessor thur = ''
  @observable accessor fri = ''
  @observable accessor sat = ''
  @observable accessor sun = ''
  protected override readonly fields: readonly string[] = shared
  /** What the device calls its power. */
  protected abstract readonly power: string

  protected override updateParam(key: string, value: any, params: Params): void {
    if (key === this.power) this.switchStatus = value
    else super.updateParam(key, value, params)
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
  protocolLockToggle(childLock: string): Params {
    return { childLock: toggleWord(childLock) }
  }
  childLockToggle(childLock: string): Params {
    return this.protocolLockToggle(childLock)
  }
}

/** A thermostat with Wi-Fi. Its temperatures are whole degrees in its own unit. */
export class THERMOSTAT_PROTOCOL extends ThermostatProtocol {
  protected readonly power = 'switch'
  @observable override accessor workMode = 1
  @observable accessor volatility = 1
  @observable accessor tempScale = 'c'
  /** The day that is looked at. */
  @observable accessor getProgram = 'mon'
  @observable accessor tmpHour = 0
  @observable accessor tmpMinute = 0
  /** In tenths of a degree Celsius. */
  @observable accessor tmpTarget = 0
  @observable accessor editIndex: number | string = 0
  /** Days as the device has them, while they are edited here. */
  private reported: Partial<Record<DayId, string>> = {}
  protected override readonly fields = [...shared, 'volatility', 'tempScale', 'getProgram']

  protected override updateParam(key: string, value: any, params: Params): void {
    if (isDayId(key)) delete this.reported[key]
    super.updateParam(key, value, params)
  }
  private get day(): DayId {
    const day = this.getProgram.toLowerCase()
    return isDayId(day) ? day : 'sun'
  }
  getToggleApi(): string {
    return mdnsPath.LAN_CONTROL_SWITCH
  }
  private moveTarget(target: number, by: number): Params {
    const [lowest, highest] = this.range
    return { targetTemp: Math.min(Math.max(target + by, lowest), highest) }
  }
  get range(): readonly [lowest: number, highest: number] {
    return this.tempScale === 'f' ? [41, 95] : [5, 35]
  }
  protocolAddSetTemp(target: number): Params {
    return this.moveTarget(target, 1)
  }
  protocolSubSetTemp(target: number): Params {
    return this.moveTarget(target, -1)
  }

  /** Puts the edited point into its day. Until the device has taken it, what it has reported is kept beside. */
  onSaveTmpProgramData(): void {
    const { day, tmpHour, tmpMinute, tmpTarget: target } = this
    const before = this[day]
    const edited = putSlot(before, Number(this.editIndex), { start: 60 * tmpHour + tmpMinute, target })
    this[day] = edited
    this.reported[day] ??= before
  }
  /** The device hasn't taken them, or nobody wants them any more. */
  dropProgramData(): void {
    Object.assign(this, this.reported)
    this.reported = {}
  }
  getProgramListData(): string {
    return this[this.day]
  }
  getData = readDay
  getProgramData(): Params {
    const points = this.getData(this.getProgramListData()) ?? []
    return { [this.day]: points.sort((a, b) => a.start - b.start) }
  }
  /** All that a group keeps; never what is only being edited. */
  updateToGroup(params: Params): Params {
    const { switchStatus, targetTemp, workMode, childLock, getProgram, tempScale } = this
    const days = Object.fromEntries(dayIds.map((day) => [day, this[day]]))
    const own = { switch: switchStatus, targetTemp, workMode, childLock, getProgram, tempScale }
    return { ...own, ...days, ...this.reported, ...params }
  }
}

/** A thermostat or valve behind a Zigbee hub. Its temperatures are tenths of a degree. */
export class THERMOSTAT_1769_PROTOCOL extends ThermostatProtocol {
  protected readonly power = 'power'
  @observable accessor checkedDay = ''

  /** The day with another point; nothing when there is no such point. The day itself stays as the device has it. */
  setProgramData(index: number, hour: number, minute: number, target: number): string | undefined {
    const day = this.checkedDay.toLowerCase()
    const text = isDayId(day) ? this[day] : ''
    const slots = readDay(text) ?? []
    return slots[index] ? putSlot(text, index, { start: hour * 60 + minute, target }).toLowerCase() : undefined
  }
}
