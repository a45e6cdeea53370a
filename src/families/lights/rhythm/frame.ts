/** The colours of all lamps at one moment of a light show. The keys are sent in this order. */
export interface RhythmPacket {
  token: number
  seq: number
  /** One entry for each lamp. */
  rd: {
    /** The lamp's number in the show. */
    rid: number
    /** x and y of 10000, luminance in hundredths, brightness of 1023. */
    cd: [x: number, y: number, Y: number, brightness: number]
    /** Whether the lamp has accepted to take part. */
    isSuccessStart: boolean
  }[]
}

const magic = 0x55aa
const polynomial = 0xedb88320

/** The bytes of a number, highest first. */
export const _intToByte = (value: number, count: number): number[] =>
  Array.from({ length: count }, (_, index) => (value >>> (8 * (count - 1 - index))) & 0xff)

const crcTable = Uint32Array.from({ length: 256 }, (_, byte) => {
  let value = byte
  for (let bit = 0; bit < 8; bit++) value = value & 1 ? (value >>> 1) ^ polynomial : value >>> 1
  return value
})
/** The CRC-32 by which the lamps notice a damaged packet. */
export function checksum(bytes: Uint8Array): number {
  let value = 0xffffffff
  for (const byte of bytes) value = (value >>> 8) ^ crcTable[(value ^ byte) & 0xff]!
  return (value ^ 0xffffffff) >>> 0
}

/** Converts a lamp's colour and brightness for a packet. */
export const toCd = (
  [Y, x, y]: readonly [number, number, number],
  brightness: number,
): [number, number, number, number] => [
  Math.round(x * 10_000),
  Math.round(y * 10_000),
  Math.round(Y * 100),
  Math.round((brightness / 100) * 1023),
]

/** Encodes a packet: magic number, length, text, and the checksum of length and text. */
export function _createSendData(packet: RhythmPacket): Uint8Array {
  const text = JSON.stringify(packet)
  const frame = new Uint8Array(10 + text.length)
  frame.set([..._intToByte(magic, 2), ..._intToByte(text.length, 4)])
  for (let index = 0; index < text.length; index++) frame[6 + index] = text.charCodeAt(index)
  frame.set(_intToByte(checksum(frame.subarray(2, 6 + text.length)), 4), 6 + text.length)
  return frame
}
