import { createTimerEditor } from './createTimerEditor'

/** Edits a timer of `TimerListScreen`. */
export default createTimerEditor(true)
