/*
 * Shows the user's scenes either as three pages (ideas, manual, automatic) or as one list,
 * depending on sceneLayout. The screen loads the layout and the scenes, and until both are there
 * it shows a skeleton or an error with a retry. Both layouts receive the same navigation and
 * refresh function and share the Tools buttons. In the paged layout, a newly made scene, announced
 * through madeLast, also moves the view to the page of its type.
 */
import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { eventTrackingTab } from '../../connectivity/statistics/GAEventUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { SceneType } from '../../things/scenes/sceneContract'
import { SceneStore } from '../../things/scenes/SceneStore'
import { History, LayoutGrid, Plus } from '../../ui/icons'
import { QXTabView, type TabViewHandle } from '../../ui/lists/QXTabView'
import { TabFade } from '../../ui/lists/TabFade'
import { ErrorState } from '../../ui/small/EmptyState'
import { QXText } from '../../ui/text/QXText'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { SceneRecommendListComponent } from './ideas/SceneRecommendListComponent'
import { addScene, SceneHomeListComponent } from './sceneTab/SceneHomeListComponent'
import { SceneHomeSkeleton } from './sceneTab/SceneHomeSkeleton'
import { sceneLayout } from './sceneTab/sceneLayout'
import { SceneListComponent } from './sceneTab/SceneListComponent'
import { madeLast } from './sceneTab/shownScenes'
import { useSceneList } from './sceneTab/useSceneList'

/** Index of the tab that is shown at first. */
const firstPage = 1
/** What "+" adds on each page. */
const types = [SceneType.Manual, SceneType.Manual, SceneType.Auto] as const

interface ToolProps {
  navigation: ScreenNavigation
  showType: SceneType
  /** The tab shows all scenes in one list. */
  isSingle?: boolean
}
/** The buttons in the top corner, such as "+". */
const Tools = observer(function Tools({ navigation, showType, isSingle }: ToolProps) {
  // The styles are defined at the end of the module; that works because they are read only when a
  // component renders, after the whole module has run.
  const styles = screenStyles.use()
  // in the other layout these buttons are in a bar of each page
  const ofSingleList = [
    { label: I18n.t('SCENE_PAGES'), Icon: LayoutGrid, onPress: () => sceneLayout.choose('pages') },
    { label: I18n.t('SCENE_LOG'), Icon: History, onPress: () => navigation.navigate('SceneLogHistoryList') },
  ]
  // Changing the layout and opening the log are offered only in the single list, and only once
  // there is a scene. "+" is there in either case and comes last.
  const tools = [
    ...(isSingle && SceneStore.sceneList.length ? ofSingleList : []),
    { label: I18n.t('SCENE_ADD'), Icon: Plus, onPress: () => addScene(navigation, showType) },
  ]
  return (
    <View style={styles.tools}>
      {!isSingle && <TabFade color={styles.screen.backgroundColor as string} />}
      {tools.map(({ label, Icon, onPress }) => (
        <QXTouchableOpacity key={label} accessibilityLabel={label} style={styles.tool} onPress={onPress}>
          <Icon size={HorizontalSize(44)} color={styles.icon.color} />
        </QXTouchableOpacity>
      ))}
    </View>
  )
})

