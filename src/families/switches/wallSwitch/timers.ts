import { createElement } from 'react'
import { I18n } from '../../../core/texts/I18n'
import { joinList } from '../../../core/util/joinList'
import { readNumber } from '../../../core/util/outside'
import { sayPart } from '../../../things/cards/joinStates'
import { stay } from '../../../things/kits/channelSwitch/MultiChannelTimerOperation'
import { type Channel, toChannels } from '../../../things/kits/channelSwitch/records'
import { describeTimedChannels, nameAllChannels } from '../../../things/kits/channelSwitch/timedChannels'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { laterView } from '../../../things/templates/later'
import type { Params, TimerTemplate } from '../../../things/templates/template'
import { MultiOutletCycleTimerOperation } from '../../../things/timers/MultiOutletCycleTimerOperation'
import { knowsEnds, wallSwitchDrive } from './drive'
import { BASIC_W6_PROTOCOL } from './protocol'
import { isPosition, W6MotorModeOperation, W6SwitchTimerOperation } from './timerOperations'

const allOutlets = [0, 1, 2]
/** In cycles the ambient light counts as one more channel. */
const lightOutlet = 3
const isMotor = (thing: Thing): boolean => stateOf(thing, BASIC_W6_PROTOCOL)?.isMotorMode() ?? false
const describeWord = (word: unknown): string => I18n.t(word === 'on' ? 'ON' : 'OFF')

/** Completes an action for the editor: channels and light that it leaves out get the word for "no change". */
const complete = (thing: Thing, { switches, lightSwitch, ...rest }: Params = {}): Params => ({
  ...rest,
  lightSwitch: lightSwitch || stay, // other clients may have stored null
  switches: nameAllChannels(thing, toChannels(switches)),
})
/** The action that a new timer proposes: opens a closed curtain, and closes an open one, once the motor knows its ends. */
function toOtherEnd(thing: Thing): Params {
  const place = knowsEnds(thing) ? wallSwitchDrive.place!.read!(thing) : undefined
  return place === undefined ? {} : { percentageControl: place > 0 ? 0 : 100 }
}
const operation = (action: Params | undefined, thing: Thing) =>
  isMotor(thing)
    ? W6MotorModeOperation.parse(complete(thing, action ?? toOtherEnd(thing)))
    : W6SwitchTimerOperation.parse(complete(thing, action))

/** The single channel that an action switches; the light counts as one. */
function toOneOutlet({ lightSwitch, switches }: Params): Channel | undefined {
  return lightSwitch ? { outlet: lightOutlet, switch: lightSwitch } : toChannels(switches)[0]
}
/** What a cycle switches, for the editor: one channel, or the light. */
function cycleOperation(action: Params | undefined, thing: Thing) {
  const names = [
    ...allOutlets.map((outlet) => DeviceHelper.getDeviceChannelName(thing, outlet)),
    I18n.t('W6_AMBIENT_LIGHT'),
  ]
  const one = (action && toOneOutlet(action)) ?? { outlet: 0, switch: 'on' }
  return MultiOutletCycleTimerOperation.parse(one, names.length, lightOutlet, names)
}

export const describeLight = ({ lightSwitch }: Params): string =>
  lightSwitch === 'on' || lightSwitch === 'off' ? sayPart(I18n.t('W6_AMBIENT_LIGHT'), describeWord(lightSwitch)) : ''
function describeMotor(action: Params, space: string): string {
  const light = describeLight(action)
  const place = readNumber(action['percentageControl'])
  if (!isPosition(place)) return light
  const position = I18n.t('PERSENTAGE_CONTROL_TIPS').replace('%num', String(place))
  return [position, light].filter(Boolean).join(space)
}
function describeSwitches(action: Params, thing: Thing): string {
  const channels = describeTimedChannels(thing, toChannels(action['switches']))
  return joinList([channels, describeLight(action)].filter(Boolean))
}

const OtherActions = laterView(async () => (await import('./timerEditor')).W6OtherActions)

/** Timers for the keys and the ambient light, or in motor mode for the curtain. */
export const wallSwitchTimers: TimerTemplate<ReturnType<typeof operation> | ReturnType<typeof cycleOperation>> = {
  operation,
  durationOperation: cycleOperation,
  startOperation: cycleOperation,
  endOperation: cycleOperation,
  mulOutletAble: true,
  singleSupportKeep: true, // a timer may be for the light alone
  otherChannelSize: 1,
  otherOperationComponent: (props) => createElement(OtherActions, props),
  listItemDescription: (action, thing) =>
    isMotor(thing) ? describeMotor(action, '  ') : describeSwitches(action, thing),
  timerScreenDescription(edited, thing) {
    if ('outlet' in edited) return describeWord(edited.switch) // a cycle's action names one channel, in every mode
    return isMotor(thing) ? describeMotor(edited, '   ') : describeSwitches(edited, thing)
  },
}
