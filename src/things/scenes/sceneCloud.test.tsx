/*
 * Loads, changes, deletes and runs scenes through the real store and entities, while a stubbed
 * `fetch` plays the cloud. A test sets answers by path, and the stub notes the requests in
 * `asked`, so both what was sent and what the store shows can be checked. A path without an answer
 * succeeds with empty data. The stores are shared by the whole file, so a user with two homes is
 * signed in before a test and the stores are emptied after it. Tests that call `SceneStore.init`
 * also have to stop it themselves.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { setHttpContext } from '../../connectivity/http/context'
import { V2ApiPaths } from '../../connectivity/http/paths'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { getHostConfig } from '../../core/config/connectivity'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { I18n } from '../../core/texts/I18n'
import { homeStore } from '../model/HomeStore'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { DynamicFunctionTemplates } from '../plugins/functions/DynamicFunctionTemplates'
import type { Params } from '../templates/template'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { lastScenes } from './lastScenes'
import { SceneOperation } from './sceneContract'
import { SceneEntity } from './SceneEntity'
import { sceneHttp } from './sceneHttp'
import { requestAllSceneList, requestSceneList } from './sceneService'
import { STORE_KEY, SceneStore } from './SceneStore'
import { SceneTask } from './SceneTask'
import { forgetThingsElsewhere, loadNames } from './thingsElsewhere'

/**
 * Gets the fields of the request. It may return a promise, as the stub waits for it; that is how
 * tests hold an answer back.
 */
type Answer = (fields: Params) => unknown
let answers: Partial<Record<string, Answer>>
/** The requests that the cloud has got. */
let asked: { path: string; fields: Params }[]
/** Answers one path from now on. */
const setCloudAnswer = (path: keyof typeof V2ApiPaths, answer: Answer) => (answers[V2ApiPaths[path]] = answer)
const ok = (data: unknown = {}) => ({ error: 0, data })

/** A scene as the cloud stores it. */
const createRecord = (id: string, more: Params = {}): Params => ({
  id,
  name: id,
  sceneType: 'manual',
  familyid: 'own',
  ...more,
})
/**
 * `from` shifts both ids and indexes: `createRecords(2, 14)` gives s14 and s15 with the indexes 14
 * and 15.
 */
const createRecords = (count: number, from = 0) =>
  Array.from({ length: count }, (_, place) => createRecord(`s${from + place}`, { index: from + place }))
/**
 * Puts records straight into the store without a request, so `asked` afterwards holds just what
 * the test itself has caused.
 */
const setScenes = (...list: Params[]) => SceneStore.setSceneList(list)
const shownIds = () => SceneStore.sceneList.map(({ id }) => id)
const findScene = (id: string) => SceneStore.getSceneWithID(id)!

beforeEach(() => {
  answers = {}
  asked = []
  vi.stubGlobal('fetch', async (url: string, { body }: { body?: string }) => {
    // The configuration for 'eu' puts a region before the path; it is cut off so that the rest
    // matches the values of `V2ApiPaths`.
    const path = new URL(url).pathname.replace('/region/eu', '')
    const fields = JSON.parse(body ?? '{}')
    // Noted before the answer is worked out, so an answer can count its own request:
    // `asked.length` is 1 during the first.
    asked.push({ path, fields })
    // The fallback also covers an answer function that returns undefined, such as one whose
    // prepared list has run out.
    return new Response(JSON.stringify((await answers[path]?.(fields)) ?? ok()))
  })
  setHttpContext({ isNetConnected: true, at: 'at', uniqueId: '', config: getHostConfig('eu') })
  runInAction(() => {
    currentUserStore.at = 'at'
    // `createRecord` puts scenes into 'own' unless told otherwise; 'joined' is the home in which
    // the user is a guest.
    homeStore.homeList = [
      { id: 'own', name: 'Home', familyType: 1 },
      { id: 'joined', name: 'Flat', familyType: 2 },
    ]
    homeStore.currentHome = homeStore.homeList[0]!
  })
})
afterEach(() => {
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
  // Puts back the shared state that `beforeEach` and the tests have set, so that no scene, home or
  // thing leaks into the next test.
  runInAction(() => {
    currentUserStore.at = ''
    homeStore.homeList = []
    homeStore.currentHome = {} as never
    ThingsStore.thingsList = []
  })
  SceneStore.clearSceneStore()
})

