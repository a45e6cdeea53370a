/*
 * Operates fans through their pages, timers and scenes, and compares the result with the simulated
 * devices. The fan light is a set of switch channels, the breeze fan has params for speed and
 * mode, and the ceiling fan is reached by Bluetooth, with its last state kept in its tags. All
 * tests use the same simulator, so a changed delay or Bluetooth answer has to be set back once it
 * has served its purpose.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { hear } from '../../simulator/native/peers/receiver'
import { beginScene, openDevice, openHome, press, save } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
/** The params of a device in the simulated world. */
const paramsOf = (name: string) => find(name).itemData['params']
/**
 * Joins the channels' states in their order, as in `on on off on`. For the fan light the first is
 * the light, the second the fan, and the last two together give the speed.
 */
const getChannelStates = (name: string) =>
  paramsOf(name)
    .switches.map((channel: { switch: string }) => channel.switch)
    .join(' ')

/**
 * Expects a device's page to be open and leaves the form for a new timer open.
 */
const openNewTimer = async (phone: Page) => {
  await phone.getByRole('button', { name: /^Schedule/ }).click()
  await phone.getByRole('button', { name: 'Add' }).last().click()
}

test('a fan light turned on again runs at its last speed; a timer can set the fan and leave the light unchanged', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await openDevice(phone, 'Fans', 'Fan light')
  await phone.getByRole('radio', { name: 'Fan speed, High' }).click()
  await expect.poll(() => getChannelStates('Fan light')).toBe('on on off on')
  await phone.getByRole('button', { name: 'Fan', exact: true }).click()
  // Only the second channel goes off. The last one stays on and so keeps the high speed, which the
  // next press brings back.
  await expect.poll(() => getChannelStates('Fan light')).toBe('on off off on')
  await phone.getByRole('button', { name: 'Fan', exact: true }).click()
  await phone.getByRole('radio', { name: 'Fan speed, High', checked: true }).waitFor()

  // Makes the device answer late, so that the second press happens while the first is still under
  // way. Neither may undo the other: both the fan and the light have to end up off.
  find('Fan light').delay = 800
  await phone.getByRole('button', { name: 'Fan', exact: true }).click()
  await phone.getByRole('button', { name: 'Light', exact: true }).click() // before the fan has answered
  await expect.poll(() => getChannelStates('Fan light')).toBe('off off off on')
  // Without this the later steps would have to wait for the slow device too.
  delete find('Fan light').delay

  await phone.getByRole('button', { name: 'Settings' }).click()
  await phone.getByRole('button', { name: /^When power returns/ }).click()
  await phone
    .getByRole('button', { name: /^Light/ })
    .last()
    .click()
  await phone.getByRole('radio', { name: 'As before' }).click()
  // The light is outlet 0, so its choice is found in the first entry.
  await expect.poll(() => paramsOf('Fan light').configure[0]).toEqual({ startup: 'stay', outlet: 0 })
  for (const _ of ['settings', 'page']) {
    await settle(phone)
    await phone.getByRole('button', { name: 'Back' }).last().click()
  }

  await openNewTimer(phone)
  await phone.getByRole('radio', { name: 'Light, No change' }).click()
  await phone.getByRole('radio', { name: 'Fan, Medium' }).click()
  await save(phone)
  await phone.getByRole('button', { name: /^\d\d:\d\d, Fan/ }).waitFor()
  // The light is set to no change, so outlet 0 is absent instead of being sent as on or off.
  // Medium is outlet 2 on and outlet 3 off, the reverse of high.
  await expect
    .poll(() => paramsOf('Fan light').timers[0].do.switches)
    .toEqual([
      { switch: 'on', outlet: 1 },
      { switch: 'on', outlet: 2 },
      { switch: 'off', outlet: 3 },
    ])
})

test('a timer that turns on a fan with breezes needs a speed or a breeze', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await openDevice(phone, 'Fans', 'Breeze fan')
  await phone.getByRole('button', { name: /^Breeze/ }).click()
  await phone.getByRole('radio', { name: 'Natural breeze' }).click()
  await expect.poll(() => paramsOf('Breeze fan').mode).toBe('nature')
  await phone.getByRole('button', { name: 'Breeze, Natural breeze' }).waitFor()

  await openNewTimer(phone)
  // Turning the fan on says nothing about how it should run, so saving is refused until a speed or
  // a breeze is chosen.
  await phone.getByRole('radio', { name: 'Fan, On' }).click()
  await save(phone)
  await phone.getByText('Choose a speed or a breeze for the fan').waitFor()
  await phone.getByRole('button', { name: 'OK', exact: true }).click()
  await phone.getByRole('switch', { name: 'Steady speed' }).click()
  await save(phone)
  await phone.getByText(/Fan Speed 1/).waitFor()
  // The steady speed starts at 1, stored as text. The mode is `manual`, although the fan itself is
  // running in `nature` at this moment.
  await expect.poll(() => paramsOf('Breeze fan').timers[0].do).toEqual({ fSwitch: true, speed: '1', mode: 'manual' })
})

test('a scene’s action for a fan light can set the fan’s speed', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await beginScene(phone, 'Fans', 'Fan light')
  await press(phone, /^Fan/)
  await phone.getByRole('radio', { name: 'High' }).click()
  await save(phone)
  await save(phone)
  await phone.getByText(/Fan high/).waitFor()
})

test('a ceiling fan’s page shows the last speed that was sent, also after a restart', async () => {
  const phone = await openHome(simulator, 'Maple Street')
  // Reads the state that the app has stored for the fan, which the page falls back on after a
  // restart.
  const getStoredFanState = () => find('Bedroom fan').itemData['tags'].functionCheckOrNot
  await openDevice(phone, 'Bedroom', 'Bedroom fan')
  await phone.getByRole('button', { name: 'Speed, Speed 2' }).click()
  await phone.getByRole('radio', { name: 'Speed 4' }).click()
  await phone.getByRole('radio', { name: 'Speed 4', checked: true }).waitFor()
  await expect.poll(() => getStoredFanState()).toMatchObject({ speed: 4, fanSwitch: true })
  // The newest command heard must carry the chosen speed as its first param.
  await expect.poll(() => hear(simulator.world)[0]).toMatchObject({ address: '0a1b2c40', command: 42, params: [4, 0] })

  await phone.reload()
  await openDevice(phone, 'Bedroom', 'Bedroom fan')
  await phone.getByRole('button', { name: 'Speed, Speed 4' }).waitFor()

  // From here on the phone refuses to send, so All off can't reach the fan.
  await phone.request.post(`${simulator.url}/sim/native/Air/setAnswer`, { data: { args: ['bluetoothOn', 'refused'] } })
  await phone.getByRole('button', { name: 'All off' }).click()
  await phone.getByText(/Bluetooth/).waitFor()
  await phone.getByRole('button', { name: 'Speed, Speed 4' }).waitFor()
  // As nothing was sent, the stored state must still show the fan on at speed 4, just like the
  // page.
  await expect.poll(() => getStoredFanState()).toMatchObject({ speed: 4, mainSwitch: true })
  // Gives the phone its normal answer back, as the simulator outlives this test.
  await phone.request.post(`${simulator.url}/sim/native/Air/setAnswer`, { data: { args: ['bluetoothOn', ''] } })
})
