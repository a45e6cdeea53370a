import { action, autorun, computed, observable, observableRef, observableShallow, runInAction, untracked } from 'mobx'
import { incompleteAnswer } from '../../connectivity/http/failure'
import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { SHARE_EXPIRED_MAP } from '../../core/errors/codes'
import { writeList } from '../../core/util/words'
import { type Changed, changeRecord } from '../changes/changeRecord'
import { mergeOrder } from '../changes/mergeEdits'
import { mayChangeHome } from '../model/homeRights'
import { homeStore } from '../model/HomeStore'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { setOperationInitRules } from '../plugins/functions/DynamicDeviceFunctions'
import type { Params } from '../templates/template'
import { toast } from '../../ui/toasts/ToastUtil'
import { lastScenes } from './lastScenes'
import { sceneCompanions } from './sceneCompanions'
import type { SceneDeviceTask, SceneDeviceTriggerInfo } from './sceneDevices'
import { SceneEntity } from './SceneEntity'
import { sceneHttp } from './sceneHttp'
import type { SceneTask } from './SceneTask'
import { sceneWorld } from './sceneWorld'
import { takeOut } from './takeOut'
import { findElsewhere, forgetThingsElsewhere } from './thingsElsewhere'
import { getPhoneZone } from './timerInfo'

export const STORE_KEY = { SCENE_FILTER_FAMILY: 'SCENE_FILTER_FAMILY' } as const
const allHomes = '-99'
/** The home whose scenes are shown. */
interface FilterHome {
  id: string
  name: string
}
/** The cloud's code for a scene that doesn't exist, or that this user may no longer see. */
export const { ERROR_CODE_SHARE_EXPIRED_405: sceneGone } = SHARE_EXPIRED_MAP
/** What the caller of `change` has read already. */
interface Known {
  /** The cloud's list, if it has just been read. */
  records?: readonly Params[]
  /** The scene as the editor opened it. The change fails if the cloud's record lacks its parts or can't be read. */
  opened?: SceneEntity
}
interface Place {
  latitude: number
  longitude: number
  locale: string
}

/** Whether a tap starts the scene. */
export const isTap = ({ condition }: SceneEntity): boolean => condition?.type === 'click'

/** The cloud's record of a scene. The scene is built when it is first used: hundreds of them would hold up the start. */
class SentScene {
  private made?: SceneEntity
  constructor(
    readonly record: Params,
    /** If this text is the same after the next load, the scene needn't be built anew. */
    readonly source: string,
  ) {}
  get id(): string {
    return this.record['id']
  }
  get isMade(): boolean {
    return Boolean(this.made)
  }
  get scene(): SceneEntity {
    return (this.made ??= untracked(() => SceneEntity.createFromServerData(this.record)))
  }
}

const getScene = (one: SentScene | SceneEntity): SceneEntity => (one instanceof SentScene ? one.scene : one)

/** The user's scenes, of every home. */
class Store {
  @observableRef private accessor list: readonly (SentScene | SceneEntity)[] = []
  /** The user has put the scenes in an order of their own since the last load. */
  @observable accessor sceneSortState = false
  /** Whether the list has come from the cloud. */
  @observable accessor isFinishRequest = false
  /** The home whose scenes are shown; at first all homes. */
  @observableRef accessor sceneFilterFamily = this.defaultSceneFilterfamily()
  /** The last place that was looked up for a window of daylight. */
  @observableRef accessor locationData: Place | undefined
  /** Devices of several homes, gathered by the screens that choose among them. */
  @observableShallow accessor allFamilyListData: unknown[] = []
  /** Number of changes of the shown scenes. A list that was asked for before the last one is out of date. */
  changes = 0

  @computed get sceneList(): SceneEntity[] {
    return this.list.map(getScene)
  }
  set sceneList(list: SceneEntity[]) {
    this.list = list
  }
  /** Preselects scenes by the cloud's records, so that not all have to be built. Check the result: it may hold others. */
  getLikely(mayBeMeant: (record: Params) => boolean): SceneEntity[] {
    const isLikely = (one: SentScene | SceneEntity) =>
      !(one instanceof SentScene) || one.isMade || mayBeMeant(one.record)
    return this.list.filter(isLikely).map(getScene)
  }

  /** The filter that shows all homes. Pages have their own text for it. */
  defaultSceneFilterfamily(): FilterHome {
    return { id: allHomes, name: '' }
  }

