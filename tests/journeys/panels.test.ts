/*
 * Plays a user's visits to a home hub and wall panels in the app, and compares what the pages say
 * with what the simulated devices then hold. The tests share one simulator: presses go through the
 * phone's page, while `act` changes the world behind the app's back, for example with a refusing
 * hub, an offline heater or a failing answer. A second `act` takes such a failure away where later
 * steps need it gone. Device state is polled, since it may change only some time after the press.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { getSounds } from '../../simulator/devices/panels'
import type { Params } from '../../simulator/world/types'
import { beginScene, goBack, openDevice, openHome, press, worldOf } from './atHome'
import { called, scrollTo, settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const minute = 60_000
const { find } = simulator
const { idOf, read, act } = worldOf(simulator)

/** Waits until a message about a failure has come and gone. */
async function readFailure(phone: Page, text?: string): Promise<void> {
  // Without a text the last alert on the page counts. The locator is looked up anew for each wait,
  // so the second wait ends when no alert is left.
  const told = text ? phone.getByText(text) : phone.getByRole('alert').last()
  await told.waitFor()
  // A message left standing would be taken for the next failure by a later call.
  await told.waitFor({ state: 'detached' })
  await settle(phone)
}

/** A new tap scene with one action of a device in the office, which `choose` chooses; it has been run. */
async function runScene(phone: Page, device: string, name: string, choose: () => Promise<void>): Promise<void> {
  await beginScene(phone, 'Office', device)
  await choose()
  await press(phone, 'Save')
  await press(phone, 'Save')
  await phone.getByLabel('Scene name').fill(name)
  await press(phone, 'Save')
  // The scene must be stored before it is tried. The poll goes by the name alone, so a scene that
  // already has this name would end it too early.
  await expect.poll(() => getSceneBook(simulator.world).scenes.some((scene) => scene.name === name)).toBe(true)
  await settle(phone)
  await press(phone, 'Try it now')
}

test('the user arms the home hub with one press, an opened door sets off the alarm, and a scene disarms it', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Office', 'Home hub')
  // The locator is looked up again at each click. It finds the picture only while its name offers
  // arming, so each of its three clicks is made with the hub disarmed.
  const picture = phone.getByRole('switch', { name: called('Arm') })
  await picture.click()
  await phone.getByText('Armed', { exact: true }).waitFor()
  await expect.poll(() => read('Home hub')['security_2'].enable).toBe(true)
  await press(phone, 'Disarm')
  await phone.getByText('Disarmed', { exact: true }).waitFor()

  await settle(phone)
  // The hub now refuses commands, so the press has to end with a message and the page back at
  // “Disarmed”. The same call without `fault` lifts this.
  act('fault', { id: idOf('Home hub'), fault: 'refuse' })
  await picture.click()
  await readFailure(phone)
  await phone.getByText('Disarmed', { exact: true }).waitFor()
  act('fault', { id: idOf('Home hub') })
  await picture.click()
  await phone.getByText('Armed', { exact: true }).waitFor()

  await settle(phone)
  // The hub has to be armed here, because the opened door is meant to start the alarm. The match
  // covers sound and volume and leaves other fields open.
  act('sense', { id: idOf('Office door'), isTriggered: true })
  await expect.poll(() => getSounds(find('Home hub'))[0]).toMatchObject({ sound: 'alarm1', volume: 60 })

  await phone.getByRole('button', { name: 'Back', exact: true }).last().click()
  await runScene(phone, 'Home hub', 'Back in the office', () => phone.getByRole('radio', { name: 'Disarm' }).click())
  // The hub was still armed from the last press on the picture, so 0 shows that the scene did its
  // work.
  await expect.poll(() => read('Home hub')['arm_state']).toBe(0)
})

