import { nameFailure } from '../../connectivity/http/failure'
import { LogUtil } from '../../core/log/LogUtil'
import { freshness } from './freshness'

/** Loads the homes and the things of the current one. Calls during a load share one more load after it. */
export const homepage = (): Promise<void> => freshness.load()

/** Reads the user's homes again. Pages that show them call it when they open. */
export const readHomes = (): Promise<void> => freshness.readHomes()

let soon: ReturnType<typeof setTimeout> | undefined
const gatherTime = 300

/** Loads the home again soon. Many calls in a short time cause one load. */
export function reloadHome(): void {
  clearTimeout(soon)
  soon = setTimeout(() => {
    homepage().catch((error: unknown) => LogUtil.warn('homepage ', 'reload ', nameFailure(error)))
  }, gatherTime)
}
