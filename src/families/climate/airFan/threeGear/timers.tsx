import { I18n } from '../../../../core/texts/I18n'
import { laterView } from '../../../../things/templates/later'
import type { Params, TimerTemplate } from '../../../../things/templates/template'

/** A timer's action while it is edited, with the functions that change it. */
export interface FanOperation {
  fan: string
  /** Whether an action is one of this kind. */
  filter(action: Params): boolean
  turnOn(operation: FanOperation): void
  turnOff(operation: FanOperation): void
  toTimerDo(operation: FanOperation): Params
}

/** Reads what a timer does with the fan. */
export const ThreeGearFanOperation = {
  parse: ({ fan }: Params): FanOperation => ({
    fan,
    filter: (action) => 'fan' in action,
    turnOn: (operation) => void (operation.fan = 'on'),
    turnOff: (operation) => void (operation.fan = 'off'),
    toTimerDo: (operation) => ({ fan: operation.fan }),
  }),
}

const Editor = laterView(async () => (await import('./ThreeGearFanOperationComponent')).ThreeGearFanOperationComponent)
const describe = ({ fan }: Pick<FanOperation, 'fan'>): string => I18n.t(fan === 'on' ? 'ON' : 'OFF')

export const threeGearTimers: TimerTemplate<FanOperation> = {
  outletAble: false,
  operation: (action: Params = { fan: 'on' }) => ThreeGearFanOperation.parse(action),
  operationComponent: (operation) => <Editor operation={operation} />,
  listItemDescription: describe,
  timerScreenDescription: describe,
}
