/** What a new device is asked over Bluetooth, one after the other. */
export const bluetoothSteps = ['connect', 'code', 'token', 'search', 'join', 'identity', 'address'] as const
export type BluetoothStep = (typeof bluetoothSteps)[number]
