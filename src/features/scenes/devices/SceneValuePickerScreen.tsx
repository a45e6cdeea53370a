import { useRef } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { DeviceTemplateRegistry } from '../../../things/templates/DeviceTemplateRegistry'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Scrollpicker } from '../../../ui/pickers/Scrollpicker'

/** One value of a device's operation, from a list of its type. */
export default function SceneValuePickerScreen({ navigation, route }: ScreenProps<'SceneValuePickerScreen'>) {
  const { title, list, value, uiid, type, onPressSave } = route.params
  const start = value[0] ?? 0
  const chosen = useRef(start)
  const save = () => {
    const template = DeviceTemplateRegistry.findDeviceTemplateByUiid(uiid) || undefined
    onPressSave(template?.sceneTemplate?.getKeyAndValue?.(type).list[chosen.current])
    navigation.pop()
  }
  useHeader(navigation, title, I18n.t('SAVE'), save)
  return (
    <Page>
      <Group>
        <Scrollpicker list={list} value={start} onChange={(_column, row) => void (chosen.current = row)} />
      </Group>
    </Page>
  )
}
