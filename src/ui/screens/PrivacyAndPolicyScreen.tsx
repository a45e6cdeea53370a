/*
 * Fills a themed page with one scrolling text that can be selected. Both the text and the title
 * come from the route's params, so the page loads nothing itself.
 */
import { ScrollView } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import { typeStyle } from '../../core/look/type'
import type { ScreenProps } from '../../core/module'
import { QXHeader } from '../headers/QXHeader'
import { ThemedContainer } from '../small/ThemedContainer'
import { QXText } from '../text/QXText'

type Props = ScreenProps<'PrivacyAndPolicyScreen'>

/** Shows a long text, such as the privacy policy, under its title. */
export default function PrivacyAndPolicyScreen({ route }: Props) {
  const styles = pageStyles.use()
  return (
    <ThemedContainer>
      <ScrollView contentContainerStyle={styles.content}>
        <QXText selectable style={styles.text}>
          {route.params.contentText}
        </QXText>
      </ScrollView>
    </ThemedContainer>
  )
}
// Sits on the component because the header is made outside its render; the title is therefore read
// from `route`, not from the component's props.
PrivacyAndPolicyScreen.navigationOptions = ({ route }: Props) =>
  QXHeader.QXNavigationHeaderWithoutRightComponent({ centerText: route.params.title })

/**
 * This padding scrolls along with the text, so the last lines can be moved well above the bottom
 * edge.
 */
const pageStyles = createStyles(() => ({
  content: { paddingHorizontal: HorizontalSize(30), paddingTop: VerticalSize(20), paddingBottom: VerticalSize(100) },
  text: { ...typeStyle('body') },
}))
