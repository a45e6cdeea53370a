import { inventAlarms } from '../devices/remotes'
import { inventReports, isSensorReport } from '../devices/watch'
import { type Call, type CloudFile, ok, refuse } from '../http/Api'
import { demoAccount } from '../world/demoAccount'
import type { Params, SimThing } from '../world/types'
import type { Change, World } from '../world/World'

const hour = 3_600_000
const day = 24 * hour

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index)
/** The cloud's numbers for all causes of a change. */
const causes = [...range(1, 9), ...range(13, 16), ...range(24, 34), ...range(1001, 1010), ...range(3001, 3006), 4002]
/** The origins of invented records, one after the other. */
const sources: Params[] = [
  { userAgent: 'app', opsAccount: 'us@orvane.test' },
  { userAgent: 'pc_orvane', opsAccount: '' },
  { userAgent: 'device' },
  { userAgent: 'server' },
  { userAgent: 'app', opsAccount: demoAccount.email },
  { userAgent: 'app', opsAccount: 'alexandra@orvane.test' }, // a guest who has left
  ...causes.map((triggerType) => ({ triggerType, userAgent: 'device' })),
]
/** How many records are invented for a device. */
const recordCount = 58
const workModeRecords = 24 // the newest records are about the work mode, the older ones about the motor

/** Params of a device's actions, beside its switches. */
const actionParams = ['motorTurn', 'op', 'workMode', 'electromotor', 'percentageControl']
/** Params of an air conditioner's actions. Other devices use these names for readings. */
const airConditionerParams = ['power', 'mode', 'temperature', 'wind_speed', 'wind_swing_ud', 'wind_swing_lr']
const airConditioner = 151
const gate = 67
const relays = [126, 165]
const wallSwitch = 211
const getUiid = ({ itemData }: SimThing): number => itemData['extra']?.uiid
const getActionParams = (thing: SimThing) => (getUiid(thing) === airConditioner ? airConditionerParams : actionParams)

type Switch = { switch: string | boolean; outlet: number }
/** A record of a history, in the cloud's form. */
export function toRecord(params: Params, opsTime: number, more: Params): Params {
  const switches: Switch[] = params['switches'] ?? ('switch' in params ? [{ switch: params['switch'], outlet: 0 }] : [])
  return { opsTime, request: JSON.stringify({ params }), ...(switches.length && { opsSwitchs: switches }), ...more }
}

/** Invents an action for a place in a device's history. */
function inventAction(thing: SimThing, place: number): Params {
  const { params } = thing.itemData
  if (getUiid(thing) === airConditioner) {
    const isAsNow = place % 6 === 0 // it ends with the present state
    const power = isAsNow === (params.power === 'on') ? 'on' : 'off'
    return [{ power }, { mode: place % 2 ? 'cool' : 'heat' }, { temperature: 20 + (place % 7) }][place % 3]!
  }
  if (getUiid(thing) === wallSwitch && params.workMode === 2) return { electromotor: place % 3 }
  if (relays.includes(getUiid(thing)))
    return place < workModeRecords ? { workMode: 1 + (place % 2) } : { motorTurn: place % 3 }
  if ('op' in params || getUiid(thing) === gate) return { op: 1 + (place % 3) }
  const count: number = params.switches?.length ?? 0
  if (!count) return { switch: place % 2 ? 'off' : 'on' }
  const isOn = (outlet: number) => (place % 5 ? (outlet + place) % 3 > 0 : outlet !== 2)
  return { switches: range(0, count - 1).map((outlet) => ({ outlet, switch: isOn(outlet) ? 'on' : 'off' })) }
}
/** The age of a record. The last three are older than the app shows. */
const getAge = (place: number) =>
  place < recordCount - 3 ? 2 * hour + place * 7 * hour + (place % 4) * 613_000 : (95 + place) * day

/** The histories of all devices, the newest records first. */
class HistoryBook {
  private readonly records = new Map<SimThing, Params[]>()
  readonly alarms = new Map<SimThing, Params[]>()

