/*
 * Operates the pages of many kinds of lamps and checks that page and simulated lamp agree, also
 * when a lamp refuses, is slow, goes offline or has unreadable values stored. Changes go both
 * ways: the tests drag, click and press keys on the page and read the result with `paramsOf`, or
 * they alter the lamp in the world and wait for the page to follow. Faults, delays and odd data
 * are set directly on the device objects. The lamps added before the first test are used by later
 * ones, so their names must stay the same in both places.
 */
import type { Locator, Page } from 'playwright-core'
import { beforeAll, expect, test } from 'vitest'
import { beginScene, findDevice, goBack, openHome, press, save } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
/** The params of a device in the simulated world. */
const paramsOf = (name: string) => find(name).itemData['params']

/** Adds lamps that aren't in the demo home. */
beforeAll(() => {
  // The lamps must join the home that the tests open, or the search wouldn't find them.
  const home = simulator.world.homes.find((one) => one.name === 'Maple Street')!
  const addLamp = (name: string, uiid: number, params?: object) =>
    simulator.world.addThing(home, { name, uiid, room: 'Living room', params })
  addLamp('Three whites', 45)
  addLamp('Five colours', 22, { state: 'on', zyx_mode: 2, channel0: '200', channel1: '0' })
  // Its scene has null in place of a colour. The last test opens this lamp to show that the page
  // copes with it.
  addLamp('Odd bulb', 104, { switch: 'on', ltype: 'partyRGB', partyRGB: { br: 50, rgb: null } })
})

async function openLamp(phone: Page, name: string): Promise<void> {
  // The tab appears once the home is loaded. This matters after a reload, too, when the search
  // would otherwise start on an empty page.
  await phone.getByRole('tab', { name: 'Kitchen' }).waitFor()
  await findDevice(phone, name)
}
/** Drags over a control. The places are parts of its width and height. */
async function drag(phone: Page, control: Locator, places: readonly (readonly [x: number, y: number])[]) {
  // Comes before measuring, since the box is read only once and must not move afterwards.
  await settle(phone)
  const { x, y, width, height } = (await control.boundingBox())!
  const points = places.map(([across, down]) => [x + across * width, y + down * height] as const)
  await phone.mouse.move(...points[0]!)
  await phone.mouse.down()
  for (const point of points.slice(1)) await phone.mouse.move(...point, { steps: 8 })
  await phone.mouse.up()
}

test('a lamp’s page sets the brightness, and shows changes by others and when the lamp is offline', async () => {
  const phone = await openHome(simulator)
  await openLamp(phone, 'Reading lamp')
  const slider = phone.getByRole('slider', { name: 'Brightness' })
  // The slider's range begins at 0.15 of its width and goes from 1 to 100, so 50% is at 49/99 of
  // the rest: 0.15 + 0.85 × 0.495 ≈ 0.571. A single place makes this a tap without movement.
  await drag(phone, slider, [[0.15 + (0.85 * 49) / 99, 0.5]]) // prettier-ignore
  await phone.getByText('50%').waitFor()
  await expect.poll(() => paramsOf('Reading lamp').channel0).toBe('140')

  // A change that doesn't come from this page. The value 300 has to be shown as 100%, not as more.
  simulator.world.report(find('Reading lamp'), { channel0: '300' })
  await phone.getByText('100%').waitFor()
  simulator.world.setOnline(find('Reading lamp'), false)
  await phone.getByText('This device is offline').waitFor()
  simulator.world.setOnline(find('Reading lamp'), true)
  await slider.waitFor()
})

test('the user chooses brightness, colour or a scene for a lamp; a refused brightness goes back', async () => {
  const phone = await openHome(simulator)
  await openLamp(phone, 'Bed lamp')
  const slider = phone.getByRole('slider', { name: 'Brightness' })
  await phone.getByText('60%').waitFor()
  // The page may show the new brightness while the finger moves, but has to return to 60% after
  // the refusal.
  find('Bed lamp').fault = 'refuse'
  await drag(phone, slider, [[0.6, 0.5], [0.95, 0.5]]) // prettier-ignore
  await phone.getByText(/Bed lamp didn.t accept that/).waitFor()
  await phone.getByText('60%').waitFor()
  // The colours and scenes below must be accepted again.
  find('Bed lamp').fault = undefined

  const commands: object[] = []
  // Counts only what the app itself sends to this lamp. It starts before the click on Color, so a
  // command sent by that click would count as well.
  const stop = simulator.world.listen((event, { thing, params, userAgent }) => {
    if (event === 'change' && thing === find('Bed lamp') && userAgent === 'app') commands.push(params)
  })
  await phone.getByRole('button', { name: 'Color' }).click()
  const wheel = phone.getByRole('slider', { name: 'Color wheel' })
  await wheel.waitFor()
  // Two stretches of 8 steps make 16 moves, yet only two commands may result. A lamp shouldn't get
  // one for each move.
  await drag(phone, wheel, [[0.5, 0.06], [0.9, 0.4], [0.94, 0.5]]) // prettier-ignore
  await expect.poll(() => commands.length).toBe(2)
  await expect.poll(() => commands[1]).toMatchObject({ light_type: 1, colorR: expect.any(Number) })
  // Ends the recording, as the scene and the switch below cause changes of their own.
  stop()

  await phone.getByRole('button', { name: 'Scenes' }).click()
  await phone.getByRole('radio', { name: 'Party' }).click()
  await expect.poll(() => paramsOf('Bed lamp')).toMatchObject({ light_type: 3, mode: 8 })
  // The list of scenes closes after the choice. Only then does the text "Party" stand for the
  // scene that is on, and not for an option.
  await phone.getByRole('radio', { name: 'Party' }).waitFor({ state: 'detached' })
  await phone.getByText('Party').waitFor()
  await phone.getByRole('switch', { name: 'Bed lamp' }).click()
  await phone.getByText('Off', { exact: true }).waitFor()
  // While the lamp is off, two buttons are left in the toolbar.
  await expect.poll(() => phone.getByRole('toolbar').getByRole('button').count()).toBe(2)
})

