/** What the keyboard covers of the app: browsers make only the part smaller that can be seen. */
export function getKeyboardHeight(): number {
  const seen = globalThis.visualViewport
  return seen && seen.scale === 1 ? Math.max(0, window.innerHeight - seen.height) : 0
}
/** What opens by itself waits: its words would take the place of what somebody is writing. */
export const isTyping = (): boolean => Boolean(document.activeElement?.matches('input, textarea'))
