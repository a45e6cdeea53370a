import { action, observable } from 'mobx'
import { isSame } from '../../../things/changes/mergeEdits'
import { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { fromShown, type Quantity, toShown, toTenths } from '../../../things/kits/readings/format'
import { getHigh, getLow, readLimits, type RelayState, type Target } from './limits'

/** Empty while the user has given none. */
export type Limit = number | ''
export type Change = 'add' | 'edit' | 'delete'

export interface Action {
  deviceType: Quantity
  targets: Target[]
}

/** Automatic control while it is edited. Temperatures are in the unit in which they were typed. */
export class AutoMode {
  isFahrenheit = false
  /** Nothing while nobody knows what its limits mean. */
  @observable accessor controlType: Quantity | undefined = 'temperature'
  @observable accessor enable = true
  @observable accessor highValue: Limit = ''
  @observable accessor highOperate: RelayState = 'on'
  @observable accessor lowValue: Limit = ''
  @observable accessor lowOperate: RelayState = 'off'
  @observable accessor finalStateOfRelay: RelayState | 'stay' | undefined
  /** The device has this already. */
  edit = false
  /** Its place in the device's list, or its name in the cloud's. */
  index = 0
  tid?: string
  /** When it holds, by the phone's clock. */
  @observable accessor effectiveDateTime = new SceneEffectiveDateTime()
  /** As it was when the editor opened: what is still the same has been left to others. */
  opened?: AutoMode

  constructor(values: Partial<AutoMode> = {}) {
    this.take(values)
  }
  @action take(values: Partial<AutoMode>): void {
    Object.assign(this, values)
  }
  /** Limits of one reading mean nothing for the other. */
  follow(controlType: Quantity): void {
    if (controlType !== this.controlType) this.take({ controlType, highValue: '', lowValue: '' })
  }
  /** What another page edits until it saves. */
  copy(): AutoMode {
    const { controlType, enable, highValue, highOperate, lowValue, lowOperate, finalStateOfRelay } = this
    const { edit, index, tid, effectiveDateTime, opened, isFahrenheit } = this
    const values = { controlType, enable, highValue, highOperate, lowValue, lowOperate, finalStateOfRelay }
    return new AutoMode({
      ...values,
      edit,
      index,
      tid,
      effectiveDateTime: new SceneEffectiveDateTime(effectiveDateTime),
      opened,
      isFahrenheit,
    })
  }
  /** The same when somebody has changed the device's unit meanwhile. */
  inUnit(isFahrenheit: boolean): AutoMode {
    const mode = this.copy()
    const convert = (limit: Limit): Limit =>
      limit === '' ? '' : toTenths(isFahrenheit ? toShown(limit, true) : fromShown(limit, true))
    if (isFahrenheit !== this.isFahrenheit && this.controlType === 'temperature')
      mode.take({ highValue: convert(this.highValue), lowValue: convert(this.lowValue) })
    mode.take({ isFahrenheit, opened: this.opened?.inUnit(isFahrenheit) })
    return mode
  }
  /** For who has to know whether anything has changed. */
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

/** Takes what the device has, as far as it can be read. */
export function readTargets(mode: AutoMode, targets: unknown, isFahrenheit: boolean): void {
  const show = (limit: number): number =>
    mode.controlType === 'temperature' ? toTenths(toShown(limit, isFahrenheit)) : limit
  for (const target of readLimits(targets)) {
    const state = target.reaction.switch
    const [high, low] = [getHigh(target), getLow(target)]
    if (high !== undefined) mode.take({ highValue: show(Number(high)), highOperate: state })
    if (low !== undefined) mode.take({ lowValue: show(Number(low)), lowOperate: state })
  }
}

/** How the older switch names its limits, and how the newer does. */
export const limitNames = { older: ['targetHigh', 'targetLow'], newer: ['high', 'low'] } as const

/** As devices keep it: in degrees Celsius, or percent. */
function toAction(mode: AutoMode, isFahrenheit: boolean, names: readonly [high: string, low: string]): Action {
  const { controlType = 'temperature', highValue, highOperate, lowValue, lowOperate } = mode
  const keep = (limit: Limit) => fromShown(Number(limit), controlType === 'temperature' && isFahrenheit)
  const targets = [
    { [names[0]]: keep(highValue), reaction: { switch: highOperate } },
    { [names[1]]: keep(lowValue), reaction: { switch: lowOperate } },
  ]
  return { deviceType: controlType, targets }
}

/**
 * What the device shall do now. A limit that nobody has touched here stays as others have left it meanwhile, unless they
 * follow another reading by now.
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

/** Two phones may have moved a limit each, past the other's. */
export const areCrossed = ({ targets }: Pick<Action, 'targets'>): boolean => {
  const [high, low] = [getHigh, getLow].map((get) =>
    readLimits(targets)
      .map(get)
      .find((limit) => limit !== undefined),
  )
  return high !== undefined && low !== undefined && Number(high) < Number(low)
}
