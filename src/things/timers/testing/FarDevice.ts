import { vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { WsManager } from '../../../connectivity/socket/WsManager'
import type { Result } from '../../../core/result'
import type { Thing } from '../../model/Thing'
import type { Params, TimerTemplate } from '../../templates/template'
import { heldTimers } from '../heldTimers'
import { startTimers } from '../startTimers'
import { TimerData } from '../TimerData'

// For tests: a device and the cloud on the far side, and the phone's thing for it.

const turn = (state: string) => (operation: Params) => void Object.assign(operation, { switch: state })
const describe = ({ switch: state }: Params) => (state === 'on' ? 'On' : 'Off')
/** As a lamp's family has it; with an outlet for devices that have several. */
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

export const at = (seconds: number): string => new Date(Date.now() + seconds * 1000).toISOString()
export const record = (mId: string, more: Params = {}): Params => ({
  mId,
  type: 'repeat',
  tessaly_timer_type: 'repeat',
  at: '30 6 * * 1,2',
  enabled: 1,
  do: { switch: 'on' },
  ...more,
})
export const once = (mId: string, seconds: number, more: Params = {}): Params =>
  record(mId, { type: 'once', tessaly_timer_type: 'once', at: at(seconds), ...more })

const wait = (time: number) => (time ? new Promise((done) => setTimeout(done, time)) : undefined)
let count = 0
/** A device and the cloud's record of it, on the far side of a connection that can fail. */
export class FarDevice {
  /** Every phone sees the same two lists. */
  private readonly lists: { timers: Params[]; disabled: Params[] }
  /** What becomes of the next requests to the device and to the cloud's tags: an `error`, "late", or nothing special. */
  device: (number | 'late' | undefined)[] = []
  tags: (number | undefined)[] = []
  /** How long a request to the device, or to the cloud's tags, is on its way. */
  delay = { device: 0, tag: 0 }
  /** Who shares it with the user, as the cloud has it now. */
  sharedBy?: Params
  /** What has been sent, in order. */
  readonly sent: { to: 'device' | 'tag'; ids: string[]; params: Params }[] = []
  readonly thing: Thing
  /** The device tells every phone of its new timers. */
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
  /** The same device in the hand of somebody else. */
  onOtherPhone(): FarDevice {
    return new FarDevice({}, this)
  }
  /** The phone reads the home's list. */
  read(): this {
    this.thing.timerData.parseServiceData(this.thing, structuredClone(this.timers), structuredClone(this.disabled))
    return this
  }
  get ids() {
    return { device: this.timers.map(({ mId }) => mId), tag: this.disabled.map(({ mId }) => mId) }
  }
  get shown() {
    const { enableTimerList, disableTimerList } = this.thing.timerData
    return { device: enableTimerList.map(({ mId }) => mId), tag: disableTimerList.map(({ mId }) => mId) }
  }

  async command(params: Params, reply: (message: Result) => void): Promise<void> {
    await wait(this.delay.device)
    const records = params['timers'] as Params[]
    const fate = this.device.shift()
    this.sent.push({ to: 'device', ids: records.map(({ mId }) => mId), params })
    if (typeof fate === 'number') return reply({ error: fate })
    if (fate === 'late') {
      setTimeout(() => (this.timers = records), 12_000)
      return void setTimeout(() => reply({ error: 10_000 }), 10_000)
    }
    this.timers = records
    this.onPush?.()
    reply({ error: 0 })
  }
  async merge({ disable_timers: records }: Params): Promise<Result> {
    await wait(this.delay.tag)
    const error = this.tags.shift() ?? 0
    this.sent.push({ to: 'tag', ids: records.map((one: Params | null) => one?.['mId']), params: records })
    if (!error) this.disabled = records
    return { error }
  }
}
const farDevices = new Map<string, FarDevice>()

/** Puts the devices of a test on the far side; answers how to take them away. */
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
    vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(async ({ thingList }) => ({
      thingList: thingList.map(({ id }) => {
        const { timers, disabled, sharedBy } = farDevices.get(id)!
        return { itemType: 1, itemData: copy({ sharedBy, params: { timers }, tags: { disable_timers: disabled } }) }
      }),
    })),
  ]
  const stop = startTimers()
  return () => {
    stop()
    farDevices.clear()
    for (const spy of spies) spy.mockRestore()
    void heldTimers.clear()
  }
}
