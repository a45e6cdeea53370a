/*
 * Offers the support desk's links without importing its larger parts up front: the request store
 * and the topics are imported on demand. A refresh puts the store into an observable box, and the
 * unread mark is read through that box, so it stays false until the first refresh has brought the
 * store in.
 */
import { observable, runInAction } from 'mobx'
import type { HelpEntry } from '../../../core/slots'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { Inbox, MessageSquare } from '../../../ui/icons'
import type { tickets } from './tickets'

const loaded = observable.box<typeof tickets>(undefined, { deep: false })
/** The user's requests to the support desk; undefined until a page has loaded them. */
export const findTickets = (): typeof tickets | undefined => loaded.get()

async function refreshTickets(): Promise<void> {
  const part = await import('./tickets')
  // The box is filled before the load, so that the store can be read while the load runs and also
  // if it fails. After the `await`, the change needs an action of its own.
  runInAction(() => loaded.set(part.tickets))
  await part.tickets.load()
}

/** Links to the support desk for pages of the account. */
export const helpEntries: readonly HelpEntry[] = [
  {
    page: 'support',
    icon: Inbox,
    name: 'FEEDBACK_MY_REQUESTS',
    description: 'FEEDBACK_MY_REQUESTS_DESC',
    refresh: refreshTickets,
    hasNews: () => findTickets()?.hasUnread() ?? false,
    open: (navigation) => navigation.navigate('FeedbackHistoryScreen'),
  },
  {
    page: 'questions',
    icon: MessageSquare,
    name: 'FEEDBACK_NOT_FOUND',
    description: 'FEEDBACK_NOT_FOUND_DESC',
    async open(navigation) {
      if (!currentUserStore.at) return navigation.navigate('NewFeedBackScreen')
      const { FeedbackOptionUtil } = await import('./FeedbackOptionUtil')
      const options = FeedbackOptionUtil.createFeedBackOptions()
      navigation.navigate('TypeSelectScreen', { title: I18n.t('WHAT_CAN_I_HELP'), options })
    },
  },
]
