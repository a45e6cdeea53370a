/*
 * Operates dimmers, bulbs and lamps from the app and checks the result where it arrives: in the
 * device's params, in the state behind a Hue bridge, or in the Bluetooth advertisements that lamps
 * have heard. `openLamp` leads to a lamp's page, and `closeTransports` takes away the usual ways
 * to it so that advertisements are what remains. Some tests check that nothing is sent; those
 * leave the app some time first, because a check for no change would pass at once.
 */
import type { Locator, Page } from 'playwright-core'
import { beforeAll, expect, test } from 'vitest'
import { HueBridge } from '../../simulator/native/peers/hueBridges'
import { hear } from '../../simulator/native/peers/receiver'
import { findDevice, openHome } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
/**
 * Looks the device up on each call, so polls have to call it inside their function to see new
 * values.
 */
const paramsOf = (name: string) => find(name).itemData['params']

// Lamps for the two timer tests and the music test, so that their timers and modes don't touch the
// lamps of the other tests.
beforeAll(() => {
  const { world } = simulator
  const home = world.homes.find((one) => one.name === 'Maple Street')!
  for (const [name, uiid] of Object.entries({ 'Timed dimmer': 136, 'Timed lamp': 104, 'Dance lamp': 104 }))
    world.addThing(home, { name, uiid, room: 'Living room' })
})
async function openLamp(phone: Page, name: string): Promise<void> {
  // The tab shows that the home has loaded; the search for the lamp starts after that.
  await phone.getByRole('tab', { name: 'Kitchen' }).waitFor()
  await findDevice(phone, name)
}
/** Touches a control at this part of its width and height, both from 0 to 1. */
async function touchAt(phone: Page, control: Locator, across: number, down: number): Promise<void> {
  // The box is measured at rest, since a control that still moves would be touched in the wrong
  // place. The position counts from its upper left corner: 0.66 and 0.05 of a control of 300 by
  // 300 give x 198 and y 15.
  await settle(phone)
  const { width, height } = (await control.boundingBox())!
  await control.click({ position: { x: across * width, y: down * height } })
}
/** The last commands that lamps have received from the phone’s Bluetooth advertisements, the newest first. */
const getHeard = () => hear(simulator.world).map(({ command, params }) => [command, ...params])

/** Cuts a device off, so that only the phone’s Bluetooth advertisements still reach it. */
function closeTransports(name: string): void {
  const thing = find(name)
  // If one of these stayed open, a command could take that way and no advertisement would be
  // heard. That is also why the device is set offline at the end.
  for (const transport of ['wifi', 'mdns', 'ble', 'matter']) thing.closed.add(transport)
  simulator.world.tell('transports', thing)
  simulator.world.setOnline(thing, false)
}

test('a dimmer plays scenes; without a connection, only its on and off still work, over Bluetooth', async () => {
  const phone = await openHome(simulator)
  await openLamp(phone, 'Hall dimmer')
  await phone.getByRole('button', { name: 'Scenes' }).click()
  await phone.getByRole('radio', { name: 'Reading' }).click()
  await expect.poll(() => paramsOf('Hall dimmer').ltype).toBe('read')
  await settle(phone)
  await phone.getByRole('button', { name: 'Back' }).last().click()
  await phone.getByRole('switch', { name: 'Hall dimmer' }).getByText('Reading').waitFor()

  closeTransports('Hall dimmer')
  // Once cut off, the dimmer's control is a plain button and no longer a switch. Waiting for it
  // makes sure that the app has noticed before the press.
  await phone.getByRole('button', { name: 'Hall dimmer' }).waitFor()
  await phone.getByRole('button', { name: 'Hall dimmer' }).click()
  // `getHeard` puts the command in front of its params, so 17 is the command and the six numbers
  // after it are its params.
  await expect.poll(() => getHeard()[0]).toEqual([17, 2, 0, 0, 0, 0, 0])
  await phone.getByRole('button', { name: 'Scenes' }).click()
  await phone.getByText(/Scenes need a connection/).waitFor()
})

