import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { useSimulator, scrollTo } from './phone'

const simulator = useSimulator()
const findFan = () => simulator.world.things.find(({ itemData }) => itemData['name'] === 'Desk fan')!
const page = (phone: Page) => {
  const frame = 'iframe[title="Desk fan"]'
  return phone.frameLocator(frame).frameLocator(frame)
}
/** Under its first name, whatever an earlier test has called it. */
async function openHomeWithFan(): Promise<Page> {
  simulator.world.things.find(({ itemData }) => itemData['extra']?.uiid === 9101)!.itemData['name'] = 'Desk fan'
  return simulator.openHome()
}
async function openFan(phone: Page): Promise<void> {
  await scrollTo(phone, phone.getByText(/Steady|Breeze/)) // by then the app knows what it is
  await phone.getByRole('button', { name: 'Desk fan, details' }).click()
}

test('a device that the app has never heard of gets its page, and keeps the app informed', async () => {
  const phone = await simulator.openHome()
  await openFan(phone)
  const plugin = page(phone)
  await plugin.getByRole('button', { name: 'OFF' }).click()
  await plugin.getByRole('button', { name: 'ON' }).waitFor()
  expect(findFan().itemData['params'].switch).toBe(true)

  simulator.world.report(findFan(), { mode: 'breeze' })
  await plugin.locator('button[aria-pressed=true]', { hasText: 'Breeze' }).waitFor()

  await plugin.getByRole('button', { name: 'Add' }).click()
  await plugin.getByText('22:30').waitFor()

  await plugin.getByLabel('Name').fill('Big fan')
  await plugin.getByRole('button', { name: 'Save' }).click()
  await expect.poll(() => findFan()?.itemData['name'] ?? 'renamed').toBe('renamed')

  await plugin.getByRole('button', { name: 'Update to 3.10.0' }).click()
  await plugin.getByText('Updating').waitFor()
  simulator.world.clock.step(20_000)
  await plugin.getByText('Firmware 3.10.0').waitFor()

  // The key may find nobody left who could confirm it.
  void phone.keyboard.press('Escape').catch(() => undefined)
  await phone.getByRole('button', { name: 'Big fan, details' }).waitFor()
})

test('a plug-in can’t take what it is told to any other place', async () => {
  const asked: string[] = []
  const stranger = createServer(({ url }, response) => {
    asked.push(url!)
    response.end()
  })
  await new Promise<void>((done) => stranger.listen(0, '127.0.0.1', done))
  const { port } = stranger.address() as AddressInfo
  const phone = await openHomeWithFan()
  await openFan(phone)
  const plugin = page(phone)
  await plugin.getByRole('button', { name: 'Save' }).waitFor()
  await plugin
    .getByRole('button', { name: 'Save' })
    .evaluate((_, address) => void (location.href = address), `http://127.0.0.1:${port}/?token=secret`)
  await phone.waitForTimeout(1000)
  expect(asked).toEqual([])
  stranger.close()
  simulator.forgetProblems()
})

test('a plug-in that is not what the cloud announced is never opened', async () => {
  for (const fault of ['digest', 'cut', 'path'] as const) {
    simulator.world.pluginFault = fault
    const phone = await openHomeWithFan()
    await openFan(phone)
    await phone.getByText('Please try again').waitFor()
    expect(await phone.locator('iframe').count()).toBe(0)
    simulator.forgetProblems()
  }
})
