import { type RequestOptions, request, type Result, send } from '../../connectivity/http/request'
import { WsErrors } from '../../connectivity/socket/wsErrors'
import { commandTimeout } from '../../core/config/connectivity'
import { ERROR_CODE_APP_MAP } from '../../core/errors/codes'
import { LogUtil } from '../../core/log/LogUtil'
import { isExpected } from '../../core/util/isExpected'
import { isRecord } from '../../core/util/outside'
import type { Params } from '../templates/template'
import { findMisused, refreshChannels } from './findMisused'
import { sceneCompanions } from './sceneCompanions'
import type { SceneEntity } from './SceneEntity'

const tag = 'sceneHttp '
const kinds = ['manual', 'condition', 'nfc'] as const
type Kind = (typeof kinds)[number]
/** An answer with one page of scenes of each kind. */
type KindPage = Partial<Record<`${Kind | 'iwatch'}Scenes`, Params[]>>

const firstIndex = -9999999
const kindPageSize = 15
const pageSize = 30
/** Requested at once, after the first two. Most users have no third page; those who have one have many. */
const pagesAtOnce = 4
const versionTag = '2.0'

const endpoint = <Fields extends object, Data = any>(method: RequestOptions['method'], path: RequestOptions['path']) =>
  request<Fields, Data>({ method, path })
const requests = {
  kindPage: endpoint<Params, KindPage>('POST', 'SMART_SCENE_LIST_V2'),
  page: endpoint<Params, { scenes?: Params[] }>('POST', 'SMART_SCENE_V2_MY_SCNE'),
  add: endpoint<Params>('POST', 'SMART_SCENE_V2'),
  update: endpoint<Params, { handlerType?: string }>('PUT', 'SMART_SCENE_V2'),
  remove: endpoint<{ id: string }>('DELETE', 'SMART_SCENE_V2'),
  sort: endpoint<{ idList: string[] }>('POST', 'SMART_SCENE_V2_SORTS'),
  run: endpoint<{ id: string; localDevice: true; sceneType?: string }>('POST', 'SMART_SCENE_V2_EXCUTE'),
  history: endpoint<{ id: string; from: number; num: number }>('POST', 'SMART_SCENE_V2_GET_HISTORY'),
  switchFeature: request<Params, any>({
    method: 'POST',
    path: 'SMART_SCENE_V2_DEVICE_FEATURE_EXECUTE',
    timeout: commandTimeout,
  }),
}

/** Waits for the answer, and throws it unless the cloud has accepted the request. */
async function ensureAccepted<Data>(what: string, sending: Promise<Result<Data>>): Promise<Result<Data>> {
  const reply = await sending
  if (reply.error === 0) return reply
  LogUtil.error(tag, ' ', what, ' ', reply.error, ' ', reply.msg)
  throw reply
}
/** Reads lists. An answer may have lost one, so it is asked for once more: a list that is missing twice is empty. */
async function readLists<Data extends object>(
  what: string,
  ask: () => Promise<Result<Data>>,
  lists: readonly (keyof Data)[],
): Promise<Required<Data>> {
  const findMissing = ({ data }: Result<Data>) => lists.filter((list) => !Array.isArray(data?.[list]))
  let reply = await ensureAccepted(what, ask())
  if (findMissing(reply).length) reply = await ensureAccepted(what, ask())
  const empty = Object.fromEntries(findMissing(reply).map((list) => [list, []]))
  return { ...reply.data, ...empty } as Required<Data>
}

/** The scenes of each kind. */
interface KindList {
  scenes: Record<Kind, Params[]>
  /** The watch's scenes, as the last answer has them. */
  iwatchScenes: Params[]
}
/** Which scenes `readKinds` reads. */
interface KindQuery {
  kinds?: readonly Kind[]
  familyid?: string
  /** When to ask for the watch's scenes as well: with the first page or with each; never if absent. */
  iwatch?: 'first' | 'always'
}

