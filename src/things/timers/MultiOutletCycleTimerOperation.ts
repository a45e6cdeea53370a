import type { Params, TimerOperation } from '../templates/template'

/** Switches one outlet "on" or "off". */
interface Action {
  outlet: number
  switch: string
}
/** The action while it is edited. */
interface Operation extends Action, Omit<TimerOperation, 'switch' | 'outlet'> {
  isOn: boolean
  /** The number of outlets. */
  size: number
  outletNames: string[]
}

/** Makes the function that sets an operation to on or off. */
const turn = (state: 'on' | 'off') => (operation: Operation) => {
  Object.assign(operation, { switch: state, isOn: state === 'on' })
}

/**
 * What a cycle does on a switch with several outlets and a light. The user chooses the light as the outlet `lightOutlet`, but
 * the device has a param of its own for it: `{ lightSwitch: 'on' }`.
 */
export const MultiOutletCycleTimerOperation = {
  parse: (action: Action, size: number, lightOutlet: number, outletNames: string[]): Operation => ({
    ...action,
    isOn: action.switch === 'on',
    size,
    outletNames,
    filter: (params) => 'switches' in params || 'lightSwitch' in params,
    turnOn: turn('on'),
    turnOff: turn('off'),
    toTimerDo: ({ outlet, switch: state }: Operation): Params =>
      outlet === lightOutlet ? { lightSwitch: state } : { switches: [{ outlet, switch: state }] },
  }),
}
