import { buildSettings } from './buildSettings'

/** Values that are fixed in the devices' firmware. A release build brings its own. */
export interface BluetoothSettings {
  /** AES initialisation vector of every payload, in both directions. */
  payloadVector: string
  /** Service and characteristics of the control link. */
  controlService: string
  writeCharacteristic: string
  notifyCharacteristic: string
  /** First bytes of every advertisement. */
  advertisingPreamble: readonly number[]
  /** Scrambles the 16 bytes after the preamble, by XOR. */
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

/** The packet size that the phone asks for. */
export const requestedMTU = 247
/** The packet size that every phone and device supports. */
export const fallbackMTU = 23

export const scanSeconds = 15
/** A scan is started a second time after this pause, as some phones find nothing the first time. */
export const scanRestart = 1000
/** Pause after Bluetooth was started, before it is used. */
export const settleTime = 200
export const connectTimeout = 15_000
export const reconnectDelay = 100
export const replyTimeout = 5000

/** How long the phone advertises one command. */
export const advertisingTime = 500
