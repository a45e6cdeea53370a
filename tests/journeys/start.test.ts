/*
 * Drives the app's first page in a simulated phone through its visible headings, buttons and text.
 * It covers the introduction in three languages, the dark colours, and a home that must open
 * although the storage or the network lets it down. The tests share one simulator. Those that
 * break something first open a working home, then break it and reload, since the trouble must meet
 * the app while it starts.
 */
import { expect, test } from 'vitest'
import { openHome } from './atHome'
import { readStorage, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })

test('the introduction is shown in each language, and “Next” leads through its pages', async () => {
  // The order counts: the phone starts in Chinese, so that entry needs no navigation, and English
  // comes last because the pages after the loop are looked up by their English titles.
  const titles = { 'zh-Hans': '整个家', ar: 'منزلك كله', en: 'Your whole home' }
  const page = await simulator.openPhone({ language: 'zh-Hans' })
  for (const [language, title] of Object.entries(titles)) {
    if (language !== 'zh-Hans') await page.goto(`${simulator.url}/app?lang=${language}`) // the phone has changed it
    await page.getByRole('heading', { name: title }).waitFor()
    await expect.poll(() => page.locator('html').getAttribute('dir')).toBe(language === 'ar' ? 'rtl' : 'ltr')
  }
  for (const title of ['One tap, many things', 'On time, every time', 'Better together']) {
    await page.getByRole('button', { name: 'Next' }).click()
    await page.getByRole('heading', { name: title }).waitFor()
  }
  await page.getByRole('button', { name: 'Get started' }).waitFor()
})

test('a dark phone has a dark app', async () => {
  const page = await simulator.openPhone({ scheme: 'dark', os: 'ios' })
  await page.getByRole('heading', { name: 'Your whole home' }).waitFor()
  await expect.poll(() => page.locator('html').evaluate((root) => getComputedStyle(root).colorScheme)).toBe('dark')
})

test('the home opens even if the phone’s storage is full or the cloud doesn’t answer', async () => {
  const phone = await openHome(simulator)
  await phone.getByText('Desk lamp').waitFor()
  await expect.poll(() => readStorage(phone)).toContain('Desk lamp') // it is kept a moment after it shows
  // An init script runs before the page's own scripts on the next load, so the reload below starts
  // with a storage that refuses to write but can still be read.
  const fullPhone = await phone.addInitScript(() => {
    IDBObjectStore.prototype.put = () => {
      throw new DOMException('full', 'QuotaExceededError')
    }
  })
  await phone.route('**/region/**', () => undefined) // neither answered nor refused
  await phone.reload()
  await phone.getByText('Desk lamp').waitFor({ timeout: 8000 }) // before any request could have timed out
  await fullPhone.dispose()
  simulator.forgetProblems()
})

test('if the app’s scripts can’t be loaded, the page says so and offers to try again', async () => {
  const phone = await openHome(simulator)
  const refuseFile = (file: string) => phone.route(file, (route) => route.abort())
  for (const file of ['**/assets/index-*.js', '**/assets/start-*.js']) {
    await refuseFile(file)
    await phone.reload()
    await phone.getByRole('heading', { name: 'Couldn’t load this page' }).waitFor()
    // The file must be reachable again before “Try again” is pressed, or the second attempt would
    // fail like the first.
    await phone.unroute(file)
    await phone.getByRole('button', { name: 'Try again' }).click()
    await phone.getByText('Desk lamp').waitFor()
  }
  simulator.forgetProblems()
})
