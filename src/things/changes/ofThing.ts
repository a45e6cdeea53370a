import { toJS } from 'mobx'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { followState } from '../../connectivity/operator/awaitedCommands'
import type { Result } from '../../core/result'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { commandThing } from '../command/commandThing'
import { findOwn } from '../model/DeviceTags'
import type { Thing } from '../model/Thing'
import { toCurrent } from '../model/useCurrentThing'
import { withReport } from '../protocol/recentReports'
import type { Params } from '../templates/template'
import { getTagKey } from './changeTag'
import { isSame } from './mergeEdits'
import { readItem } from './readItem'
import { type Check, type Stored, stored } from './stored'

interface Entry<T> {
  key: string
  /** As this phone has it, and as the cloud has it now; nothing where nobody has set any. */
  known(): unknown
  ask(): Promise<unknown>
  parse(raw: any): T
  write(next: NonNullable<T>, fresh: NonNullable<T>): Promise<Result>
  keep(record: T): void
  check?: Check<T>
}
/** `parse` may fill in what nobody has set: only what the cloud really has counts as known from then on. */
function entryIn<T>({ key, known, ask, parse, write, keep, check }: Entry<T>): Stored<T> {
  let isThere = false
  return stored<T>({
    key,
    known: () => parse(known()),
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
    keep: (record) => isThere && keep(record),
    check,
  })
}

/** A tag: what the cloud keeps beside a device. `parse` hands back untouched what it can't read. */
export const tagOf = <T>(thing: Thing, tag: string, parse: (raw: unknown) => T, check?: Check<T>): Stored<T> =>
  entryIn<T>({
    key: getTagKey(tag, thing.deviceid),
    known: () => findOwn(toCurrent(thing).tags.raw, tag),
    ask: async () => findOwn((await readItem(thing, `tags.${tag}`))['tags'], tag),
    parse,
    write: (next) => ThingHttp.saveBatchTags({ devices: [{ deviceid: thing.deviceid, tags: { [tag]: next } }] }),
    keep: (record) => toCurrent(thing).updateTags({ [tag]: record }),
    check,
  })

/** One of the settings that the cloud itself acts by, such as notices. */
export const settingOf = <T>(thing: Thing, key: string, parse: (raw: unknown) => T, check?: Check<T>): Stored<T> =>
  entryIn<T>({
    key: `setting ${key} of ${thing.deviceid}`,
    known: () => toCurrent(thing).userSetting[key],
    ask: async () => (await readItem(thing, `userSetting.${key}`))['userSetting'][key],
    parse,
    write: (next) => ThingHttp.updateThingSetting({ deviceidList: [thing.deviceid], settings: { [key]: next } }),
    keep: (record) => toCurrent(thing).updateUserSettings({ [key]: record }),
    check,
  })

/** Several of them on one page; only those that differ go out. */
export function settingsOf<T extends Params>(thing: Thing, parse: (settings: Params) => T, check?: Check<T>) {
  const isThere = new Set<string>() // in the cloud
  const note = (settings: Params) => Object.keys(settings).forEach((key) => isThere.add(key))
  return stored<T>({
    key: `settings of ${thing.deviceid}`,
    known: () => parse(toCurrent(thing).userSetting),
    async read() {
      const settings: Params = (await readItem(thing, 'userSetting'))['userSetting']
      note(settings)
      return parse(settings)
    },
    async write(next, fresh) {
      const changes = Object.entries(next).filter(([key, value]) => !isSame(value, fresh[key]))
      const settings = Object.fromEntries(changes)
      const result = await ThingHttp.updateThingSetting({ deviceidList: [thing.deviceid], settings })
      if (!result.error) note(settings)
      return result
    },
    keep: (record) =>
      toCurrent(thing).updateUserSettings(
        Object.fromEntries(Object.entries(record).filter(([key]) => isThere.has(key))),
      ),
    check,
  })
}

/** The cloud hears from the device, a moment later, what this phone has just set: its old value is no news then. */
const told = new Map<string, unknown>()
const lately = new Map<string, { before: unknown; after: unknown; at: number; shown: unknown }>()
const aMoment = 6000

/**
 * Reports may have been missed while the connection was gone, so the cloud is asked when it knows the device. Answers with
 * what the cloud has said.
 */
export async function readParams(thing: Thing, keys: readonly string[]): Promise<Params | undefined> {
  const { deviceid, groupThing, online, protocol } = toCurrent(thing)
  if (groupThing || !online || !netWorkStore.network.isNetConnected) return undefined
  const asked = Date.now()
  let since: Params = {} // the answer may be older than what the device reports meanwhile
  const stop = followState(deviceid, (state, at, isSure) => {
    if (isSure && at >= asked) since = withReport(since, state)
  })
  const item = await readItem(thing).catch(() => undefined) // then what the device has told this phone counts
  stop()
  if (!item?.['params']) return undefined
  const params = withReport(item['params'], since)
  const fresh: Params = {}
  for (const key of keys.filter((one) => one in params)) {
    const value = params[key]
    const name = `${deviceid} ${key}`
    const own = lately.get(name)
    const isOld = own && !(key in since) && Date.now() - own.at < aMoment && isSame(own.before, value)
    fresh[key] = isOld ? own.after : value
    told.set(name, value)
  }
  protocol.updateParams(fresh, 'updateFromServer')
  return params
}

type Send = (thing: Thing, params: Params) => Promise<boolean>

/**
 * What a device itself keeps, in these params. `parse` reads them from the thing's state and answers nothing for what was
 * never told; `toParams` writes them back. Only what differs goes out, with whatever else `toParams` adds; `isWhole` is for
 * params that devices want together.
 */
export function paramsOf<T>(
  thing: Thing,
  keys: readonly string[],
  parse: (thing: Thing) => T,
  toParams: (next: NonNullable<T>) => Params,
  { check, send = commandThing, isWhole }: { check?: Check<T>; send?: Send; isWhole?: boolean } = {},
): Stored<T> {
  const known = () => parse(toCurrent(thing))
  /** The params as the phone has them. */
  const getShown = (): Params => toJS(toParams(known()!))
  const nameOf = (key: string) => `${thing.deviceid} ${key}`
  /** Somebody has changed them since, and perhaps back to what they were. */
  const forgetOutdated = () => {
    const isSet = keys.some((key) => lately.has(nameOf(key)))
    for (const [key, value] of isSet ? Object.entries(getShown()) : [])
      if (!isSame(lately.get(nameOf(key))?.shown, value)) lately.delete(nameOf(key))
  }
  return stored<T>({
    key: `${keys.join()} of ${thing.deviceid}`,
    known,
    async read() {
      forgetOutdated()
      await readParams(thing, keys)
      return known()
    },
    async write(next, fresh) {
      const [params, before] = [toParams(next), toParams(fresh)]
      const isWanted = (key: string) => isWhole || !keys.includes(key) || !isSame(params[key], before[key])
      const changes = Object.fromEntries(Object.entries(toJS(params)).filter(([key]) => isWanted(key)))
      const isDone = await send(toCurrent(thing), changes)
      const shown = isDone ? getShown() : {}
      if (isDone)
        for (const [key, after] of Object.entries(changes))
          lately.set(nameOf(key), { before: told.get(nameOf(key)), after, at: Date.now(), shown: shown[key] })
      return { error: isDone ? 0 : 1 } satisfies Result
    },
    keep: 'byItself',
    check,
    tell: () => undefined, // `send` has said it, with the device's name
  })
}