/** Reads scenes by kind, each kind in pages of its own. False when a request doesn't get through. */
async function readKinds({ kinds: wanted = kinds, familyid, iwatch }: KindQuery): Promise<KindList | false> {
  const list: KindList = { scenes: { manual: [], condition: [], nfc: [] }, iwatchScenes: [] }
  const next = new Map<Kind, number>(wanted.map((kind) => [kind, firstIndex]))
  let isSilent = false
  for (let isFirst = true; next.size; isFirst = false) {
    const asksWatch = iwatch === 'always' || (iwatch === 'first' && isFirst)
    const begins = Object.fromEntries([...next].map(([kind, beginIndex]) => [kind, { beginIndex }]))
    const ask = () =>
      send(requests.kindPage, { familyid, ...begins, ...(asksWatch && { iwatch: true }) }).catch((error: unknown) => {
        LogUtil.error(tag, ' list ', (error as { error?: number })?.error)
        isSilent = true
        throw error
      })
    const asked = [...next.keys(), ...(asksWatch ? (['iwatch'] as const) : [])].map((kind) => `${kind}Scenes` as const)
    const page = await readLists('list', ask, asked).catch((error: unknown) => {
      if (isSilent) return undefined
      throw error
    })
    if (!page) return false
    if (asksWatch) list.iwatchScenes = page.iwatchScenes.filter(isRecord)
    if (asksWatch && isFirst && sceneCompanions.pairedWatch()) sceneCompanions.setShowForWatchScenes(list.iwatchScenes)
    for (const [kind, begin] of next) {
      const scenes = page[`${kind}Scenes`]
      list.scenes[kind].push(...scenes.filter(isRecord))
      const last = Number(scenes.findLast(isRecord)?.['index'])
      // An index that doesn't rise would bring the same page for ever.
      if (scenes.length === kindPageSize && last > begin) next.set(kind, last)
      else next.delete(kind)
    }
  }
  return list
}

/** Makes a function that sends its params as they are, together with `more`. */
const passOn =
  (method: RequestOptions['method'], path: RequestOptions['path'], more: Params = {}) =>
  (params: Params = {}): Promise<Result> =>
    send(endpoint<Params>(method, path), { ...params, ...more })

