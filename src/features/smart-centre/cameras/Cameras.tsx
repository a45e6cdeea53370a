import { observer } from 'mobx-react-lite'
import { useEffect, useRef, useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { useFront } from '../../../families/cameras/shared/useFront'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, screenWidth } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { Dots } from '../../../ui/small/Dots'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { CameraManager } from './CameraManager'

interface Props {
  cameras: readonly Thing[]
  navigation: ScreenNavigation
  onPress(): void
}

/** Only the camera in view is connected, and only while the tab is in front. A reload of the home disturbs none. */
function useManagers(cameras: readonly Thing[], page: number, navigation: ScreenNavigation): readonly CameraManager[] {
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
  const shown = managers[page]
  useEffect(() => {
    if (!isFront) return undefined
    shown?.connect()
    return () => shown?.disconnect()
  }, [shown, isFront])
  return managers
}

/** The home's cameras, live, one beside the other. */
export const Cameras = observer(function Cameras({ cameras, navigation, onPress }: Props) {
  const styles = cameraStyles.use()
  const [width, setWidth] = useState(() => screenWidth() - HorizontalSize(56))
  const [turned, setPage] = useState(0)
  const page = Math.min(turned, cameras.length - 1)
  const managers = useManagers(cameras, page, navigation)
  const strip = useRef<ScrollView>(null)
  return (
    <View style={styles.card} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
      <ScrollView
        ref={strip}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={32}
        onScroll={({ nativeEvent }) => setPage(Math.round(Math.abs(nativeEvent.contentOffset.x) / width))}
      >
        {cameras.map(({ deviceid, name }, index) => {
          const { View: Picture, camera } = managers[index]!
          return (
            <View key={deviceid} style={{ width }} aria-hidden={index !== page}>
              <Picture />
              {/* what says why there is no picture has buttons of its own */}
              {!camera.needsHelp && (
                <QXTouchableOpacity
                  accessibilityLabel={`${name}, ${I18n.t('SMART_CENTER_LIVE_CHOOSE')}`}
                  activeOpacity={1}
                  onPress={onPress}
                  style={StyleSheet.absoluteFill}
                />
              )}
              <View style={styles.chip}>
                <QXText role="small" numberOfLines={1} style={styles.name}>
                  {name}
                </QXText>
              </View>
            </View>
          )
        })}
      </ScrollView>
      <Dots count={cameras.length} current={page} />
    </View>
  )
})

const cameraStyles = createStyles(() => ({
  card: { overflow: 'hidden', borderRadius: radius.card, backgroundColor: '#101317' },
  chip: {
    position: 'absolute',
    top: HorizontalSize(20),
    start: HorizontalSize(20),
    maxWidth: '70%',
    paddingVertical: HorizontalSize(6),
    paddingHorizontal: HorizontalSize(20),
    borderRadius: radius.round,
    backgroundColor: 'rgba(16,19,23,0.55)',
    pointerEvents: 'none',
  },
  name: { color: 'white' },
}))