interface ContentProps {
  navigation: ScreenNavigation
  /**
   * Passed on as the lists' onRefresh; its result isn't used here.
   */
  refresh(): Promise<unknown>
}
/** Ideas, scenes that a tap runs, and those that run by themselves. */
function ScenePages({ navigation, refresh }: ContentProps) {
  const styles = screenStyles.use()
  // Follows the tab view through onChangeTab and decides what "+" adds. Setting it doesn't move
  // the view; only goToPage on the ref does.
  const [shown, setShown] = useState(firstPage)
  const tabs = useRef<TabViewHandle>(null)
  // The effect returns the reaction's disposer, so the watching ends when this layout is
  // unmounted. A reaction doesn't run for the value it starts with, so a scene made earlier
  // doesn't move the page. lastIndexOf matters because Manual stands in `types` twice: a manual
  // scene gives 2 - 1 = 1, its own page, where indexOf would give 0, the ideas. An automatic scene
  // gives 2.
  useEffect(
    () =>
      reaction(
        () => madeLast.get(),
        (made) => made && tabs.current?.goToPage(types.lastIndexOf(made.type)),
      ),
    [],
  )
  const renderPage = (showType: SceneType) => (
    <SceneHomeListComponent {...{ showType, navigation }} onRefresh={refresh} />
  )
  // The order has to match `types` and `firstPage`, which refer to these pages by index. A page
  // added or moved here needs the same change there, or "+" adds the wrong kind of scene.
  const tabList = [
    { title: I18n.t('SCENE_IDEAS'), content: <SceneRecommendListComponent navigation={navigation} /> },
    { title: I18n.t('PERFORMED_MANUAL'), content: renderPage(SceneType.Manual) },
    { title: I18n.t('AUTOMATE'), content: renderPage(SceneType.Auto) },
  ]
  return (
    <QXTabView
      ref={tabs}
      type="messageList"
      initialPage={firstPage}
      tabList={tabList}
      tabsContainStyle={styles.tabs}
      tabItemStyle={styles.tab}
      rightComponent={<Tools navigation={navigation} showType={types[shown]!} />}
      onChangeTab={({ i }) => {
        // Sets the state first so that the "+" in the corner adds what fits the new page, such as
        // SceneType.Auto at index 2.
        setShown(i)
        eventTrackingTab({ tabType: 'SceneHomeScreen', index: i })
      }}
    />
  )
}
/** All scenes in one list. */
function SingleList({ navigation, refresh }: ContentProps) {
  // This layout has no tab bar, so the title and the buttons get a bar of their own. "+" starts
  // with a manual scene here, as no page tells which kind is wanted.
  const styles = screenStyles.use()
  return (
    <>
      <View style={styles.bar}>
        <QXText role="title" accessibilityRole="header" style={styles.title}>
          {I18n.t('SCENE_ALL_SCENES')}
        </QXText>
        <Tools isSingle navigation={navigation} showType={SceneType.Manual} />
      </View>
      <SceneListComponent navigation={navigation} onRefresh={refresh} />
    </>
  )
}

/** The tab "Scenes", in the layout that the user has chosen. */
export default observer(function SceneHomeScreen({ navigation }: ScreenProps<'SceneHomeScreen'>) {
  const styles = screenStyles.use()
  const { top } = useSafeAreaInsets()
  const { isLoading, load, refresh } = useSceneList(navigation)
  // `void` drops the result of load(), as an effect may return nothing but a cleanup function.
  useEffect(() => void sceneLayout.load(), [])
  const renderContent = () => {
    const Content = sceneLayout.shown === 'single' ? SingleList : ScenePages
    // This comes before the check of isLoading, so content that can be shown isn't replaced by the
    // skeleton during a later load. It needs both the finished request and a known layout;
    // otherwise the layout could change under the user's eyes.
    if (SceneStore.isFinishRequest && sceneLayout.shown) return <Content {...{ navigation, refresh }} />
    return isLoading ? <SceneHomeSkeleton /> : <ErrorState onRetry={load} />
  }
  return <View style={[styles.screen, { paddingTop: top }]}>{renderContent()}</View>
})

/**
 * paddingStart and paddingEnd follow the writing direction, so the bar is mirrored in a
 * right-to-left language such as Arabic.
 */
const screenStyles = createStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.appBackgroundColor },
  tabs: {
    paddingTop: HorizontalSize(12),
    paddingHorizontal: HorizontalSize(6),
    backgroundColor: colors.appBackgroundColor,
  },
  tab: { marginBottom: 0 },
  bar: { flexDirection: 'row', alignItems: 'center', paddingStart: HorizontalSize(30), paddingEnd: HorizontalSize(6) },
  title: { flex: 1 },
  tools: { flexDirection: 'row', marginBottom: HorizontalSize(10) },
  tool: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { color: colors.textColor },
}))
