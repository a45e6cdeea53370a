import { orNothing } from '../../../connectivity/http/failure'
import { UserHttp } from '../../../connectivity/user/UserHttp'
import { currentUserStore } from '../../../core/session/CurrentUserStore'

/** Whether the box for news by e-mail is ticked at first, which isn't allowed in the EU. */
export const isNewsPreselected = (region: string): boolean => region !== 'eu'

/** Tells the cloud whether the user wants news by e-mail. */
export const sendNewsWish = (acceptEmailAd: boolean) =>
  UserHttp.modifyUserProfile({ acceptEmailAd }, currentUserStore.at)

/** Saves the wish for news by e-mail after a sign-in. If that fails, the user can still use the app. */
export async function saveNewsWish(accept: boolean): Promise<void> {
  const { apikey } = currentUserStore
  const reply = await orNothing('saveNewsWish', sendNewsWish(accept))
  if (reply?.error === 0) await currentUserStore.changedEmailAdAccept(accept, apikey)
}
