import { observableRef, runInAction } from 'mobx'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import type { Params } from '../../../things/templates/template'
import type { Rgb } from '../../../ui/colour/colour'

/** The last commands from this phone to a lamp that never answers. */
export interface Last {
  /** Percent. */
  bright: number
  /** The brightness of the colour, on lamps that have a separate one. */
  colorBright: number
  /** White from cold (0) to warm. */
  colorTemp: number
  color: Rgb
  /** The colour that the user has chosen, on lamps that only get its full form. */
  boxColor: Rgb
  /** The kind of light that was set last. */
  shining: 'white' | 'color'
  /** The started mode, or on lamps with numbered presets the started preset. */
  mode: string
  scene: number
  /** The colours that a plant light mixes, such as "blue_red", and how many of its channels are on, such as "two". */
  colors: string
  channels: string
  /** For how many seconds the lamp fades in and out. */
  slowStartTime: number
  slowCloseTime: number
  /** What the lamp does when its power returns; for "diy" with the light in `startupDiy`. */
  startup: string
  startupDiy: Params
}

/** The last values that this phone has sent to a lamp. They are stored, and loaded when `values` is first read. */
export class LastValues<L extends object = Last> {
  @observableRef private accessor held: Partial<L> = {}
  private reading?: Promise<void>
  /** The values that each advertisement sets, by its data. */
  private readonly frames = new WeakMap<object, Partial<L>>()

  constructor(private readonly key: string) {}

  get values(): Partial<L> {
    void this.load()
    return this.held
  }
  /** Loads the stored values once. Values that were set meanwhile are newer and stay. */
  load(): Promise<void> {
    return (this.reading ??= this.read().then((stored) =>
      runInAction(() => void (this.held = { ...stored, ...this.held })),
    ))
  }
  /** Applies a change at once, and stores it. */
  save(change: Partial<L>): void {
    if (!Object.keys(change).length) return
    runInAction(() => (this.held = { ...this.held, ...change }))
    void this.write(change)
  }
  /** Remembers which values an advertisement (`frame`) sets. They are stored once it has been sent. */
  attach(change: Partial<L>, frame: Params): Params {
    const data: object = frame['advertiseData']
    this.frames.set(data, { ...this.frames.get(data), ...change })
    return frame
  }
  /** Stores the values of an advertisement that has been sent. */
  markSent(frame: Params): void {
    this.save(this.frames.get(frame['advertiseData']) ?? {})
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
/** The last values of a device. They are kept here, because each load of the home makes a new state object. */
export function getLastValues(deviceid: string): LastValues {
  const values = known.get(deviceid) ?? new LastValues(prefix + deviceid)
  known.set(deviceid, values)
  return values
}
