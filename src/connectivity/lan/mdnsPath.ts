/** The path of each kind of command, on a device's own HTTP interface. No page uses some of them. */
export const mdnsPath = {
  LAN_CONTROL_SWITCH: '/zeroconf/switch',
  LAN_CONTROL_SWITCHES: '/zeroconf/switches',
  /** The lamp of a ceiling fan; the next one is for the fan itself. */
  LAN_CONTROL_LIGHTSWITCH: '/zeroconf/light',
  LAN_CONTROL_FANSWITCHGear: '/zeroconf/fan',
  /** Whether a device is on or off after a power cut. */
  LAN_CONTROL_STARTUP: '/zeroconf/startup',
  LAN_CONTROL_STARTUPS: '/zeroconf/startups',
  /** The lamp that shows whether the device has a network. */
  LAN_CONTROL_SLEDONLINE: '/zeroconf/sledonline',
  /** Inching: the device switches back by itself after a set time. */
  LAN_CONTROL_PULSE: '/zeroconf/pulse',
  LAN_CONTROL_TEMP: '/zeroconf/tempUnit',
  LAN_CONTROL_PULSES: '/zeroconf/pulses',
  LAN_CONTROL_CHANGE_PWD: '/zeroconf/encrypt',
  LAN_CONTROL_ENCRYPTION: '/zeroconf/password',
  LAN_CONTROL_PROTECTION: '/zeroconf/protection',
  LAN_CONTROL_STATISTICS: '/zeroconf/statistics',
  LAN_CONTROL_MONITOR: '/zeroconf/monitor',
  LAN_CONTROL_DIMMABLE: '/zeroconf/dimmable',
  LAN_CONTROL_LEARN: '/zeroconf/learn',
  /** No page uses it; radio hubs have `LAN_CONTROL_RF_TRANSMIT`. */
  LAN_CONTROL_TRANSMIT: '/zeroconf/transmit',
  /** Moves a relay's motor to a position, in percent. */
  LAN_CONTROL_LOCATION: '/zeroconf/location',
  /** The limits of power, voltage and current at which a socket switches off. */
  LAN_CONTROL_OVERLOAD: '/zeroconf/overload',
  LAN_CONTROL_SLED_BRIGHT: '/zeroconf/sledbright',
  /** Opens, stops or closes what a relay's motor moves. */
  LAN_CONTROL_MOTOR_TURN: '/zeroconf/motorTurn',
  /** No page uses it; see `LAN_GET_STATE`. */
  LAN_CONTROL_GET_PARAMS: '/zeroconf/getState',
  /** Whether a relay works as two switches, a motor's control or a meter. */
  LAN_CONTROL_M8_SETWORK: '/zeroconf/setwork',
  LAN_SWITCH_WIFI: '/zeroconf/wifi',
  /** Makes a radio hub learn the code of a remote's key; the next one ends this. */
  LAN_CONTROL_RF_CAPTURE: '/zeroconf/capture',
  LAN_CONTROL_RF_CAPTURE_CANCEL: '/zeroconf/capture/cancel',
  LAN_CONTROL_RF_TRANSMIT: '/zeroconf/transmit',
  LAN_CONTROL_IS_HERE: '/zeroconf/iAmHere',
  /** Reads the device's state, to find out whether it can be reached. */
  LAN_GET_STATE: '/zeroconf/getState',
  LAN_GET_HOURS_KWH: '/zeroconf/getHoursKwh',
  /** Whether a switch with a probe follows temperature and humidity; the next one sets its rules. */
  LAN_ENABLE_AUTO_CONTROL: '/zeroconf/autoControlEnabled',
  LAN_HANDLE_AUTO_CONTROL: '/zeroconf/autoControl',
  LAN_CONTROL_HUNDREDDAYSKWH: '/zeroconf/hundredDaysKwh',
  LAN_CONTROL_H186DAYSKWH: '/zeroconf/h186DaysKwh',
  /** The light and sound of a wall switch when it is turned on. */
  LAN_CONTROL_ONEFFECTS: '/zeroconf/onEffects',
  LAN_CONTROL_OFFEFFECTS: '/zeroconf/offEffects',
  /** Plays such a light and sound once, while the user is choosing them. */
  LAN_CONTROL_PREEFFECTS: '/zeroconf/preEffects',
  /** Turns the ambient light of a wall switch on or off. */
  LAN_CONTROL_LIGHT_SWITCH: '/zeroconf/lightSwitch',
  LAN_CONTROL_LIGHT_MODE: '/zeroconf/lightMode',
  /** The vibration of a wall switch when it is touched. */
  LAN_CONTROL_SHOCK: '/zeroconf/shock',
  /** Whether a wall switch is dark and silent at some hours, which the next one sets. */
  LAN_CONTROL_DO_NOT_DISTURB: '/zeroconf/doNotDisturb',
  LAN_CONTROL_DO_NOT_DISTURB_TIME: '/zeroconf/doNotDisturbTime',
  /** How the device reacts to its wired switch. */
  LAN_CONTROL_SWMODE: '/zeroconf/swmode',
  /** Makes a meter search for others that can connect to it. */
  LAN_CONTROL_ADD_SUB_DEVICES: '/zeroconf/add_sub_devices',
  LAN_CONTROL_MATTER_PAIR: '/zeroconf/pairing',
  /** Asks a meter to report every change for the next minute. */
  LAN_CONTRO_UIACTIVE: '/zeroconf/uiActive',
  /** Opens, stops or closes what a wall switch's motor moves. */
  LAN_CONTRO_ELETROLMOTOR: '/zeroconf/electromotor',
  /** Moves a wall switch's motor to a position, in percent. */
  LAN_CONTRO_PERCENTAGE: '/zeroconf/percentageControl',
  /** Whether a wall switch turns its channels on and off, or drives a motor. */
  LAN_CONTRO_WORKODE: '/zeroconf/workMode',
  LAN_MOTOR_REVERSAL: '/zeroconf/motorReversal',
  /** Makes a motor move all the way once, to learn its range. */
  LAN_CALIBRATION: '/zeroconf/calibration',
} as const
