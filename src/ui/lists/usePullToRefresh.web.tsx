import { type ReactNode, useRef, useState } from 'react'
import { ActivityIndicator, Animated, type GestureResponderEvent, View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { RefreshCw } from '../icons'

/** Where a touch is on the page. React Native for Web passes on the browser's own event. */
const getY = ({ nativeEvent }: GestureResponderEvent): number => nativeEvent.changedTouches[0]!.pageY

const refreshDistance = 64
const maxDistance = 90

/**
 * Lets the user pull down a list to refresh it. Browsers have no such gesture: touches at the top of the list pull the
 * indicator.
 */
export function usePullToRefresh(onRefresh: () => Promise<unknown>) {
  const { highLightTextColor: color } = getThemeColor(useQXColorScheme())
  const [refreshing, setRefreshing] = useState(false)
  const [distance] = useState(() => new Animated.Value(0))
  /** How far the list is scrolled (`top`), where the touch began (`from`), and how far it has pulled (`by`). */
  const pull = useRef({ top: 0, from: 0, by: 0 })
  const slideTo = (toValue: number) =>
    Animated.timing(distance, { toValue, duration: 180, useNativeDriver: false }).start()

  const release = async () => {
    const isFar = pull.current.by >= refreshDistance
    pull.current.by = 0
    if (!isFar || refreshing) return slideTo(refreshing ? refreshDistance : 0)
    setRefreshing(true)
    slideTo(refreshDistance)
    await onRefresh().finally(() => setRefreshing(false))
    slideTo(0)
  }
  const indicator: ReactNode = (
    <Animated.View aria-hidden={!refreshing} style={{ height: distance, overflow: 'hidden' }}>
      <View style={{ height: refreshDistance, alignItems: 'center', justifyContent: 'center' }}>
        {refreshing ? <ActivityIndicator color={color} /> : <RefreshCw size={20} color={color} />}
      </View>
    </Animated.View>
  )
  return {
    indicator,
    list: {
      onScroll: ({ nativeEvent }: { nativeEvent: { contentOffset: { y: number } } }) =>
        void (pull.current.top = nativeEvent.contentOffset.y),
    },
    around: {
      onTouchStart: (event: GestureResponderEvent) => void (pull.current.from = getY(event)),
      onTouchMove: (event: GestureResponderEvent) => {
        if (pull.current.top > 0 || refreshing) return void (pull.current.from = getY(event))
        pull.current.by = Math.max(0, Math.min(maxDistance, (getY(event) - pull.current.from) / 2))
        distance.setValue(pull.current.by)
      },
      onTouchEnd: () => void release(),
    },
  }
}
