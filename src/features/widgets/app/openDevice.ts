import { when } from 'mobx'
import { firstPage } from '../../../core/launch/firstPage'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { fromOutside } from '../../../things/cards/fromOutside'
import { openThing } from '../../../things/cards/openThing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { appLock } from '../../../core/session/appLock'
import { hideDialogsDuring } from '../../../ui/overlays/hideDialogsDuring'
import { toast } from '../../../ui/toasts/ToastUtil'
import { allThings } from './allThings'

let detailDeviceidCache: string | undefined

/** Opens the page of a device that was touched on a widget, once the devices are loaded. Undefined cancels that. */
export async function setDetailDeviceidCache(deviceid: string | undefined): Promise<void> {
  detailDeviceidCache = deviceid
  if (!deviceid) return
  const isWanted = () => detailDeviceidCache === deviceid
  const find = () => ThingsStore.findDeviceEntityById(deviceid)
  const canShow = () => currentUserStore.at && !appLock.isClosed() // a toast would be gone before the pattern is drawn
  await firstPage.shown()
  await when(() => !isWanted() || Boolean(canShow() && (find() || allThings.hasCurrent)))
  if (!isWanted()) return
  detailDeviceidCache = undefined
  const thing = find()
  if (thing) await hideDialogsDuring(() => openThing(fromOutside(thing), thing))
  else toast('SWITCH_HOME_WHERE_DEVICE_LOCATION')
}
