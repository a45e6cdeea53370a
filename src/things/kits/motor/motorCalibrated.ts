/** The motor of the device `deviceid` has measured its way. */
export const motorCalibrated = 'W6_MOTOR_CALIBRATED'
