import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { useSimulator } from './phone'

const simulator = useSimulator()
const findFan = () => simulator.world.things.find(({ itemData }) => itemData['name'] === 'Desk fan')!
const page = (phone: Page) => phone.frameLocator('iframe[title="Desk fan"]')
async function openFan(phone: Page): Promise<void> {
  await phone.getByText(/Steady|Breeze/).waitFor() // by then the app knows what it is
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

  await phone.getByRole('button', { name: 'Back' }).click()
  await phone.getByRole('button', { name: 'Big fan, details' }).waitFor()
})

test('a plug-in that is not what the cloud announced is never opened', async () => {
  for (const fault of ['digest', 'cut', 'path'] as const) {
    simulator.world.pluginFault = fault
    simulator.world.things.find(({ itemData }) => itemData['extra']?.uiid === 9101)!.itemData['name'] = 'Desk fan'
    const phone = await simulator.openHome()
    await openFan(phone)
    await phone.getByText('Please try again').waitFor()
    expect(await phone.locator('iframe').count()).toBe(0)
    simulator.forgetProblems()
  }
})
