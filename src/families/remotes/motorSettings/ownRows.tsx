/*
 * Declares the setting rows for motors, doors and their receivers. Each row's `when` decides
 * whether a thing shows it; the row then switches a param, asks for confirmation or opens a page
 * whose route `motorPages.ts` registers. Values shown beside the rows come from the thing's
 * reports, through the same lists that the choice pages use.
 */
import type { ScreenNavigation } from '../../../core/module'
import { I18n, writeNumber } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import { motorOf } from '../../../things/kits/motor/drive'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { confirms, has, opens, switches, tells } from '../../../things/settings/rows'
import { sendSetting } from '../../../things/settings/sendSetting'
import type { SettingItem, SettingRowProps } from '../../../things/settings/SettingItem'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { leave } from '../../../ui/page/leaving'
import { Row } from '../../../ui/page/Row'
import { CURTAIN_PROTOCOL } from '../curtain/protocol'
import { CURTAIN_MOTOR_PROTOCOL } from '../curtainMotor/protocol'
import { directions, readDirection, runningModes } from './motorWords'

/**
 * Finds the translated name of a choice by strict comparison, so the id must have the type used in
 * the list. An id that isn't listed gives undefined instead of a text.
 */
const nameOf = <T,>(choices: readonly { id: T; name: Parameters<typeof I18n.t>[0] }[], id: T) => {
  const name = choices.find((one) => one.id === id)?.name
  return name && I18n.t(name)
}

const doorWithLimit = 91
/**
 * The presence of `type` is what counts, not its value: a door with `type` 0 still gets the row,
 * with its switch off.
 */
const hasLimitSwitch = ({ uiid, params, groupThing }: Thing): boolean =>
  uiid === doorWithLimit && 'type' in params && !groupThing

/** Makes the motor forget its ends, and opens the page that teaches it new ones. */
async function startAgain(thing: Thing, navigation: ScreenNavigation): Promise<void> {
  const isSure = await DialogUtil.askWarnDialog({
    title: I18n.t('START_INITIAL_SETTINGS', { name: thing.name }),
    desc: I18n.t('INITIAL_SETTINGS_NOTE'),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('SET_IT_UP'),
  })
  // those without such a command learn their ends anew in any case
  const params = stateOf(thing, CURTAIN_MOTOR_PROTOCOL, CURTAIN_PROTOCOL)?.clearLimit()
  // Refusal stops before anything is sent. A command that fails also stops here, so the quick
  // setup isn't switched on for a motor that still remembers its ends. Without params, the sending
  // is skipped and the setup goes on.
  if (!isSure || (params && !(await sendSetting(thing, params)))) return
  motorOf(thing)?.setQuickSetup(true)
  leave(navigation)
}
const InitialSetupRow = ({ name, thing, navigation }: SettingRowProps) => (
  <Row name={name} arrow={false} onPress={() => void startAgain(thing, navigation)} />
)

/**
 * The second check guarantees the protocol state on which `toParams` of the reversal row relies.
 */
const canReverse = (thing: Thing): boolean =>
  DeviceFunctionCreator.isSupportMotorReversal(thing) && Boolean(stateOf(thing, CURTAIN_MOTOR_PROTOCOL))

export const ownRows: readonly SettingItem[] = [
  {
    section: 'device',
    at: 412,
    label: 'DOOR_LIMIT_SWITCH',
    when: hasLimitSwitch,
    ...switches({
      isOn: ({ params }) => toNumber(params['type']) === 1,
      // Writes 1 for on and 0 for off, the counterpart of the comparison in `isOn`.
      toParams: (next) => ({ type: Number(next) }),
      description: 'DOOR_LIMIT_SWITCH_NOTE',
    }),
  },
  {
    section: 'device',
    at: 422,
    label: 'CURTAIN_DIRECTION',
    when: tells('motorDir'),
    ...opens('CurtainDirectionScreen', { value: (thing) => nameOf(directions, readDirection(thing)) }),
  },
  {
    section: 'device',
    at: 424,
    label: 'MOVE_MODE',
    when: tells('runningMode'),
    ...opens('RunningModeSettingScreen', {
      // The cast only satisfies the type checker. A report other than 1 or 2 finds no name, and
      // the value is undefined.
      value: ({ protocol }) => nameOf(runningModes, toNumber(protocol.getReported('runningMode')) as 1 | 2),
    }),
  },
  {
    section: 'device',
    at: 426,
    label: 'FULLY_OPEN_EXTRA_TIME',
    when: tells('extraTime'),
    ...opens('DeviceFullyOpenExtraTimeScreen', {
      value: ({ protocol }) =>
        `${writeNumber(toNumber(protocol.getReported('extraTime')))} ${I18n.t('INCHING_SETTING_SECOND')}`,
    }),
  },
  {
    section: 'device',
    at: 435,
    label: 'ADVANCED_SETTING',
    when: has('bleRemoteAdvancedSetting'),
    ...opens('AdvancedSettingScreen'),
  },
  {
    section: 'device',
    at: 437,
    label: 'DOOR_RUNNING_TIME',
    when: has('deviceRunningTimeSetting'),
    ...opens('DeviceRunningTimeScreen'),
  },
  {
    section: 'device',
    at: 470,
    label: 'REVERSE_MOTOR',
    when: canReverse,
    ...confirms({
      question: 'CONFIRM_TO_REVERSE_THE_MOTOR',
      verb: 'MOTOR_REVERSE',
      toParams: (thing) => {
        const motor = stateOf(thing, CURTAIN_MOTOR_PROTOCOL)!
        // Sends the opposite of the present direction: 'forward' gives 'reverse', and any other
        // value gives 'forward'.
        return motor.setMotorDir(motor.motorDir === 'forward' ? 'reverse' : 'forward')
      },
    }),
  },
  {
    section: 'device',
    at: 475,
    label: 'INITIAL_SETTINGS',
    // Groups and things of other users don't get this row, as it makes a motor forget its ends.
    // The check of `motorOf` ensures that `startAgain` has a motor to put into quick setup.
    when: (thing) =>
      DeviceFunctionCreator.isSupportInitialSetup(thing) &&
      Boolean(motorOf(thing)) &&
      !thing.groupThing &&
      thing.belongToCurrentUser(),
    Row: InitialSetupRow,
  },
  {
    section: 'device',
    at: 920,
    label: 'DEVICE_TIME_ZONE',
    when: has('deviceTimezone'),
    ...opens('DeviceTimezoneScreen'),
  },
]
