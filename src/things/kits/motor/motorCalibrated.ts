/** An event: the motor of the device `deviceid` has learned its end positions. */
export const motorCalibrated = 'W6_MOTOR_CALIBRATED'
