import type { ShiftItem, ShiftKind } from './ShiftItem'
import type { Span } from './span'

interface Chosen {
  timerType: ShiftKind
  /** The ticked ones. */
  selectedTimers: readonly ShiftItem[]
}
declare module '../../../core/module' {
  interface Routes {
    TimerShiftKindScreen: undefined
    /** With a span the page offers the weekly timers, to undo what the change of the clocks has done to them. */
    TimerShiftSelectScreen: { timerType: ShiftKind; span?: Span }
    TimerShiftSpanScreen: Chosen
    TimerShiftResultScreen: Chosen & Span & { isFromHome?: boolean }
  }
}
