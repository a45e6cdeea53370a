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
    /** Asks what to shift to other times: timers, starts of scenes, or their active hours. */
    TimerShiftKindScreen: undefined
    /**
     * Lists the times of this kind, so that the user ticks those to shift. With a `span` it offers to shift the weekly
     * timers by it, after the clocks have changed.
     */
    TimerShiftSelectScreen: { timerType: ShiftKind; span?: Span }
    /** Asks by how much to shift the ticked times, and in which direction. */
    TimerShiftSpanScreen: Chosen
    /** Shifts the ticked times, one after the other, and shows whether it worked. */
    TimerShiftResultScreen: Chosen & Span & { isFromHome?: boolean }
  }
}
