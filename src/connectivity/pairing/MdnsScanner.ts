import { observableRef, runInAction } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { MdnsModule, type MdnsRecord } from '../../native/discovery'
import { onNativeEvent } from '../../native/events'

const defaultTypes = ['_http._tcp.local.']

/** Searches the home's network for new hubs. The user's own devices are found by `MdnsService`. */
class Scanner {
  /** The services found by now, by name. */
  @observableRef accessor services: Readonly<Record<string, MdnsRecord>> = {}
  /** Functions that remove the listeners. */
  private stops: (() => void)[] = []
  private repetition?: ReturnType<typeof setInterval>

  /** Adds services, and removes those whose record is undefined. */
  private updateServices(change: Record<string, MdnsRecord | undefined>): void {
    const entries = Object.entries({ ...this.services, ...change }).filter(([, record]) => record)
    runInAction(() => (this.services = Object.fromEntries(entries) as Record<string, MdnsRecord>))
  }
  /** Begins to listen for found services, and searches. */
  startScan(types?: string[]): void {
    this.clearEmitterListener()
    this.stops = [
      onNativeEvent('MdnsFound', ({ name }) => LogUtil.info('MdnsScanner ', 'found ', name)),
      onNativeEvent('MdnsResolved', (record) => this.updateServices({ [record.name]: record })),
      onNativeEvent('MdnsRemove', ({ name }) => this.updateServices({ [name]: undefined })),
    ]
    this.scan(types)
  }
  /** Searches once more. Needs the listeners of `startScan`. */
  scan(types = defaultTypes): void {
    MdnsModule.scan(types)
  }
  /** Ends the search, and forgets what was found. */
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
  /** Ends the repeated search, and forgets what was found. */
  stopInterval(types: string[]): void {
    this.stop(types)
    clearInterval(this.repetition)
    this.repetition = undefined
  }
}
export const MdnsScanner = new Scanner()
