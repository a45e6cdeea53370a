import { navigationRef } from '../../core/navigation/navigation'

const getPage = (): string => (navigationRef.isReady() && navigationRef.getCurrentRoute()?.key) || ''
const isSeen = (element: Element): boolean => element.getClientRects().length > 0

/** Each tab has a bar of its own: the focus goes to the same entry there. */
function findTab(pressed: HTMLElement | undefined): HTMLElement | undefined {
  if (pressed?.role !== 'tab') return undefined
  const tabs = [...document.querySelectorAll<HTMLElement>('[role=tab][aria-selected=true]')]
  return tabs.find((tab) => isSeen(tab) && tab.ariaLabel === pressed.ariaLabel)
}

/** A browser drops the focus when its page goes out of sight: on the page that comes back it is where it was before. */
export function returnFocus(): () => void {
  const places = new Map<string, HTMLElement>()
  let last: HTMLElement | undefined
  const note = ({ target }: FocusEvent) => void places.set(getPage(), (last = target as HTMLElement))
  const restoreFocus = () => {
    for (const [page, place] of places) if (!place.isConnected) places.delete(page)
    const place = findTab(last) ?? places.get(getPage())
    const isLost = document.activeElement === document.body
    // a field would bring up the keyboard of a phone
    if (isLost && place && !place.matches('input, textarea')) place.focus({ preventScroll: true })
  }
  const onLost = ({ target }: FocusEvent) => queueMicrotask(() => void (isSeen(target as Element) || restoreFocus()))
  document.addEventListener('focusin', note)
  document.addEventListener('focusout', onLost)
  const stop = navigationRef.addListener('state', () => requestAnimationFrame(restoreFocus)) // once the next page is drawn
  return () => {
    document.removeEventListener('focusin', note)
    document.removeEventListener('focusout', onLost)
    stop()
  }
}
