/*
 * Runs `switchOff` and `followHeaters` against a made-up home and compares the commands collected
 * in `sent`. The first test covers a heater that can be told at once, the second one that is
 * offline and is finished by the follower. Both rely on global stores, which are set again before
 * each test.
 */
import { runInAction } from 'mobx'
import { beforeEach, expect, test, vi } from 'vitest'
import { due } from '../../../core/due/due'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DeviceOperateRecordApi } from '../../../things/history/DeviceOperateRecordApi'
import { aHome } from '../../../things/kits/aHome'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { PROTOCOL } from '../../../things/protocol/PROTOCOL'
import { fresh } from '../../../things/templates/creators'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import templates from '../templates'
import { followHeaters } from './followHeaters'
import { switchOff } from './switchOff'

beforeEach(() => {
  vi.spyOn(DeviceOperateRecordApi, 'getDeviceOperateRecordHttp').mockResolvedValue(false)
  runInAction(() => {
    Object.assign(currentUserStore, { at: 'token', apikey: 'alex' })
    netWorkStore.network.isNetConnected = true
    ThingsStore.isWhole = true
  })
})
/**
 * `turned('off', 0, 1)` gives `{ switches: [{ outlet: 0, switch: 'off' }, { outlet: 1, switch:
 * 'off' }] }`.
 */
const turned = (word: string, ...outlets: number[]) => ({
  switches: outlets.map((outlet) => ({ outlet, switch: word })),
})

test('what has never said how it stands is told “off” all the same', async () => {
  const { things, sent } = aHome(templates, { uiid: 133 })
  const [heater] = things
  // Built from empty params, so no switch state is reported; `isHeaterOn` leaves out only what is
  // known to be off.
  heater!.protocol = fresh(PROTOCOL)({}, heater!)
  await switchOff(heater!.deviceid, { on: turned('on', 0) })
  expect(sent).toEqual([turned('off', 0)])
})

test('of two channels that were left on both go off once they are heard again', async () => {
  vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  const { things, sent } = aHome(templates, { uiid: 133, params: turned('on', 0, 1) })
  const [heater] = things
  const { deviceid } = heater!
  // While it is offline, neither call sends anything. Both stay due side by side, as the id of
  // each contains its outlet.
  runInAction(() => (heater!.online = false))
  for (const outlet of [0, 1]) await switchOff(deviceid, { outlet })
  const stop = followHeaters()
  runInAction(() => (heater!.online = true))
  // The follower has to run until nothing is due for this heater; stopping it earlier could leave
  // the second channel on.
  await vi.waitFor(() => expect(due.find('heaterOff', deviceid)).toBeUndefined())
  stop()
  expect(sent).toEqual([turned('off', 0), turned('off', 1)])
})
