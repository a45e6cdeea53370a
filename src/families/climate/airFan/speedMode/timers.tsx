import { I18n } from '../../../../core/texts/I18n'
import { laterView } from '../../../../things/templates/later'
import type { Params, TimerTemplate } from '../../../../things/templates/template'
import { manual, options, readState } from './options'

/** A value that a timer sets; null and undefined leave it unchanged. */
type Field<T> = T | null | undefined
/** What a timer changes; the rest of the device stays as it is. */
export interface FanAction {
  fSwitch?: Field<boolean>
  lSwitch?: Field<boolean>
  speed?: Field<string>
  mode?: Field<string>
}
/** A timer's action while it is edited, with the functions that change it. */
export interface FanTimer extends FanAction {
  /** Whether an action is one of this kind. */
  filter(action: Params): boolean
  /** Whether the user has set enough: fan or light, and how a fan that goes on shall run. */
  valid(operation: FanAction): boolean
  verificationPrompt(): string
  setFanSwitch(operation: FanAction, value: FanAction['fSwitch']): void
  setLightSwitch(operation: FanAction, value: FanAction['lSwitch']): void
  setSpeed(operation: FanAction, value: FanAction['speed']): void
  setMode(operation: FanAction, value: FanAction['mode']): void
  toTimerDo(operation: FanAction): Params
}

const isSet = (value: unknown): boolean => value !== null && value !== undefined

/** The action as the timer stores it. */
function toAction({ fSwitch, lSwitch, speed, mode }: FanAction): Params {
  return {
    ...(isSet(fSwitch) && { fSwitch }),
    ...(isSet(lSwitch) && { lSwitch }),
    ...(speed && { speed, mode: manual }),
    ...(mode && { mode }),
  }
}

/** Reads what a timer does with the fan and its light. */
export const LightFanTimerOperation = {
  /** `toOwnAction` can replace what the timer sends. */
  parse: (action: Params, toOwnAction?: (fSwitch: FanAction['fSwitch']) => Params): FanTimer => ({
    fSwitch: action['fSwitch'],
    lSwitch: action['lSwitch'],
    speed: action['speed'],
    mode: action['mode'],
    filter: (other) => 'fSwitch' in other || 'lSwitch' in other,
    valid: ({ fSwitch, lSwitch, speed, mode }) =>
      (isSet(fSwitch) || isSet(lSwitch)) && !(fSwitch === true && !speed && (!mode || mode === manual)),
    verificationPrompt: () => I18n.t('PLEASE_SET_FAN_OPERATION'),
    setFanSwitch: (operation, value) => void (operation.fSwitch = value),
    setLightSwitch: (operation, value) => void (operation.lSwitch = value),
    setSpeed: (operation, value) => void (operation.speed = value),
    setMode: (operation, value) => void (operation.mode = value),
    toTimerDo: (operation) => toOwnAction?.(operation.fSwitch) ?? toAction(operation),
  }),
}

/** Describes a timer's action: "Fan Speed 2 · Light Off". */
export function describeFanAction({ fSwitch, lSwitch, speed, mode }: FanAction): string {
  const describeSwitch = (isOn: boolean) => I18n.t(isOn ? 'ON' : 'OFF')
  const how = (mode && options.mode[mode]) ?? (speed && options.speed[speed])
  const fan = isSet(fSwitch) && `${I18n.t('FAN')} ${fSwitch && how ? I18n.t(how) : describeSwitch(fSwitch!)}`
  const light = isSet(lSwitch) && `${I18n.t('fan_light')} ${describeSwitch(lSwitch!)}`
  return [fan, light].filter(Boolean).join(' · ')
}

const Editor = laterView(async () => (await import('./FanSpeedModePicker')).FanSpeedModePicker)

export const speedModeTimers: TimerTemplate<FanTimer> = {
  outletAble: false,
  operation: (action: Params = {}) => LightFanTimerOperation.parse(action),
  operationComponent: (operation) => <Editor operation={operation} />,
  listItemDescription: describeFanAction,
  timerScreenDescription: describeFanAction,
  /** Returns the action that turns off the lamp and the fan, if they are on. A new timer proposes it. */
  getEnd({ protocol }) {
    const { fSwitch, lSwitch } = readState(protocol)
    return { ...(fSwitch === true && { fSwitch: false }), ...(lSwitch === true && { lSwitch: false }) }
  },
}