test('a security mode of the large panel keeps a sensor from another home; a scene that wakes the panel doesn’t disarm it', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Office', 'Large panel')
  await press(phone, 'Settings')
  await press(phone, 'Security modes')
  await settle(phone)
  // Requests for things fail from here on. The mode holds a sensor of another home, and saving
  // without having loaded it could drop it, so the app has to save nothing.
  act('answers', { of: 'THING', error: 500 })
  await press(phone, 'Away')
  await phone.getByRole('checkbox', { name: 'Office window' }).click()
  await settle(phone)
  await press(phone, 'Save')
  await readFailure(phone, 'Couldn’t load all sensors, so nothing was saved. Please try again.')
  act('answers', { of: 'THING' })
  simulator.forgetProblems()
  // The window isn't ticked again after the failed save. That it is stored in the end shows that
  // the page kept the choice.
  await press(phone, 'Name')
  await phone.getByRole('textbox').fill('Gone home')
  await press(phone, 'Save')
  await press(phone, 'Save')
  // A function, so that the poll reads the panel afresh each time. Order counts in the comparison:
  // the cabin door that was there already comes first, then the newly ticked window.
  const getModeSensorIds = () =>
    read('Large panel')['securitySetting2'].triggers.map(({ deviceid }: Params) => deviceid)
  await expect.poll(getModeSensorIds).toEqual([idOf('Cabin door'), idOf('Office window')])
  await press(phone, 'Gone home')
  await phone.getByRole('checkbox', { name: 'Cabin door', checked: true }).waitFor()

  await settle(phone)
  act('report', { id: idOf('Large panel'), params: { securityType: 2 } })
  // Four pages are open: the mode, the security modes, the settings and the panel. Back is pressed
  // on the last one found, so a closing page must be gone before the next press.
  for (let page = 0; page < 4; page++) {
    await phone.getByRole('button', { name: 'Back', exact: true }).last().click()
    await settle(phone)
  }
  await runScene(phone, 'Large panel', 'Wake the panel', () => phone.getByRole('radio', { name: /Awake/ }).click())
  await expect.poll(() => read('Large panel')['openLED']).toBe(true)
  // The mode was 2 before the scene ran, so this says something only after the wait for `openLED`
  // has shown that the scene arrived.
  await expect.poll(() => read('Large panel')['securityType']).toBe(2)
})

