import { useEffect, useMemo, useRef } from 'react'
import { Animated, type ViewStyle } from 'react-native'
import type { StripProps, StripView } from './stripProps'

/** The view with the rows of a wheel, which `useStrip` moves. */
export const MovedView = Animated.View as StripView

/**
 * Moves and fades the rows of a wheel with its position. The phone's native thread does that, as each change from
 * JavaScript would be a commit of the whole page.
 */
export function useStrip({ count, isRound, rowHeight, seen }: StripProps) {
  const position = useRef(new Animated.Value(0)).current
  const at = useRef(0)
  useEffect(() => {
    // from then on the value is kept on that thread
    Animated.timing(position, { toValue: at.current, duration: 0, useNativeDriver: true }).start()
  }, [position])

  const styles = useMemo(() => {
    const fade = (distance: Animated.WithAnimatedValue<number>) =>
      (distance as Animated.Value).interpolate({
        inputRange: [-seen, 0, seen],
        outputRange: [0, 1, 0],
        extrapolate: 'clamp',
      })
    const toStyle = (row: number) => {
      if (!isRound) return { opacity: fade(Animated.subtract(position, row)) }
      const distance = Animated.subtract(Animated.modulo(Animated.add(position, count / 2 - row), count), count / 2)
      const turns = Animated.subtract(Animated.subtract(position, distance), row) // whole rounds, in rows
      return { opacity: fade(distance), transform: [{ translateY: Animated.multiply(turns, rowHeight) }] }
    }
    return Array.from({ length: count }, (_, row) => toStyle(row) as unknown as ViewStyle)
  }, [position, count, isRound, rowHeight, seen])
  const strip = useMemo(
    () => ({ transform: [{ translateY: Animated.multiply(position, -rowHeight) }] }) as unknown as ViewStyle,
    [position, rowHeight],
  )
  return {
    show(next: number): void {
      at.current = next
      position.setValue(next)
    },
    strip: { style: strip },
    row: (place: number) => ({ style: styles[place] }),
  }
}
