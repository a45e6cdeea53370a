import { beforeEach, expect, test, vi } from 'vitest'
import { ERROR_CODE_REQUEST_QUEUE } from '../../core/errors/codes'
import type { Result } from '../../core/result'
import type { Device } from '../device'
import { ThingHttp } from '../devices/ThingHttp'
import { WsErrors } from '../socket/wsErrors'
import { noteState } from './awaitedCommands'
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

test('a group shows what one of its members has done, and nothing that all have refused', async () => {
  const sendStatus = vi.spyOn(ThingHttp, 'changeGroupStatus').mockResolvedValue({ error: 0 })
  const members = [createThing(), createThing()]
  const group = { ...createThing(), groupThing: true, groupId: 'g', deviceList: members } as unknown as Device
  answers = { mdns: { error: 403 }, wifi: { error: 403 } }
  expect((await OperatorUtils.handle(group, { switch: 'on' })).error).toBe(403)
  expect([sendStatus.mock.calls.length, vi.mocked(group.updateParams).mock.calls.length]).toEqual([0, 0])
  answers = {}
  expect((await OperatorUtils.handle(group, { switch: 'on' })).error).toBe(0)
  expect(group.updateParams).toHaveBeenCalledWith({ switch: 'on' })
  sendStatus.mockRestore()
})
