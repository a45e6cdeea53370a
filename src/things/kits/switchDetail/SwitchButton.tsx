import { useRef } from 'react'
import { Animated, type StyleProp, type ViewStyle } from 'react-native'
import { nativeDriver } from '../../../ui/small/nativeDriver'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import type { Picture } from '../../templates/template'

const usualGuard = 500

interface Props {
  picture: Picture
  /** Width in points. */
  size: number
  label: string
  /** Absent for devices that don't say how they stand. */
  isOn?: boolean
  /** Presses that come closer together are taken for one. */
  toggleTimeout?: number
  style?: StyleProp<ViewStyle>
  onPress(): void
}

/** A switch as large as a real one. It gives way under the finger. */
export function SwitchButton({ picture: Drawn, size, label, isOn, toggleTimeout = usualGuard, ...props }: Props) {
  const scale = useRef(new Animated.Value(1)).current
  const press = (toValue: number) =>
    Animated.spring(scale, { toValue, speed: 40, bounciness: 6, useNativeDriver: nativeDriver }).start()
  return (
    <QXTouchableOpacity
      accessibilityRole={isOn === undefined ? 'button' : 'switch'}
      accessibilityLabel={label}
      aria-checked={isOn}
      activeOpacity={1}
      timeOutInterval={toggleTimeout}
      onPressIn={() => press(0.96)}
      onPressOut={() => press(1)}
      {...props}
    >
      <Animated.View style={{ transform: [{ scale }] }}>
        <Drawn size={size} />
      </Animated.View>
    </QXTouchableOpacity>
  )
}
