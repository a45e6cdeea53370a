import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import type { SceneOperation } from '../../../things/scenes/sceneContract'
import { sceneWorld } from '../../../things/scenes/sceneWorld'
import { PageNote } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { describeRefusal } from '../edit/refusals'
import { beginOperations, createEntry, refuseEntry } from './entry'

type Props = ScreenProps<'SceneDeviceInfoPickerScreen'>
/** The operation's choice as a text, to find out whether another choice has changed it. */
const describe = ({ value, disable, args }: SceneOperation): string => JSON.stringify([value, disable, args])
/** The entry as it would be saved, to find out whether there is anything to save. */
const describeEntry = (...chosen: Parameters<typeof createEntry>): string =>
  JSON.stringify(Object.values(createEntry(...chosen)).map((entry) => entry.getServerData()))

/** The device's operations with the user's choices. One choice may change other operations. */
function useOperations({ route }: Props, device: Thing) {
  const { isCondition, trigger, task } = route.params
  const [operations] = useState(() => {
    const edited = trigger?.deviceInfo ?? task?.deviceRecord
    return beginOperations(device, isCondition, edited?.operations)
  })
  /** How often another choice has changed each operation, by key. Its picker is then rendered anew. */
  const [versions, setVersions] = useState<Record<string, number>>({})
  const [opened] = useState(() => describeEntry(device, operations, isCondition))
  const section = isCondition ? 'funcsForSceneCondition' : 'funcsForSceneTask'
  const change = (own: SceneOperation, key: string, value: unknown, disable?: boolean) => {
    const others = operations.filter((one) => one !== own)
    const before = others.map(describe)
    for (const one of others) one.onChangeOperation(key, value, disable, operations, section)
    const changed = others.filter((one, index) => describe(one) !== before[index])
    setVersions((last) => ({ ...last, ...Object.fromEntries(changed.map(({ key }) => [key, (last[key] ?? 0) + 1])) }))
  }
  const isChanged = describeEntry(device, operations, isCondition) !== opened
  return { operations, versions, change, isChanged }
}

/** Chooses what a device does in a scene, or what it has to report to start it. */
export default function SceneDeviceInfoPickerScreen(props: Props) {
  const { navigation, route } = props
  const { isCondition, onSubmitDeviceInfo, goBackKey, trigger, task, hiddenRightComponent } = route.params
  // looked up each time, as a reload of the home makes new records
  const device =
    sceneWorld.findThing(route.params.device.groupId || route.params.device.deviceid) ?? route.params.device
  const { operations, versions, change, isChanged } = useOperations(props, device)
  const save = () => {
    const refused = refuseEntry(device, operations, isCondition)
    if (refused) ToastUtil.showToast(describeRefusal(refused))
    else onSubmitDeviceInfo({ ...createEntry(device, operations, isCondition), navigation, goBackKey })
  }
  const latest = useRef(save)
  useEffect(() => void (latest.current = save))
  const isAdd = !trigger && !task
  const isEmpty = operations.every(({ disable }) => disable)
  const draft = { isChanged, canSave: isAdd, save }
  const page = { onRightComponentPress: () => latest.current(), isAdd }
  const renderPicker = (one: SceneOperation) => {
    const onChange = (key: string, value?: unknown, disable?: boolean) => change(one, key, value, disable)
    return isCondition
      ? one.renderConditionPicker(onChange, device, navigation, page)
      : one.renderTaskPicker(onChange, device, navigation, page)
  }
  return (
    <Page navigation={navigation} title={device.name} draft={hiddenRightComponent ? undefined : draft}>
      {isEmpty && <PageNote>{I18n.t('SCENE_CHOOSE_ONE')}</PageNote>}
      {/* the pickers' cards keep their own distance from the edge */}
      <View style={{ marginHorizontal: -HorizontalSize(28) }}>
        {operations.map((one) => (
          <View key={`${one.key} ${versions[one.key] ?? 0}`}>{renderPicker(one)}</View>
        ))}
      </View>
    </Page>
  )
}
