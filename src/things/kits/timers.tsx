import { I18n, type TextKey } from '../../core/texts/I18n'
import { DeviceHelper } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { laterView } from '../templates/later'
import type { Params, TimerOperation, TimerTemplate } from '../templates/template'
import { TimerStateOperation, TimerSwitchOperation } from '../templates/TimerSwitchOperation'
import { ChannelSwitchOperation } from './channelSwitch/ChannelSwitchOperation'

/** What the timers of most types do. A type that does something else besides spreads one of these. */

const Editor = laterView(async () => {
  const { TimerSwitchOperationComponent } = await import('./channelSwitch/TimerSwitchOperationComponent')
  return TimerSwitchOperationComponent
})

interface Words {
  on?: TextKey
  off?: TextKey
  /** It only goes off by itself. */
  isOnlyOff?: boolean
}
/** Goes on or off, which the device says under this key. */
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
export const onOffTimers = onOff('switch', TimerSwitchOperation)
/** For devices that call it something else, or only end by themselves. */
export const wordedTimers = (words: Words): TimerTemplate<TimerOperation> =>
  onOff('switch', TimerSwitchOperation, words)
export const stateTimers = onOff('state', TimerStateOperation)

const parseChannel = (action: Params = { switch: 'on', outlet: 0 }, { template }: Thing): TimerOperation =>
  ChannelSwitchOperation.parse(action, template.device.size)
export const channelTimers: TimerTemplate<TimerOperation> = {
  ...onOffTimers,
  operation: parseChannel,
  startOperation: parseChannel,
  endOperation: parseChannel,
  listItemDescription(action, thing) {
    const word = onOffTimers.listItemDescription!(action, thing)
    return thing.template.device.size === 1
      ? word
      : `${DeviceHelper.getDeviceChannelName(thing, action.outlet)} ${word}`
  },
  outletAble: true,
}
