import { I18n } from '../../../core/texts/I18n'
import { NewChannelSwitchOperation } from '../../../things/kits/channelSwitch/NewChannelSwitchOperation'
import { type ChannelForm, createChannelTimers, onOffTimers } from '../../../things/kits/timers'
import type { Params, TimerOperation, TimerTemplate } from '../../../things/templates/template'
import { TimerSwitchOperation } from '../../../things/templates/TimerSwitchOperation'

/** Writes a channel's state as "on" or "off". Older versions of the app have stored these words instead of a boolean. */
export const toWord = (value: unknown): string => (value && value !== 'off' ? 'on' : 'off')
const keys = ['switch_00', 'switch_01', 'switch_02']

const parse = (action: Params = { switch: true }): TimerOperation =>
  TimerSwitchOperation.parse({ switch: toWord(action['switch']) }, (word) => ({ switch: word === 'on' }))
const describe = ({ switch: value }: { switch?: unknown }): string => I18n.t(toWord(value) === 'on' ? 'ON' : 'OFF')
/** Timers of a switch with one boolean channel. */
export const flatTimers: TimerTemplate<TimerOperation> = {
  ...onOffTimers,
  operation: parse,
  startOperation: parse,
  endOperation: parse,
  listItemDescription: describe,
  timerScreenDescription: describe,
}

/** Reads and writes the channels of these switches in timers and scenes. */
export const flatForm: ChannelForm = {
  read(action) {
    const named = keys.flatMap((key, outlet) => (key in action ? [{ outlet, switch: toWord(action[key]) }] : []))
    const { outlet = 0, switch: word } = action
    return named.length || word === undefined ? named : [{ outlet, switch: toWord(word) }]
  },
  write: (changed) =>
    Object.fromEntries(changed.map(({ outlet, switch: word }) => [keys[outlet] ?? 'switch', word === 'on'])),
  one: (action, size) => NewChannelSwitchOperation.parse(flatForm.write(flatForm.read(action).slice(0, 1)), size),
}
/** Timers of a switch with several boolean channels. */
export const flatChannelTimers = createChannelTimers(flatForm)
