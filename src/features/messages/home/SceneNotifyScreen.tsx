import { MainTypes } from '../centre/message'
import { createNotifyScreen } from './createNotifyScreen'

/** Lists the messages about scenes that have run. */
export default createNotifyScreen('MESSAGE_CENTER_SCENE_NOTIFY', MainTypes.SCENE)