test('a switch panel’s thermostat turns the heater on and off, by hand and by a weekly schedule', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Office', 'Office panel')
  const chooseHeater = async () => {
    await (await scrollTo(phone, phone.getByRole('radio', { name: 'Fan heater' }).last())).click()
    await press(phone, 'Heats the room')
  }
  await press(phone, 'Thermostat')
  await chooseHeater()
  await press(phone, /^Heater or cooler/)
  await press(phone, 'Stop controlling it')
  await press(phone, 'Stop controlling it')
  // Letting go of the heater leaves an empty object in the panel, not a missing entry.
  await expect.poll(() => read('Office panel')['HMI_ATCDevice']).toEqual({})
  await settle(phone)
  await press(phone, /^Heater or cooler/)
  await chooseHeater()
  await expect
    .poll(() => read('Office panel')['HMI_ATCDevice'])
    .toEqual({ id: idOf('Fan heater'), outlet: 0, type: 'heat', precision: 1 })
  // Choosing a heater must not start anything: thermostat and heater are both off, so the next
  // press is what turns the heater on.
  await expect.poll(() => [read('Office panel')['ATCEnable'], read('Fan heater')['switch']]).toEqual([0, 'off'])
  await press(phone, 'On/off')
  await expect.poll(() => read('Fan heater')['switch']).toBe('on')

  const findTargetTemperature = (value: string) =>
    phone.getByLabel(new RegExp(`Target temperature ${value} ℃$`)).first()
  await findTargetTemperature('31').waitFor()
  // Three presses lead from 31 to 29: Warmer changes nothing at 31, then Cooler goes to 30 and to
  // 29.
  await press(phone, 'Warmer')
  await press(phone, 'Cooler')
  await press(phone, 'Cooler')
  await expect.poll(() => read('Office panel')['ATCExpect0']).toBe(29)
  await phone.getByRole('radio', { name: 'By schedule' }).click()
  await phone.getByText(/^No times yet/).waitFor()
  // A schedule without times asks for no heat, so the heater goes off although the thermostat was
  // on by hand.
  await expect.poll(() => read('Fan heater')['switch']).toBe('off')

  await settle(phone)
  // The week can't be loaded now, so the app has to stay on the thermostat's page instead of
  // opening an empty week that could be saved over the real one.
  act('answers', { of: 'GET DEVICE_TIMER', error: 500 })
  await press(phone, 'Weekly schedule')
  await readFailure(phone)
  await phone.getByText(/^No times yet/).waitFor()
  act('answers', { of: 'GET DEVICE_TIMER' })
  simulator.forgetProblems()
  await press(phone, 'Weekly schedule')
  await press(phone, 'Add')
  await press(phone, 'Save')
  await press(phone, /^All day/)
  await phone.getByRole('button', { name: 'Delete' }).waitFor()
  await phone.getByRole('button', { name: 'Back', exact: true }).last().click()
  await settle(phone)
  await phone.getByRole('button', { name: 'Back', exact: true }).last().click()
  await settle(phone)
  simulator.world.clock.step(minute) // the panel looks at its week now and then
  await findTargetTemperature('29').waitFor()
  await expect.poll(() => read('Fan heater')['switch']).toBe('on')

  await settle(phone)
  act('online', { id: idOf('Fan heater'), online: false })
  // The press must come after the page has learned that the heater is away, as the message below
  // depends on it.
  await phone
    .getByText(/^Offline/)
    .last()
    .waitFor()
  await press(phone, 'On/off')
  await phone
    .getByText(/^Fan heater couldn’t be reached and may still be on/)
    .last()
    .waitFor()
  // The thermostat is off at once, but the heater can't hear it and stays on. When it is back
  // online it has to go off without another press.
  await expect.poll(() => [read('Office panel')['ATCEnable'], read('Fan heater')['switch']]).toEqual([0, 'on'])
  act('online', { id: idOf('Fan heater'), online: true })
  await expect.poll(() => read('Fan heater')['switch']).toBe('off')
  await goBack(phone)
  await phone.getByText('Heater or cooler').waitFor({ state: 'detached' }) // the second choice hasn't opened the page again
})

test('the user chooses a device or a Bluetooth sensor for the panel’s readings; without one it uses its own sensor', async () => {
  const phone = await openHome(simulator)
  // The choice of the fridge below can only fail if it is offline by then.
  act('online', { id: idOf('Wine fridge'), online: false })
  await openDevice(phone, 'Office', 'Office panel')
  await press(phone, 'Settings')
  await press(phone, 'Where readings come from')
  await phone.getByRole('radio', { name: called('Wine fridge') }).click()
  await press(phone, 'Save')
  await readFailure(phone, 'That didn’t work. Check that the panel and the sensor are online.')

  await press(phone, 'Connect a Bluetooth sensor')
  await press(phone, 'Connect')
  await phone.getByText('Connected', { exact: true }).waitFor()
  await press(phone, 'Done')
  await phone.getByRole('radio', { name: 'Bluetooth sensor' }).click()
  await press(phone, 'Save')
  await expect.poll(() => read('Office panel')['tempsource']).toBe(2)
  await press(phone, 'Where readings come from')
  await press(phone, 'Forget the Bluetooth sensor')
  await press(phone, 'Forget')
  // Two buttons named “Forget” follow one another. Waiting for the text in between keeps the
  // second press from landing on the first button.
  await phone.getByText(/^The panel will use its built-in sensor/).waitFor()
  await press(phone, 'Forget')
  // The user doesn't choose this sensor; forgetting the other one has to bring the panel back to
  // it, from `tempsource` 2 to 0.
  await phone.getByRole('radio', { name: 'Built-in sensor', checked: true }).waitFor()
  await expect.poll(() => read('Office panel')['tempsource']).toBe(0)
})

