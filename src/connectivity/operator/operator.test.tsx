import { observable, runInAction } from 'mobx'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { ERROR_CODE_REQUEST_QUEUE } from '../../core/errors/codes'
import type { Result } from '../../core/result'
import { netWorkStore } from '../../core/session/NetWorkStore'
import type { BackgroundTimer } from '../../native/timers'
import type { Device, DeviceGroup, Params } from '../device'
import { ThingHttp } from '../devices/ThingHttp'
import { WsErrors } from '../socket/wsErrors'
import { WsManager } from '../socket/WsManager'
import { WsRequestCache } from '../socket/WsRequestCache'
import { noteState } from './awaitedCommands'
import { cloudRoad } from './cloudRoad'
import { Press } from './lastWord'
import { operatorWorld } from './operatorWorld'
import { OperatorUtils } from './OperatorUtils'
import { RequestQueueOperator } from './RequestQueueOperator'
import { addRoad, type Command, type Sign } from './road'

const timeout = { ...WsErrors.ERROR_TIMOUT }
let taken: Sign[]
let answers: Partial<Record<Sign, Result | Error>>
let closed: Sign[]

const signs: Sign[] = ['mdns', 'matter', 'ble', 'wifi', 'bleRemote']
beforeEach(() => {
  taken = []
  answers = {}
  closed = ['matter', 'ble', 'bleRemote']
  for (const sign of signs)
    addRoad({
      sign,
      condition: () => !closed.includes(sign),
      async send({ thing, params, update }: Command) {
        taken.push(sign)
        const answer = answers[sign] ?? { error: 0 }
        if (answer instanceof Error) throw answer
        if (answer.error === 0) update(thing, params)
        return answer
      },
    })
})

const createThing = (requestPriority?: object) =>
  ({
    deviceid: 'd',
    groupThing: false,
    template: { device: { requestPriority } },
    protocol: {},
    updateParams: vi.fn(),
  }) as unknown as Device
const priority = { mdns: 10, wifi: 20, ble: 31 }

test.each([
  ['the best road alone, and those bound to it', {}, {}, ['mdns'], 0],
  ['the next bound road after a time-out', { mdns: timeout }, { timeoutQuit: false }, ['mdns', 'wifi'], 0],
  ['no further than the first outcome', { mdns: timeout }, {}, ['mdns'], timeout.error],
  ['the road that was asked for', {}, { methodShooter: 'wifi' }, ['wifi'], 0],
  ['none that was ruled out', {}, { exclude: 'mdns' }, ['wifi'], 0],
  ['no more when a device refuses', { mdns: { error: 403 } }, { timeoutQuit: false }, ['mdns'], 403],
  ['a thrown failure as a result', { mdns: new Error('broken') }, {}, ['mdns'], WsErrors.ERROR_BLE.error],
  ['nothing where two wishes clash', {}, { tryMyBest: true, methodShooter: 'wifi' }, [], -2],
] as const)('the queue takes %s', async (_, given, options, roads, error) => {
  answers = given
  const thing = createThing(priority)
  expect((await RequestQueueOperator.request(thing, { switch: 'on' }, options as object)).error).toBe(error)
  expect(taken).toEqual(roads)
  expect(thing.updateParams).toHaveBeenCalledTimes(error === 0 ? 1 : 0)
})

test('a reply handler stands in for the thing, except where the device itself answers', async () => {
  const customHandler = vi.fn()
  await RequestQueueOperator.request(createThing(priority), {}, { customHandler })
  expect(customHandler).not.toHaveBeenCalled()
  for (const sign of signs) addRoad({ sign, condition: () => true, send: async (command) => receive(command) })
  const receive = ({ customHandler: handler }: Command) => {
    handler?.('reply')
    return { error: 0 }
  }
  await RequestQueueOperator.request(createThing({ wifi: 10 }), {}, { customHandler })
  await RequestQueueOperator.handleBleCtlOperator({ deviceEntity: createThing(), params: {}, customHandler })
  expect(customHandler).toHaveBeenCalledTimes(2)
})

test('without a road, or without priorities, the outcome says so', async () => {
  closed = [...signs]
  expect((await RequestQueueOperator.request(createThing(priority), {})).error).toBe(
    ERROR_CODE_REQUEST_QUEUE.NONE_QUEUE,
  )
  expect((await RequestQueueOperator.request(createThing(), {})).error).toBe(ERROR_CODE_REQUEST_QUEUE.UNUSUAL_FIELDS)
})