test('a lamp with every kind of light takes colours, whites and scenes, and the user can save a light', async () => {
  const phone = await openHome(simulator)
  await openLamp(phone, 'Attic lamp')
  // Ends at the upper edge, a little left of the middle. The hue is checked as a range, 101 to 149
  // in whole numbers, because the exact value depends on the pixel that was hit.
  await drag(phone, phone.getByRole('slider', { name: 'Colors' }), [[0.3, 0.2], [0.36, 0.06]]) // prettier-ignore
  await expect.poll(() => paramsOf('Attic lamp').hue).toBeGreaterThan(100)
  await expect.poll(() => paramsOf('Attic lamp').hue).toBeLessThan(150)

  await phone.getByRole('button', { name: 'Save this light' }).click()
  await expect.poll(() => find('Attic lamp').itemData['tags'].shortcut_rgb).toHaveLength(1)

  await phone.getByRole('radio', { name: 'Light, White' }).click() // shows the white's own brightness, and sends nothing
  await phone.getByRole('radio', { name: 'Light, White', checked: true }).waitFor()
  await phone.getByRole('slider', { name: 'Brightness' }).press('PageUp')
  await expect.poll(() => paramsOf('Attic lamp')).toMatchObject({ colorMode: 'cct', cctBrightness: 90 })
  await phone.getByRole('button', { name: 'Scenes' }).click()
  await phone.getByRole('radio', { name: 'Reading' }).click()
  await expect.poll(() => paramsOf('Attic lamp')).toMatchObject({ ltype: 'read', read: { br: 50, ct: 0 } })
})

test('a slow lamp ends up with the white and the brightness that the user chose last', async () => {
  const phone = await openHome(simulator)
  for (const name of ['Three whites', 'Five colours', 'Bed lamp']) {
    // The answer to Warm is still on its way when the brightness changes. The late answer mustn't
    // undo either choice.
    find(name).delay = 700
    // Starts this lamp in white with class 1, so that class 3 at the end can only come from the
    // choice of Warm.
    if (name === 'Bed lamp') simulator.world.report(find(name), { switch: 'on', light_type: 2, temperatureClass: 1 })
    await openLamp(phone, name)
    await phone.getByRole('radio', { name: 'Warm' }).click()
    await phone.getByRole('slider', { name: 'Brightness' }).press('PageDown')
    await settle(phone)
    await phone.getByRole('radio', { name: 'Warm', checked: true }).waitFor()
    await goBack(phone)
    await press(phone, 'Cancel') // the search
  }
  // Checked after all three pages were closed, so the last commands must arrive even though the
  // user has left.
  await expect.poll(() => paramsOf('Three whites')).toMatchObject({ type: 'warm', channel0: '0' })
  await expect.poll(() => paramsOf('Five colours')).toMatchObject({ channel0: '0' })
  await expect.poll(() => paramsOf('Bed lamp').temperatureClass).toBe(3)
})

test('a scene dims the kitchen ceiling, which keeps its white', async () => {
  const phone = await openHome(simulator)
  await beginScene(phone, 'Kitchen', 'Kitchen ceiling')
  await phone.getByRole('switch', { name: 'Brightness' }).click()
  const slider = phone.getByRole('slider', { name: 'Brightness' })
  for (let step = 0; step < 7; step++) await slider.press('PageDown')
  await save(phone)
  // The summary of the action shows the brightness reached with seven presses. The next Save leads
  // on to the scene's name.
  await phone.getByText(/Brightness 15%/).waitFor()
  await save(phone)
  await phone.getByLabel('Scene name').fill('Dinner')
  await save(phone)
  await press(phone, 'Try it now')
  // Both channels are compared, since a wrong balance between them would change the white while
  // the brightness still looked right.
  await expect.poll(() => paramsOf('Kitchen ceiling')).toMatchObject({ channel0: 42, channel1: 60 })
  await settle(phone)
  // After a reload the page can't rely on what it remembers, so 15% has to come from the lamp's
  // stored values.
  await phone.reload()
  await openLamp(phone, 'Kitchen ceiling')
  await phone.getByText('15%').waitFor()
})

test('a lamp’s page opens even if some of its stored lights or values can’t be read', async () => {
  // Nine entries, of which seven are readable: one at 40% and six at 9%. Null and the empty object
  // have no colour.
  const odd = [
    null,
    {},
    { r: 1, g: 2, b: 3, br: 40 },
    ...Array.from({ length: 6 }, (_, r) => ({ r, g: 0, b: 200, br: 9 })),
  ]
  // Set before the home opens, so that the app loads these values from the start.
  find('Attic lamp').itemData['tags'] = { shortcut_rgb: odd }
  Object.assign(paramsOf('Attic lamp'), { ltype: 'normal', colorMode: 'rgb', colorTemp: [null], brightness: {} })
  const phone = await openHome(simulator)
  await openLamp(phone, 'Odd bulb')
  await phone.getByText('Party').waitFor()
  await phone.reload()
  await openLamp(phone, 'Attic lamp')
  const own = phone.getByRole('radio', { name: /at (40|9)%/ })
  // Of the seven readable lights only five are offered, and the unreadable ones don't take up a
  // place.
  await expect.poll(() => own.count()).toBe(5)
  await settle(phone)
  // Opening the page mustn't tidy up the stored list: all nine entries have to be there unchanged.
  await expect.poll(() => find('Attic lamp').itemData['tags'].shortcut_rgb).toEqual(odd)
})
