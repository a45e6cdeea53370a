/*
 * Shows a request as a scrolling talk, with its state above and buttons below. A Talk object holds
 * the comments and whether the last read failed, while the request itself comes from the tickets
 * store; load refreshes both. The page reads again when the user comes back, pulls down or gets a
 * notice of an unknown comment. Replies are written on other screens, and only the closing comment
 * is sent from here.
 */
import { observable, observableRef, runInAction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { Fragment, useEffect, useRef, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { goBackWithRouteName } from '../../../core/navigation/navigation'
import { useWhenBack } from '../../../core/navigation/useWhenBack'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { isToday } from '../../../core/util/days'
import { lookUp } from '../../../core/util/outside'
import { writeDay } from '../../../core/util/words'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { usePullToRefresh } from '../../../ui/lists/usePullToRefresh'
import { MainButton, QuietButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { ErrorState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { Comment, type CommentView, toViews } from './Comment'
import { desk } from './desk'
import { sendToSupport } from './send'
import { addComment } from './sendRequest'
import { describeStatus, type FeedbackTicket, tickets } from './tickets'
import { Waiting } from './Waiting'

/**
 * The base of the two open states and also the fallback for a status that the table doesn't know,
 * which then has both buttons but no hint.
 */
const openState: { tip?: TextKey; func: readonly TextKey[] } = { func: ['ADD_REPLY', 'END_FEEDBACK'] }
/** The hint and the buttons for each state of a request to the support desk. */
const states: Record<string, typeof openState> = {
  WAITING_FOR_REPLY: { ...openState, tip: 'WE_WILL_BACK_TO_YOU_SOON' },
  REPLIED: { ...openState, tip: 'HAS_NEW_RES_HAS_SOLVED' },
  SOLVED: { tip: 'TICKET_HAS_BEEN_SOLVED', func: ['REPLY_AGAIN'] },
  CLOSED: { tip: 'TICKET_HAS_BEEN_CLOSED', func: ['SEND_FEEDBACK_AGAIN'] },
}

/** The newest comment, with which the desk's list may begin or end. */
const findNewest = ([first, ...others]: readonly CommentView[]) =>
  others.reduce((newest, comment) => (newest && comment.time < newest.time ? newest : comment), first)

/** What the user and the support desk have written about a request. It stays on the page while it is read again. */
class Talk {
  /**
   * Tracked by reference: a load puts a new array in place, and the comments in it aren't made
   * observable. Undefined means not loaded yet, unlike an empty list.
   */
  @observableRef accessor chatData: readonly CommentView[] | undefined
  /**
   * Leads to the error page only as long as there are no comments to show.
   */
  @observable accessor hasFailed = false
  /**
   * The read that is under way, if any.
   */
  private loading?: Promise<void>
  /**
   * The id never changes within a Talk; another request needs a new one.
   */
  constructor(private readonly id: FeedbackTicket['id']) {}

  /** Whether this comment isn't among the loaded ones. */
  isMissing(commentId?: FeedbackTicket['id']): boolean {
    // False before the first list has arrived, as nothing can be missing from it yet. Ids are
    // compared as text, so 7 and "7" are the same comment.
    const { chatData } = this
    return Boolean(commentId && chatData && !chatData.some(({ msgId }) => String(msgId) === String(commentId)))
  }
  /** Loads the comments. A second call joins the first. */
  load(): Promise<void> {
    // Cleared after success and failure alike, so that a later call reads anew instead of getting
    // the old result.
    this.loading ??= this.read().finally(() => (this.loading = undefined))
    return this.loading
  }
  private async read(): Promise<void> {
    // Taking back the failure first lets the waiting sign replace the error page during a retry.
    runInAction(() => (this.hasFailed = false))
    try {
      const chatData = toViews(await desk.getComments(this.id))
      // Set before markRead, so the comments are on the page even if marking fails. After an
      // await, the change needs its own action.
      runInAction(() => (this.chatData = chatData))
      // An empty list gives no comment id. Times of 30, 10 and 20 give the first comment, times of
      // 10, 20 and 30 the last; of two equal times the later entry counts.
      await tickets.markRead(this.id, findNewest(chatData)?.msgId)
    } catch (error) {
      LogUtil.warn('FeedbackChatScreen ', nameFailure(error))
      // Comments loaded earlier are left in place.
      runInAction(() => (this.hasFailed = true))
    }
  }
}
/** Loads a request's comments when the page opens or the user comes back to it, and marks the request as read. */
function useTalk({ id, lastCommentId }: FeedbackTicket, navigation: ScreenNavigation) {
  // The initial function runs once per mounted Chat, so the Talk outlives renders.
  const [talk] = useState(() => new Talk(id))
  const load = () => Promise.all([talk.load(), tickets.load()]) // an answer changes the state of the request as well
  useEffect(() => void tickets.markRead(id), [id]) // also if the comments can't be loaded
  useWhenBack(navigation, load)
  useEffect(() => {
    // With 11 and 12 loaded, a last comment of 13 starts a read and one of 12 doesn't. The effect
    // hangs on the id and not on the list, so a comment that the desk still doesn't return can't
    // cause an endless loop of reads.
    if (talk.isMissing(lastCommentId)) void talk.load() // a touched notice leads to the page that is open already
  }, [talk, lastCommentId])
  return { talk, load }
}

interface FootProps {
  ticket: FeedbackTicket
  /**
   * Passed to sendToSupport together with the closing comment.
   */
  reload(): unknown
  /**
   * The key of this page's route, which the reply screen receives along with the request.
   */
  routeKey: string
  navigation: ScreenNavigation
}
/** The buttons to reply to the support desk and to call the request solved. */
const Foot = observer(function Foot({ ticket, reload, routeKey, navigation }: FootProps) {
  const { id, status } = ticket
  // Asked of the store apart from the status. When it is true, it overrides the names of the
  // buttons and disables the second one.
  const isEnded = tickets.isEnded(ticket)
  // The first entry is the reply button, and each list in the table has one. Only the open states
  // have a second, which ends the request; a solved or closed one shows a single button.
  const [first, ...others] = (lookUp(states, status) ?? openState).func
  // A closed request leads to the form for a new one, with the old id sent along. For other states
  // the reply goes to the same request.
  const openReply = () =>
    status === 'CLOSED'
      ? navigation.push('NewFeedBackScreen', { requestId: id })
      : navigation.push('FeedbackContinueScreen', { requestId: id, routeKey })
  const [isSending, end] = useOnce(async () => {
    const isSure = await DialogUtil.askWarnDialog({
      desc: I18n.t('CLOSE_FEEDBACK_TIP'),
      confirmText: I18n.t('END_FEEDBACK'),
      cancelText: I18n.t('FEEDBACK_NOT_YET'),
    })
    // Without a yes nothing is sent and the page stays.
    if (!isSure) return
    // Ending a request is itself a comment: a set sentence in the user's language with the isEnded
    // mark.
    const endRequest = () => addComment(id, I18n.t('MY_ISSUE_RESOLVED'), { isEnded: true })
    // The user may have left the page while the comment was being sent; then the screen they are
    // on must not be taken away.
    if ((await sendToSupport(endRequest, { reload })) && navigation.isFocused())
      goBackWithRouteName(navigation, 'FeedbackHistoryScreen')
  })
  return (
    <View style={{ flexDirection: 'row', gap: HorizontalSize(20) }}>
      <View style={{ flex: 1 }}>
        <QuietButton name={I18n.t(isEnded ? 'REPLY_AGAIN' : first!)} onPress={openReply} />
      </View>
      {others.map((name) => (
        <View key={name} style={{ flex: 1 }}>
          <MainButton
            name={I18n.t(isEnded ? 'SOLVED_NOW' : name)}
            isIdle={isEnded}
            disabled={isEnded}
            busy={isSending}
            onPress={end}
          />
        </View>
      ))}
    </View>
  )
})

const Chat = observer(function Chat({ navigation, route }: ScreenProps<'FeedbackChatScreen'>) {
  const { item } = route.params
  // The store's entry comes first because it follows later loads. The item from the route fills in
  // as long as the store doesn't have the request.
  const ticket = tickets.find(item.id) ?? item
  const styles = chatStyles.use()
  const { talk, load } = useTalk(ticket, navigation)
  const { chatData, hasFailed } = talk
  const { indicator, list, around } = usePullToRefresh(load)
  const scroll = useRef<ScrollView>(null)
  // How many comments there were at the last scroll to the end. A ref, since changing it needs no
  // new render.
  const shownCount = useRef(0)
  // Runs whenever the height of the content changes. The first 5 comments differ from 0 and scroll
  // to the end; unfolding details leaves 5 at 5 and returns; a sixth comment scrolls again.
  const showNewest = () => {
    if (shownCount.current === chatData?.length) return // only a comment was unfolded
    shownCount.current = chatData?.length ?? 0
    scroll.current?.scrollToEnd({ animated: false })
  }
  const { tip } = lookUp(states, ticket.status) ?? openState

  const renderContent = () => {
    // Loaded comments win over a failure, so a failed refresh doesn't wipe the talk.
    if (!chatData) return hasFailed ? <ErrorState onRetry={() => void talk.load()} /> : <Waiting />
    // A day heading stands above the first comment and wherever isToday finds that a comment and
    // the one before it aren't of the same day. Two from Monday and one from Tuesday get two
    // headings.
    return (
      <ScrollView
        ref={scroll}
        scrollEventThrottle={32}
        onContentSizeChange={showNewest}
        contentContainerStyle={styles.content}
        {...list}
      >
        {chatData.map((comment, place) => (
          <Fragment key={comment.msgId}>
            {!(place && isToday(chatData[place - 1]!.time, comment.time)) && (
              <QXText role="note" style={styles.day}>
                {writeDay(comment.time)}
              </QXText>
            )}
            <Comment comment={comment} navigation={navigation} />
          </Fragment>
        ))}
      </ScrollView>
    )
  }
  // The page itself doesn't scroll, as the talk has its own ScrollView and the state above it
  // stays in view.
  return (
    <Page
      navigation={navigation}
      title={ticket.subject}
      scrolls={false}
      bottom={<Foot ticket={ticket} reload={load} routeKey={route.key} navigation={navigation} />}
    >
      <View style={styles.state}>
        <QXText role="note">
          <QXText role="note" style={styles.status}>
            {describeStatus(ticket.status)}
          </QXText>
          {tip && ` · ${I18n.t(tip)}`}
        </QXText>
      </View>
      <View style={{ flex: 1 }} {...around}>
        {indicator}
        {renderContent()}
      </View>
    </Page>
  )
})

/** A request as a talk with the support desk. A notice may put another one in its place. */
export default function FeedbackChatScreen(props: ScreenProps<'FeedbackChatScreen'>) {
  // A new id makes React mount a fresh Chat with its own Talk and scroll count. Without the key,
  // the Talk of the former request would live on under the new title.
  return <Chat key={props.route.params.item.id} {...props} />
}

const chatStyles = createStyles((colors) => ({
  state: {
    marginHorizontal: HorizontalSize(28),
    marginBottom: VerticalSize(12),
    paddingVertical: VerticalSize(16),
    paddingHorizontal: HorizontalSize(28),
    borderRadius: radius.field,
    backgroundColor: colors.secondaryButtonBackgroundColor,
  },
  status: { color: colors.highLightTextColor, fontWeight: '600' },
  content: { gap: VerticalSize(28), padding: HorizontalSize(28) },
  day: { alignSelf: 'center' },
}))
