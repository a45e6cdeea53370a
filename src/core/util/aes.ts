import { cbc } from '@noble/ciphers/aes.js'

/** Padded as PKCS#7 says. */
export const aesCbcEncrypt = (key: Uint8Array, iv: Uint8Array, data: Uint8Array): Uint8Array =>
  cbc(key, iv).encrypt(data)
/** A wrong key throws most of the time, not always. */
export const aesCbcDecrypt = (key: Uint8Array, iv: Uint8Array, data: Uint8Array): Uint8Array =>
  cbc(key, iv).decrypt(data)
