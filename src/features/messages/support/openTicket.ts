import { globalNavigate } from '../../../core/navigation/navigation'
import { tickets } from './tickets'

/** The user's talk with the support desk. False for one that neither the phone nor the desk knows. */
export async function openTicket(ticketID?: string | number): Promise<boolean> {
  if (ticketID === undefined) return false
  await tickets.open()
  const isKnown = tickets.find(ticketID)
  const loading = tickets.load() // there is news of it
  if (!isKnown) await loading
  const item = tickets.find(ticketID)
  if (item) globalNavigate('FeedbackChatScreen', { initialPage: 1, item })
  return Boolean(item)
}
