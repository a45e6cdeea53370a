import { View } from 'react-native'
import { I18n } from '../../../core/texts/I18n'
import { Spinner } from '../../../ui/small/Spinner'

/** In place of what the desk hasn't told yet. */
export const Waiting = () => (
  <View style={{ flexGrow: 1, justifyContent: 'center', minHeight: 200 }}>
    <Spinner accessibilityLabel={I18n.t('LOADING')} />
  </View>
)
