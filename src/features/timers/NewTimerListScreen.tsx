import { createTimerList } from './createTimerList'
import { NewTimerListVariant } from './listedTimers'

/** A newer form of `TimerListScreen`, which no page opens. */
export default createTimerList(NewTimerListVariant)
