import type { View } from 'react-native'

interface KeyEvent {
  key: string
  currentTarget: unknown
  preventDefault(): void
}

const findAll = (box: unknown, role: string) => [
  ...(box as HTMLElement).querySelectorAll<HTMLElement>(`[role=${role}]:not([aria-disabled=true])`),
]

/** Props for a menu or a tab bar, in which the arrow keys then move the focus. A tab opens when it gets the focus. */
export const arrowKeys = (role: 'menuitem' | 'tab') => ({
  onKeyDown(event: KeyEvent) {
    const entries = findAll(event.currentTarget, role)
    const at = entries.indexOf(document.activeElement as HTMLElement)
    const right = document.documentElement.dir === 'rtl' ? -1 : 1
    const [next, previous] = role === 'tab' ? ['ArrowRight', 'ArrowLeft'] : ['ArrowDown', 'ArrowUp']
    const places: Record<string, number> = {
      [next!]: at + (role === 'tab' ? right : 1),
      [previous!]: at - (role === 'tab' ? right : 1),
      Home: 0,
      End: entries.length - 1,
    }
    const place = places[event.key]
    const entry = place !== undefined && entries[(place + entries.length) % entries.length]
    if (!entry) return
    event.preventDefault()
    entry.focus()
    if (role === 'tab') entry.click()
  },
})

/** Focuses the first entry of a menu. */
export const focusFirst = (box: View | null, role: 'menuitem'): void => {
  if (box) findAll(box, role)[0]?.focus({ preventScroll: true })
}
