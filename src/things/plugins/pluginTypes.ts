import { compareStructural, observable, reaction, runInAction } from 'mobx'
import { request, send } from '../../connectivity/http/request'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { isAwake } from '../../core/session/isAwake'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { isRecord, toList } from '../../core/util/outside'
import { reloadHome } from '../model/homepage'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import type { FunctionModel } from './functions/model'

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

/** Each device is built by this list: one entry that can't be read mustn't cost the home all of them. */
const readTypes = (list: unknown): PluginType[] =>
  toList<PluginType>(list).filter((type) => isRecord(type) && typeof type['uiid'] === 'number')

let types: PluginType[] = []
/** The cloud's list: until it is there, a device of an unknown type may still turn out to be supported. */
const news = observable({ state: 'asked' as 'asked' | 'failed' | 'there' })
export const getTypesState = () => news.state

const hosted: readonly number[] = [220, 7017]
/** Types that may stand in the cloud's list and still open a page of the app. */
export const isHostDynamicDevice = (uiid: number): boolean => hosted.includes(uiid)
/** Whether a plug-in is the thing's page. */
export const opensPlugin = ({ isDynamicDevice, uiid }: Thing): boolean => isDynamicDevice && !isHostDynamicDevice(uiid)

export const findPluginType = (uiid: number): PluginType | undefined => types.find((type) => type.uiid === uiid)

/** How a type describes itself in the cloud's list. The app brings models along, too: they come with the types. */
export const getPluginModel = (uiid: number): FunctionModel | undefined => findPluginType(uiid)?.model

/** Served even if the cloud's list lacks them: the app brings their models, see `DynamicFunctionTemplates`. */
const described: readonly number[] = [225, 226, 7023]
export const isServedByPlugin = (uiid: number): boolean => Boolean(findPluginType(uiid)) || described.includes(uiid)

/** Builds the things again that were made before the list arrived: their type may be known now. */
async function refresh(): Promise<void> {
  const { error, data } = await send(getList, {})
  if (error !== 0 || !data?.list) throw new Error(`answer ${error}`)
  const list = readTypes(data.list)
  const isNew = !compareStructural(list, types)
  types = list
  runInAction(() => (news.state = 'there'))
  if (ThingsStore.getDevices().some(({ uiid, isDynamicDevice }) => isServedByPlugin(uiid) && !isDynamicDevice))
    reloadHome()
  if (isNew) await DataStorageUtils.save(listKey, types)
}
const ask = (): Promise<void> =>
  refresh().catch((error: Error) => {
    LogUtil.warn('pluginTypes ', error?.message)
    runInAction(() => news.state === 'asked' && (news.state = 'failed'))
  })

/** Completes with the list of last time: the home doesn't wait for the cloud. */
export async function downloadDynamicUIIDList(): Promise<void> {
  const stored = await DataStorageUtils.get<PluginType[]>(listKey)
  if (stored && news.state !== 'there') types = readTypes(stored)
}

export function askAgainForTypes(): void {
  if (news.state !== 'failed' || !currentUserStore.at) return
  runInAction(() => (news.state = 'asked'))
  void ask()
}

/** Asks for the list after each sign-in, and again after a failure. */
export function followPluginTypes(): () => void {
  const stops = [
    reaction(
      () => currentUserStore.at,
      (at) => void (at && ask()),
      { fireImmediately: true },
    ),
    reaction(isAwake, (isBack) => void (isBack && askAgainForTypes())),
  ]
  return () => stops.forEach((stop) => stop())
}
