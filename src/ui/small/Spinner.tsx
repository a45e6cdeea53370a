import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'

/** A ring in the app's colour: the toolkit's own differs between phones. */
export const Spinner = (props: ActivityIndicatorProps) => (
  <ActivityIndicator color={getThemeColor(useQXColorScheme()).highLightTextColor} {...props} />
)
