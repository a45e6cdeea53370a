import { CommonUtils } from '../core/util/CommonUtils'
import { ThingsStore } from '../things/model/ThingsStore'
import { toast } from '../ui/toasts/ToastUtil'

interface EarlyPress {
  x: number
  y: number
  at: number
}
declare global {
  /** What has been pressed in the picture of the home, where and when. */
  var earlyPresses: Map<Element, EarlyPress> | undefined
}

/** Who has waited longer no longer reckons with it. */
const longestHold = 5000
/** One drawing, and some. */
const shortPause = 100

/** A tab's label also says what is new there. */
const getName = ({ role, ariaLabel, textContent }: Element) =>
  role === 'tab' ? textContent : (ariaLabel ?? textContent)

/** What stands in the app where something of the picture was pressed. */
function findPressed(pressed: Element, x: number, y: number): HTMLElement | undefined {
  const getDistance = (element: Element) => {
    const { left, top, width, height } = element.getBoundingClientRect()
    return Math.hypot(left + width / 2 - x, top + height / 2 - y)
  }
  return [...document.querySelectorAll<HTMLElement>(`#root [role="${pressed.role}"]`)]
    .filter((one) => getName(one) === getName(pressed))
    .toSorted((one, other) => getDistance(one) - getDistance(other))[0]
}

/**
 * The cards may come a moment after their page, and at first as they were when the list was last read, or off as long as no
 * way leads to their device. Only the cloud's list tells that something is gone; what stays another way than it was in the
 * picture already is as it was meant to be.
 */
async function repeatPress(pressed: Element, { x, y, at }: EarlyPress): Promise<void> {
  let found: HTMLElement | undefined
  for (let isLast = false; performance.now() - at < longestHold; await CommonUtils.sleep(shortPause)) {
    found = findPressed(pressed, x, y)
    if (found && found.ariaChecked === pressed.ariaChecked) return found.click()
    if (!found && isLast) break
    isLast = ThingsStore.isWhole && !ThingsStore.isKept
  }
  if (!found) toast('OPERATE_FAIL')
}

/** Now that there is more than a picture. */
export function repeatPresses(): void {
  for (const [pressed, press] of globalThis.earlyPresses ?? []) void repeatPress(pressed, press)
  globalThis.earlyPresses = undefined
}
