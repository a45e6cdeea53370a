import { TextInput } from 'react-native'

/** What the keyboard covers of the app: nothing, it makes room for it by itself. */
export const getKeyboardHeight = (): number => 0
/** What opens by itself waits: its words would take the place of what somebody is writing. */
export const isTyping = (): boolean => Boolean(TextInput.State.currentlyFocusedInput())
