import { View, type ViewProps } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'

/** The body of a screen, with the background of the colour scheme. With `withoutTheme` it is transparent. */
export function ThemedContainer({ style, withoutTheme = false, ...props }: ViewProps & { withoutTheme?: boolean }) {
  const backgroundColor = getThemeColor(useQXColorScheme()).appBackgroundColor
  return <View {...props} style={[{ flex: 1 }, !withoutTheme && { backgroundColor }, style]} />
}
