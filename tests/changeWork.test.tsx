/*
 * Runs changes after which two channels may no longer be on together, such as becoming a motor or
 * being locked, against a pretend device and cloud held in memory. `aDevice` replaces the writes
 * to device, scene and timers by versions that change local values, share one counter and can fail
 * from a chosen write on; `addGroupAndRule` adds a group and a presence rule to the same counter.
 * Two tests first run a change without faults to learn its number of writes, then repeat it with
 * the connection lost at each of them and compare what is read before and after.
 */
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../src/connectivity/devices/ThingHttp'
import { OperatorUtils } from '../src/connectivity/operator/OperatorUtils'
import { currentUserStore } from '../src/core/session/CurrentUserStore'
import { netWorkStore } from '../src/core/session/NetWorkStore'
import { writeList } from '../src/core/util/words'
import { sendWork } from '../src/families/switches/relay/workMode'
import { changeGroups, findLeftTimers, putGroup, turnLock } from '../src/features/device-settings/lock/locks'
import { registerModules } from '../src/core/registry'
import * as smartCentre from '../src/features/smart-centre/core/smartCenterHttp'
import { backUpRules } from '../src/features/smart-centre/presence/backUpRules'
import { leaveRules } from '../src/features/smart-centre/presence/leaveRules'
import { aHome } from '../src/things/kits/aHome'
import type { PowerOn } from '../src/things/kits/channelSwitch/records'
import { backUpGroups } from '../src/things/kits/changeWork/backups'
import { leaveGroups } from '../src/things/kits/changeWork/leaveGroups'
import { freshness } from '../src/things/model/freshness'
import { homeStore } from '../src/things/model/HomeStore'
import type { Thing } from '../src/things/model/Thing'
import { ThingsStore } from '../src/things/model/ThingsStore'
import { sceneHttp } from '../src/things/scenes/sceneHttp'
import { SceneStore } from '../src/things/scenes/SceneStore'
import { sceneWorld } from '../src/things/scenes/sceneWorld'
import type { Family, Params } from '../src/things/templates/template'
import { proposeAction } from '../src/things/timers/propose'
import { readTimers } from '../src/things/timers/readTimer'
import { timerPort } from '../src/things/timers/TimerData'
import { TimingTimer } from '../src/things/timers/TimingTimer'
import { DialogUtil } from '../src/ui/dialogs/DialogUtil'
import { ToastUtil } from '../src/ui/toasts/ToastUtil'

vi.mock('../src/things/split/changeSplit', async (load) => ({
  ...(await load<object>()),
  clearMutiChannelSeparate: vi.fn(), // asks the cloud
}))

const families = import.meta.glob<Family>('../src/families/*/module.ts', { eager: true, import: 'default' })
const rows = (await Promise.all(Object.values(families).map(({ templates }) => templates()))).flatMap(
  (loaded) => loaded.default,
)
/** How many channels a device type has. */
const sizeOf = (uiid: number): number => rows.find((row) => row.uiid === uiid)!.default.device.size

/** Both channels with the same value. */
const bothWith = (word: string, key = 'switch') => [0, 1].map((outlet) => ({ outlet, [key]: word }))
/** All combinations of on and off for so many channels. */
const getStates = (size: number) =>
  Array.from({ length: 2 ** size }, (_, state) =>
    Array.from({ length: size }, (__, outlet) => ({ outlet, switch: state & (1 << outlet) ? 'on' : 'off' })),
  )
/**
 * Cron for five o’clock on Mondays, which the app writes as ‘05:00 · Mon’ when it names the timer
 * as lost.
 */
const timer = { mId: 't', type: 'repeat', tessaly_timer_type: 'repeat', at: '0 5 * * 1', enabled: 1 } as const
/**
 * These are replaced by plain assignment, which restoreAllMocks doesn’t undo, so afterEach needs
 * the originals.
 */
const { findThing, isOwnHome } = sceneWorld
const { rewrite } = timerPort

registerModules([{ name: 'rules', screens: {}, adds: { otherWork: [leaveRules], backUps: [backUpRules] } }])

