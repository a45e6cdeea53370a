import { toJS, when } from 'mobx'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { WsManager } from '../../connectivity/socket/WsManager'
import { pressTimeout, writeTimeout } from '../../core/config/connectivity'
import { ERROR_CODE_APP_MAP } from '../../core/errors/codes'
import { attempt } from '../../core/launch/attempt'
import type { Result } from '../../core/result'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { isExpected } from '../../core/util/isExpected'
import { commandThing } from '../command/commandThing'
import { isNear } from '../model/DeviceHelper'
import { findOwn } from '../model/DeviceTags'
import { freshness } from '../model/freshness'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { toCurrent } from '../model/useCurrentThing'
import { recentReports, withReport } from '../protocol/recentReports'
import type { Params } from '../templates/template'
import { getTagKey, putTags } from './changeTag'
import { isSame } from './mergeEdits'
import { readItem } from './readItem'
import { type Check, type Stored, stored, tellCloudFailure } from './stored'

interface Entry<T> {
  key: string
  /** The value as this phone has it; `ask` reads it from the cloud. Undefined if it was never set. */
  getKnown(): unknown
  ask(): Promise<unknown>
  parse(raw: any): T
  write(next: NonNullable<T>, fresh: NonNullable<T>): Promise<Result>
  show(record: T): void
  check?: Check<T>
  /** Tells the user of a failure, in place of the cloud's own words. */
  tell?(failure: Result): void
}
/** Describes one value that the cloud keeps for a device. A default that `parse` fills in is never taken for a stored value. */
function describeCloudValue<T>({ key, getKnown, ask, parse, write, show, check, tell }: Entry<T>): Stored<T> {
  let isThere = false
  return stored<T>({
    key,
    getKnown: () => parse(getKnown()),
    async read() {
      const raw = await ask()
      isThere = raw !== undefined
      return parse(raw)
    },
    async write(next, fresh) {
      const result = await write(next, fresh)
      isThere ||= !result.error
      return result
    },
    show: (record) => isThere && show(record),
    check,
    tell,
  })
}

/** One of a device's tags, which the cloud keeps beside its state. `parse` returns unchanged what it can't read. */
export const tagOf = <T>(
  thing: Thing,
  tag: string,
  parse: (raw: unknown) => T,
  { check, tell }: Pick<Entry<T>, 'check' | 'tell'> = {},
): Stored<T> =>
  describeCloudValue<T>({
    key: getTagKey(tag, thing.deviceid),
    getKnown: () => findOwn(toCurrent(thing).tags.raw, tag),
    ask: async () => findOwn((await readItem(thing, `tags.${tag}`))['tags'], tag),
    parse,
    write: (next) => putTags(thing, { [tag]: next }),
    show: (record) => toCurrent(thing).updateTags({ [tag]: record }),
    check,
    tell,
  })

/** One of a device's settings for the cloud, such as whether it sends notices. */
export const settingOf = <T>(thing: Thing, key: string, parse: (raw: unknown) => T, check?: Check<T>): Stored<T> =>
  describeCloudValue<T>({
    key: `setting ${key} of ${thing.deviceid}`,
    getKnown: () => toCurrent(thing).userSetting[key],
    ask: async () => (await readItem(thing, `userSetting.${key}`))['userSetting'][key],
    parse,
    write: (next) => ThingHttp.updateThingSetting({ deviceidList: [thing.deviceid], settings: { [key]: next } }),
    show: (record) => toCurrent(thing).updateUserSettings({ [key]: record }),
    check,
  })

/** Several settings of a device that one page edits; only the changed ones are sent. */
export function settingsOf<T extends Params>(thing: Thing, parse: (settings: Params) => T, check?: Check<T>) {
  const isThere = new Set<string>() // in the cloud
  const noteStored = (settings: Params) => Object.keys(settings).forEach((key) => isThere.add(key))
  return stored<T>({
    key: `settings of ${thing.deviceid}`,
    getKnown: () => parse(toCurrent(thing).userSetting),
    async read() {
      const settings: Params = (await readItem(thing, 'userSetting'))['userSetting']
      noteStored(settings)
      return parse(settings)
    },
    async write(next, fresh) {
      const changes = Object.entries(next).filter(([key, value]) => !isSame(value, fresh[key]))
      const settings = Object.fromEntries(changes)
      const result = await ThingHttp.updateThingSetting({ deviceidList: [thing.deviceid], settings })
      if (!result.error) noteStored(settings)
      return result
    },
    show: (record) =>
      toCurrent(thing).updateUserSettings(
        Object.fromEntries(Object.entries(record).filter(([key]) => isThere.has(key))),
      ),
    check,
  })
}

/** Whether the cloud knows the present params of a device, and can be asked for them now or in a moment. */
function isKnownToCloud(thing: Thing): boolean {
  const current = toCurrent(thing)
  // a phone that has just woken up has no network for a moment; a device nearby needn't wait for it
  const isWaking = WsManager.connection === 'comingBack' && !isNear(current)
  return !current.groupThing && current.online && (netWorkStore.network.isNetConnected || isWaking)
}

