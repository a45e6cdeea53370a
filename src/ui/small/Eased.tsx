import { Animated, type ViewProps } from 'react-native'
import { useEased } from './useFade'

export interface EasedProps extends ViewProps {
  opacity?: number
  /** Offset to the right, in points. */
  x?: number
}

const duration = 180

/** A view that slides and fades to new values of `x` and `opacity` by itself. */
export function Eased({ opacity = 1, x = 0, style, ...props }: EasedProps) {
  const moved = { opacity: useEased(opacity, duration), transform: [{ translateX: useEased(x, duration) }] }
  return <Animated.View {...props} style={[style, moved]} />
}
