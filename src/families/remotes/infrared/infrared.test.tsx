/*
 * Tests the infrared remotes from the pure functions for states and key names up to the protocol
 * object that finds, tries, learns and sends codes. The calls to the blaster, the cloud and the
 * toasts are replaced by spies, so a test decides what is answered and when, and then reads the
 * protocol's fields, the toasts and what was sent. `aBlaster` serves the tests that look for a
 * remote, `anAcRemote` those that press the buttons of an air conditioner. Spies, timers and
 * stored states are reset after each test.
 */
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import {
  AC_KEY_MODE,
  AC_KEY_POWER,
  AC_KEY_SPEED,
  AC_KEY_TEMP_D,
  AC_KEY_TEMP_U,
  AC_KEY_WIND_L,
  AC_KEY_WIND_U,
} from '../../../connectivity/infrared/InfraredConstants'
import { InfraredApi } from '../../../connectivity/infrared/InfraredApi'
import { InfraredStore } from '../../../connectivity/infrared/InfraredStore'
import { YkInfraredHelper } from '../../../connectivity/infrared/YkInfraredHelper'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { kitTimeout } from '../../../core/config/infrared'
import { aHome } from '../../../things/kits/aHome'
import { stateOf } from '../../../things/protocol/stateOf'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import templates from '../templates'
import { firstStatus, pressAc, toAcKey } from './acState'
import { nameKey } from './keyTable'
import { INFRARED_PROTOCOL } from './protocol'

/** What a remote sends for each of these keys. */
const createCodes = (...keys: string[]) => Object.fromEntries(keys.map((key) => [key, { srcCode: `01${key}` }]))
/**
 * Shared by all tests, so `push` has to be cleared after each one, or its calls would count in the
 * next.
 */
const navigation = { push: vi.fn(), isFocused: () => true, getState: () => ({ index: 0 }) } as any
let toasts: string[]

// Catches the translated texts, so tests compare the words that the user would read.
beforeEach(() => {
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(String(text)))
})
afterEach(async () => {
  // Real timers return before the awaited `clear` below, which might otherwise wait on a clock
  // that stands still.
  vi.useRealTimers()
  vi.restoreAllMocks()
  navigation.push.mockClear()
  await InfraredStore.clear()
})

// Where the mode chooses the temperature, its place stays empty, hence two underscores in a row.
// Drying also replaces the speed: `s3` and 20 degrees still give `d_s1__u0_l0_p0`.
test.each([
  ['automatic', {}, 'a_s0__u0_l0_p0'],
  ['cooling with a swing', { MODE: 'r', SPEED: 's2', TEMP: 24, WIND_U: 'u1' }, 'r_s2_24_u1_l0_p0'],
  ['drying, at its own speed', { MODE: 'd', SPEED: 's3', TEMP: 20 }, 'd_s1__u0_l0_p0'],
] as const)('an air conditioner’s key: %s', (_, state, key) => expect(toAcKey({ ...firstStatus, ...state })).toBe(key))

test('the buttons of an air conditioner’s remote change its temperature, mode and fan speed', () => {
  const pressKeys = (state: object, ...keys: string[]) =>
    keys.reduce((status, key) => pressAc(status, key), { ...firstStatus, ...state })
  // 16 - 1 would be 15, which is raised to the coldest, 16; the press still turns the power on.
  expect(pressKeys({ TEMP: 16 }, AC_KEY_TEMP_D)).toMatchObject({ TEMP: 16, POWER: true })
  expect(pressKeys({ TEMP: 30 }, AC_KEY_TEMP_U).TEMP).toBe(30)
  // One to five presses, each series from the first status. The last modes read `rhwda`: the fifth
  // press is back at `a`, where it began.
  const round = Array.from({ length: 5 }, (_, count) =>
    pressKeys({}, ...Array.from({ length: count + 1 }, () => AC_KEY_MODE)),
  )
  expect(round.map(({ MODE }) => MODE).join('')).toBe('rhwda')
  // `s3` is the last speed, so the next place wraps to the first. In the fan mode the same press
  // would end at `s1`.
  expect(pressKeys({ SPEED: 's3' }, AC_KEY_SPEED).SPEED).toBe('s0')
  expect(pressKeys({ MODE: 'w' }, AC_KEY_WIND_U)).toMatchObject({ SPEED: 's1', WIND_U: 'u1' }) // a fan needs a speed
})

