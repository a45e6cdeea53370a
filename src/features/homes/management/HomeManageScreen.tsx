import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { type Home, homeStore, ownHome } from '../../../things/model/HomeStore'
import { ChevronRight, House, Users } from '../../../ui/icons'
import { QXTouchableItem } from '../../../ui/touch/QXTouchableItem'
import { Card, Page, useHeader, WideButton } from './layout'

/** All homes of the user: the own ones, and those that others share. */
export default observer(function HomeManageScreen({ navigation }: ScreenProps<'HomeManageScreen'>) {
  useHeader(navigation, I18n.t('HOME_MANAGE'))
  const open = (home: Home) => {
    homeStore.tmpHome = home
    navigation.push('HomeEditScreen')
  }
  const row = (home: Home) => (
    <QXTouchableItem
      key={home.id}
      leftImage={home.familyType === ownHome ? House : Users}
      name={home.name}
      value={home.id === homeStore.currentHome.id ? I18n.t('HOME_CURRENT') : undefined}
      rightImage={ChevronRight}
      rightImageProps={{ needRTL: true }}
      onPress={() => open(home)}
    />
  )
  const shared = homeStore.homeList.filter(({ familyType }) => familyType !== ownHome)
  return (
    <Page bottom={<WideButton name={I18n.t('HOME_CREATE')} onPress={() => navigation.push('HomeCreateScreen')} />}>
      <Card title={I18n.t('HOME_OWN_HOMES')}>{homeStore.ownHomeList.map(row)}</Card>
      <Card title={I18n.t('HOME_SHARED_HOMES')}>{shared.map(row)}</Card>
    </Page>
  )
})