describe('the list', () => {
  // A page with fewer than 30 scenes ends the list, so 29 need one request and 31 need two. 150
  // fill pages 0 to 4 exactly, and a full page can't show that it is the last, so page 5 is asked
  // for and comes back empty.
  it.each([
    { count: 29, pages: [0] },
    { count: 31, pages: [0, 1] },
    { count: 150, pages: [0, 1, 2, 3, 4, 5] },
  ])('of $count is loaded in pages of 30, several at once after the second', async ({ count, pages }) => {
    setCloudAnswer('SMART_SCENE_V2_MY_SCNE', ({ page }) =>
      ok({ scenes: createRecords(count).slice(30 * page, 30 * page + 30) }),
    )
    await requestAllSceneList()
    expect(asked[0]!.fields).toMatchObject({ page: 0, size: 30, versionTag: '2.0', associatedWebhook: false })
    expect(asked.map(({ fields }) => fields['page'])).toEqual(pages)
    // The order must be that of the cloud, although later pages are requested together.
    expect(shownIds()).toEqual(createRecords(count).map(({ id }) => id))
  })

  it('makes only those scenes anew that have changed', () => {
    setScenes(createRecord('a'), createRecord('b'))
    const [a, b] = SceneStore.sceneList
    setScenes(createRecord('b', { name: 'B' }), createRecord('a'))
    expect(shownIds()).toEqual(['b', 'a'])
    // The unchanged record keeps its object, even at another position. The changed one gets a new
    // object, and the old object still has its old name.
    expect(findScene('a')).toBe(a)
    expect([findScene('b').name, b!.name]).toEqual(['B', 'b'])
    // The record that follows equals the first one, so comparing it with the last record from the
    // cloud would keep the local name. After `update`, the cloud's version has to win again.
    a!.name = 'changed here'
    SceneStore.update(a!)
    setScenes(createRecord('a'))
    expect(findScene('a').name).toBe('a')
  })

  it('shows the hours of the zone to which the phone has travelled', () => {
    const zone = vi.spyOn(Date.prototype, 'getTimezoneOffset')
    // Eight o'clock in zone 0, which is nine in a zone one hour to the east.
    const timerInfo = { type: 'dayOfWeek', days: [2], hour: 8, minute: 0, zone: 0 }
    const automation = {
      sceneType: 'condition',
      condition: { type: 'or', triggers: [{ triggerType: 'timer', timerInfo }] },
    }
    const getHour = (east: number) => {
      // `getTimezoneOffset` counts minutes to the west, so two hours east is -120.
      zone.mockReturnValue(-60 * east)
      // The record is the same both times; the scene has to be built anew because the zone has
      // changed.
      setScenes(createRecord('a', automation))
      return findScene('a').condition!.triggers[0]!.timeInfo!.dayOfWeek.hour
    }
    // In zone 0 the hour stays 8; two hours further east it becomes 8 + 2 = 10.
    expect([getHour(0), getHour(2)]).toEqual([8, 10])
  })

  it('reads each kind page by page, also after an empty record, and stops if the index doesn’t rise', async () => {
    const first = -9999999
    // The first manual page has 15 entries, 14 scenes and an empty one, and so counts as full. The
    // 14 conditions are a short page and end that kind. The nfc page is full too, but its scenes
    // share the index 3.
    setCloudAnswer('SMART_SCENE_LIST_V2', ({ manual, condition, nfc }) =>
      ok({
        ...(manual && {
          manualScenes: manual.beginIndex === first ? [...createRecords(14), null] : createRecords(2, 14),
        }),
        ...(condition && { conditionScenes: createRecords(14) }),
        ...(nfc && { nfcScenes: Array.from({ length: 15 }, () => createRecord('n', { index: 3 })) }),
      }),
    )
    expect(await requestSceneList()).toBe(false)
    // The second request goes on from the highest index so far, 13 for manual and 3 for nfc, and
    // leaves conditions out. Then manual brings two scenes and ends, and nfc ends because its
    // index is still 3; otherwise it would be asked for without end.
    expect(asked.map(({ fields: { manual, condition, nfc } }) => ({ manual, condition, nfc }))).toEqual([
      { manual: { beginIndex: first }, condition: { beginIndex: first }, nfc: { beginIndex: first } },
      { manual: { beginIndex: 13 }, nfc: { beginIndex: 3 } },
    ])
    // The empty entry isn't counted: 14 + 2 manual scenes, 14 conditions, and both nfc pages of
    // 15.
    expect(SceneStore.sceneList).toHaveLength(16 + 14 + 30)
  })

  it('stays as it is when the cloud refuses, and is empty when it is missing twice', async () => {
    // Used up in this order: one refusal for the first load, a missing list and then a scene for
    // the second, and two missing lists for the third.
    const answers = [{ error: 500 }, ok(), ok({ scenes: [createRecord('a')] }), ok(), ok()]
    setCloudAnswer('SMART_SCENE_V2_MY_SCNE', () => answers.shift())
    setScenes(createRecord('old'))
    // A refusal is thrown to the caller and must leave the old scenes in place.
    await expect(requestAllSceneList()).rejects.toMatchObject({ error: 500 })
    expect(shownIds()).toEqual(['old'])
    // The first answer has no `scenes`, which isn't yet believed: the list is read again and
    // brings 'a'.
    await requestAllSceneList()
    expect(shownIds()).toEqual(['a'])
    await requestAllSceneList() // the last scene was deleted elsewhere
    expect([shownIds(), SceneStore.isFinishRequest]).toEqual([[], true])
    setCloudAnswer('SMART_SCENE_LIST_V2', () => ok({ manualScenes: [createRecord('b')] }))
    await requestSceneList()
    expect(shownIds()).toEqual(['b'])
  })

  it('comes from the newest load, and never from one of a user who has signed out', async () => {
    // Holds the function that settles each open request, so the test decides in which order the
    // answers come.
    const waiting: ((answer: unknown) => void)[] = []
    setCloudAnswer('SMART_SCENE_V2_MY_SCNE', () => new Promise((done) => waiting.push(done)))
    const loads = [requestAllSceneList(), requestAllSceneList()]
    await vi.waitFor(() => expect(waiting).toHaveLength(2))
    // The older load is answered first. Its list must not be shown, since a newer load is under
    // way.
    waiting[0]!(ok({ scenes: [createRecord('old')] }))
    const first = loads[0]!.then(shownIds) // the older load ends with the newer one's list
    await vi.waitFor(() => expect(shownIds()).toEqual([]))
    waiting[1]!(ok({ scenes: [createRecord('new')] }))
    expect(await first).toEqual(['new'])
    await loads[1]

    const last = requestAllSceneList()
    await vi.waitFor(() => expect(waiting).toHaveLength(3))
    // Signs out while the third request is still open; its late answer must not fill the emptied
    // store.
    currentUserStore.at = ''
    SceneStore.clearSceneStore()
    waiting[2]!(ok({ scenes: [createRecord('of another user')] }))
    await last
    expect(shownIds()).toEqual([])
  })

  it('is asked for again when a scene was saved meanwhile', async () => {
    setScenes(createRecord('a'))
    setCloudAnswer('SMART_SCENE_V2_MY_SCNE', () => {
      // Saves 'b' while the first answer is on its way. That answer doesn't know 'b' yet, so using
      // it would make the new scene vanish; the second reading contains both.
      if (asked.length === 1) SceneStore.add(SceneEntity.createFromServerData(createRecord('b')))
      return ok({ scenes: asked.length === 1 ? [createRecord('a')] : [createRecord('a'), createRecord('b')] })
    })
    await requestAllSceneList()
    expect(shownIds()).toEqual(['a', 'b'])
  })
})

