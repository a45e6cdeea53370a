import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { eventTrackingTab } from '../../connectivity/statistics/GAEventUtil'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import type { ScreenNavigation, ScreenProps } from '../../core/module'
import { hasRoute } from '../../core/registry'
import { I18n } from '../../core/texts/I18n'
import { SceneType } from '../../things/scenes/sceneContract'
import { SceneStore } from '../../things/scenes/SceneStore'
import { History, Plus } from '../../ui/icons'
import { QXTabView } from '../../ui/lists/QXTabView'
import { ErrorState } from '../../ui/small/EmptyState'
import { QXTouchableOpacity } from '../../ui/touch/QXTouchableOpacity'
import { sceneEditor } from './sceneTab/openScene'
import { addScene, SceneHomeListComponent } from './sceneTab/SceneHomeListComponent'
import { SceneHomeSkeleton } from './sceneTab/SceneHomeSkeleton'
import { useSceneList } from './sceneTab/useSceneList'

const types = [SceneType.Manual, SceneType.Auto] as const
const sceneLog = 'SceneLogHistoryList'

/** The ways on that this build has. */
function Tools({ navigation, showType }: { navigation: ScreenNavigation; showType: SceneType }) {
  const styles = screenStyles.use()
  const tools = [
    { route: sceneLog, label: I18n.t('SCENE_LOG'), Icon: History, onPress: () => navigation.navigate(sceneLog) },
    { route: sceneEditor, label: I18n.t('SCENE_ADD'), Icon: Plus, onPress: () => addScene(navigation, showType) },
  ]
  return (
    <View style={styles.tools}>
      {tools
        .filter(({ route }) => hasRoute(route))
        .map(({ route, label, Icon, onPress }) => (
          <QXTouchableOpacity key={route} accessibilityLabel={label} style={styles.tool} onPress={onPress}>
            <Icon size={HorizontalSize(44)} color={styles.icon.color as string} />
          </QXTouchableOpacity>
        ))}
    </View>
  )
}

/** The second tab: scenes that a tap runs, and those that run by themselves. */
export default observer(function SceneHomeScreen({ navigation }: ScreenProps<'SceneHomeScreen'>) {
  const styles = screenStyles.use()
  const { top } = useSafeAreaInsets()
  const [shown, setShown] = useState<SceneType>(SceneType.Manual)
  const { isLoading, load, refresh } = useSceneList(navigation)
  const page = (showType: SceneType) => <SceneHomeListComponent {...{ showType, navigation }} onRefresh={refresh} />
  const tabList = [
    { title: I18n.t('PERFORMED_MANUAL'), content: page(SceneType.Manual) },
    { title: I18n.t('AUTOMATE'), content: page(SceneType.Auto) },
  ]
  const content = () => {
    if (SceneStore.isFinishRequest)
      return (
        <QXTabView
          type="messageList"
          tabList={tabList}
          tabsContainStyle={styles.tabs}
          tabItemStyle={styles.tab}
          rightComponent={<Tools navigation={navigation} showType={shown} />}
          // Page 0 of the analytics is that of recommended scenes.
          onChangeTab={({ i }) => {
            setShown(types[i]!)
            eventTrackingTab({ tabType: 'SceneHomeScreen', index: i + 1 })
          }}
        />
      )
    return isLoading ? <SceneHomeSkeleton /> : <ErrorState onRetry={load} />
  }
  return <View style={[styles.screen, { paddingTop: top }]}>{content()}</View>
})

const screenStyles = createStyles((colors) => ({
  screen: { flex: 1, backgroundColor: colors.appBackgroundColor },
  tabs: {
    paddingTop: HorizontalSize(12),
    paddingHorizontal: HorizontalSize(6),
    backgroundColor: colors.appBackgroundColor,
  },
  tab: { marginBottom: 0 },
  tools: { flexDirection: 'row', marginBottom: HorizontalSize(10) },
  tool: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  icon: { color: colors.textColor },
}))
