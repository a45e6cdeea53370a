import { withLock } from '../../native/locks'
import type { CurrentUserStore } from './CurrentUserStore'

interface News {
  /** Of the user who is signed in now; it is no secret. */
  apikey: string
  isWritten: boolean
  /** Not a sign-in or sign-out. */
  isUpdate?: boolean
}
const name = 'orvane-user'
/** One for both ways, as a tab doesn't hear itself; open from the start. */
let channel: BroadcastChannel | undefined
const heardEarly: MessageEvent<News>[] = []
/** Comes before the first reading of the storage: what is changed from then on may be missing in it. */
export function hearOtherTabs(): void {
  channel = new BroadcastChannel(name)
  channel.onmessage = (event) => heardEarly.push(event)
}
const getApikey = ({ at, apikey }: CurrentUserStore): string => (at ? apikey : '')

const tell = (user: CurrentUserStore, news: Omit<News, 'apikey'>): void =>
  channel?.postMessage({ apikey: getApikey(user), ...news } satisfies News)

/** After each write: tabs of the same user take it over, or their next write would undo it. */
export const tellOtherTabs = (user: CurrentUserStore): void => tell(user, { isWritten: true, isUpdate: true })

/**
 * For a sign-in or sign-out. The tabs of a browser share one storage: the other tabs are told first, so that they don't
 * write their old user over it.
 */
export async function changeForAllTabs(user: CurrentUserStore, write: () => Promise<void>): Promise<void> {
  tell(user, { isWritten: false })
  await write().finally(() => tell(user, { isWritten: true }))
}

/**
 * No two tabs do this at once, and each begins with what the one before has stored. Otherwise a late write could sign a user
 * in again who has just signed out, and two tabs could renew the same tokens, which work once.
 */
export const inTurn = (user: CurrentUserStore, what: 'user' | 'tokens', work: () => Promise<void>): Promise<void> =>
  withLock(what, async () => {
    await user.takeStored()
    await work()
  })

/**
 * Starts a tab anew when its user has signed out elsewhere, or another account has signed in. What it hears before its own
 * user is `loaded` is judged afterwards, as that may have been read too early.
 */
export function followOtherTabs(user: CurrentUserStore, loaded: Promise<unknown>): () => void {
  const own = (channel ??= new BroadcastChannel(name))
  const handleNews = async ({ data: { apikey, isWritten, isUpdate } }: MessageEvent<News>) => {
    await loaded
    if (apikey === getApikey(user)) {
      if (isWritten) await user.takeStored(true)
    } else if (!isUpdate) {
      user.isOverruled = true
      if (isWritten) location.reload()
    }
  }
  own.onmessage = handleNews
  for (const event of heardEarly.splice(0)) void handleNews(event)
  return () => {
    own.close()
    channel = undefined
  }
}
