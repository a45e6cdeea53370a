import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import type { TimerRecord } from './timerTypes'

/** Where this phone has put a timer: on the device, in the cloud's tag for those that are off, or nowhere. */
export interface Wish {
  record: TimerRecord
  place: 'device' | 'tag' | 'nowhere'
}
interface Held {
  record: TimerRecord
  /** One that is "moving" leaves the device, and the tag hasn't confirmed it yet. */
  place: Wish['place'] | 'moving'
  since: number
  /** A reading has shown it where it belongs: whoever moves it from now on may know what they do. */
  isSeen?: boolean
  /** Seen to be undone, and not put right yet. */
  isUndone?: boolean
  /** What an older copy in the tag says, of one that is moving there. */
  older?: string
}
type Records = readonly TimerRecord[]
/** What stands in the two places. */
export interface Found {
  device: Records
  tag: Records
}

const key = 'moving_timers'
/** A device that has answered nothing may still do what it was asked. */
const lateAnswer = 30_000
/** For so long another phone's request, made from an older list, may come in behind. */
const lateList = 6_000
/** Nobody changes so soon what somebody else has just set. */
const quickest = 1_500

const find = (records: Records, { mId }: TimerRecord) => records.find((record) => record?.mId === mId)
const describe = (record?: TimerRecord): string | undefined =>
  record && JSON.stringify([record.mId, record.at, record['do'], record['startDo'], record['endDo']])
const describeOthers = (records: Records, { mId }: TimerRecord) =>
  records
    .filter((record) => record?.mId !== mId)
    .map(describe)
    .sort()
    .join()

const getAge = ({ since }: Held) => Date.now() - since
function isMissing({ record, older }: Held, { device, tag }: Found): boolean {
  const copy = describe(find(tag, record))
  return !find(device, record) && (!copy || (copy === older && copy !== describe(record)))
}
/** The places that don't have the timer as this phone has set it. A second copy of one that runs does no harm. */
function findWrong({ record, place }: Held, now: Found): (keyof Found)[] {
  const places: (keyof Found)[] = place === 'device' ? ['device'] : ['device', 'tag']
  return places.filter((one) => describe(find(now[one], record)) !== (place === one ? describe(record) : undefined))
}
/**
 * Where to put a timer that another phone has undone without meaning to. Who changes this very timer leaves all others as
 * they are, and has the last word; where others have changed with it, somebody has written a list that was read before
 * this phone's change.
 */
function findRightPlace(held: Held, before: Found, now: Found): Wish['place'] | undefined {
  const { record, place } = held
  if (place === 'moving') return isMissing(held, now) ? 'tag' : undefined
  const wrong = findWrong(held, now)
  if (!wrong.length || getAge(held) > lateAnswer) return undefined
  if (held.isUndone) return place
  const isOldList = (one: keyof Found) => describeOthers(before[one], record) !== describeOthers(now[one], record)
  if (!held.isSeen || place === 'nowhere') return wrong.some(isOldList) ? place : undefined
  // Others have changed with it, sooner than anybody could have seen it: the request was only slower than the reading.
  if (getAge(held) < quickest && wrong.some(isOldList)) return place
  // A slow request has made it vanish: it comes back as one that is off, which does no harm.
  const isOld = getAge(held) < quickest || (getAge(held) < lateList && (isOldList('device') || isOldList('tag')))
  return isMissing(held, now) && isOld ? 'tag' : undefined
}
function isOpen(held: Held, now: Found): boolean {
  if (held.place === 'moving') return Boolean(find(now.device, held.record)) && getAge(held) < lateAnswer
  return !findWrong(held, now).length && getAge(held) < lateList
}

/**
 * Timers that this phone has set, until a later reading has shown that they stay so. Those on their way from the device to
 * the tag are in neither of the two for a moment: they are held over a restart too.
 */
class Store {
  private held: Record<string, readonly Held[]> = {}

  get(deviceid: string): readonly Held[] {
    return this.held[deviceid] ?? []
  }
  hold(deviceid: string, records: Records, place: Held['place'], tag: Records = []): void {
    const since = Date.now()
    const held = records.map((record) => ({ record, place, since, older: describe(find(tag, record)) }))
    this.keep(deviceid, [...this.without(deviceid, records), ...held])
  }
  findMoving(deviceid: string): TimerRecord[] {
    return this.get(deviceid)
      .filter(isMoving)
      .map(({ record }) => record)
  }
  release(deviceid: string, records: Records): void {
    this.keep(deviceid, this.without(deviceid, records))
  }
  private without(deviceid: string, records: Records): Held[] {
    return this.get(deviceid).filter(({ record }) => !find(records, record))
  }

  /** Compares a reading with what was known before. Answers what another phone has undone without meaning to. */
  check(deviceid: string, before: Found, now: Found): Wish[] {
    const wishes: Wish[] = []
    const next = this.get(deviceid).flatMap((held): Held[] => {
      const place = findRightPlace(held, before, now)
      if (!place) return isOpen(held, now) ? [{ ...held, isUndone: false, isSeen: true }] : []
      wishes.push({ record: held.record, place })
      return [held.place === 'moving' ? held : { ...held, place, isUndone: true }]
    })
    this.keep(deviceid, next)
    return wishes
  }

  private keep(deviceid: string, next: readonly Held[]): void {
    const old = this.get(deviceid)
    if (!next.length && !old.length) return
    const { [deviceid]: _, ...others } = this.held
    this.held = next.length ? { ...others, [deviceid]: next } : others
    if (![...old, ...next].some(isMoving)) return
    const moving = next.filter(isMoving)
    void DataStorageUtils.update(key, { [deviceid]: moving.length ? moving : undefined })
  }
  async load(): Promise<void> {
    this.held = { ...(await DataStorageUtils.get<Record<string, Held[]>>(key)), ...this.held }
  }
  clear(): Promise<void> {
    this.held = {}
    return DataStorageUtils.delete(key)
  }
}
const isMoving = ({ place }: Held) => place === 'moving'

export const heldTimers = new Store()
