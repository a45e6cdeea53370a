import { vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { ERROR_CODE_APP_MAP } from '../../../core/errors/codes'
import type { Result } from '../../../core/result'
import type { Thing } from '../../model/Thing'
import type { Params, TimerTemplate } from '../../templates/template'
import { startTimers } from '../startTimers'
import { TimerData } from '../TimerData'

// For tests: a simulated device with its cloud record, and the phone's thing for it.

const turn = (state: string) => (operation: Params) => void Object.assign(operation, { switch: state })
const describe = ({ switch: state }: Params) => (state === 'on' ? 'On' : 'Off')
/** The timer template of a lamp; with an outlet for devices that have several. */
export const timerTemplate: TimerTemplate = {
  operation: (action = { switch: 'on' }) => ({
    ...action,
    filter: (other: Params) => 'switch' in other,
    turnOn: turn('on'),
    turnOff: turn('off'),
    toTimerDo: ({ switch: state, outlet }: Params) => ({ switch: state, ...(outlet !== undefined && { outlet }) }),
  }),
  listItemDescription: describe,
  timerScreenDescription: describe,
}

/** The moment in this many seconds. */
export const at = (seconds: number): string => new Date(Date.now() + seconds * 1000).toISOString()
/** A weekly timer as the device stores it. */
export const weeklyTimer = (mId: string, more: Params = {}): Params => ({
  mId,
  type: 'repeat',
  tessaly_timer_type: 'repeat',
  at: '30 6 * * 1,2',
  enabled: 1,
  do: { switch: 'on' },
  ...more,
})
/** A timer that runs once, in this many seconds. */
export const singleTimer = (mId: string, seconds: number, more: Params = {}): Params =>
  weeklyTimer(mId, { type: 'once', tessaly_timer_type: 'once', at: at(seconds), ...more })

const wait = (time: number) => (time ? new Promise((done) => setTimeout(done, time)) : undefined)
let count = 0
/** A device and the cloud's record of it, behind a connection that can fail. */
export class FarDevice {
  /** Shared by all phones. */
  private readonly lists: { timers: Params[]; disabled: Params[] }
  /** How the next requests to the device and to the tag end: an error code, 'late' or 'lost', or undefined for success. */
  device: (number | 'late' | undefined)[] = []
  tags: (number | 'lost' | undefined)[] = []
  /** How long requests to the device and the tags take, and answers to a reading, in ms. */
  delay = { device: 0, tag: 0, reading: 0 }
  /** The share by which the user has the device, as the cloud knows it now. */
  sharedBy?: Params
  /** What has been sent, in order. */
  readonly sent: { to: 'device' | 'tag'; ids: string[]; params: Params }[] = []
  readonly thing: Thing
  /** Called when the device reports new timers to all phones. */
  onPush?: () => void

  constructor({ timers = [], disabled = [], template = {}, ...fields }: Params = {}, other?: FarDevice) {
    this.lists = other?.lists ?? { timers, disabled }
    this.thing = {
      deviceid: `timer-device-${count++}`,
      name: 'Lamp',
      apikey: 'owner',
      online: true,
      params: {},
      template: { device: { size: 1 }, timerTemplate, ...template },
      timerData: new TimerData(),
      belongToCurrentUser: () => !fields['sharedBy'],
      belongToHomeShared: () => false,
      updateTags: () => undefined,
      ...fields,
      protocol: { getReported: () => undefined, ...fields['protocol'] },
    } as unknown as Thing
    farDevices.set(this.thing.deviceid, this)
  }
  get timers(): Params[] {
    return this.lists.timers
  }
  set timers(timers: Params[]) {
    this.lists.timers = timers
  }
  get disabled(): Params[] {
    return this.lists.disabled
  }
  set disabled(disabled: Params[]) {
    this.lists.disabled = disabled
  }
  /** Creates the same device for another phone. */
  onOtherPhone(): FarDevice {
    return new FarDevice({}, this)
  }
  /** The phone loads the home's list of devices. */
  read(): this {
    this.thing.timerData.parseServiceData(this.thing, structuredClone(this.timers), structuredClone(this.disabled))
    return this
  }
  get ids() {
    return { device: this.timers.map(({ mId }) => mId), tag: this.disabled.map(({ mId }) => mId) }
  }
  /** The ids of the timers that the phone shows, by where each is stored. */
  get shown() {
    const { enableTimerList, disableTimerList } = this.thing.timerData
    return { device: enableTimerList.map(({ mId }) => mId), tag: disableTimerList.map(({ mId }) => mId) }
  }

  /** Takes a phone's command with timers, as the device does, and answers it. */
  async command(params: Params, reply: (message: Result) => void): Promise<void> {
    await wait(this.delay.device)
    const records = params['timers'] as Params[]
    const fate = this.device.shift()
    this.sent.push({ to: 'device', ids: records.map(({ mId }) => mId), params })
    if (typeof fate === 'number') return reply({ error: fate })
    if (fate === 'late') {
      setTimeout(() => {
        this.timers = records
        this.onPush?.()
      }, 12_000)
      return void setTimeout(() => reply({ error: 10_000 }), 10_000)
    }
    this.timers = records
    this.onPush?.()
    reply({ error: 0 })
  }
  /** Takes the disabled timers that a phone stores, as the cloud does, and answers. */
  async merge({ disable_timers: records }: Params): Promise<Result> {
    await wait(this.delay.tag)
    const fate = this.tags.shift() ?? 0
    this.sent.push({ to: 'tag', ids: records.map((one: Params | null) => one?.['mId']), params: records })
    if (typeof fate === 'number' && fate) return { error: fate }
    this.disabled = records
    return { error: fate ? ERROR_CODE_APP_MAP.ERROR_CODE_APP_TIMEOUT : 0 }
  }
}
const farDevices = new Map<string, FarDevice>()

/** Sends all requests to the simulated devices. Returns a function that ends this. */
export function connectFarDevices(): () => void {
  const copy = <T>(value: T): T => JSON.parse(JSON.stringify(value)) as T
  const spies = [
    vi.spyOn(WsManager, 'send').mockImplementation((request, handler) => {
      const { deviceid, params } = copy(request.data) as Params
      void farDevices.get(deviceid)!.command(params, (reply) => handler.handle(reply))
    }),
    vi
      .spyOn(ThingHttp, 'saveTags')
      .mockImplementation(async ({ deviceid }, data) => farDevices.get(deviceid)!.merge(copy(data!['tags'] as Params))),
    vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async ({ thingList }) => {
      const answer = thingList.map(({ id }) => {
        const { timers, disabled, sharedBy } = farDevices.get(id)!
        return { itemType: 1, itemData: copy({ sharedBy, params: { timers }, tags: { disable_timers: disabled } }) }
      })
      await wait(farDevices.get(thingList[0]!.id)!.delay.reading)
      return { thingList: answer }
    }),
  ]
  const stop = startTimers()
  return () => {
    stop()
    farDevices.clear()
    for (const spy of spies) spy.mockRestore()
  }
}
