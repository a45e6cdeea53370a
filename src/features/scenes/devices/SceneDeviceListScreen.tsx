import { observer } from 'mobx-react-lite'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import type { View } from 'react-native'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { type Home, homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { getThingIcon } from '../../../things/scenes/sceneIcons'
import { sceneWorld } from '../../../things/scenes/sceneWorld'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { ChevronDown, ChevronUp, PlugZap } from '../../../ui/icons'
import { createDropDownList } from '../../../ui/lists/createDropDownList'
import { QXTabView } from '../../../ui/lists/QXTabView'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState } from '../../../ui/small/EmptyState'
import { QXText } from '../../../ui/text/QXText'
import { QXTouchableOpacity } from '../../../ui/touch/QXTouchableOpacity'
import { _filterUnSupportDevice } from './deviceFilter'

type Props = ScreenProps<'SceneDeviceListScreen'>
/** The home whose devices are shown; a press offers the user's others. */
const HomeTitle = observer(function HomeTitle({ home, onChoose }: { home: Home; onChoose(home: Home): void }) {
  const styles = titleStyles.use()
  const anchor = useRef<View>(null)
  const [isOpen, setOpen] = useState(false)
  const homes = homeStore.ownHomeList
  const Arrow = isOpen ? ChevronUp : ChevronDown
  const open = () => {
    setOpen(true)
    const items = homes.map((one) => ({
      title: one.name,
      isSelected: one.id === home.id,
      onPress: () => onChoose(one),
    }))
    createDropDownList(anchor.current, items, {}, () => setOpen(false))
  }
  return (
    <QXTouchableOpacity
      ref={anchor}
      timeOutInterval={-1}
      disabled={homes.length < 2}
      disabledStyle={{}}
      accessibilityLabel={`${home.name}, ${I18n.t('SCENE_FILTER')}`}
      onPress={open}
      style={styles.title}
    >
      <QXText role="heading" numberOfLines={1} style={styles.name}>
        {home.name}
      </QXText>
      {homes.length > 1 && <Arrow size={HorizontalSize(36)} color={styles.arrow.color} />}
    </QXTouchableOpacity>
  )
})

/** One of the user's own homes. Kept by id, for a reload makes new records. */
function useHome({ navigation, route }: Props) {
  const { allHomeDeviceData } = route.params
  const [id, setId] = useState(() => sceneWorld.getHomeOfNewScene()?.id ?? '')
  const home = homeStore.ownHomeList.find((one) => one.id === id)
  useEffect(() => void allHomeDeviceData.read(id), [allHomeDeviceData, id])
  useLayoutEffect(() => {
    const _toggleHome = async (next: Home) => {
      if (await allHomeDeviceData.read(next.id!)) setId(next.id!)
    }
    navigation.setOptions({
      ...QXHeader.QXNavigationHeaderWithoutRightComponent({}),
      headerTitle: () => home && <HomeTitle home={home} onChoose={(next) => void _toggleHome(next)} />,
    })
  }, [navigation, home, allHomeDeviceData])
  return { home, devices: allHomeDeviceData.get(id) }
}

/** The devices that can take a part in the scene, by room. */
export default observer(function SceneDeviceListScreen(props: Props) {
  const { navigation, route } = props
  const { scene, isCondition, isNormal = false, supportLocalDevice = true, onSubmitDeviceInfo } = route.params
  const { home, devices } = useHome(props)
  const offered = devices.filter((device) =>
    _filterUnSupportDevice(device, { scene, isCondition, isNormal, supportLocalDevice }),
  )
  const open = (device: Thing) => {
    const goOn = () =>
      navigation.navigate('SceneDeviceInfoPickerScreen', {
        device,
        scene,
        isCondition,
        isNormal,
        onSubmitDeviceInfo,
        goBackKey: route.key,
      })
    const ask = isCondition ? undefined : device.sceneTemplate?.selectTaskOperationsShowDialog
    if (ask) ask({ confirmCallBack: goOn })
    else goOn()
  }
  const list = (shown: readonly Thing[], withRoom: boolean) => (
    <RowList
      data={shown}
      getKey={({ deviceid, groupId }) => groupId || deviceid}
      renderRow={(device) => (
        <Row
          name={device.name}
          description={withRoom ? sceneWorld.getRoomName(device) : undefined}
          icon={getThingIcon(device)}
          onPress={() => open(device)}
        />
      )}
      empty={
        <EmptyState
          icon={PlugZap}
          title={I18n.t('NOT_HAVE_THING')}
          desc={I18n.t(isCondition ? 'SCENE_NO_DEVICE_STARTS' : 'SCENE_NO_DEVICE_ACTS')}
        />
      }
    />
  )
  const rooms = (home?.roomList ?? []).map(({ id, name }) => ({
    key: id,
    title: name,
    content: list(
      offered.filter(({ family }) => family.roomid === id),
      false,
    ),
  }))
  return (
    <Page scrolls={false}>
      <QXTabView
        tabList={[{ key: 'all', title: I18n.t('ALL_THING'), content: list(offered, true) }, ...rooms]}
        tabsContainStyle={titleStyles.use().tabs}
      />
    </Page>
  )
})

const titleStyles = createStyles((colors) => ({
  tabs: { backgroundColor: colors.appBackgroundColor },
  title: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(8), minHeight: 44 },
  name: { flexShrink: 1 },
  arrow: { color: colors.descColor },
}))
