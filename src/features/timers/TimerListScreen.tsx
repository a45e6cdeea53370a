import { createTimerList } from './createTimerList'
import { TimerListVariant } from './listedTimers'

export default createTimerList(TimerListVariant)
