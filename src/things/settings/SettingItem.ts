import type { ComponentType } from 'react'
import type { Load, ScreenNavigation } from '../../core/module'
import type { TextKey } from '../../core/texts/I18n'
import type { Thing } from '../model/Thing'
import type { DeviceLabel } from './deviceRows'

export interface SettingRowProps {
  /** The label as a text. */
  name: string
  thing: Thing
  navigation: ScreenNavigation
}

/**
 * One row of a device's settings page. A module names its file of rows in its manifest:
 *
 *     adds: { settingRows: [() => import('./settings')] }
 *
 * and that file is a list, most of it data, for the usual forms are in `rows.tsx`:
 *
 *     export default [
 *       { section: 'device', label: 'CHILD_LOCK', when: hasChildLock, ...switches({ isOn, toParams }) },
 *       { section: 'device', label: 'INCHING_SETTING', when: hasInching, ...opens('InchingScreen') },
 *     ] satisfies SettingItem[]
 *
 * `switches` sends a param with a single value. If the param is a record, use `turnsPart` to switch one part of it, or
 * `opens` for a page that edits a draft of it: both read the record again before they write, as other phones may have
 * changed it.
 *
 * The page observes the thing: a row comes and goes by itself when what `when` reads changes.
 */
export type SettingItem = Place & {
  /** The page that the row opens. The row is hidden if that page doesn't exist. */
  route?: string
  /** Whether the device has this row. */
  when(thing: Thing): boolean
  /** Renders the row. It must be an observer; those of `rows.tsx` are. */
  Row: ComponentType<SettingRowProps>
}
type Place =
  /** `deviceRows.ts` has the row's place, and whether only the owner sees it. */
  | { section: 'device'; label: DeviceLabel }
  /** Rows are sorted by `at`. */
  | { section: 'basic' | 'shortCut' | 'info'; at: number; label: TextKey | ((thing: Thing) => TextKey) }

declare module '../../core/module' {
  interface Slots {
    /** Rows of the settings page, loaded when it opens. */
    settingRows: Load<readonly SettingItem[]>
  }
}
