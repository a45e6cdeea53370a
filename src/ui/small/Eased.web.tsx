import { StyleSheet, View, type ViewStyle } from 'react-native'
import type { EasedProps } from './Eased'

const styles = StyleSheet.create({
  eased: { transitionProperty: 'opacity, transform', transitionDuration: '180ms' } as ViewStyle,
})

/** A view that slides and fades to new values of `x` and `opacity`. Browsers animate it themselves. */
export const Eased = ({ opacity, x, style, ...props }: EasedProps) => (
  <View
    {...props}
    style={[
      style,
      styles.eased,
      opacity !== undefined && { opacity },
      x !== undefined && { transform: [{ translateX: x }] },
    ]}
  />
)
