import { navigationRef } from '../../core/navigation/navigation'

const getPage = (): string => (navigationRef.isReady() && navigationRef.getCurrentRoute()?.key) || ''
const isSeen = (element: Element): boolean => element.getClientRects().length > 0

/** Finds the pressed tab in the visible tab bar. Each tab of the app has a bar of its own. */
function findTab(pressed: HTMLElement | undefined): HTMLElement | undefined {
  if (pressed?.role !== 'tab') return undefined
  const tabs = [...document.querySelectorAll<HTMLElement>('[role=tab][aria-selected=true]')]
  return tabs.find((tab) => isSeen(tab) && tab.ariaLabel === pressed.ariaLabel)
}

/**
 * When a page is shown again, focuses the control that had the focus there before: browsers forget it. Returns how to
 * stop.
 */
export function returnFocus(): () => void {
  const places = new Map<string, HTMLElement>()
  let last: HTMLElement | undefined
  const rememberFocus = ({ target }: FocusEvent) => void places.set(getPage(), (last = target as HTMLElement))
  const restoreFocus = () => {
    for (const [page, place] of places) if (!place.isConnected) places.delete(page)
    const place = findTab(last) ?? places.get(getPage())
    const isLost = document.activeElement === document.body
    // a field would bring up the keyboard of a phone
    if (isLost && place && !place.matches('input, textarea')) place.focus({ preventScroll: true })
  }
  const onLost = ({ target }: FocusEvent) => queueMicrotask(() => void (isSeen(target as Element) || restoreFocus()))
  document.addEventListener('focusin', rememberFocus)
  document.addEventListener('focusout', onLost)
  const stop = navigationRef.addListener('state', () => requestAnimationFrame(restoreFocus)) // once the next page is rendered
  return () => {
    document.removeEventListener('focusin', rememberFocus)
    document.removeEventListener('focusout', onLost)
    stop()
  }
}