it('a new scene gets its id and position from the cloud', async () => {
  // The cloud's `index` comes back as `normalIndex`, and the `controller` that is left out here
  // becomes null.
  setCloudAnswer('SMART_SCENE_V2', () => ok({ id: 'new', index: 7, handlerType: 'local' }))
  const scene = new SceneEntity()
  // A scene made on the phone belongs to the current home from the start.
  expect(scene).toMatchObject({ familyid: 'own', familyName: 'Home' })
  expect(await sceneHttp.addScene(scene)).toEqual({
    id: 'new',
    normalIndex: 7,
    handlerType: 'local',
    controller: null,
  })
  setCloudAnswer('SMART_SCENE_V2', () => ({ error: 403 }))
  await expect(sceneHttp.addScene(scene)).rejects.toMatchObject({ error: 403 })
})

describe('the store', () => {
  it('keeps the cloud’s order until the user changes it', async () => {
    // The indexes 3, 1, 2 differ from the order of the list on purpose: the order of the list
    // counts, not a sort by index.
    setScenes(createRecord('a', { index: 3 }), createRecord('b', { index: 1 }), createRecord('c', { index: 2 }))
    const getOrder = () => SceneStore.getNormalSceneList(SceneStore.sceneList).map(({ id }) => id)
    expect(getOrder()).toEqual(['a', 'b', 'c'])
    await SceneStore.setNormalSceneIndex([findScene('c'), findScene('a'), findScene('b')])
    expect(asked[0]).toMatchObject({ fields: { idList: ['c', 'a', 'b'] } })
    expect(getOrder()).toEqual(['c', 'a', 'b'])
    // The new indexes follow the places in the list that was passed in, counted from 1.
    expect(['c', 'a', 'b'].map((id) => findScene(id).normalIndex)).toEqual([1, 2, 3])
    setCloudAnswer('SMART_SCENE_V2_SORTS', () => ({ error: 500 }))
    await expect(SceneStore.setNormalSceneIndex([findScene('a')])).rejects.toMatchObject({ error: 500 })
    // After the refusal 'a' keeps the 2 from the sort before; as the first of the new list it
    // would have become 1.
    expect(findScene('a').normalIndex).toBe(2)
  })

  it('shows the user’s order at once, also of scenes that were never sorted', async () => {
    setScenes(createRecord('a'), createRecord('b'), createRecord('c'))
    // Sorts two of three scenes. They swap the first and third place between them, and 'b', which
    // isn't named, stays in the middle.
    await SceneStore.setNormalSceneIndex([findScene('c'), findScene('a')])
    expect(shownIds()).toEqual(['c', 'b', 'a'])
  })

  it('changes the scene as it is in the cloud, with another phone’s changes', async () => {
    const createAutomation = (name: string) =>
      createRecord('a', { name, sceneType: 'condition', condition: { type: 'or' } })
    // The phone knows 'old' and a scene 'b', while the cloud has renamed the one and no longer has
    // the other.
    setScenes(createAutomation('old'), createRecord('b'))
    setCloudAnswer('SMART_SCENE_V2_MY_SCNE', () => ok({ scenes: [createAutomation('new')] }))
    expect(await SceneStore.change('a', (fresh) => (fresh.validity = false))).toMatchObject({ error: 0 })
    // The request carries the name from the cloud, not the phone's old one. Turning a scene off is
    // written as `disable: true` within its condition.
    expect(asked.at(-1)!.fields).toMatchObject({ name: 'new', condition: { disable: true } })
    // Reading before the change also refreshes the list, so 'b' disappears from it.
    expect([shownIds(), findScene('a').name, findScene('a').validity]).toEqual([['a'], 'new', false])
    // A scene that the reading doesn't contain can't be changed; `failed: 'read'` tells that
    // nothing was written.
    expect(await SceneStore.change('b', () => undefined)).toMatchObject({ error: 405, failed: 'read' })
  })

  it('changes a scene although another record in the cloud’s list is empty', async () => {
    const scene = createRecord('a', { operations: [] })
    setCloudAnswer('SMART_SCENE_V2_MY_SCNE', () => ok({ scenes: [null, scene] }))
    await requestAllSceneList()
    expect([await SceneStore.change('a', (fresh) => (fresh.notify = true)), shownIds()]).toMatchObject([
      { error: 0 },
      ['a'],
    ])
  })

  it('stays empty if the user signs out before a change has read the scenes', async () => {
    // `init` makes the store follow the session, so the sign-out during the request empties it.
    // The scene that then arrives must not be put back.
    const stop = SceneStore.init()
    setScenes(createRecord('a', { operations: [] }))
    setCloudAnswer('SMART_SCENE_V2_MY_SCNE', () => {
      runInAction(() => (currentUserStore.at = ''))
      return ok({ scenes: [createRecord('a', { operations: [] })] })
    })
    await SceneStore.change('a', () => undefined)
    expect([shownIds(), SceneStore.isFinishRequest]).toEqual([[], false])
    stop()
  })

  describe('a record that lacks a list', () => {
    const condition = { type: 'or', triggers: [{ triggerType: 'sun', sunInfo: { type: 'sunset' } }] }
    const operations = [{ actionType: 'delay', delayInfo: { seconds: 5 } }]
    const whole = createRecord('a', {
      sceneType: 'condition',
      condition,
      optRanges: [{ optTime: 'any', week: [7] }],
      operations,
    })
    // The replacer leaves out the key at any depth, so it also works for `triggers`, which lies
    // inside `condition`.
    const omitList = (list: string): Params =>
      JSON.parse(JSON.stringify(whole, (key, value) => (key === list ? undefined : value)))
    /** Turns it off after these readings, and answers what is written. */
    const turnOff = async (...readings: Params[]): Promise<Params> => {
      // Each reading takes the next record, so a test can let a list be missing once or twice.
      setCloudAnswer('SMART_SCENE_V2_MY_SCNE', () => ok({ scenes: [readings.shift()] }))
      expect(await SceneStore.change('a', (fresh) => (fresh.validity = false))).toMatchObject({ error: 0 })
      return asked.at(-1)!.fields
    }

    it.each(['operations', 'triggers', 'optRanges'])('is read once more before it is written: %s', async (list) => {
      setScenes(whole)
      const off = { ...condition, disable: true }
      // The list is missing in the first reading and there in the second. What is written must
      // contain it, or turning the scene off would delete its contents.
      expect(await turnOff(omitList(list), whole)).toMatchObject({ ...whole, condition: off })
      // the cloud leaves out what is empty: the scene can be changed all the same
      const sent = await turnOff(omitList(list), omitList(list))
      // Missing twice means that the list is empty, and it is left out of the request too.
      // `triggers` has to be looked for inside the condition.
      expect(list === 'triggers' ? sent['condition'] : sent).not.toHaveProperty(list)
      expect([findScene('a').validity, findScene('a').isReadable]).toEqual([false, true])
    })
  })

  it('changes many scenes after one reading', async () => {
    const scenes = ['a', 'b', 'c'].map((id) => createRecord(id, { operations: [] }))
    setScenes(...scenes)
    // The cloud no longer has 'a', so only 'b' and 'c' can be changed.
    setCloudAnswer('SMART_SCENE_V2_MY_SCNE', () => ok({ scenes: scenes.slice(1) }))
    expect(await SceneStore.changeAll(SceneStore.sceneList, (fresh) => (fresh.notify = true))).toBe(true)
    // The reading has no id and shows up as undefined. That it comes once, before both writes,
    // proves that the scenes share one reading.
    expect(asked.map(({ fields: { id, notify } }) => id && [id, notify])).toEqual([undefined, ['b', true], ['c', true]])
    expect(shownIds()).toEqual(['b', 'c'])
  })

  it('names only the scenes that still run a deleted one', async () => {
    const operations = [{ actionType: 'scene', sceneInfo: { id: 'gone', action: 'operate' } }]
    // Stands for the cloud's memory: a successful write replaces the scene by one without
    // operations, and later readings see that.
    const stored = new Map(['a', 'b', 'c'].map((id) => [id, createRecord(id, { operations })]))
    setScenes(...stored.values())
    setCloudAnswer('SMART_SCENE_V2_MY_SCNE', () => ok({ scenes: [...stored.values()] }))
    // Refuses the write for 'b', so 'b' alone keeps the action for the deleted scene and is named
    // in the message.
    setCloudAnswer('SMART_SCENE_V2', ({ id }) =>
      id === 'b' ? { error: 500 } : ok(void stored.set(id, createRecord(id))),
    )
    const tell = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
    await SceneStore.removeTasks(SceneStore.sceneList, ({ actionTask }) => actionTask?.id === 'gone')
    expect(tell.mock.calls.map(([text]) => text)).toEqual([I18n.t('SCENES_LEFT', { scenes: 'b' })])
  })

  it('takes a device that has gone out of all scenes', () => {
    const createDeviceInfo = (deviceid: string) => ({ deviceid, expression: '', params: {} })
    const createTrigger = (id: string) => ({ triggerType: 'device', deviceInfo: createDeviceInfo(id) })
    const createRunAction = (id: string) => ({ actionType: 'scene', sceneInfo: { id, action: 'operate' } })
    const createAutomation = (id: string, ...triggers: Params[]) =>
      createRecord(id, { sceneType: 'condition', condition: { type: 'or', triggers } })
    // 'only' has no trigger but the lamp and goes with it, while 'two' still has the door. 'tag'
    // has no actions to begin with and must not be taken for a scene that was emptied.
    setScenes(
      createAutomation('only', createTrigger('lamp')),
      createAutomation('two', createTrigger('lamp'), createTrigger('door')),
      createRecord('tag', { sceneType: 'nfc' }),
      createRecord('tap', {
        operations: [
          { actionType: 'device', deviceInfo: createDeviceInfo('lamp') },
          { actionType: 'localDevice', localDeviceInfo: createDeviceInfo('lamp') },
          { actionType: 'deviceGroup', deviceGroupInfo: { groupId: 'lamps', params: {} } },
          createRunAction('only'),
          createRunAction('two'),
        ],
      }),
    )
    SceneStore.updateSceneListWithDevice({ deviceid: 'lamp', groupId: '' } as Thing)
    expect(shownIds()).toEqual(['two', 'tag', 'tap'])
    expect(findScene('two').condition!.triggers).toHaveLength(1)
    // Both lamp actions are gone, and so is the one that ran 'only', as that scene was removed
    // itself. The group 'lamps' isn't the lamp and stays.
    expect(findScene('tap').taskList.map(({ type, actionTask }) => actionTask?.id ?? type)).toEqual([
      'deviceGroup',
      'two',
    ])
  })

  it('names a device as lost only to the owner of its scene: for a guest it may be in another home', async () => {
    const turnOn = (deviceid: string) => [{ actionType: 'device', deviceInfo: { deviceid, params: { switch: 'on' } } }]
    setScenes(
      createRecord('mine', { operations: turnOn('given back') }),
      createRecord('theirs', { familyid: 'joined', operations: turnOn('elsewhere') }),
    )
    // The cloud finds neither device, so the two titles can differ only by whose home the scene is
    // in.
    vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList: [] })
    await loadNames(['given back', 'elsewhere'])
    const titles = SceneStore.sceneList.map(({ taskList }) => taskList[0]!.deviceTask!.getOperationTitle())
    expect(titles).toEqual(['A device you no longer have', 'A device'])
    forgetThingsElsewhere()
  })

  it('forgets everything with the sign-out, and keeps the chosen home till then', async () => {
    SceneStore.saveSceneFilterFamily({ id: 'own', name: 'Home' })
    // Puts the default back in memory, so that 'own' can come only from what was stored.
    SceneStore.sceneFilterFamily = SceneStore.defaultSceneFilterfamily()
    const stop = SceneStore.init()
    // The stored home is read asynchronously, so the test has to wait for it.
    await vi.waitFor(() => expect(SceneStore.sceneFilterFamily.id).toBe('own'))
    setScenes(
      createRecord('a', { showOnHomepage: true }),
      createRecord('b', { showOnHomepage: true, familyid: 'joined' }),
    )
    // 'b' is marked for the home page as well but belongs to the other home, so it is left out.
    expect(SceneStore.homePageSceneList.map(({ id }) => id)).toEqual(['a'])
    expect([findScene('a').isBelongToCurrenUser, findScene('b').isBelongToCurrenUser]).toEqual([true, false])
    runInAction(() => (currentUserStore.at = ''))
    expect([SceneStore.sceneList.length, SceneStore.sceneFilterFamily.id]).toEqual([0, '-99'])
    // The chosen home must also be gone from storage, or the next user would start with it.
    expect(await DataStorageUtils.get(STORE_KEY.SCENE_FILTER_FAMILY)).toBeNull()
    stop()
  })
})

