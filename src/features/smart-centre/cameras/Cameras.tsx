/*
 * Shows the chosen cameras as a strip of pages to swipe through, with at most one of them
 * connected. Scrolling sets the page number, the page picks a CameraManager, and an effect
 * connects that manager while the tab is in front. Each page draws its manager's picture with the
 * name on a chip above it. Whether the camera needs help decides which of the two takes the press
 * that opens the choice of cameras, so that a button within the picture stays within reach.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet } from 'react-native'
import { useFront } from '../../../core/navigation/useFront'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, screenWidth } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { Settings2 } from '../../../ui/icons'
import { Dots } from '../../../ui/small/Dots'
import { LtrView, ReadingView } from '../../../ui/small/LtrView'
import { TouchableOrView } from '../../../ui/small/TouchableOrView'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { CameraManager } from './CameraManager'

interface Props {
  cameras: readonly Thing[]
  navigation: ScreenNavigation
  onPress(): void
}

/** Creates a manager for each camera, and connects the one in view while the tab “Smart” is in front. */
function useManagers(cameras: readonly Thing[], page: number, navigation: ScreenNavigation): readonly CameraManager[] {
  // The map lives as long as the component and is never replaced. A manager remembers whether it
  // is connecting, so making new ones at each render would lose that and the connection. Cameras
  // are known by device id: a new order of the list keeps their managers.
  const [all] = useState(() => new Map<string, CameraManager>())
  const [isFront, setFront] = useState(false)
  useFront(
    navigation,
    () => setFront(true),
    () => setFront(false),
  )
  const managers = cameras.map((thing) => {
    const manager = all.get(thing.deviceid) ?? new CameraManager(thing)
    all.set(thing.deviceid, manager)
    return manager
  })
  // Undefined for an empty list, where the page is -1; the optional calls below then do nothing.
  const shown = managers[page]
  useEffect(() => {
    if (!isFront) return undefined
    shown?.connect()
    // Runs before the next camera is connected, and also when the tab leaves the front or the card
    // is removed, so the old connection ends first.
    return () => shown?.disconnect()
  }, [shown, isFront])
  return managers
}

interface PageProps {
  name: string
  manager: CameraManager
  onPress(): void
}
/** One camera. A press opens the choice of cameras; if there is no picture, only a press on the name does. */
const LivePage = observer(function LivePage({ name, manager, onPress }: PageProps) {
  const styles = cameraStyles.use()
  const { View: Picture, camera } = manager
  const label = `${name}, ${I18n.t('SMART_CENTER_LIVE_CHOOSE')}`
  // Read while rendering, so that the observer draws the page anew when the picture fails or comes
  // back.
  const { needsHelp } = camera
  return (
    <>
      <Picture />
      {!needsHelp && (
        <QXTouchableOpacity
          accessibilityLabel={label}
          activeOpacity={1}
          onPress={onPress}
          style={StyleSheet.absoluteFill}
        />
      )}
      <TouchableOrView
        accessibilityLabel={label}
        hitSlop={12}
        onPress={needsHelp ? onPress : undefined}
        style={[styles.chip, I18n.isRTL() ? styles.atStart : styles.atEnd, !needsHelp && styles.still]}
      >
        <QXText role="small" numberOfLines={1} style={styles.name}>
          {name}
        </QXText>
        {needsHelp && <Settings2 size={HorizontalSize(26)} color="white" />}
      </TouchableOrView>
    </>
  )
})

/** The live pictures of the chosen cameras, side by side. */
export const Cameras = observer(function Cameras({ cameras, navigation, onPress }: Props) {
  const styles = cameraStyles.use()
  // A first guess from the screen's width, until the layout reports the real one.
  const [width, setWidth] = useState(() => screenWidth() - HorizontalSize(56))
  // Follows the scrolling rounded to whole pages, so it changes halfway: with a width of 300, an
  // offset of 140 is page 0 and 160 is page 1.
  const [turned, setPage] = useState(0)
  // The list can shrink while a later page is in view: with page 3 and two cameras left, this
  // gives 1.
  const page = Math.min(turned, cameras.length - 1)
  const managers = useManagers(cameras, page, navigation)
  const strip = useRef<ScrollView>(null)
  return (
    <LtrView style={styles.card} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <ScrollView
        ref={strip}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        onContentSizeChange={() => strip.current?.scrollTo({ x: page * width, animated: false })} // after the phone was turned, stay at the same camera
        onScroll={({ nativeEvent }) => setPage(Math.round(nativeEvent.contentOffset.x / width))}
      >
        {cameras.map(({ deviceid, name }, index) => (
          <ReadingView key={deviceid} style={{ width }} aria-hidden={index !== page}>
            <LivePage name={name} manager={managers[index]!} onPress={onPress} />
          </ReadingView>
        ))}
      </ScrollView>
      <Dots count={cameras.length} current={page} />
    </LtrView>
  )
})

/**
 * The chip lies above the full-size press area. With “still” it lets touches through to that area,
 * so the name remains part of it.
 */
const cameraStyles = createStyles(() => ({
  card: { overflow: 'hidden', borderRadius: radius.card, backgroundColor: '#101317' },
  chip: {
    position: 'absolute',
    top: HorizontalSize(20),
    maxWidth: '50%',
    paddingVertical: HorizontalSize(6),
    paddingHorizontal: HorizontalSize(20),
    borderRadius: radius.round,
    flexDirection: 'row',
    alignItems: 'center',
    gap: HorizontalSize(10),
    backgroundColor: 'rgba(16,19,23,0.55)',
  },
  // at the right in every language: cameras write the time at the left
  atStart: { start: HorizontalSize(20) },
  atEnd: { end: HorizontalSize(20) },
  still: { pointerEvents: 'none' },
  name: { flexShrink: 1, color: 'white' },
}))
