import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { ScrollView, View } from 'react-native'
import { LogUtil } from '../../../core/log/LogUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { requestAllSceneList } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { QXText } from '../../../ui/text/QXText'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { RunMark } from '../sceneTab/RunMark'
import { useRun } from '../sceneTab/useRun'

const height = 52
const picturePlace = () => {
  const size = HorizontalSize(64) + 2
  return { top: (height - size) / 2, start: HorizontalSize(16) - 1, size }
}

const SmallCard = observer(function SmallCard({ scene }: { scene: SceneEntity }) {
  const styles = rowStyles.use()
  const { run, outcome, opacity } = useRun(scene)
  return (
    <View style={styles.cell}>
      <QXTouchableOpacity accessibilityLabel={scene.name} onPress={() => void run()} style={styles.card}>
        <QXImage source={scene.getNormalIcon()} style={styles.icon} />
        <QXText role="value" numberOfLines={1} style={styles.name}>
          {scene.name}
        </QXText>
      </QXTouchableOpacity>
      <View style={styles.cover}>
        <RunMark outcome={outcome} opacity={opacity} size={28} picture={picturePlace()} />
      </View>
    </View>
  )
})

/** The tap scenes that the user wants at hand, above the devices. */
export default observer(function HomeSceneRow(_: { navigation: ScreenNavigation }) {
  const styles = rowStyles.use()
  useEffect(() => {
    if (!SceneStore.isFinishRequest) requestAllSceneList().catch(() => LogUtil.info('HomePageScreen ', 'no scenes')) // their own tab tells why
  }, [])
  const scenes = SceneStore.homePageSceneList
  if (!scenes.length) return null
  return (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} contentContainerStyle={styles.row}>
      {scenes.map((scene) => (
        <SmallCard key={scene.id} scene={scene} />
      ))}
    </ScrollView>
  )
})

const rowStyles = createStyles((colors) => ({
  row: { gap: HorizontalSize(16), paddingHorizontal: HorizontalSize(20), paddingBottom: HorizontalSize(20) },
  cell: { borderRadius: radius.field, overflow: 'hidden' },
  card: {
    minHeight: height,
    maxWidth: HorizontalSize(320),
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(16),
    paddingStart: HorizontalSize(16),
    paddingEnd: HorizontalSize(28),
    borderRadius: radius.field,
    backgroundColor: colors.cardOnlineBackgroundColor,
  },
  icon: { width: HorizontalSize(64), height: HorizontalSize(64) },
  name: { flexShrink: 1, color: colors.textColor },
  cover: { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0, pointerEvents: 'none' },
}))
