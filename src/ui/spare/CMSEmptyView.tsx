import { View } from 'react-native'
import { HorizontalSize } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { Vignette } from '../drawings/Vignette'

/** Shown in place of a text or picture that the content service doesn't have. */
export const CMSEmptyView = () => (
  <View
    accessible
    accessibilityRole="image"
    accessibilityLabel={I18n.t('CONTENT_MISSING')}
    style={{ flex: 1, alignItems: 'center', justifyContent: 'center' }}
  >
    <Vignette name="nothingFound" size={HorizontalSize(360)} />
  </View>
)
