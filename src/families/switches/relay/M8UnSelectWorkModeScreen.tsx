import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { HBKN_M8_PROTOCOL } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { isOwners } from '../../../things/settings/deviceRows'
import { Page, useHeader } from '../../../ui/page/Page'
import { EmptyState } from '../../../ui/small/EmptyState'
import { WorkModeEditor } from './WorkModeEditor'

/**
 * Says that the owner has to choose what is connected: with a motor, a wrong choice could give power to both of its
 * directions.
 */
function OwnerChooses({ navigation }: Pick<ScreenProps<'M8UnSelectWorkModeScreen'>, 'navigation'>) {
  useHeader(navigation, I18n.t('WORKING_MODE'))
  return (
    <Page>
      <EmptyState title={I18n.t('M8_OWNER_CHOOSES')} />
    </Page>
  )
}

/** Shown in place of a relay's page until its owner has chosen what is connected. */
export default observer(function M8UnSelectWorkModeScreen({
  navigation,
  route,
}: ScreenProps<'M8UnSelectWorkModeScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const isSet = stateOf(thing, HBKN_M8_PROTOCOL)?.INIT_SETTING === 1
  useEffect(() => {
    const openDevicePage = () => {
      if (isSet && navigation.isFocused())
        navigation.replace(thing.template.detailTemplate.name, DeviceHelper.getDetailParams(thing))
    }
    openDevicePage()
    return navigation.addListener('focus', openDevicePage)
  }, [isSet, thing, navigation])
  if (!isOwners(thing)) return <OwnerChooses navigation={navigation} />
  return <WorkModeEditor isFirst thing={thing} navigation={navigation} />
})
