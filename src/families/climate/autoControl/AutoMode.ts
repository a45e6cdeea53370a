import { action, observable } from 'mobx'
import { isSame } from '../../../things/changes/mergeEdits'
import { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { fromShown, type Quantity, toShown, toTenths } from '../../../things/kits/readings/format'
import { getHigh, getLow, readLimits, type RelayState, type Target } from './limits'

/** A limit as it is edited; empty until the user enters one. */
export type Limit = number | ''
/** What an editor does with its rule when the user saves or deletes it. */
export type Change = 'add' | 'edit' | 'delete'

/** The reading that a rule follows, and what the relay does beyond its limits. */
export interface Action {
  deviceType: Quantity
  targets: Target[]
}

/** One rule of automatic control while it is edited. Temperatures are in the unit in which they were typed. */
export class AutoMode {
  isFahrenheit = false
  /** Undefined as long as the device hasn't reported which reading the limits are for. */
  @observable accessor controlType: Quantity | undefined = 'temperature'
  @observable accessor enable = true
  /** Above the limit `highValue` the relay gets the state `highOperate`, below `lowValue` the state `lowOperate`. */
  @observable accessor highValue: Limit = ''
  @observable accessor highOperate: RelayState = 'on'
  @observable accessor lowValue: Limit = ''
  @observable accessor lowOperate: RelayState = 'off'
  /** How the relay is left when the time of the rule ends. */
  @observable accessor finalStateOfRelay: RelayState | 'stay' | undefined
  /** An existing rule is edited, not a new one. */
  edit = false
  /** Place in the device's list; the cloud's list uses `tid`. */
  index = 0
  tid?: string
  /** When the rule applies, by the phone's clock. */
  @observable accessor effectiveDateTime = new SceneEffectiveDateTime()
  /**
   * The rule as it was when the editor opened. Values that the user hasn't changed since are taken from the device's newest
   * rule when saving.
   */
  opened?: AutoMode

  constructor(values: Partial<AutoMode> = {}) {
    this.set(values)
  }
  @action set(values: Partial<AutoMode>): void {
    Object.assign(this, values)
  }
  /** Changes the reading, and clears the limits, which were meant for the other one. */
  changeReading(controlType: Quantity): void {
    if (controlType !== this.controlType) this.set({ controlType, highValue: '', lowValue: '' })
  }
  /** A copy for another page, which hands it back when the user saves. */
  copy(): AutoMode {
    const copy = new AutoMode()
    copy.takeOver(this)
    return copy
  }
  /** Takes over all values of another rule. */
  @action takeOver(rule: AutoMode): void {
    const { controlType, enable, highValue, highOperate, lowValue, lowOperate, finalStateOfRelay } = rule
    const { edit, index, tid, opened, isFahrenheit } = rule
    const effectiveDateTime = new SceneEffectiveDateTime(rule.effectiveDateTime)
    this.set({ controlType, enable, highValue, highOperate, lowValue, lowOperate, finalStateOfRelay })
    this.set({ edit, index, tid, opened, isFahrenheit, effectiveDateTime })
  }
  /** Converts the rule's limits to a unit: another phone may change the device's unit while the editor is open. */
  inUnit(isFahrenheit: boolean): AutoMode {
    const mode = this.copy()
    const convert = (limit: Limit): Limit =>
      limit === '' ? '' : toTenths(isFahrenheit ? toShown(limit, true) : fromShown(limit, true))
    if (isFahrenheit !== this.isFahrenheit && this.controlType === 'temperature')
      mode.set({ highValue: convert(this.highValue), lowValue: convert(this.lowValue) })
    mode.set({ isFahrenheit, opened: this.opened?.inUnit(isFahrenheit) })
    return mode
  }
  /** All values as a text, to compare two rules. */
  describe(): string {
    const { controlType, enable, highValue, highOperate, lowValue, lowOperate, finalStateOfRelay } = this
    const values = [controlType, enable, highValue, highOperate, lowValue, lowOperate, finalStateOfRelay]
    return JSON.stringify([values, this.effectiveDateTime.toJson()])
  }
  get isChanged(): boolean {
    return this.describe() !== this.opened?.describe()
  }
  get hasNewTime(): boolean {
    return !isSame(this.effectiveDateTime.toJson(), this.opened?.effectiveDateTime.toJson())
  }
}

/** Copies the device's readable limits into the edited rule. */
export function readTargets(mode: AutoMode, targets: unknown, isFahrenheit: boolean): void {
  const toShownUnit = (limit: number): number =>
    mode.controlType === 'temperature' ? toTenths(toShown(limit, isFahrenheit)) : limit
  for (const target of readLimits(targets)) {
    const state = target.reaction.switch
    const [high, low] = [getHigh(target), getLow(target)]
    if (high !== undefined) mode.set({ highValue: toShownUnit(high), highOperate: state })
    if (low !== undefined) mode.set({ lowValue: toShownUnit(low), lowOperate: state })
  }
}

/** The names of the upper and lower limit on the older switch and on the newer one. */
export const limitNames = { older: ['targetHigh', 'targetLow'], newer: ['high', 'low'] } as const

/** The rule as devices store it: in degrees Celsius, or percent. */
function toAction(mode: AutoMode, isFahrenheit: boolean, names: readonly [high: string, low: string]): Action {
  const { controlType = 'temperature', highValue, highOperate, lowValue, lowOperate } = mode
  const toStoredUnit = (limit: Limit) => fromShown(Number(limit), controlType === 'temperature' && isFahrenheit)
  const targets = [
    { [names[0]]: toStoredUnit(highValue), reaction: { switch: highOperate } },
    { [names[1]]: toStoredUnit(lowValue), reaction: { switch: lowOperate } },
  ]
  return { deviceType: controlType, targets }
}

/**
 * The rule to store. A limit that wasn't changed here is taken from the `fresh` record, unless that follows another reading
 * by now.
 */
export function mergeAction(
  mode: AutoMode,
  isFahrenheit: boolean,
  names: readonly [high: string, low: string],
  fresh?: Pick<Action, 'targets'> & { deviceType: string },
): Action {
  const mine = toAction(mode, isFahrenheit, names)
  const opened = mode.opened && toAction(mode.opened, isFahrenheit, names)
  if (!opened || [opened, fresh].some((one) => one?.deviceType !== mine.deviceType)) return mine
  const ends = [getHigh, getLow]
  const targets = mine.targets.map((target, place) => {
    const untouched = isSame(target, opened.targets[place])
    return (untouched && readLimits(fresh?.targets).find((one) => ends[place]!(one) !== undefined)) || target
  })
  return { ...mine, targets }
}

/** Whether the lower limit is above the upper one, after two phones have changed one each. */
export const areCrossed = ({ targets }: Pick<Action, 'targets'>): boolean => {
  const [high, low] = [getHigh, getLow].map((get) =>
    readLimits(targets)
      .map(get)
      .find((limit) => limit !== undefined),
  )
  return high !== undefined && low !== undefined && high < low
}
