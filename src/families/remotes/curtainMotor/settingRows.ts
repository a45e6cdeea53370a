/*
 * Lists the motor's rows in the device settings. Three of them open a page and show the present
 * value beside the name; the last one asks for confirmation and then reverses the motor. Each
 * row's `when` decides whether it appears, either from a reported param or from what the thing is.
 */
import { I18n, writeNumber } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { confirms, opens, hasReported } from '../../../things/settings/rows'
import type { SettingItem } from '../../../things/settings/SettingItem'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { isReversed, runningModes } from './motorWords'
import { CURTAIN_MOTOR_PROTOCOL } from './protocol'

/**
 * Gives undefined for a mode that is unknown or not yet reported, so the row then stands without a
 * value.
 */
function nameRunningMode({ protocol }: Thing): string | undefined {
  const mode = runningModes.find(({ id }) => id === Number(protocol.getReported('runningMode')))
  return mode && I18n.t(mode.name)
}
const isMotor = (thing: Thing): boolean => Boolean(stateOf(thing, CURTAIN_MOTOR_PROTOCOL))
/**
 * Support alone isn't enough: `isMotor` also makes sure of the state that the reversing row needs
 * to build its command.
 */
const canReverse = (thing: Thing): boolean => DeviceFunctionCreator.isSupportMotorReversal(thing) && isMotor(thing)

export default [
  {
    section: 'device',
    label: 'CURTAIN_DIRECTION',
    when: hasReported('motorDir'),
    ...opens('CurtainDirectionScreen', {
      // Any direction other than 'reverse' reads as forward.
      value: (thing) => I18n.t(isReversed(thing) ? 'DIRECTION_REVERSE' : 'DIRECTION_FORWARD'),
    }),
  },
  {
    section: 'device',
    label: 'MOVE_MODE',
    // also before it has told its mode: the slider's note leads here
    when: (thing) => isMotor(thing) && !thing.groupThing,
    ...opens('RunningModeSettingScreen', { value: nameRunningMode }),
  },
  {
    section: 'device',
    label: 'FULLY_OPEN_EXTRA_TIME',
    when: hasReported('extraTime'),
    ...opens('DeviceFullyOpenExtraTimeScreen', {
      // The row is there only once `extraTime` has been reported, so an absent time isn't shown as
      // a number of seconds.
      value: ({ protocol }) =>
        `${writeNumber(toNumber(protocol.getReported('extraTime')))} ${I18n.t('INCHING_SETTING_SECOND')}`,
    }),
  },
  {
    section: 'device',
    label: 'REVERSE_MOTOR',
    when: canReverse,
    ...confirms({
      question: 'CONFIRM_TO_REVERSE_THE_MOTOR',
      verb: 'MOTOR_REVERSE',
      // The assertion relies on `canReverse`, which lets the row appear only for a thing with this
      // state. The new direction is worked out when the command is built, so it is the opposite of
      // the one asked for or reported last.
      toParams: (thing) => stateOf(thing, CURTAIN_MOTOR_PROTOCOL)!.turnRound(),
    }),
  },
] satisfies SettingItem[]
