import { observableRef, runInAction } from 'mobx'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import type { Params } from '../../../things/templates/template'
import type { Rgb } from '../../../ui/colour/colour'

/** What a lamp that never answers was told last, by this phone. */
export interface Last {
  /** Percent. */
  bright: number
  /** Of lamps whose colour has a brightness of its own. */
  colorBright: number
  /** White from cold (0) to warm. */
  colorTemp: number
  color: Rgb
  /** The colour as it was set, where the lamp gets the full one. */
  boxColor: Rgb
  shining: 'white' | 'color'
  /** A mode or a preset that was started, and one of the choices of a plant light. */
  mode: string
  scene: number
  colors: string
  channels: string
  slowStartTime: number
  slowCloseTime: number
  startup: string
  startupDiy: Params
}

/** Of what was `kept` since `before` and still counts, how it was. */
function getLost<L extends object>(now: Partial<L>, before: Partial<L>, kept: Partial<L>): Partial<L> {
  const keys = Object.keys(kept) as (keyof L)[]
  const lost = keys.filter((key) => kept[key] !== before[key] && now[key] === kept[key])
  return Object.fromEntries(lost.map((key) => [key, before[key]])) as Partial<L>
}

/** Kept across restarts; read when somebody first asks. */
export class LastValues<L extends object = Last> {
  @observableRef private accessor held: Partial<L> = {}
  private reading?: Promise<void>
  /** What was so before each command that is still on its way, in their order. */
  private attempts: { before: Partial<L> }[] = []

  constructor(private readonly key: string) {}

  get values(): Partial<L> {
    void this.load()
    return this.held
  }
  /** What has been set meanwhile is newer than what was stored. */
  load(): Promise<void> {
    return (this.reading ??= this.read().then((stored) =>
      runInAction(() => void (this.held = { ...stored, ...this.held })),
    ))
  }
  keep(change: Partial<L>): void {
    if (Object.keys(change).length) this.put(change)
  }
  private put(change: Partial<L>): void {
    runInAction(() => (this.held = { ...this.held, ...change }))
    void this.write(change)
  }
  /** The lamp hasn't heard: takes back what has been kept since, but for what was set again after `kept`. */
  forget(before: Partial<L>, kept = this.held): void {
    this.keep(getLost(this.held, before, kept))
  }
  /** What `send` keeps before it waits for its end is forgotten when it fails. */
  async attempt(send: () => Promise<boolean>): Promise<boolean> {
    const own = { before: this.held }
    this.attempts.push(own)
    const sending = send()
    const kept = this.held
    const isSent = await sending
    const place = this.attempts.indexOf(own)
    const later = this.attempts.slice(place + 1)
    this.attempts.splice(place, 1)
    if (!isSent) {
      for (const one of later) one.before = { ...one.before, ...getLost(one.before, own.before, kept) } // it was never so
      this.forget(own.before, kept)
    }
    return isSent
  }
  protected async read(): Promise<Partial<L>> {
    return (await DataStorageUtils.get<Partial<L>>(this.key)) ?? {}
  }
  protected write(change: Partial<L>): Promise<unknown> {
    return DataStorageUtils.update(this.key, change)
  }
}

const prefix = 'called_light_'
const known = new Map<string, LastValues>()
/** They outlive the state object, of which each load of the home makes a new one. */
export function getLastValues(deviceid: string): LastValues {
  const values = known.get(deviceid) ?? new LastValues(prefix + deviceid)
  known.set(deviceid, values)
  return values
}
