/*
 * Edits which of the home's devices are left out, through a draft of the hidden entries that is
 * written only when the page saves. The list on screen is the opposite of the draft: a tick means
 * that a device isn't hidden.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import { toggleEntry } from '../../../things/changes/mergeEdits'
import { Page } from '../../../ui/page/Page'
import { hiddenDevicesOfHome } from '../core/homeRecord'
import { RoomTicks } from '../core/RoomTicks'
import { saveAndTell } from '../core/saveAndTell'
import { smartCenterStore } from '../core/smartCenterStore'
import { useCloseWithHome } from '../core/useCloseWithHome'

/** Lets the user choose the devices that "Still on" lists, and that "Turn all off" switches off. */
export default observer(function SetDeviceOperationListScreen({
  navigation,
}: ScreenProps<'SetDeviceOperationListScreen'>) {
  useCloseWithHome(navigation)
  const draft = useDraft(hiddenDevicesOfHome)
  const hidden = draft.value
  const things = smartCenterStore.operableDevices
  const hiddenIds = new Set(hidden.map(({ id }) => id))
  // With operable devices a, b and c and hidden entries for b and x, this gives a and c. The entry
  // for x adds no tick, as x isn't among the operable devices.
  const shown = new Set(things.map(({ deviceid }) => deviceid).filter((id) => !hiddenIds.has(id)))
  const toggleDevice = (id: string) => draft.edit(toggleEntry(hidden, { id }, hiddenDevicesOfHome().getKnown()))
  const title = I18n.t('SMART_CENTER_CHOOSE_DEVICES')
  return (
    <Page navigation={navigation} title={title} draft={draft} save={() => saveAndTell(draft)} scrolls={false}>
      <RoomTicks things={things} ticked={shown} onPress={toggleDevice} />
    </Page>
  )
})
