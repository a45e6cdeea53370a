/*
 * Shows the feedback entry, if the app has that screen, above the help rows that a shared hook
 * builds for 'support'. As an observer, it draws again when store values that it reads while
 * drawing change.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../../core/module'
import { hasRoute } from '../../../../core/registry'
import { I18n } from '../../../../core/texts/I18n'
import { MessageSquare } from '../../../../ui/icons'
import { Group } from '../../../../ui/page/Group'
import { Page, useHeader } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { useHelpRows } from '../../shared/useHelpRows'

/** Everywhere that a user gets help. */
export default observer(function UserCenterOrvaneSupportScreen({
  navigation,
}: ScreenProps<'UserCenterOrvaneSupportScreen'>) {
  useHeader(navigation, I18n.t('ORVANE_SUPPORT'))
  // A hook, so it has to run on each render and can't move behind a condition.
  const helpRows = useHelpRows('support', navigation)
  // The feedback row depends on the registry, because navigating to a route that isn't registered
  // would lead nowhere.
  return (
    <Page>
      <Group>
        {hasRoute('NewFeedBackScreen') && (
          <Row
            icon={MessageSquare}
            name={I18n.t('SUPPORT_FEEDBACK')}
            description={I18n.t('SUPPORT_FEEDBACK_DESC')}
            onPress={() => navigation.navigate('NewFeedBackScreen')}
          />
        )}
        {helpRows}
      </Group>
    </Page>
  )
})
