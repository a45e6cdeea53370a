import { action, observable, observableRef, observableStruct } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { now } from '../../core/util/now'
import { isRecord, readNumber, toNumber } from '../../core/util/outside'
import type { Thing } from '../model/Thing'
import type { Params } from '../templates/template'
import { recentReports } from './recentReports'
import { type InitFeature, type InitValues, world } from './world'

/** Where a device's latest values are kept: those from cloud and LAN, and those from a Bluetooth link. See `statePools.ts`. */
export const DEFAULT_STATE_POOL = 'defaultLatestState'
export const BLE_STATE_POOL = 'bleLatestState'
export type StatePool = typeof DEFAULT_STATE_POOL | typeof BLE_STATE_POOL

/** Where a change of state came from; "群组" is a command to a group. Undefined for some answers. */
export type UpdateSource =
  | 'updateFromServer'
  | 'updateFromDevice'
  | 'updateFromBLEDevice'
  | 'matter'
  | 'wifi'
  | 'mdns'
  | 'ble'
  | 'bleRemote'
  | '群组'

const weakestSignal = -55
/** A LAN record older than the state of an own request is dropped while that request is this young. */
const ownRequestWindow = 2000
const cloudAndLan: readonly StatePool[] = [DEFAULT_STATE_POOL]
const isSame = (list: unknown, other: unknown): boolean => JSON.stringify(list ?? []) === JSON.stringify(other ?? [])

/** Params that a device needs from the app, each with the feature of the types that need it. */
const initKeys = [
  ['TIME_ZONE', 'timeZone'],
  ['REMOTE_SUPPORT', 'addr'],
  ['MIRAVO_SHOWABLEPANNELS', 'showablePannels'],
] as const satisfies readonly (readonly [InitFeature, string])[]

/** Accepts only whole quarters of an hour, as in all time zones. With another number timers would run at wrong times. */
const isZone = (value: unknown): boolean => Number.isInteger((readNumber(value) ?? NaN) * 4)
/** The values that a device needs and lacks. A time zone that it has stays: another phone may have written it. */
export const getMissingValues = (thing: Thing) =>
  initKeys.filter(([feature, key]) => {
    const value = thing.unwatchedParams[key]
    return world.supports(feature, thing) && (key === 'timeZone' ? !isZone(value) : !value)
  })
/** Whether the cloud lacks the device's time zone, by which it runs timers. */
export const lacksTimeZoneRecord = (thing: Thing): boolean =>
  (thing.isDynamicDevice || world.supports('TZINFO', thing)) && !thing.unwatchedParams['tzInfo']

type Field<T> = ClassAccessorDecoratorTarget<PROTOCOL, T>
type FieldContext<T> = ClassAccessorDecoratorContext<PROTOCOL, T>
type FieldResult<T> = ClassAccessorDecoratorResult<PROTOCOL, T>

/** Makes the field observable, and notes its name among the params that the device reports. */
function keepReported<T>(target: Field<T>, context: FieldContext<T>): FieldResult<T> {
  context.addInitializer(function (this: PROTOCOL) {
    this.reportedKeys.add(String(context.name))
  })
  return observableStruct(target, context) as FieldResult<T> // a report that repeats the value renders nothing again
}
/**
 * An observable field for a param that the device reports under this name, as it comes. For numbers use `reportedNumber`, as
 * code calculates with them. Records and lists have decorators of their own below.
 */
export const reported = <T>(
  target: [Extract<T, number | object>] extends [never] ? Field<T> : never,
  context: FieldContext<T>,
): FieldResult<T> => keepReported(target, context)

/**
 * `@reportedAs(readFault) accessor fault: FaultCode | undefined`: a reported param that `readFault` converts. What can't be read
 * becomes what the field began with.
 */
export const reportedAs =
  <R>(read: (value: unknown) => R | undefined) =>
  <T extends R | undefined>(target: Field<T>, context: FieldContext<T>): FieldResult<T> => {
    const { init, set, ...result } = keepReported(target, context)
    let initial: T
    return {
      ...result,
      init(value) {
        initial = value
        return init ? init.call(this, value) : value
      },
      set(value) {
        set!.call(this, (read(value) as T) ?? initial)
      },
    }
  }

