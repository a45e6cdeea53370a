import { I18n } from '../../../core/texts/I18n'
import { readNumber, toNumber } from '../../../core/util/outside'
import { laterView } from '../../../things/templates/later'
import type { Params, TimerTemplate } from '../../../things/templates/template'
import { type BathFunction, looks } from './functions'

/** A timer switches one thing: the first of these that is on, else the main switch. */
const order: readonly BathFunction[] = ['light', 'wind', 'aeration', 'warm1', 'warm2']

export interface BathOperation extends Record<BathFunction, number> {
  mainswitch: string
  filter(action: Params): boolean
  turnOn(operation: BathOperation): void
  turnOff(operation: BathOperation): void
  toTimerDo(operation: BathOperation): Params
}

export const BathHeaterOperation = {
  parse: (action: Params): BathOperation => ({
    light: toNumber(action['light']),
    wind: toNumber(action['wind']),
    aeration: toNumber(action['aeration']),
    warm1: toNumber(action['warm1']),
    warm2: toNumber(action['warm2']),
    mainswitch: action['mainswitch'] || 'on',
    filter: (other) => order.every((name) => name in other),
    turnOn: (operation) => void (operation.mainswitch = 'on'),
    turnOff: (operation) => void (operation.mainswitch = 'off'),
    toTimerDo(operation) {
      const chosen = order.find((name) => operation[name] === 1)
      return chosen ? { [chosen]: 1 } : { mainswitch: operation.mainswitch }
    },
  }),
}

/** Sets what a timer does: turn the main switch on or off, or turn on one function. */
export function chooseAction(operation: BathOperation, mainswitch: string, chosen?: BathFunction): void {
  Object.assign(operation, { mainswitch }, Object.fromEntries(order.map((name) => [name, Number(name === chosen)])))
}

/** The action of a stored timer: its first key with a value. */
export function describeAction(action: Params): string {
  for (const [key, value] of Object.entries(action)) {
    if (key in looks && readNumber(value) === 1) return I18n.t(looks[key as BathFunction].name)
    if (key === 'mainswitch') return I18n.t(value === 'on' ? 'BATH_HEATER_ON' : 'OFF')
  }
  return ''
}

const Editor = laterView(async () => (await import('./BathHeaterOperationComponent')).BathHeaterOperationComponent)

export const bathTimers: TimerTemplate<BathOperation> = {
  outletAble: false,
  operation: (action: Params = {}) => BathHeaterOperation.parse(action),
  operationComponent: (operation) => <Editor operation={operation} />,
  listItemDescription: describeAction,
  timerScreenDescription: describeAction,
}
