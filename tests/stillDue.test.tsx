import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { ThirdPartyDeviceApi } from '../src/connectivity/devices/ThirdPartyDeviceApi'
import { YkInfraredHelper } from '../src/connectivity/infrared/YkInfraredHelper'
import { RequestQueueOperator } from '../src/connectivity/operator/RequestQueueOperator'
import { due, type DueKinds } from '../src/core/due/due'
import { currentUserStore } from '../src/core/session/CurrentUserStore'
import { netWorkStore } from '../src/core/session/NetWorkStore'
import templates from '../src/families/lights/templates'
import { endShows } from '../src/families/lights/rhythm/RhythmShow'
import { stopLearning } from '../src/families/remotes/infrared/stopLearning'
import { followCountdowns } from '../src/features/device-settings/delays/countdowns'
import { aHome } from '../src/things/kits/aHome'
import { followStops } from '../src/things/kits/untilStopped'

const signIn = (apikey: string) => runInAction(() => Object.assign(currentUserStore, { at: apikey && 'token', apikey }))
beforeEach(() => {
  signIn('alex')
  runInAction(() => (netWorkStore.network.isNetConnected = true))
})
afterEach(() => {
  signIn('')
  vi.restoreAllMocks()
})

/** Stores a change that has been due since yesterday. */
async function noteYesterday(kind: keyof DueKinds, detail: object): Promise<void> {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() - 24 * 3_600_000 })
  await due.remember(kind, 'device 0', detail as never)
  vi.useRealTimers()
}

interface Left<K extends keyof DueKinds> {
  detail: DueKinds[K]
  follow(): () => void
}
const kinds: { [K in keyof DueKinds]?: Left<K> } = {
  stop: { detail: { params: { power: 'off' } }, follow: followStops },
  lightShow: { detail: { token: 1 }, follow: endShows },
  infraredLearning: { detail: {}, follow: stopLearning },
}

it.each(Object.keys(kinds) as (keyof typeof kinds)[])('a change of yesterday sends nothing: %s', async (kind) => {
  const { things, sent } = aHome(templates, { uiid: 22 })
  runInAction(() => (things[0]!.mdns = true))
  const others = [
    vi.spyOn(RequestQueueOperator, 'sendBy').mockResolvedValue({ error: 0 }),
    vi.spyOn(YkInfraredHelper, 'learnStopByYkSdk').mockResolvedValue(undefined as never),
  ]
  const { detail, follow } = kinds[kind]!
  await noteYesterday(kind, detail)
  onTestFinished(follow())
  await vi.waitFor(() => expect(due.find(kind, 'device 0')).toBeUndefined())
  expect([sent, ...others.map(({ mock }) => mock.calls)]).toEqual([[], [], []])
})

it('a countdown of yesterday is still added to the list of countdowns', async () => {
  vi.spyOn(ThirdPartyDeviceApi, 'getDelaySettingRecord').mockResolvedValue({ error: 0, data: { histories: [] } })
  const write = vi.spyOn(ThirdPartyDeviceApi, 'sendDelaySettingToServer').mockResolvedValue({ error: 0 })
  const countdown = { deviceid: 'device 0', outlet: 0, delay: 5, switch: 'off', opsTime: 1 }
  await noteYesterday('countdown', countdown)
  onTestFinished(followCountdowns())
  await vi.waitFor(() => expect(due.find('countdown', 'device 0')).toBeUndefined())
  expect(write.mock.calls).toEqual([[countdown]])
})
