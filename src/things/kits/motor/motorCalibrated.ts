/** The way of a device's motor has been measured, or once more; its `deviceid` comes along. */
export const motorCalibrated = 'W6_MOTOR_CALIBRATED'