beforeEach(() => {
  currentUserStore.at = 'token'
  runInAction(() => {
    netWorkStore.network.isNetConnected = true
    homeStore.currentHome = { id: 'here', name: 'Here', familyType: 1 }
  })
  const noRules = { error: 0, data: { randomSwitches: [] } }
  vi.spyOn(smartCentre, 'smartCenterPresenceSimulationGet').mockResolvedValue(noRules as never)
  vi.spyOn(DialogUtil, 'askWarnDialog').mockResolvedValue(true)
  vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
})
afterEach(() => {
  currentUserStore.at = ''
  Object.assign(sceneWorld, { findThing, isOwnHome })
  timerPort.rewrite = rewrite
  vi.restoreAllMocks()
})

/** A param that the device refuses, or the number of writes after which the connection is lost. */
interface Fault {
  refuses?: string
  /**
   * 0 loses the first write; 3 lets three through and loses the fourth.
   */
  lostAfter?: number
}
/** The timer that the app proposes for the first channel. */
function aNewTimer(thing: Thing): TimingTimer {
  const made = new TimingTimer(thing)
  proposeAction(thing, made)
  return made
}
let devices = 0
/** A device with a scene, a timer and a state for the return of its power, in a world that counts what is written. */
function aDevice(uiid: number, params: Params, { refuses, lostAfter = Infinity }: Fault) {
  vi.spyOn(ThingsStore, 'thingsList', 'get').mockRestore() // the group of the device before
  const all = { configure: bothWith('on', 'startup'), ...params }
  const deviceid = `device ${++devices}`
  const [thing] = aHome(rows, { uiid, deviceid, params: all }).things as [Thing]
  Object.assign(sceneWorld, { findThing: () => thing, isOwnHome: () => true })
  let writes = 0
  /** Counts a write. True if the connection is lost by then. */
  const isLost = () => writes++ >= lostAfter

  // The scene turns both channels on, which doesn’t fit a motor or locked channels, so a change
  // has something to rewrite. The delay is a step that doesn’t concern the device.
  const doDesk = { actionType: 'device', deviceInfo: { deviceid, params: { switches: bothWith('on') } } }
  const wait = { actionType: 'delay', delayInfo: { delay: 5 } }
  let operations: unknown = [doDesk, wait]
  vi.spyOn(sceneHttp, 'readAllSceneList').mockImplementation(async () => [
    { id: 's', name: 'Water', sceneType: 'manual', operations },
  ])
  // The loss is checked first, so a scene whose write is lost keeps its old steps, unlike the
  // group and the rule below, which take theirs.
  vi.spyOn(sceneHttp, 'updateScene').mockImplementation(async (scene) => {
    if (isLost()) throw { error: 500 }
    operations = scene.createUpdateParams()['operations']
    return {} as never
  })
  const { operation } = aNewTimer(thing)
  thing.timerData.enableTimerList = readTimers(thing, [{ ...timer, do: operation!.toTimerDo(operation!) }]).timers
  timerPort.rewrite = async ({ timerData }, next) => {
    if (isLost()) return false
    const lists = next({ enabled: timerData.enableTimerList, disabled: timerData.disableTimerList })
    timerData.enableTimerList = lists.enabled
    return true
  }
  const unsafe: Params[] = []
  // A refusal, or a command that the guard stops, returns before the counter is touched, so
  // neither counts as a write. Otherwise the device takes what the guard let through, which may
  // differ from `command`.
  vi.mocked(OperatorUtils.handle).mockImplementation(async (_, command) => {
    if (refuses && (refuses === 'all' || refuses in command)) return { error: 4711 }
    const allowed = thing.protocol.guard!(command)
    if (!allowed || isLost()) return { error: 4711 }
    thing.updateParams(allowed)
    const { work, lockObject } = thing.protocol
    // Read after the update, so a command that turns the device and leaves channels on is caught
    // too.
    const isEither = work === 'motor' || lockObject?.lock === 1 || lockObject?.hasEnableLock
    const on = thing.protocol.indexOnSwitches!(work === 'motor' ? sizeOf(uiid) : 2).filter(Boolean).length
    // For a motor one channel that is on is already too many after a command; locked channels may
    // have one on, not two.
    if (isEither && on > (work === 'motor' ? 0 : 1)) unsafe.push(command)
    return { error: 0 }
  })
  // Reads the pretend device and cloud directly, so it works even after the connection is lost.
  // `power` is false unless the device is a meter, whose channels may end up without power.
  const readDevice = () => ({
    operations,
    power: thing.protocol.work === 'meter' && thing.protocol.indexOnSwitches!(2),
    timers: thing.timerData.enableTimerList.map(({ mId }) => mId),
    configure: thing.protocol.powerOnOffParams!.map((one: PowerOn) => one.startup),
  })
  /** Once a write was lost, nothing can be read either. */
  const isGone = () => writes > lostAfter
  return {
    thing,
    unsafe,
    read: readDevice,
    isLost,
    isGone,
    count: () => writes,
    // Changes the variable that isLost and isGone compare with, so both answer false from then on.
    revive: () => void (lostAfter = Infinity),
  }
}

