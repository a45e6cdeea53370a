import { createTimerEditor } from './createTimerEditor'

/** Edits a timer of `NewTimerListScreen`. */
export default createTimerEditor(false)
