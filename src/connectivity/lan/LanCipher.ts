import { LogUtil } from '../../core/log/LogUtil'
import {
  base64,
  bytesToUtf8,
  decipherText,
  encipherText,
  hexToBytes,
  md5Hex,
  utf8ToBytes,
} from '../../core/util/crypto'

interface Message {
  /** 16 characters. */
  iv: string
  /** A device's own key, as the cloud gives it. */
  key: string
  data: string
}

/** The AES key for a device key. Refuses an empty one, as anyone could decipher the text then. */
function getKey(key: string): Uint8Array {
  if (!key) throw new Error('no key')
  return hexToBytes(md5Hex(key))
}

/** Enciphers and deciphers messages of devices on the local network. */
export const LanCipher = {
  /** Enciphers a text as Base64. Undefined if that fails. */
  encryptionData({ iv, key, data }: Message): string | undefined {
    try {
      return encipherText(getKey(key), iv, data)
    } catch (error) {
      LogUtil.error(`LanCipher ${(error as Error).message}`)
      return undefined
    }
  },
  /** Deciphers a text. Fails with a wrong key or vector. */
  decryptionData: ({ iv, key, data }: Message): string => decipherText(getKey(key), iv, data),

  /** Writes a text as Base64, without enciphering it. */
  encryptionBase64: (text: string): string => base64.encode(utf8ToBytes(text)),
  decryptionBase64: (text: string): string => bytesToUtf8(base64.decode(text)),
}