  /** Follows sign-outs, and saves the home tab's scenes for the next start. Returns a function that stops this. */
  init(): () => void {
    void DataStorageUtils.get<FilterHome>(STORE_KEY.SCENE_FILTER_FAMILY).then((home) => {
      if (home?.id && currentUserStore.at) runInAction(() => (this.sceneFilterFamily = home))
    })
    const stops = [
      autorun(() => {
        if (!currentUserStore.at) runInAction(() => this.clear())
      }),
      autorun(() => {
        if (this.isFinishRequest) lastScenes.save(this.homeTaps.map((scene) => scene.toRecord()))
      }),
    ]
    return () => stops.forEach((stop) => stop())
  }
  private clear(): void {
    this.clearSceneStore()
    this.clearSceneFilterFamily()
    forgetThingsElsewhere()
    this.locationData = undefined
    this.allFamilyListData = []
  }
  /** Forgets the scenes: the list then counts as not loaded. */
  @action clearSceneStore(): void {
    this.changes++ // an answer that is still on its way belongs to the user who has left
    this.sceneList = []
    this.isFinishRequest = false
  }
  @action clearSceneFilterFamily(): void {
    this.sceneFilterFamily = this.defaultSceneFilterfamily()
    void DataStorageUtils.delete(STORE_KEY.SCENE_FILTER_FAMILY)
  }
  /** Shows the scenes of one home, also after the next start. */
  @action saveSceneFilterFamily({ id, name }: FilterHome): void {
    this.sceneFilterFamily = { id, name }
    void DataStorageUtils.save(STORE_KEY.SCENE_FILTER_FAMILY, { id, name }).catch(() => undefined)
  }

  /** Takes over the cloud's list and its order. Null empties the list, but doesn't count as an answer. */
  @action setSceneList(records: Params[] | null): void {
    this.sceneSortState = false
    const known = new Map(this.list.map((one) => [one.id, one]))
    this.list = (records ?? []).map((record) => {
      const before = known.get(record['id'])
      const source = [this.changes, getPhoneZone(), JSON.stringify(record)].join(' ') // its times are this phone's
      if (before instanceof SentScene && before.source === source) return before
      return new SentScene(record, source)
    })
    if (!records) return
    this.isFinishRequest = true
    LogUtil.info('SceneStore ', 'scenes ', this.list.length)
  }

  getSceneList(): SceneEntity[] {
    return this.sceneList
  }
  getSceneWithID(id: string): SceneEntity | undefined {
    return this.sceneList.find((scene) => scene.id === id)
  }
  private inOrder(scenes: SceneEntity[]): SceneEntity[] {
    return this.sceneSortState ? scenes.sort((a, b) => a.normalIndex - b.normalIndex) : scenes
  }
  /** The tap scenes. */
  getNormalSceneList(list: readonly SceneEntity[]): SceneEntity[] {
    return this.inOrder(list.filter(isTap))
  }
  /** Automations, and the scenes that a tag starts. */
  getInterSceneList(list: readonly SceneEntity[]): SceneEntity[] {
    return this.inOrder(list.filter((scene) => scene.condition && !isTap(scene)))
  }
  /** The user's scenes that start after this one, run it, or switch it on or off. */
  findUsersOf({ id }: Pick<SceneEntity, 'id'>): SceneEntity[] {
    const isUsed = ({ condition, taskList }: SceneEntity) =>
      taskList.some(({ actionTask }) => actionTask?.id === id) ||
      Boolean(condition?.triggers.some(({ otherSceneInfo }) => otherSceneInfo?.id === id))
    return this.sceneList.filter((scene) => scene.id !== id && scene.isBelongToCurrenUser && isUsed(scene))
  }
  /** The lowest place in the user's order. A new scene gets one before it. */
  getMinIndex(): number {
    return this.sceneList.length ? Math.min(...this.sceneList.map(({ normalIndex }) => normalIndex)) : 0
  }
  /** The tap scenes that homes show on their first page. */
  @computed private get homeTaps(): SceneEntity[] {
    const likely = this.getLikely(({ sceneType, showOnHomepage }) => sceneType === 'manual' && showOnHomepage)
    return this.getNormalSceneList(likely).filter(({ showOnHomepage }) => showOnHomepage)
  }
  /** The current home's tap scenes on its first page; until the cloud has answered, as saved at the last start. */
  @computed get homePageSceneList(): SceneEntity[] {
    const { id } = homeStore.currentHome
    const isHere = ({ familyid }: Params) => familyid === id
    if (this.isFinishRequest) return this.homeTaps.filter(isHere)
    return lastScenes.records.filter(isHere).map((record) => SceneEntity.createFromServerData(record))
  }
  /** The device or group; only its id if the current home doesn't have it. */
  getDeviceOrGroupFromTask(record: SceneDeviceTask | SceneDeviceTriggerInfo) {
    return record.needRequestDeviceInfo ?? record.device
  }

