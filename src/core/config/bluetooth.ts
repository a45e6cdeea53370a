import { buildSettings } from './buildSettings'

/** What the makers of the devices have fixed; a release build brings its own. */
interface BluetoothSettings {
  /** Vector of every payload, in both directions. */
  payloadVector: string
  /** Service and characteristics of the control link. */
  controlService: string
  writeCharacteristic: string
  notifyCharacteristic: string
  /** Begins every advertisement. */
  advertisingPreamble: readonly number[]
  /** Scrambles the 16 bytes after it. */
  advertisingTable: readonly number[]
}
const local: BluetoothSettings = {
  payloadVector: '8274619305718264',
  controlService: '7d1a0001-52c4-4b8e-9a36-0c5e8f21b7d4',
  writeCharacteristic: '7d1a0002-52c4-4b8e-9a36-0c5e8f21b7d4',
  notifyCharacteristic: '7d1a0003-52c4-4b8e-9a36-0c5e8f21b7d4',
  advertisingPreamble: [0x4f, 0x52, 0x56, 0xa5, 0x3c, 0x0f],
  advertisingTable: [0x9e, 0x13, 0x57, 0xc8, 0x2b, 0xf4, 0x60, 0xad, 0x35, 0x8c, 0xd1, 0x4a, 0xe7, 0x06, 0xb9, 0x72],
}
export const bluetoothSettings: BluetoothSettings = {
  ...local,
  ...(buildSettings as { bluetooth?: Partial<BluetoothSettings> }).bluetooth,
}

/** The largest packet that is asked for, and the one that every phone and device can take. */
export const requestedMTU = 247
export const fallbackMTU = 23

export const scanSeconds = 15
/** Some phones find nothing until they are asked again. */
export const scanRestart = 1000
/** The radio needs a moment after its start. */
export const settleTime = 200
export const connectTimeout = 15_000
export const reconnectDelay = 100
export const replyTimeout = 5000

/** How long the phone advertises one command. */
export const advertisingTime = 500
