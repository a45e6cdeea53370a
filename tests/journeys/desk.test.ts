import { expect, test } from 'vitest'
import { signIn, useSimulator } from './phone'

const simulator = useSimulator()

test('what the desk does to a device and to the phone shows at once, and stays', async () => {
  const desk = await simulator.openPhone()
  await desk.setViewportSize({ width: 1280, height: 920 }) // in a smaller phone, clicks of the test miss
  await desk.goto(simulator.url)
  const phone = desk.frameLocator('#phone')
  await signIn(phone)
  await phone.getByText('Desk lamp').waitFor()

  const lamp = simulator.world.things.find(({ itemData }) => itemData['name'] === 'Desk lamp')!
  const lampSwitch = desk.getByRole('checkbox', { name: 'Desk lamp' })
  await lampSwitch.click()
  await phone.getByRole('switch', { name: 'Desk lamp', checked: true }).click()
  await expect.poll(() => lampSwitch.isChecked()).toBe(false)
  expect(lamp.itemData['params'].switch).toBe('off')

  await desk.getByRole('button', { name: 'Dark' }).click()
  const getScheme = () => phone.locator('html').evaluate((root) => getComputedStyle(root).colorScheme)
  await expect.poll(getScheme).toBe('dark')

  await desk.getByRole('button', { name: '中文' }).click()
  await phone.getByRole('tab', { name: '场景' }).waitFor()
  await desk.reload()
  await phone.getByRole('tab', { name: '场景' }).waitFor()
  expect(await getScheme()).toBe('dark')
})
