import { I18n, type TextKey } from '../../core/texts/I18n'
import type { Thing } from '../model/Thing'
import { laterView } from '../templates/later'
import type { Params, TimerOperation, TimerTemplate } from '../templates/template'
import { TimerStateOperation, TimerSwitchOperation } from '../templates/TimerSwitchOperation'
import { ChannelSwitchOperation } from './channelSwitch/ChannelSwitchOperation'
import { isChanged, MultiChannelTimerOperation } from './channelSwitch/MultiChannelTimerOperation'
import { type Channel, toChannels } from './channelSwitch/records'
import { describeTimedChannels, nameAllChannels } from './channelSwitch/timedChannels'

// The timers of most device types. A type with further actions spreads one of these templates.

const Editor = laterView(async () => {
  const { TimerSwitchOperationComponent } = await import('./channelSwitch/TimerSwitchOperationComponent')
  return TimerSwitchOperationComponent
})

/** A device's own words for on and off. */
interface Words {
  on?: TextKey
  off?: TextKey
  /** The device can only be turned off by a timer. */
  isOnlyOff?: boolean
}
/** Timers of devices that are on or off; `key` is their param for that. */
function onOff(
  key: 'switch' | 'state',
  { parse }: typeof TimerSwitchOperation,
  { on = 'ON', off = 'OFF', isOnlyOff }: Words = {},
): TimerTemplate<TimerOperation> {
  const first = { [key]: isOnlyOff ? 'off' : 'on' }
  const operation = (action: Params = first): TimerOperation => parse(action)
  const describe = (action: Partial<TimerOperation>): string => I18n.t(action[key] === 'on' ? on : off)
  return {
    operation,
    startOperation: operation,
    endOperation: operation,
    operationComponent: (edited) => (
      <Editor
        operation={edited}
        notSupportOperate={isOnlyOff ? 'on' : undefined}
        onStr={I18n.t(on)}
        offStr={I18n.t(off)}
      />
    ),
    listItemDescription: describe,
    timerScreenDescription: describe,
    outletAble: false,
  }
}
/** Timers of devices whose commands say `switch: 'on'`. */
export const onOffTimers = onOff('switch', TimerSwitchOperation)
/** Timers of devices that have other words for on and off, or can only be turned off by timers. */
export const wordedTimers = (words: Words): TimerTemplate<TimerOperation> =>
  onOff('switch', TimerSwitchOperation, words)
/** Timers of devices whose commands say `state: 'on'`. */
export const stateTimers = onOff('state', TimerStateOperation)

/** How the timer actions of a type store its channels. */
export interface ChannelForm {
  read(action: Params): Channel[]
  write(changed: readonly Channel[]): Params
  /** The operation of a cycle, which switches a single channel. */
  one(action: Params, size: number): TimerOperation
}

/** Timers of devices with several channels: a timer can switch all of them, a cycle only one. */
export function createChannelTimers({ read, write, one }: ChannelForm): TimerTemplate {
  const first = write([{ outlet: 0, switch: 'on' }])
  const ofOne = (action: Params = first, { template }: Thing) => one(action, template.device.size)
  return {
    ...onOffTimers,
    operation: (action: Params = first, thing) => ({
      ...MultiChannelTimerOperation.parse({ switches: nameAllChannels(thing, read(action)) }),
      toTimerDo: ({ switches }: { switches: Channel[] }) => write(switches.filter(isChanged)),
    }),
    startOperation: ofOne,
    endOperation: ofOne,
    listItemDescription: (action, thing) => describeTimedChannels(thing, read(action)),
    timerScreenDescription: (edited, thing) =>
      edited.switches
        ? describeTimedChannels(thing, edited.switches)
        : onOffTimers.timerScreenDescription!(edited as TimerOperation, thing),
    mulOutletAble: true,
  }
}

/** The format of most types. Several channels are stored as a list, a single one as older versions of the app know it. */
const defaultForm: ChannelForm = {
  read({ switches, switch: word, outlet = 0 }) {
    if (switches) return toChannels(switches)
    return word === undefined ? [] : [{ outlet, switch: word }]
  },
  write(changed) {
    const [{ outlet, switch: word } = {}] = changed as Partial<Channel>[]
    return changed.length === 1 ? { switch: word, outlet } : { switches: changed }
  },
  one: (action, size) => ChannelSwitchOperation.parse(defaultForm.read(action)[0] ?? {}, size),
}
/** Timers of devices with several channels. */
export const channelTimers = createChannelTimers(defaultForm)
