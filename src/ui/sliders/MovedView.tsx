import { type Ref, useCallback, useEffect, useState } from 'react'
import { Animated, type View, type ViewProps } from 'react-native'
import { followMoves } from './direct'

/** The position of a view. Once the view is mounted, it is kept on the phone's native thread. */
class ViewPosition {
  private at = { x: 0, y: 0 }
  private readonly value = new Animated.ValueXY()
  readonly style = { transform: this.value.getTranslateTransform() }

  readonly moveTo = (x: number, y: number): void => {
    this.at = { x, y }
    this.value.setValue(this.at)
  }
  /** Gives the position to the native thread. */
  readonly handOver = (): void =>
    Animated.timing(this.value, { toValue: this.at, duration: 0, useNativeDriver: true }).start()
}

/** A view that `moveView` moves without a commit of the whole page, as each other change from JavaScript would need. */
export function MovedView({ ref, style, ...props }: ViewProps & { ref?: Ref<View> }) {
  const [place] = useState(() => new ViewPosition())
  useEffect(() => place.handOver(), [place])
  const setView = useCallback(
    (view: View | null) => {
      if (view) followMoves(view, place.moveTo)
      if (typeof ref === 'function') ref(view)
      else if (ref) ref.current = view
    },
    [place, ref],
  )
  return <Animated.View {...props} ref={setView} style={[style, place.style]} />
}