const asNumber = reportedAs(readNumber)
/**
 * `@reportedNumber accessor hue: number | undefined`: nothing until the device has reported a number. So pages have to say what
 * they show until then, and no code calculates with an invented number.
 */
export const reportedNumber = <T extends number | undefined>(
  target: undefined extends T ? Field<T> : never,
  context: FieldContext<T>,
): FieldResult<T> => asNumber(target, context)
/** `@reportedFlag accessor energySaving: number | undefined`: 0 or 1. Other clients have stored yes and no there. */
export const reportedFlag = reportedAs((value) => (typeof value === 'boolean' ? Number(value) : readNumber(value)))
/** `@reportedText accessor name = ''`, also for a number that comes in place of a text. */
export const reportedText = reportedAs((value) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : undefined,
)
/** A record from outside that hasn't been checked yet: each of its fields may hold anything. */
export type Unread = Readonly<Record<string, unknown>>
/** Reads one record, field by field; nothing for one that can't be read. Without a reader its fields stay unread. */
type Read<R> = (record: Unread) => R | undefined
const leaveUnread: Read<any> = (record) => record

/** Whether two types are exactly the same. */
type IsSame<A, B> = (<X>() => X extends A ? 1 : 2) extends <X>() => X extends B ? 1 : 2 ? true : false
/** `reportedAs` for records and lists, whose field must have exactly the type that the reader returns. */
const reportedInside =
  <R>(read: (value: unknown) => R | undefined) =>
  <T>(
    target: IsSame<Exclude<T, undefined>, R> extends true ? Field<T> : never,
    context: FieldContext<T>,
  ): FieldResult<T> =>
    reportedAs<any>(read)<T>(target, context)

/**
 * `@reportedList(readKey) accessor keys: readonly Key[] = []`, of records: those that can't be read are left out. For lists that
 * the app writes back use `reportedWhole`, or these would be lost.
 */
export const reportedList = <R = Unread>(read: Read<R> = leaveUnread) =>
  reportedInside((value): readonly R[] | undefined =>
    Array.isArray(value) ? value.flatMap((one) => (isRecord(one) ? (read(one) ?? []) : [])) : undefined,
  )
/**
 * `@reportedWhole accessor pages: readonly unknown[] = []`: a list that is written back, with the entries that this version can't
 * read. Code that shows or changes single entries has to check them, and leaves the others where they are.
 */
export const reportedWhole = reportedInside((value): readonly unknown[] | undefined =>
  Array.isArray(value) ? value : undefined,
)
/** `@reportedRecord(readLimits) accessor limits`: a reported record, which `readLimits` checks and reads. */
export const reportedRecord = <R = Unread>(read: Read<R> = leaveUnread) =>
  reportedInside((value): R | undefined => (isRecord(value) ? read(value) : undefined))

/**
 * A device's live state, as screens watch it. A type derives its own class, adds a `@reported` field for each param that
 * it shows as it comes, and replaces `updateParam` for the others. What shared code may ask of it beyond this class
 * stands in `abilities.ts`.
 */
export class PROTOCOL {
  /** Filled by `@reported`. */
  readonly reportedKeys = new Set<string>()
  /** The strength of the device's own signal, in dBm. */
  @observable accessor rssi = weakestSignal
  /** The strength of the signal between a sub-device and its hub, in dBm. */
  @observable accessor subDevRssi = 0
  /** The pools chosen with `useMyStatePool`. The last one is in force. */
  @observableRef accessor statePoolStack = cloudAndLan
  /** The device's state counter, and the time of the last own request that it answered over the LAN. */
  seq: number | string = 0
  sequence: number | string = 0
  /** The state counter of the cloud's last message, by which a repeated one is recognised. */
  lastMdnsSeq?: number | string
  defaultLatestState: Params
  bleLatestState: Params = {}
  thing: Thing
  /** True while the cloud's list of things is being read: what it says is no news from the device. */
  protected fromServer = false