it('a start builds only the scenes of the home tab, and the list uses the same objects', () => {
  const make = vi.spyOn(SceneEntity, 'createFromServerData')
  setScenes(
    createRecord('shown', { showOnHomepage: true }),
    createRecord('tap'),
    createRecord('elsewhere', { familyid: 'joined' }),
  )
  // Reading the home page's scenes first must build one of the three records; the full list then
  // reuses that object instead of making a second one.
  const [first] = SceneStore.homePageSceneList
  expect(make).toHaveBeenCalledOnce()
  expect(SceneStore.sceneList).toHaveLength(3)
  expect(findScene('shown')).toBe(first)
})

it('removes a deleted device also from the scenes that are saved for the next start', () => {
  runInAction(() => (currentUserStore.apikey = 'user'))
  const stop = SceneStore.init()
  const params = { switch: 'on' }
  const operations = ['lamp', 'plug'].map((deviceid) => ({ actionType: 'device', deviceInfo: { deviceid, params } }))
  setScenes(createRecord('a', { showOnHomepage: true, operations }))
  SceneStore.updateSceneListWithDevice({ deviceid: 'lamp', groupId: '' } as Thing)
  // The saved records keep the cloud's shape, so the remaining operation can be compared with the
  // original one for the plug.
  expect(lastScenes.records.map((one) => one['operations'])).toEqual([operations.slice(1)])
  stop()
  // `afterEach` resets `at` but not `apikey`, so this test does it itself.
  runInAction(() => (currentUserStore.apikey = ''))
})