  constructor(private readonly world: World) {
    world.listen((event, change: Change) => event === 'change' && this.addChange(change))
  }
  /** A device's history. Invented when it is first read. */
  of(thing: SimThing): Params[] {
    if (!this.records.has(thing)) {
      const now = this.world.clock.now()
      const reports = inventReports(thing, now)
      if (reports) return this.store(thing, reports)
      const make = (_: unknown, place: number) =>
        toRecord(inventAction(thing, place), now - getAge(place), sources[place % sources.length]!)
      this.records.set(thing, Array.from({ length: recordCount }, make))
    }
    return this.records.get(thing)!
  }
  /** Alarms of a radar, or of a radio hub's remotes by their channel. */
  alarmsOf(thing: SimThing): Params[] {
    if (!this.alarms.has(thing)) {
      const now = this.world.clock.now()
      const make = (_: unknown, place: number) => ({
        opsTime: now - (place + 1) * 5 * hour,
        userAgent: 'device',
        rfChl: place % 4,
        request: JSON.stringify({ params: { alert: 1 } }),
      })
      // one more than a page
      this.alarms.set(thing, inventAlarms(thing, now) ?? Array.from({ length: 31 }, make))
    }
    return this.alarms.get(thing)!
  }
  private store(thing: SimThing, records: Params[]): Params[] {
    this.records.set(thing, records)
    return records
  }
  clear(thing: SimThing): void {
    this.records.set(thing, [])
  }
  /** Adds a change to the device's history if it is an action or a sensor's report. */
  private addChange({ thing, params, userAgent, source }: Change): void {
    const [pressed] = Object.keys(params).filter((key) => /^rfTrig\d+$/.test(key) && params[key])
    if (pressed) {
      const record = { opsTime: this.world.clock.now(), userAgent, request: JSON.stringify({ params }) }
      this.alarmsOf(thing).unshift({ ...record, rfChl: Number(pressed.slice('rfTrig'.length)) })
    }
    const isAction =
      Object.keys(params).some((key) => key.startsWith('switch') || getActionParams(thing).includes(key)) ||
      (userAgent === 'app' && 'dtype' in params) // a window that opens or closes says by itself that it isn't tilted
    if (thing.itemType !== 1 || !(isAction || isSensorReport(thing, params))) return
    const { cause: triggerType } = this.world
    const account = (source as { account?: { email?: string; phoneNumber?: string } } | undefined)?.account
    const who = triggerType ? { triggerType } : { opsAccount: account?.email ?? account?.phoneNumber }
    const record = toRecord(params, this.world.clock.now(), { userAgent, ...who })
    const isFirst = !this.records.has(thing)
    const records = this.of(thing)
    if (isFirst && records[0]?.['request'] === record['request']) records.shift() // made up from the state after this change
    records.unshift(record)
  }
}

/** Whether a record is older than the time from which an app asks for more. */
export const isOlder = (time: number, from: unknown): boolean => time < Number(from)

/** The cloud’s answers about what devices did and which alarms they sent. */
const histories: CloudFile = (api) => {
  const book = new HistoryBook(api.world)
  /** Handles a request about a device, unless the user may not use it. */
  const withThing = (work: (thing: SimThing, fields: Params, call: Call) => unknown) => (call: Call) => {
    const thing = call.world.findThing(call.fields['deviceid'])
    return thing && call.world.mayUse(call.account, thing) ? ok(work(thing, call.fields, call)) : refuse(405)
  }
  const takePage = (list: Params[], { from, num = 30 }: Params) =>
    list.filter(({ opsTime }) => isOlder(opsTime, from)).slice(0, Number(num))

  // Returns what a device has done. With the same name, DELETE clears this history, and POST adds to it.
  api.on(
    'GET',
    'GET_DEVICE_HISTORY',
    withThing((thing, fields) => ({ histories: takePage(book.of(thing), fields) })),
  )
  api.on(
    'DELETE',
    'GET_DEVICE_HISTORY',
    withThing((thing) => book.clear(thing)),
  )
  api.on('POST', 'GET_DEVICE_HISTORY', ({ world, account, fields }) => {
    for (const { deviceid, ...record } of fields['list'] as Params[]) {
      const thing = world.findThing(deviceid)
      if (thing && world.mayUse(account, thing)) book.of(thing).unshift(record)
    }
    return ok()
  })

  /** Whether an alarm belongs to the remotes' channels that a request names; without any, all alarms do. */
  const isAskedFor = ({ rfChl }: Params, fields: Params): boolean => {
    if (fields['rfChls']) return String(fields['rfChls']).split(',').includes(String(rfChl))
    return fields['rfChl'] === undefined || String(rfChl) === fields['rfChl']
  }
  const readAlarms = withThing((thing, fields) => ({
    alarmHistories: takePage(
      book.alarmsOf(thing).filter((record) => isAskedFor(record, fields)),
      fields,
    ),
  }))
  // Both return a device’s alarms, a page at a time.
  api.on('GET', 'ALARM_LIST', readAlarms)
  api.on('GET', 'DEVICE_ALARM_HISTORY', readAlarms)
  api.on(
    'DELETE',
    'DEVICE_ALARM_HISTORY',
    withThing((thing, fields) => {
      const rest = book.alarmsOf(thing).filter((record) => !isAskedFor(record, fields))
      book.alarms.set(thing, rest)
    }),
  )
}

export default histories
