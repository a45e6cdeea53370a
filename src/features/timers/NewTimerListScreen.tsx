import { createTimerList } from './createTimerList'
import { NewTimerListVariant } from './listedTimers'

export default createTimerList(NewTimerListVariant)
