import { MainTypes } from '../centre/message'
import { createNotifyScreen } from './createNotifyScreen'

/** Lists the messages that are neither about devices nor about scenes, such as those about sharing. */
export default createNotifyScreen('MESSAGE_CENTER_SYSTEM_NOTIFY', MainTypes.SYSTEM)
