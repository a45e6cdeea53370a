import { toJS } from 'mobx'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import type { Result } from '../../core/result'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { commandThing } from '../command/commandThing'
import { findOwn } from '../model/DeviceTags'
import { reloadHome } from '../model/homepage'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { findCurrent } from '../model/useCurrentThing'
import type { Params } from '../templates/template'
import { getTagKey } from './changeTag'
import { isSame } from './mergeEdits'
import { type Check, type Stored, stored } from './stored'

const now = (thing: Thing): Thing => findCurrent(thing) ?? thing

/** What the cloud has of a device at this moment. */
export async function readItem({ itemType, deviceid }: Pick<Thing, 'itemType' | 'deviceid'>): Promise<Params> {
  const { thingList } = await ThingHttp.getSingleThing({ thingList: [{ itemType, id: deviceid }] })
  if (!thingList[0]) {
    if (ThingsStore.findDeviceEntityById(deviceid)) reloadHome() // its pages close once the home knows
    throw { error: 405 }
  }
  return thingList[0].itemData
}

/** A tag: what the cloud keeps beside a device. `parse` hands back untouched what it can't read. */
export const tagOf = <T>(thing: Thing, tag: string, parse: (raw: unknown) => T, check?: Check<T>): Stored<T> =>
  stored<T>({
    key: getTagKey(tag, thing.deviceid),
    known: () => parse(findOwn(now(thing).tags.raw, tag)),
    read: async () => parse(findOwn((await readItem(thing))['tags'] ?? {}, tag)),
    write: (next) => ThingHttp.saveBatchTags({ devices: [{ deviceid: thing.deviceid, tags: { [tag]: next } }] }),
    keep: (record) => now(thing).updateTags({ [tag]: record }),
    check,
  })

/** One of the settings that the cloud itself acts by, such as notices. */
export const settingOf = <T>(thing: Thing, key: string, parse: (raw: unknown) => T, check?: Check<T>): Stored<T> =>
  stored<T>({
    key: `setting ${key} of ${thing.deviceid}`,
    known: () => parse(now(thing).userSetting[key]),
    read: async () => parse((await readItem(thing))['userSetting']?.[key]),
    write: (next) => ThingHttp.updateThingSetting({ deviceidList: [thing.deviceid], settings: { [key]: next } }),
    keep: (record) => now(thing).updateUserSettings({ [key]: record }),
    check,
  })

/** Several of them on one page; only those that differ go out. */
export const settingsOf = <T extends Params>(thing: Thing, parse: (settings: Params) => T, check?: Check<T>) =>
  stored<T>({
    key: `settings of ${thing.deviceid}`,
    known: () => parse(now(thing).userSetting),
    read: async () => parse((await readItem(thing))['userSetting'] ?? {}),
    write(next, fresh) {
      const changes = Object.entries(next).filter(([key, value]) => !isSame(value, fresh[key]))
      return ThingHttp.updateThingSetting({ deviceidList: [thing.deviceid], settings: Object.fromEntries(changes) })
    },
    keep: (record) => now(thing).updateUserSettings(record),
    check,
  })

/** The cloud hears from the device, a moment later, what this phone has just set: its old value is no news then. */
const told = new Map<string, unknown>()
const lately = new Map<string, { before: unknown; after: unknown; at: number; shown: unknown }>()
const aMoment = 6000

/**
 * Reports may have been missed while the connection was gone, so the cloud is asked when it knows the device. Answers with
 * what the cloud has said.
 */
export async function readParams(thing: Thing, keys: readonly string[]): Promise<Params | undefined> {
  const { deviceid, groupThing, online, protocol } = now(thing)
  if (groupThing || !online || !netWorkStore.network.isNetConnected) return undefined
  const item = await readItem(thing).catch(() => undefined) // then what the device has told this phone counts
  if (!item?.['params']) return undefined
  const fresh: Params = {}
  for (const key of keys.filter((one) => one in item['params'])) {
    const value = item['params'][key]
    const name = `${deviceid} ${key}`
    const own = lately.get(name)
    const isOld = own && Date.now() - own.at < aMoment && isSame(own.before, value)
    fresh[key] = isOld ? own.after : value
    told.set(name, value)
  }
  protocol.updateParams(fresh, 'updateFromServer')
  return item['params']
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
  const known = () => parse(now(thing))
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
      const isDone = await send(now(thing), changes)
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
