import { nameFailure } from '../errors/nameFailure'
import { LogUtil } from '../log/LogUtil'

/** The composition root knows when the first page is complete. */
export const firstPage = { shown: async (): Promise<void> => undefined }

const firstPause = 1000
const longestPause = 30_000

/** Loads what draws nothing on the first page behind it, as often as it takes. */
export async function loadBehind<T>(load: () => Promise<T>): Promise<T> {
  await firstPage.shown()
  for (let pause = firstPause; ; pause = Math.min(2 * pause, longestPause))
    try {
      return await load()
    } catch (error) {
      LogUtil.warn(`loadBehind: ${nameFailure(error)}`)
      await new Promise((done) => setTimeout(done, pause))
    }
}
