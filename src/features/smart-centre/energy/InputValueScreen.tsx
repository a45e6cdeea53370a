import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { NumberRow } from '../../../things/kits/readings/NumberField'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'

/** Lets the user type an amount in kWh. An empty field means none. */
export default function InputValueScreen({ navigation, route }: ScreenProps<'InputValueScreen'>) {
  const { title, value: before, onSubmit } = route.params
  const [value, setValue] = useState(before)
  const save = () => {
    onSubmit(value || undefined) // a limit of 0 would warn at once
    return true
  }
  return (
    <Page navigation={navigation} title={title} draft={{ isChanged: value !== before, save }}>
      <Group note={I18n.t('DEVICE_CONSUMPTION_WARN_NOTE')}>
        <NumberRow label={title} unit="kWh" value={value} onChange={setValue} />
      </Group>
    </Page>
  )
}
