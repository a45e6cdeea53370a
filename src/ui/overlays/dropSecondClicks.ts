import { isSecondHalf } from './doubleTap'

/** Stops a click that ends a double click. `detail` counts its clicks, and is 0 for keys and screen readers. */
const drop = (event: MouseEvent): void => {
  if (isSecondHalf(event) && event.detail > 1) event.stopPropagation()
}

/** Ignores the second click of a double click if the first has opened a page or dialog. Returns how to stop. */
export function dropSecondClicks(): () => void {
  document.addEventListener('click', drop, true)
  return () => document.removeEventListener('click', drop, true)
}
