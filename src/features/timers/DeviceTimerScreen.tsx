import { createTimerEditor } from './createTimerEditor'

/** The page that edits a clock timer or countdown. `TimerListScreen` opens it. */
export default createTimerEditor(true)
