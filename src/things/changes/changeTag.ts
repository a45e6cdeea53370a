import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import type { Result } from '../../core/result'
import type { Params } from '../templates/template'
import { type Changed, changeRecord, inTurns } from './changeRecord'
import { readItem, readItems } from './readItem'

/** A device or group whose tags are changed. */
interface Tagged {
  itemType: number
  deviceid: string
}
type Entries<T> = Record<string, T>

/** The key for `changeRecord` that all writes of a device's tag share. */
export const getTagKey = (tag: string, deviceid: string): string => `${tag} of ${deviceid}`

const toEntries = <T>({ tags }: Params, tag: string): Entries<T> => tags[tag] ?? {}
const writeTags = (tag: string, values: ReadonlyMap<string, unknown>): Promise<Result> =>
  ThingHttp.saveBatchTags({
    devices: [...values].map(([deviceid, value]) => ({ deviceid, tags: { [tag]: value } })),
  })

/**
 * Changes one tag of a device that holds entries of several users or channels, for callers that show failures and the new
 * record themselves. All others use `tagOf`.
 */
export const changeTag = <T>(
  thing: Tagged,
  tag: string,
  change: (fresh: Entries<T>) => Entries<T> | undefined,
): Promise<Changed<Entries<T>, unknown>> =>
  changeRecord({
    key: getTagKey(tag, thing.deviceid),
    read: async () => toEntries<T>(await readItem(thing, `tags.${tag}`), tag),
    change,
    write: (next) => writeTags(tag, new Map([[thing.deviceid, next]])),
  })

/** Changes the tag of many devices, with one reading and one write for all. Throws the cloud's failure. */
export const changeTags = <T>(
  things: readonly Tagged[],
  tag: string,
  change: (fresh: Entries<T>) => Entries<T> | undefined,
): Promise<void> =>
  inTurns(
    things.map(({ deviceid }) => getTagKey(tag, deviceid)),
    async () => {
      const items = await readItems(things, `tags.${tag}`)
      const next = [...items].map(([id, item]) => [id, change(toEntries<T>(item, tag))] as const)
      const changed = new Map(next.filter(([, value]) => value))
      if (!changed.size) return
      const result = await writeTags(tag, changed)
      if (result.error) throw result
    },
  )

/** Writes tags of one user alone, without reading them first. */
export const putTags = ({ deviceid }: Pick<Tagged, 'deviceid'>, tags: Entries<unknown>): Promise<Result> =>
  ThingHttp.saveTags({ deviceid }, { tags })
