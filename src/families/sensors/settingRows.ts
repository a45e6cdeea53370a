/*
 * Declares the rows that sensors and the doorbell add to a device's settings page. For each entry
 * `when` decides from the thing whether the row appears, and the spread helper says what it does:
 * open a screen, switch a param or set a notification. The `value` functions give the short text
 * beside a row, and come from the modules that also know how to read the setting.
 */
import { I18n } from '../../core/texts/I18n'
import type { Thing } from '../../things/model/Thing'
import { has, notifies, opens, switches, hasReported } from '../../things/settings/rows'
import type { SettingItem } from '../../things/settings/SettingItem'
import { checkUIIDTemplate, FUNCTION_TYPE } from '../../things/templates/DeviceFunctionCreator'
import { describeArmDelay } from './security/armDelay'
import { describeReminder, reminderOf } from './settings/holdReminder'
import { describePlan } from './settings/timeToDefense'

/** The settings that bring reports of a door or motion sensor to the phone. */
const reportNotices = ['openNotify', 'closeNotify', 'removeNotify', 'motionNotify', 'lightNotify']
/**
 * One notice that is on is enough for "ON": with `openNotify` 1 and `closeNotify` 0 the row says
 * "ON". A key that was never set counts as off.
 */
const describePush = ({ userSetting }: Thing): string =>
  I18n.t(reportNotices.some((key) => userSetting[key] === 1) ? 'ON' : 'OFF')

/**
 * Three entries share the label SENSOR_PUSH, as each kind of sensor has its own flag and its own
 * screen name.
 */
export default [
  {
    section: 'device',
    label: 'SENSOR_PUSH',
    when: has('isSupportDoorMagneticPush'),
    ...opens('DoorMagneticPushSettingScreen', { value: describePush }),
  },
  {
    section: 'device',
    label: 'SENSOR_PUSH',
    when: has('isSupportDoorSensorPush'),
    ...opens('DoorSensorPushSettingScreen', { value: describePush }),
  },
  {
    section: 'device',
    label: 'SENSOR_PUSH',
    when: has('isSupportWifiMotionPush'),
    ...opens('WifiMotionPushSettingScreen', { value: describePush }),
  },
  {
    section: 'device',
    label: 'PUSH_NOTIFICATION',
    when: has('customNotify'),
    ...notifies((thing) => thing.template.settingTemplate.customNotify!),
  },
  {
    section: 'device',
    label: 'KEEP_STATUS_REMIND',
    when: has('isSupportKeepStatusRemind'),
    ...opens('KeepStatusRemindScreen', { value: (thing) => describeReminder(reminderOf(thing).getKnown()) }),
  },
  {
    section: 'device',
    label: 'TIME_TO_DEFENSE',
    when: has('isSupportTimeToDefense'),
    ...opens('TimeToDefenseScreen', { value: describePlan }),
  },
  {
    section: 'device',
    label: 'LEAVE_HOME_MODE',
    // Asks for a function of the model, not for a settings flag as the entries with `has` do.
    when: (thing) => checkUIIDTemplate(thing, FUNCTION_TYPE.AWAY_FROM_HOME),
    ...switches({
      // Only a real `true` counts as on; a param that is missing shows as off.
      isOn: ({ params }) => params['awayFromHome'] === true,
      toParams: (awayFromHome) => ({ awayFromHome }),
      description: 'LEAVE_HOME_NOTE',
    }),
  },
  {
    section: 'device',
    label: 'DO_NOT_DISTURB',
    when: has('doNotDisturbTimeSlots'),
    ...opens('DoNotDisturbTimeSlotsScreen'),
  },
  {
    section: 'device',
    label: 'DEFENCE_DELAY',
    // Depends on what the device has reported, so the row is absent until an arm delay is known.
    when: ({ protocol }) => Boolean(protocol.getReported('setArmDelay')),
    ...opens('DefenceDelaySettingScreen', { value: describeArmDelay }),
  },
  {
    section: 'device',
    label: 'COMFORT_RANGE',
    when: hasReported('tempComfortUpper'),
    ...opens('ComfortSettingScreen'),
  },
] satisfies SettingItem[]
