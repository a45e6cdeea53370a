/*
 * Checks which scenes hang on a device and what becomes of them around its deletion, with a map in
 * memory in place of the cloud. Before each test the same five automations go into that map and
 * into SceneStore; reading answers from the map, and updating writes back into it. The tests hand
 * deleteWithScenes a request of their own, then look at whether it was sent and whether the
 * automation “both” is on in the map.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { homeStore } from '../model/HomeStore'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { deleteWithScenes, describeHangingScenes, findHangingScenes } from './hangingScenes'
import { sceneHttp } from './sceneHttp'
import { SceneStore } from './SceneStore'

/**
 * Has no `sharedBy`, so deleteWithScenes takes it for a thing to delete and not for a borrowed
 * one, for which it would only send the request.
 */
const kettle = { deviceid: 'kettle', groupId: '' } as Thing
const when = (deviceid: string): Params => ({ triggerType: 'device', deviceInfo: { deviceid, expression: '' } })
const turn = (deviceid: string): Params => ({ actionType: 'device', deviceInfo: { deviceid, params: {} } })
const wait: Params = { actionType: 'delay', delayInfo: { seconds: 9 } }
/**
 * The id equals the name, so a test finds a scene in the cloud by the name that it expects in a
 * text.
 */
const automation = (name: string, type: string, triggers: Params[], operations: Params[]): Params => ({
  id: name,
  name,
  familyid: 'own',
  sceneType: 'condition',
  condition: { type, triggers, disable: false },
  optRanges: [],
  operations,
})
/** The scenes in the cloud, by id. */
let cloud: Map<string, Params>

beforeEach(() => {
  runInAction(() => {
    currentUserStore.at = 'at'
    homeStore.homeList = [{ id: 'own', name: 'Home', familyType: 1 }]
  })
  // Without the kettle, “one of two” can still start by the lamp and is left alone, “both” would
  // run on the lamp only, “only start” has no trigger and “only action” nothing but a delay. The
  // last one also loses its only trigger, but belongs to a home that isn't in `homeList`, so no
  // text names it.
  const scenes = [
    automation('one of two', 'or', [when('kettle'), when('lamp')], [turn('lamp')]),
    automation('both', 'and', [when('kettle'), when('lamp')], [turn('heater')]),
    automation('only start', 'or', [when('kettle')], [turn('lamp')]),
    automation('only action', 'or', [when('lamp')], [wait, turn('kettle')]),
    { ...automation('a member’s', 'or', [when('kettle')], [turn('lamp')]), familyid: 'joined' },
  ]
  cloud = new Map(scenes.map((scene) => [scene['id'], scene]))
  SceneStore.setSceneList(scenes)
  // A copy, so that what the store does with the answer can't change the cloud's records.
  vi.spyOn(sceneHttp, 'readAllSceneList').mockImplementation(async () => structuredClone([...cloud.values()]))
  // Lays the written fields over the stored record: those that an update doesn't carry stay as
  // they were.
  vi.spyOn(sceneHttp, 'updateScene').mockImplementation(async (scene) => {
    cloud.set(scene.id!, { ...cloud.get(scene.id!), ...scene.createUpdateParams() })
    return {} as never
  })
})
afterEach(() => {
  // Also brings back the real clock, which one of the tests stops.
  vi.restoreAllMocks()
  runInAction(() => {
    currentUserStore.at = ''
    homeStore.homeList = []
  })
  SceneStore.clearSceneStore()
})
const isOn = () => !cloud.get('both')!['condition'].disable

it('names the scenes that go with a device, and those that would run on fewer conditions', () => {
  const found = findHangingScenes([kettle])
  expect(describeHangingScenes(found, true)).toEqual([
    'These scenes will also be deleted: only start and only action',
    'These scenes need it as a condition and will be turned off: both',
  ])
  expect(describeHangingScenes(found, false)).toEqual([
    'These scenes will stop working: only start, only action and both',
  ])
  expect(describeHangingScenes(findHangingScenes([{ ...kettle, deviceid: 'other' } as Thing]), true)).toEqual([])
})

/** Deletes the kettle in the cloud, which takes it out of the automation's conditions. */
const removeCondition = () => void (cloud.get('both')!['condition'].triggers = [when('lamp')])

// Each row has an answer and whether “both” is on afterwards. In the last row the request fails
// although the kettle is gone: turnOnAgain then finds no condition to lose in the automation, and
// leaves it off.
it.each([
  ['is deleted', async () => (removeCondition(), { error: 0 }), false],
  ['stays, as the cloud refuses', async () => ({ error: 500 }), true],
  ['stays, as the request is lost', () => Promise.reject(new Error('silence')), true],
  ['is deleted, though the answer is lost', () => (removeCondition(), Promise.reject(new Error('silence'))), false],
])(
  'an automation that needs all its conditions is off when its device %s: only if it lacks one',
  async (_, answer, isOnAfter) => {
    // Looks at the cloud while the deletion is being sent: by then the automation has been turned
    // off.
    const request = vi.fn<() => Promise<{ error: number }>>(() => {
      expect(isOn()).toBe(false)
      return answer()
    })
    // A lost request is thrown on to the caller; here only the state that it leaves matters.
    await deleteWithScenes([kettle], request).catch(() => undefined)
    expect(request).toHaveBeenCalledOnce()
    expect(isOn()).toBe(isOnAfter)
  },
)

// The press is timed when deleteWithScenes is called, and reading the scenes then moves the clock
// by 3,600,000 ms. The press is too old by the time of sending, so the request is never made, and
// the automation ends up on.
it('deletes nothing if the phone has slept for an hour since the press', async () => {
  const request = vi.fn(async () => ({ error: 0 }))
  const later = Date.now() + 3_600_000
  vi.mocked(sceneHttp.readAllSceneList).mockImplementationOnce(async () => {
    vi.spyOn(Date, 'now').mockReturnValue(later)
    return [...cloud.values()]
  })
  await expect(deleteWithScenes([kettle], request)).rejects.toBeTruthy()
  expect([request.mock.calls.length, isOn()]).toEqual([0, true])
})

// With an earlier list a failed reading would be tolerated. Without one nobody knows which
// automations to turn off, so the error reaches the caller.
it('deletes nothing while this phone has never read the scenes', async () => {
  SceneStore.clearSceneStore()
  vi.mocked(sceneHttp.readAllSceneList).mockRejectedValueOnce({ error: 500 })
  const request = vi.fn(async () => ({ error: 0 }))
  await expect(deleteWithScenes([kettle], request)).rejects.toBeTruthy()
  expect(request).not.toHaveBeenCalled()
})

it('deletes nothing if such an automation can’t be turned off, and names one that stays off', async () => {
  const request = vi.fn(async () => ({ error: 500 }))
  const update = vi.mocked(sceneHttp.updateScene)
  const works = update.getMockImplementation()!
  update.mockRejectedValueOnce({ error: 500 })
  await expect(deleteWithScenes([kettle], request)).rejects.toBeTruthy()
  expect([request.mock.calls.length, isOn()]).toEqual([0, true])

  const tell = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  // The first update turns the automation off, the second fails to turn it on. The request answers
  // with error 500 and isn't thrown, so the warning is the only sign of what stayed off.
  update.mockImplementationOnce(works).mockRejectedValueOnce({ error: 500 })
  await deleteWithScenes([kettle], request)
  expect(tell.mock.calls[0]![0].title).toMatch(/couldn’t be turned on again: both$/)
})