test('the colour dimmer’s tabs only change what is shown; its scenes can be edited, and colours also go over Bluetooth', async () => {
  const phone = await openHome(simulator)
  await openLamp(phone, 'Living room dimmer')
  // Gathers just the changes that the app makes to this dimmer; its own reports and other devices
  // don't count. `listen` returns the function that ends this.
  const commands: object[] = []
  const stop = simulator.world.listen((event, { thing, params, userAgent }) => {
    if (event === 'change' && thing === find('Living room dimmer') && userAgent === 'app') commands.push(params)
  })
  await phone.getByText('80%').waitFor()
  await phone.getByRole('radio', { name: 'Light, White' }).click()
  await phone.getByRole('slider', { name: 'Brightness' }).waitFor()
  // Gives a command that shouldn't be sent the time to arrive, as the check that follows looks
  // once and doesn't wait.
  await settle(phone)
  expect(commands).toEqual([])

  await phone.getByRole('button', { name: 'Scenes' }).click()
  await phone.getByRole('button', { name: 'Party, Edit' }).click()
  await phone.getByRole('radio', { name: 'Effect, Fade' }).click()
  await phone.getByRole('button', { name: 'Save' }).click()
  // Saving the edited scene also plays it: the dimmer goes to `partyRGB`, with the new effect as
  // `tf` 2 and a brightness of 60.
  await expect
    .poll(() => paramsOf('Living room dimmer'))
    .toMatchObject({ ltype: 'partyRGB', partyRGB: { tf: 2, br: 60 } })
  stop()
  await settle(phone)
  await phone.getByRole('button', { name: 'Back' }).last().click()

  closeTransports('Living room dimmer')
  await phone.getByRole('radio', { name: 'Light, Color' }).click()
  await touchAt(phone, phone.getByRole('slider', { name: /[Cc]olor/ }).first(), 0.66, 0.05)
  // Four numbers are compared, so those after them may vary with the exact spot touched. While
  // nothing has been heard yet the slice throws, and the poll tries again.
  await expect.poll(() => getHeard()[0]!.slice(0, 4)).toEqual([18, 4, 80, 0])
})

test('a timer keeps the scene of a dimmer', async () => {
  const phone = await openHome(simulator)
  await openLamp(phone, 'Timed dimmer')
  await phone.getByRole('button', { name: 'Schedule' }).click()
  await phone.getByRole('button', { name: 'Add' }).first().click()
  await phone.getByRole('radio', { name: 'Action, On' }).click() // what is on is offered "off"
  await phone.getByRole('radio', { name: 'Light, Scene' }).click()
  // The button bears the name of the scene chosen so far and opens the choice. The first Save
  // returns to the timer, where it reads “Reading”; the second stores the timer.
  await phone.getByRole('button', { name: 'Bright', exact: true }).click()
  await phone.getByRole('radio', { name: 'Reading' }).click()
  await phone.getByRole('button', { name: 'Save' }).last().click()
  await phone.getByRole('button', { name: 'Reading' }).waitFor()
  await phone.getByRole('button', { name: 'Save' }).last().click()
  // A lamp without timers may have no list at all, which counts as empty here.
  const getTimerActions = () => (paramsOf('Timed dimmer').timers ?? []).map((timer: { do: object }) => timer.do)
  const action = { switch: 'on', ltype: 'read', read: { br: 50, ct: 0 } }
  await expect.poll(getTimerActions).toEqual([action])
  await expect.poll(() => paramsOf('Timed dimmer').ltype).not.toBe('read') // choosing for later plays nothing
})

test('a timer gives the music bulb a colour', async () => {
  const phone = await openHome(simulator)
  await openLamp(phone, 'Timed lamp')
  await phone.getByRole('button', { name: 'Schedule' }).click()
  await phone.getByRole('button', { name: 'Add' }).first().click()
  await phone.getByRole('radio', { name: 'Action, On' }).click() // what is on is offered "off"
  await phone.getByRole('radio', { name: 'Light, White' }).click()
  // White is opened and left without saving, and then a scene is chosen instead. The stored action
  // must be the scene, with nothing of the visit to white in its `ltype`.
  await phone.getByRole('button', { name: /^White/ }).click()
  await phone.getByRole('button', { name: 'Back' }).last().click()
  await phone.getByRole('radio', { name: 'Light, Scene' }).click()
  await phone.getByRole('button', { name: 'Bright', exact: true }).click()
  await phone.getByRole('radio', { name: 'Party' }).click()
  await phone.getByRole('button', { name: 'Save' }).last().click()
  await phone.getByRole('button', { name: 'Party' }).waitFor()
  await phone.getByRole('button', { name: 'Save' }).last().click()
  await expect.poll(() => paramsOf('Timed lamp').timers?.[0]?.do).toMatchObject({ ltype: 'partyRGB', switch: 'on' })
})

