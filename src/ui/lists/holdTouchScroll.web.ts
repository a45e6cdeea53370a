/** A browser would take the touch for scrolling, and end it for us, unless its first moves are refused. */
export function holdTouchScroll(view: unknown, holds: () => boolean): () => void {
  const node = view as HTMLElement
  const refuse = (event: TouchEvent) => {
    if (holds() && event.cancelable) event.preventDefault()
  }
  node.addEventListener('touchmove', refuse, { passive: false })
  return () => node.removeEventListener('touchmove', refuse)
}
