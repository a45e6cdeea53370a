import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { YkInfraredHelper } from '../src/connectivity/infrared/YkInfraredHelper'
import { RequestQueueOperator } from '../src/connectivity/operator/RequestQueueOperator'
import { due, type DueKinds } from '../src/core/due/due'
import { currentUserStore } from '../src/core/session/CurrentUserStore'
import { netWorkStore } from '../src/core/session/NetWorkStore'
import templates from '../src/families/lights/templates'
import { endShows } from '../src/families/lights/rhythm/RhythmShow'
import { stopLearning } from '../src/families/remotes/infrared/stopLearning'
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

interface Left<K extends keyof DueKinds> {
  detail: DueKinds[K]
  follow(): () => void
}
const kinds: { [K in keyof DueKinds]?: Left<K> } = {
  stop: { detail: { params: { power: 'off' } }, follow: followStops },
  lightShow: { detail: { token: 1 }, follow: endShows },
  infraredLearning: { detail: {}, follow: stopLearning },
}

it.each(Object.keys(kinds) as (keyof typeof kinds)[])('a note of yesterday sends nothing: %s', async (kind) => {
  const { things, sent } = aHome(templates, { uiid: 22 })
  runInAction(() => (things[0]!.mdns = true))
  const others = [
    vi.spyOn(RequestQueueOperator, 'sendBy').mockResolvedValue({ error: 0 }),
    vi.spyOn(YkInfraredHelper, 'learnStopByYkSdk').mockResolvedValue(undefined as never),
  ]
  const { detail, follow } = kinds[kind]!
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() - 24 * 3_600_000 })
  await due.note(kind, 'device 0', detail as never)
  vi.useRealTimers()
  onTestFinished(follow())
  await vi.waitFor(() => expect(due.find(kind, 'device 0')).toBeUndefined())
  expect([sent, ...others.map(({ mock }) => mock.calls)]).toEqual([[], [], []])
})
