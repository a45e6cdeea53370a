import type { WidgetKind as OwnProgram } from '../../features/widgets/core/kinds'
import type { WidgetTask } from '../widgets'

// Data that the simulated home screen, the app and the widgets' programs exchange. They are in the browser's storage; running
// programs notice changes by its `storage` event.

/** All kinds of widgets: `single` toggles one device and is served by the app; the others have programs of their own. */
export type WidgetKind = 'single' | OwnProgram

interface HostMemory {
  /** What the home screen draws in the widgets, by kind. */
  payloads: Partial<Record<WidgetKind, string>>
  /** The last widget that was set up: its id, or 0 if the user has cancelled. */
  finished: { kind: WidgetKind; value: string; time: number }
  /** The task for which a widget has started the app. */
  opening: WidgetTask
  /** The user doesn't allow apps to start in the background. */
  startsNothing: boolean
}

const getName = (key: keyof HostMemory): string => `phone.${key}`

/** Reads and writes the data that home screen, app and widgets exchange. */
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
