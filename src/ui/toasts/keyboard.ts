import { Keyboard } from 'react-native'

/** What the keyboard covers of the app: nothing, it makes room for it by itself. */
export const getKeyboardHeight = (): number => 0

/** Runs this at once, or when the keyboard has closed: a dialog would interrupt the typing. */
export function afterTyping(work: () => void): void {
  if (!Keyboard.isVisible()) return work()
  const listener = Keyboard.addListener('keyboardDidHide', () => {
    listener.remove()
    work()
  })
}
