import { type ReactNode, useLayoutEffect, useState } from 'react'
import { Animated, type StyleProp, type ViewStyle } from 'react-native'
import { I18n } from '../../../core/texts/I18n'
import { nativeDriver } from '../../../ui/small/nativeDriver'

const duration = 200

/** Where everything stood before the last change of the list. */
export class Places {
  private before = new Map<string, number>()
  private now = new Map<string, number>()
  private changedAt = 0

  take(ids: readonly string[]): void {
    if (ids.length === this.now.size && ids.every((id, index) => this.now.get(id) === index)) return
    this.before = this.now
    this.now = new Map(ids.map((id, index) => [id, index]))
    this.changedAt = Date.now()
  }
  /** Nothing when the list hasn't just changed: what scrolls into view doesn't move by itself. */
  findChange(id: string): { from?: number } | undefined {
    const isFresh = this.before.size > 0 && Date.now() - this.changedAt < duration
    return isFresh ? { from: this.before.get(id) } : undefined
  }
}

interface Props {
  id: string
  index: number
  columns: number
  places: Places
  style?: StyleProp<ViewStyle>
  children: ReactNode
}

/** In the browser rows are cut at their edges, so that only the last bit of the way can be shown. */
const lastBit = 14

/** One thing of a list: after a change it settles in its new place from the side where it was, or appears softly. */
export function Moving({ id, index, columns, places, style, children }: Props) {
  const [{ x, y, opacity }] = useState(() => ({
    x: new Animated.Value(0),
    y: new Animated.Value(0),
    opacity: new Animated.Value(1),
  }))
  useLayoutEffect(() => {
    const change = places.findChange(id)
    if (!change || change.from === index) return
    const { from = index } = change
    const side = Math.sign((from % columns) - (index % columns)) * (I18n.isRTL() ? -1 : 1)
    x.setValue(side * lastBit)
    y.setValue(Math.sign(Math.floor(from / columns) - Math.floor(index / columns)) * lastBit)
    opacity.setValue(0)
    const go = (value: Animated.Value, toValue: number) =>
      Animated.timing(value, { toValue, duration, useNativeDriver: nativeDriver })
    Animated.parallel([go(x, 0), go(y, 0), go(opacity, 1)]).start()
  }, [id, index, columns, places, x, y, opacity])
  return (
    <Animated.View style={[style, { opacity, transform: [{ translateX: x }, { translateY: y }] }]}>
      {children}
    </Animated.View>
  )
}
