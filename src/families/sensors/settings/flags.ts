declare module '../../../things/templates/template' {
  interface SettingTemplate {
    /** Which notices the sensor sends, and whether it can arm itself. */
    isSupportDoorMagneticPush?: boolean
    isSupportDoorSensorPush?: boolean
    isSupportWifiMotionPush?: boolean
    isSupportTimeToDefense?: boolean
    /** The sensor can remind the user that a door was left open. */
    isSupportKeepStatusRemind?: boolean
    /** The cloud's name for the device's notices, if a single switch turns them on and off. */
    customNotify?: string
    /** The device has a setting for times at which it keeps quiet. */
    doNotDisturbTimeSlots?: boolean
  }
}
export {}
