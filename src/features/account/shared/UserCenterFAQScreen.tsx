import { ScrollView, View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { ThemedContainer } from '../../../ui/small/ThemedContainer'
import { QXText } from '../../../ui/text/QXText'
import { DEVICE_SETTING_IMAGE } from '../../../ui/touch/DEVICE_SETTING_IMAGE'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'

/** The questions of the content service, by subject. */
export interface FAQContent {
  qa: { questionTypeKey: string; questionType: string; question: { title: string; link: string }[] }[]
}

/** Questions that others have had. */
export default function UserCenterFAQScreen({ navigation, route }: ScreenProps<'UserCenterFAQScreen'>) {
  const styles = faqStyles.use()
  const open = ({ title, link: uri }: { title: string; link: string }) =>
    navigation.navigate('SystemBrowserScreen', { webUrl: { uri }, title })
  return (
    <ThemedContainer>
      <ScrollView contentContainerStyle={styles.content}>
        {route.params.faqCMS.qa.map(({ questionTypeKey, questionType, question }) => (
          <View key={questionTypeKey}>
            <QXText accessibilityRole="header" style={styles.subject}>
              {questionType}
            </QXText>
            <View style={styles.card}>
              {question.map((entry, index) => (
                <QXTouchableItem
                  key={entry.link}
                  name={entry.title}
                  rightImage={DEVICE_SETTING_IMAGE.ITEM_ARROW}
                  rightImageProps={{ needRTL: true }}
                  wrapViewStyle={index > 0 && styles.line}
                  onPress={() => open(entry)}
                />
              ))}
            </View>
          </View>
        ))}
      </ScrollView>
    </ThemedContainer>
  )
}
UserCenterFAQScreen.navigationOptions = ({ route }: ScreenProps<'UserCenterFAQScreen'>) =>
  QXHeader.QXNavigationHeaderWithoutRightComponent({ centerText: route.params.title })

const faqStyles = createStyles((colors) => ({
  content: { gap: VerticalSize(36), padding: HorizontalSize(28) },
  subject: {
    marginBottom: VerticalSize(16),
    marginHorizontal: HorizontalSize(8),
    color: colors.descColor,
    fontSize: Size(28),
  },
  card: { overflow: 'hidden', borderRadius: Size(28), backgroundColor: colors.itemBackgroundColor },
  line: { borderTopWidth: 1, borderTopColor: colors.separatorColor },
}))