// One case for each way to a name: the key table, the list of other keys, an unknown key with its
// underscores replaced, and an unknown key of two letters in capitals.
test.each([
  ['mute', 'Mute'],
  ['zoom', 'Picture size'],
  ['page_up', 'Page up'],
  ['ok', 'OK'],
])('the key "%s" is named "%s"', (key, name) => expect(nameKey(key)).toBe(name))

/** An infrared blaster, and `findRemotes`, which lets it find these remotes for an appliance. */
function aBlaster() {
  const { things } = aHome(templates, { uiid: 88, params: { macAddress: 'mac' } })
  const protocol = stateOf(things[0], INFRARED_PROTOCOL)!
  const load = vi.spyOn(YkInfraredHelper, 'getRemoteControl')
  // `null` stands for a remote that can't be loaded; every other one loads with a code for `power`
  // alone.
  load.mockImplementation(async ({ rid }) =>
    rid === 'broken' ? null : { rid, zip: 1, rcCommand: createCodes('power') },
  )
  // Remotes with the same second value share a code, so one answer from the user settles all of
  // them.
  const findRemotes = async (...found: [rid: string, code: string][]) => {
    const list = found.map(([rid, rc_command]) => ({ rid, rc_command }))
    vi.spyOn(YkInfraredHelper, 'getMatchRcListByYkSdk').mockResolvedValue(list)
    return protocol.getMatchRCList()
  }
  return { protocol, findRemotes }
}

it('skips remotes with a code that was tried, and offers all remotes with the code that worked', async () => {
  const { protocol, findRemotes } = aBlaster()
  // `a` and `c` share the code '1'. A "no" to `a` therefore rules out `c` too, and `b` comes next.
  await findRemotes(['a', '1'], ['b', '2'], ['c', '1'])
  expect(protocol._onPressNo()).toBe(true)
  expect([protocol.curRc?.rid, protocol.matchRCList.length]).toEqual(['b', 2])
  // With both codes tried, a second "no" finds nothing and says so, but `b` stays the current
  // remote: the "yes" below is about `b`.
  expect([protocol._onPressNo(), toasts]).toEqual([false, ['No other remote fits']])
  await protocol._onPressYes({ navigation })
  expect([protocol.chosenRCList.map(({ rid }) => rid), protocol.remoteControl?.rid]).toEqual([['b'], 'b'])
  expect(protocol.matchRCList).toHaveLength(2) // the user can go back and try the others
  expect(navigation.push).toHaveBeenCalledWith('InfraredSelectRcScreen', expect.anything())
})

it('skips remotes that can’t be loaded, and keeps showing the last one that could', async () => {
  const { protocol, findRemotes } = aBlaster()
  // All five share one code, so a single "yes" chooses them all. Only the places 1 and 3 can be
  // loaded.
  await findRemotes(['broken', '1'], ['a', '1'], ['broken', '1'], ['b', '1'], ['broken', '1'])
  const getShown = () => [protocol.chosenRcIndex, protocol.remoteControl?.rid, toasts.length]
  await protocol._onPressYes({ navigation })
  expect(getShown()).toEqual([1, 'a', 0])
  await protocol._onPressNext()
  expect(getShown()).toEqual([3, 'b', 0])
  // Place 4 is broken and the last, so the index goes back to 3 and `b` stays, with one toast.
  await protocol._onPressNext()
  expect([...getShown(), toasts[0]]).toEqual([3, 'b', 1, 'Couldn’t load the buttons'])
})

