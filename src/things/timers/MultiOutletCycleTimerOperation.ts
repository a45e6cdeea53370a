import type { Params, TimerOperation } from '../templates/template'

interface Action {
  outlet: number
  switch: string
}
interface Operation extends Action, Omit<TimerOperation, 'switch' | 'outlet'> {
  isOn: boolean
  /** The number of outlets. */
  size: number
  outletNames: string[]
}

const turn = (state: 'on' | 'off') => (operation: Operation) => {
  Object.assign(operation, { switch: state, isOn: state === 'on' })
}

/** A cycle's action on devices whose light counts as one more channel. */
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
