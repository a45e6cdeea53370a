import { navigationRef } from '../../core/navigation/navigation'

/** As soon as the next page is there, and once the last one has slid away with the focus on it. */
const moments = [50, 400]

const getPage = (): string => (navigationRef.isReady() && navigationRef.getCurrentRoute()?.key) || ''
const isSeen = (element: Element): boolean => element.getClientRects().length > 0

/** Each tab has a bar of its own: who has pressed an entry goes on from the same one there. */
function findTab(pressed: HTMLElement | undefined): HTMLElement | undefined {
  if (pressed?.role !== 'tab') return undefined
  const tabs = [...document.querySelectorAll<HTMLElement>('[role=tab][aria-selected=true]')]
  return tabs.find((tab) => isSeen(tab) && tab.ariaLabel === pressed.ariaLabel)
}

/** A browser forgets the keyboard's place with the page that goes out of sight: it is where it was when the user is back. */
export function returnFocus(): () => void {
  const places = new Map<string, HTMLElement>()
  let last: HTMLElement | undefined
  const note = ({ target }: FocusEvent) => void places.set(getPage(), (last = target as HTMLElement))
  const goOn = (pressed: HTMLElement | undefined) => {
    const place = findTab(pressed) ?? places.get(getPage())
    const isLost = document.activeElement === document.body
    // a field would bring up the keyboard of a phone
    if (isLost && place && !place.matches('input, textarea')) place.focus({ preventScroll: true })
  }
  const follow = () => {
    for (const [page, place] of places) if (!place.isConnected) places.delete(page)
    const pressed = last
    for (const moment of moments) setTimeout(() => goOn(pressed), moment)
  }
  document.addEventListener('focusin', note)
  const stop = navigationRef.addListener('state', follow)
  return () => {
    document.removeEventListener('focusin', note)
    stop()
  }
}
