import { ActivityIndicator, type ActivityIndicatorProps } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../core/look/ColorSchemeUtil'

/** The toolkit's own colour is another one on each system. */
export const Spinner = (props: ActivityIndicatorProps) => (
  <ActivityIndicator color={getThemeColor(useQXColorScheme()).highLightTextColor} {...props} />
)
