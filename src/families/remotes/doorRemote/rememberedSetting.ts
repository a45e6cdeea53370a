import { orNothing } from '../../../connectivity/http/failure'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { now } from '../../../core/util/now'
import { isRecord, toNumber, toRecord } from '../../../core/util/outside'
import { putTags } from '../../../things/changes/changeTag'
import { readItem } from '../../../things/changes/readItem'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'

/** A value, and when it was set. */
interface Remembered<T> {
  value: T
  timestamp?: number
}
const getTime = (record: unknown): number => toNumber(toRecord(record)['timestamp'])
const isNewer = (one: unknown, other: unknown): boolean => getTime(one) > getTime(other)

/**
 * A setting that the device can't report. This phone and the cloud remember what was set, and the newer value counts.
 * `key` is that under which the phone stores its copy.
 */
export function rememberedSetting<T>(thing: Thing, tag: string, key = `${tag}_${thing.deviceid}`) {
  const getThing = () => toCurrent(thing)
  const readTag = (): Remembered<T> | undefined => {
    const record: unknown = getThing().tags.raw[tag]
    return isRecord(record) ? (record as Remembered<T>) : undefined
  }
  const showRecord = (record: unknown) => getThing().updateTags({ [tag]: record })
  async function saveToCloud(record: Remembered<T>): Promise<void> {
    if (netWorkStore.network.isNetConnected) await orNothing(tag, putTags(getThing(), { [tag]: record }))
  }
  return {
    /** The setting's value, which observers can follow; undefined before it was set. */
    getKnown: (): T | undefined => readTag()?.value,
    set(value: T): void {
      const record = { value, timestamp: now() }
      showRecord(record)
      void DataStorageUtils.save(key, record)
      void saveToCloud(record)
    },
    /** Takes over what another phone has set later, or uploads what this phone has set while it was offline. */
    async refresh(): Promise<void> {
      const stored = await DataStorageUtils.get<Remembered<T>>(key)
      if (isNewer(stored, readTag())) showRecord(stored)
      const item = netWorkStore.network.isNetConnected && (await orNothing(tag, readItem(thing, `tags.${tag}`)))
      if (!item) return
      const cloud: unknown = item['tags'][tag]
      const own = readTag() // the user may have set it meanwhile
      if (own && isNewer(own, cloud)) await saveToCloud(own)
      else if (cloud) {
        showRecord(cloud)
        await DataStorageUtils.save(key, cloud)
      }
    },
  }
}
