import { I18n } from '../../../core/texts/I18n'
import { readNumber, toNumber } from '../../../core/util/outside'
import { laterView } from '../../../things/templates/later'
import type { Params, TimerTemplate } from '../../../things/templates/template'
import { type BathFunction, looks } from './functions'

/** A timer turns on one function, or sets the main switch. If it has several functions, the first one here counts. */
const functionOrder: readonly BathFunction[] = ['light', 'wind', 'aeration', 'warm1', 'warm2']

/** A timer's action while it is edited. The function that it turns on is 1, all others are 0. */
export interface BathOperation extends Record<BathFunction, number> {
  /** "on" or "off": what the timer does if it turns on no function. */
  mainswitch: string
  /** Whether an action is one of this kind. */
  filter(action: Params): boolean
  turnOn(operation: BathOperation): void
  turnOff(operation: BathOperation): void
  toTimerDo(operation: BathOperation): Params
}

/** Reads what a timer does with a bath heater. */
export const BathHeaterOperation = {
  parse: (action: Params): BathOperation => ({
    light: toNumber(action['light']),
    wind: toNumber(action['wind']),
    aeration: toNumber(action['aeration']),
    warm1: toNumber(action['warm1']),
    warm2: toNumber(action['warm2']),
    mainswitch: action['mainswitch'] || 'on',
    filter: (other) => functionOrder.every((name) => name in other),
    turnOn: (operation) => void (operation.mainswitch = 'on'),
    turnOff: (operation) => void (operation.mainswitch = 'off'),
    toTimerDo(operation) {
      const chosen = functionOrder.find((name) => operation[name] === 1)
      return chosen ? { [chosen]: 1 } : { mainswitch: operation.mainswitch }
    },
  }),
}

/** Makes a timer turn on the `chosen` function or, without one, set the main switch to "on" or "off". */
export function chooseAction(operation: BathOperation, mainswitch: string, chosen?: BathFunction): void {
  Object.assign(
    operation,
    { mainswitch },
    Object.fromEntries(functionOrder.map((name) => [name, Number(name === chosen)])),
  )
}

/** Describes a stored timer's action, such as "Ventilation" or "Off": its first key with a value counts. */
export function describeAction(action: Params): string {
  for (const [key, value] of Object.entries(action)) {
    if (key in looks && readNumber(value) === 1) return I18n.t(looks[key as BathFunction].name)
    if (key === 'mainswitch') return I18n.t(value === 'on' ? 'BATH_HEATER_ON' : 'OFF')
  }
  return ''
}

const Editor = laterView(async () => (await import('./BathHeaterOperationComponent')).BathHeaterOperationComponent)

/** How timers of a bath heater are edited and described: each turns on one function, or sets the main switch. */
export const bathTimers: TimerTemplate<BathOperation> = {
  outletAble: false,
  operation: (action: Params = {}) => BathHeaterOperation.parse(action),
  operationComponent: (operation) => <Editor operation={operation} />,
  listItemDescription: describeAction,
  timerScreenDescription: describeAction,
}
