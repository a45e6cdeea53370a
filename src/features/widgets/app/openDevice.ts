import { when } from 'mobx'
import { firstPage } from '../../../core/launch/firstPage'
import type { ScreenNavigation } from '../../../core/module'
import { globalNavigate, globalPush } from '../../../core/navigation/navigation'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { openThing } from '../../../things/cards/openThing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { setAside } from '../../../ui/overlays/setAside'
import { toast } from '../../../ui/toasts/ToastUtil'
import { allThings } from './allThings'

const navigation = { navigate: globalNavigate, push: globalPush } as unknown as ScreenNavigation

let detailDeviceidCache: string | undefined

/** Opens the page of a device whose name was touched on a widget, as soon as there is a list with it. */
export async function setDetailDeviceidCache(deviceid: string | undefined): Promise<void> {
  detailDeviceidCache = deviceid
  if (!deviceid) return
  const isWanted = () => detailDeviceidCache === deviceid
  const find = () => ThingsStore.findDeviceEntityById(deviceid)
  await when(() => !isWanted() || Boolean(currentUserStore.at && (find() || allThings.hasCurrent)))
  await firstPage.shown()
  if (!isWanted()) return
  detailDeviceidCache = undefined
  const thing = find()
  if (thing) await setAside(() => openThing(navigation, thing))
  else toast('SWITCH_HOME_WHERE_DEVICE_LOCATION')
}