/** Lets a relay drive a motor with its two channels. */
const toMotor = (thing: Thing) => sendWork(thing, { workMode: 2 }, { lan: '' })
const lockAll = (thing: Thing) => turnLock(thing, true)
const lockTwo = (thing: Thing) => changeGroups(thing, putGroup([0, 1]), { locked: [0, 1] })
/** Whether the device has become a motor, or its channels are locked. */
const hasTurned = ({ protocol: { work, lockObject } }: Thing) =>
  work === 'motor' || lockObject?.lock === 1 || Boolean(lockObject?.hasEnableLock)

/** A change after which never more than one channel may be on. `key` is the param that makes the change. */
type Turn = [name: string, uiid: number, turn: (thing: Thing) => Promise<unknown>, params: Params, key: string]
const relays = [126, 165]
/**
 * Gives five rows: a switch for 126, 165 and 211, a meter for 126 and 165.
 */
const motors: Turn[] = [
  ['a switch', 1, [...relays, 211]],
  ['a meter', 3, relays],
].flatMap(([name, workMode, types]) =>
  (types as number[]).map((uiid): Turn => [`${name} becomes a motor`, uiid, toMotor, { workMode }, 'workMode']),
)
const ofMatter = 30000 // whose channels know no locks
const locking = rows.filter(
  ({ uiid, default: { device, settingTemplate } }) =>
    uiid < 1_000_000 && uiid !== ofMatter && device.size > 1 && settingTemplate.deviceInnerLockScreen,
)
/**
 * `key` must be the param that makes the lock, as the refusal test has the device refuse just that
 * one.
 */
const locks = locking.map(({ uiid }): Turn =>
  relays.includes(uiid)
    ? ['all channels are locked', uiid, lockAll, { workMode: 1 }, 'lock']
    : ['two channels are locked', uiid, lockTwo, { workMode: 1, locks: [] }, 'locks'],
)

/** A device as it is before the change, with both channels on. */
const beforeTurn = ([, uiid, , params]: Turn, fault: Fault) =>
  aDevice(uiid, { ...params, switches: bothWith('on') }, fault)
const countOnAfterPowerCut = (configure: readonly string[]) => configure.filter((startup) => startup === 'on').length

it.each([...motors, ...locks])('%s (%i): never both channels on, and a refusal changes nothing', async (...row) => {
  const [, uiid, turn, params, key] = row
  // All starting states are tried, 4 for two channels and 16 for four, because what must be
  // switched off first depends on them.
  for (const switches of getStates(sizeOf(uiid))) {
    const { thing, unsafe, read } = aDevice(uiid, { ...params, switches }, {})
    await turn(thing)
    expect([hasTurned(thing), unsafe, read().timers]).toEqual([true, [], []])
    // Both channels start with ‘on’ for the return of power, so at least one must have been
    // changed.
    expect(countOnAfterPowerCut(read().configure)).toBeLessThan(2)
  }
  // With ‘all’ nothing gets through. With `key` earlier commands may succeed, so the change has to
  // take them back before `read` can equal `before`.
  for (const refuses of ['all', key]) {
    const { thing, read } = beforeTurn(row, { refuses })
    const before = read()
    await turn(thing)
    expect([refuses, hasTurned(thing), read()]).toEqual([refuses, false, before])
  }
  SceneStore.clearSceneStore()
})

