import { withLock } from '../../native/locks'
import type { CurrentUserStore } from './CurrentUserStore'

interface News {
  /** Who is signed in now; nothing here lets anybody in. */
  apikey: string
  isWritten: boolean
}
const name = 'orvane-user'
/** One for both ways, as a tab doesn't hear itself; open from the start. */
let channel: BroadcastChannel | undefined
const getApikey = ({ at, apikey }: CurrentUserStore): string => (at ? apikey : '')

/** After each write: tabs of the same user take it over, or would undo it with their next one. */
export const tellOtherTabs = (user: CurrentUserStore, isWritten = true): void =>
  channel?.postMessage({ apikey: getApikey(user), isWritten } satisfies News)

/**
 * The tabs of a browser share one storage. Before another user is written there, or none, the other tabs hear that theirs
 * must not be written any more.
 */
export async function changeForAllTabs(user: CurrentUserStore, write: () => Promise<void>): Promise<void> {
  tellOtherTabs(user, false)
  await write().finally(() => tellOtherTabs(user))
}

/**
 * No two tabs do this at once, and each begins with what the one before has stored. A write that was under way elsewhere
 * would come last, and sign in again who has left; tokens that two tabs renew are good for one of them.
 */
export const inTurn = (user: CurrentUserStore, what: 'user' | 'tokens', work: () => Promise<void>): Promise<void> =>
  withLock(what, async () => {
    await user.takeStored()
    await work()
  })

/**
 * A tab whose user has left, or has made room for somebody else, starts anew with what is stored now. What it hears before
 * its own user is `loaded` is judged afterwards, as that may have been read too early.
 */
export function followOtherTabs(user: CurrentUserStore, loaded: Promise<unknown>): () => void {
  const own = new BroadcastChannel(name)
  channel = own
  own.onmessage = async ({ data: { apikey, isWritten } }: MessageEvent<News>) => {
    await loaded
    if (apikey !== getApikey(user)) {
      user.isOverruled = true
      if (isWritten) location.reload()
    } else if (isWritten) await user.takeStored()
  }
  return () => own.close()
}
