/*
 * Draws one row that names the home by which the device list is filtered, and opens a sheet to
 * pick another. The choice goes back to DeviceShareStore, from which ShareDevicesScreen reads the
 * filtered list.
 */
import { observer } from 'mobx-react-lite'
import { I18n } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { House } from '../../../ui/icons'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { allHomes, DeviceShareStore } from './DeviceShareStore'

/** Chooses the home whose devices are listed, or all homes. Hidden for users with a single home. */
export const HomeFilter = observer(function HomeFilter() {
  const homes = homeStore.ownHomeList
  if (homes.length < 2) return null
  const choices = [{ id: allHomes, name: I18n.t('SHARE_ALL_HOMES') }, ...homes.map(({ id, name }) => ({ id, name }))]
  // If the stored id matches none of the homes, the row shows the first choice, "all homes", which
  // is put in above and so can't be missing.
  const current = choices.find(({ id }) => id === DeviceShareStore.homeId) ?? choices[0]!
  const choose = async () => {
    const id = await chooseInSheet({ title: I18n.t('FEEDBACK_SUBOPTION_12'), choices, picked: current.id })
    if (id !== undefined) DeviceShareStore.chooseHome(id)
  }
  return (
    <Group>
      <Row icon={House} name={current.name} onPress={() => void choose()} />
    </Group>
  )
})
