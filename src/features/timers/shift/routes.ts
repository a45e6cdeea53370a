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
    TimerShiftSelectScreen: { timerType: ShiftKind }
    TimerShiftSpanScreen: Chosen
    TimerShiftResultScreen: Chosen & Span
  }
}
