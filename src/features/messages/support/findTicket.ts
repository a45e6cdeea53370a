import { globalNavigate } from '../../../core/navigation/navigation'
import { tickets } from './tickets'

/** Finds a support request, and returns a function that opens its page; undefined if it isn't found or can't be loaded. */
export async function findTicket(ticketID?: string | number): Promise<(() => void) | undefined> {
  if (ticketID === undefined) return undefined
  await tickets.showStored()
  const isKnown = tickets.find(ticketID)
  const loading = tickets.load() // the notice may be about a new answer
  if (!isKnown) await loading
  const item = tickets.find(ticketID)
  return item && (() => globalNavigate('FeedbackChatScreen', { initialPage: 1, item }))
}
