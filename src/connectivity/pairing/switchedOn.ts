import { DataStorageUtils } from '../../core/storage/DataStorageUtils'

/**
 * What pairings switch on, with all that is needed to switch it off. It is written down for as long as it is on: if the app
 * ends in the middle, the next start clears up. A new way of pairing adds its own here, and to the table in
 * `features/pairing/clearUp.ts`.
 */
export interface SwitchedOn {
  /** The app has brought the phone onto a device's network. */
  hotspot: true
  /** The phone sends out the home's password, for one device or for many. */
  call: true
  callToMany: true
  /** The phone looks for new devices over Bluetooth, or is linked to one. */
  bluetooth: true
  /** The phone plays the home's password to cameras, or has a partner's kit send it to them. */
  sound: true
  cameraSearch: true
  /** The same to an infrared blaster, by its kit. */
  blasterCall: true
}
type Kind = keyof SwitchedOn

const key = 'PAIR_SWITCHED_ON'
/** By this run of the app. */
const own = new Set<Kind>()
const change = (next: (all: Partial<SwitchedOn>) => Partial<SwitchedOn>) =>
  void DataStorageUtils.change<Partial<SwitchedOn>>(key, (all) => next(all ?? {})).catch(() => undefined)

export const switchedOn = {
  note<K extends Kind>(kind: K, detail: SwitchedOn[K]): void {
    own.add(kind)
    change((all) => ({ ...all, [kind]: detail }))
  },
  forget(kind: Kind): void {
    if (own.delete(kind)) change(({ [kind]: _, ...others }) => others)
  },
  hasLeft: async (): Promise<boolean> =>
    Object.keys((await DataStorageUtils.get<Partial<SwitchedOn>>(key)) ?? {}).length > 0,
  /** What an earlier run of the app has left on; it is told once. */
  async takeLeft(): Promise<Partial<SwitchedOn>> {
    const left: Partial<SwitchedOn> = {}
    await DataStorageUtils.change<Partial<SwitchedOn>>(key, (all) => {
      const entries = Object.entries(all ?? {}) as [Kind, true][]
      Object.assign(left, Object.fromEntries(entries.filter(([kind]) => !own.has(kind))))
      return Object.fromEntries(entries.filter(([kind]) => own.has(kind)))
    })
    return left
  },
}
