import type { LockModule } from '../locks'

type Hold = () => Promise<void>

/** Where there is only one program, the turns are kept in its memory. */
const turns = new Map<string, Promise<void>>()
const takeTurn = (name: string, hold: Hold) => void turns.set(name, (turns.get(name) ?? Promise.resolve()).then(hold))

const held = new Map<string, () => void>()

/** All frames of a browser share its locks, which end with the frame. */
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
