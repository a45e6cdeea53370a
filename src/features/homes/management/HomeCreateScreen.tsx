import { useState } from 'react'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homepage } from '../../../things/model/homepage'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { ask, reload, toast } from './busy'
import { Card, Page, useHeader } from './layout'
import { RoomChips } from './RoomChips'

/** A name, and the rooms to begin with. */
export default function HomeCreateScreen({ navigation }: ScreenProps<'HomeCreateScreen'>) {
  const [name, setName] = useState('')
  const [rooms, setRooms] = useState<string[]>([])
  const save = async () => {
    if (!name.trim()) return toast('CONTENT_CANT_EMPTY')
    const home = { name: name.trim(), roomNameList: rooms }
    if (!(await ask(() => HomeHttp.httpCreateHome(home), 'operat_fail_retry'))) return
    await reload(homepage)
    navigation.goBack()
  }
  useHeader(navigation, I18n.t('HOME_CREATE'), I18n.t('SAVE'), save)
  return (
    <Page>
      <Card>
        <QXTextInput
          autoFocus
          accessibilityLabel={I18n.t('HOME_NAME')}
          placeholder={I18n.t('HOME_NAME')}
          maxLength={40}
          value={name}
          onChangeText={setName}
        />
      </Card>
      <RoomChips chosen={rooms} onChange={setRooms} />
    </Page>
  )
}
