/*
 * Renders the messages of one kind as cards grouped by day. `useMessageList` supplies the list
 * with its loading state and handlers, `useSeen` the time after which messages count as new. Each
 * message then goes through `messageDataToUIProps`, which turns it into the props of a card. The
 * components are observers, so they render again when the observable state they read changes.
 */
import { observer } from 'mobx-react-lite'
import type { ComponentProps, ReactElement } from 'react'
import { View } from 'react-native'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeTime } from '../../../core/util/words'
import { type Day, groupByDay, isDated } from '../../../ui/lists/DayList'
import { ErrorState } from '../../../ui/small/EmptyState'
import { ErrorBoundary } from '../../../ui/small/ErrorBoundary'
import { Spinner } from '../../../ui/small/Spinner'
import { MessageSummaryCard } from '../../../ui/touch/MessageSummaryCard'
import { getIconSource, getMessageIcon } from './messageIcons'
import type { MainType, Message } from './message'
import { MessageSectionList } from './MessageSectionList'
import { getPress } from './pressMessage'
import { useMessageList } from './useMessageList'
import { useSeen } from './useSeen'

/**
 * Messages whose time is 0 come into a group without a title.
 */
export const listToSections = (messages: readonly Message[]): Day<Message>[] => groupByDay(messages, ({ ts }) => ts)

/** The style of a message's card: without gaps or corners, as the messages of a day form one card. */
const cardInDay = { marginBottom: 0, borderRadius: 0 }
/** The props of a message's card. Messages later than `seen` are marked as new. */
export function messageDataToUIProps(
  message: Message,
  navigation: ScreenNavigation,
  seen = Infinity,
): ComponentProps<typeof MessageSummaryCard> {
  // Without a title the text takes its place and `desc` stays empty, so the same words don't
  // appear twice. If `seen` is left out it is Infinity, and no time is later than that, so nothing
  // is marked.
  const { title = '', text = '', ts } = message
  // Not every message leads somewhere: without a handler the card also gets no arrow.
  const onPressDetail = getPress(message, navigation)
  return {
    iconSource: getMessageIcon(message),
    hasRedPoint: ts > seen,
    title: title || text,
    time: isDated(ts) ? writeTime(ts) : '',
    desc: title ? text : '',
    onPressDetail,
    showRightArrow: Boolean(onPressDetail),
    wrapStyle: cardInDay,
  }
}

interface CardProps {
  message: Message
  navigation: ScreenNavigation
  seen: number
}
/**
 * A component of its own, so that the props are worked out while it renders, inside the
 * `ErrorBoundary`. Called directly in `renderItem`, `messageDataToUIProps` would throw outside the
 * boundary, and one bad message could take down the whole list.
 */
const MessageCard = observer(({ message, navigation, seen }: CardProps) => (
  <MessageSummaryCard {...messageDataToUIProps(message, navigation, seen)} />
))
/** Shown in place of a message that can't be rendered. */
const Unreadable = () => (
  <MessageSummaryCard
    iconSource={getIconSource('systemIcon')}
    title={I18n.t('MESSAGE_UNREADABLE')}
    time=""
    desc=""
    wrapStyle={cardInDay}
  />
)

interface Props {
  mainType: MainType
  navigation: ScreenNavigation
  /** Whether the user sees the list now. */
  isShown: boolean
  header?: ReactElement
}

/** The messages of one kind. */
export const MessageListView = observer(function MessageListView({ mainType, navigation, isShown, header }: Props) {
  const { list, pull, refresh, refreshing, refreshState, loadMore, onRetry } = useMessageList({ mainType })
  // This limit holds still during a visit although the list's `lastMessageTime` moves on;
  // otherwise the marks would vanish as soon as the user opens the list.
  const seen = useSeen(mainType, isShown)
  const waiting = (
    <View style={{ flexGrow: 1, justifyContent: 'center', minHeight: 200 }}>
      <Spinner accessibilityLabel={I18n.t('LOADING')} />
    </View>
  )
  // the rows of a header say themselves that there is nothing yet
  const nothing = header && <View />
  // Used only while an empty list doesn't yet mean that there are no messages. Once `hasLoaded` is
  // true, `nothing` applies instead: a blank view below a header, or without a header `undefined`,
  // for which `MessageSectionList` puts in its own empty view.
  const missing = list.hasFailed ? <ErrorState onRetry={() => void refresh()} /> : waiting
  return (
    <View style={{ flex: 1 }} {...pull.around}>
      <MessageSectionList
        {...pull.list}
        indicator={pull.indicator}
        refreshing={refreshing}
        sections={listToSections(list.messageList)}
        refreshState={refreshState}
        onRetry={onRetry}
        onEndReached={loadMore}
        ListHeaderComponent={header}
        ListEmptyComponent={list.hasLoaded ? nothing : missing}
        renderItem={(message) => (
          <ErrorBoundary name="MessageListView" fallback={() => <Unreadable />}>
            <MessageCard {...{ message, navigation, seen }} />
          </ErrorBoundary>
        )}
      />
    </View>
  )
})
