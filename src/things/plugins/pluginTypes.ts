import { compareStructural, observable, reaction, runInAction } from 'mobx'
import { request, send } from '../../connectivity/http/request'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { getReturnCount } from '../../core/session/returnCount'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { isRecord, toList } from '../../core/util/outside'
import { reloadHome } from '../model/homepage'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import type { FunctionModel } from './functions/model'

/** A device type that the cloud lists, and a plug-in serves. */
export interface PluginType {
  uiid: number
  /** The plug-in's address, and the MD5 digest of the file. Without them the plug-in is in the app's package. */
  url?: string
  md5?: string
  /** The functions of its devices. For some types the app has the model itself. */
  model?: FunctionModel
}

const listKey = 'DYNAMIC_UIID_LIST'
const getList = request<object, { list: PluginType[] }>({ method: 'GET', path: 'PLUGIN_LIST' })

/** Reads the list of types. Entries that can't be read are left out. */
const readTypes = (list: unknown): PluginType[] =>
  toList<PluginType>(list).filter((type) => isRecord(type) && typeof type['uiid'] === 'number')

let types: PluginType[] = []
/** Whether the cloud's list has arrived. Until then a device of an unknown type may still turn out to be supported. */
const typesState = observable({ state: 'asked' as 'asked' | 'failed' | 'there' })
export const getTypesState = () => typesState.state

const withAppPage: readonly number[] = [220, 7017]
/** Whether the type opens a page of the app, although the cloud lists it. */
export const isHostDynamicDevice = (uiid: number): boolean => withAppPage.includes(uiid)
/** Whether a plug-in is the thing's page. */
export const opensPlugin = ({ isDynamicDevice, uiid }: Thing): boolean => isDynamicDevice && !isHostDynamicDevice(uiid)

export const findPluginType = (uiid: number): PluginType | undefined => types.find((type) => type.uiid === uiid)

/** The type's model in the cloud's list. Those that the app has itself are in `DynamicFunctionTemplates`. */
export const getPluginModel = (uiid: number): FunctionModel | undefined => findPluginType(uiid)?.model

/** Types that plug-ins serve even if the cloud's list lacks them, as the app has their models. */
const withAppModel: readonly number[] = [225, 226, 7023]
/** Whether devices of this type are served by a plug-in. */
export const isServedByPlugin = (uiid: number): boolean => Boolean(findPluginType(uiid)) || withAppModel.includes(uiid)

/** Reads the cloud's list. Loads the home again if it has things whose type is known only now. */
async function refresh(): Promise<void> {
  const { error, data } = await send(getList, {})
  if (error !== 0 || !data?.list) throw new Error(`answer ${error}`)
  const list = readTypes(data.list)
  const isNew = !compareStructural(list, types)
  types = list
  runInAction(() => (typesState.state = 'there'))
  if (ThingsStore.getDevices().some(({ uiid, isDynamicDevice }) => isServedByPlugin(uiid) && !isDynamicDevice))
    reloadHome()
  if (isNew) await DataStorageUtils.save(listKey, types)
}
/** Reads the cloud's list. A failure is logged, and noted for the pages that wait for the list. */
const refreshSafely = (): Promise<void> =>
  refresh().catch((error: Error) => {
    LogUtil.warn('pluginTypes ', error?.message)
    runInAction(() => typesState.state === 'asked' && (typesState.state = 'failed'))
  })

/** Reads the list that was stored last time, so that the home doesn't wait for the cloud. */
export async function downloadDynamicUIIDList(): Promise<void> {
  const stored = await DataStorageUtils.get<PluginType[]>(listKey)
  if (stored && typesState.state !== 'there') types = readTypes(stored)
}

/** Reads the cloud's list again after a failure. */
export function askAgainForTypes(): void {
  if (typesState.state !== 'failed' || !currentUserStore.at) return
  runInAction(() => (typesState.state = 'asked'))
  void refreshSafely()
}

/** From now on reads the cloud's list after each sign-in, and again after a failure. */
export function followPluginTypes(): () => void {
  const stops = [
    reaction(
      () => currentUserStore.at,
      (at) => void (at && refreshSafely()),
      { fireImmediately: true },
    ),
    reaction(getReturnCount, (isBack) => void (isBack && askAgainForTypes())),
  ]
  return () => stops.forEach((stop) => stop())
}
