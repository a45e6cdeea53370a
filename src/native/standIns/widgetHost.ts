import type { WidgetKind as OwnProgram } from '../../features/widgets/core/kinds'
import type { WidgetTask } from '../widgets'

// What the phone's home screen and the app's programs leave for each other. It outlives them all, as on a phone; programs
// that are running hear of a change by the browser's `storage` event.

export type WidgetKind = 'single' | OwnProgram

interface HostMemory {
  /** What the host was last given to draw, by kind. */
  payloads: Partial<Record<WidgetKind, string>>
  /** How a configuration has ended: 0 given up, else the widget's id. */
  finished: { kind: WidgetKind; value: string; time: number }
  /** What a widget has started the app for. */
  opening: WidgetTask
  /** The user lets no app start by itself. */
  startsNothing: boolean
}

const getName = (key: keyof HostMemory): string => `phone.${key}`

export const hostMemory = {
  getName,
  get<K extends keyof HostMemory>(key: K): HostMemory[K] | undefined {
    const text = globalThis.localStorage?.getItem(getName(key))
    return text ? JSON.parse(text) : undefined
  },
  set<K extends keyof HostMemory>(key: K, value: HostMemory[K] | undefined): void {
    if (value === undefined) globalThis.localStorage?.removeItem(getName(key))
    else globalThis.localStorage?.setItem(getName(key), JSON.stringify(value))
  },
}