  constructor(params: Params, thing: Thing) {
    this.thing = thing
    this.defaultLatestState = { ...params }
    this.rssi = toNumber(params['rssi']) || weakestSignal
    this.subDevRssi = toNumber(params['subDevRssi'])
  }

  /** The device's raw state, shared with its thing. While a list is being read it needn't be observable yet. */
  get params(): Params {
    return (this.fromServer && this.thing.unwatchedParams) || this.thing.params
  }
  /** The pool whose values are applied now. */
  get useWhichStatePool(): StatePool | undefined {
    return this.statePoolStack.at(-1)
  }

  /** Whether only the phone reaches the device. Such a device only takes part in scenes that the user starts on the phone. */
  isLocalDevice(): boolean {
    const { isHue, device } = this.thing.template
    return Boolean(isHue) || (String(device.wave) === 'bleRemote' && !device.isRemoteSubDevice)
  }

  /** Takes over the device's state from the cloud's list. */
  adopt(params: Params, thing: Thing): void {
    this.thing = thing
    this.fromServer = true
    try {
      this.updateParams(params, 'updateFromServer')
    } finally {
      this.fromServer = false
    }
  }

  /** Whether all devices handle this key in the same way. No page uses it. */
  isHandleCommonKey(key: string): boolean {
    return key === 'fwVersion' || key === 'online' || key === 'timers'
  }

  /** Acts on what every device reports; true when the key needs no further care. */
  handleCommon(key: string, value: any): boolean {
    switch (key) {
      case 'fwVersion': {
        const firmware = world.findFirmware(this.thing.deviceid)
        if (!firmware) return false
        if (typeof value !== 'string') return true
        if (!this.fromServer) firmware.updateFwVersion(value)
        this.thing.fwVersion = value
        return true
      }
      case 'online':
        this.thing.online = value
        if (!this.fromServer) this.onOnlineReported()
        return true
      case 'timers':
        // A device's record on the local network carries those that the cloud has just given, too.
        if (!this.fromServer && !isSame(value, this.thing.unwatchedParams['timers'])) world.reloadHome()
        return false
      case 'rssi':
        this.rssi = toNumber(value, weakestSignal)
        return false
      case 'subDevRssi':
        this.subDevRssi = toNumber(value)
        return false
      default:
        return false
    }
  }

  /** Gives a device that reports itself online what it needs from the app, and the cloud its time zone. */
  private onOnlineReported(): void {
    const { thing } = this
    if (thing.online) this.deviceInitEvent(world.getInitValues(thing))
    try {
      this.deviceInitEventForServer({ TZINFO: world.getCurrentTimeZoneData() })
    } catch (error) {
      LogUtil.error('PROTOCOL ', 'time zone ', thing.deviceid, ' ', (error as Error).message)
    }
  }

  /** Applies a state message of the cloud, unless it repeats an answer or a LAN record that was applied already. */
  handleWsUpdate(message: Params): void {
    if (!('seq' in message)) return this.updateParams(message)
    if ('sequence' in message && world.checkTxtSequence(message['sequence']))
      return LogUtil.info('PROTOCOL ', this.thing.deviceid, ' already answered')
    if (message['seq'] === this.lastMdnsSeq) return LogUtil.info('PROTOCOL ', this.thing.deviceid, ' already applied')
    this.lastMdnsSeq = message['seq']
    this.takeState(message, message)
  }

  @action updateParams(params: Params, source?: UpdateSource | false): void {
    let failure: unknown
    for (const [key, value] of Object.entries(params))
      try {
        if (!this.handleCommon(key, value)) this.updateParam(key, value, params)
      } catch (error) {
        LogUtil.warn('PROTOCOL ', this.thing.deviceid, ' unreadable ', key)
        failure ??= error
      }
    world.deviceUpdated(this.thing, source)
    if (failure && this.fromServer) throw failure // `DeviceEntity` then builds the thing without this value
  }
  /** One key of an update. Classes override it for keys of their own; all others are kept in `params`. */
  protected updateParam(key: string, value: any, _params: Params): void {
    if (this.reportedKeys.has(key)) Object.assign(this, { [key]: value })
    else this.params[key] = value
  }
  /** The value that the device has reported under this key, wherever this class keeps it. */
  getReported(key: string): any {
    return this.reportedKeys.has(key) ? (this as Params)[key] : this.params[key]
  }