test.each([
  WsErrors.ERROR_MDNS_SERVICE_IS_NULL,
  WsErrors.ERROR_MDNS_NO_ADDRESS,
  WsErrors.ERROR_MDNS_UNREACHED,
  WsErrors.ERROR_ENCRYPT,
])('a device that can’t have heard of the command gets it by the next road: $msg', async (failure) => {
  answers = { mdns: failure }
  const thing = createThing(priority)
  expect((await OperatorUtils.handle(thing, { switch: 'on' }, '/switch', true)).error).toBe(0)
  expect((await RequestQueueOperator.request(thing, { switch: 'on' })).error).toBe(0)
  expect(taken).toEqual(['mdns', 'wifi', 'mdns', 'wifi'])
  closed = ['wifi', 'matter', 'ble', 'bleRemote']
  expect(await RequestQueueOperator.request(thing, { switch: 'on' })).toEqual(failure)
})

test('a press on a phone that is still finding its network waits for that', async () => {
  const { network } = netWorkStore
  const setConnected = (is: boolean) => {
    closed = is ? ['matter', 'ble', 'bleRemote'] : [...signs]
    runInAction(() => (network.isNetConnected = is))
  }
  const press = () => [
    OperatorUtils.handle(createThing(), { switch: 'on' }),
    RequestQueueOperator.request(createThing(priority), { switch: 'on' }),
  ]
  const getErrors = async (all: Promise<Result>[]) => (await Promise.all(all)).map(({ error }) => error)
  setConnected(false)
  expect(await getErrors(press())).toEqual([-3, ERROR_CODE_REQUEST_QUEUE.NONE_QUEUE]) // it has had none for long
  WsManager.checkedAt = Date.now()
  const pressed = press()
  await Promise.resolve()
  setConnected(true)
  expect(await getErrors(pressed)).toEqual([0, 0])
  WsManager.checkedAt = 0
})

test('a device that tells that it has obeyed needs no reply', async () => {
  vi.useFakeTimers()
  addRoad({ sign: 'wifi', condition: () => true, send: () => new Promise(() => undefined) })
  closed = ['mdns', 'matter', 'ble', 'bleRemote']
  const done = vi.fn()
  const wish = { switches: [{ outlet: 1, switch: 'on' }] }
  void OperatorUtils.handle(createThing(), wish).then(done)
  const tell = (deviceid: string, ...switches: string[]) =>
    noteState(deviceid, { rssi: -50, switches: switches.map((word, outlet) => ({ outlet, switch: word, extra: 1 })) })
  tell('other', 'on', 'on')
  tell('d', 'on', 'off')
  noteState('d', wish, Date.now() - 1) // as it was before the command
  await vi.advanceTimersByTimeAsync(1000)
  expect(done).not.toHaveBeenCalled()
  tell('d', 'off', 'on')
  await vi.advanceTimersByTimeAsync(1000)
  expect(done).toHaveBeenCalledWith({ error: 0 })
  vi.useRealTimers()
})

test('a command that is nobody’s business isn’t broadcast', async () => {
  const thing = createThing()
  closed = signs.filter((sign) => sign !== 'bleRemote')
  expect((await OperatorUtils.handle(thing, {}, null, null, null, { withoutBroad: true })).error).not.toBe(0)
})

