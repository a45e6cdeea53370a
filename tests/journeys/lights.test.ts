import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { useSimulator } from './phone'

const simulator = useSimulator()
const find = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)!
const paramsOf = (name: string) => find(name).itemData['params']

async function openLamp(phone: Page, name: string): Promise<void> {
  const card = phone.getByRole('button', { name: `${name}, details` })
  await phone.getByRole('tab', { name: 'Kitchen' }).waitFor()
  await phone.getByRole('button', { name: 'More' }).click()
  await phone.getByRole('menuitem', { name: 'Search' }).click()
  await phone.getByRole('textbox').fill(name)
  await card.click()
  await phone.getByRole('heading', { name }).waitFor()
}
/** Leads a finger over a control, by parts of its width and height. */
async function drag(phone: Page, control: Locator, places: readonly (readonly [x: number, y: number])[]) {
  const [first] = places
  const { width, height } = (await control.boundingBox())!
  await control.hover({ position: { x: first![0] * width, y: first![1] * height } }) // once its page has come to rest
  const { x, y } = (await control.boundingBox())!
  const points = places.map(([across, down]) => [x + across * width, y + down * height] as const)
  await phone.mouse.move(...points[0]!)
  await phone.mouse.down()
  for (const point of points.slice(1)) await phone.mouse.move(...point, { steps: 8 })
  await phone.mouse.up()
}

test('the reading lamp follows the finger, the panel and its plug', async () => {
  const phone = await simulator.openHome()
  await openLamp(phone, 'Reading lamp')
  const slider = phone.getByRole('slider', { name: 'Brightness' })
  await drag(phone, slider, [[0.15 + (0.85 * 49) / 99, 0.5]]) // prettier-ignore
  await phone.getByText('50%').waitFor()
  await expect.poll(() => paramsOf('Reading lamp').channel0).toBe('140')

  simulator.world.report(find('Reading lamp'), { channel0: '300' })
  await phone.getByText('100%').waitFor()
  simulator.world.setOnline(find('Reading lamp'), false)
  await phone.getByText('This device is offline').waitFor()
  simulator.world.setOnline(find('Reading lamp'), true)
  await slider.waitFor()
})

test('the bed lamp takes colours, whites and scenes, and gives back what it refuses', async () => {
  const phone = await simulator.openHome()
  await openLamp(phone, 'Bed lamp')
  const slider = phone.getByRole('slider', { name: 'Brightness' })
  await phone.getByText('60%').waitFor()
  find('Bed lamp').fault = 'refuse'
  await drag(phone, slider, [[0.6, 0.5], [0.95, 0.5]]) // prettier-ignore
  await phone.getByText(/Bed lamp couldn.t do that/).waitFor()
  await phone.getByText('60%').waitFor()
  find('Bed lamp').fault = undefined

  const commands: object[] = []
  const stop = simulator.world.listen((event, { thing, params, userAgent }) => {
    if (event === 'change' && thing === find('Bed lamp') && userAgent === 'app') commands.push(params)
  })
  await phone.getByRole('button', { name: 'Colour' }).click()
  const wheel = phone.getByRole('slider', { name: 'Colour wheel' })
  await wheel.waitFor()
  await drag(phone, wheel, [[0.5, 0.06], [0.9, 0.4], [0.94, 0.5]]) // prettier-ignore
  await expect.poll(() => commands.length).toBe(2)
  expect(commands[1]).toMatchObject({ light_type: 1, colorR: expect.any(Number) })
  stop()

  await phone.getByRole('button', { name: 'Scenes' }).click()
  await phone.getByRole('radio', { name: 'Party' }).click()
  await expect.poll(() => paramsOf('Bed lamp')).toMatchObject({ light_type: 3, mode: 8 })
  await phone.getByRole('radio', { name: 'Party' }).waitFor({ state: 'detached' })
  await phone.getByText('Party').waitFor()
  await phone.getByRole('switch', { name: 'Bed lamp' }).click()
  await phone.getByText('Off', { exact: true }).waitFor()
  expect(await phone.getByRole('toolbar').getByRole('button').count()).toBe(2)
})

test('the attic lamp shines in every way that it can', async () => {
  const phone = await simulator.openHome()
  await openLamp(phone, 'Attic lamp')
  await drag(phone, phone.getByRole('slider', { name: 'Colours' }), [[0.3, 0.2], [0.36, 0.06]]) // prettier-ignore
  await expect.poll(() => paramsOf('Attic lamp').hue).toBeGreaterThan(100)
  expect(paramsOf('Attic lamp').hue).toBeLessThan(150)

  await phone.getByRole('button', { name: 'Keep this light' }).click()
  await expect.poll(() => find('Attic lamp').itemData['tags'].shortcut_rgb).toHaveLength(1)

  await phone.getByRole('radio', { name: 'Light, White' }).click() // shows the white's own brightness, and sends nothing
  await phone.getByRole('radio', { name: 'Light, White', checked: true }).waitFor()
  await phone.getByRole('slider', { name: 'Brightness' }).press('PageUp')
  await expect.poll(() => paramsOf('Attic lamp')).toMatchObject({ colorMode: 'cct', cctBrightness: 90 })
  await phone.getByRole('button', { name: 'Scenes' }).click()
  await phone.getByRole('radio', { name: 'Reading' }).click()
  await expect.poll(() => paramsOf('Attic lamp')).toMatchObject({ ltype: 'read', read: { br: 50, ct: 0 } })
})
