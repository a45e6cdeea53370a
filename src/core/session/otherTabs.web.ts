import type { CurrentUserStore } from './CurrentUserStore'

interface News {
  /** Who is signed in now; nothing here lets anybody in. */
  apikey: string
  isWritten: boolean
}
const name = 'orvane-user'
/** One for both ways, as a tab doesn't hear itself; open once the app follows. */
let channel: BroadcastChannel | undefined
const getApikey = ({ at, apikey }: CurrentUserStore): string => (at ? apikey : '')

/**
 * The tabs of a browser share one storage. Before another user is written there, or none, the other tabs hear that theirs
 * must not be written any more.
 */
export async function changeForAllTabs(user: CurrentUserStore, write: () => Promise<void>): Promise<void> {
  const tell = (isWritten: boolean) => channel?.postMessage({ apikey: getApikey(user), isWritten } satisfies News)
  tell(false)
  await write().finally(() => tell(true))
}

/** A tab whose user has left, or has made room for somebody else, starts anew with what is stored now. */
export function followOtherTabs(user: CurrentUserStore): () => void {
  const own = new BroadcastChannel(name)
  channel = own
  own.onmessage = ({ data: { apikey, isWritten } }: MessageEvent<News>) => {
    if (apikey === getApikey(user)) return
    user.isOverruled = true
    if (isWritten) location.reload()
  }
  return () => own.close()
}
