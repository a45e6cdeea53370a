import { orNothing } from '../../../connectivity/http/failure'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { LogoutAccountUtils } from '../centre/leave/LogoutAccountUtils'

/** The account exists by now: a wish about mail that gets lost must not keep its owner out. */
export async function saveNewsWish(accept: boolean): Promise<void> {
  const { at } = currentUserStore
  const reply = await orNothing('saveNewsWish', LogoutAccountUtils.subAndUnSubscribeEmailAd(accept))
  if (reply?.error === 0 && currentUserStore.at === at) await currentUserStore.changedEmailAdAccept(accept)
}
