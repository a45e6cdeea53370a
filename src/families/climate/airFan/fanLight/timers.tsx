import { I18n } from '../../../../core/texts/I18n'
import { writeList } from '../../../../core/util/words'
import { type Channel, toChannels } from '../../../../things/kits/channelSwitch/records'
import { laterView } from '../../../../things/templates/later'
import type { Params, TimerTemplate } from '../../../../things/templates/template'
import { stateOf } from '../../../../things/protocol/stateOf'
import { fan, type FanState, findWord, lamp, readFan, toFan } from './gears'
import { FAN_LIGHT_PROTOCOL } from './protocol'

/** What a timer does. It contains only the channels that the timer changes. */
export interface FanLightAction {
  switches: Channel[]
}
/** Changes what a timer does. */
type ChangeAction = (operation: FanLightAction) => void
/** A timer's action while it is edited, with the functions that change it. */
export interface FanLightTimer extends FanLightAction {
  /** Whether an action is one of this kind. */
  filter(action: Params): boolean
  /** Whether the timer changes nothing yet. */
  hasNoChoosedFanLightOperation(operation: FanLightAction): boolean
  valid(operation: FanLightAction): boolean
  /** Turn the lamp on or off. The page for a new timer calls them to propose an action. */
  turnOn: ChangeAction
  turnOff: ChangeAction
  turnLightOn: ChangeAction
  /** With `remove` the timer leaves the lamp as it is. */
  turnLightOff(operation: FanLightAction, remove?: boolean): void
  turnFanToLow: ChangeAction
  turnFanToMiddle: ChangeAction
  turnFanToHigh: ChangeAction
  turnOffFan: ChangeAction
  /** The timer leaves the fan as it is. */
  turnOffFanSwitch: ChangeAction
  /** Returns the action as the timer stores it, in its field `do`. */
  toTimerDo(operation: FanLightAction): Params
}

const isLamp = ({ outlet }: Channel): boolean => outlet === lamp
const isFan = (channel: Channel): boolean => !isLamp(channel)

/** Creates a function that makes the timer turn the lamp on or off. */
const setLamp =
  (word: string): ChangeAction =>
  (operation) => {
    const own = operation.switches.find(isLamp)
    if (own) own.switch = word
    else operation.switches.unshift({ switch: word, outlet: lamp })
  }
/** Creates a function that makes the timer run the fan in a gear, or turn it off. */
const setFan =
  (state: FanState): ChangeAction =>
  (operation) =>
    void (operation.switches = [...operation.switches.filter(isLamp), ...toFan(state)])
const turnLightOn = setLamp('on')
const turnLightOff = setLamp('off')

/** The action of a new timer: it changes nothing yet. No page uses it. */
export const defaultOperation = (): Params => ({})

/** Reads what a timer does with a fan that has a lamp: it changes one of them, or both. */
export const FanLightOperation = {
  parse: ({ switches, switch: word }: Params): FanLightTimer => ({
    switches: word ? [{ switch: word, outlet: lamp }] : structuredClone(toChannels(switches)),
    filter: (action) => 'switches' in action || 'switch' in action,
    hasNoChoosedFanLightOperation: (operation) => !operation.switches.length,
    valid: (operation) => operation.switches.length > 0,
    turnOn: turnLightOn,
    turnOff: turnLightOff,
    turnLightOn,
    turnLightOff(operation, remove) {
      if (remove) operation.switches = operation.switches.filter(isFan)
      else turnLightOff(operation)
    },
    turnFanToLow: setFan('low'),
    turnFanToMiddle: setFan('middle'),
    turnFanToHigh: setFan('high'),
    turnOffFan: setFan('off'),
    turnOffFanSwitch: (operation) => void (operation.switches = operation.switches.filter(isLamp)),
    toTimerDo: ({ switches: changed }) => ({ switches: changed }),
  }),
}

const lampWords = { on: 'FAN_TIMER_LIGHT_ON', off: 'FAN_TIMER_LIGHT_OFF' } as const
const fanWords = {
  on: 'FAN_TIMER_ON',
  off: 'FAN_TIMER_OFF',
  low: 'FAN_TIMER_LOW',
  middle: 'FAN_TIMER_MEDIUM',
  high: 'FAN_TIMER_HIGH',
} as const
/** Describes a timer's action: "Light off and fan low". */
const getDes = ({ switch: word, switches }: Params): string => {
  const channels = toChannels(switches)
  const light = word ?? findWord(channels, lamp)
  const state = readFan(channels) ?? (findWord(channels, fan) && 'on')
  const parts = [...(light ? [lampWords[light === 'on' ? 'on' : 'off']] : []), ...(state ? [fanWords[state]] : [])]
  const text = writeList(parts.map((key) => I18n.t(key)))
  return text.slice(0, 1).toUpperCase() + text.slice(1)
}
export const FanLightTimerText = { getDes, listItemDescription: getDes, timerScreenDescription: getDes }

const Editor = laterView(async () => (await import('./FanLightOperationComponent')).FanLightOperationComponent)

export const fanLightTimers: TimerTemplate<FanLightTimer> = {
  outletAble: false,
  operation: (action: Params = { switches: [] }) => FanLightOperation.parse(action),
  operationComponent: (operation) => <Editor operation={operation} />,
  listItemDescription: FanLightTimerText.listItemDescription,
  timerScreenDescription: FanLightTimerText.timerScreenDescription,
  /** Returns the action that turns off the lamp and the fan, if they are on. A new timer proposes it. */
  getEnd(thing) {
    const state = stateOf(thing, FAN_LIGHT_PROTOCOL)
    const ends = [
      ...(state?.lightOn() ? [{ outlet: lamp, switch: 'off' }] : []),
      ...(state?.fanOn() ? toFan('off') : []),
    ]
    return { switches: ends }
  },
}
