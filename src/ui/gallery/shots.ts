import type { Routes } from '../../core/module'
import type { TextKey } from '../../core/texts/I18n'
import type { Thing } from '../../things/model/Thing'

/** Controls the app while `npm run shots` photographs its pages. */
export interface ShotPhone {
  open<R extends keyof Routes>(route: R, ...params: undefined extends Routes[R] ? [Routes[R]?] : [Routes[R]]): void
  /** Waits for a button with this name or text, and presses it. Texts may be named by their key. */
  press(name: TextKey | (string & {})): Promise<void>
  /** A thing of the demo home. */
  thing(name: string): Thing
}

/**
 * Default export of a `shots.ts` beside a `module.ts`: how to reach the pages that need more than their name. Pages
 * without params and the devices of the demo home are found without it.
 */
export type Shots = Record<string, (phone: ShotPhone) => unknown>
