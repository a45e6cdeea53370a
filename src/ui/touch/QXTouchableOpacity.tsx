import { TouchableOpacity, type TouchableOpacityProps } from 'react-native'

export function QXTouchableOpacity({
  timeOutInterval: _,
  ...props
}: TouchableOpacityProps & { timeOutInterval?: number }) {
  return <TouchableOpacity accessibilityRole="button" {...props} />
}
