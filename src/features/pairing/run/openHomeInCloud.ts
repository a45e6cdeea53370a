import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { homeStore } from '../../../things/model/HomeStore'

/**
 * Tells the cloud which home is open, as it puts new devices into the home that was opened last. That may have been on another
 * phone, or a shared home that the user has lost since, so even who has a single home needs this.
 * Returns true, or throws an error if that fails: the devices would then go to another home.
 */
export async function openHomeInCloud(): Promise<true> {
  const { ownHomeList, currentHome } = homeStore
  if (!ownHomeList.some(({ id }) => id === currentHome.id)) return true
  const reply = await HomeHttp.httpSwitchHome({ id: currentHome.id! })
  if (reply.error !== 0) throw reply
  return true
}