it('functions that the user hasn’t chosen on a plug-in’s own page get the plug-in’s rules', () => {
  const operations = { fSwitch: SceneOperation, mode: SceneOperation }
  const dynamicDeviceJSON = DynamicFunctionTemplates['uiid220']
  const sceneTemplate = { conditionOperations: operations, taskOperations: operations }
  const fan = { isDynamicDevice: true, dynamicDeviceJSON, sceneTemplate } as unknown as Thing
  const task = new SceneTask()
  // The user has set the switch and not the mode; the task must still hold both operations, in the
  // order of the template.
  task.setDeviceCustomSceneTask(fan, [new SceneOperation({ key: 'fSwitch', device: fan, value: true })])
  const [power, mode] = task.deviceTask!.operations
  expect(power!.value).toBe(true)
  // The mode has no value from the user, so its rule has to come from the plug-in's template.
  expect(mode!.config).toMatchObject({ mode: [{ key: 'fSwitch', value: [null] }] })
})

describe('a run', () => {
  const hubAction = (deviceid: string) => ({
    actionType: 'localDevice',
    localDeviceInfo: { deviceid, params: { switch: 'on' } },
  })
  const switchScene = (id: string, action: string) => ({ actionType: 'scene', sceneInfo: { id, action } })
  const createAutomation = (id: string, disable: boolean) =>
    createRecord(id, { sceneType: 'condition', condition: { type: 'or', disable } })
  // Runs a tap scene with one action per hub device, followed by three for other scenes. The first
  // number is the cloud's answer, the others are those of the hubs in order.
  const runTapScene = async (cloudError: number, ...hubErrors: number[]) => {
    const things = hubErrors.map((_, index) => ({ deviceid: `hub${index}`, groupId: '', protocol: {} }) as Thing)
    // The hub devices have to be in the store before the run, as the actions are sent to the
    // things found there.
    runInAction(() => (ThingsStore.thingsList = things))
    const handle = vi.spyOn(OperatorUtils, 'handle')
    // Queues one answer per send, so the first send gets the first error, and so on.
    for (const error of hubErrors) handle.mockResolvedValueOnce({ error })
    setCloudAnswer('SMART_SCENE_V2_EXCUTE', () => ({ error: cloudError }))
    // Switches 'on' off and 'off' on; 'run' is merely run, so its state must stay the same.
    const switches = [switchScene('on', 'disable'), switchScene('off', 'enable'), switchScene('run', 'operate')]
    const operations = [...hubErrors.map((_, index) => hubAction(`hub${index}`)), ...switches]
    setScenes(
      createRecord('tap', { operations }),
      createAutomation('on', false),
      createAutomation('off', true),
      createAutomation('run', false),
    )
    const result = await findScene('tap').sendNormalOperations()
    return {
      result: result.error,
      sent: handle.mock.calls.length,
      on: ['on', 'off', 'run'].map((id) => findScene(id).validity),
    }
  }

  // In the second case the first hub answers 4, so the second isn't sent to, yet the switches show
  // because the cloud has run its part. In the third the cloud refuses with 9: both hubs are still
  // sent to, the switches stay as they were, and the 9 is returned.
  it.each([
    ['answers well', 0, [0, 0], { result: 0, sent: 2, on: [false, true, true] }],
    ['stops at the first hub device that fails', 0, [4, 0], { result: 4, sent: 1, on: [false, true, true] }],
    ['goes on after a refusal, and answers it', 9, [0, 0], { result: 9, sent: 2, on: [true, false, true] }],
  ])('%s', async (_, cloudError, hubErrors, expected) => {
    expect(await runTapScene(cloudError, ...hubErrors)).toEqual(expected)
  })

  it('shows at once what it has switched before a pause; the next list tells what is true', async () => {
    const pause = { actionType: 'delay', delayInfo: { seconds: 600 } }
    const operations = [switchScene('now', 'disable'), pause, switchScene('later', 'disable')]
    const records = [createRecord('tap', { operations }), ...['now', 'later'].map((id) => createAutomation(id, false))]
    const areOn = () => ['now', 'later'].map((id) => findScene(id).validity)
    setScenes(...records)
    await findScene('tap').sendNormalOperations()
    // 'later' stands after the pause and has not been switched yet, so it must still show as on.
    expect(areOn()).toEqual([false, true])
    // These records equal those of the first load, but the state shown by the run has to give way
    // to them.
    setScenes(...records) // another phone has turned it on again
    expect(areOn()).toEqual([true, true])
  })

  it('isn’t started if preparing it has taken too long', async () => {
    vi.useFakeTimers()
    // Real timers come back even if an expectation fails; otherwise later tests would wait on a
    // clock that stands still.
    onTestFinished(() => void vi.useRealTimers())
    // The device isn't in the store and must be fetched first, which takes 20 seconds here. By
    // then the user no longer expects the scene to run.
    setCloudAnswer('THING', () => new Promise((answer) => setTimeout(() => answer(ok({ thingList: [] })), 20_000)))
    const deviceInfo = { deviceid: 'far', params: { switches: [{ outlet: 0, switch: 'on' }] } }
    setScenes(createRecord('tap', { operations: [{ actionType: 'device', deviceInfo }] }))
    const running = findScene('tap').sendNormalOperations()
    await vi.advanceTimersByTimeAsync(30_000)
    expect(await running).toEqual({ error: 7000 })
    // The error alone wouldn't prove it: the request that runs the scene must not have been sent
    // at all.
    expect(asked.map(({ path }) => path)).not.toContain(V2ApiPaths.SMART_SCENE_V2_EXCUTE)
  })

  it('is possible for tap scenes only', async () => {
    const scene = SceneEntity.createFromServerData(createAutomation('a', false))
    expect(await scene.sendNormalOperations()).toEqual({ error: 7000 })
    // The kind of scene is checked before any request, so an automation is refused without asking
    // the cloud.
    expect(asked).toEqual([])
  })
})

