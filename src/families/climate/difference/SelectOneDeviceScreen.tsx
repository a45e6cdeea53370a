/*
 * Lets the user pick the reference device for a comparison, one home at a time. useHome supplies
 * the current home and its devices, filerDevice narrows them to those that can be compared, and
 * the choice is held as a device id until Save. Save passes the full device and its home to
 * onFinishSelect and then closes the page. The header is set through navigation options, outside
 * the normal render, so its buttons reach the current handlers through a ref.
 */
import { observer } from 'mobx-react-lite'
import { useEffect, useLayoutEffect, useRef, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { NoDevices } from '../../../things/cards/NoDevices'
import { type Home, homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { HomeDevices } from '../../../things/scenes/HomeDevices'
import { useHomeDevices } from '../../../things/scenes/useHomeDevices'
import { HomeTitle } from '../../../things/scenes/HomeTitle'
import { getThingIcon } from '../../../things/scenes/sceneIcons'
import { sceneWorld } from '../../../things/scenes/sceneWorld'
import { QXHeader } from '../../../ui/headers/QXHeader'
import { useLeaving } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { ErrorState } from '../../../ui/small/EmptyState'
import { toast } from '../../../ui/toasts/ToastUtil'
import { type DifferenceType, filerDevice, rememberDevices } from './difference'

/** The device that the user has chosen. */
export interface SelectIdInfo {
  /**
   * The family may be missing, since the editor passes a bare id when it can't find the device.
   * The first home is then picked without it.
   */
  currentDevice?: { deviceid: string; family?: { familyid?: string } }
}
declare module '../../../core/module' {
  interface Routes {
    SelectOneDeviceScreen: {
      /** The device whose reading is compared. */
      device: Thing
      type: DifferenceType
      selectIdInfo: SelectIdInfo
      selectHome?: Home
      /** Device lists of other homes that are loaded already. */
      allHomeDeviceData?: HomeDevices
      onFinishSelect(selectIdInfo: SelectIdInfo, selectHome: Home): void
    }
  }
}
type Props = ScreenProps<'SelectOneDeviceScreen'>

/**
 * The home to start with: that of the chosen device if the user owns it, else the current one or one that the user owns.
 */
function findFirstHome({ selectHome, selectIdInfo }: Props['route']['params']): Home {
  const familyid = selectIdInfo.currentDevice?.family?.familyid
  const ofDevice = familyid && homeStore.ownHomeList.find(({ id }) => id === familyid)
  // A member of someone else's home starts in the first home of their own, unless the chosen
  // device or selectHome decides first.
  const own = homeStore.isCurrentHomeMember() ? homeStore.ownHomeList[0] : undefined
  // The order is a priority: home of the chosen device, home passed in, own home, current home.
  // With || a familyid that is an empty text falls through too, which ?? would let pass.
  return ofDevice || selectHome || own || homeStore.currentHome
}

/** The chosen home and its devices. It is kept by id, because a reload makes new home records. */
function useHome({ params }: Props['route']) {
  // Created once per visit. When the opener passes its own HomeDevices, lists read here are still
  // there on the next visit.
  const [devices] = useState(() => params.allHomeDeviceData ?? new HomeDevices())
  const [first] = useState(() => findFirstHome(params))
  const [id, setId] = useState(first.id!)
  const deviceList = useHomeDevices(devices, id)
  const _toggleHome = async (home: Home) => {
    // The id changes after the read has succeeded, so a home that can't be read leaves the present
    // one on screen.
    if (await devices.read(home.id!)) setId(home.id!)
  }
  return { ...deviceList, home: homeStore.homeList.find((one) => one.id === id) ?? first, _toggleHome }
}

/** Chooses the device with which a reading is compared, from any of the user's own homes. */
export default observer(function SelectOneDeviceScreen({ navigation, route }: Props) {
  const { device, type, selectIdInfo, onFinishSelect } = route.params
  const { home, things, isKnown, retry, _toggleHome } = useHome(route)
  const [chosen, choose] = useState(selectIdInfo.currentDevice?.deviceid)
  const offered = filerDevice(things, device, type)
  // Puts these devices into the shared list that findReference searches, so the editor can name a
  // device from another home after this page closes.
  useEffect(() => rememberDevices(things), [things])
  const isChanged = chosen !== selectIdInfo.currentDevice?.deviceid
  // Opened with device A and A still picked, Save is pale and just closes the page. With A
  // unpicked, or nothing picked from the start, it stays active and shows the toast.
  const isPale = !isChanged && Boolean(chosen) // without a choice "Save" asks for one
  const _onPressSave = () => {
    if (isPale) return navigation.pop()
    // The search covers the home on display, so a new choice made before switching to another home
    // has to be made again there.
    const current = offered.find(({ deviceid }) => deviceid === chosen)
    if (!current) return void toast('SELECT_A_DEVICE')
    onFinishSelect({ currentDevice: current }, home)
    navigation.pop()
  }
  const latest = useRef({ _onPressSave, _toggleHome })
  // Runs after each render and before the header effect below. Picking B after A changes neither
  // isPale nor home, so the header may not be rebuilt, and without the ref its Save button would
  // still hand over A.
  useLayoutEffect(() => void (latest.current = { _onPressSave, _toggleHome }))
  const mayChoose = offered.length > 0
  const leave = useLeaving(navigation, isChanged)
  useLayoutEffect(() => {
    const header = mayChoose
      ? QXHeader.QXNavigationHeaderWithRightText({
          rightComponentText: I18n.t('SAVE'),
          isPale,
          onLeftComponentPress: leave,
          onRightComponentPress: () => latest.current._onPressSave(),
        })
      : QXHeader.QXNavigationHeaderWithoutRightComponent({ onLeftComponentPress: leave })
    // Inside this effect choose switches the home; it hides the outer choose, which picks a
    // device.
    const choose = (next: Home) => void latest.current._toggleHome(next)
    navigation.setOptions({
      ...header,
      gestureEnabled: !leave, // a swipe would ask nothing
      headerTitle: () => <HomeTitle home={home} onChoose={choose} />,
    })
  }, [navigation, home, mayChoose, isPale, leave])
  // A tap on the picked row clears the choice. The rows' data stays the same when the choice
  // changes, so extraData carries it to the list. The notice about missing devices waits until the
  // home's devices are known.
  return (
    <Page scrolls={false}>
      <RowList
        data={offered}
        getKey={({ deviceid }) => deviceid}
        renderRow={(one) => (
          <Row
            name={one.name}
            description={sceneWorld.getRoomName(one)}
            icon={getThingIcon(one)}
            picked={one.deviceid === chosen}
            onPress={() => choose(one.deviceid === chosen ? undefined : one.deviceid)}
          />
        )}
        extraData={chosen}
        header={retry && <ErrorState onRetry={retry} />}
        empty={
          isKnown ? <NoDevices homeId={home.id} drawing="noDevices" title={I18n.t('NO_SUPPORT_DEVICE')} /> : undefined
        }
      />
    </Page>
  )
})
