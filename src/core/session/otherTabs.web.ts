import { withLock } from '../../native/locks'
import type { CurrentUserStore } from './CurrentUserStore'

/** A message from one tab to the others. */
interface News {
  /** Id of the signed-in user, or empty. */
  apikey: string
  /** Whether the change is in the storage already. */
  isWritten: boolean
  /** The same user has changed, with no sign-in or sign-out. */
  isUpdate?: boolean
}
const channelName = 'orvane-user'
/** The channel for news between tabs, open from the start. */
let channel: BroadcastChannel | undefined
const earlyNews: MessageEvent<News>[] = []
/** Begins to collect news of other tabs. Call it before the storage is first read, so that no change is missed. */
export function listenToOtherTabs(): void {
  channel = new BroadcastChannel(channelName)
  channel.onmessage = (event) => earlyNews.push(event)
}
const getApikey = ({ at, apikey }: CurrentUserStore): string => (at ? apikey : '')

const sendNews = (user: CurrentUserStore, news: Omit<News, 'apikey'>): void =>
  channel?.postMessage({ apikey: getApikey(user), ...news } satisfies News)

/** Tells the other tabs after each write, so that they take the change over and don't undo it with their next write. */
export const tellOtherTabs = (user: CurrentUserStore): void => sendNews(user, { isWritten: true, isUpdate: true })

/** Writes a sign-in or sign-out. Tells the other tabs before, so that they don't overwrite it with their old user. */
export async function changeForAllTabs(user: CurrentUserStore, write: () => Promise<void>): Promise<void> {
  sendNews(user, { isWritten: false })
  await write().finally(() => sendNews(user, { isWritten: true }))
}

/**
 * Runs work that no two tabs may do at once, after reading what other tabs have stored. Otherwise a late write could undo a
 * sign-out, and two tabs could renew the same tokens, which work only once.
 */
export const inTurn = (user: CurrentUserStore, what: 'user' | 'tokens', work: () => Promise<void>): Promise<void> =>
  withLock(what, async () => {
    await user.takeStored()
    await work()
  })

/**
 * Reloads this tab when its user has signed out, or another user has signed in, in another tab. News that come before this
 * tab's user is `loaded` are handled afterwards.
 */
export function followOtherTabs(user: CurrentUserStore, loaded: Promise<unknown>): () => void {
  const own = (channel ??= new BroadcastChannel(channelName))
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
  for (const event of earlyNews.splice(0)) void handleNews(event)
  return () => {
    own.close()
    channel = undefined
  }
}
