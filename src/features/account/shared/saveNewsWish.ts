import { orNothing } from '../../../connectivity/http/failure'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import { currentUserStore } from '../../../core/session/CurrentUserStore'

/** Where the law asks for consent, nobody has ticked the box in advance. */
export const wantsNews = (region: string): boolean => region !== 'eu'

export const sendNewsWish = (acceptEmailAd: boolean) =>
  UserHttp.modifyUserProfile({ acceptEmailAd }, currentUserStore.at)

/** The account exists by now: a wish about mail that gets lost must not keep its owner out. */
export async function saveNewsWish(accept: boolean): Promise<void> {
  const { apikey } = currentUserStore
  const reply = await orNothing('saveNewsWish', sendNewsWish(accept))
  if (reply?.error === 0) await currentUserStore.changedEmailAdAccept(accept, apikey)
}
