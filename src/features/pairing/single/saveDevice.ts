import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { getHttpContext } from '../../../connectivity/http/context'
import { nameFailure } from '../../../connectivity/http/failure'
import { type V2Path, V2ApiPaths } from '../../../connectivity/http/paths'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { LogUtil } from '../../../core/log/LogUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { homepage } from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import { thingEvents } from '../../../things/model/thingEvents'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import type { Place } from './place'

const longestName = 50
const toast = (key: TextKey) => ToastUtil.showToast(I18n.t(key))

/** Says what is wrong with the name, if anything is. */
export function isNameUsable(name: string): boolean {
  if (name.length > longestName) DialogUtil.createWarnDialog({ title: I18n.t('NAME_TOO_LONG') })
  else if (!name.trim()) toast('device_name_not')
  else return true
  return false
}
export function isOnline(): boolean {
  if (!netWorkStore.network.isNetConnected) toast('CURRENT_NETWORK_NOT_USABLE')
  return netWorkStore.network.isNetConnected
}

/** Behind the page that opens next. */
export const loadHome = (): void =>
  void homepage().catch((error: unknown) => LogUtil.warn('RenameScreen ', 'homepage ', nameFailure(error)))

export interface DeviceFields {
  deviceid: string
  name: string
  roomid?: string
  familyid?: string
}
export interface Reply {
  error?: number
  data?: { masterAccount?: string }
}
const hasWorked = (reply: { error?: number } | false | undefined): boolean =>
  Boolean(reply) && (reply as Reply).error === 0

export const getFields = (deviceid: string, name: string, { home, room }: Place): DeviceFields => ({
  deviceid,
  name,
  ...(room && { roomid: room }),
  ...(home && { familyid: home }),
})

export const post = (path: V2Path, fields: object): Promise<Reply | false> =>
  PairHttpUtil.doPostRequestToServer(getHttpContext().config.v2 + V2ApiPaths[path], { ...fields })

const switchInCloud = async (id: string): Promise<boolean> =>
  hasWorked(await HomeHttp.httpSwitchHome({ id }).catch(() => undefined))

/**
 * Names and places the device. Another home becomes the current one, in the cloud first; if the device can't follow, the
 * cloud goes back. Answers the reply, or nothing when the home couldn't be changed.
 */
export async function saveDevice(
  path: V2Path,
  fields: DeviceFields,
  staysHere = false,
): Promise<Reply | false | undefined> {
  const { familyid } = fields
  const before = homeStore.currentHome.id
  const home = staysHere ? undefined : homeStore.homeList.find(({ id }) => id === familyid)
  if (home && !(await switchInCloud(home.id))) {
    toast('CURRENT_NETWORK_NOT_USABLE')
    return undefined
  }
  const reply = await post(path, fields)
  if (!hasWorked(reply)) {
    if (home) await switchInCloud(before)
    return reply
  }
  if (home) await homeStore.saveCurrentHomeById(home.id)
  loadHome()
  thingEvents.thingsMoved.emit()
  return reply
}
