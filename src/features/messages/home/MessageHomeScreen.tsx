/*
 * Joins two pages of articles and one of notices in a tab view and decides which page is in front.
 * The page number and the screen's focus together tell what the user really sees, and this drives
 * the red dots, what counts as seen, the tracking and the reloads. Events from elsewhere move the
 * tab view through its ref, and the view reports the new page back, which sets the state.
 */
import { reaction, runInAction } from 'mobx'
import { observer, useLocalObservable } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { eventTrackingTab } from '../../../connectivity/statistics/GAEventUtil'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Settings } from '../../../ui/icons'
import { QXTabView, type TabViewHandle } from '../../../ui/lists/QXTabView'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { messageListStore } from '../centre/MessageListStore'
import { useFocused } from '../../../core/navigation/useFocused'
import { type ArticleKind, getArticles, hasNews, noteSeen } from './articleKinds'
import { ArticlesPage } from './ArticlesPage'
import { NoticesPage } from './NoticesPage'

const { CHANGE_MESSAGE_TAB_PAGE, UPDATE_TOP_NOTICE_TAB_RED_DOT } = AppEventEmitter.EVENT
/**
 * An index into tabList below, so it must change if the tabs are reordered.
 */
const noticesPage = 2
/**
 * In the order of the first two tabs; index 2 gives undefined, so no kind of article counts as
 * shown on the notices page.
 */
const articlePages: readonly ArticleKind[] = ['hot', 'encyclopedia']

/** Which kinds of articles get a red dot: those with something new, until the user opens their page. */
function useArticlePoints(shown?: ArticleKind) {
  const points = useLocalObservable(() => ({ hot: false, encyclopedia: false }))
  useEffect(() => {
    // Checks that are still running when the shown kind changes must not overwrite the points of
    // the newer ones.
    let isCurrent = true
    const check = async (kind: ArticleKind) => {
      // Noted before the question for news, so that the answer takes this visit into account and
      // the dot goes out.
      if (kind === shown) await noteSeen(kind)
      const isNew = await hasNews(kind)
      if (isCurrent) runInAction(() => (points[kind] = isNew))
    }
    // Runs at once and again when the articles change, since map returns a new array each time.
    const stop = reaction(
      () => articlePages.map(getArticles),
      () => void Promise.all(articlePages.map(check)),
      { fireImmediately: true },
    )
    return () => {
      isCurrent = false
      stop()
    }
  }, [points, shown])
  return points
}

/** Shows new notices first when the user comes from the tab bar, but not when they return from another page. */
function useNewsFirst(navigation: ScreenNavigation, goToPage: (page: number) => void) {
  // goToPage is a new function on each render. The ref holds the latest one, so the listener
  // needn't be added again each time.
  const turn = useRef(goToPage)
  useEffect(() => void (turn.current = goToPage))
  useEffect(() => {
    // The focus of the parent navigator is heard, not that of this screen. The function that
    // addListener returns serves as the effect's cleanup.
    const tab = (navigation as ScreenNavigation & { getParent(): ScreenNavigation | undefined }).getParent()
    return tab?.addListener('focus', () => messageListStore.hasRedPoint && turn.current(noticesPage))
  }, [navigation])
}

/** Shows the page of notices when the user touches a notice, and loads the lists again when a new one arrives. */
function useNotices(navigation: ScreenNavigation, goToPage: (page: number) => void) {
  const turn = useRef(goToPage)
  useEffect(() => void (turn.current = goToPage))
  useEffect(() => {
    // Shares this screen's navigation through the store for as long as the screen is mounted.
    messageListStore.screenCompNavigation = navigation
    // Only a missing initialPage leads to the notices; a 0 is kept and opens the first page.
    const listeners = [
      AppEventEmitter.addListener(CHANGE_MESSAGE_TAB_PAGE, (params?: { initialPage?: number }) =>
        turn.current(params?.initialPage ?? noticesPage),
      ),
      AppEventEmitter.addListener(UPDATE_TOP_NOTICE_TAB_RED_DOT, () => void messageListStore.refresh()),
    ]
    return () => {
      listeners.forEach((listener) => listener.remove())
      // Another screen may have put its own navigation there by now, which must stay.
      if (messageListStore.screenCompNavigation === navigation) messageListStore.screenCompNavigation = null
    }
  }, [navigation])
}

