import { bluetoothSettings } from '../../core/config/bluetooth'
import { bytesToUtf8, decipherText, encipherText, hexToBytes, md5Hex, utf8ToBytes } from '../../core/util/crypto'

interface Message {
  iv: string
  /** Hexadecimal. */
  secretKey: string
  data: string
}

export const encodeCryptData = ({ iv, secretKey, data }: Message): string =>
  encipherText(hexToBytes(secretKey), iv, data)
export const decodeCryptData = ({ iv, secretKey, data }: Message): string =>
  decipherText(hexToBytes(secretKey), iv, data)

const headerLength = 4
/** Key and vector of the owner's messages. */
const getSecret = (apikey: string) => ({ iv: bluetoothSettings.payloadVector, secretKey: md5Hex(apikey) })

/** A frame for the device: command and length (low byte first), then the enciphered text. */
export function createFrame(command: number, text: string, apikey: string): number[] {
  const payload = encodeCryptData({ ...getSecret(apikey), data: text })
  return [command, 0, payload.length % 256, Math.floor(payload.length / 256), ...utf8ToBytes(payload)]
}

export const getCommand = (frame: readonly number[]): string => String(frame[0]! * 256 + frame[1]!)
/** Whether all bytes of the frame have arrived. */
export const isWhole = (bytes: readonly number[]): boolean =>
  bytes.length - headerLength >= (bytes[2] ?? 0) * 256 + (bytes[3] ?? 0)
/** Whether a frame holds a command without any text. */
export const isEmpty = (frame: readonly number[]): boolean => frame.length <= headerLength
/** Deciphers the text of a frame. Fails unless it was enciphered with the owner's key. */
export const readText = (frame: readonly number[], apikey: string): string =>
  decodeCryptData({ ...getSecret(apikey), data: bytesToUtf8(Uint8Array.from(frame.slice(headerLength))) })
