import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { type Changed, changeRecord } from './changeRecord'

interface Tagged {
  itemType: number
  deviceid: string
}

/**
 * Changes one tag of a device that holds entries of several users or channels. The caller shows the record that comes
 * back.
 */
export const changeTag = <T>(
  { itemType, deviceid }: Tagged,
  tag: string,
  change: (fresh: Record<string, T>) => Record<string, T> | undefined,
): Promise<Changed<Record<string, T>, unknown>> =>
  changeRecord({
    key: `${tag} of ${deviceid}`,
    async read() {
      const { thingList } = await ThingHttp.getSingleThing({ thingList: [{ itemType, id: deviceid }] })
      const [item] = thingList
      if (!item) throw { error: 405 } // no such device any more
      return structuredClone((item.itemData['tags']?.[tag] ?? {}) as Record<string, T>)
    },
    change,
    write: (next) => ThingHttp.saveBatchTags({ devices: [{ deviceid, tags: { [tag]: next } }] }),
  })
