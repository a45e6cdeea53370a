import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ChevronRight, Clock, Users } from '../../../ui/icons'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { Card, Page, useHeader } from './layout'

const week = 7 * 86_400_000

/** Members stay, guests stay for a while. */
export default function HomeChooseRoleScreen({ navigation }: ScreenProps<'HomeChooseRoleScreen'>) {
  useHeader(navigation, I18n.t('INVITE_HOME_MEMBER'))
  const arrow = { rightImage: ChevronRight, rightImageProps: { needRTL: true } }
  return (
    <Page>
      <Card>
        <QXTouchableItem
          leftImage={Users}
          name={I18n.t('MEMBER_FOR_SHARE')}
          description={I18n.t('HOME_MEMBER_DESC')}
          {...arrow}
          onPress={() => navigation.push('ShareHomeScreen')}
        />
        <QXTouchableItem
          leftImage={Clock}
          name={I18n.t('GUEST_FOR_SHARE')}
          description={I18n.t('HOME_GUEST_DESC')}
          {...arrow}
          onPress={() => navigation.push('ShareHomeScreen', { date: Date.now() + week })}
        />
      </Card>
    </Page>
  )
}
