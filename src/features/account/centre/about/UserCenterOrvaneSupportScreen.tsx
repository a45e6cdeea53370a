import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../../core/module'
import { hasRoute } from '../../../../core/registry'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import { LifeBuoy, MessageSquare, Users } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { useHelpRows } from '../../shared/useHelpRows'
import { openForum } from '../tab/forum'
import { openFeedback } from '../tab/openFunction'

/** Everywhere that a user gets help. */
export default observer(function UserCenterOrvaneSupportScreen({
  navigation,
}: ScreenProps<'UserCenterOrvaneSupportScreen'>) {
  useHeader(navigation, I18n.t('ORVANE_SUPPORT'))
  const helpRows = useHelpRows('support', navigation)
  const row = (icon: typeof LifeBuoy, name: TextKey, desc: TextKey, onPress: () => unknown) => (
    <Row icon={icon} name={I18n.t(name)} description={I18n.t(desc)} onPress={() => void onPress()} />
  )
  return (
    <Page>
      <Group>
        {row(LifeBuoy, 'USER_FAQ', 'SUPPORT_HELP_DESC', () => openFeedback(navigation))}
        {hasRoute('NewFeedBackScreen') &&
          row(MessageSquare, 'SUPPORT_FEEDBACK', 'SUPPORT_FEEDBACK_DESC', () =>
            navigation.navigate('NewFeedBackScreen'),
          )}
        {helpRows}
        {!currentUserStore.appForumEnterHide &&
          row(Users, 'USER_CENTER_SCREEN_COMMUNITY_TITLE', 'SUPPORT_COMMUNITY_DESC', () => openForum(navigation))}
      </Group>
    </Page>
  )
})
