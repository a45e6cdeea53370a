import { halfAnAnswer } from '../../../connectivity/http/failure'
import type { Result } from '../../../core/result'

/**
 * Reads a record whose list the cloud leaves out while it is empty. If the list is missing, the cloud is asked again. If it
 * is still missing although this phone has known entries, the answer counts as incomplete, and this throws.
 */
export async function askWhole<Data>(
  request: () => Promise<Result<Data>>,
  hasList: (data: Data) => boolean,
  hasKnown: () => boolean,
): Promise<Data | undefined> {
  const ask = async () => {
    const reply = await request()
    if (reply.error !== 0) throw reply
    return reply.data
  }
  const isWhole = (data: Data | undefined) => Boolean(data) && hasList(data!)
  const first = await ask()
  if (isWhole(first)) return first
  const again = await ask()
  if (!isWhole(again) && hasKnown()) throw halfAnAnswer
  return again
}