it('doesn’t wait for each of the remotes if the kit is silent', async () => {
  const { protocol, findRemotes } = aBlaster()
  await findRemotes(['a', '1'], ['b', '1'], ['c', '1'])
  vi.useFakeTimers()
  // Gives the same `null` as a broken remote, but only after the whole timeout. Asking all three
  // in turn would take three timeouts.
  const silence = () => new Promise<null>((done) => setTimeout(done, kitTimeout, null))
  vi.mocked(YkInfraredHelper.getRemoteControl).mockImplementation(silence)
  // Not awaited: it can't end before the test moves the clock.
  void protocol._onPressYes({ navigation })
  await vi.advanceTimersByTimeAsync(kitTimeout)
  expect(toasts).toEqual(['Couldn’t load the buttons'])
  // Time enough for a second remote to be asked as well; still only the first one was.
  await vi.advanceTimersByTimeAsync(kitTimeout)
  expect(YkInfraredHelper.getRemoteControl).toHaveBeenCalledOnce()
})

it('a key is learned only once its code is stored; a code that comes too late is dropped', async () => {
  // Only these timers are faked; `Date` goes on as usual.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval'] })
  const { things, sent } = aHome(templates, { uiid: 88, params: { parentid: 'hub', macAddress: 'mac', tid: 2 } })
  const protocol = stateOf(things[0], INFRARED_PROTOCOL)!
  const learn = vi.spyOn(YkInfraredHelper, 'startLearnByYkSdk')
  const stop = vi.spyOn(YkInfraredHelper, 'learnStopByYkSdk').mockResolvedValue()
  learn.mockResolvedValue({ dataStatus: 'DATA_LEARNING_SUCCESS', data: '01new' })
  // The blaster learns the code, but storing it fails once. That has to count as a failure, with
  // nothing left in the params.
  vi.mocked(OperatorUtils.handle).mockResolvedValueOnce({ error: 500 })
  await protocol._startLearn({ key: 'menu' })
  expect([protocol.learnFlag, things[0]!.params['learnCodes']]).toEqual([2, undefined])
  await protocol._startLearn({ key: 'menu' })
  // Only the second attempt appears in `sent`, as the failed one was answered by the mock above.
  expect([protocol.learnFlag, sent]).toEqual([1, [{ learnCodes: { menu: '01new' } }]])

  // Takes the promise's `done`, so that the test can answer after the time is up.
  let answerLearning = (_: object) => {}
  learn.mockReturnValue(new Promise((done) => (answerLearning = done)))
  const late = protocol._startLearn({ key: 'ok' })
  // The third call, after the two attempts above. The clock may move only once this request is
  // under way.
  await vi.waitFor(() => expect(learn).toHaveBeenCalledTimes(3))
  vi.advanceTimersByTime(10_000)
  // After ten seconds learning has failed and was stopped once. The answer below reports success,
  // yet neither the flag nor the number of sent params changes.
  expect([protocol.learnFlag, stop.mock.calls.length]).toEqual([2, 1])
  answerLearning({ dataStatus: 'DATA_LEARNING_SUCCESS', data: '01late' })
  await late
  expect([protocol.learnFlag, sent.length]).toEqual([2, 1])
})

it('keys work again as soon as one of the two clouds reports the blaster as online', async () => {
  const params = { macAddress: 'mac', tid: 2 }
  const { things } = aHome(templates, { uiid: 88, params }, { uiid: 88, params: { ...params, parentid: '1' } })
  const [blaster, remote] = things
  // The remote can name its blaster only now, since the blaster's id is known once the home
  // exists.
  remote!.updateParams({ parentid: blaster!.deviceid })
  const protocol = stateOf(remote, INFRARED_PROTOCOL)!
  const ask = vi.spyOn(InfraredApi, 'queryDeviceStateByYkApi').mockResolvedValue({ code: 0, message: 'offline' })
  await protocol.queryOnlineState()
  // An "offline" for the blaster also marks the remote that belongs to it.
  expect([blaster!.online, remote!.online, protocol._isMainThingOnline()]).toEqual([false, false, false])
  expect(stateOf(blaster, INFRARED_PROTOCOL)!.turnNightLight(true)).toBe(false)
  ask.mockResolvedValue({ code: 0, message: 'online' })
  expect(protocol._isMainThingOnline()).toBe(false) // and asks
  // The call above still returned the old state; the query that it began brings both back online a
  // little later.
  await vi.waitFor(() => expect([remote!.online, protocol._isMainThingOnline()]).toEqual([true, true]))
  ask.mockResolvedValue({ code: 0, message: 'offline' })
  await protocol.queryOnlineState()
  blaster!.updateParams({ online: true }) // our own cloud is quicker
  expect(protocol._isMainThingOnline()).toBe(true)
})

