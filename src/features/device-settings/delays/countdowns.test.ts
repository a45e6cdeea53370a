/*
 * Checks that countdowns saved without a working connection reach the cloud later, and exactly
 * once. `startApp` imitates a restart by loading all modules anew, while `cloud` lives outside
 * them and keeps its records. Its two switches imitate a cloud out of reach and one that stores a
 * record but whose answer gets lost.
 */
import { runInAction } from 'mobx'
import { afterEach, expect, test, vi } from 'vitest'

/**
 * Ends the following that the latest start began; without it the previous app would go on sending
 * beside the new one.
 */
let stop = () => {}
/** The app as it starts, with what an earlier run has left on the phone. */
async function startApp() {
  stop()
  // The imports have to come after this and be dynamic, or they would return the modules of the
  // earlier start with their state.
  vi.resetModules()
  const [{ due }, { currentUserStore }, { netWorkStore }, { ThirdPartyDeviceApi }, countdowns] = await Promise.all([
    import('../../../core/due/due'),
    import('../../../core/session/CurrentUserStore'),
    import('../../../core/session/NetWorkStore'),
    import('../../../connectivity/devices/ThirdPartyDeviceApi'),
    import('./countdowns'),
  ])
  // The API object is new after each start too, so `send` counts only the requests of this start.
  const send = vi.spyOn(ThirdPartyDeviceApi, 'sendDelaySettingToServer').mockImplementation(cloud.write)
  vi.spyOn(ThirdPartyDeviceApi, 'getDelaySettingRecord').mockImplementation(cloud.read)
  const connect = (isNetConnected: boolean) =>
    runInAction(() => Object.assign(netWorkStore.network, { isNetConnected }))
  runInAction(() => Object.assign(currentUserStore, { at: 'token', apikey: 'alex' }))
  stop = countdowns.followCountdowns()
  return { ...countdowns, send, connect, getLeft: () => due.listWaiting('countdown') }
}

const noNetwork = { error: 12 }
const cloud = {
  isThere: true,
  losesAnswer: false,
  records: [] as Record<string, any>[],
  // The record is stored before the answer is lost, so sending it again would put it into the list
  // twice.
  write: async (record: object) => {
    if (!cloud.isThere) throw noNetwork
    cloud.records.unshift(record)
    if (cloud.losesAnswer) throw noNetwork
    return { error: 0 }
  },
  // Gives at most one record, from before `from`. Asking with `opsTime + 1` therefore finds the
  // entry of that very moment.
  read: async ({ from }: Record<string, any>) => {
    if (!cloud.isThere) throw noNetwork
    return { error: 0, data: { histories: cloud.records.filter(({ opsTime }) => opsTime < from).slice(0, 1) } }
  },
}
afterEach(() => stop())

const countdown = (opsTime: number) => ({ deviceid: 'd', outlet: 0, delay: 5, switch: 'off', opsTime })
const times = () => cloud.records.map(({ opsTime }) => opsTime)

test('a countdown set without internet reaches the cloud once, with the next connection or start', async () => {
  const today = Date.now()
  const first = await startApp()
  cloud.isThere = false
  first.connect(false)
  await first.saveCountdown(countdown(today))
  await first.saveCountdown(countdown(today + 1))
  cloud.isThere = true
  first.connect(true)
  await vi.waitFor(() => expect(times().sort()).toEqual([today, today + 1]))

  cloud.isThere = false
  // Two different failures: the first record never arrives, the second arrives but looks failed to
  // the app.
  await first.saveCountdown(countdown(today + 2))
  cloud.isThere = true
  cloud.losesAnswer = true
  await first.saveCountdown(countdown(today + 3))
  cloud.losesAnswer = false
  const second = await startApp()
  await vi.waitFor(() => expect(times().sort()).toEqual([0, 1, 2, 3].map((more) => today + more)))
  await vi.waitFor(() => expect(second.getLeft()).toEqual([]))
  // Only `today + 2` is sent again; `today + 3` is found in the cloud's list and dropped from the
  // waiting ones.
  expect(second.send).toHaveBeenCalledTimes(1)
})
