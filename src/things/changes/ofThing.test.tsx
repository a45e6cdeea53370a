/*
 * Presses and reads values of a simulated device through `paramsOf`, `settingOf`, `settingsOf`,
 * `readParams` and `readMissed`, with spies in place of the cloud's requests. The cases differ in
 * what the cloud answers, when it answers and how the connection changes meanwhile. Network,
 * connection and list of things are shared by the tests, so a test sets the state that it depends
 * on before it presses.
 */
import { runInAction } from 'mobx'
import { afterEach, expect, it, onTestFinished, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { ConnectionMonitor, type ConnectionState } from '../../connectivity/socket/ConnectionMonitor'
import { WsManager } from '../../connectivity/socket/WsManager'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { aHome } from '../kits/aHome'
import { deviceType } from '../kits/deviceType'
import { oneChannelItems } from '../kits/lists'
import { freshness } from '../model/freshness'
import { ThingsStore } from '../model/ThingsStore'
import { PROTOCOL } from '../protocol/PROTOCOL'
import { UnknownPicture } from '../templates/pictures'
import { inTurn } from './changeRecord'
import { paramsOf, readMissed, readParams, settingOf, settingsOf } from './ofThing'

const type = deviceType({
  uiid: 94_001,
  name: 'test',
  page: 'Uiid_Unsupport_DetailScreen',
  protocol: PROTOCOL,
  icon: UnknownPicture,
  list: oneChannelItems,
})
interface Plan {
  on: boolean
  from: string
}

// `connect` assigns `isReady` directly, so the getter spies of the first test must be gone by
// then.
afterEach(() => void vi.restoreAllMocks())

it('changes a param from its reported value, and reads it from the cloud only while reports may be missed', async () => {
  const ask = vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async () => ({
    thingList: [{ itemType: 1, index: 0, itemData: { params: { plan: { on: false, from: '05:00' } } } }],
  }))
  const isConnected = netWorkStore.network.isNetConnected
  // Without a network `isKnownToCloud` would be false here, and the second press would never ask.
  netWorkStore.network.isNetConnected = true
  onTestFinished(() => void (netWorkStore.network.isNetConnected = isConnected))
  const thing = aHome([type], { uiid: 94_001, params: { plan: { on: false, from: '02:00' } } }).things[0]!
  const plan = paramsOf<Plan>(
    thing,
    ['plan'],
    ({ params }) => params['plan'],
    (next) => ({ plan: next }),
  )
  const turnOn = () => plan.change((now) => ({ ...now, on: true }))
  const hasHeardAll = vi.spyOn(freshness, 'hasHeardAll', 'get').mockReturnValue(true)
  // Arrives after `plan` was described: the press must start from 03:00, not from the 02:00 that
  // the device had at first.
  thing.updateParams({ plan: { on: false, from: '03:00' } })
  await turnOn()
  expect([ask.mock.calls.length, plan.getKnown()]).toEqual([0, { on: true, from: '03:00' }])
  // Now `mayHaveMissed` lets the read through. The cloud's 05:00 replaces 03:00 before `on` is
  // changed, so both fields end up right.
  hasHeardAll.mockReturnValue(false)
  await turnOn()
  expect([ask.mock.calls.length, plan.getKnown()]).toEqual([1, { on: true, from: '05:00' }])

  // the cloud is there, but refuses: nothing is sent
  vi.spyOn(WsManager, 'isReady', 'get').mockReturnValue(true)
  ask.mockRejectedValue({ error: 500 })
  const turnOff = () => plan.change((now) => ({ ...now, on: false }))
  expect([await turnOff(), plan.getKnown().on]).toEqual([false, true])
  // without the internet the device may be reached in the home network: the press doesn't wait for the cloud
  vi.spyOn(WsManager, 'connection', 'get').mockReturnValue('lost')
  // Clears only the count. The rejection stays, so a press that still asked the cloud would be
  // noticed.
  ask.mockClear()
  expect([await turnOff(), plan.getKnown().on, ask.mock.calls.length]).toEqual([true, false, 0])
})

it('tells the user if a param isn’t changed because the phone has slept while an earlier change was under way', async () => {
  const { things, sent } = aHome([type], { uiid: 94_001, params: { level: 1 } })
  const level = paramsOf<number>(
    things[0]!,
    ['level'],
    ({ params }) => params['level'],
    (next) => ({ level: next }),
  )
  const message = vi.spyOn(HttpErrorCodes, 'interceptorWithV2').mockReturnValue()
  onTestFinished(() => {
    vi.useRealTimers()
    message.mockRestore()
  })
  // The key must equal the one that `paramsOf` builds from the param and the device id; otherwise
  // the change wouldn't queue behind this task.
  const earlier = inTurn('level of device 0', async () => {
    // Moves the clock on by 3,600,000 ms, an hour, while the change waits. Only `Date` is faked,
    // so real timers still run.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3_600_000 })
  })
  expect(await level.change(() => 2)).toBe(false)
  await earlier
  expect([sent, message.mock.calls.length]).toEqual([[], 1])
})

