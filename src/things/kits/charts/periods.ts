import type { TextKey } from '../../../core/texts/I18n'

export interface Column {
  /** What stands below it: a day, an hour, a month. */
  label: string
  value: number
}

/** What one chart shows, in the order of time. */
export interface Period {
  /** Between the arrows that lead to the ones beside it. */
  name: string
  columns: readonly Column[]
  /** All labels, when some of them have no column yet. */
  places?: readonly string[]
  /** Few columns, which are drawn broader. */
  isWide?: boolean
}

/** Days, months or years: what the user chooses in the menu. */
export interface PeriodKind<K extends string = string> {
  kind: K
  name: TextKey
  /** What its labels are: a time or a date. */
  label: TextKey
  /** Newest first. */
  periods: readonly Period[]
}
