import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { type NativeScrollEvent, type NativeSyntheticEvent, ScrollView, View } from 'react-native'
import { LogUtil } from '../../../core/log/LogUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import { useFocused } from '../../../core/navigation/useFocused'
import { getReturnCount } from '../../../core/session/returnCount'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { requestAllSceneList } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { ErrorBoundary } from '../../../ui/small/ErrorBoundary'
import { QXText } from '../../../ui/text/QXText'
import { QXImage } from '../../../ui/touch/QXImage'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { RunMark } from '../sceneTab/RunMark'
import { useRun } from '../sceneTab/useRun'
import { cardHeight } from './ScenePlace'

/** In ms: when the user returns to the home tab, the scenes are read again only after this time. */
const minReadInterval = 10_000
/** How many cards are rendered at first. More follow when the user scrolls. */
const firstCards = 12
type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>
/** Where the scene's picture is on its card. */
const picturePlace = () => {
  const size = HorizontalSize(64) + 2
  return { top: (cardHeight - size) / 2, start: HorizontalSize(16) - 1, size }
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

/** The tap scenes that the user has put on the home tab. */
export default observer(function HomeSceneRow({ isOpen }: { isOpen: boolean }) {
  const styles = rowStyles.use()
  /** 0 while nobody looks, another number after each return. */
  const visit = useFocused() && getReturnCount()
  const readAt = useRef(-minReadInterval)
  useEffect(() => {
    if (!visit) return
    // other phones may have changed scenes; a failure is shown on the scenes' own tab
    const read = () =>
      requestAllSceneList().then(
        () => void (readAt.current = performance.now()),
        () => LogUtil.info('HomePageScreen ', 'no scenes'),
      )
    const left = SceneStore.isFinishRequest ? readAt.current + minReadInterval - performance.now() : 0
    const timer = setTimeout(() => void read(), Math.max(left, 0))
    return () => clearTimeout(timer)
  }, [visit])
  const [count, setCount] = useState(firstCards)
  if (!isOpen) return null
  const addCards = ({ nativeEvent: { contentOffset, contentSize, layoutMeasurement } }: ScrollEvent) => {
    // in right-to-left languages some browsers count negative values
    const left = contentSize.width - layoutMeasurement.width - Math.abs(contentOffset.x)
    if (left < layoutMeasurement.width) setCount((now) => now + firstCards)
  }
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      scrollEventThrottle={50}
      onScroll={addCards}
      contentContainerStyle={styles.row}
    >
      {SceneStore.homePageSceneList.slice(0, count).map((scene) => (
        <ErrorBoundary key={scene.id} name="HomeSceneRow">
          <SmallCard scene={scene} />
        </ErrorBoundary>
      ))}
    </ScrollView>
  )
})

const rowStyles = createStyles((colors) => ({
  row: { gap: HorizontalSize(16), paddingHorizontal: HorizontalSize(20), paddingBottom: HorizontalSize(20) },
  cell: { borderRadius: radius.field, overflow: 'hidden' },
  card: {
    minHeight: cardHeight,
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
