import type { Result } from '../../../core/result'
import { askForHomes } from '../../../things/model/askForHomes'
import type { Home } from '../../../things/model/HomeStore'

/**
 * Asks the cloud to end something. It may be over although the request has failed: only the answer was lost, or another phone
 * was quicker. The fresh list of homes knows.
 */
export async function end(
  request: () => Promise<Result>,
  isOver: (homes: readonly Home[]) => boolean,
): Promise<Result> {
  const reply = await request().catch((failure: Result) => failure)
  if (reply?.error === 0) return reply
  const answer = await askForHomes().catch(() => undefined)
  return answer && isOver(answer.homes) ? { error: 0 } : reply
}
