/** Height of the app's part that the keyboard covers. Browsers only make the visible part of the page smaller. */
export function getKeyboardHeight(): number {
  const seen = globalThis.visualViewport
  return seen && seen.scale === 1 ? Math.max(0, window.innerHeight - seen.height) : 0
}
const isTyping = (): boolean => Boolean(document.activeElement?.matches('input, textarea'))

/** Runs `work` at once, or when the user has left the text field: for dialogs, which would interrupt the typing. */
export function afterTyping(work: () => void): void {
  // while the user goes from one field to the next, none has the focus for a moment
  if (isTyping()) document.addEventListener('focusout', () => setTimeout(() => afterTyping(work), 0), { once: true })
  else work()
}
