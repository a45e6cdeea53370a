import { halfAnAnswer } from '../../../connectivity/http/failure'
import type { Result } from '../../../core/result'

/**
 * A record whose list the cloud leaves out while it is empty. So one without it is asked for again; twice the same is half an
 * answer where this phone has known entries, and else an empty list. Fails with the cloud.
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
