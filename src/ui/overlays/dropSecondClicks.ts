import { isSecondHalf } from './doubleTap'

/** The browser counts the clicks of a double click itself; those of keys and screen readers it doesn't. */
const drop = (event: MouseEvent): void => {
  if (isSecondHalf(event) && event.detail > 1) event.stopPropagation()
}

export function dropSecondClicks(): () => void {
  document.addEventListener('click', drop, true)
  return () => document.removeEventListener('click', drop, true)
}