/** Notes of the params that were read, for each list of the home: the next list may bring older values back. */
const notes = new WeakMap<readonly Thing[], Set<string>>()
/** The notes since the home was last loaded, which has made a new list. */
function getNotes(): Set<string> {
  const { thingsList } = ThingsStore
  const known = notes.get(thingsList) ?? new Set()
  notes.set(thingsList, known)
  return known
}
/** The note that a param was read while the connection stood that began at `readySince`. */
const toNote = ({ deviceid }: Thing, key: string, readySince: number): string => `${deviceid} ${key} ${readySince}`

/** Reads the device's params from the cloud, updates the app's state with those in `keys`, and returns all. */
export async function readParams(thing: Thing, keys: readonly string[]): Promise<Params | undefined> {
  if (!isKnownToCloud(thing)) return undefined
  const { deviceid, protocol } = toCurrent(thing)
  const asked = recentReports.newest
  const { isReady, readySince } = WsManager // the answer may come after the next connection, or after the next list
  const noted = getNotes()
  const item = await readItem(thing).catch(() => undefined) // the values that the device has reported to this phone stay
  if (!item?.['params']) return undefined
  const params = recentReports.since(deviceid, asked).reduce(withReport, item['params'] as Params)
  protocol.updateParams(
    Object.fromEntries(keys.filter((key) => key in params).map((key) => [key, params[key]])),
    'updateFromServer',
  )
  if (isReady) for (const key of keys) noted.add(toNote(thing, key, readySince))
  return params
}

/** Whether these params were read since the present connection began, so that the phone has heard of all later changes. */
const isRead = (thing: Thing, keys: readonly string[]): boolean =>
  WsManager.isOpen && keys.every((key) => getNotes().has(toNote(thing, key, WsManager.readySince)))

/** Whether others may have changed these params without this phone hearing of it, and the cloud can tell. */
export const mayHaveMissed = (thing: Thing, keys: readonly string[]): boolean =>
  !freshness.hasHeardAll &&
  WsManager.connection !== 'lost' &&
  isKnownToCloud(thing) &&
  !toCurrent(thing).protocol.isLocalDevice() &&
  !isRead(thing, keys)

/**
 * Whether the cloud is there, or is the only way to the device. The connection may become 'lost' while a press waits, so that
 * counts, too. Before the sign-in it is 'up' without being ready: then nothing needs the cloud.
 */
const isCloudNeeded = (thing: Thing): boolean =>
  WsManager.isReady || (WsManager.connection !== 'up' && !isNear(toCurrent(thing)))

/**
 * Call this before a press sends a list or a mode, so that it doesn't undo what others have changed meanwhile. The press waits
 * `maxWait` at most, in ms. False if nothing may be sent: the cloud is needed, but hasn't told it in time.
 */
export async function readMissed(thing: Thing, keys: readonly string[], maxWait = pressTimeout): Promise<boolean> {
  if (!mayHaveMissed(thing, keys)) return true
  const since = Date.now()
  const wasOpen = WsManager.isOpen
  const read = async () => {
    const params = await readParams(thing, keys)
    if (params || wasOpen) return params
    // the phone has just woken up: as soon as it is connected, the cloud can tell
    await when(() => WsManager.isOpen || !isCloudNeeded(thing), { timeout: maxWait })
    return WsManager.isOpen ? readParams(thing, keys) : undefined
  }
  const params = await attempt('missed reports', read, maxWait)
  return isExpected(since) && (params !== undefined || !isCloudNeeded(thing))
}
/** The failure of a change for which `readMissed` has returned false. */
const unread: Result = { error: ERROR_CODE_APP_MAP.ERROR_CODE_APP_NET_WORK_FAIL }
/** The failure of a command that was sent: `send` has told the user, with the device's name. */
const told: Result = { error: 1 }

type Send = (thing: Thing, params: Params) => Promise<boolean>

/**
 * Describes values that a device itself keeps, in the params `keys`. `parse` reads them from the thing's state, or returns
 * undefined if they were never reported; `toParams` turns them into a command.
 *
 *     paramsOf(thing, ['volume'], ({ protocol }) => protocol.getReported('volume'), (volume) => ({ volume }))
 *
 * Only changed params are sent, and others that `toParams` adds. With `isWhole` all are sent, for devices that need them so.
 */
export function paramsOf<T>(
  thing: Thing,
  keys: readonly string[],
  parse: (thing: Thing) => T,
  toParams: (next: NonNullable<T>) => Params,
  { check, send = commandThing, isWhole }: { check?: Check<T>; send?: Send; isWhole?: boolean } = {},
): Stored<T> {
  const getKnown = () => parse(toCurrent(thing))
  return stored<T>({
    key: `${keys.join()} of ${thing.deviceid}`,
    getKnown,
    async read() {
      if (!(await readMissed(thing, keys, writeTimeout))) throw unread
      return getKnown()
    },
    async write(next, fresh) {
      const [params, before] = [toParams(next), toParams(fresh)]
      const isWanted = (key: string) => isWhole || !keys.includes(key) || !isSame(params[key], before[key])
      const changes = Object.fromEntries(Object.entries(toJS(params)).filter(([key]) => isWanted(key)))
      return (await send(toCurrent(thing), changes)) ? { error: 0 } : told
    },
    show: 'byItself',
    check,
    tell: (failure) => failure.error !== told.error && tellCloudFailure(failure),
  })
}