  setSortState(flag: boolean): void {
    this.sceneSortState = flag
  }
  /** Shows a new scene that the cloud has accepted. */
  @action add(scene: SceneEntity): void {
    this.changes++
    this.sceneList = [scene, ...this.sceneList.filter(({ id }) => id !== scene.id)]
  }
  @action update(scene: SceneEntity): void {
    this.changes++
    this.sceneList = this.sceneList.map((one) => (one.id === scene.id ? scene : one))
  }
  /** Removes a deleted scene from the list, and from all that refers to it on this phone. */
  @action delete(scene: SceneEntity): void {
    this.changes++
    const { id } = scene
    this.sceneList = this.sceneList.filter((one) => one.id !== id)
    for (const one of this.sceneList) dropTasks(one, ({ actionTask }) => actionTask?.id === id)
    sceneCompanions.removeSceneSiri(scene)
    for (const thing of ThingsStore.thingsList) thing.sceneTemplate?.onDeleteScene?.(thing, scene)
  }

  /**
   * Changes a scene as it is in the cloud now: another phone may have changed it since the last load. The list follows; a
   * scene that has been deleted meanwhile ends with `sceneGone`.
   */
  async change(
    id: string,
    change: (fresh: SceneEntity) => unknown,
    { records, opened }: Known = {},
  ): Promise<Changed<SceneEntity, unknown>> {
    let known = records
    const read = async () => {
      const fresh = known ?? (await this.readForChange([id]))
      known = undefined // a second reading looks whether the change has arrived
      return findFresh(id, fresh, opened)
    }
    const result = await changeRecord({
      key: `scene ${id}`,
      read,
      change(fresh) {
        change(fresh)
        return fresh
      },
      async write(scene) {
        const { handlerType = null } = await sceneHttp.updateScene(scene)
        scene.handlerType = handlerType
      },
      toPlain: (scene) => scene.createAddParams(),
    })
    if (!result.error && result.record) this.update(result.record)
    return result
  }
  /** Reads all scenes; once more if one of these lacks its actions, triggers or times: what is missing twice is empty. */
  private async readForChange(ids: readonly string[]): Promise<Params[]> {
    const { changes } = this
    const first = await sceneHttp.readAllSceneList()
    const isHalf = first.some((record) => ids.includes(record['id']) && lacksList(record))
    const records = isHalf ? await sceneHttp.readAllSceneList() : first
    if (changes === this.changes) this.setSceneList(records)
    return records
  }

  /** Saves a new order. */
  async setNormalSceneIndex(list: readonly SceneEntity[] = []): Promise<void> {
    this.setSortState(true)
    try {
      await sceneHttp.sortScene(list)
    } catch (error) {
      LogUtil.error('setNormalSceneIndex error ', (error as { error?: number })?.error)
      throw error
    }
    runInAction(() => {
      this.changes++
      const sorted = list.flatMap(({ id }) => this.getSceneWithID(id!) ?? [])
      this.sceneList = mergeOrder(this.sceneList, sorted) // scenes that were never sorted share one index
      // these scenes exchange their places: others, which weren't on the page, keep theirs
      const places = sorted.map(({ normalIndex }) => normalIndex).sort((a, b) => a - b)
      sorted.forEach((scene, place) => (scene.normalIndex = places[place]!))
    })
  }

