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
/** By the page's own timers: those of a busy one are late, and the button's is among them. */
const rest = async (element: Element, time: number): Promise<void> => {
  const button = element.closest('[role="button"]')
  const left = (window.pressed?.get(button ?? element) ?? 0) + time - Date.now()
  if (left > 0) await new Promise((done) => setTimeout(done, left))
}

/** All phones of a worker share the driver's clicks: they are slowed once. */
const slowed = Symbol.for('orvane.slowed')

/**
 * No person presses a button twice as fast as the browser's driver does on a quick machine. What steps with each press,
 * however fast, is pressed by `click({ clickCount })`.
 */
export async function pressLikePeople(page: Page): Promise<void> {
  await page.addInitScript(remember)
  const locator = Object.getPrototypeOf(page.locator('body')) as Locator & { [slowed]?: true }
  if (locator[slowed]) return
  locator[slowed] = true
  const { click } = locator
  locator.click = async function (this: Locator, options) {
    if (!options?.clickCount) await this.evaluate(rest, pause, { timeout: options?.timeout })
    return click.call(this, options)
  }
}
