import { cbc } from '@noble/ciphers/aes.js'

// Both pad as PKCS#7 does. Decrypting with a wrong key throws most of the time, not always.
export const aesCbcEncrypt = (key: Uint8Array, iv: Uint8Array, data: Uint8Array): Uint8Array =>
  cbc(key, iv).encrypt(data)
export const aesCbcDecrypt = (key: Uint8Array, iv: Uint8Array, data: Uint8Array): Uint8Array =>
  cbc(key, iv).decrypt(data)
