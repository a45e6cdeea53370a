import { autorun, compareStructural } from 'mobx'
import { request, send } from '../../connectivity/http/request'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { reloadHome } from '../model/homepage'
import { ThingsStore } from '../model/ThingsStore'
import type { FunctionModel } from './functions/model'
import { DynamicFunctionTemplates } from './functions/DynamicFunctionTemplates'

/** A device type that the app learns of from the cloud. */
export interface PluginType {
  uiid: number
  /** Where its plug-in is fetched, and the MD5 digest of that file. Without them it came with the app. */
  url?: string
  md5?: string
  /** How its devices describe themselves; the app brings some of these along. */
  model?: FunctionModel
}

const listKey = 'DYNAMIC_UIID_LIST'
const getList = request<object, { list: PluginType[] }>({ method: 'GET', path: 'PLUGIN_LIST' })

let types: PluginType[] = []
let areFromCloud = false

const hosted: readonly number[] = [220, 7017]
/** Types that may stand in the cloud's list and still open a page of the app. */
export const isHostDynamicDevice = (uiid: number): boolean => hosted.includes(uiid)

export const findPluginType = (uiid: number): PluginType | undefined => types.find((type) => type.uiid === uiid)

/** The description of a device that a plug-in serves; nothing for every other type. */
export const getPluginModel = (uiid: number): FunctionModel | undefined =>
  findPluginType(uiid)?.model ?? DynamicFunctionTemplates[`uiid${uiid}`]

/** The app has pages of its own for some of the types that it knows a model of. */
export const isServedByPlugin = (uiid: number): boolean =>
  Boolean(findPluginType(uiid)) || (`uiid${uiid}` in DynamicFunctionTemplates && !isHostDynamicDevice(uiid))

/** Things built before the news came are built again: a stranger may have become a known device. */
async function refresh(): Promise<void> {
  const { error, data } = await send(getList, {})
  if (error !== 0 || !data?.list) return LogUtil.warn('pluginTypes ', error)
  areFromCloud = true
  if (compareStructural(data.list, types)) return
  types = data.list
  await DataStorageUtils.save(listKey, types)
  if (ThingsStore.getDevices().some(({ uiid, isDynamicDevice }) => isServedByPlugin(uiid) && !isDynamicDevice))
    reloadHome()
}

/** Completes with the list of last time: the home doesn't wait for the cloud. */
export async function downloadDynamicUIIDList(): Promise<void> {
  const stored = await DataStorageUtils.get<PluginType[]>(listKey)
  if (stored && !areFromCloud) types = stored
}

/** Asks for news whenever somebody is signed in. */
export const followPluginTypes = (): (() => void) =>
  autorun(() => {
    if (currentUserStore.at) refresh().catch((error: Error) => LogUtil.warn('pluginTypes ', error?.message))
  })
