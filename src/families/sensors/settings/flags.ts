declare module '../../../things/templates/template' {
  interface SettingTemplate {
    /** Which notices the sensor sends, and whether it can arm itself. */
    isSupportDoorMagneticPush?: boolean
    isSupportDoorSensorPush?: boolean
    isSupportWifiMotionPush?: boolean
    isSupportTimeToDefense?: boolean
    /** It tells that a door was left open. */
    isSupportKeepStatusRemind?: boolean
    /** What the cloud calls its notices, where they are one switch of their own. */
    customNotify?: string
    /** It has times at which it keeps quiet. */
    doNotDisturbTimeSlots?: boolean
  }
}
export {}
