import type { ShiftItem, ShiftKind } from './ShiftItem'
import type { Span } from './span'

/** What the user has chosen on the pages before. */
interface Chosen {
  timerType: ShiftKind
  /** The times that the user has ticked. */
  selectedTimers: readonly ShiftItem[]
}
declare module '../../../core/module' {
  interface Routes {
    TimerShiftKindScreen: undefined
    /** With a `span` the page offers to shift the weekly timers by it, after the clocks have changed. */
    TimerShiftSelectScreen: { timerType: ShiftKind; span?: Span }
    TimerShiftSpanScreen: Chosen
    TimerShiftResultScreen: Chosen & Span & { isFromHome?: boolean }
  }
}
