import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toList } from '../../../core/util/outside'
import { awaitChange } from '../../../things/changes/awaitChange'
import { isSame } from '../../../things/changes/mergeEdits'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { RfRemote } from '../../../things/model/DeviceTags'
import { findPressed, RfBridgeRemoteUtil } from '../../../things/model/RfBridgeRemoteUtil'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { requestAllSceneList } from '../../../things/scenes/sceneService'
import { SceneStore } from '../../../things/scenes/SceneStore'
import type { Params } from '../../../things/templates/template'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXTextInput } from '../../../ui/rows/QXTextInput'
import { RF_HUBS_PROTOCOL } from './protocol'
import { createRemote, hasRoom, kinds, remotesOf } from './records'

/** Channels whose keys make a camera record. */
const findRecordedChannels = ({ deviceid }: Thing): number[] =>
  ThingsStore.getDevices()
    .flatMap((camera) => camera.deviceFeature.getDeviceSceneList())
    .flatMap((rule) => toList<Params>(rule?.['trigger']?.triggers))
    .filter((one) => one?.['deviceInfo']?.deviceid === deviceid)
    .flatMap((one) => findPressed(String(one['deviceInfo'].expression)) ?? [])

/** Channels that a schedule or a scene still uses: they would act on the new remote. */
async function findTakenChannels(thing: Thing): Promise<Set<number>> {
  await requestAllSceneList()
  const { enableTimerList, disableTimerList } = thing.timerData
  const ofTimers = [...enableTimerList, ...disableTimerList].flatMap(RfBridgeRemoteUtil.getChannelsOfTimer)
  const learned = stateOf(thing, RF_HUBS_PROTOCOL)?.rfList.map(({ rfChl }) => rfChl) ?? []
  const ofScenes = RfBridgeRemoteUtil.getChannelsInScenes(SceneStore.sceneList, thing)
  return new Set([...ofTimers, ...learned, ...ofScenes, ...findRecordedChannels(thing)])
}

const maxNameLength = 30

/** Adds a remote to a radio hub. Its keys are learned on the hub's page. */
export default observer(function AddControllerScreen({ navigation, route }: ScreenProps<'AddControllerScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const [kind, setKind] = useState<string>()
  const [name, setName] = useState('')
  /** The record that an earlier press has sent. If its answer got lost, the remote may be there already. */
  const made = useRef<RfRemote>(undefined)

  const addRemote = async (type: string) => {
    try {
      const taken = await findTakenChannels(thing)
      let isThere = true
      const isDone = await remotesOf(thing).change((remotes) => {
        // only the same record: another phone may have taken these channels
        const others = remotes.filter((one) => !isSame(one, made.current))
        isThere = hasRoom(thing, others)
        if (!isThere) return remotes
        made.current = createRemote(name.trim(), type, others, taken)
        return [...others, made.current]
      })
      return isDone && isThere
    } catch {
      toast('OPERATE_FAIL')
      return false
    }
  }
  const save = () => {
    if (!kind) return toast('RF_CHOOSE_KIND')
    return name.trim() ? awaitChange(addRemote(kind)) : toast('CONTENT_CANT_EMPTY')
  }
  return (
    <Page navigation={navigation} title={I18n.t('RF_NEW_REMOTE')} save={save} isChanged={Boolean(kind || name)}>
      <Group>
        <QXTextInput
          accessibilityLabel={I18n.t('NAME')}
          placeholder={I18n.t('NAME')}
          maxLength={maxNameLength}
          value={name}
          onChangeText={setName}
        />
      </Group>
      <Group title={I18n.t('RF_KIND')} note={I18n.t('RF_NEW_REMOTE_NOTE')}>
        {kinds.map((one) => (
          <Row key={one.id} name={I18n.t(one.name)} picked={kind === one.id} onPress={() => setKind(one.id)} />
        ))}
      </Group>
    </Page>
  )
})