it('sends each key of a remote within five seconds, and none later', async () => {
  const { things } = aHome(templates, { uiid: 88, params: { parentid: 'hub', macAddress: 'mac', tid: 2 } })
  const protocol = stateOf(things[0], INFRARED_PROTOCOL)!
  // Sets the codes directly instead of loading a remote. The key with an empty code must not be
  // sent, so two calls are expected for three presses.
  Object.assign(protocol, { rcCommand: { ...createCodes('2', '5'), 'without a code': { srcCode: '' } } })
  vi.spyOn(protocol, '_isMainThingOnline').mockReturnValue(true)
  const send = vi.spyOn(YkInfraredHelper, 'sendInfraredCode').mockResolvedValue(undefined)
  const time = vi.spyOn(Date, 'now').mockReturnValue(0)
  for (const key of ['2', '5', 'without a code']) protocol._onPress({ key })
  // The second argument of each call is a function that tells whether the key is still wanted at
  // the time it is asked.
  const areWanted = () => send.mock.calls.map(([, isWanted]) => isWanted!())
  // `mockReturnValue` returns the mock, which is truthy, so `&&` sets the clock first and asks
  // then. All keys were pressed at 0: at 2000 ms both are wanted, at exactly 5000 ms neither is.
  expect([2000, 5000].map((now) => time.mockReturnValue(now) && areWanted())).toEqual([
    [true, true],
    [false, false],
  ])
})

/** The remote of an air conditioner. `codes`: the states that it can send; `acStatus`: what differs from `firstStatus`. */
function anAcRemote(codes: string[], acStatus: object) {
  const { things } = aHome(templates, { uiid: 88, params: { parentid: 'hub', macAddress: 'mac', tid: 7 } })
  const protocol = stateOf(things[0], INFRARED_PROTOCOL)!
  vi.spyOn(protocol, '_isMainThingOnline').mockReturnValue(true)
  // `Object.assign` changes the protocol itself and returns it, so the tests read the same object
  // that the buttons change.
  return Object.assign(protocol, { rcCommand: createCodes(...codes), acStatus: { ...firstStatus, ...acStatus } })
}

it('a new remote begins with the state in which the user has left the air conditioner while trying it', async () => {
  const { protocol, findRemotes } = aBlaster()
  const addRemote = async (deviceid: string) => {
    protocol.choose(7, 'Air conditioner')
    await findRemotes(['a', '1'])
    await protocol._onPressYes({ navigation })
    // Read before the press, so it shows the state with which trying began; the stored one below
    // includes the press.
    const { POWER } = protocol.acStatus
    protocol._onPressAc({ key: AC_KEY_POWER })
    // The new remote's `deviceid` comes from this reply, and its state is then stored under that
    // id.
    const reply = { error: 0, data: { thingList: [{ itemType: 1, itemData: { deviceid } }] } }
    vi.spyOn(InfraredApi, 'addInfraredRcByQxApi').mockResolvedValue(reply as never)
    await protocol._onPressOk({ navigation })
    return [POWER, (await InfraredStore.getAcStatus(deviceid))?.POWER]
  }
  // The order matters: both remotes are added through the same protocol, and the first one leaves
  // it switched on.
  expect(await addRemote('first')).toEqual([false, true])
  expect(await addRemote('second')).toEqual([false, true]) // it isn't the first one, which is on
})

