/*
 * Shows the user's requests grouped by day, with a tab for all of them and one for each status.
 * The shared `tickets` store holds the list and its loading state, and the observer draws the page
 * again when these change. Pulling down, returning to the page and the retry button all go through
 * `tickets.load()`, while the tabs only filter what is already there.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { useWhenBack } from '../../../core/navigation/useWhenBack'
import { I18n } from '../../../core/texts/I18n'
import { writeTime } from '../../../core/util/words'
import { atLineStart } from '../../../things/history/records'
import { DayList, groupByDay } from '../../../ui/lists/DayList'
import { TabBar } from '../../../ui/lists/TabBar'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { Page } from '../../../ui/page/Page'
import { EventRow } from '../../../ui/rows/EventRow'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { readReport } from './report'
import { describeStatus, type FeedbackTicket, isUnread, orderStatus, tickets } from './tickets'
import { Waiting } from './Waiting'

/** How many characters of a request its row shows. */
const previewLength = 80
function getPreview(description: string): string {
  // Line breaks and runs of spaces become single spaces before the length is measured, so the
  // limit applies to visible text.
  const words = readReport(description).words.replace(/\s+/g, ' ')
  // With 81 characters the first 80 are kept and an ellipsis is added; exactly 80 stay whole. A
  // space left at the cut is dropped, so the ellipsis follows a word directly.
  return words.length > previewLength ? `${words.slice(0, previewLength).trimEnd()}…` : words
}

const TicketRow = ({ item, navigation }: { item: FeedbackTicket; navigation: ScreenNavigation }) => (
  <EventRow
    title={item.subject}
    desc={`${describeStatus(item.status)} · ${atLineStart(getPreview(item.description))}`}
    time={writeTime(item.updateTime)}
    isNew={isUnread(item)}
    onPress={() => navigation.navigate('FeedbackChatScreen', { item })}
  />
)

/** What the user has written to the support desk, and how it stands. */
export default observer(function FeedbackHistoryScreen({ navigation }: ScreenProps<'FeedbackHistoryScreen'>) {
  const [page, setPage] = useState(0)
  const { indicator, list: pulled, around } = usePullToRefresh(() => tickets.load())
  useWhenBack(navigation, () => tickets.load())

  // The first entry has no `type`, which stands for no filter. The tabs are built from this same
  // array, so `page` is an index into it.
  const filters = [{ type: undefined, desc: I18n.t('FEEDBACK_ALL') }, ...orderStatus()]
  const { type } = filters[page]!
  const shown = tickets.list.filter(({ status }) => !type || status === type)
  const renderContent = () => {
    // A failure fills the page only while there is nothing to show; requests that are already
    // listed stay visible when a later load fails. This goes before the waiting state, which would
    // otherwise hide a failed first load.
    if (!tickets.list.length && tickets.hasFailed) return <ErrorState onRetry={() => void tickets.load()} />
    if (!tickets.list.length && !tickets.isLoaded) return <Waiting />
    // Reached once the list has loaded or has entries, so it also covers a status that none of the
    // user's requests has.
    if (!shown.length) return <EmptyState title={I18n.t('FEEDBACK_NO_REQUESTS')} />
    return (
      <DayList
        isGrouped
        days={groupByDay(shown, ({ updateTime }) => updateTime)}
        keyExtractor={({ id }) => String(id)}
        renderItem={(item) => <TicketRow item={item} navigation={navigation} />}
        {...pulled}
      />
    )
  }
  return (
    <Page navigation={navigation} title={I18n.t('FEEDBACK_MY_REQUESTS')} scrolls={false}>
      <TabBar
        tabList={filters.map((filter) => ({ title: filter.desc, redPoint: tickets.hasUnread(filter.type) }))}
        page={page}
        onPress={setPage}
      />
      <View style={{ flex: 1 }} {...around}>
        {indicator}
        {renderContent()}
      </View>
    </Page>
  )
})
