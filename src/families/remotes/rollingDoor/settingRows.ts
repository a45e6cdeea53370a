/*
 * Adds two rows to the device settings: one opens the motor page where `supportMotorSetting` is
 * set, the other switches the param `type` between 1 and 0.
 */
import { toNumber } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'
import { has, opens, switches } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'

const doorWithLimit = 91
/**
 * The row needs `type` in the params, so that the switch has a state to show, and it is left out
 * for a thing with a `groupThing`.
 */
const hasLimitSwitch = ({ uiid, params, groupThing }: Thing): boolean =>
  uiid === doorWithLimit && 'type' in params && !groupThing

export default [
  {
    section: 'device',
    label: 'DOOR_MOTOR',
    when: has('supportMotorSetting'),
    ...opens('RollingDoorMotorFunctionScreen'),
  },
  {
    section: 'device',
    label: 'DOOR_LIMIT_SWITCH',
    when: hasLimitSwitch,
    ...switches({
      isOn: ({ params }) => toNumber(params['type']) === 1,
      toParams: (next) => ({ type: Number(next) }),
      description: 'DOOR_LIMIT_SWITCH_NOTE',
    }),
  },
] satisfies SettingItem[]
