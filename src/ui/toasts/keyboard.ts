import { Keyboard } from 'react-native'
import { phone } from '../../native/phone'

/** What the keyboard covers of the app; Android makes the app smaller instead. */
export const getKeyboardHeight = (): number => (phone.isIOS ? (Keyboard.metrics()?.height ?? 0) : 0)
