import { StyleSheet, View, type ViewStyle } from 'react-native'
import type { EasedProps } from './Eased'

const styles = StyleSheet.create({
  eased: { transitionProperty: 'opacity, transform', transitionDuration: '180ms' } as ViewStyle,
})

/** Browsers move it themselves, and it costs them nothing until then. */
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
