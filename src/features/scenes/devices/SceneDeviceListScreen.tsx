/*
 * Offers the devices of one home for a scene, in a tab with all of them and a tab for each room.
 * useHome keeps the chosen home and supplies its devices, and _filterUnSupportDevice drops those
 * that can't take the wanted part. A press leads to the device's own scene page if it has one,
 * otherwise to SceneDeviceInfoPickerScreen, in both cases with this route's key as the place to go
 * back to. For an action, the device's template may first put a question to the user.
 */
import { observer } from 'mobx-react-lite'
import { useLayoutEffect, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeList } from '../../../core/util/words'
import { NoDevices } from '../../../things/cards/NoDevices'
import { type Home, homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { HomeTitle } from '../../../things/scenes/HomeTitle'
import { getThingIcon } from '../../../things/scenes/sceneIcons'
import { sceneWorld } from '../../../things/scenes/sceneWorld'
import { useHomeDevices } from '../../../things/scenes/useHomeDevices'
import { SplitChannelStore } from '../../../things/split/SplitChannelStore'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { PlugZap } from '../../../ui/icons'
import { QXTabView } from '../../../ui/lists/QXTabView'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { ErrorState } from '../../../ui/small/EmptyState'
import { hasOwnScenePage, openScenePlugin } from '../edit/pluginScenes'
import { _filterUnSupportDevice } from './deviceFilter'

type Props = ScreenProps<'SceneDeviceListScreen'>

/** The home whose devices are offered; the header lets the user choose another. Kept by id, as a reload makes new records. */
function useHome({ navigation, route }: Props) {
  const { allHomeDeviceData, scene } = route.params
  // Starts with the scene's own home if the scene belongs to the current user, otherwise with the
  // home for new scenes. The empty string stands for having no such home.
  const [id, setId] = useState(() =>
    scene.isBelongToCurrenUser ? scene.familyid : (sceneWorld.getHomeOfNewScene()?.id ?? ''),
  )
  // Searches only the user's own homes, so it can be undefined; the header then has no title and
  // no room tabs appear.
  const home = homeStore.ownHomeList.find((one) => one.id === id)
  const { things: devices, isKnown, retry } = useHomeDevices(allHomeDeviceData, id)
  // A layout effect sets the header before the screen is painted. `home` is a dependency because
  // headerTitle closes over it and would otherwise go on showing the previous one.
  useLayoutEffect(() => {
    const _toggleHome = async (next: Home) => {
      // The id changes only after the devices of the next home were read. If that fails, the
      // present home and its list stay.
      if (await allHomeDeviceData.read(next.id!)) setId(next.id!)
    }
    navigation.setOptions({
      ...QXHeader.QXNavigationHeaderWithoutRightComponent({}),
      headerTitle: () => home && <HomeTitle home={home} onChoose={(next) => void _toggleHome(next)} />,
    })
  }, [navigation, home, allHomeDeviceData])
  return { home, devices, isKnown, retry }
}

/** The device's channels, if the user shows each as a card of its own, with its own name and room. */
const getCards = (device: Thing): readonly Thing[] =>
  device.isSplitChannelDevice ? SplitChannelStore.getSplitChannelThingList(device) : []

/** Chooses a device for the scene, by room. */
export default observer(function SceneDeviceListScreen(props: Props) {
  const { navigation, route } = props
  const { scene, isCondition, isNormal = false, supportLocalDevice = true, onSubmitDeviceInfo } = route.params
  const { home, devices, isKnown, retry } = useHome(props)
  // Computed anew on each render, so it follows the changes to the devices and the scene that make
  // this observer render.
  const offered = devices.filter((device) =>
    _filterUnSupportDevice(device, { scene, isCondition, isNormal, supportLocalDevice }),
  )
  const nothingFits = isCondition ? 'SCENE_NO_DEVICE_STARTS' : 'SCENE_NO_DEVICE_ACTS'
  // a member of another user's home chooses from a home of their own, which may be empty
  const areBorrowed = devices.length ? devices.every(({ sharedBy }) => sharedBy) : homeStore.isCurrentHomeMember()
  // Stays undefined until the devices are known, so that an empty list isn't taken for a home
  // without devices. Once known, the title tells a home with no devices from one where none of
  // them fits.
  const nothing = isKnown ? (
    <NoDevices
      homeId={home?.id}
      icon={PlugZap}
      title={I18n.t(devices.length ? nothingFits : 'NOT_HAVE_THING')}
      desc={areBorrowed ? I18n.t('SCENE_DEVICES_BORROWED') : undefined}
    />
  ) : undefined
  const open = (device: Thing) => {
    // Kept as a function because a template's dialog may have to call it later, after the user has
    // confirmed.
    const goOn = () => {
      if (hasOwnScenePage(device)) return void openScenePlugin(device, { isCondition, goBackKey: route.key })
      navigation.navigate('SceneDeviceInfoPickerScreen', {
        device,
        scene,
        isCondition,
        isNormal,
        onSubmitDeviceInfo,
        goBackKey: route.key,
      })
    }
    // Conditions skip the question. If the template has one, the next page opens only when
    // confirmCallBack is called, so dismissing the dialog leaves the user on this list.
    const ask = isCondition ? undefined : device.sceneTemplate?.selectTaskOperationsShowDialog
    if (ask) ask({ confirmCallBack: goOn })
    else goOn()
  }
  // The names of a device's cards take precedence over its room. The room is written only in the
  // tab of all devices, as the title of a room's tab already says it. A failed load shows the
  // retry before any message about an empty home.
  const renderList = (shown: readonly Thing[], withRoom: boolean) => (
    <RowList
      data={shown}
      getKey={({ deviceid, groupId }) => groupId || deviceid}
      renderRow={(device) => (
        <Row
          name={device.name}
          description={
            writeList(getCards(device).map(({ name }) => name)) ||
            (withRoom ? sceneWorld.getRoomName(device) : undefined)
          }
          icon={getThingIcon(device)}
          onPress={() => open(device)}
        />
      )}
      empty={retry ? <ErrorState onRetry={retry} /> : nothing}
    />
  )
  /** For each device, the rooms in which it or one of its cards is. */
  const places = offered.map((device) => new Set([device, ...getCards(device)].map(({ family }) => family.roomid)))
  // `places` was made from `offered` in the same order, so the index links the two. A device in
  // the kitchen with a channel in the hall has both room ids in its set and is listed in both
  // tabs.
  const rooms = (home?.roomList ?? []).map(({ id, name }) => ({
    key: id,
    title: name,
    content: renderList(
      offered.filter((_, index) => places[index]!.has(id)),
      false,
    ),
  }))
  return (
    <Page scrolls={false}>
      <QXTabView tabList={[{ key: 'all', title: I18n.t('ALL_THING'), content: renderList(offered, true) }, ...rooms]} />
    </Page>
  )
})
