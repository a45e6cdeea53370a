import { observer } from 'mobx-react-lite'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size, VerticalSize } from '../../../../core/look/measures'
import type { ScreenProps } from '../../../../core/module'
import { hasRoute } from '../../../../core/registry'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { LifeBuoy, MessageSquare, Users } from '../../../../ui/icons'
import { QXText } from '../../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../../ui/touch/QXTouchableOpacity'
import { IconDisc, Page, useHeader } from '../layout'
import { openForum } from '../tab/forum'
import { openFeedback } from '../tab/openFunction'

/** Everywhere that a user gets help. */
export default observer(function UserCenterOrvaneSupportScreen({
  navigation,
}: ScreenProps<'UserCenterOrvaneSupportScreen'>) {
  useHeader(navigation, I18n.t('ORVANE_SUPPORT'))
  const styles = supportStyles.use()
  const block = (Icon: typeof LifeBuoy, title: TextKey, desc: TextKey, onPress: () => unknown) => (
    <QXTouchableOpacity accessibilityLabel={I18n.t(title)} onPress={() => void onPress()} style={styles.block}>
      <IconDisc Icon={Icon} />
      <QXText style={styles.title}>{I18n.t(title)}</QXText>
      <QXText style={styles.desc}>{I18n.t(desc)}</QXText>
    </QXTouchableOpacity>
  )
  return (
    <Page>
      {block(LifeBuoy, 'USER_FAQ', 'SUPPORT_HELP_DESC', () => openFeedback(navigation))}
      {hasRoute('NewFeedBackScreen') &&
        block(MessageSquare, 'SUPPORT_FEEDBACK', 'SUPPORT_FEEDBACK_DESC', () =>
          navigation.navigate('NewFeedBackScreen'),
        )}
      {!currentUserStore.appForumEnterHide &&
        block(Users, 'USER_CENTER_SCREEN_COMMUNITY_TITLE', 'SUPPORT_COMMUNITY_DESC', () => openForum(navigation))}
    </Page>
  )
})

const supportStyles = createStyles((colors) => ({
  block: {
    alignItems: 'center',
    gap: VerticalSize(10),
    padding: HorizontalSize(44),
    borderRadius: Size(32),
    backgroundColor: colors.itemBackgroundColor,
  },
  title: { width: HorizontalSize(500), fontSize: Size(34), fontWeight: '700', textAlign: 'center' },
  desc: { color: colors.descColor, fontSize: Size(28), lineHeight: Size(40), textAlign: 'center' },
}))
