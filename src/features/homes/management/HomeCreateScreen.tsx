import { useState } from 'react'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homepage } from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import { MainButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ask, toast } from '../shared/ask'
import { longestName } from '../shared/homes'
import { RoomChips } from './RoomChips'

/** A name, and the rooms to begin with. */
export default function HomeCreateScreen({ navigation }: ScreenProps<'HomeCreateScreen'>) {
  const [name, setName] = useState('')
  const [rooms, setRooms] = useState<string[]>([])
  const [known] = useState(() => new Set(homeStore.homeList.map(({ id }) => id)))
  const save = async () => {
    if (!name.trim()) return toast('CONTENT_CANT_EMPTY')
    const home = { name: name.trim(), roomNameList: rooms }
    // the last attempt has made it, only its answer was lost
    if (homeStore.homeList.some((one) => !known.has(one.id) && one.name === home.name)) return navigation.goBack()
    if (!(await ask(() => HomeHttp.httpCreateHome(home), 'operat_fail_retry'))) return
    void LoadingUtil.loading()
    await homepage().catch(() => toast('CURRENT_NETWORK_NOT_USABLE')) // the home is there, only its list isn't
    LoadingUtil.hiddenLoading()
    navigation.goBack()
  }
  useHeader(navigation, I18n.t('HOME_CREATE'), undefined, undefined, name.trim() !== '' || rooms.length > 0)
  return (
    <Page bottom={<MainButton name={I18n.t('SAVE')} isIdle={!name.trim()} onPress={save} />}>
      <Group>
        <QXTextInput
          autoFocus
          accessibilityLabel={I18n.t('HOME_NAME')}
          placeholder={I18n.t('HOME_NAME')}
          maxLength={longestName}
          value={name}
          onChangeText={setName}
        />
      </Group>
      <RoomChips chosen={rooms} onChange={setRooms} />
    </Page>
  )
}
