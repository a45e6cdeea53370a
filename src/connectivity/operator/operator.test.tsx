/*
 * Sends commands through `OperatorUtils.handle` and `RequestQueueOperator.request` and checks
 * which transports carried them, which result came back and what was written into the thing.
 * Before each test a fake transport is registered for each sign; it looks up `closed` and
 * `answers` only when it is used, so a test steers it by assigning these first. A test that needs
 * other behaviour registers its own transport under the same sign. Fake timers and spies are
 * undone at the end of the tests that install them, because `beforeEach` doesn't reset them.
 */
import { observable, runInAction } from 'mobx'
import { beforeEach, expect, test, vi } from 'vitest'
import { ERROR_CODE_REQUEST_QUEUE } from '../../core/errors/codes'
import type { Result } from '../../core/result'
import type { Device, DeviceGroup, Params } from '../device'
import { ThingHttp } from '../devices/ThingHttp'
import { WsErrors } from '../socket/wsErrors'
import { WsManager } from '../socket/WsManager'
import { noteState } from './awaitedCommands'
import { cloudTransport } from './cloudTransport'
import { operatorWorld } from './operatorWorld'
import { OperatorUtils } from './OperatorUtils'
import { RequestQueueOperator } from './RequestQueueOperator'
import { addTransport, type Command, type Sign } from './transport'

const timeout = { ...WsErrors.ERROR_TIMOUT }
/** The transports that have got a command, the first one first. */
let taken: Sign[]
/**
 * What a fake transport does with a command. A sign without an entry succeeds with error 0, a
 * result is returned as it is, and an `Error` is thrown.
 */
let answers: Partial<Record<Sign, Result | Error>>
/** The transports that can't be used now. */
let closed: Sign[]

const signs: Sign[] = ['mdns', 'matter', 'ble', 'wifi', 'bleRemote']
beforeEach(() => {
  taken = []
  answers = {}
  // Leaves just `mdns` and `wifi` usable, so a test that says nothing else has one transport to
  // start with and one to fall back on.
  closed = ['matter', 'ble', 'bleRemote']
  for (const sign of signs)
    addTransport({
      sign,
      // Reads `closed` on each call, so a test can still close or open transports after they were
      // registered.
      condition: () => !closed.includes(sign),
      async send({ thing, params, update }: Command) {
        taken.push(sign)
        const answer = answers[sign] ?? { error: 0 }
        if (answer instanceof Error) throw answer
        // A transport never touches the thing itself; it calls `update` once the device has
        // accepted. Counting calls of `updateParams` therefore shows whether the operator let the
        // change through.
        if (answer.error === 0) update(thing, params)
        return answer
      },
    })
})

/**
 * Holds just the fields these tests need, hence the cast. Each call makes a new `updateParams`
 * mock and a new `protocol`, so things made separately share no calls. Without `requestPriority`
 * the queue has no order of transports, while `OperatorUtils.handle` works all the same.
 */
const createThing = (requestPriority?: object) =>
  ({
    deviceid: 'd',
    groupThing: false,
    template: { device: { requestPriority } },
    protocol: {},
    updateParams: vi.fn(),
  }) as unknown as Device
/**
 * The smaller number goes first: `mdns` at 10 is tried before `wifi` at 20. `ble` is closed by
 * default, so it isn't taken in the table below.
 */
const priority = { mdns: 10, wifi: 20, ble: 31 }

// Each row gives the title, the answers of the transports, the options, the transports expected in
// order, and the expected error code. When `mdns` times out, `timeoutQuit: false` lets the command
// go on to `wifi`, which succeeds with 0; without that option it ends at `mdns` with the time-out.
// A refusal such as 403 ends it in either case, because the device has heard the command.
test.each([
  ['the best transport alone, and those bound to it', {}, {}, ['mdns'], 0],
  ['the next bound transport after a time-out', { mdns: timeout }, { timeoutQuit: false }, ['mdns', 'wifi'], 0],
  ['no further than the first outcome', { mdns: timeout }, {}, ['mdns'], timeout.error],
  ['the transport that was asked for', {}, { methodShooter: 'wifi' }, ['wifi'], 0],
  ['none that was ruled out', {}, { exclude: 'mdns' }, ['wifi'], 0],
  ['no more when a device refuses', { mdns: { error: 403 } }, { timeoutQuit: false }, ['mdns'], 403],
  ['a thrown failure as a result', { mdns: new Error('broken') }, {}, ['mdns'], WsErrors.ERROR_BLE.error],
  ['nothing where two wishes clash', {}, { tryMyBest: true, methodShooter: 'wifi' }, [], -2],
] as const)('the queue takes %s', async (_, given, options, transports, error) => {
  answers = given
  const thing = createThing(priority)
  expect((await RequestQueueOperator.request(thing, { switch: 'on' }, options as object)).error).toBe(error)
  expect(taken).toEqual(transports)
  // A failed command must leave the thing as it was, so one update is expected on success and none
  // on any error.
  expect(thing.updateParams).toHaveBeenCalledTimes(error === 0 ? 1 : 0)
})

