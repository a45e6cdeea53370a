import type { Thing } from '../../../things/model/Thing'

/** By then it has failed. */
const longest = 60_000
/** Who waits for the end of each deletion. */
const waiting = new Map<string, (() => void)[]>()

/** False when the thing has stayed. */
export const awaitDeletion = ({ deviceid }: Thing): Promise<boolean> =>
  new Promise((done) => {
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

/** The thing is gone. False when nobody has waited for it. */
export function endDeletion({ deviceid }: Thing): boolean {
  const ends = waiting.get(deviceid) ?? []
  waiting.delete(deviceid)
  for (const end of ends) end()
  return ends.length > 0
}
