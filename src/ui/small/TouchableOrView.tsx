import { View, type ViewProps } from 'react-native'
import { QXTouchableOpacity, type QXTouchableOpacityProps } from '../touch/QXTouchableOpacity'

/** A button if there is `onPress`, else a plain view. */
export const TouchableOrView = (props: QXTouchableOpacityProps) =>
  props.onPress ? <QXTouchableOpacity {...props} /> : <View {...(props as ViewProps)} />