test('the music bulb follows the sound in the room while its page is open', async () => {
  const { world } = simulator
  const phone = await openHome(simulator)
  await phone.context().grantPermissions(['microphone'])
  await openLamp(phone, 'Dance lamp')
  await phone.getByRole('button', { name: 'Scenes' }).click()
  await phone.getByRole('radio', { name: 'Party' }).click()
  // The lamp is in another mode first, so that `rhythm` afterwards can only come from the press on
  // “Music”.
  await expect.poll(() => paramsOf('Dance lamp').ltype).toBe('partyRGB')
  await phone.keyboard.press('Escape')
  await phone.getByRole('button', { name: 'Music', exact: true }).click()
  await expect.poll(() => paramsOf('Dance lamp').ltype).toBe('rhythm')
  const makeNoise = (payload: number) => world.tell('native', { event: 'onNoiseLevel', payload })
  /** Makes a noise of this level near the phone. Returns the light that the dancing lamp then has. */
  const getLightAtNoise = (level: number) => {
    makeNoise(level) // the microphone opens a moment after the lamp has its new mode
    return paramsOf('Dance lamp').rhythm
  }
  // Noise is made again on each poll until the lamp follows. A level of 58 counts as quiet and
  // gives black at brightness 1, while 90 gives the full 100.
  await expect.poll(() => getLightAtNoise(58)).toEqual({ r: 0, g: 0, b: 0, br: 1 })
  await expect.poll(() => getLightAtNoise(90).br).toBe(100)
  await phone.getByRole('button', { name: 'Settings' }).click() // the page is no longer in front
  await phone.getByRole('heading', { name: 'Settings', exact: true }).waitFor()
  // With the page covered this noise must go unheard: at 58 the brightness would fall from 100 to
  // 1. The pause gives it time to do so, since the poll would accept the old 100 at once.
  makeNoise(58)
  await phone.waitForTimeout(300)
  await expect.poll(() => paramsOf('Dance lamp').rhythm.br).toBe(100)
  await phone.getByRole('button', { name: 'Back' }).last().click()
  await phone.getByRole('button', { name: 'White' }).click()
  await expect.poll(() => paramsOf('Dance lamp').ltype).toBe('white')
  // After the choice of white, a noise must not bring the lamp back to `rhythm`.
  makeNoise(70)
  await phone.waitForTimeout(300)
  await expect.poll(() => paramsOf('Dance lamp').ltype).toBe('white')
})

test('a lamp behind a Hue bridge still works when the bridge’s address changes, and is shown as unreachable without it', async () => {
  const { world } = simulator
  /** The call of an operation of the simulated bridge, as the panel beside the phone would make it. */
  // prettier-ignore
  const call = (...args: unknown[]) => ({ world, args, emit: (event: string, payload: unknown) => world.tell('native', { event, payload }) })
  const phone = await openHome(simulator)
  await openLamp(phone, 'Reading corner')
  const lamp = phone.getByRole('switch', { name: 'Reading corner' })
  await lamp.waitFor()
  const id = find('Reading corner').itemData['deviceid']
  // The lamp is turned off at the bridge, and the page has to show it. The press below therefore
  // turns it on.
  HueBridge.turn(call(id))
  await phone.getByText('Off', { exact: true }).waitFor()
  const { bridgeId } = paramsOf('Reading corner')
  // The bridge gets another address while the page is open, so the next press works only if the
  // app finds the bridge again.
  HueBridge.move(call(bridgeId))
  await lamp.click()
  await expect.poll(() => find('Reading corner').own!['on']).toBe(true)
  await phone.getByRole('button', { name: 'Scenes' }).click()
  await phone.getByRole('radio', { name: 'Party' }).click()
  await expect.poll(() => find('Reading corner').own!['colormode']).toBe('hs')
  await phone.getByRole('button', { name: 'Party, Edit' }).click()
  await phone.getByRole('button', { name: 'Save' }).click()
  await phone.getByRole('heading', { name: 'Reading corner' }).last().waitFor()
  // Hovering waits until the button is visible, still and not covered, so the editor has closed
  // before the bridge falls silent.
  await phone.getByRole('button', { name: 'Scenes' }).hover()

  HueBridge.silence(call(bridgeId, true))
  await phone.getByText('The lamp can’t be reached').waitFor({ timeout: 20_000 })
  // When the bridge answers again, the switch has to return without a press by the user.
  HueBridge.silence(call(bridgeId, false))
  await lamp.waitFor()
})

test('choosing a colour sends it to a Matter lamp', async () => {
  const phone = await openHome(simulator)
  await openLamp(phone, 'Color lamp')
  await phone.getByRole('slider', { name: 'Brightness' }).waitFor()
  await touchAt(phone, phone.getByRole('slider', { name: /[Cc]olor/ }).first(), 0.5, 0.1)
  // A lower bound is enough, because the exact hue depends on the spot that was touched.
  await expect.poll(() => paramsOf('Color lamp').currentHue).toBeGreaterThan(100)
})

test('a scene for a switch’s remotes is saved in the switch, but not if it refuses', async () => {
  const phone = await openHome(simulator)
  await openLamp(phone, 'Wardrobe light')
  await phone.getByRole('button', { name: 'Not now' }).click()
  await phone.getByRole('button', { name: 'Settings' }).click()
  await phone.getByRole('button', { name: 'Saved scenes' }).click()
  await phone.getByRole('button', { name: 'Scene 2' }).click()
  await phone.getByRole('radio', { name: /On/ }).first().click()
  // The fault is set after the choice, so that it meets the save. Nothing may be stored then,
  // whether the list is missing or empty.
  find('Wardrobe light').fault = 'refuse'
  await phone.getByRole('button', { name: 'Save' }).click()
  await settle(phone)
  await expect.poll(() => paramsOf('Wardrobe light').lightScenes_0 ?? []).toEqual([])
  find('Wardrobe light').fault = undefined
  // Save is pressed again without choosing anew, so the page must have kept the choice through the
  // refusal. Scene 2 is stored with `index` 2.
  await phone.getByRole('button', { name: 'Save' }).click()
  await expect.poll(() => paramsOf('Wardrobe light').lightScenes_0).toMatchObject([{ index: 2 }])
})
