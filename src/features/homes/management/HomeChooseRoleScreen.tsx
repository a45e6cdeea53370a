/*
 * Offers two kinds of invitation and passes the choice on to `ShareHomeScreen` through `date`: a
 * member's is undefined, a guest's is a time one week ahead.
 */
import { I18n } from '../../../core/texts/I18n'
import { now } from '../../../core/util/now'
import { Clock, Users } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { homeScreen } from '../shared/homeScreen'

/**
 * In milliseconds: 7 × 86,400,000 = 604,800,000.
 */
const week = 7 * 86_400_000

/** Asks whom to invite: a member, or a guest who stays for a limited time. */
export default homeScreen<'HomeChooseRoleScreen'>(function HomeChooseRoleScreen({ navigation, home }) {
  useHeader(navigation, I18n.t('INVITE_HOME_MEMBER'))
  // The guest row works out its date when it is pressed, not when the page renders, so the week
  // doesn't shrink while the page stays open.
  const invite = (date?: number) => navigation.push('ShareHomeScreen', { homeId: home.id, date })
  return (
    <Page>
      <Group>
        <Row
          icon={Users}
          name={I18n.t('MEMBER_FOR_SHARE')}
          description={I18n.t('HOME_MEMBER_DESC')}
          onPress={() => invite()}
        />
        <Row
          icon={Clock}
          name={I18n.t('GUEST_FOR_SHARE')}
          description={I18n.t('HOME_GUEST_DESC')}
          onPress={() => invite(now() + week)}
        />
      </Group>
    </Page>
  )
})
