/*
 * Lists the homes in two groups, own and shared, and marks the open one. It reads `homeStore`
 * while rendering, so the MobX observer draws it again when the homes or the current home change.
 * A press passes just the id on, and the edit screen finds the home by it.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useFresh } from '../../../things/changes/useFresh'
import { readHomes } from '../../../things/model/homepage'
import { type Home, homeStore, nameHome, ownHome } from '../../../things/model/HomeStore'
import { House, Users } from '../../../ui/icons'
import { AddButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'

/** All homes of the user: the own ones, and those that others share. */
export default observer(function HomeManageScreen({ navigation }: ScreenProps<'HomeManageScreen'>) {
  useHeader(navigation, I18n.t('HOME_MANAGE'))
  useFresh(readHomes)
  const renderHome = (home: Home) => (
    <Row
      key={home.id}
      icon={home.familyType === ownHome ? House : Users}
      name={nameHome(home)}
      value={home.id === homeStore.currentHome.id ? I18n.t('HOME_CURRENT') : undefined}
      onPress={() => navigation.push('HomeEditScreen', { homeId: home.id })}
    />
  )
  // Whatever isn't of the type `ownHome` counts as shared. `renderHome` makes the same comparison
  // for the icon, so the rows of this group show `Users`.
  const shared = homeStore.homeList.filter(({ familyType }) => familyType !== ownHome)
  return (
    <Page bottom={<AddButton name={I18n.t('HOME_CREATE')} onPress={() => navigation.push('HomeCreateScreen')} />}>
      <Group title={I18n.t('HOME_OWN_HOMES')}>{homeStore.ownHomeList.map(renderHome)}</Group>
      <Group title={I18n.t('HOME_SHARED_HOMES')}>{shared.map(renderHome)}</Group>
    </Page>
  )
})
