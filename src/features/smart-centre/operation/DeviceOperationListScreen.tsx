import { compareShallow, reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useEffect, useMemo, useState } from 'react'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { orNothing } from '../../../connectivity/http/failure'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { useWhenBack } from '../../../core/navigation/useWhenBack'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { nativeSleep } from '../../../native/timers'
import { getThingPicture } from '../../../things/cards/parts'
import { wasOn } from '../../../things/cards/state'
import { isBusy } from '../../../things/command/onItsWay'
import { tellFailure, tellNotResponding } from '../../../things/command/tellFailure'
import { isNear } from '../../../things/model/DeviceHelper'
import { mayChangeHome } from '../../../things/model/homeRights'
import { describeSilence } from '../../../things/model/stateAge'
import type { Thing } from '../../../things/model/Thing'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { Settings2 } from '../../../ui/icons'
import { QuietButton } from '../../../ui/page/Buttons'
import { Page } from '../../../ui/page/Page'
import { useOnce } from '../../../ui/touch/useOnce'
import { Row } from '../../../ui/page/Row'
import { RowList } from '../../../ui/page/RowList'
import { EmptyState } from '../../../ui/small/EmptyState'
import { toast } from '../../../ui/toasts/ToastUtil'
import { ConnectionNotice } from '../core/ConnectionNotice'
import { hiddenDevicesOfHome } from '../core/homeRecord'
import { listByRoom } from '../core/rooms'
import { useModuleHeader } from '../core/useModuleHeader'
import { joinList } from '../../../core/util/words'
import {
  describeAllOff,
  renderDelay,
  getDevicesOn,
  getSwitchableDevices,
  handleSwitchOff,
  switchAllOff,
} from './operation'

/** Switches off one device. A failure is shown to the user. */
async function switchOff(thing: Thing): Promise<void> {
  const { userId } = currentUserStore
  const wasNear = isNear(thing)
  const result = await handleSwitchOff(thing)
  if (result && result.error !== 0 && userId === currentUserStore.userId) tellFailure(thing, result, undefined, wasNear)
}

/** Reads again which devices the user has left out, as another phone may have changed it. A failure is ignored. */
const readHidden = () => orNothing('hidden devices', hiddenDevicesOfHome().refresh!())

/** How long the question before "Turn all off" waits for the cloud, in ms. */
const maxWait = 2000

/** Switches off all devices that are on, after a question that names them. */
async function askAndSwitchAllOff(navigation: ScreenNavigation): Promise<void> {
  await Promise.race([readHidden(), nativeSleep(maxWait)])
  const things = getDevicesOn()
  if (!things.length || !navigation.isFocused()) return // the user may have left the page meanwhile
  const isSure = await DialogUtil.askWarnDialog({
    title: I18n.t('SMART_CENTER_TURN_ALL_OFF_ASK'),
    desc: joinList(things.map(({ name }) => name)),
    cancelText: I18n.t('CANCEL'),
    confirmText: I18n.t('SMART_CENTER_TURN_ALL_OFF'),
  })
  if (!isSure) return
  const { userId } = currentUserStore
  const refused = await switchAllOff(things)
  if (!refused.length || userId !== currentUserStore.userId) return
  if (WsManager.connection === 'up') tellNotResponding(refused)
  // the phone has no connection, not the devices
  else toast(netWorkStore.network.isNetConnected ? 'OPERATION_FAIL_CHECK_NETWORK_RETRY' : 'NETWORK_DISABLE')
}

/** A device with a switch while it is on. Once it is off, it can't be turned on here, as that might turn on all its channels. */
const DeviceRow = observer(function DeviceRow({ thing }: { thing: Thing }) {
  const row = { icon: getThingPicture(thing), name: thing.name }
  if (!wasOn(thing)) return <Row {...row} value={describeSilence(thing) || I18n.t('OFF')} />
  return <Row {...row} on busy={isBusy(thing)} onToggle={() => switchOff(thing)} />
})

/**
 * The devices that are on. Those that go off stay where they are, and those that go on come last in their room: if the next ones
 * moved, a press would hit a wrong one. The list begins anew with "Turn all off", and once all are off.
 */
function useDevicesOn(isTurningAllOff: boolean): readonly Thing[] {
  const [things, setThings] = useState(getDevicesOn)
  useEffect(() => {
    const listed = new Set<string>()
    const read = () => {
      const on = getDevicesOn()
      if (!on.length) listed.clear()
      for (const { deviceid } of on) listed.add(deviceid)
      const byId = new Map(getSwitchableDevices().map((thing) => [thing.deviceid, thing]))
      return [...listed].flatMap((id) => byId.get(id) ?? [])
    }
    return reaction(read, setThings, { delay: renderDelay, equals: compareShallow, fireImmediately: true })
  }, [isTurningAllOff])
  return things
}

/** Lists the devices that are on, by room, and those that were turned off since the page was opened. */
export default observer(function DeviceOperationListScreen({ navigation }: ScreenProps<'DeviceOperationListScreen'>) {
  const choose = {
    source: Settings2,
    label: I18n.t('SMART_CENTER_CHOOSE_DEVICES'),
    onPress: () => navigation.navigate('SetDeviceOperationListScreen'),
  }
  useModuleHeader(navigation, 'DeviceOperation', mayChangeHome() ? choose : undefined)
  useWhenBack(navigation, readHidden)
  const [busy, turnAllOff] = useOnce(() => askAndSwitchAllOff(navigation))
  const things = useDevicesOn(busy)
  const list = useMemo(() => listByRoom(things), [things])
  const button = things.length > 0 && (
    <QuietButton busy={busy} name={I18n.t('SMART_CENTER_TURN_ALL_OFF')} onPress={turnAllOff} />
  )
  return (
    <Page bottom={button} scrolls={false}>
      <RowList
        {...list}
        getKey={({ deviceid }) => deviceid}
        header={<ConnectionNotice />}
        renderRow={(thing) => <DeviceRow thing={thing} />}
        empty={<AllOff />}
      />
    </Page>
  )
})

/** Shown in place of the list when no device is on. */
const AllOff = observer(function AllOff() {
  return <EmptyState {...describeAllOff()} />
})
