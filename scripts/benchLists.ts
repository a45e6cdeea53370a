import type { Page } from 'playwright-core'

const opens = 'at most 300 ms'
const ticks = 'at most 100 ms'

/** Runs in the page: from the next touch to the first picture with such an element. */
const waitFor = (selector: string): Promise<number> =>
  new Promise((done) => {
    let touched = 0
    const touch = () => (touched ||= performance.now())
    document.addEventListener('pointerdown', touch, { capture: true, once: true })
    const observer = new MutationObserver(() => {
      if (!touched || !document.querySelector(selector)) return
      observer.disconnect()
      requestAnimationFrame(() => done(performance.now() - touched))
    })
    observer.observe(document, { childList: true, subtree: true, attributes: true })
  })

/** Pages that list or choose devices, in a large home of which something is on. */
export async function measureLists(page: Page, tell: (what: string, time: number, beside: string) => void) {
  const button = (name: string | RegExp) => page.getByRole('button', { name }).last()
  const leave = async () => {
    await button('Back').click()
    const isAsked = await page.getByRole('button', { name: 'Leave' }).isVisible()
    if (isAsked) await button('Leave').click()
    await page.waitForTimeout(500)
  }
  const measure = async (what: string, press: () => Promise<unknown>, selector: string, beside: string) => {
    const waiting = page.evaluate(waitFor, selector)
    await page.waitForTimeout(100) // the page is watching by then
    await press()
    tell(what, await waiting, beside)
    await page.waitForTimeout(500)
  }
  const box = '[role=checkbox]'
  const tick = (list: string, next: boolean) => {
    const press = () => page.getByRole('checkbox', { checked: !next }).last().click()
    return measure(`A tick in “${list}”`, press, `${box}[aria-checked=${next}]`, ticks)
  }

  await page.getByRole('tab', { name: 'Smart' }).click()
  await page.waitForTimeout(1000)
  await measure('“Still on”', () => button(/^Still on/).click(), '[aria-label="Turn all off"]', opens)
  await measure('“Devices on this list”', () => button('Devices on this list').click(), box, opens)
  await tick('Devices on this list', false)
  await leave()
  await leave()

  await button(/^Look like you’re home/).click()
  await button('OK').click()
  await button('Add a rule').click()
  await measure('The devices of a rule', () => button(/^Devices/).click(), box, opens)
  await tick('Devices', true)
  for (const _ of ['devices', 'rule', 'rules']) await leave()

  await page.getByRole('tab', { name: 'Me', exact: true }).click()
  await button('Sharing').click()
  await button('Device sharing').click()
  await page.waitForTimeout(2000) // all devices of the account are read
  await measure('“Share devices”', () => button('Share devices').click(), box, opens)
  await tick('Share devices', true)
  for (const _ of ['devices', 'shares', 'sharing']) await leave()
  await page.getByRole('tab', { name: 'Home' }).click()
}
