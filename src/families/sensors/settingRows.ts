import { opens, switches } from '../../things/settings/rows'
import type { SettingItem } from '../../things/settings/SettingItem'
import { checkUIIDTemplate, FUNCTION_TYPE } from '../../things/templates/DeviceFunctionCreator'
import type { SettingTemplate } from '../../things/templates/template'
import { describeArmDelay } from './security/armDelay'
import type {} from './settings/flags'
import { describeReminder } from './settings/holdReminder'

const has = (flag: keyof SettingTemplate) => (thing: Parameters<SettingItem['when']>[0]) =>
  Boolean(thing.template.settingTemplate[flag]) && thing.belongToCurrentUser()

export default [
  {
    section: 'device',
    at: 510,
    label: 'SENSOR_PUSH',
    when: has('isSupportDoorMagneticPush'),
    ...opens('DoorMagneticPushSettingScreen'),
  },
  {
    section: 'device',
    at: 510,
    label: 'SENSOR_PUSH',
    when: has('isSupportDoorSensorPush'),
    ...opens('DoorSensorPushSettingScreen'),
  },
  {
    section: 'device',
    at: 510,
    label: 'SENSOR_PUSH',
    when: has('isSupportWifiMotionPush'),
    ...opens('WifiMotionPushSettingScreen'),
  },
  {
    section: 'device',
    at: 515,
    label: 'KEEP_STATUS_REMIND',
    when: has('isSupportKeepStatusRemind'),
    ...opens('KeepStatusRemindScreen', { value: ({ params }) => describeReminder(params['holdReminder']) }),
  },
  {
    section: 'device',
    at: 520,
    label: 'TIME_TO_DEFENSE',
    when: has('isSupportTimeToDefense'),
    ...opens('TimeToDefenseScreen', {
      value: ({ params }) => {
        const { enabled, from, to } = params['timeToDefense'] ?? {}
        return enabled ? `${from} – ${to}` : undefined
      },
    }),
  },
  {
    section: 'device',
    at: 530,
    label: 'LEAVE_HOME_MODE',
    when: (thing) => checkUIIDTemplate(thing, FUNCTION_TYPE.AWAY_FROM_HOME),
    ...switches({
      isOn: ({ params }) => params['awayFromHome'] === true,
      toParams: (awayFromHome) => ({ awayFromHome }),
      description: 'LEAVE_HOME_NOTE',
    }),
  },
  {
    section: 'device',
    at: 540,
    label: 'DO_NOT_DISTURB',
    when: has('doNotDisturbTimeSlots'),
    ...opens('DoNotDisturbTimeSlotsScreen'),
  },
  {
    section: 'device',
    at: 550,
    label: 'DEFENCE_DELAY',
    when: ({ protocol }) => Boolean(protocol.getReported('setArmDelay')),
    ...opens('DefenceDelaySettingScreen', { value: describeArmDelay }),
  },
] satisfies SettingItem[]
