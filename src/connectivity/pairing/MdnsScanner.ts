import { observableRef, runInAction } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { MdnsModule, type MdnsRecord } from '../../native/discovery'
import { onNativeEvent } from '../../native/events'

const defaultTypes = ['_http._tcp.local.']

/** Searches the home's network for new hubs. The user's own devices are found by `MdnsService`. */
class Scanner {
  /** By name. */
  @observableRef accessor services: Readonly<Record<string, MdnsRecord>> = {}
  private stops: (() => void)[] = []
  private repetition?: ReturnType<typeof setInterval>

  private update(change: Record<string, MdnsRecord | undefined>): void {
    const entries = Object.entries({ ...this.services, ...change }).filter(([, record]) => record)
    runInAction(() => (this.services = Object.fromEntries(entries) as Record<string, MdnsRecord>))
  }
  startScan(types?: string[]): void {
    this.clearEmitterListener()
    this.stops = [
      onNativeEvent('MdnsFound', ({ name }) => LogUtil.info('MdnsScanner ', 'found ', name)),
      onNativeEvent('MdnsResolved', (record) => this.update({ [record.name]: record })),
      onNativeEvent('MdnsRemove', ({ name }) => this.update({ [name]: undefined })),
    ]
    this.scan(types)
  }
  scan(types = defaultTypes): void {
    MdnsModule.scan(types)
  }
  stop(types = defaultTypes): void {
    this.clearServices()
    MdnsModule.stop(types)
  }
  getServices = (): Readonly<Record<string, MdnsRecord>> => this.services
  clearServices(): void {
    runInAction(() => (this.services = {}))
  }
  clearEmitterListener(): void {
    for (const stop of this.stops.splice(0)) stop()
  }
  /** Repeats the search regularly, for the first time after one period. */
  beginInterval(types: string[], period: number): void {
    this.repetition ??= setInterval(() => this.scan(types), period)
  }
  stopInterval(types: string[]): void {
    this.stop(types)
    clearInterval(this.repetition)
    this.repetition = undefined
  }
}
export const MdnsScanner = new Scanner()
