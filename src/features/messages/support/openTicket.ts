import { globalNavigate } from '../../../core/navigation/navigation'
import { hasRoute } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'

const chat = 'FeedbackChatScreen'
/** Under this key stand the requests to the support desk that this phone knows of. */
export const orderListCacheName = (): string => `FEEDBACK_ORDER_LIST_${currentUserStore.apikey}`

/** The user's talk with the support desk. False for one that isn't known here. */
export async function openTicket(ticketID?: string | number): Promise<boolean> {
  if (!hasRoute(chat)) return false
  const list = await DataStorageUtils.get<{ id: string | number }[]>(orderListCacheName())
  const item = list?.find(({ id }) => String(id) === String(ticketID))
  if (item) globalNavigate(chat, { initialPage: 1, item })
  return Boolean(item)
}
