import type { LockModule } from '../locks'

/** Called when the lock is free; resolves when it is released. */
type Hold = () => Promise<void>

/** The locks in tests, which have no browser. */
const turns = new Map<string, Promise<void>>()
/** Calls `hold` once all earlier holders have released the lock. */
const takeTurn = (name: string, hold: Hold) => void turns.set(name, (turns.get(name) ?? Promise.resolve()).then(hold))

/** Functions that release the locks held by this page. */
const held = new Map<string, () => void>()

/** Locks of the browser, shared by all tabs and frames. */
export const lockStandIn: LockModule = {
  acquire: (name) =>
    new Promise((got, fail) => {
      const hold: Hold = () =>
        new Promise((release) => {
          held.set(name, release)
          got()
        })
      const { locks } = globalThis.navigator ?? {}
      if (locks) locks.request(`orvane ${name}`, hold).catch(fail)
      else takeTurn(name, hold)
    }),
  release: (name) => held.get(name)?.(),
}