  /** Removes a deleted device or group from the listed scenes. In the cloud this happens by itself. */
  @action updateSceneListWithDevice(thing: Thing): void {
    const emptied: SceneEntity[] = []
    this.changes++
    for (const scene of this.sceneList) {
      const { triggers, tasks, isTouched, isEmptied } = takeOut(scene, (device) => device.isAbout(thing))
      if (isEmptied) emptied.push(scene)
      else if (isTouched) {
        if (scene.condition) scene.condition.triggers = triggers
        scene.taskList = tasks
      }
    }
    for (const scene of emptied) this.delete(scene)
  }
  /** Changes several scenes after one reading of the list. False if one couldn't be changed; deleted ones don't count. */
  async changeAll(scenes: readonly SceneEntity[], change: (fresh: SceneEntity) => unknown): Promise<boolean> {
    if (!scenes.length) return true
    const ids = scenes.map(({ id }) => id!)
    const records = await this.readForChange(ids).catch(() => undefined)
    if (!records) return false
    const results = await Promise.all(ids.map((id) => this.change(id, change, { records })))
    return results.every(({ error, failed }) => !error || error === sceneGone || failed === 'signedOut')
  }
  /**
   * Removes actions from scenes because what they use was deleted. If that fails, the user is told which scenes still have
   * them, and the list shows them again.
   */
  async removeTasks(scenes: readonly SceneEntity[], isGone: (task: SceneTask) => boolean): Promise<void> {
    if (await this.changeAll(scenes, (fresh) => dropTasks(fresh, isGone))) return
    const records = await this.readForChange([]).catch(() => undefined)
    const isLeft = (record: Params) => SceneEntity.createFromServerData(record).taskList.some(isGone)
    const left = records?.filter(isLeft).map((record) => record['id'])
    const names = scenes.filter(({ id }) => left?.includes(id) ?? true).map(({ name }) => name)
    if (names.length) toast('SCENES_LEFT', { scenes: writeList(names) })
  }
  /** Removes the actions that need a temperature controller, after the controller was removed. */
  async updateSceneListWithTemp(thing: Thing): Promise<void> {
    const isLost = (task: SceneTask) =>
      Boolean(task.deviceTask?.operations.some((one) => one.needDeleteWhenRemoveTemp?.(thing)))
    this.changes++
    const changed = this.sceneList.filter((scene) => dropTasks(scene, isLost))
    LogUtil.info('SceneStore ', 'scenes without their temperature controller ', changed.length)
    await this.removeTasks(changed, isLost)
  }
  /** Renews the copies of a device's settings that actions hold, after a change. False if a scene couldn't be changed. */
  updateSceneListWithSettings(thing: Thing): Promise<boolean> {
    const renew = (fresh: SceneEntity) => {
      for (const { operation, value } of findOldSettings(fresh, thing)) operation.value = value
    }
    return this.changeAll(this.findScenesWithOldSettings(thing), renew)
  }
  /** The scenes whose actions hold older copies of a device's settings. */
  findScenesWithOldSettings(thing: Thing): SceneEntity[] {
    return this.sceneList.filter((scene) => findOldSettings(scene, thing).length)
  }

  setLocationData({ latitude = 0, longitude = 0, locale = '' }: Partial<Place>): void {
    this.locationData = { latitude, longitude, locale }
  }
}

/** The actions that hold an older copy of a device's settings, each with the present one. */
const findOldSettings = ({ taskList }: SceneEntity, thing: Thing) =>
  taskList
    .flatMap(({ deviceTask }) => deviceTask?.operations ?? [])
    .map((operation) => ({ operation, value: operation.renew?.(thing) }))
    .filter(({ value }) => value !== undefined)

/** Removes these actions from the scene; true if it had any. */
export function dropTasks(scene: SceneEntity, isGone: (task: SceneTask) => boolean): boolean {
  const rest = scene.taskList.filter((task) => !isGone(task))
  if (rest.length === scene.taskList.length) return false
  runInAction(() => (scene.taskList = rest))
  return true
}

/** Whether actions, triggers or times are missing. The cloud leaves out empty lists, but an answer may also have lost one. */
function lacksList({ sceneType, operations, condition, optRanges }: Params): boolean {
  const isAutomation = sceneType !== 'manual' && sceneType !== 'nfc'
  return !operations || (isAutomation && !(condition?.triggers && optRanges))
}
/** Reads the scene from the cloud's list. `opened`: see `Known`. */
function findFresh(id: string, records: readonly Params[], opened?: SceneEntity): SceneEntity {
  const record = records.find((one) => one['id'] === id)
  if (!record) throw { error: sceneGone }
  const fresh = SceneEntity.createFromServerData(record)
  const isAutomation = fresh.condition?.getSceneType() === 'condition'
  const lacksActions = !record['operations'] && opened?.taskList.length
  const lacksTriggers = isAutomation && !record['condition']?.triggers && opened?.condition?.triggers.length
  if (lacksActions || lacksTriggers || (opened && !fresh.isReadable)) throw incompleteAnswer
  return fresh
}

export const SceneStore = new Store()

const getRooms = () => homeStore.homeList.flatMap(({ roomList = [] }) => roomList)
Object.assign(sceneWorld, {
  findScene: (id) => SceneStore.getSceneWithID(id),
  showScene: (scene) => SceneStore.update(scene),
  isSceneGone: (id) => SceneStore.isFinishRequest && !SceneStore.getSceneWithID(id),
  findThing: (id) => ThingsStore.findDeviceEntityByGroupIdOrDeviceId(id) ?? findElsewhere(id),
  isHere: (id) => Boolean(ThingsStore.findDeviceEntityByGroupIdOrDeviceId(id)),
  isOthers: (id) =>
    SceneStore.sceneList.some((scene) => !scene.isBelongToCurrenUser && scene.getThingsElsewhere().includes(id)),
  getRoomName: ({ family }) => getRooms().find(({ id }) => id === family.roomid)?.name ?? '',
  getInitRules: setOperationInitRules,
  isOwnHome: mayChangeHome,
  getHomeOfNewScene: () => (mayChangeHome() ? homeStore.currentHome : homeStore.ownHomeList[0]),
} satisfies Partial<typeof sceneWorld>)
