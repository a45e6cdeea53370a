import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import type { ScreenProps } from '../../../core/module'
import { HBKN_M8_PROTOCOL } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { WorkModeEditor } from './WorkModeEditor'

/** Stands before the page of a relay until somebody has told it what it drives, on this phone or another. */
export default observer(function M8UnSelectWorkModeScreen({
  navigation,
  route,
}: ScreenProps<'M8UnSelectWorkModeScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const isSet = stateOf(thing, HBKN_M8_PROTOCOL)?.INIT_SETTING === 1
  useEffect(() => {
    const open = () => {
      if (isSet && navigation.isFocused())
        navigation.replace(thing.template.detailTemplate.name, DeviceHelper.getDetailParams(thing))
    }
    open()
    return navigation.addListener('focus', open)
  }, [isSet, thing, navigation])
  return <WorkModeEditor isFirst thing={thing} navigation={navigation} />
})
