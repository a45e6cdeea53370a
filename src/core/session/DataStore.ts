import type { Stores } from '../module'

/** All app-wide stores in one object. `src/start` fills it before anything reads it. */
export const DataStore = {} as Stores & {
  init(): Promise<void>
  /** Wipes every store and the whole storage. */
  clear(): Promise<void>
  /** Resets what belongs to the signed-in account. */
  logoutClear(): Promise<void>
}
