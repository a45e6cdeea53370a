import type { ScreenProps } from '../../core/module'
import { QXHeader } from '../headers/QXHeader'
import { ErrorState } from '../small/EmptyState'
import { ThemedContainer } from '../small/ThemedContainer'

/** Opens when online content couldn't be loaded. "Try again" closes the page and loads it again. */
export default function DefaultCMSEmptyScreen({ navigation, route }: ScreenProps<'DefaultCMSEmptyScreen'>) {
  const tryAgain = () => {
    if (!navigation.isFocused()) return // a second press, while the page closes
    navigation.goBack()
    route.params.load()
  }
  return (
    <ThemedContainer>
      <ErrorState onRetry={tryAgain} />
    </ThemedContainer>
  )
}
DefaultCMSEmptyScreen.navigationOptions = () => QXHeader.QXNavigationHeaderWithoutRightComponent({})
