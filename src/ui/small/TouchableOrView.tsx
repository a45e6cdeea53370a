import { View, type ViewProps } from 'react-native'
import { QXTouchableOpacity, type QXTouchableOpacityProps } from '../touch/QXTouchableOpacity'

/** A touchable when a press does something, else a plain view that neither fades nor takes the focus. */
export const TouchableOrView = (props: QXTouchableOpacityProps) =>
  props.onPress ? <QXTouchableOpacity {...props} /> : <View {...(props as ViewProps)} />
