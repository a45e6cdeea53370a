import type { Locator, Page } from 'playwright-core'

/** The app takes two presses of one button that come closer for one. */
const pause = 1200

declare global {
  interface Window {
    /** When each button was pressed last. */
    pressed?: WeakMap<EventTarget, number>
  }
}

/** In the page, before anything else: remembers each press. */
const remember = () => {
  const pressed = (window.pressed = new WeakMap<EventTarget, number>())
  const note = ({ target }: Event) =>
    pressed.set((target as Element).closest('[role="button"]') ?? document, Date.now())
  addEventListener('click', note, true)
}
const getRest = (element: Element, time: number): number => {
  const button = element.closest('[role="button"]')
  return Math.max((window.pressed?.get(button ?? element) ?? 0) + time - Date.now(), 0)
}

/** All phones share the driver's clicks: they are slowed once. */
let isSlow = false

/**
 * No person presses a button twice as fast as the browser's driver does on a quick machine. What steps with each press,
 * however fast, is pressed by `click({ clickCount })`.
 */
export async function pressLikePeople(page: Page): Promise<void> {
  await page.addInitScript(remember)
  if (isSlow) return
  isSlow = true
  const locator = Object.getPrototypeOf(page.locator('body')) as Locator
  const { click } = locator
  locator.click = async function (this: Locator, options) {
    const rest = options?.clickCount ? 0 : await this.evaluate(getRest, pause, { timeout: options?.timeout })
    if (rest) await new Promise((done) => setTimeout(done, rest))
    return click.call(this, options)
  }
}