  /** Notes the device's state counter, and the time of an own request that it has answered over the LAN. */
  recoredUpdateTime(seq: number | string, sequence: number | string): void {
    this.seq = seq
    this.sequence = sequence
  }

  /**
   * Applies a device's record from the home network. Any other device there could have sent it, so while the cloud is connected
   * it only shows that the device is there. `isFromBridge`: the phone has read it from the light's own bridge.
   */
  handleMdnsUpdate(params: Params, record: { seq?: number | string }, isFromBridge = false): void {
    if (isFromBridge || !this.thing.online || !world.isCloudConnected()) this.takeState(params, record)
  }
  /** Applies params, unless they are older than the known state. */
  private takeState(params: Params, record: { seq?: number | string }): void {
    if (!record.seq) return
    const seq = Number.parseInt(String(record.seq), 10)
    const stored = Number(this.seq)
    const ownRequest = Number.parseInt(String(this.sequence), 10)
    // after a restart a device counts from the beginning
    const isOld = seq < stored && now() < ownRequest + ownRequestWindow
    if (seq === stored || isOld) return LogUtil.info('PROTOCOL ', this.thing.deviceid, ' older LAN record')
    this.seq = seq
    recentReports.note(this.thing.deviceid, params)
    this.updateParams(params)
  }

  /** Sends a device the values that it lacks: the time zone, a remote address, the scenes it may show. */
  deviceInitEvent(values: InitValues): void {
    const { thing } = this
    if (thing.groupThing) return LogUtil.info('PROTOCOL ', 'group is not support device init event')
    for (const [feature, key] of getMissingValues(thing)) this.sendInitValue(key, values[feature])
  }
  private sendInitValue(key: string, value: unknown): void {
    const params = { [key]: value, ...this.timeZoneExtraParams() }
    this.keepWhenAccepted(params, world.handle(this.thing, params, { withoutBroad: true }))
  }
  /** Sends the device a new time zone, after the clocks at home have changed. */
  changeTimeZone(offset: unknown): void {
    if (world.supports('TIME_ZONE', this.thing) && readNumber(this.thing.unwatchedParams['timeZone']) !== offset)
      this.sendInitValue('timeZone', offset)
  }

  /** Sends the cloud the device's time zone: once with the device, once for the record alone. */
  deviceInitEventForServer(values: InitValues): void {
    const { thing } = this
    if (thing.groupThing) return LogUtil.info('PROTOCOL ', 'group is not support device init event')
    const tzInfo = values.TZINFO
    if (!tzInfo || !lacksTimeZoneRecord(thing)) return
    const params = { tzInfo }
    const silent = { tzInfo, NO_SEND_TO_DEVICE: '0' }
    this.keepWhenAccepted(params, world.requestByCloud(thing, params))
    this.keepWhenAccepted(silent, world.updateInCloud(thing, silent))
  }

  private keepWhenAccepted(params: Params, sending: ReturnType<typeof world.handle>): void {
    const { thing } = this
    void sending.then(
      ({ error }) => {
        if (error === 0) world.updateThingsToLocal(thing, params)
        else LogUtil.info('PROTOCOL ', thing.deviceid, ' not accepted ', Object.keys(params), ' ', error)
      },
      (error: Error) => LogUtil.error('PROTOCOL ', thing.deviceid, ' ', error.message),
    )
  }

  // These two do nothing, and no page uses them.
  clearPulse(): void {}
  clearPowerOnOff(): void {}
  /** Params that the device needs together with each value of `deviceInitEvent`, such as its address. */
  timeZoneExtraParams(): Params {
    return {}
  }

  /** Applies only the values of this pool until `stopUse`. */
  @action useMyStatePool(pool: StatePool): void {
    this.statePoolStack = [...this.statePoolStack, pool]
  }
  @action stopUse(pool: StatePool): void {
    this.statePoolStack = this.statePoolStack.filter((name) => name !== pool)
  }
}
