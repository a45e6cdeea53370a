import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'

interface Props {
  style?: StyleProp<ViewStyle>
}

function Separator({ style }: Props) {
  const { borderColor } = getThemeColor(useQXColorScheme())
  return <View style={[styles.line, style, { borderColor }]} />
}

/** The line between two rows of a list, as long as their texts. */
export const getListSeparator = (props: Props = {}) => <Separator {...props} />

const styles = StyleSheet.create({
  line: { marginStart: 15, flexDirection: 'row', borderBottomWidth: StyleSheet.hairlineWidth },
})
