import type { TextKey } from '../../core/texts/I18n'
import type { Thing } from '../model/Thing'

/**
 * The rows of the section "device" in their order, and the users that see them. Settings that can do harm or act much
 * later are for the owner only. Everyone sees rows that only show something, concern the user alone, are used daily, or
 * open a page that checks the rights itself.
 */
const deviceRows = {
  INCHING_SETTING: 'owner',
  SELF_LOCK_TITLE: 'owner',
  NET_INDICATOR: 'owner',
  SWITCH_MODE_TEXT: 'owner',
  HIDE_ALL_ON_OFF: 'everyone',
  W6_PERSONALISE: 'owner',

  ENERGIZING_STATE: 'owner',
  POWER_PRICE: 'owner',
  POWER_SOCLET_ALARM_TITLE: 'owner',
  PROTECTION_SETTINGS: 'owner',
  PUSH_NOTIFICATION: 'everyone',
  DELAY_SETTING_RECORD: 'everyone',
  RESET_POWER_USAGE: 'owner',

  LINE_SEQUENCE: 'owner',
  SWITCH_GRADUAL_CHANGE: 'owner',
  SLOW_START: 'owner',
  SLOW_CLOSE: 'owner',
  LAMP_REMOVE_DELAYS: 'owner',
  STORED_LIGHTS: 'owner',
  TOTAL_LAMP_BEADS: 'owner',

  WORKING_MODE: 'owner',
  DOOR_MOTOR: 'owner',
  PAIRING_MODE: 'owner',
  DOOR_LIMIT_SWITCH: 'owner',
  CURTAIN_TYPE: 'owner',
  CURTAIN_DIRECTION: 'owner',
  MOVE_MODE: 'owner',
  FULLY_OPEN_EXTRA_TIME: 'owner',
  MOTOR_PRESETS: 'owner',
  ADVANCED_SETTING: 'owner',
  DOOR_RUNNING_TIME: 'owner',
  DOOR_PAIR: 'owner',
  REMOTE_CONTROLS: 'owner',
  CLEAR_REMOTES: 'owner',
  REMOTE_SUB_DEVICES: 'owner',
  GATEWAY_CALLS: 'owner',
  REVERSE_MOTOR: 'owner',
  INITIAL_SETTINGS: 'owner',

  SENSOR_PUSH: 'everyone',
  KEEP_STATUS_REMIND: 'owner',
  TIME_TO_DEFENSE: 'owner',
  LEAVE_HOME_MODE: 'owner',
  DO_NOT_DISTURB: 'owner',
  RF_ARMED: 'owner',
  DEFENCE_DELAY: 'owner',

  TEMP_HUMI_PUSH: 'everyone',
  THERMOSTAT_TEMP_UNIT: 'owner',
  COMFORT_RANGE: 'owner',
  wave_range: 'owner',
  SMART_SCHEDULE: 'everyone',
  CHILD_LOCK: 'owner',
  FAN_STARTUP: 'owner',
  LAMP_STARTUP: 'owner',
  OPEN_WINDOW_DETECTION: 'owner',
  ANTI_FROST_TEMP: 'owner',
  AIR_CONDITION_SWING: 'everyone',
  TEMP_CALI: 'owner',

  CAMERA_ALARMS: 'everyone',
  CALL_RECORDS: 'everyone',
  IOT_CAMERA_MORE_SETTING: 'owner',
  IOT_CAMERA_LOCAL_RECORD_SWITCH_TITLE: 'everyone',
  INFRARED_NIGHT_VISION_MODE: 'owner',
  AUTO_LOW_LIGHT_FILTER: 'owner',
  LOW_BATTERY_PUSH: 'everyone',
  PARTNER_CAMERA_MOTION: 'everyone',
  PARTNER_CAMERA_MIRROR: 'owner',
  PARTNER_CAMERA_ENCRYPTED: 'everyone',
  OPEN_BATTERY_LOCK: 'owner',

  SECURITY_SETTINGS: 'owner',
  SECURITY_LOGS: 'everyone',
  PANEL_WIDGETS: 'owner',
  SCREEN_SETTINGS: 'owner',
  ENERGY_SAVING_MODE: 'owner',
  TEMP_HUMI_DISPLAY: 'owner',
  TEMPERATURE_CALIBRATE: 'owner',
  SCENE_EDITING: 'owner',
  SET_REGION: 'owner',
  DORRIK_DEVE_MODE: 'owner',

  SWITCH_WIFI: 'owner',
  SWEEPING_ROBOT_MODE_COLOR: 'owner',
  SWEEPING_ROBOT_MODE_VOICE: 'owner',
  SWEEPING_ROBOT_MODE_RECHARGE_TIME: 'owner',
  DEVICE_TIME_ZONE: 'owner',
  MORE_SETTINGS: 'owner',
  PINCODE_CONTROL_TYPE: 'owner',
  OPERATE_HISTORY: 'everyone',
  DEVICE_RECOVERY: 'owner',
  PILOT_FEATURES: 'owner',
  PANEL_DEVELOPER: 'owner',
} as const satisfies { [K in TextKey]?: 'owner' | 'everyone' }

/** The text key of a row's name, which identifies the row. */
export type DeviceLabel = keyof typeof deviceRows
const order = Object.keys(deviceRows)
/** The row's position in the section. */
export const placeOf = (label: DeviceLabel): number => order.indexOf(label)

/** Whether the user owns the device; in a shared home the device belongs to the home's owner. */
export const isOwners = (thing: Thing): boolean => thing.belongToCurrentUser() && !thing.belongToHomeShared()
/** Whether the user sees this row. */
export const maySee = (label: DeviceLabel, thing: Thing): boolean => deviceRows[label] === 'everyone' || isOwners(thing)
