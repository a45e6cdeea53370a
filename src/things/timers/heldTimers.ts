import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import type { TimerRecord } from './timerTypes'

const key = 'held_timers'
interface Held {
  records: TimerRecord[]
  since: number
}
/** A device that has answered nothing may still do what it was asked. */
const lateAnswer = 30_000

/**
 * Timers on their way from a device to the cloud's tag. If the second step fails, neither of the two has them: they are
 * held here, also over a restart, until one is seen to have them.
 */
class Store {
  private held: Record<string, Held> = {}

  get(deviceid: string): readonly TimerRecord[] {
    return this.held[deviceid]?.records ?? []
  }
  isRecent(deviceid: string): boolean {
    return Date.now() - (this.held[deviceid]?.since ?? 0) < lateAnswer
  }
  hold(deviceid: string, records: readonly TimerRecord[]): void {
    const ids = records.map(({ mId }) => mId)
    this.keep(deviceid, [...this.get(deviceid).filter(({ mId }) => !ids.includes(mId)), ...records], Date.now())
  }
  release(deviceid: string, isSafe: (record: TimerRecord) => boolean = () => true): void {
    this.keep(
      deviceid,
      this.get(deviceid).filter((record) => !isSafe(record)),
    )
  }
  private keep(deviceid: string, records: TimerRecord[], since = this.held[deviceid]?.since ?? 0): void {
    if (!records.length && !this.held[deviceid]) return
    const { [deviceid]: _, ...others } = this.held
    this.held = records.length ? { ...others, [deviceid]: { records, since } } : others
    void DataStorageUtils.save(key, this.held)
  }

  async load(): Promise<void> {
    this.held = { ...(await DataStorageUtils.get<Record<string, Held>>(key)), ...this.held }
  }
  clear(): Promise<void> {
    this.held = {}
    return DataStorageUtils.delete(key)
  }
}

export const heldTimers = new Store()
