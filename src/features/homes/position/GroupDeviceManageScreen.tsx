import { observer } from 'mobx-react-lite'
import { useRef, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { getThingPicture } from '../../../things/cards/parts'
import { toast } from '../../../things/model/askCloud'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { changeMembers, createGroup, findMainDevice, getRows } from './groupMembers'

/** Makes a group of a device and others of its type, or changes who is in a group. */
export default observer(function GroupDeviceManageScreen({
  navigation,
  route,
}: ScreenProps<'GroupDeviceManageScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  // by id, and only what the user wants otherwise: devices come and go while the page is open
  const [wishes, setWishes] = useState<ReadonlyMap<string, boolean>>(new Map())
  const lastName = useRef('')
  const main = findMainDevice(thing)
  const [first, ...others] = getRows(thing, wishes)
  const isAll = others.every(({ selected }) => selected)
  const wish = (ids: readonly string[], selected: boolean) =>
    setWishes(new Map([...wishes, ...ids.map((id) => [id, selected] as const)]))

  const askName = () =>
    navigation.push('ModifyNameScreen', {
      name: lastName.current,
      title: I18n.t('GROUP_NAME'),
      onUserInputChange(name: string) {
        lastName.current = name // for another attempt
        const ids = others.filter(({ selected }) => selected).map(({ deviceid }) => deviceid)
        void createGroup(main ?? thing, name, ids).then((isMade) => isMade && navigation.goBack())
      },
    })
  const save = async () => {
    if (!netWorkStore.network.isNetConnected) return toast('CURRENT_NETWORK_NOT_USABLE')
    if (!thing.groupThing) return askName()
    if (await changeMembers(thing, wishes)) navigation.goBack()
  }
  useHeader(navigation, I18n.t('GROUP_DEVICES'), I18n.t('Save'), save, wishes.size > 0)
  const { getCustomGroupDeviceManageTips } = thing.template.settingTemplate
  return (
    <Page>
      <Group title={I18n.t('GROUP_LEADS')}>
        {first && <Row icon={getThingPicture(first.deviceEntity)} name={first.deviceEntity.name} />}
      </Group>
      <Group
        title={I18n.t('GROUP_OTHERS')}
        note={getCustomGroupDeviceManageTips?.() ?? I18n.t('DEVICE_GROUP_DESC_TEXT')}
      >
        {others.length > 1 && (
          <Row
            several
            name={I18n.t('GROUP_ALL')}
            picked={isAll}
            onPress={() =>
              wish(
                others.map(({ deviceid }) => deviceid),
                !isAll,
              )
            }
          />
        )}
        {others.map(({ deviceid, deviceEntity, selected }) => (
          <Row
            key={deviceid}
            several
            icon={getThingPicture(deviceEntity)}
            name={deviceEntity.name}
            picked={selected}
            onPress={() => wish([deviceid], !selected)}
          />
        ))}
        {others.length === 0 && <Row name={I18n.t('GROUP_NO_OTHERS')} />}
      </Group>
    </Page>
  )
})
