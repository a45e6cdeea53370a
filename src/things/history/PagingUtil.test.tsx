/*
 * Runs the pagers against mocked clouds and checks the rows in `listData`, the state of the footer
 * and the number of requests. `getData` reads on towards older records, `readNewest` looks for
 * newer ones at the top, and `clear` starts again from an empty list. `cloud` answers as a working
 * server does, while tests of failures and odd records queue replies of their own. One test also
 * mounts `HistoryTimeLine`, to see that an update of the thing reaches the list.
 */
import { act, render } from '@testing-library/react'
import { expect, onTestFinished, test, vi } from 'vitest'
import { aHome } from '../kits/aHome'
import { thingEvents } from '../model/thingEvents'
import { HistoryTimeLine } from './HistoryTimeLine'
import { SceneHistoryPagingUtil } from './SceneHistoryPagingUtil'
import { SecurityLogsPagingUtil } from './alarmPagers'
import { type GetHistory, PagingUtil } from './PagingUtil'
import { GDkpqHistoryPagingUtil, ZigbeePagingUtil } from './sensorPagers'

/**
 * Taken once, so that the times expected below can be compared exactly with those in the records.
 */
const now = Date.now()
/** Creates a cloud with this many records, the newest first, one for each second. */
function cloud(count: number, describe: (place: number) => object = () => ({}), historyKey = 'histories') {
  const all = Array.from({ length: count }, (_, place) => ({
    opsTime: now - 1000 * (place + 1),
    request: JSON.stringify({ params: describe(place) }),
  }))
  // The comparison is strict, so pages don't overlap: if a page ends with `now - 24000`, the next
  // one begins with `now - 25000`.
  return vi.fn<GetHistory>(async ({ fromTimeStamp, pageSize }) => ({
    error: 0,
    data: { [historyKey]: all.filter(({ opsTime }) => opsTime < fromTimeStamp).slice(0, pageSize) },
  }))
}

test('a history is read page by page until a page isn’t full', async () => {
  const getHistoryMethod = cloud(58)
  const pager = new PagingUtil({ getHistoryMethod })
  pager.PAGE_SIZE = 24
  const counts = []
  for (let page = 0; page < 4; page++) {
    // Two calls at once share one request. The third round brings 58 - 48 = 10 records, fewer than
    // 24, so the fourth asks for nothing, and four rounds make three requests.
    await Promise.all([pager.getData(), pager.getData()])
    counts.push(pager.listData.length)
  }
  expect(counts).toEqual([24, 48, 58, 58])
  expect(getHistoryMethod).toHaveBeenCalledTimes(3)
  // Clearing also undoes the end of the list; otherwise the next `getData` would send no request.
  pager.clear()
  await pager.getData()
  expect([pager.listData.length, getHistoryMethod.mock.calls.length]).toEqual([24, 4]) // what has come meanwhile
})

test('new records are added at the top of an open history, once', async () => {
  const [thing] = aHome([], { uiid: 1 }).things
  const records = [{ opsTime: now - 5000 }]
  // The array is copied at each call, so later changes to `records` appear in the next reply.
  const getHistoryMethod = vi.fn<GetHistory>(async () => ({ error: 0, data: { histories: [...records] } }))
  const pager = new PagingUtil({ thing: thing!, getHistoryMethod })
  render(<HistoryTimeLine pager={pager} />)
  await vi.waitFor(() => expect(pager.listData).toHaveLength(1))
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  onTestFinished(() => void vi.useRealTimers())
  records.unshift({ opsTime: now })
  // Both updates come before any timer runs and lead to a single request. With the first page and
  // the failing `readNewest` below, that makes three.
  for (const press of [1, 2]) thingEvents.thingUpdated.emit({ ...thing!, press } as never)
  await act(() => vi.advanceTimersByTimeAsync(2000))
  expect(pager.listData.map(({ UTC }) => UTC)).toEqual([now, now - 5000])
  getHistoryMethod.mockResolvedValueOnce(false) // a failure doesn't change the list
  await pager.readNewest()
  expect([pager.listData.length, pager.hasFailed, getHistoryMethod.mock.calls.length]).toEqual([2, false, 3])
  // Keeps only the record of `now`, as if the older one had been deleted in the cloud. The list
  // then fills again without a call of `getData` here.
  records.length = 1
  await act(async () => pager.clear())
  expect(pager.listData.map(({ UTC }) => UTC)).toEqual([now]) // what has come meanwhile
})

test('a page that is new as a whole replaces the list at once, also if the cloud is silent afterwards', async () => {
  const getHistoryMethod = vi.fn<GetHistory>(cloud(1))
  const pager = new PagingUtil({ getHistoryMethod })
  await pager.getData()
  // The times run from `now + 30` down to `now + 1`, so no record matches the row already listed,
  // and others could be missing in between. That is why 30 rows are expected and not 31.
  const histories = Array.from({ length: 30 }, (_, place) => ({ opsTime: now + 30 - place }))
  getHistoryMethod.mockResolvedValueOnce({ error: 0, data: { histories } }).mockResolvedValue(false)
  await pager.readNewest()
  const { listData, listFooterType, hasFailed } = pager
  expect([listData.length, listData[0]!.UTC, listFooterType, hasFailed]).toEqual([30, now + 30, 'loading', false])
})

test('skips pages without a record to show', async () => {
  // Only place 70 gives a row. Pages of 30 reach it with the third request, so a single `getData`
  // has to go on by itself; 10 records are then still unread, and the footer stays at "loading".
  const getHistoryMethod = cloud(100, (place) => (place === 70 ? { key: 0 } : { battery: 50 }))
  const pager = new GDkpqHistoryPagingUtil({ getHistoryMethod })
  await pager.getData()
  expect(pager.listData.map(({ bottomText }) => bottomText)).toHaveLength(1)
  expect(getHistoryMethod).toHaveBeenCalledTimes(3)
  expect(pager.listFooterType).toBe('loading')
})

