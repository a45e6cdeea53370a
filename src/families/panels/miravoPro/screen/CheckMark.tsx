import { type StyleProp, View, type ViewStyle } from 'react-native'
import { HorizontalSize } from '../../../../core/look/measures'
import { TickCircle } from '../../../../ui/touch/marks'

/** Whether something is chosen, on a picture of it. */
export const CheckMark = ({ value = false, style }: { value?: boolean; style?: StyleProp<ViewStyle> }) => (
  <View style={style}>
    <TickCircle size={HorizontalSize(44)} on={value} />
  </View>
)
