import type { NativeCall } from '../../http/sim'

/** The command and the first param with which the app asks a lamp for its type. */
const pair = { command: 19, kind: 3 }
/** The number that a lamp reports for its type. */
const kinds: Record<number, number> = { 123: 1, 124: 2, 125: 4 }
/** A lamp answers after so many ms. */
const answerTime = 400

/** Combines each byte with the plain one before it. The first stays as it is. */
const scramble = (plain: readonly number[]): number[] =>
  plain.map((byte, index) => (index ? byte ^ plain[index - 1]! : byte))

/** Lets one of the oldest lamps answer the app with an advertisement that has its type. */
export function answerPairing({ world, emit, args }: NativeCall, address: string, command: number): void {
  if (command !== pair.command || args[2][0] !== pair.kind) return
  const lamp = world.things.find(({ itemData }) => itemData['params'].addr === address)
  const kind = kinds[lamp?.itemData['extra'].uiid]
  if (!lamp || !kind || lamp.fault === 'silent' || lamp.closed.has('ble')) return
  const shown = lamp.fault === 'other' ? (kind === 2 ? 4 : 2) : kind
  const data = scramble([...Buffer.from(address, 'hex'), 0xa1, 0xb2, lamp.index & 0xff, shown, 0, 0, 0])
  for (const time of [answerTime, 2 * answerTime]) world.clock.after(time, () => emit('onBleAdvertising', { data }))
}
