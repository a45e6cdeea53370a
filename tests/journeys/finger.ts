import type { Locator, Page } from 'playwright-core'

/** Two presses of a button within so many ms count as one in the app. */
const pause = 1200

declare global {
  interface Window {
    /** When each button was pressed last. */
    pressed?: WeakMap<EventTarget, number>
  }
}

/** Runs in the page before the app: notes the time of each press. */
const notePresses = () => {
  const pressed = (window.pressed = new WeakMap<EventTarget, number>())
  const note = ({ target }: Event) =>
    pressed.set((target as Element).closest('[role="button"]') ?? document, Date.now())
  addEventListener('click', note, true)
}
/** Runs in the page: waits until the button takes another press. The page's own timers are as late as the button's. */
const waitForButton = async (element: Element, time: number): Promise<void> => {
  const button = element.closest('[role="button"]')
  const left = (window.pressed?.get(button ?? element) ?? 0) + time - Date.now()
  if (left > 0) await new Promise((done) => setTimeout(done, left))
}

/** Marks that clicks are slowed already, as all phones of a worker share them. */
const slowed = Symbol.for('orvane.slowed')

/**
 * Slows repeated clicks on a button down to a person's speed. For buttons that count quick presses, use
 * `click({ clickCount })`.
 */
export async function pressLikePeople(page: Page): Promise<void> {
  await page.addInitScript(notePresses)
  const locator = Object.getPrototypeOf(page.locator('body')) as Locator & { [slowed]?: true }
  if (locator[slowed]) return
  locator[slowed] = true
  const { click } = locator
  locator.click = async function (this: Locator, options) {
    if (!options?.clickCount) await this.evaluate(waitForButton, pause, { timeout: options?.timeout })
    return click.call(this, options)
  }
}
