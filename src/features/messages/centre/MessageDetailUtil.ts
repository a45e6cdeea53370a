import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import type { TextKey } from '../../../core/texts/I18n'
import { openThing } from '../../../things/cards/openThing'
import { openHistory } from '../../../things/history/openHistory'
import { homeStore } from '../../../things/model/HomeStore'
import { switchHome } from '../../../things/model/switchHome'
import type { Thing } from '../../../things/model/Thing'
import { isDevice, ThingsStore } from '../../../things/model/ThingsStore'
import type { ServerItem } from '../../../things/templates/template'
import { toast } from '../../../ui/toasts/ToastUtil'

/** Why a press on a message has failed. `isTold`: a toast has already shown the reason. */
export interface MessageFailure {
  msg: string
  isTold?: boolean
}
const fail = (msg: string, isTold = false): never => {
  throw { msg, isTold } satisfies MessageFailure
}
function failWithoutDevice(deviceid: string, reason: TextKey): never {
  toast(reason)
  return fail(`no device ${deviceid}`, true)
}

/** The steps of a press on a message. Each fails with a `msg` that names the device or the home, or with the cloud's reply. */
export const MessageDetailUtil = {
  async fetchMessageDevice(deviceid: string): Promise<ServerItem> {
    const { thingList } = await ThingHttp.getSingleThing({ thingList: [{ id: deviceid }] })
    const [item] = thingList
    return item && isDevice(item) ? item : failWithoutDevice(deviceid, 'SYSTEM_MSG_NO_DEVICE')
  },
  async fetchMessageDeviceHomeId(deviceid: string): Promise<string> {
    const { itemData } = await MessageDetailUtil.fetchMessageDevice(deviceid)
    return itemData['family']?.familyid ?? fail(`no home of ${deviceid}`)
  },

  async switchToMessageHome({ id }: { id: string }): Promise<void> {
    if (!netWorkStore.network.isNetConnected) return toast('NETWORK_DISABLE')
    if (id === homeStore.currentHome.id) return
    await switchHome(id)
    GA_eventTrackClick('HomeSwitchClick', { HomeNumber: homeStore.homeList.length })
  },

  /** Finds a device, and switches to its home if necessary. */
  async findMessageDevice(deviceid: string): Promise<Thing> {
    const find = () => ThingsStore.findDeviceEntityById(deviceid)
    const here = find()
    if (here) return here
    await MessageDetailUtil.switchToMessageHome({ id: await MessageDetailUtil.fetchMessageDeviceHomeId(deviceid) })
    await ThingsStore.awaitThings(() => Boolean(find()))
    return find() ?? failWithoutDevice(deviceid, 'HOME_PARTLY_LOADED') // the cloud has just named its home
  },

  /** Opens the device's page, or what must come before it, such as a camera's permissions or the setup of a relay. */
  openMessageDeviceDetail: (navigation: ScreenNavigation, thing: Thing) => openThing(navigation, thing),
  openMessageDeviceHistory: (navigation: ScreenNavigation, thing: Thing): void => openHistory(navigation, thing),
}
