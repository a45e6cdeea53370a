/*
 * Lets the user scroll to a row of a list and hands the matching entry to onPressSave. The picker
 * works with row numbers throughout; only on saving is the number turned into a value, taken from
 * the device type's own list if it has one and otherwise from the list shown.
 */
import { useRef } from 'react'
import type { ScreenProps } from '../../../core/module'
import { DeviceTemplateRegistry } from '../../../things/templates/DeviceTemplateRegistry'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Scrollpicker } from '../../../ui/pickers/Scrollpicker'

/** Chooses a value for a device's operation from a list. */
export default function SceneValuePickerScreen({ navigation, route }: ScreenProps<'SceneValuePickerScreen'>) {
  const { title, list, value, uiid, type, onPressSave } = route.params
  const start = value[0] ?? 0
  // A ref is enough, as nothing on the page depends on the row while the user scrolls; save reads
  // it at the end.
  const chosen = useRef(start)
  const save = () => {
    const template = DeviceTemplateRegistry.findDeviceTemplateByUiid(uiid) || undefined
    // The row number is used as an index into this list, so it must have the same order as the
    // `list` that was shown.
    const entries = template?.sceneTemplate?.getKeyAndValue?.(type).list ?? list // types without values of their own
    onPressSave(entries[chosen.current])
    return true
  }
  return (
    <Page navigation={navigation} title={title} save={save}>
      <Group>
        <Scrollpicker list={list} value={start} onChange={(_column, row) => void (chosen.current = row)} />
      </Group>
    </Page>
  )
}
