// Reads the advertisement that a lamp sends while it is pairing.

const length = 11
const addressLength = 4

/** Decodes the bytes, as hexadecimal texts: each byte but the first was combined (XOR) with the decoded one before it. */
export function decodeParams(bytes: readonly number[]): string[] {
  const plain: number[] = []
  for (const [index, byte] of bytes.entries()) plain.push(index ? byte ^ plain[index - 1]! : byte)
  return plain.map((byte) => byte.toString(16))
}

/** Decodes the advertisement of a lamp in the home with this address; undefined for all other advertisements. */
export function checkBroadcastInfoIsRight(data: readonly number[], addr: readonly number[]): string[] | undefined {
  const decoded = data.length < length ? [] : decodeParams(data.slice(-length))
  const isOwn = addr.length === addressLength && addr.every((byte, index) => decoded[index] === byte.toString(16))
  return isOwn ? decoded : undefined
}

/** The indexes of the bytes with the lamp's own address. */
const lampAddressBytes = [4, 5, 6]
/** The type that each kind of lamp should have been added as. */
const uiidOfKind: Record<string, number> = { 1: 123, 2: 124, 4: 125 }

/** The address and type of the lamp that has answered; the type is undefined for unknown lamps. */
export const readBroadcast = (decoded: readonly string[]): { address: string; uiid: number | undefined } => ({
  address: lampAddressBytes.map((place) => decoded[place]).join(' '),
  uiid: uiidOfKind[decoded[7]!],
})