/** The message tab: articles, and notices about the home. */
export default observer(function MessageHomeScreen({ navigation, route }: ScreenProps<'MessageHomeScreen'>) {
  const styles = screenStyles.use()
  const { top } = useSafeAreaInsets()
  // Read once, on the first render: a page from the route wins, even 0, then a red dot leads to
  // page 2, and otherwise the first page opens.
  const [initialPage] = useState(() => route.params?.initialPage ?? (messageListStore.hasRedPoint ? noticesPage : 0))
  const tabs = useRef<TabViewHandle>(null)
  const [page, setPage] = useState<number>(initialPage)
  const isFocused = useFocused(navigation)
  // Without focus no kind is passed, so articles that load behind another screen aren't noted as
  // seen.
  const points = useArticlePoints(isFocused ? articlePages[page] : undefined)
  // Does nothing until the tab view is mounted. The page state isn't set here, as onChangeTab does
  // that.
  const goToPage = (next: number) => tabs.current?.goToPage(next)
  useNewsFirst(navigation, goToPage)
  useNotices(navigation, goToPage)
  useEffect(() => {
    if (isFocused) eventTrackingTab({ tabType: 'MessageScreen', index: page })
  }, [isFocused, page])
  // Kept apart from the tracking above, so that a change of page doesn't load the lists again.
  useEffect(() => {
    if (isFocused) void messageListStore.refresh()
  }, [isFocused])

  const tabList = [
    {
      title: I18n.t('MESSAGE_TAB_RECOMMENDED'),
      redPoint: points.hot,
      content: <ArticlesPage kind="hot" navigation={navigation} />,
    },
    {
      title: I18n.t('MESSAGE_TAB_ENCYCLOPEDIA'),
      redPoint: points.encyclopedia,
      content: <ArticlesPage kind="encyclopedia" navigation={navigation} />,
    },
    {
      title: I18n.t('MESSAGE_TAB_NOTICES'),
      redPoint: messageListStore.hasRedPoint,
      content: <NoticesPage navigation={navigation} isShown={isFocused && page === noticesPage} />,
    },
  ]
  const settings = (
    <QXTouchableOpacity
      accessibilityLabel={I18n.t('MESSAGE_SETTINGS')}
      style={styles.settings}
      onPress={() => navigation.navigate('MessageCenterSettingScreen')}
    >
      <Settings size={HorizontalSize(42)} color={styles.icon.color as string} />
    </QXTouchableOpacity>
  )
  return (
    <View style={[styles.screen, { paddingTop: top }]}>
      <QXTabView
        ref={tabs}
        tabList={tabList}
        initialPage={initialPage}
        tabTextFontScaling
        tabsContainStyle={styles.tabs}
        tabItemStyle={styles.tab}
        rightComponent={settings}
        onChangeTab={({ i }) => setPage(i)}
      />
    </View>
  )
})

/**
 * The icon entry holds only a color, which is passed to the settings icon as a prop.
 */
const screenStyles = createStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.appBackgroundColor },
  tabs: {
    paddingTop: HorizontalSize(12),
    paddingHorizontal: HorizontalSize(6),
    backgroundColor: colors.appBackgroundColor,
  },
  tab: { paddingHorizontal: 9 }, // three of them fit beside the settings
  settings: { width: 44, height: 44, marginBottom: HorizontalSize(10), alignItems: 'center', justifyContent: 'center' },
  icon: { color: colors.textColor },
}))
