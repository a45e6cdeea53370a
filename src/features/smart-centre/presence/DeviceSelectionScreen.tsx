/*
 * Keeps the ticked ids in local state and hands the chosen devices to the callback in the route's
 * params, so nothing is stored from here.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Page } from '../../../ui/page/Page'
import { RoomTicks } from '../core/RoomTicks'
import { getOfferedDevices } from './rules'

/** Lets the user choose the devices that a rule of simulated presence turns on and off. */
export default observer(function DeviceSelectionScreen({ navigation, route }: ScreenProps<'DeviceSelectionScreen'>) {
  const { selected, onPressSave } = route.params
  const [ids, setIds] = useState<readonly string[]>(selected)
  const things = getOfferedDevices(selected)
  const toggleDevice = (id: string) => setIds(ids.includes(id) ? ids.filter((one) => one !== id) : [...ids, id])
  // The order doesn't count: unticking a in [a, b] and ticking it again gives [b, a], which is no
  // change. Swapping b for c keeps the length, so the ids are compared too.
  const isChanged = ids.length !== selected.length || ids.some((id) => !selected.includes(id))
  const save = () => {
    // The devices come in the order of the list, not of the ticks.
    onPressSave(things.filter(({ deviceid }) => ids.includes(deviceid)))
    return true
  }
  return (
    <Page
      navigation={navigation}
      title={I18n.t('SMART_CENTER_SIM_DEVICES')}
      draft={{ isChanged, save }}
      scrolls={false}
    >
      <RoomTicks things={things} ticked={new Set(ids)} onPress={toggleDevice} />
    </Page>
  )
})
