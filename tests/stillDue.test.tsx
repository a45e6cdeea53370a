/*
 * Stores a change dated one day back, starts the function that follows up such changes, and
 * expects the change to disappear from `due` without a command. The table `kinds` supplies the
 * stored detail and the follower for each case. Commands are watched in two places, the `sent`
 * list of the home and `sendBy`, and the user must be signed in before anything is stored.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { RequestQueueOperator } from '../src/connectivity/operator/RequestQueueOperator'
import { due, type DueKinds } from '../src/core/due/due'
import { currentUserStore } from '../src/core/session/CurrentUserStore'
import { netWorkStore } from '../src/core/session/NetWorkStore'
import { followHeaters } from '../src/families/panels/heaters/followHeaters'
import templates from '../src/families/lights/templates'
import { aHome } from '../src/things/kits/aHome'
import { followStops } from '../src/things/kits/untilStopped'
import { freshness } from '../src/things/model/freshness'
import { homeStore } from '../src/things/model/HomeStore'
import { DialogUtil } from '../src/ui/dialogs/DialogUtil'

/**
 * `at` follows the key: 'alex' gives the token, whereas a falsy key is itself put in `at`.
 */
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
  // Only `Date` is faked, so real timers still run while the change is stored. The clock is set
  // back 24 × 3,600,000 ms, which is one day.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() - 24 * 3_600_000 })
  await due.remember(kind, 'device 0', detail as never)
  // The real time must be back before the follower starts, or the change would look new to it.
  vi.useRealTimers()
}

/** A change that is still due, and the function that finishes such changes when the app starts. */
interface LeftOver<K extends keyof DueKinds> {
  detail: DueKinds[K]
  follow(): () => void
}
/** Kinds with tests of their own. The last one only exists in a test. */
type OwnTest = 'thermostat' | 'guardScenes' | 'lightShow' | 'testHeater'
/**
 * The mapped type demands an entry for each kind outside `OwnTest`, so adding a kind to `DueKinds`
 * without a test for it fails the type check.
 */
const kinds: { [K in Exclude<keyof DueKinds, OwnTest>]: LeftOver<K> } = {
  heaterOff: { detail: { home: 'home', heater: 'device 0', left: { on: { switch: 'on' } } }, follow: followHeaters },
  stop: { detail: { params: { power: 'off' } }, follow: followStops },
}

it.each(Object.keys(kinds) as (keyof typeof kinds)[])('a change from yesterday isn’t sent: %s', async (kind) => {
  const { things, sent } = aHome(templates, { uiid: 22, params: { state: 'on' } })
  runInAction(() => (homeStore.currentHome = { id: 'home', name: 'Home', familyType: 1 }))
  const ask = vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(false)
  runInAction(() => (things[0]!.mdns = true))
  vi.spyOn(freshness, 'hasHeardAll', 'get').mockReturnValue(true)
  // A command would succeed here, so the empty lists below can't come from a failed attempt.
  const send = vi.spyOn(RequestQueueOperator, 'sendBy').mockResolvedValue({ error: 0 })
  const { detail, follow } = kinds[kind]!
  await noteYesterday(kind, detail)
  // `follow()` starts at once and returns the function that stops it, which runs at the end even
  // if an expectation fails.
  onTestFinished(follow())
  // The follower works asynchronously. Checking for commands before the change is gone would prove
  // nothing.
  await vi.waitFor(() => expect(due.find(kind, 'device 0')).toBeUndefined())
  expect([sent, send.mock.calls]).toEqual([[], []])
  // A heater is the one case with a question, and the answer is no. A stop is dropped without
  // asking.
  expect(ask).toHaveBeenCalledTimes(kind === 'heaterOff' ? 1 : 0)
})
