/*
 * Checks the two pagers of the log, the messages when a scene's runs can't be opened, and how
 * results are judged. The requests to the cloud are replaced by spies that give prepared answers
 * in order, so each test states what the cloud sends and then reads listData, hasFailed and
 * listFooterType. Where a page has to count as full, it holds exactly 20 records; a shorter one
 * ends the log.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { SceneTask } from '../../../things/scenes/SceneTask'
import type { Params } from '../../../things/templates/template'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { openRuns, SceneRuns } from './openRuns'
import { getReason, hasRunWell } from './results'
import { SceneLogPager } from './SceneLogPager'

const makeAction = (deviceid: string, error: number | string = 0): Params => ({
  actionType: 'device',
  deviceInfo: { deviceid, params: {} },
  error,
})
const makeRun = (ts: number | string, operations?: Params[]): Params => ({ ts, operations, sceneName: 'Tea', sid: 's' })
/** Makes the cloud answer the next requests for the log with these pages. */
const answerWithPages = (...pages: Params[][]) => {
  // Each page answers one request. When they are used up, the spy calls the real method again, so
  // a test must supply as many answers as it causes requests.
  const ask = vi.spyOn(sceneHttp, 'getSmartsceneHistoryList')
  for (const histories of pages) ask.mockResolvedValueOnce({ error: 0, data: { histories } })
  return ask
}
// Without this, the spies of one test would still answer in the next.
afterEach(() => vi.restoreAllMocks())

test('runs without actions are left out, also when they fill a page', async () => {
  const fetching = vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList: [] })
  // A full page of runs without actions, with the times 100 down to 81.
  const empty = Array.from({ length: 20 }, (_, index) => makeRun(100 - index))
  const ids = Array.from({ length: 12 }, (_, index) => `d${index}`)
  const ask = answerWithPages(empty, [
    makeRun(
      7,
      ids.map((id) => makeAction(id)),
    ),
    makeRun(6, [makeAction('d0')]),
  ])
  const pager = new SceneLogPager()
  // One call makes two requests: the first page leaves no rows, so the pager goes on by itself.
  await pager.getData()
  expect(pager.listData.map(({ triggerStamp }) => triggerStamp)).toEqual([7, 6])
  // The second request starts at 81, the time of the oldest run on the first page, although that
  // run was left out of the list.
  expect(ask.mock.lastCall).toEqual([{ num: 20, from: 81 }])
  // Two records are fewer than 20, so the log ends here. The 13 actions name 12 different devices,
  // as "d0" occurs twice, and all 12 are asked for in a single request.
  expect([pager.listFooterType, ...fetching.mock.calls.map(([{ thingList }]) => thingList.length)]).toEqual([
    'bottomLine',
    12,
  ])
})

test('an empty record in the log, or an odd action in a run, hides nothing else', async () => {
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList: [] })
  const odd = [null, { actionType: 'delay', delayInfo: '5' }, { actionType: 'pushNotify', customPushInfo: 'Hi' }]
  const broken = [null, makeRun(6, odd as Params[])] as Params[]
  answerWithPages([makeRun(7, [makeAction('a')]), ...broken])
  const pager = new SceneLogPager()
  await pager.getData()
  // The empty record yields no row. In the odd run only the empty action is dropped; the delay and
  // the notice remain, which makes two.
  expect(pager.listData.map(({ taskList }) => taskList.length)).toEqual([1, 2])
})

test('a failed request keeps what is there, and can be made again', async () => {
  // The lookup of names fails here, and the first page must still arrive with its 20 runs.
  vi.spyOn(ThingHttp, 'getSingleThing').mockRejectedValue({ error: 500 })
  const ask = answerWithPages(Array.from({ length: 20 }, (_, index) => makeRun(100 - index, [makeAction('a')])))
  // The second answer has no list, which counts as a failure in spite of error 0. The third is an
  // empty page: it clears the failure and ends the log.
  ask.mockResolvedValueOnce({ error: 0, data: {} }).mockResolvedValueOnce({ error: 0, data: { histories: [] } })
  const pager = new SceneLogPager()
  await pager.getData()
  await pager.getData()
  expect([pager.listData.length, pager.hasFailed]).toEqual([20, true])
  await pager.getData()
  expect([pager.listData.length, pager.hasFailed, pager.listFooterType]).toEqual([20, false, 'bottomLine'])
})

test('all runs of a scene come page by page, in both forms; one without a time is left out', async () => {
  // The older form of a record: the time and the type are inside sceneRec, and the time is a text.
  const makeOldRun = (ts: number): Params => ({
    sceneRec: { sceneType: 'manual', updateTime: new Date(ts).toISOString() },
  })
  const ask = vi.spyOn(sceneHttp, 'getSceneHistories')
  // Together with the undated record and the empty one, these 18 make a full page of 20. The log
  // therefore goes on, though only 18 rows are shown.
  const first = Array.from({ length: 18 }, (_, index) => makeOldRun(100 - index))
  for (const histories of [
    [...first, { sceneRec: { updateTime: null } }, null],
    [{ ...makeRun('7', [null as never]), triggers: {} }, makeOldRun(6)],
  ])
    ask.mockResolvedValueOnce({ error: 0, data: { histories } })
  const runs = new SceneRuns(new SceneEntity())
  await runs.getData()
  expect([runs.listData.length, runs.listFooterType]).toEqual([18, 'loading'])
  await runs.getData()
  // The next page starts at 83, the oldest time among the 18 runs (100 - 17). Its two records
  // bring the list to 20, one of them in the newer form with its time as the text "7".
  expect([runs.listData.length, runs.listFooterType, ask.mock.lastCall!.slice(1)]).toEqual([20, 'bottomLine', [83, 20]])
})

test.each([
  [405, 'This scene has been deleted'],
  [500, 'No response. Try again in a moment.'],
])('if the runs of a scene can’t be read, a message says why: %s', async (error, text) => {
  vi.spyOn(sceneHttp, 'getSceneHistories').mockResolvedValue({ error })
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  // The navigation is an empty object, so an attempt to open the screen would throw; the message
  // must be all that happens.
  await openRuns({} as never, new SceneEntity())
  expect(toast.mock.calls).toEqual([[text]])
})

test.each([
  ['device', false],
  ['scene', true],
])('the older log of a scene with an action "%s" leaves out a result: %s', async (actionType, isPartial) => {
  const histories = [{ ts: 5, sceneRec: { sceneType: 'condition', operations: [{ actionType }] } }] // an unreadable scene
  vi.spyOn(sceneHttp, 'getSceneHistories').mockResolvedValue({ error: 0, data: { histories } })
  const runs = new SceneRuns(new SceneEntity())
  await runs.getData()
  expect(runs.listData).toMatchObject([{ createTime: 5, isPartial }])
})

test('a run counts as successful if it had actions and all of them worked', () => {
  const tasks = (...errors: (number | string)[]) =>
    errors.map((error) => SceneTask.createFromServerData(makeAction('a', error))!)
  // No actions at all is not a success, and an error sent as the text "0" counts as none.
  expect([hasRunWell([]), hasRunWell(tasks(0, '0')), hasRunWell(tasks(0, 503))]).toEqual([false, true, false])
  expect(tasks(0, 503, 405, 77).map(getReason)).toEqual([
    undefined,
    'SCENE_LOG_OFFLINE',
    'SCENE_LOG_GONE',
    'SCENE_LOG_REFUSED',
  ])
})
