import { View } from 'react-native'
import { I18n } from '../../../core/texts/I18n'
import { Spinner } from '../../../ui/small/Spinner'

/** Shown until the support desk has answered. */
export const Waiting = () => (
  <View style={{ flexGrow: 1, justifyContent: 'center', minHeight: 200 }}>
    <Spinner accessibilityLabel={I18n.t('LOADING')} />
  </View>
)
