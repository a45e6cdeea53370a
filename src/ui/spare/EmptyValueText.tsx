import type { StyleProp, TextStyle } from 'react-native'
import { QXText } from '../text/QXText'

/** “--”, for a value that isn't known. */
export const EmptyValueText = ({ style }: { style?: StyleProp<TextStyle> }) => <QXText style={style}>--</QXText>
