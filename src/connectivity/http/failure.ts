import { LogUtil } from '../../core/log/LogUtil'

/** A failed request in a word: its HTTP status or the app's code. Messages may quote a reply, so they stay out of logs. */
export function nameFailure(failure: unknown): string {
  const { status, error, name } = (failure ?? {}) as { status?: number; error?: number; name?: string }
  return String(status ?? error ?? name ?? failure)
}

/** For callers that go on with what they have when the cloud can't be reached. */
export async function orNothing<T>(name: string, reply: Promise<T>): Promise<T | undefined> {
  try {
    return await reply
  } catch (failure) {
    LogUtil.warn(`${name} failed: ${nameFailure(failure)}`)
    return undefined
  }
}
