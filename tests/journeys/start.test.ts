import { expect, test } from 'vitest'
import { longestStart, measureStart } from '../../scripts/measureStart'
import { openHome } from './atHome'
import { readStorage, settle, useSimulator } from './phone'

const simulator = useSimulator()

test('the first page opens in each language, and leads to the others', async () => {
  const titles = { en: 'Your whole home', 'zh-Hans': '整个家', ar: 'منزلك كله' }
  for (const [language, title] of Object.entries(titles)) {
    const page = await simulator.openPhone({ language })
    await page.getByRole('heading', { name: title }).waitFor()
    await expect.poll(() => page.locator('html').getAttribute('dir')).toBe(language === 'ar' ? 'rtl' : 'ltr')
  }
  const page = await simulator.openPhone()
  for (const title of ['One tap, many things', 'On time, every time', 'Better together']) {
    await page.getByRole('button', { name: 'Next' }).click()
    await page.getByRole('heading', { name: title }).waitFor()
  }
  await page.getByRole('button', { name: 'Get started' }).waitFor()
})

test('the first card needs little of the app', () => {
  const size = measureStart(process.env['BUILT']!)
  expect(size).toBeLessThan(longestStart)
})

test('a dark phone has a dark app', async () => {
  const page = await simulator.openPhone({ scheme: 'dark', os: 'ios' })
  await page.getByRole('heading', { name: 'Your whole home' }).waitFor()
  await expect.poll(() => page.locator('html').evaluate((root) => getComputedStyle(root).colorScheme)).toBe('dark')
})

test('a full phone and a silent cloud keep nobody from their home', async () => {
  const phone = await simulator.openHome()
  await phone.getByText('Desk lamp').waitFor()
  await expect.poll(() => readStorage(phone)).toContain('Desk lamp') // it is kept a moment after it shows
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

test('the home stands there as it was left before the app does, and a press on it counts', async () => {
  const phone = await openHome(simulator)
  const getSwitch = () => simulator.find('Desk lamp').itemData['params'].switch
  const first = getSwitch()
  const knob = phone.getByRole('switch', { name: 'Desk lamp' })
  await settle(phone)
  await knob.click() // the list that the next start finds is older than that
  await expect.poll(getSwitch).not.toBe(first)
  await settle(phone)
  const { x, y, width, height } = (await knob.boundingBox())!
  const place = [x + width / 2, y + height / 2] as const

  let goOn = () => {}
  const wait = new Promise<void>((done) => (goOn = done))
  await phone.route('**/assets/start-*.js', async (route) => {
    await wait
    await route.continue()
  })
  const isPicture = () => phone.evaluate(([x, y]) => document.elementFromPoint(x, y)?.ariaHidden === 'true', place)
  await phone.reload({ waitUntil: 'commit' })
  await expect.poll(isPicture).toBe(true)
  await phone.mouse.click(...place)
  goOn()
  await expect.poll(getSwitch).toBe(first)
  await expect.poll(isPicture).toBe(false)
})
