/*
 * Draws the app and, above it, the stack of layers in order. On each render the host picks the one
 * layer that is in charge, and this choice decides whether the app or a layer is open to focus and
 * screen readers. Each layer view animates itself from its `motion` and `isLeaving`, and asks its
 * layer to close when the backdrop is pressed. As the components are observers, changes to
 * observable layer state are enough to update the screen.
 */
import { observer } from 'mobx-react-lite'
import { type ReactNode, useEffect, useRef } from 'react'
import { Animated, Easing, StyleSheet, View, type ViewStyle } from 'react-native'
import { screenHeight } from '../../core/look/measures'
import { useWindowEdges } from '../../core/look/useWindowEdges'
import { navigationRef } from '../../core/navigation/navigation'
import { ErrorBoundary } from '../small/ErrorBoundary'
import { nativeDriver } from '../small/nativeDriver'
import { listenToBackKey } from './backKey'
import { FocusRing } from './FocusRing'
import { showDuration, hideDuration, type Layer, stackLayers } from './layers'
import { useFocusWithin } from './useFocusWithin'

/** Animates a layer from 0 (hidden) to 1 (shown) and back. */
function usePresence({ options: { motion }, isLeaving }: Layer): Animated.Value {
  // The ref keeps one value through all renders. A layer without `motion` starts at 1 and stays
  // there, even while it leaves.
  const presence = useRef(new Animated.Value(motion ? 0 : 1)).current
  useEffect(() => {
    if (!motion) return
    const easing = Easing.out(Easing.cubic)
    // The timing starts from the current value, so a layer that is closed while it still comes in
    // turns back from where it is.
    const [toValue, duration] = isLeaving ? [0, hideDuration] : [1, showDuration]
    Animated.timing(presence, { toValue, duration, easing, useNativeDriver: nativeDriver }).start()
  }, [presence, motion, isLeaving])
  return presence
}

/** The style of a layer that is `presence` (0 to 1) far into its animation. */
function toStyle(presence: Animated.Value, motion: Layer['options']['motion']) {
  // Maps the progress to a range: halfway through 'grow', `from(0.94, 1)` gives a scale of 0.97.
  const from = (start: number, end: number) => presence.interpolate({ inputRange: [0, 1], outputRange: [start, end] })
  // This motion doesn't fade, so it has to start a full screen height lower to be out of sight.
  // The others move by 12 at most and rely on the opacity.
  if (motion === 'up') return { transform: [{ translateY: from(screenHeight(), 0) }] }
  if (motion === 'down') return { opacity: presence, transform: [{ translateY: from(-12, 0) }] }
  if (motion === 'rise') return { opacity: presence, transform: [{ translateY: from(12, 0) }] }
  if (motion === 'grow') return { opacity: presence, transform: [{ scale: from(0.94, 1) }] }
  // Reached by 'fade' and by layers without `motion`, whose presence of 1 makes them opaque.
  return { opacity: presence }
}

const LayerView = observer(function LayerView({ layer, isTop }: { layer: Layer; isTop: boolean }) {
  const { motion, backdrop, cancelable, isPassive, isForemost } = layer.options
  const presence = usePresence(layer)
  // `isTop` is also true for passive layers, so the second argument has to rule them out, along
  // with layers that are leaving.
  const view = useFocusWithin(isTop, !isPassive && !layer.isLeaving)
  const beside = useWindowEdges()
  // If the layer isn't cancelable, a press does nothing here, but the backdrop still claims the
  // touch and keeps it from what lies below.
  const leave = () => void (cancelable && layer.close())
  return (
    <View
      ref={view}
      accessibilityViewIsModal={isTop && !isPassive}
      onAccessibilityEscape={leave} // iOS has no back key, and its reader finds nothing beside a menu
      importantForAccessibility={isTop ? 'auto' : 'no-hide-descendants'} // Android knows no modal views
      style={[styles.fill, { pointerEvents: layer.isLeaving ? 'none' : 'box-none' }, layer.isCovered && styles.covered]}
    >
      {!isPassive && (
        <Animated.View style={[styles.fill, beside, { opacity: presence, backgroundColor: backdrop }]}>
          <View onStartShouldSetResponder={() => true} onResponderRelease={leave} style={styles.backdrop} />
        </Animated.View>
      )}
      <Animated.View style={[styles.fill, styles.content, toStyle(presence, motion)]}>
        {/* a lock that can't be rendered stays locked */}
        <ErrorBoundary name="layer" onError={() => void (isForemost || layer.close({ atOnce: true }))}>
          {layer.getContent()}
        </ErrorBoundary>
      </Animated.View>
    </View>
  )
})

/**
 * The order matters: the navigator can be asked only once it is ready, and on the first screen
 * there is nothing to go back to.
 */
const goBack = () => void (navigationRef.isReady() && navigationRef.canGoBack() && navigationRef.goBack())

/** Wraps the whole app, and shows everything that opens above the screens: dialogs, sheets, menus and toasts. */
export const OverlayHost = observer(function OverlayHost({ children }: { children?: ReactNode }) {
  useEffect(() => listenToBackKey(goBack), [])
  const stack = stackLayers()
  // The last layer in the stack lies highest. With a sheet, a leaving dialog and a passive layer
  // on top, the sheet is chosen; if none qualifies, the app itself is in charge.
  const top = stack.findLast(({ options, isLeaving, isCovered }) => !options.isPassive && !isLeaving && !isCovered)
  const app = useFocusWithin(!top)
  return (
    <>
      <FocusRing />
      {children && (
        <View ref={app} importantForAccessibility={top ? 'no-hide-descendants' : 'auto'} style={styles.app}>
          {children}
        </View>
      )}
      {stack.map((layer) => (
        <LayerView key={layer.key} layer={layer} isTop={layer === top || !!layer.options.isPassive} />
      ))}
    </>
  )
})

const fill: ViewStyle = { position: 'absolute', top: 0, bottom: 0, start: 0, end: 0 }
/**
 * `covered` hides a layer but keeps it mounted, so its state survives. `content` spans the whole
 * layer and lies above the backdrop; 'box-none' lets presses beside the content through to it.
 */
const styles = StyleSheet.create({
  /** Pages slide within it. It doesn't clip dialogs, which dim the whole window. */
  app: { flex: 1, overflow: 'hidden' },
  fill,
  covered: { display: 'none' },
  content: { pointerEvents: 'box-none' },
  backdrop: { flex: 1 },
})