test('two phones change the same home hub and the same panel, and both changes are kept', async () => {
  // `as const` makes this a pair, so that `a` and `b` are each typed as a page.
  const phones = [await openHome(simulator), await openHome(simulator)] as const
  const [a, b] = phones
  const onBoth = async (work: (phone: Page) => Promise<unknown>) => {
    // One phone after the other, `a` first, and not both at once. This keeps the order of the
    // changes fixed.
    for (const phone of phones) await work(phone)
  }

  await onBoth(async (phone) => {
    await openDevice(phone, 'Office', 'Home hub')
    await press(phone, 'Night, settings')
  })
  await b.getByRole('checkbox', { name: 'Office movement' }).click()
  await press(b, 'Save')
  await press(b, 'Night, settings')
  // Phone `a` opened this mode before `b` saved its sensor. Its save must carry over the siren
  // alone and not the old list of sensors.
  await press(a, 'Siren')
  await a.getByRole('radio', { name: 'Until you disarm' }).click()
  await press(a, 'Save')
  await press(a, 'Save')
  const getNightMode = () => read('Home hub')['security_3']
  // “Until you disarm” is stored as a countdown of -1.
  await expect.poll(() => getNightMode().alarm_tone.countdown).toBe(-1)
  await expect.poll(() => getNightMode().trigger_device_lists.every(({ enable }: Params) => enable)).toBe(true)
  await b.getByText('80%, until you disarm').waitFor()
  await onBoth(settle)
  // `b` has opened the mode again after saving and is one page deeper than `a`, so it goes back
  // once more before both leave the hub.
  await goBack(b)
  await onBoth(settle)
  await onBoth(goBack)

  await onBoth(async (phone) => {
    await openDevice(phone, 'Office', 'Office panel')
    await press(phone, 'Settings')
    await press(phone, 'Shown on the screen')
    await press(phone, 'Add to the screen')
  })
  // Both lists were opened before either phone saves, so `b` saves from a page that was opened
  // without the fan heater. The settling of `a` in between makes sure that `b` comes second.
  await (await scrollTo(a, a.getByRole('checkbox', { name: 'Fan heater' }))).click()
  await (await scrollTo(b, b.getByRole('checkbox', { name: 'Kettle' }))).click()
  await press(a, 'Save')
  await settle(a)
  await press(b, 'Save')
  const getShownDeviceIds = () => read('Office panel')['HMI_resources'].map(({ id }: Params) => id)
  // Entries without an id are left out and both sides sorted: it matters that both devices are
  // there, not in which place.
  await expect
    .poll(() => getShownDeviceIds().filter(Boolean).sort())
    .toEqual([idOf('Fan heater'), idOf('Kettle')].sort())
  await a.getByRole('button', { name: 'Kettle', exact: true }).waitFor()

  await onBoth(settle)
  const clock = { ctype: 'clock' }
  // Three places, two with clocks and one idle. The kettle from `a` takes the idle one, so `b`
  // finds 3 of 3 in use and is refused. The clocks have no id, which gives undefined, undefined,
  // kettle.
  act('report', { id: idOf('Office panel'), params: { HMI_resources: [clock, clock, { ctype: 'idle' }] } })
  await onBoth((phone) => phone.getByText('Something else').first().waitFor())
  await onBoth((phone) => press(phone, /^Add to the screen$/))
  await a.getByRole('checkbox', { name: 'Kettle' }).click()
  await b.getByRole('checkbox', { name: 'Desk lamp' }).click()
  await press(a, 'Save')
  await settle(a)
  await press(b, 'Save')
  await readFailure(b, 'The screen is full (3). Remove something first.')
  await expect.poll(getShownDeviceIds).toEqual([undefined, undefined, idOf('Kettle')])
})
