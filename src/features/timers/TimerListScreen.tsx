import { createTimerList } from './createTimerList'
import { TimerListVariant } from './listedTimers'

/** Lists a device's clock timers or countdowns. All pages of devices open this list. */
export default createTimerList(TimerListVariant)