it('keeps values that the device reports while the cloud is being asked', async () => {
  const thing = aHome([type], { uiid: 94_001, params: { switch: 'off', level: 1 } }).things[0]!
  const isConnected = netWorkStore.network.isNetConnected
  netWorkStore.network.isNetConnected = true
  onTestFinished(() => void (netWorkStore.network.isNetConnected = isConnected))
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async () => {
    const itemData = { params: { switch: 'off', level: 2 } }
    // Reported after `readParams` has noted its starting point and before the answer: `switch`
    // stays 'on' although the answer says 'off', while `level` comes from the cloud.
    thing.updateParams({ switch: 'on' })
    return { thingList: [{ itemType: 1, itemData }] }
  })
  const now = { switch: 'on', level: 2 }
  expect([await readParams(thing, ['switch', 'level']), { ...thing.params }]).toMatchObject([now, now])
})

it('turns off a setting that is on in the cloud, and writes nothing else', async () => {
  const userSetting = { opened: 1, closed: 1 }
  const { things } = aHome([type], { uiid: 94_001, userSetting })
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({
    thingList: [{ itemType: 1, index: 0, itemData: { userSetting } }],
  })
  const write = vi.spyOn(ThingHttp, 'updateThingSetting').mockResolvedValue({ error: 0 })
  const thing = things[0]!
  await settingOf(thing, 'opened', Number).change(() => 0)
  // `opened` is the same in the fresh and the next settings, so `isSame` drops it and only
  // `closed` is sent.
  await settingsOf(thing, ({ opened, closed }) => ({ opened, closed })).change((now) => ({ ...now, closed: 0 }))
  expect(write.mock.calls.map(([{ settings }]) => settings)).toEqual([{ opened: 0 }, { closed: 0 }])
  expect(thing.userSetting).toMatchObject({ closed: 0 })
})

/** Sets the phone's network and connection until the test ends. */
function connect(isReady: boolean, connection: ConnectionState, readySince = 1): void {
  // One action, so that a `when` waiting in `readMissed` reacts only once all these fields are
  // set.
  runInAction(() => {
    netWorkStore.network.isNetConnected = true
    Object.assign(WsManager, { isReady, readySince })
    ConnectionMonitor.connection = connection
  })
}
/** A device whose params the cloud tells when `answer` is called. */
function aSlowDevice() {
  const [thing] = aHome([type], { uiid: 94_001, params: { level: 1 } }).things
  const answers: (() => void)[] = []
  // Each request leaves its answer in `answers`, and `answer` releases the oldest one; with none
  // waiting it does nothing.
  const ask = vi
    .spyOn(ThingHttp, 'getSingleThing')
    .mockImplementation(
      () =>
        new Promise((done) =>
          answers.push(() => done({ thingList: [{ itemType: 1, itemData: { params: { level: 2 } } }] } as never)),
        ),
    )
  const { isNetConnected } = netWorkStore.network
  onTestFinished(() => {
    connect(false, 'up')
    // Must follow `connect`, which sets the network to true.
    netWorkStore.network.isNetConnected = isNetConnected
  })
  return { thing: thing!, ask, answer: () => answers.shift()?.() }
}

it('reads a param once for each list and each connection, also if the answer comes after the press was given up', async () => {
  const { thing, ask, answer } = aSlowDevice()
  connect(true, 'up')
  expect(await readMissed(thing, ['level'], 10)).toBe(false)
  // The press gave up after 10 ms, but its read goes on: the late answer still updates `level` and
  // leaves the note that spares the next request.
  answer()
  await vi.waitFor(() => expect(thing.params['level']).toBe(2))
  expect([await readMissed(thing, ['level'], 10), ask.mock.calls.length]).toEqual([true, 1])
  // `plan` has no note, and one missing key is enough to ask again.
  expect(await readMissed(thing, ['level', 'plan'], 10)).toBe(false)
  // The notes contain `readySince`, so those of connection 1 don't count for connection 2.
  connect(true, 'up', 2)
  expect(await readMissed(thing, ['level'], 10)).toBe(false)
  connect(true, 'up')
  // A new array gets an empty set of notes, though the connection is 1 again. This makes the
  // fourth request, after those for the first press, `plan` and connection 2.
  runInAction(() => (ThingsStore.thingsList = [...ThingsStore.thingsList]))
  expect([await readMissed(thing, ['level'], 10), ask.mock.calls.length]).toEqual([false, 4])
})

it('without a connection a press waits for it, unless the device is near', async () => {
  const { thing, ask, answer } = aSlowDevice()
  // Only the first read fails; the one after the connection is back gets the slow answer.
  ask.mockRejectedValueOnce({ error: 5000 })
  connect(false, 'comingBack')
  const isRead = readMissed(thing, ['level'])
  await vi.waitFor(() => expect(ask).toHaveBeenCalledOnce())
  connect(true, 'up')
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(2))
  answer()
  expect([await isRead, thing.params['level']]).toEqual([true, 2])

  connect(false, 'comingBack')
  ask.mockRejectedValue({ error: 5000 })
  const isAllowed = readMissed(thing, ['level'], 50)
  // Must come after the call: a press that starts while the connection is 'lost' skips the read
  // and is allowed. This one began in 'comingBack', so it still needs the cloud and is refused.
  connect(false, 'lost') // meanwhile
  expect(await isAllowed).toBe(false)

  connect(false, 'comingBack')
  const isFound = readMissed(thing, ['level'])
  // Being near ends the wait: `isCloudNeeded` turns false, so the press may go ahead although no
  // read has succeeded.
  runInAction(() => (thing.mdns = true))
  expect([await isFound, await readMissed(thing, ['level'])]).toEqual([true, true])
})