/** The cloud's requests about scenes. */
export const sceneHttp = {
  /** Reads all scenes, tap scenes first. False when a request doesn't get through. */
  async readSceneList(): Promise<Params[] | false> {
    const list = await readKinds(sceneCompanions.pairedWatch() ? { iwatch: 'first' } : {})
    return list && kinds.flatMap((kind) => list.scenes[kind])
  },
  /** Reads the tap scenes, of one home or of all. */
  async requestManualSceneList({ familyid }: { familyid?: string } = {}): Promise<Params[] | false> {
    const list = await readKinds({ kinds: ['manual'], ...(familyid && { familyid }) })
    return list && list.scenes.manual
  },
  /** Reads the scenes that tags start. */
  async requestTagSceneList(): Promise<Params[] | false> {
    const list = await readKinds({ kinds: ['nfc'] })
    return list && list.scenes.nfc
  },
  /** Reads the scenes that the watch shows. */
  async requestIWatchSceneList(): Promise<Params[] | false> {
    const list = await readKinds({ iwatch: 'always' })
    return list && list.iwatchScenes
  },
  /** The scenes of all homes, in the server's order. */
  async readAllSceneList(): Promise<Params[]> {
    const read = async (page: number) => {
      const fields = { page, size: pageSize, versionTag, associatedWebhook: false }
      return (await readLists('all scenes', () => send(requests.page, fields), ['scenes'])).scenes
    }
    const all = await read(0)
    for (let next = 1, count = 1; all.length === next * pageSize; next += count, count = pagesAtOnce) {
      const pages = await Promise.all(Array.from({ length: count }, (_, index) => read(next + index)))
      all.push(...pages.flat())
    }
    return all.filter(isRecord) // only now, as an empty record counts for its page
  },

  /** Adds a scene. Returns the fields that the cloud decides, or '' if it has given no id. */
  async addScene(scene: SceneEntity) {
    const { data } = await ensureAccepted('add', send(requests.add, scene.createAddParams()))
    if (!data?.id) return ''
    const { id, index: normalIndex, handlerType, controller = null } = data
    return { id, normalIndex, handlerType, controller }
  },
  /** Stores a changed scene. Returns whether the cloud or a hub in the home ("local") runs it from now on. */
  async updateScene(scene: SceneEntity): Promise<{ handlerType?: string }> {
    const { data } = await ensureAccepted('update', send(requests.update, scene.createUpdateParams()))
    return { handlerType: data?.handlerType }
  },
  async deleteScene({ id }: Pick<SceneEntity, 'id'>): Promise<true> {
    await ensureAccepted('delete', send(requests.remove, { id: id! }))
    return true
  },
  async sortScene(scenes: readonly SceneEntity[]): Promise<true> {
    await ensureAccepted('sort', send(requests.sort, { idList: scenes.map(({ id }) => id!) }))
    return true
  },
  /** Runs a scene, unless it is empty or a device no longer accepts what the scene does with it. */
  async excuteScene(scene: SceneEntity, sceneType?: string): Promise<Result> {
    const since = Date.now()
    if (scene.isEmpty || !(await refreshChannels(scene)) || !isExpected(since))
      return { error: ERROR_CODE_APP_MAP.ERROR_CODE_APP_DEFAULT_CODE }
    if (findMisused(scene)) return { ...WsErrors.ERROR_OTHER_WORK }
    return send(requests.run, { id: scene.id!, localDevice: true, sceneType })
  },

  /** Reads the runs of one scene. */
  getSceneHistories: ({ id }: SceneEntity, from: number, num: number): Promise<Result> =>
    send(requests.history, { id: id!, from, num }),
  /** Reads the runs of all scenes. */
  getSmartsceneHistoryList: passOn('POST', 'SMART_SCENE_V2_GET_HISTORY_NEW', { versionTag }),
  /** Stores which scenes the watch shows. */
  setSceneExtraList: (sceneList: unknown[]): Promise<Result> =>
    passOn('POST', 'SCENE_EXTRA_SETTTING')({ extType: 'iwatch', sceneList }),
  /** Gets a new id for a scene's tag. */
  getSceneObjectId: passOn('GET', 'GET_SMARTSCENE_OBJECTID'),
  /** Finds scenes by the fields that the caller gives. No page uses it. */
  getNeedDeleteScenes: passOn('POST', 'SMART_SCENES_V2_INTERNAL_GENERIC_QUERY_SCENES'),
  /** Changes several scenes in one request; false after a failure. No page uses it. */
  batchEditingScenes: (params: Params): Promise<Result | false> =>
    passOn(
      'PUT',
      'SMART_SCENES_V2',
    )(params).catch((error: { error?: number }) => {
      LogUtil.error(tag, ' batch ', error?.error)
      return false as const
    }),

  // Scenes that the cloud keeps for one hub, camera or panel
  createDeviceFeature: passOn('POST', 'SMART_SCENE_V2_DEVICE_FEATURE'),
  /** Changes the scene; creates it if there is none. */
  deviceFeatureSetting: passOn('POST', 'SMART_SCENE_V2_DEVICE_FEATURE'),
  /** `deviceFeatureExecute` under its older name. */
  excuteDeviceScene: (params: Params = {}): Promise<Result> => send(requests.switchFeature, params),
  /** Switches the scene on or off. */
  deviceFeatureExecute: (params: Params = {}): Promise<Result> => send(requests.switchFeature, params),
  deviceFeatureHistory: passOn('POST', 'SMART_SCENE_V2_DEVICE_FEATURE_HISTORY'),
  /** Reads the security log of a large wall panel. */
  miravoProFeatureHistory: passOn('GET', 'MIRAVOPRO_V2_DEVICE_HISTORY'),
}
