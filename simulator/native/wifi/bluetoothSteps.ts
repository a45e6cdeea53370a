/** The steps in which the app sets up a new device over Bluetooth, in this order. The panel can make each of them fail. */
export const bluetoothSteps = ['connect', 'code', 'token', 'search', 'join', 'identity', 'address'] as const
export type BluetoothStep = (typeof bluetoothSteps)[number]
