import { orNothing } from '../../../connectivity/http/failure'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import { currentUserStore } from '../../../core/session/CurrentUserStore'

/** In the EU the box for news must not be ticked in advance. */
export const wantsNews = (region: string): boolean => region !== 'eu'

export const sendNewsWish = (acceptEmailAd: boolean) =>
  UserHttp.modifyUserProfile({ acceptEmailAd }, currentUserStore.at)

/** Runs behind the sign-in: if it fails, the user can still use the app. */
export async function saveNewsWish(accept: boolean): Promise<void> {
  const { apikey } = currentUserStore
  const reply = await orNothing('saveNewsWish', sendNewsWish(accept))
  if (reply?.error === 0) await currentUserStore.changedEmailAdAccept(accept, apikey)
}