test('the members of a group decide, each in its own units, and those that stay behind are named', async () => {
  // the cloud's record of the group is another matter
  const sendStatus = vi.spyOn(ThingHttp, 'changeGroupStatus').mockRejectedValue({ error: 500 })
  const told = vi.spyOn(operatorWorld, 'tellUnmoved')
  const [lead, other] = ['lead', 'other'].map((deviceid) => ({ ...createThing(), deviceid })) as [Device, Device]
  const group = { ...createThing(), groupThing: true, groupId: 'g', deviceList: [lead, other] } as unknown as Device
  const [cool, warm] = [
    { unit: 'C', target: 20 },
    { unit: 'F', target: 68 },
  ]
  other.protocol.fromGroup = () => warm
  const refuse = (...refusing: Device[]) =>
    addRoad({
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
  await vi.waitFor(() => expect(told).toHaveBeenCalledWith([other]))
  vi.restoreAllMocks()
})

test('when the cloud drives a group itself, who stayed behind shows its own state again and is named', async () => {
  vi.useFakeTimers()
  vi.spyOn(operatorWorld, 'isSupportGroupWithApi').mockReturnValue(true)
  vi.spyOn(ThingHttp, 'updataDeviceStatus').mockResolvedValue({ error: 0 })
  const told = vi.spyOn(operatorWorld, 'tellUnmoved')
  const members = ['obeys', 'stays', 'pressed'].map((deviceid) => {
    const member: Device = { ...createThing(), deviceid, params: {} }
    member.updateParams = (params) => Object.assign(member.params, params)
    return member
  })
  const answer = members.map(({ deviceid }) => ({
    itemType: 1,
    itemData: { deviceid, params: { on: deviceid === 'obeys', rssi: -50 } },
  }))
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({ thingList: answer })
  const group = { ...createThing(), groupThing: true, groupId: 'g', deviceList: members } as unknown as Device
  expect((await OperatorUtils.handle(group, { on: true })).error).toBe(0)
  expect(members.map(({ params }) => params)).toEqual([{ on: true }, { on: true }, { on: true }])
  members[2]!.updateParams({ on: false }) // by somebody else, since then
  await vi.advanceTimersByTimeAsync(3000)
  expect(told.mock.calls).toEqual([[[members[1]]]])
  expect(members[1]!.params).toEqual({ on: false })
  vi.restoreAllMocks()
  vi.useRealTimers()
})

test('what nobody keeps isn’t written into the thing', async () => {
  const thing = createThing(priority)
  await OperatorUtils.handle(thing, { bell: 1, NO_SAVE_DB: true })
  await RequestQueueOperator.request(thing, { bell: 1, NO_SAVE_DB: true })
  expect(thing.updateParams).not.toHaveBeenCalled()
})

describe('over the cloud', () => {
  const command = (params: Params) => {
    const update = vi.fn()
    void cloudRoad.send({ thing: createThing(), params, update, LAN: '/switch' })
    const handler = vi.mocked(WsManager.send).mock.lastCall![1]
    return {
      answer: () => handler.handle({ error: 0 }),
      answerLate: () => handler.onLate!({ error: 0 }),
      getUpdates: () => update.mock.calls.map(([, accepted]) => accepted),
    }
  }
  beforeEach(() => void vi.spyOn(WsManager, 'send').mockImplementation(() => undefined))
  afterEach(() => void vi.restoreAllMocks())

  test('an answer sets nothing back that has been reported since, or accepted from a later command', () => {
    closed = [...signs]
    const readAgain = vi.spyOn(operatorWorld, 'readAgain')
    const first = command({ switch: 'on', level: 3 })
    noteState('d', { switch: 'on' })
    noteState('d', { switch: 'off' }) // by hand
    first.answer()
    expect(first.getUpdates()).toEqual([{ level: 3 }])
    expect(readAgain.mock.calls.map(([, keys]) => keys)).toEqual([['switch']])

    const turn = (outlet: number, word: string) => ({ switches: [{ outlet, switch: word }] })
    const [silent, other, next] = [turn(1, 'on'), turn(0, 'on'), turn(1, 'off')].map(command)
    next!.answer()
    silent!.answerLate()
    other!.answerLate()
    expect([silent, other, next].map((one) => one!.getUpdates().length)).toEqual([0, 1, 1])
  })

  test('a way that opens next door takes the command that waits', async () => {
    const isOpen = observable.box(false)
    const send = vi.fn(async ({ thing, params, update }: Command) => {
      update(thing, params)
      return { error: 0 }
    })
    closed = [...signs]
    const update = vi.fn()
    const sent = cloudRoad.send({ thing: createThing(), params: { switch: 'on' }, update, LAN: '/switch' })
    addRoad({ sign: 'mdns', condition: () => isOpen.get(), send }) // the first press is quicker than the program
    runInAction(() => isOpen.set(true))
    expect([(await sent).error, update.mock.calls.length]).toEqual([0, 1])
    expect(vi.mocked(WsManager.send).mock.lastCall![1].hanldeTime).toBe(0) // it isn't sent later

    const gate = { ...createThing(), params: { pulse: 'on' } } as unknown as Device
    void cloudRoad.send({ thing: gate, params: { switch: 'on' }, update, LAN: '/switch' })
    await new Promise((done) => setTimeout(done, 10))
    expect(send).toHaveBeenCalledOnce() // it may have heard the cloud
  })

  test('a gate that is pressed next door doesn’t hear the cloud as well, unless nobody was there', async () => {
    const cache = WsRequestCache.getInstance()
    vi.mocked(WsManager.send).mockImplementation((wsRequest, wsResponse) =>
      cache.pushCache({ wsRequest, wsResponse, until: Infinity, timer: 0 as unknown as BackgroundTimer }),
    )
    let answer = (_: Result) => undefined as void
    const send = vi.fn(() => new Promise<Result>((done) => (answer = done)))
    addRoad({ sign: 'mdns', condition: () => true, send })
    const gate = { ...createThing(), params: { pulse: 'on' } } as unknown as Device
    const press = new Press(gate, { switch: 'on' })
    const pressOnce = async () => {
      send.mockClear()
      void cloudRoad.send({ thing: gate, params: { switch: 'on' }, update: vi.fn(), LAN: '/switch', press })
      await vi.waitFor(() => expect(send).toHaveBeenCalled())
    }
    await pressOnce()
    expect(cache.isAwaited).toBe(false) // a connection that comes now sends nothing
    answer(WsErrors.ERROR_MDNS_UNREACHED)
    await vi.waitFor(() => expect(cache.isAwaited).toBe(true))
    cache.popAllCache()
    await pressOnce()
    press.giveWay(new Press(gate, { switch: 'off' }))
    answer(WsErrors.ERROR_MDNS_UNREACHED)
    await new Promise((done) => setTimeout(done, 10))
    expect(cache.isAwaited).toBe(false) // somebody has thought better of it
  })
})
