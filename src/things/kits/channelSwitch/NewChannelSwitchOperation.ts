import type { Params } from '../../templates/template'
import { type ChannelTimerOperation, createChannelOperation } from './ChannelSwitchOperation'

const keys = ['switch_00', 'switch_01', 'switch_02']

/** Reads an action that names each channel by a key of its own. */
export function json2OperationData(action: Params): { switch: string; outlet?: number } {
  const outlet = keys.findIndex((key) => key in action)
  const value = outlet < 0 ? action['switch'] : action[keys[outlet]!]
  return { switch: value ? 'on' : 'off', ...(outlet >= 0 && { outlet }) }
}

/** The timer actions of devices that have a boolean key for each channel. */
export const NewChannelSwitchOperation = {
  parse: (action: Params, size: number): ChannelTimerOperation =>
    createChannelOperation(json2OperationData(action), size, ({ switch: state, outlet }) => ({
      [keys[outlet] ?? 'switch']: state === 'on',
    })),
}
