import { globalNavigate } from '../../../core/navigation/navigation'
import { tickets } from './tickets'

/** Opens the user's talk with the support desk. Nothing for one that neither the phone nor the desk knows. */
export async function findTicket(ticketID?: string | number): Promise<(() => void) | undefined> {
  if (ticketID === undefined) return undefined
  await tickets.open()
  const isKnown = tickets.find(ticketID)
  const loading = tickets.load() // there is news of it
  if (!isKnown) await loading
  const item = tickets.find(ticketID)
  return item && (() => globalNavigate('FeedbackChatScreen', { initialPage: 1, item }))
}

/** The same at once; false when there is none. */
export async function openTicket(ticketID?: string | number): Promise<boolean> {
  const open = await findTicket(ticketID)
  open?.()
  return Boolean(open)
}
