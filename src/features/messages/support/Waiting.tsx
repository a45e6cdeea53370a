import { ActivityIndicator, View } from 'react-native'
import { getThemeColor, useQXColorScheme } from '../../../core/look/ColorSchemeUtil'
import { I18n } from '../../../core/texts/I18n'

/** In place of what the desk hasn't told yet. */
export const Waiting = () => (
  <View style={{ flexGrow: 1, justifyContent: 'center', minHeight: 200 }}>
    <ActivityIndicator
      accessibilityLabel={I18n.t('LOADING')}
      color={getThemeColor(useQXColorScheme()).highLightTextColor}
    />
  </View>
)