test('with a reply handler the device’s state isn’t updated, except on the local network', async () => {
  const customHandler = vi.fn()
  await RequestQueueOperator.request(createThing(priority), {}, { customHandler })
  expect(customHandler).not.toHaveBeenCalled()
  // `receive` is declared further down, which works because it is read only when a command is
  // sent, after that declaration has run.
  for (const sign of signs) addTransport({ sign, condition: () => true, send: async (command) => receive(command) })
  const receive = ({ customHandler: handler }: Command) => {
    handler?.('reply')
    return { error: 0 }
  }
  // With `wifi` as the only one in the order, the command avoids the local network and the handler
  // gets the reply. The Bluetooth call below adds the second reply.
  await RequestQueueOperator.request(createThing({ wifi: 10 }), {}, { customHandler })
  await RequestQueueOperator.handleBleCtlOperator({ deviceEntity: createThing(), params: {}, customHandler })
  expect(customHandler).toHaveBeenCalledTimes(2)
})

test('the result’s error code says if there is no transport to the device, or no order of transports', async () => {
  closed = [...signs]
  expect((await RequestQueueOperator.request(createThing(priority), {})).error).toBe(
    ERROR_CODE_REQUEST_QUEUE.NONE_QUEUE,
  )
  // All transports are still closed here, so this also shows that a missing order is reported
  // ahead of a missing transport.
  expect((await RequestQueueOperator.request(createThing(), {})).error).toBe(ERROR_CODE_REQUEST_QUEUE.UNUSUAL_FIELDS)
})

// Unlike a time-out, these failures go on to the next transport without `timeoutQuit: false`:
// sending again can't make the device act twice.
test.each([
  WsErrors.ERROR_MDNS_SERVICE_IS_NULL,
  WsErrors.ERROR_MDNS_NO_ADDRESS,
  WsErrors.ERROR_MDNS_UNREACHED,
  WsErrors.ERROR_ENCRYPT,
])('a command that can’t have reached the device takes the next transport: $msg', async (failure) => {
  answers = { mdns: failure }
  const thing = createThing(priority)
  expect((await OperatorUtils.handle(thing, { switch: 'on' }, '/switch', true)).error).toBe(0)
  expect((await RequestQueueOperator.request(thing, { switch: 'on' })).error).toBe(0)
  // Two commands, one by each operator, and each tries `mdns` and then `wifi`.
  expect(taken).toEqual(['mdns', 'wifi', 'mdns', 'wifi'])
  // With nothing left to fall back on, the caller gets the failure of `mdns` itself, not a general
  // code.
  closed = ['wifi', 'matter', 'ble', 'bleRemote']
  expect(await RequestQueueOperator.request(thing, { switch: 'on' })).toEqual(failure)
})

test.each([
  ['the cloud, once it can be reached', 'wifi'],
  ['the home network, if a way opens there meanwhile', 'mdns'],
] as const)('a command without a usable transport waits for one and takes %s', async (_, way) => {
  vi.useFakeTimers()
  // Has to be observable and changed in an action, since a waiting command learns of a way only by
  // observing it.
  const open = observable.set<Sign>()
  const sent: string[] = []
  for (const sign of signs)
    addTransport({
      sign,
      // `wifi` leads to the device at any time but is closed until it is in `open`. The others
      // don't even lead there until then, and need a path for the local network as well. So both
      // kinds of waiting are covered.
      condition: (_thing, LAN) => sign === 'wifi' || (open.has(sign) && Boolean(LAN)),
      isOpen: () => open.has(sign),
      async send({ params }) {
        sent.push(`${sign} ${params['switch']}`)
        return { error: 0 }
      },
    })
  const sendInBothWays = (word: string) => [
    OperatorUtils.handle(createThing(), { switch: word }, '/switch'),
    RequestQueueOperator.request({ ...createThing(priority), deviceid: 'queue' }, { switch: word }, { LAN: '/switch' }),
  ]
  const ending = Promise.all([...sendInBothWays('on'), ...sendInBothWays('off')])
  await vi.advanceTimersByTimeAsync(4000)
  expect(sent).toEqual([])
  runInAction(() => open.add(way))
  // Advancing by nothing still runs the pending promises, so the commands leave without any more
  // waiting time.
  await vi.advanceTimersByTimeAsync(0)
  const { error } = WsErrors.ERROR_REPLACED
  // The results are in the order of sending: both "on" commands were replaced by the "off" that
  // followed, and both "off" commands succeeded.
  expect((await ending).map((result) => result.error)).toEqual([error, error, 0, 0])
  expect(sent).toEqual([`${way} off`, `${way} off`])

  runInAction(() => open.clear())
  const tooLate = Promise.all(sendInBothWays('on'))
  // At 4000 ms the commands above were still waiting; by 4500 ms they have given up, each operator
  // with its own code.
  await vi.advanceTimersByTimeAsync(4500)
  expect((await tooLate).map((result) => result.error)).toEqual([-3, ERROR_CODE_REQUEST_QUEUE.NONE_QUEUE])
  runInAction(() => open.add(way))
  await vi.advanceTimersByTimeAsync(30_000)
  // A way that opens after the command has failed must not send it any more, so the count stays at
  // the two from before.
  expect(sent).toHaveLength(2)
  vi.useRealTimers()
})

