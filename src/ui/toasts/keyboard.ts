/** What the keyboard covers of the app: nothing, it makes room for it by itself. */
export const getKeyboardHeight = (): number => 0
