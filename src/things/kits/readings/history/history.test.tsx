/*
 * Tests the path of the readings from the cloud's answer to the axes, the chart's lines and the
 * exported table. `send` is the one place where answers come in: each test queues as many as its
 * calls will take, in that order. Signing out after each test removes the stored history, so that
 * no test finds that of another.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import * as http from '../../../../connectivity/http/request'
import { DataStorageUtils } from '../../../../core/storage/DataStorageUtils'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import * as excel from '../../../history/json2Excel'
import * as share from '../../../history/OpenSysShare'
import { getNear7Days, getNearSixMonth, getOneDayHourArr, numberToFixed, placesOf } from './axes'
import { exportHistory } from './exportHistory'
import { normaliseHistory } from './normaliseHistory'
import { plans } from './plans'
import { historySignOut, readHistory } from './readHistory'

const send = vi.spyOn(http, 'send')
beforeEach(() => void vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never))
afterEach(async () => {
  await historySignOut.logout!()
  vi.clearAllMocks()
})

it('counts hours, weeks and months by the calendar', () => {
  // Months count from 0, so this is 31 May.
  const time = new Date(2024, 4, 31, 14, 20)
  const hours = getOneDayHourArr(time)
  // 14:20 is cut to 14:00, and 23 hours before that is 15:00 of the day before.
  expect([hours.length, hours[0], hours.at(-1)]).toEqual([24, '15:00', '14:00'])
  const { written, write } = placesOf.day(time)
  expect(written!.map((place) => write!(place))).toEqual(['16:00', '20:00', '00:00', '04:00', '08:00', '12:00'])
  const week = getNear7Days(time)
  // Today is left out: the last hour is the one before its midnight, and 7 × 24 hours make 168.
  expect([week.AllHours.length, week.AllHours[0], week.AllHours.at(-1)]).toEqual([
    168,
    '2024/05/24 00:00',
    '2024/05/30 23:00',
  ])
  expect(getNearSixMonth(time).map((month) => month.format('YY/MM'))).toEqual([
    '24/05',
    '24/04',
    '24/03',
    '24/02',
    '24/01',
    '23/12',
  ])
  // -0.03 rounds to -0, which `toTenths` turns into a plain 0. An empty text is no reading and
  // must give null, not 0.
  const values = [0, 1.26, 23.45, -0.03, null, '', NaN, { value: 2.04 }, 'x']
  expect(values.map((value) => numberToFixed(value))).toEqual([0, 1.3, 23.5, 0, null, null, null, 2, null])
})

it('counts real hours, so that each value stands at its moment where the clocks change', () => {
  const time = new Date(2024, 4, 31, 14, 20)
  for (const { labels } of [placesOf.day(time), placesOf.week(time)]) {
    const moments = labels.map(Number)
    // `slice(1)` shifts the places by one, so `moments[index]` is the moment before `moment`.
    const steps = moments.slice(1).map((moment, index) => moment - moments[index]!)
    expect(new Set(steps)).toEqual(new Set([3_600_000]))
  }
})

it('puts the newest value at the hour of the answer, and leaves gaps where nothing was measured', () => {
  const time = new Date(2024, 4, 31, 14, 20)
  // The newest comes first and each value equals its age in hours: 0 belongs to 14:00 and 19 to
  // 19:00 of the day before. The four oldest hours, 15:00 to 18:00, have none.
  const hourly = Array.from({ length: 20 }, (_, place) => place)
  const daily = [{ min: 10, max: 20 }, null]
  const { tempHistory } = normaliseHistory({ tempHistory: { hourly, daily } }, time, true)
  // 0 ℃ is 32 ℉ and 19 ℃ is 66.2 ℉.
  expect([tempHistory.hourly.at(-1), tempHistory.hourly[4], tempHistory.hourly[3]]).toEqual([
    { hour: '14:00', value: 32 },
    { hour: '19:00', value: 66.2 },
    { hour: '18:00', value: null },
  ])
  expect(tempHistory.daily).toEqual([
    { min: 50, max: 68 },
    { min: null, max: null },
  ])
  const { labels, lines } = plans.month(tempHistory, 'temperature', time)
  // The last place is today with its time of day kept, and the gap of `null` is yesterday. The
  // line of the highest values comes before that of the lowest.
  expect([labels.at(-1), lines.map(({ values }) => values.slice(-2))]).toEqual([
    String(time.getTime()),
    [
      [null, 68],
      [null, 50],
    ],
  ])
})

it('shows the last good answer while there is no new one', async () => {
  const data = { tempHistory: { hourly: [21] } }
  send.mockResolvedValueOnce({ error: 0, data })
  expect((await readHistory('a')).isNew).toBe(true)
  // Two ways to fail: an answer with an error code, whose data must not replace the stored ones,
  // and a request that throws.
  send.mockResolvedValueOnce({ error: 1, data: { tempHistory: {} } }).mockRejectedValueOnce(new Error('no network'))
  const known = { history: { date: expect.any(Number), data }, isNew: false }
  // The calls run one after the other, so each takes the failure meant for it.
  expect([await readHistory('a'), await readHistory('a')]).toEqual([known, known])
  // The history is stored by device: "b" has none and must not get that of "a".
  send.mockRejectedValueOnce(new Error('no network'))
  expect(await readHistory('b')).toEqual({ history: undefined, isNew: false })
  await historySignOut.logout!()
  expect(await DataStorageUtils.get('ujm8_chart_Data')).toBeNull()
})

it('exports each reading, in the unit that is shown', async () => {
  const write = vi.spyOn(excel, 'json2Excel').mockResolvedValue('/documents/file.csv')
  const open = vi.spyOn(share, 'OpenSysShare').mockResolvedValue(true)
  const aReading = (date: string, time: string, temperature: number | string) => ({
    date,
    time,
    temperature,
    humidity: 40,
  })
  // "--" can't be converted, so it stays in the table as it came, while 20 ℃ becomes 68 ℉.
  const originalTempHumHistory = [aReading('2024/05/01', '00:05', 20), aReading('2024/05/02', '13:45', '--')]
  send.mockResolvedValueOnce({ error: 0, data: { originalTempHumHistory } })
  await exportHistory('a', true)
  expect(write).toHaveBeenCalledWith(
    [
      { date: '2024.05.01', time: '00:05', 'temperature ℉': 68, 'humidity %RH': 40 },
      { date: '2024.05.02', time: '13:45', 'temperature ℉': '--', 'humidity %RH': 40 },
    ],
    'History_2024-05-01_0005-2024-05-02_1345',
  )
  expect(open).toHaveBeenCalledWith({ url: 'file:///documents/file.csv' })

  // A single row is both the first and the last of the name. Its slashes are dropped and the dots
  // stay, so the name can't lead into another folder.
  send.mockResolvedValueOnce({ error: 0, data: { originalTempHumHistory: [aReading('1', '../../x', 1)] } })
  await exportHistory('a', false)
  expect(write.mock.lastCall![1]).toBe('History_1_....x-1_....x')
  // An empty list is still an answer: it makes a table without rows, not a message of failure.
  send.mockResolvedValueOnce({ error: 0, data: { originalTempHumHistory: [] } })
  await exportHistory('a', false)
  expect(write).toHaveBeenLastCalledWith([], 'History')
  // An entry that is no record is dropped. One that lacks fields keeps its row, with empty texts
  // in their place.
  send.mockResolvedValueOnce({ error: 0, data: { originalTempHumHistory: [null, { temperature: 21 }] } })
  await exportHistory('a', true)
  expect(write.mock.lastCall![0]).toEqual([{ date: '', time: '', 'temperature ℉': 69.8, 'humidity %RH': '' }])

  // Forgets the files written above, as the loop expects that none is written.
  write.mockClear()
  // A refused request, and an answer that lacks the list.
  for (const answer of [{ error: 1 }, { error: 0, data: {} }]) {
    vi.mocked(ToastUtil.showToast).mockClear()
    send.mockResolvedValueOnce(answer)
    await exportHistory('a', false)
    expect(write).not.toHaveBeenCalled()
    expect(ToastUtil.showToast).toHaveBeenLastCalledWith('That didn’t work')
  }

  const none = { error: 0, data: { originalTempHumHistory: [] } }
  // Two answers are enough for three calls: the second "a" finds its device in `preparing` and
  // returns before it reads.
  send.mockResolvedValueOnce(none).mockResolvedValueOnce(none)
  await Promise.all(['a', 'a', 'b'].map((deviceid) => exportHistory(deviceid, false)))
  expect(write).toHaveBeenCalledTimes(2) // one file for each device, however often the user presses
})
