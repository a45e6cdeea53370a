/*
 * Supplies setting rows for the robot, each showing a present value and opening the screen that
 * changes it. `robotOf` serves both the test for a robot and the reading of the value.
 */
import type { Thing } from '../../things/model/Thing'
import { stateOf } from '../../things/protocol/stateOf'
import { opens } from '../../things/settings/rows'
import type { SettingItem } from '../../things/settings/SettingItem'
import { getColorStr, getRechargeStr, getVoiceStr } from './robot/choices'
import { SWEEPING_ROBOT_PROTOCOL } from './robot/protocol'

const robotOf = (thing: Thing) => stateOf(thing, SWEEPING_ROBOT_PROTOCOL)
const isRobot = (thing: Thing): boolean => Boolean(robotOf(thing))

/**
 * The `!` relies on `when`: values may be asked for only where `isRobot` holds, as reading a field
 * of undefined would throw.
 */
export default [
  {
    section: 'device',
    label: 'SWEEPING_ROBOT_MODE_COLOR',
    when: isRobot,
    ...opens('SweepingColorScreen', { value: (thing) => getColorStr(robotOf(thing)!.color) }),
  },
  {
    section: 'device',
    label: 'SWEEPING_ROBOT_MODE_VOICE',
    when: isRobot,
    ...opens('SweepingVoiceScreen', { value: (thing) => getVoiceStr(robotOf(thing)!.voice) }),
  },
  {
    section: 'device',
    label: 'SWEEPING_ROBOT_MODE_RECHARGE_TIME',
    when: isRobot,
    ...opens('SweepingRechargeScreen', { value: (thing) => getRechargeStr(robotOf(thing)!.recharge) }),
  },
] satisfies SettingItem[]
