import { Keyboard } from 'react-native'

/** Height of the app's part that the keyboard covers: none, as the app makes room for it. */
export const getKeyboardHeight = (): number => 0

/** Runs `work` at once, or when the keyboard has closed: for dialogs, which would interrupt the typing. */
export function afterTyping(work: () => void): void {
  if (!Keyboard.isVisible()) return work()
  const listener = Keyboard.addListener('keyboardDidHide', () => {
    listener.remove()
    work()
  })
}