it('fetches devices of other homes ten at a time', async () => {
  const operations = Array.from({ length: 25 }, (_, index) => ({
    actionType: 'device',
    deviceInfo: { deviceid: `d${index}`, params: {} },
  }))
  setCloudAnswer('THING', ({ thingList }) =>
    ok({ thingList: thingList.map(({ id }: Params) => ({ itemType: 1, itemData: { deviceid: id, name: id } })) }),
  )
  const scene = SceneEntity.createFromServerData(createRecord('far', { operations }))
  expect(await scene.checkTriggersAndTasksDeviceInfo(false)).toBe(true)
  // 25 devices make three requests: two full ones of ten and one with the remaining five.
  expect(asked.map(({ fields }) => fields['thingList'].length)).toEqual([10, 10, 5])
  // The last device comes from the third request, so its name shows that the answers were put
  // together.
  expect(scene.taskList[24]!.getOperationTitle()).toBe('d24')
  expect(scene.isHasNotSupportDeivce()).toBe(true)
})

it('knows the type of another home’s group by its main device', async () => {
  // The group's own record has no `uiid`; it only names its main device, whose record has to be
  // fetched as well.
  const things: Params = {
    way: { itemType: 3, itemData: { id: 'way', name: 'Way upstairs', mainDeviceId: 'hall' } },
    hall: { itemType: 1, itemData: { deviceid: 'hall', extra: { uiid: 7 } } },
  }
  setCloudAnswer('THING', ({ thingList }) => ok({ thingList: thingList.map(({ id }: Params) => things[id]) }))
  const operations = [{ actionType: 'deviceGroup', deviceGroupInfo: { groupId: 'way', params: {} } }]
  const scene = SceneEntity.createFromServerData(createRecord('far', { operations }))
  await scene.checkTriggersAndTasksDeviceInfo(false)
  // The name comes from the group and the type 7 from 'hall', its main device.
  expect(scene.taskList[0]!.deviceRecord!.device).toMatchObject({ name: 'Way upstairs', uiid: 7 })
})