it('offers only the swings of an air conditioner for which its remote has codes', () => {
  // The two codes differ only in `u0` and `u1`, so only that swing has something to change.
  const protocol = anAcRemote(['r_s0_24_u0_l0_p0', 'r_s0_24_u1_l0_p0'], {})
  expect([protocol.canPressAc(AC_KEY_WIND_U), protocol.canPressAc(AC_KEY_WIND_L)]).toEqual([true, false])
  protocol.acStatus = { ...firstStatus, WIND_L: 'l1' } // stored by an older app
  expect(protocol.canPressAc(AC_KEY_WIND_L)).toBe(true)
})

it('skips the modes, speeds and temperatures for which an air conditioner’s remote has no code', () => {
  const codes = ['r_s0_26_u0_l0_p0', 'r_s2_26_u0_l0_p0', 'd_s1__u0_l0_p0']
  // Begins at `r`, `s0` and 26 degrees, the first of the three codes.
  const protocol = anAcRemote(codes, { POWER: true, MODE: 'r' })
  const press = (key: string) => {
    protocol._onPressAc({ key })
    return [protocol.acStatus.MODE, protocol.acStatus.SPEED]
  }
  // `s1` has no code, so the first press goes on to `s2`; the second passes `s3` and wraps to
  // `s0`.
  expect([press(AC_KEY_SPEED), press(AC_KEY_SPEED)]).toEqual([
    ['r', 's2'],
    ['r', 's0'],
  ])
  // After `r` come `h` and `w`, both without a code, then `d`. The status keeps `s0`, although the
  // key for drying always says `s1`.
  expect(press(AC_KEY_MODE)).toEqual(['d', 's0'])
  protocol.acStatus = firstStatus // automatic, which it doesn't know either
  expect(press(AC_KEY_POWER)[0]).toBe('r')
  // 25 degrees has no code, so the temperature stays at 26.
  press(AC_KEY_TEMP_D)
  expect(protocol.acStatus).toMatchObject({ MODE: 'r', TEMP: 26 }) // its coldest
})

it('sends an air conditioner one state at a time, and then the newest', async () => {
  // The index is the temperature less 16: `keys[3]` is 19 degrees, `keys[1]` 17 and `keys[0]` 16.
  const keys = Array.from({ length: 15 }, (_, index) => `r_s0_${16 + index}_u0_l0_p0`)
  const protocol = anAcRemote(keys, { MODE: 'r', TEMP: 20 })
  const answers: (() => void)[] = []
  const send = vi.spyOn(YkInfraredHelper, 'sendInfraredCode')
  // Each sending stays open until the test calls its entry in `answers`.
  send.mockImplementation(() => new Promise((done) => answers.push(() => done(undefined))))
  const getSentKeys = () => send.mock.calls.map(([{ rc_command }]) => rc_command)

  const pressCooler = () => protocol._onPressAc({ key: AC_KEY_TEMP_D })
  pressCooler()
  await vi.waitFor(() => expect(getSentKeys()).toEqual([keys[3]]))
  // These presses lead to 18 and then 17 degrees while 19 is still under way. Only 17 is sent
  // afterwards; 18 is never sent.
  pressCooler()
  pressCooler()
  answers[0]!()
  await vi.waitFor(() => expect(getSentKeys()).toEqual([keys[3], keys[1]]))
  // 16 degrees now waits behind the open sending of 17.
  pressCooler()
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + kitTimeout) // the phone has slept
  expect(send.mock.lastCall![1]!()).toBe(false)
  answers[1]!()
  // Lets the pending promises finish first; otherwise the check could pass before a wrong third
  // sending had begun.
  await new Promise((done) => setTimeout(done))
  expect(getSentKeys()).toHaveLength(2) // the one that has waited is too old as well
  // A fresh press sends 16 degrees, so dropping the old state hasn't blocked later ones.
  pressCooler()
  await vi.waitFor(() => expect(getSentKeys()).toEqual([keys[3], keys[1], keys[0]]))
})
