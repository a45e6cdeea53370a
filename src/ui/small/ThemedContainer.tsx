import { View, type ViewProps } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'

/** The body of a screen, on the scheme's background unless `withoutTheme` lets the parent's show. */
export function ThemedContainer({ style, withoutTheme = false, ...props }: ViewProps & { withoutTheme?: boolean }) {
  const backgroundColor = getThemeColor(useQXColorScheme()).appBackgroundColor
  return <View {...props} style={[{ flex: 1 }, !withoutTheme && { backgroundColor }, style]} />
}
