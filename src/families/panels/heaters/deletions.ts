import type { Thing } from '../../../things/model/Thing'

/** By then it has failed. */
const longest = 60_000
/** Who waits for the end of each deletion. */
const waiting = new Map<string, (() => void)[]>()

/** Deletions that are still being prepared, which may take longer than they wait for it. */
const begun = new Map<string, { isOver: boolean }>()

/** While what ends with the thing is being written down: whoever comes after the deletion still gets its turn. */
export async function duringDeletion({ deviceid }: Thing, preparation: Promise<unknown>): Promise<void> {
  const deletion = { isOver: false }
  begun.set(deviceid, deletion)
  try {
    await preparation
  } finally {
    if (begun.get(deviceid) === deletion) begun.delete(deviceid)
  }
}
/** The thing went before its preparation was through. */
export const isOver = ({ deviceid }: Pick<Thing, 'deviceid'>): boolean => begun.get(deviceid)?.isOver ?? false

/** False when the thing has stayed. */
export const awaitDeletion = ({ deviceid }: Thing): Promise<boolean> =>
  new Promise((done) => {
    if (isOver({ deviceid })) return done(true)
    const end = () => done(true)
    waiting.set(deviceid, [...(waiting.get(deviceid) ?? []), end])
    setTimeout(() => {
      waiting.set(
        deviceid,
        (waiting.get(deviceid) ?? []).filter((one) => one !== end),
      )
      done(false)
    }, longest)
  })

/** The thing is gone. False when nobody has prepared for it. */
export function endDeletion({ deviceid }: Thing): boolean {
  const ends = waiting.get(deviceid) ?? []
  waiting.delete(deviceid)
  for (const end of ends) end()
  const deletion = begun.get(deviceid)
  if (deletion) deletion.isOver = true
  return Boolean(deletion) || ends.length > 0
}
