import { createTimerEditor } from './createTimerEditor'
import { ActionAndChannel } from './TimerActions'

/** Edits a timer of `TimerListScreen`. */
export default createTimerEditor(true, ActionAndChannel)