test('a command succeeds without a reply if the device reports the wished state', async () => {
  vi.useFakeTimers()
  // Never answers, so only a report of the device can end the command. The mock also keeps the
  // command, whose `update` is called below as a late reply.
  const send = vi.fn((_command: Command) => new Promise<Result>(() => undefined))
  addTransport({ sign: 'wifi', condition: () => true, send })
  closed = ['mdns', 'matter', 'ble', 'bleRemote']
  const done = vi.fn()
  const wish = { switches: [{ outlet: 1, switch: 'on' }] }
  const thing = createThing()
  void OperatorUtils.handle(thing, wish).then(done)
  // The position of a word is its outlet: 'on', 'off' means outlet 0 is on and outlet 1 is off.
  // `rssi` and `extra` aren't in the wish and must not prevent a match.
  const reportSwitches = (deviceid: string, ...switches: string[]) =>
    noteState(deviceid, { rssi: -50, switches: switches.map((word, outlet) => ({ outlet, switch: word, extra: 1 })) })
  reportSwitches('other', 'on', 'on')
  // Outlet 0 is on, but the wish is for outlet 1, so this report doesn't count.
  reportSwitches('d', 'on', 'off')
  noteState('d', wish, Date.now() - 1) // as it was before the command
  await vi.advanceTimersByTimeAsync(1000)
  expect(done).not.toHaveBeenCalled()
  reportSwitches('d', 'off', 'on')
  await vi.advanceTimersByTimeAsync(1000)
  expect(done).toHaveBeenCalledWith({ error: 0 })
  const readAgain = vi.spyOn(operatorWorld, 'readAgain')
  send.mock.lastCall![0].update(thing, wish) // the reply comes late: somebody may have switched it off by hand
  expect([vi.mocked(thing.updateParams).mock.calls, readAgain.mock.calls]).toEqual([[], [[thing, ['switches']]]])
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('a command with `withoutBroad` isn’t broadcast', async () => {
  const thing = createThing()
  // Leaves `bleRemote` as the only usable transport, so the command could succeed only by being
  // broadcast.
  closed = signs.filter((sign) => sign !== 'bleRemote')
  expect((await OperatorUtils.handle(thing, {}, null, null, null, { withoutBroad: true })).error).not.toBe(0)
})

test('each member of a group gets the command in its own units, and the user is told which didn’t respond', async () => {
  // the cloud's record of the group is another matter
  const sendStatus = vi.spyOn(ThingHttp, 'changeGroupStatus').mockRejectedValue({ error: 500 })
  const told = vi.spyOn(operatorWorld, 'tellNotResponding')
  const [lead, other] = ['lead', 'other'].map((deviceid) => ({ ...createThing(), deviceid })) as [Device, Device]
  const group = { ...createThing(), groupThing: true, groupId: 'g', deviceList: [lead, other] } as unknown as Device
  // The same temperature in both units: 20 × 9 / 5 + 32 = 68.
  const [cool, warm] = [
    { unit: 'C', target: 20 },
    { unit: 'F', target: 68 },
  ]
  // Only this member converts the group's command; the lead has no `fromGroup` and gets it
  // unchanged.
  other.protocol.fromGroup = () => warm
  const refuse = (...refusing: Device[]) =>
    addTransport({
      sign: 'wifi',
      condition: () => true,
      async send({ thing, params, update }) {
        if (refusing.includes(thing)) return { error: 403 }
        update(thing, params)
        return { error: 0 }
      },
    })
  closed = signs.filter((sign) => sign !== 'wifi')
  refuse(lead, other)
  expect((await OperatorUtils.handle(group, cool)).error).toBe(403)
  // When no member has obeyed, neither the cloud's record nor the group's own state may change.
  expect([sendStatus.mock.calls.length, vi.mocked(group.updateParams).mock.calls.length]).toEqual([0, 0])
  refuse()
  for (const operator of [OperatorUtils.handle, RequestQueueOperator.handleGroupOperator])
    expect((await operator(group as DeviceGroup, cool)).error).toBe(operator === OperatorUtils.handle ? 0 : -1)
  expect([lead, other, group].map((thing) => vi.mocked(thing.updateParams).mock.lastCall![0])).toEqual([
    cool,
    warm,
    cool,
  ])
  expect(told).not.toHaveBeenCalled()
  refuse(other)
  expect((await OperatorUtils.handle(group, cool)).error).toBe(0)
  // The user may be told after the command has ended, so this waits for it. One obeying member is
  // enough for the group's result to be 0.
  await vi.waitFor(() => expect(told).toHaveBeenCalledWith([other]))
  vi.restoreAllMocks()
})

test('a command to a group has ended once all members have answered, so that the next press counts from their state', async () => {
  vi.spyOn(ThingHttp, 'changeGroupStatus').mockResolvedValue({ error: 0 })
  // Holds back each member's answer by device id, so the test decides when each one replies.
  const answer: Record<string, () => void> = {}
  closed = signs.filter((sign) => sign !== 'wifi')
  addTransport({
    sign: 'wifi',
    condition: () => true,
    send: ({ thing }) => new Promise((done) => (answer[thing.deviceid] = () => done({ error: 0 }))),
  })
  const deviceList = ['lead', 'other'].map((deviceid) => ({ ...createThing(), deviceid }))
  const group = { ...createThing(), groupThing: true, groupId: 'g', deviceList } as unknown as Device
  const ended = vi.fn()
  const sending = OperatorUtils.handle(group, { switch: 'off' }).then(ended)
  await vi.waitFor(() => expect(Object.keys(answer)).toEqual(['lead', 'other']))
  answer['lead']!()
  // Gives a group command that ends too early the time to show it.
  await new Promise((done) => setTimeout(done, 20))
  expect(ended).not.toHaveBeenCalled()
  answer['other']!()
  await sending
  expect(ended).toHaveBeenCalled()
  vi.restoreAllMocks()
})

test('the cloud keeps the last state that a group was switched to, also if a member has missed the one before', async () => {
  const keep = vi.spyOn(ThingHttp, 'changeGroupStatus').mockResolvedValue({ error: 0 })
  closed = signs.filter((sign) => sign !== 'wifi')
  addTransport({
    sign: 'wifi',
    condition: () => true,
    // The member "other" never answers "on", so the first group command can end only because the
    // newer one takes its place; otherwise the `Promise.all` below would never resolve.
    send: async ({ thing, params }) =>
      thing.deviceid === 'other' && params['switch'] === 'on' ? new Promise(() => undefined) : { error: 0 },
  })
  const deviceList = ['lead', 'other'].map((deviceid) => ({ ...createThing(), deviceid }))
  const group = { ...createThing(), groupThing: true, groupId: 'g', deviceList } as unknown as Device
  const first = OperatorUtils.handle(group, { switch: 'on' })
  // Lets "on" get under way before "off" is pressed.
  await new Promise((done) => setTimeout(done))
  await Promise.all([first, OperatorUtils.handle(group, { switch: 'off' })])
  await new Promise((done) => setTimeout(done))
  expect(keep.mock.lastCall![0].params).toEqual({ switch: 'off' })
  vi.restoreAllMocks()
})

test('a group that wasn’t switched says so, also if a member got a newer command of its own', async () => {
  closed = signs.filter((sign) => sign !== 'wifi')
  const answer: Record<string, (result: Result) => void> = {}
  addTransport({
    sign: 'wifi',
    condition: () => true,
    // Answers to "on" are held back, while "off" succeeds at once. So the member's own command
    // finishes while the group's is still open.
    send: ({ thing, params }) =>
      new Promise((done) => (params['switch'] === 'on' ? (answer[thing.deviceid] = done) : done({ error: 0 }))),
  })
  const deviceList = ['lead', 'other'].map((deviceid) => ({ ...createThing(), deviceid }))
  const group = { ...createThing(), groupThing: true, groupId: 'g', deviceList } as unknown as Device
  const sending = OperatorUtils.handle(group, { switch: 'on' })
  await vi.waitFor(() => expect(Object.keys(answer)).toEqual(['lead', 'other']))
  await OperatorUtils.handle(deviceList[1]!, { switch: 'off' })
  answer['lead']!({ error: 403 })
  // The lead's refusal decides the result; that the other member's part was replaced must not hide
  // it.
  expect((await sending).error).toBe(403)
})

test('a command to a group isn’t sent if its members are only loaded hours later', async () => {
  const group = {
    ...createThing(),
    groupThing: true,
    groupId: 'g',
    deviceList: [createThing()],
  } as unknown as DeviceGroup
  // Only the clock is faked, so promises and timers go on as usual while the time jumps by an
  // hour.
  vi.useFakeTimers({ toFake: ['Date'] })
  vi.spyOn(operatorWorld, 'awaitMembers').mockImplementation(async () => {
    vi.setSystemTime(Date.now() + 3600_000)
    return group
  })
  expect([(await OperatorUtils.handle(group, { switch: 'on' })).error, taken]).toEqual([timeout.error, []])
  vi.useRealTimers()
  vi.restoreAllMocks()
})

test('a command with `NO_SAVE_DB` doesn’t change the device’s state', async () => {
  const thing = createThing(priority)
  await OperatorUtils.handle(thing, { bell: 1, NO_SAVE_DB: true })
  await RequestQueueOperator.request(thing, { bell: 1, NO_SAVE_DB: true })
  // The fake transports do call `update` on success, so it is the `update` handed to them that has
  // to drop the change.
  expect(thing.updateParams).not.toHaveBeenCalled()
})

test('a late answer from the cloud doesn’t undo a newer command', async () => {
  const send = vi.spyOn(WsManager, 'send').mockImplementation(() => undefined)
  vi.spyOn(WsManager, 'isOpen', 'get').mockReturnValue(true)
  const readAgain = vi.spyOn(operatorWorld, 'readAgain')
  addTransport({ ...cloudTransport, condition: () => true })
  closed = signs.filter((sign) => sign !== 'wifi')
  const thing = createThing()
  const createSwitches = (...words: string[]) => ({ switches: words.map((word, outlet) => ({ outlet, switch: word })) })
  /** Sends a command. Returns what lets the cloud answer it. */
  const press = (params: Params) => {
    void OperatorUtils.handle(thing, params)
    // Read straight after the call, so this relies on the command reaching `WsManager.send` before
    // anything is awaited.
    const handler = send.mock.lastCall![1]
    return async () => {
      handler.handle({ error: 0 })
      // Lets everything that follows from the answer finish before the next answer comes.
      await new Promise((done) => setTimeout(done))
    }
  }
  const answers = [createSwitches('on', 'on'), createSwitches('off')].map(press)
  await answers[0]!() // in order
  await answers[1]!()
  // Takes the recorded calls out of the mock, so each check sees only the updates since the one
  // before.
  const getUpdates = () =>
    vi
      .mocked(thing.updateParams)
      .mock.calls.splice(0)
      .map(([params]) => params)
  expect(getUpdates()).toEqual([createSwitches('on', 'on'), createSwitches('off')])
  // The newer "off" for outlet 0 is answered first. The older command for outlets 0 and 1 then
  // must not write its outdated "on", but its part for outlet 1 still counts, so `switches` is
  // read again.
  for (const answer of [createSwitches('on', 'on'), createSwitches('off')].map(press).toReversed()) await answer()
  expect(getUpdates()).toEqual([createSwitches('off')])
  expect(readAgain).toHaveBeenCalledWith(thing, ['switches']) // the other channel is on
  // Here both commands set only outlet 0, so nothing of the older one is left.
  for (const answer of [createSwitches('on'), createSwitches('off')].map(press).toReversed()) await answer()
  expect(getUpdates()).toEqual([createSwitches('off')])

  const second = { switches: [{ outlet: 1, switch: 'on' }] }
  const [late, ...others] = [createSwitches('on'), createSwitches('off', 'off'), second].map(press)
  // The oldest command is answered last, so the device may have carried it out last and be on
  // again. The "off" for both outlets is therefore repeated, but without outlet 1, which `second`
  // has set since.
  for (const answer of [...others, late!]) await answer()
  const sent = send.mock.calls.map(([{ data }]) => data['params'])
  expect(sent.at(-1)).toEqual(createSwitches('off')) // once more, while the other channel stays as it was pressed since
  vi.restoreAllMocks()
})
