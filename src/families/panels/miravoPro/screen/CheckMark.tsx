import { type StyleProp, View, type ViewStyle } from 'react-native'
import { HorizontalSize } from '../../../../core/look/measures'
import { TickCircle } from '../../../../ui/touch/marks'

/** A tick on a picture: whether it is chosen. */
export const CheckMark = ({ value = false, style }: { value?: boolean; style?: StyleProp<ViewStyle> }) => (
  <View style={style}>
    <TickCircle size={HorizontalSize(44)} on={value} />
  </View>
)
