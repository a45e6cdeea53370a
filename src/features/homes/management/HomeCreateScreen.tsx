/*
 * Collects a name and room names, then creates the home on saving and loads the home page again.
 * Creating goes through `makeOnce`, which gets the known homes, a way to read them anew and a test
 * by name. `save` gives false if creating has not worked, and true once the home exists, even if
 * loading it fails.
 */
import { useState } from 'react'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { readWhole } from '../../../connectivity/http/failure'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { makeOnce } from '../../../things/changes/makeOnce'
import { tellCloudFailure } from '../../../things/changes/stored'
import { ask } from '../../../things/model/askCloud'
import { askForHomes } from '../../../things/model/askForHomes'
import { homepage } from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { useFault } from '../../../ui/rows/useFault'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { maxHomeNameLength } from '../../../things/model/names'
import { RoomChips } from './RoomChips'

/** Creates a home with a name and its first rooms. */
export default function HomeCreateScreen({ navigation }: ScreenProps<'HomeCreateScreen'>) {
  const [typed, setName] = useState('')
  const [roomNameList, setRooms] = useState<string[]>([])
  // State keeps one object over all renders; a literal inside `save` would be a new one at each
  // press.
  const [wish] = useState({}) // the same for each try
  // The function runs at the first render only, so homes that arrive later are not in the set. If
  // "Cabin" existed before, typing "Cabin" still counts as unsaved; a second "Cabin" with a new id
  // ends that.
  const [older] = useState(() => new Set(homeStore.homeList.map(({ id }) => id)))
  const fault = useFault()
  // A name of spaces only becomes empty, and `save` then shows the fault without sending anything.
  const name = typed.trim()
  const save = async () => {
    if (!name) return fault.tell(I18n.t('CONTENT_CANT_EMPTY'))
    const create = () =>
      makeOnce(wish, {
        known: homeStore.homeList,
        read: async () => (await askForHomes()).homes,
        isIt: (home) => home.name === name,
        make: async () => ({
          name,
          ...readWhole(await HomeHttp.httpCreateHome({ name, roomNameList }), ({ id }) => id),
        }),
      })
    if (!(await ask(async () => ({ error: 0, home: await create() })))) return false
    // The failure is caught here so that it doesn't reject `save`, which would make a created home
    // look unsaved.
    const loading = homepage().catch(tellCloudFailure) // the home is there, only its list isn't
    await LoadingUtil.during(loading)
    return true
  }
  /** Whether no home of this name has come since the page opened: the user may not have waited until it was created. */
  const isUnsaved = () => !homeStore.homeList.some(({ id, name: own }) => own === name && !older.has(id))
  // `isChanged` is false for an untouched form, else the function itself, so that the homes are
  // compared when it is called and not at render.
  return (
    <Page
      navigation={navigation}
      title={I18n.t('HOME_CREATE')}
      save={save}
      isChanged={(name !== '' || roomNameList.length > 0) && isUnsaved}
    >
      <Group>
        <QXTextInput
          autoFocus
          fault={fault}
          accessibilityLabel={I18n.t('HOME_NAME')}
          placeholder={I18n.t('HOME_NAME')}
          maxLength={maxHomeNameLength}
          value={typed}
          onChangeText={setName}
        />
      </Group>
      <RoomChips chosen={roomNameList} onChange={setRooms} />
    </Page>
  )
}
