import { action, observable } from 'mobx'
import { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { fromShown, type Quantity, toShown, toTenths } from '../../../things/kits/readings/format'

export type RelayState = 'on' | 'off'
/** Empty while the user has given none. */
export type Limit = number | ''
export type Change = 'add' | 'edit' | 'delete'

/** What a relay does beyond a limit, in the words of the older switch and of the newer. */
export interface Target {
  targetHigh?: number
  targetLow?: number
  high?: number
  low?: number
  reaction: { switch: RelayState }
}
export interface Action {
  deviceType: Quantity
  targets: Target[]
}

/** Automatic control while it is edited. Temperatures are in the unit that is shown. */
export class AutoMode {
  @observable accessor controlType: Quantity = 'temperature'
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

  constructor(values: Partial<AutoMode> = {}) {
    this.take(values)
  }
  @action take(values: Partial<AutoMode>): void {
    Object.assign(this, values)
  }
  /** What another page edits until it saves. */
  copy(): AutoMode {
    const { controlType, enable, highValue, highOperate, lowValue, lowOperate, finalStateOfRelay } = this
    const { edit, index, tid, effectiveDateTime } = this
    const values = { controlType, enable, highValue, highOperate, lowValue, lowOperate, finalStateOfRelay }
    return new AutoMode({
      ...values,
      edit,
      index,
      tid,
      effectiveDateTime: new SceneEffectiveDateTime(effectiveDateTime),
    })
  }
  /** For who has to know whether anything has changed. */
  describe(): string {
    const { controlType, enable, highValue, highOperate, lowValue, lowOperate, finalStateOfRelay } = this
    const values = [controlType, enable, highValue, highOperate, lowValue, lowOperate, finalStateOfRelay]
    return JSON.stringify([values, this.effectiveDateTime.toJson()])
  }
}

export const getHigh = ({ targetHigh, high }: Target): number | undefined => targetHigh ?? high
export const getLow = ({ targetLow, low }: Target): number | undefined => targetLow ?? low

/** Takes what the device has, as far as it can be read. */
export function readTargets(mode: AutoMode, targets: unknown, isFahrenheit: boolean): void {
  const show = (limit: number): number =>
    mode.controlType === 'temperature' ? toTenths(toShown(limit, isFahrenheit)) : limit
  for (const target of Array.isArray(targets) ? (targets as Partial<Target>[]) : []) {
    const state = target?.reaction?.switch
    if (!state) return
    const [high, low] = [getHigh(target as Target), getLow(target as Target)]
    if (high !== undefined) mode.take({ highValue: show(Number(high)), highOperate: state })
    if (low !== undefined) mode.take({ lowValue: show(Number(low)), lowOperate: state })
  }
}

/** The limits as devices keep them: degrees Celsius, or percent. */
export function getLimits({ controlType, highValue, lowValue }: AutoMode, isFahrenheit: boolean) {
  const keep = (limit: Limit) => fromShown(Number(limit), controlType === 'temperature' && isFahrenheit)
  return { high: keep(highValue), low: keep(lowValue) }
}
