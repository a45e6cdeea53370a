import { QXHeader } from '../headers/QXHeader'
import { CMSEmptyView } from '../small/CMSEmptyView'
import { ThemedContainer } from '../small/ThemedContainer'

/** Opens in place of content that the service doesn't have. */
export default function DefaultCMSEmptyScreen() {
  return (
    <ThemedContainer>
      <CMSEmptyView />
    </ThemedContainer>
  )
}
DefaultCMSEmptyScreen.navigationOptions = () => QXHeader.QXNavigationHeaderWithoutRightComponent({})
