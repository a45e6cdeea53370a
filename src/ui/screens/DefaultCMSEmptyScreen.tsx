import { QXHeader } from '../headers/QXHeader'
import { CMSEmptyView } from '../small/CMSEmptyView'
import { ThemedContainer } from '../small/ThemedContainer'

/** The page that opens when the content service doesn't have the content that was asked for. */
export default function DefaultCMSEmptyScreen() {
  return (
    <ThemedContainer>
      <CMSEmptyView />
    </ThemedContainer>
  )
}
DefaultCMSEmptyScreen.navigationOptions = () => QXHeader.QXNavigationHeaderWithoutRightComponent({})
