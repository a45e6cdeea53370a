import { runInAction } from 'mobx'
import { beforeEach, expect, it, vi } from 'vitest'
import { due } from '../../../core/due/due'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { secrets } from '../../../core/session/secrets'
import { DeviceOperateRecordApi } from '../../../things/history/DeviceOperateRecordApi'
import { aHome } from '../../../things/kits/aHome'
import type { Thing } from '../../../things/model/Thing'
import { thingEvents } from '../../../things/model/thingEvents'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { Params } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { turnOff } from '../miravoPro/thermostat/operated'
import { watchDeletions } from '../miravoPro/thermostat/watchDeletions'
import { findTask, stopTask } from '../switchPanel/task'
import templates from '../templates'
import { awaitDeletion } from './deletions'
import { followHeaters } from './followHeaters'
import { readOnSwitches } from './switchOff'

const heaterId = 'device 1'
/** A wall switch whose thermostat has a heater on. */
function aRoom() {
  const params = { ATCEnable: 1, HMI_ATCDevice: { id: heaterId, outlet: 0, type: 'heat' } }
  const home = aHome(
    templates,
    { uiid: 133, params },
    { uiid: 133, params: { switches: [{ outlet: 0, switch: 'on' }] } },
  )
  const [panel, heater] = home.things as [Thing, Thing]
  const setOnline = (online: boolean) => runInAction(() => (heater.online = online))
  return { panel, heater, setOnline, sent: home.sent, task: () => findTask(panel.protocol as never)!.task }
}
const off: Params = { switches: [{ outlet: 0, switch: 'off' }] }

beforeEach(() => {
  vi.spyOn(DeviceOperateRecordApi, 'getDeviceOperateRecordHttp').mockResolvedValue(false)
  runInAction(() => {
    Object.assign(currentUserStore, { at: 'token', apikey: 'alex' })
    netWorkStore.network.isNetConnected = true
    ThingsStore.isWhole = true
  })
})

it.each([
  ['goes off once it is heard again', 0, [off]],
  ['stays on for a thermostat that was switched on meanwhile', 1, []],
])('a heater out of reach %s', async (_, ATCEnable, expected) => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockClear()
  const { panel, setOnline, sent, task } = aRoom()
  setOnline(false)
  panel.updateParams({ ATCEnable: 0 })
  await stopTask(task())
  expect(toast).toHaveBeenCalledWith(expect.stringContaining('may still be on'))
  const stop = followHeaters()
  expect([sent, Boolean(due.findLeft('heaterOff', heaterId))]).toEqual([[], true])
  panel.updateParams({ ATCEnable })
  setOnline(true)
  await vi.waitFor(() => expect(due.find('heaterOff', heaterId)).toBeUndefined())
  expect(sent).toEqual(expected)
  stop()
})

it('what speaks in yes and no is understood, too', () => {
  const on = { switch_01: true, switch_02: false }
  expect([readOnSwitches(on), turnOff(on), turnOff({ switch: true })]).toEqual([
    [{ outlet: 1, switch: 'on' }],
    { switch_01: false, switch_02: false },
    { switch: false },
  ])
})

const minute = 60_000
const switched = (ago: number, word: string, more: object = { userAgent: 'app' }) => ({
  opsTime: Date.now() - ago * minute,
  opsSwitchs: [{ outlet: 0, switch: word }],
  ...more,
})
it.each([
  ['somebody has used it since', () => [switched(5, 'on'), switched(6, 'off'), switched(90, 'on')], []],
  ['nobody has', () => [switched(5, 'on', { userAgent: 'device' }), switched(90, 'off')], [off]],
  ['nobody can tell, and the user wants it on', () => [], []],
])('an hour later a heater goes off, unless it is wanted: %s', async (_, getHistories, expected) => {
  const { setOnline, sent, panel, task } = aRoom()
  const asked = vi.spyOn(DialogUtil, 'askWarnDialog').mockClear().mockResolvedValue(false)
  vi.mocked(DeviceOperateRecordApi.getDeviceOperateRecordHttp).mockResolvedValue({
    error: 0,
    data: { histories: getHistories() },
  })
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() - 60 * minute)
  setOnline(false)
  panel.updateParams({ ATCEnable: 0 })
  await stopTask(task())
  vi.mocked(Date.now).mockRestore()
  const stop = followHeaters()
  setOnline(true)
  await vi.waitFor(() => expect(due.find('heaterOff', heaterId)).toBeUndefined())
  expect([sent, asked.mock.calls.length]).toEqual([expected, Number(!getHistories().length)])
  stop()
})

it('a wall switch that others have deleted leaves nothing on, either', async () => {
  const { panel, sent } = aRoom()
  const stop = watchDeletions()
  thingEvents.thingDeleted.emit(panel)
  await vi.waitFor(() => expect(sent).toEqual([off]))
  stop()
})

it('who deletes a wall switch leaves nothing on that it had heated with', async () => {
  const { panel, sent } = aRoom()
  const stops = [watchDeletions(), followHeaters()]
  const readings: Promise<unknown>[] = []
  thingEvents.thingLeaving.emit({ thing: panel, waitFor: (reading) => void readings.push(reading) })
  await Promise.all(readings)
  // the app may end before it hears of the deletion
  expect(await secrets.get('STILL_DUE')).toEqual([expect.objectContaining({ kind: 'heaterOff', id: heaterId })])
  expect(sent).toEqual([])
  thingEvents.thingDeleted.emit(panel)
  await vi.waitFor(() => expect(due.find('heaterOff', heaterId)).toBeUndefined())
  expect(sent).toEqual([off])
  stops.forEach((stop) => stop())
})

it('nor does who deletes it before all of that could be written down', async () => {
  const { panel, sent } = aRoom()
  const stops = [watchDeletions(), followHeaters()]
  thingEvents.thingLeaving.emit({ thing: panel, waitFor: () => undefined })
  void awaitDeletion(panel) // another heater was quicker
  thingEvents.thingDeleted.emit(panel)
  ThingsStore.deleteThing(panel)
  await vi.waitFor(() => expect(sent).toEqual([off]))
  stops.forEach((stop) => stop())
})
