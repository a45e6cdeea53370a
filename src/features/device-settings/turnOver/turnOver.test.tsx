/*
 * Tests that a two-channel switch can become a motor, or have its channels locked, without both
 * being on at any moment, and that a failed turn leaves everything as it was. `aDevice` builds a
 * small world in which device, scene and timer share one count of writes, so the connection can be
 * cut before any of them. The main test runs each turn without a fault, with a refusal, and with a
 * cut at every write; what couldn't be undone at once is kept in `due` and finished by `settle`. A
 * last test covers putting a device back into its groups.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { due } from '../../../core/due/due'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import switchTypes from '../../../families/switches/templates'
import { aHome } from '../../../things/kits/aHome'
import type { PowerOn } from '../../../things/kits/channelSwitch/records'
import { freshness } from '../../../things/model/freshness'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { SceneStore } from '../../../things/scenes/SceneStore'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { sceneWorld } from '../../../things/scenes/sceneWorld'
import type { Params } from '../../../things/templates/template'
import { readTimers } from '../../../things/timers/readTimer'
import { timerPort } from '../../../things/timers/TimerData'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { changeGroups, putGroup, turnLock } from '../lock/locks'
import { sendWork } from '../modes/workMode'
import { keepers } from './keepers'
import { settle } from './turnOver'

// Only this one function is replaced; the rest of the module stays real. Vitest moves the call
// above the imports, so the code under test gets the replacement.
vi.mock('../../../things/split/changeSplit', async (load) => ({
  ...(await load<object>()),
  clearMutiChannelSeparate: vi.fn(), // asks the cloud
}))

/**
 * Builds the entries for outlets 0 and 1: `both('on', 'startup')` gives `[{ outlet: 0, startup:
 * 'on' }, { outlet: 1, startup: 'on' }]`.
 */
const both = (word: string, key = 'switch') => [0, 1].map((outlet) => ({ outlet, [key]: word }))
const timer = { mId: 't', type: 'repeat', tessaly_timer_type: 'repeat', at: '0 5 * * 1', enabled: 1 } as const
/**
 * Kept because tests assign to these objects directly, which `restoreAllMocks` doesn't undo;
 * `afterEach` puts them back.
 */
const { findThing, isOwnHome } = sceneWorld
const { rewrite } = timerPort

beforeEach(() => {
  currentUserStore.at = 'token'
  // The user agrees to every question.
  vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
})
afterEach(() => {
  currentUserStore.at = ''
  Object.assign(sceneWorld, { findThing, isOwnHome })
  timerPort.rewrite = rewrite
  due.clear()
  vi.restoreAllMocks()
})

/** What the device refuses, or after how many writes nothing gets through any more. */
interface Fault {
  /**
   * The name of a parameter whose commands the device refuses, or 'all' for every command.
   */
  refuses?: string
  /**
   * How many writes still get through: 0 loses even the first one.
   */
  lostAfter?: number
}
/**
 * Gives each device its own id, so that nothing kept under an earlier id is found for a later
 * device.
 */
let devices = 0
/** A device with a scene, a timer and a state for the return of its power, in a world that counts what is written. */
function aDevice(uiid: number, params: Params, { refuses, lostAfter = Infinity }: Fault) {
  // Both channels come on after a power cut unless `params` says otherwise. This is one of the
  // settings that a turn has to change and a failed turn has to bring back.
  const all = { configure: both('on', 'startup'), ...params }
  const deviceid = `device ${++devices}`
  const [thing] = aHome(switchTypes, { uiid, deviceid, params: all }).things as [Thing]
  Object.assign(sceneWorld, { findThing: () => thing, isOwnHome: () => true })
  let writes = 0
  // Counts the lost writes as well. With `lostAfter` 2, the first two calls see 0 and 1 and pass;
  // the third sees 2 and fails, and so do all after it.
  const isLost = () => writes++ >= lostAfter

  const doDesk = { actionType: 'device', deviceInfo: { deviceid, params: { switches: both('on') } } }
  const wait = { actionType: 'delay', delayInfo: { delay: 5 } }
  // Replaced by each successful update, so the next reading of the scenes returns what was last
  // saved.
  let operations: unknown = [doDesk, wait]
  vi.spyOn(sceneHttp, 'readAllSceneList').mockImplementation(async () => [
    { id: 's', name: 'Water', sceneType: 'manual', operations },
  ])
  vi.spyOn(sceneHttp, 'updateScene').mockImplementation(async (scene) => {
    if (isLost()) throw { error: 500 }
    operations = scene.createUpdateParams()['operations']
    return {} as never
  })
  thing.timerData.enableTimerList = readTimers(thing, [{ ...timer, do: { switch: 'on', outlet: 0 } }]).timers
  // Stores just the enabled timers. One that `next` moves to the disabled list is therefore
  // missing from `read()`, the same as a deleted one.
  timerPort.rewrite = async ({ timerData }, next) => {
    if (isLost()) return false
    const lists = next({ enabled: timerData.enableTimerList, disabled: timerData.disableTimerList })
    timerData.enableTimerList = lists.enabled
    return true
  }
  const unsafe: Params[] = []
  vi.mocked(OperatorUtils.handle).mockImplementation(async (_, command) => {
    // A refusal comes before `isLost`, so it isn't counted as a write.
    if (refuses && (refuses === 'all' || refuses in command)) return { error: 4711 }
    // The protocol's guard must hand back the very same object. If it changes or stops the
    // command, the device refuses it, so the code under test has to send commands that need no
    // correction.
    if (thing.protocol.guard!(command) !== command) return { error: 4711 }
    if (isLost()) return { error: 4711 }
    thing.updateParams(command)
    const { work, lockObject } = thing.protocol
    // True once the channels exclude each other, as a motor or through a lock. The check runs
    // after every accepted command, so a dangerous state in between is caught too.
    const isEither = work === 'motor' || lockObject?.lock === 1 || lockObject?.hasEnableLock
    const on = thing.protocol.indexOnSwitches!(2).filter(Boolean).length
    // A lock allows one channel to be on, a motor none at this point: with one channel on, `1 > 0`
    // is unsafe for a motor, while `1 > 1` is not for a lock.
    if (isEither && on > (work === 'motor' ? 0 : 1)) unsafe.push(command)
    return { error: 0 }
  })
  // A snapshot to compare before and after a turn. `power` is read only for a meter and is `false`
  // otherwise, so for other modes the comparison ignores whether channels were left off.
  const read = () => ({
    operations,
    power: thing.protocol.work === 'meter' && thing.protocol.indexOnSwitches!(2),
    timers: thing.timerData.enableTimerList.map(({ mId }) => mId),
    configure: thing.protocol.powerOnOffParams!.map((one: PowerOn) => one.startup),
  })
  // `revive` works because `isLost` reads `lostAfter` anew at each call.
  return { thing, unsafe, read, count: () => writes, revive: () => void (lostAfter = Infinity) }
}