test('leaves out a record that is null, and reads a time that is stored as text', async () => {
  // The null counts towards a full page though it gives no row: 30 entries, 29 rows, and more can
  // still be loaded.
  const full = [null, ...Array.from({ length: 29 }, (_, place) => ({ opsTime: now - place }))]
  const getHistoryMethod = vi.fn<GetHistory>(async () => ({ error: 0, data: { histories: full } }))
  const pager = new PagingUtil({ getHistoryMethod })
  await pager.getData()
  expect([pager.hasFailed, pager.listFooterType, pager.listData.length]).toEqual([false, 'loading', 29])
  // `full[1]` has the time `now` and is listed already, so it joins the two lists without being
  // added twice: 29 + 1 = 30.
  getHistoryMethod.mockResolvedValueOnce({
    error: 0,
    data: { histories: [null, { opsTime: String(now + 1) }, full[1]] },
  })
  await pager.readNewest()
  expect([pager.listData.length, pager.listData[0]!.UTC]).toEqual([30, now + 1])
})

test('a page can be read again after any kind of failure', async () => {
  // The queued replies are used up first: an error code, false, and a rejected promise. The fourth
  // call gets the three records.
  const pager = new PagingUtil({
    getHistoryMethod: vi
      .fn<GetHistory>(cloud(3))
      .mockResolvedValueOnce({ error: 4001 })
      .mockResolvedValueOnce(false)
      .mockRejectedValueOnce(new Error('cut')),
  })
  for (let tries = 0; tries < 3; tries++) {
    await pager.getData()
    expect([pager.hasFailed, pager.listFooterType, pager.listData.length]).toEqual([true, 'loading', 0])
  }
  await pager.getData()
  expect([pager.hasFailed, pager.listData.length]).toEqual([false, 3])
})

test('an answer from before a deletion brings no records back', async () => {
  const pager = new PagingUtil({ getHistoryMethod: cloud(30) })
  const loading = pager.getData()
  // Called while the request is still open; its 30 records arrive afterwards and must be dropped.
  pager.clear()
  await loading
  expect(pager.listData).toEqual([])
})

test('the list ends if the cloud sends the same full page again', async () => {
  // All records have the time 5, so the second page can't move the starting point any further
  // back. Without an end here, each full page would call for the same one again.
  const same = Array.from({ length: 30 }, () => ({ opsTime: 5 }))
  const pager = new PagingUtil({ getHistoryMethod: async () => ({ error: 0, data: { histories: same } }) })
  await pager.getData()
  await pager.getData()
  expect(pager.listFooterType).toBe('bottomLine')
})

test('a security log is read 15 records at a time, by a time field of its own', async () => {
  const data = { defencesModeName: 'Night', deviceName: 'Door' }
  // The records have `ts` and no `opsTime`. They run from 1000 down to 986, and the oldest is
  // where the next page starts.
  const page = Array.from({ length: 15 }, (_, place) => ({ ts: 1000 - place, data }))
  const getHistoryMethod = vi.fn(async (_from: number) => ({ error: 0, data: { alarmHistories: page } }))
  const pager = new SecurityLogsPagingUtil({ getHistoryMethod })
  await pager.getData()
  expect(pager.listData[0]).toMatchObject({ UTC: 1000, bottomText: 'Alarm in Night mode: Door' })
  expect(pager.listFooterType).toBe('loading')
  await pager.getData()
  expect(getHistoryMethod).toHaveBeenLastCalledWith(986)
})

test('a smoke alarm that the hub has reported late is listed at its real time', async () => {
  const day = 86_400_000
  // The first report arrived last, at `now - 1000`, but tells of an alarm a day earlier, so its
  // row moves from the top to the end.
  const reports = [{ smoke: 1, trigTime: now - day }, { smoke: 0 }, { smoke: 0 }]
  const pager = new ZigbeePagingUtil({ getHistoryMethod: cloud(3, (place) => reports[place]!) })
  await pager.getData()
  expect(pager.listData.map(({ UTC }) => UTC)).toEqual([now - 2000, now - 3000, now - day])
})

test('a smoke alarm has its real time, and a scene’s run counts as failed if one action has failed', async () => {
  // `trigTime` is text here and must become the number 77, in place of the record's `opsTime`.
  const smoke = new ZigbeePagingUtil({ getHistoryMethod: cloud(1, () => ({ smoke: 1, trigTime: '77' })) })
  await smoke.getData()
  expect(smoke.listData[0]).toMatchObject({ UTC: 77, bottomText: 'Smoke' })

  // One action succeeds and one fails, which is enough for the run to count as failed. The empty
  // trigger gets its name from the run's `scene`.
  const operations = [0, 1].map((error) => ({ actionType: 'pushNotify', error }))
  const runs = [{ ts: 9, triggerType: 'scene', scene: { id: 's', name: 'Night' }, triggers: [{}], operations }]
  const pager = new SceneHistoryPagingUtil({
    getHistoryMethod: async () => ({ error: 0, data: { histories: runs } }),
  })
  await pager.getData()
  const { sceneHistory } = pager.listData[0]!.extraData as any
  expect(pager.listData[0]).toMatchObject({ UTC: 9, bottomText: 'Something went wrong' })
  expect(sceneHistory.triggers.map((one: any) => one.otherSceneInfo.name)).toEqual(['Night'])
})
