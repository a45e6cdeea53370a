/*
 * Builds the robot's setting screens with one factory. The same `key` reads the present value and
 * names the param to send, so the two can't drift apart.
 */
import type { TextKey } from '../../../core/texts/I18n'
import { stateOf } from '../../../things/protocol/stateOf'
import { choiceScreen } from '../../../things/settings/choiceScreen'
import { colors, rechargeTimes, voices } from './choices'
import { SWEEPING_ROBOT_PROTOCOL } from './protocol'

/** Creates the page on which the user chooses one of the robot's settings. */
const settingScreen = (title: TextKey, key: 'voice' | 'color' | 'recharge', choices: typeof voices) =>
  choiceScreen<number>({
    title,
    choices,
    // Undefined without a robot state, so it matches no choice.
    picked: (thing) => stateOf(thing, SWEEPING_ROBOT_PROTOCOL)?.[key],
    toParams: (value) => ({ [key]: value }),
  })

/**
 * `module.ts` names these exports as strings, so rename them in both places.
 */
export const VoiceScreen = settingScreen('SWEEPING_ROBOT_MODE_VOICE', 'voice', voices)
export const ColorScreen = settingScreen('SWEEPING_ROBOT_MODE_COLOR', 'color', colors)
export const RechargeScreen = settingScreen('SWEEPING_ROBOT_MODE_RECHARGE_TIME', 'recharge', rechargeTimes)
