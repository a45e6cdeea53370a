import { Text, type TextProps } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'
import { Size } from '../../core/look/measures'
import { followLanguage } from './followLanguage'

/** A text in the scheme's colour and the body size unless its style says otherwise. */
export function QXText({ style, ...props }: TextProps) {
  const colors = getThemeColor(useQXColorScheme())
  const order = followLanguage(props.children, style)
  return <Text {...props} style={[{ color: colors.textColor, fontSize: Size(32) }, style, order]} />
}