/** Puts the device into a group and a rule. The cloud takes the write whose answer is lost, and none after it. */
function addGroupAndRule({ thing, isLost, isGone }: ReturnType<typeof aDevice>) {
  const { deviceid } = thing
  const offline = { error: 500 }
  let members = ['other', deviceid]
  const createGroup = () => ({
    groupThing: true,
    groupId: 'g',
    name: 'Pumps',
    deviceList: members.map((id) => ({ deviceid: id })),
  })
  vi.spyOn(ThingsStore, 'thingsList', 'get').mockImplementation(() => [thing, createGroup()] as never)
  vi.spyOn(ThingsStore, 'findDeviceEntityByGroupId').mockImplementation(() => createGroup() as never)
  vi.spyOn(freshness, 'load').mockImplementation(async () => {
    if (isGone()) throw offline
  })
  vi.spyOn(ThingHttp, 'editGroupDevice').mockImplementation(async ({ deviceidList }) => {
    // The order matters: the list changes while the connection still stands, then the write is
    // counted. With `lostAfter` 2 the third write is stored and throws, and a fourth isn’t stored.
    if (!isGone()) members = deviceidList
    if (isLost()) throw offline
    return { error: 0 }
  })
  const executors = [{ type: 'device', deviceInfo: { deviceid, actions: [] } }]
  let randomSwitches: unknown = [{ id: 'r', name: 'Evenings', executors }]
  vi.spyOn(smartCentre, 'smartCenterPresenceSimulationGet').mockImplementation(async () => {
    if (isGone()) throw offline
    return { error: 0, data: { randomSwitches } } as never
  })
  vi.spyOn(smartCentre, 'smartCenterPresenceSimulationUpdate').mockImplementation(async (next) => {
    if (!isGone()) randomSwitches = next.randomSwitches
    if (isLost()) throw offline
    return { error: 0 }
  })
  return () => ({ members, randomSwitches })
}

it.each(motors)('%s (%i), and the connection is lost: the app names what it can’t restore', async (...row) => {
  const [, , turn] = row
  const tell = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  // A run without a fault tells how many writes there are, so that the loop can lose each in turn.
  // It needs the same group and rule, or the count would be too low.
  const whole = beforeTurn(row, {})
  addGroupAndRule(whole)
  await turn(whole.thing)
  expect(hasTurned(whole.thing)).toBe(true)
  for (let lostAfter = 0; lostAfter < whole.count(); lostAfter++) {
    const device = beforeTurn(row, { lostAfter })
    const { thing, unsafe } = device
    const readOthers = addGroupAndRule(device)
    const read = () => ({ ...device.read(), ...readOthers() })
    const before = read()
    tell.mockClear()
    await turn(thing)
    expect([lostAfter, hasTurned(thing), unsafe]).toEqual([lostAfter, false, []])
    const now = read()
    // Each row holds the value now, the value before and the name that the app should use. Rows
    // that differ, in this order, are what the warning must list.
    const lost = [
      [now.power, before.power, 'power to its channels'],
      [now.operations, before.operations, 'Water'],
      [now.members, before.members, 'Pumps'],
      [now.timers, before.timers, '05:00 · Mon'],
      [now.configure, before.configure, 'When power returns'],
      [now.randomSwitches, before.randomSwitches, 'Evenings'],
    ].flatMap(([is, was, name]) => (JSON.stringify(is) === JSON.stringify(was) ? [] : [name as string]))
    const words = tell.mock.lastCall?.[0].desc as string | undefined
    // Takes the list after the last colon and space. The time in ‘05:00 · Mon’ has no space after
    // its colon, so it isn’t cut.
    expect(words?.split(': ').at(-1)).toBe(lost.length ? writeList(lost) : undefined)
  }
  SceneStore.clearSceneStore()
})

