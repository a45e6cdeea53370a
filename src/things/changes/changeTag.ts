import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { ERROR_CODE_V2_MAP } from '../../core/errors/codes'
import type { Result } from '../../core/result'
import { getUserEnding } from '../model/DeviceTags'
import { knownDevices } from '../model/knownDevices'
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

/** Tags with an entry for each user, and those that follow from using the device or from its timers. */
const everyonesTags = ['mdnsTags', 'functionCheckOrNot', 'isLock', 'disable_timers', 'scheduleIconIds']
/** Whether the user may write the tag. What the owner of a shared device has set stays. */
export const mayWriteTag = (deviceid: string, tag: string): boolean =>
  !knownDevices.find(deviceid)?.sharedBy || everyonesTags.includes(tag) || tag.endsWith(getUserEnding())

/** Writes tags, by the ids of their devices. All writes pass here, so that a borrower can't change what the owner has set. */
export async function writeTags(tagsById: Readonly<Record<string, Params>>): Promise<Result> {
  const devices = Object.entries(tagsById).map(([deviceid, tags]) => ({ deviceid, tags }))
  if (!devices.every(({ deviceid, tags }) => Object.keys(tags).every((tag) => mayWriteTag(deviceid, tag))))
    return { error: ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_UNDEFINED_PERMISSION }
  // the cloud takes a batch as private, but the family should see a device's names; only the rooms of channels go that way
  if (devices.length !== 1 || 'channelSplit' in devices[0]!.tags) return ThingHttp.saveBatchTags({ devices })
  return ThingHttp.saveTags(devices[0]!, { tags: devices[0]!.tags })
}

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
    write: (next) => writeTags({ [thing.deviceid]: { [tag]: next } }),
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
      const next = [...items].map(([id, item]) => [id, { [tag]: change(toEntries<T>(item, tag)) }] as const)
      const changed = next.filter(([, tags]) => tags[tag])
      if (!changed.length) return
      const result = await writeTags(Object.fromEntries(changed))
      if (result.error) throw result
    },
  )

/** Writes tags of a device without reading them first. */
export const putTags = ({ deviceid }: Pick<Tagged, 'deviceid'>, tags: Entries<unknown>): Promise<Result> =>
  writeTags({ [deviceid]: tags })
