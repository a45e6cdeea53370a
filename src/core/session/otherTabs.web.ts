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

/**
 * The tabs of a browser share one storage. Before another user is written there, or none, the other tabs hear that theirs
 * must not be written any more.
 */
export async function changeForAllTabs(user: CurrentUserStore, write: () => Promise<void>): Promise<void> {
  const tell = (isWritten: boolean) => channel?.postMessage({ apikey: getApikey(user), isWritten } satisfies News)
  tell(false)
  await write().finally(() => tell(true))
}

/** No tab writes the user while another does: what was under way there would come last, and sign in again who has left. */
export const writeInTurn = (write: () => Promise<void>): Promise<void> => withLock('user', write)

/**
 * A tab whose user has left, or has made room for somebody else, starts anew with what is stored now. What it hears before
 * its own user is `loaded` is judged afterwards, as that may have been read too early.
 */
export function followOtherTabs(user: CurrentUserStore, loaded: Promise<unknown>): () => void {
  const own = new BroadcastChannel(name)
  channel = own
  own.onmessage = async ({ data: { apikey, isWritten } }: MessageEvent<News>) => {
    await loaded
    if (apikey === getApikey(user)) return
    user.isOverruled = true
    if (isWritten) location.reload()
  }
  return () => own.close()
}
