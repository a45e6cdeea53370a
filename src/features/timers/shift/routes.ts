import type { ShiftItem, ShiftKind } from './ShiftItem'
import type { Span } from './span'

interface Chosen {
  timerType: ShiftKind
  /** The times that the user has ticked. */
  selectedTimers: readonly ShiftItem[]
}
declare module '../../../core/module' {
  interface Routes {
    /** Asks what to shift to other times: timers, starts of scenes, or their active hours. */
    TimerShiftKindScreen: undefined
    /** With a `span` the page offers to shift the weekly timers by it, after the clocks have changed. */
    TimerShiftSelectScreen: { timerType: ShiftKind; span?: Span }
    TimerShiftSpanScreen: Chosen
    /** Shifts the ticked times, one after the other, and shows whether it worked. */
    TimerShiftResultScreen: Chosen & Span & { isFromHome?: boolean }
  }
}
