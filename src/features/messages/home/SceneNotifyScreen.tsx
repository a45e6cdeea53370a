/*
 * Makes the page that lists the messages about scenes.
 */
import { MainTypes } from '../centre/message'
import { createNotifyScreen } from './createNotifyScreen'

export default createNotifyScreen('MESSAGE_CENTER_SCENE_NOTIFY', MainTypes.SCENE)
