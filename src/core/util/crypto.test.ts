import { expect, test } from 'vitest'
import { aesCbcDecrypt, aesCbcEncrypt } from './aes'
import { bytesToHex, bytesToUtf8, hexToBytes, hmacSha256Hex, md5Hex, sha256Hex, utf8ToBytes } from './crypto'

test('digests agree with their published vectors', () => {
  expect(md5Hex('abc')).toBe('900150983cd24fb0d6963f7d28e17f72')
  expect(sha256Hex('abc')).toBe('ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad')
  expect(hmacSha256Hex('Jefe', 'what do ya want for nothing?')).toBe(
    '5bdcc146bf60754e6a042426089575c75a003f089d2739839dec58b964ec3843',
  )
})

test('AES agrees with NIST SP 800-38A', () => {
  const key = hexToBytes('2b7e151628aed2a6abf7158809cf4f3c')
  const block = hexToBytes('6bc1bee22e409f96e93d7e117393172a')
  const iv = hexToBytes('000102030405060708090a0b0c0d0e0f')
  expect(bytesToHex(aesCbcEncrypt(key, iv, block)).slice(0, 32)).toBe('7649abac8119b246cee98e9b12e9197d')

  const text = 'é中😀'
  expect(bytesToUtf8(aesCbcDecrypt(key, iv, aesCbcEncrypt(key, iv, utf8ToBytes(text))))).toBe(text)
})