it('after a sign-out the next user isn’t told what couldn’t be restored', async () => {
  const tell = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  const { thing } = beforeTurn(motors[0]!, { lostAfter: 3 })
  const { apikey } = currentUserStore
  const answer = vi.mocked(OperatorUtils.handle).getMockImplementation()!
  // The user changes during the first command, while the change is still running; the device’s
  // answer stays as it was.
  vi.mocked(OperatorUtils.handle).mockImplementation((...command) => {
    currentUserStore.apikey = 'next'
    return answer(...command)
  })
  await toMotor(thing)
  currentUserStore.apikey = apikey
  expect(tell).not.toHaveBeenCalled()
  SceneStore.clearSceneStore()
})

it.each(locks)(
  '%s (%i), and the connection is lost: “Try again” does the rest, and remaining timers are found',
  async (...row) => {
    const [, , turn] = row
    const whole = beforeTurn(row, {})
    await turn(whole.thing)
    for (let lostAfter = 0; lostAfter < whole.count(); lostAfter++)
      for (const isPatient of [true, false]) {
        const { thing, unsafe, read, revive } = beforeTurn(row, { lostAfter })
        const before = read()
        // Other questions are confirmed. At ‘Try again’ the patient user gets the connection back
        // first and goes on, the other one gives up.
        vi.mocked(DialogUtil.askWarnDialog).mockImplementation(async ({ confirmText }) => {
          if (confirmText !== 'Try again') return true
          if (isPatient) revive()
          return isPatient
        })
        await turn(thing)
        const { timers, configure } = read()
        expect(unsafe).toEqual([])
        // Three outcomes are allowed: not turned and all as before; turned with the rest done
        // after ‘Try again’, one channel left to start with ‘on’; or turned with timers left,
        // which findLeftTimers must name exactly.
        if (!hasTurned(thing)) expect(read()).toEqual(before)
        else if (isPatient) expect([timers, countOnAfterPowerCut(configure)]).toEqual([[], 1])
        else expect(findLeftTimers(thing).map(({ mId }) => mId)).toEqual(timers)
      }
    SceneStore.clearSceneStore()
  },
)

it('if a change of the work mode fails, groups get the device back, unless another phone has changed them', async () => {
  const pair = ['a', 'b']
  // What the cloud holds, by group: ‘lacks’ is still without the device when it’s restored,
  // another phone has put it back into ‘has’, ‘gone’ is deleted, and ‘left before’ lacks it from
  // the start, though the app’s copy below still lists it.
  const members: Record<string, string[]> = { lacks: pair, has: pair, gone: pair, 'left before': ['a'] }
  const groups = Object.keys(members).map((groupId) => ({
    groupThing: true,
    groupId,
    name: groupId,
    deviceList: [{ deviceid: 'a' }, { deviceid: 'b' }],
  }))
  vi.spyOn(freshness, 'load').mockResolvedValue()
  vi.spyOn(ThingsStore, 'thingsList', 'get').mockReturnValue(groups as never)
  vi.spyOn(ThingsStore, 'findDeviceEntityByGroupId').mockImplementation(
    (id) => ({ deviceList: members[id]?.map((deviceid) => ({ deviceid })) }) as never,
  )
  const write = vi.spyOn(ThingHttp, 'editGroupDevice').mockImplementation(async ({ id, deviceidList }) => {
    members[id] = deviceidList
    return { error: 0 }
  })
  const thing = { deviceid: 'b' } as Thing
  const saved = await backUpGroups(thing, (params) => params)
  runInAction(() => (ThingsStore.isKnownWhole = true))
  expect(await (await leaveGroups(thing))!()).toBe(true)
  // Another phone’s changes, made between leaving and restoring. The other order in ‘has’ would
  // show if a restore wrote its old list.
  members['has'] = ['b', 'a']
  delete members['gone']
  // Forgets the writes of leaving, so that the last line sees only those of restoring.
  write.mockClear()
  expect(await Promise.all(saved.map((one) => one.restore()))).not.toContain(false)
  expect(write.mock.calls).toEqual([[{ id: 'lacks', deviceidList: ['a', 'b'] }]])
})