const toMotor = (thing: Thing) => sendWork(thing, { workMode: 2 }, { lan: '' })
const lockAll = (thing: Thing) => turnLock(thing, true)
const lockTwo = (thing: Thing) => changeGroups(thing, putGroup([0, 1]), { locks: [0, 1] })
const hasTurned = ({ protocol: { work, lockObject } }: Thing) =>
  work === 'motor' || lockObject?.lock === 1 || Boolean(lockObject?.hasEnableLock)

// Each row gives the uiid, the turn, the starting params and the parameter that carries the turn
// itself, which is the one refused later.
it.each<[string, number, (thing: Thing) => Promise<unknown>, Params, string]>([
  ['a relay becomes a motor', 126, toMotor, { workMode: 1 }, 'workMode'],
  ['a meter becomes a motor', 126, toMotor, { workMode: 3 }, 'workMode'],
  ['a lighter relay becomes a motor', 165, toMotor, { workMode: 1 }, 'workMode'],
  ['a wall switch becomes a motor', 211, toMotor, { workMode: 1 }, 'workMode'],
  ['a relay locks its channels', 126, lockAll, { workMode: 1 }, 'lock'],
  ['a switch locks two channels', 4, lockTwo, { locks: [] }, 'locks'],
])('%s: never both on, and nothing is lost unless it does', async (_, uiid, turn, params, key) => {
  // Both on, both off, and only outlet 1 on.
  const states = [both('on'), both('off'), [both('off')[0], both('on')[1]]]
  for (const switches of states) {
    const { thing, unsafe, read } = aDevice(uiid, { ...params, switches }, {})
    await turn(thing)
    // The timer would switch outlet 0 on, so it must be gone after the turn.
    expect([hasTurned(thing), unsafe, read().timers]).toEqual([true, [], []])
    expect(read().configure.filter((startup: string) => startup === 'on').length).toBeLessThan(2)
  }
  const open = (fault: Fault) => aDevice(uiid, { ...params, switches: both('on') }, fault)
  for (const refuses of ['all', key]) {
    const { thing, read } = open({ refuses })
    const before = read()
    await turn(thing)
    // `refuses` stands on both sides just to show in the message which case failed.
    expect([refuses, hasTurned(thing), read()]).toEqual([refuses, false, before])
    // The undoing got through, so nothing may be left to do.
    expect(due.find('turnOver', thing.deviceid)).toBeUndefined()
  }
  // A run without faults finds the number of writes. If it is 6, the loop cuts the connection
  // after 0, 1, 2 and so on up to 5 writes.
  const whole = open({})
  await turn(whole.thing)
  for (let lostAfter = 0; lostAfter < whole.count(); lostAfter++) {
    const { thing, unsafe, read, revive } = open({ lostAfter })
    const before = read()
    await turn(thing)
    revive()
    const left = due.find('turnOver', thing.deviceid)
    // Nothing is left if the cut came before there was anything to undo. Otherwise `settle` has to
    // finish the work now that writes pass again.
    if (left) expect(await settle(thing, left.detail)).toBe(true)
    expect([lostAfter, hasTurned(thing), unsafe, read()]).toEqual([lostAfter, false, [], before])
    due.clear()
  }
  SceneStore.clearSceneStore()
})

it('a group gets its member back, unless it has it, or is gone', async () => {
  // 'gone' has no entry here, so its `deviceList` is undefined.
  const members: Record<string, string[]> = { lacks: ['a'], has: ['b', 'a'] }
  vi.spyOn(freshness, 'load').mockResolvedValue()
  vi.spyOn(ThingsStore, 'findDeviceEntityByGroupId').mockImplementation(
    (id) => ({ deviceList: members[id]?.map((deviceid) => ({ deviceid })) }) as never,
  )
  const write = vi.spyOn(ThingHttp, 'editGroupDevice').mockResolvedValue({ error: 0 })
  const { putBack } = keepers.find(({ name }) => name === 'groups')!
  expect(await putBack({ deviceid: 'b' } as Thing, ['lacks', 'has', 'gone'])).toBe(true)
  // One write in all: 'lacks' keeps its member and gets 'b' added. The other two need none, and
  // still count as done, since `putBack` returns true.
  expect(write.mock.calls).toEqual([[{ id: 'lacks', deviceidList: ['a', 'b'] }]])
})
