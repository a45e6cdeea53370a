import { awaitChange } from '../../../things/changes/awaitChange'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toast } from '../../../ui/toasts/ToastUtil'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { getChannel, getLabel } from './records'

const maxNameLength = 30

/** Edits the names of a remote and its keys. */
export default function ModifyRemoteNameScreen({ navigation, route }: ScreenProps<'ModifyRemoteNameScreen'>) {
  const { item, onUserInputChange } = route.params
  const [name, setName] = useState(item.name)
  const [labels, setLabels] = useState(() => item.buttonName.map(getLabel))
  const isChanged = name !== item.name || labels.some((label, place) => label !== getLabel(item.buttonName[place]!))
  const save = async () => {
    if (!name.trim() || labels.some((label) => !label.trim())) return toast('CONTENT_CANT_EMPTY')
    const buttonName = item.buttonName.map((button, place) => ({ [getChannel(button)]: labels[place]!.trim() }))
    return awaitChange(onUserInputChange({ ...item, name: name.trim(), buttonName }))
  }
  const changeLabel = (place: number, label: string) =>
    setLabels(labels.map((one, index) => (index === place ? label : one)))
  return (
    <Page navigation={navigation} title={I18n.t('CHANGE_NAME')} draft={{ isChanged, save }}>
      <Group title={I18n.t('RF_BRIDGE_REMOTE_NAME')}>
        <QXTextInput
          accessibilityLabel={I18n.t('NAME')}
          maxLength={maxNameLength}
          value={name}
          onChangeText={setName}
        />
      </Group>
      <Group title={I18n.t('RF_KEYS')}>
        {labels.map((label, place) => (
          <QXTextInput
            key={getChannel(item.buttonName[place]!)}
            accessibilityLabel={I18n.t('BUTTON_NUMBER', { number: place + 1 })}
            maxLength={maxNameLength}
            value={label}
            onChangeText={(next) => changeLabel(place, next)}
          />
        ))}
      </Group>
    </Page>
  )
}
