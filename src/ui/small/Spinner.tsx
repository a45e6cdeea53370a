import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'

/** Shows that something is loading, in the colour of the app. The default colour differs between phones. */
export const Spinner = (props: ActivityIndicatorProps) => (
  <ActivityIndicator color={getThemeColor(useQXColorScheme()).highLightTextColor} {...props} />
)
