/*
 * Plays journeys on the pages of four appliances, with a simulated world behind the app. A test
 * opens a home and a device's page, then acts from either side: it presses things on the phone, or
 * lets `report` change the device. What the phone did is read from the simulated device's params,
 * and what the device did from the words on the page. Either takes a while to arrive, so the
 * params are polled and the words waited for.
 */
import { expect, test } from 'vitest'
import { openDevice, openHome, press } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
/** The params of a device in the simulated world. */
const paramsOf = (name: string) => find(name).itemData['params']
/** Changes a device's params as if the device had done so itself. */
const report = (name: string, params: object) => simulator.world.report(find(name), params)
const minute = 60_000

test('an air conditioner cools by half degrees and goes off when its countdown ends', async () => {
  const phone = await openHome(simulator)
  report('Air conditioner', { temperature: 23, small_temperature: 0 })
  await openDevice(phone, 'Living room', 'Air conditioner')
  await phone.getByText('23', { exact: true }).waitFor()
  await press(phone, 'Warmer')
  // The half degree has a field of its own beside the whole degrees: one press up from 23 gives
  // 0.5 here.
  await expect.poll(() => paramsOf('Air conditioner').small_temperature).toBe(0.5)

  // while another phone changes the same thing
  await phone.getByRole('radio', { name: 'Dry' }).click()
  await phone.getByRole('radio', { name: 'Dry', checked: true }).waitFor()
  await press(phone, /^Fan speed/)
  await phone.getByText(/sets the fan speed automatically/).waitFor()
  report('Air conditioner', { mode: 'cool', temperature: 20, small_temperature: 0 })
  // Waiting for the 20 makes sure that the page has taken in the report before the fan is used. In
  // Dry the speed was automatic; the slider is looked for after the change to cool.
  await phone.getByText('20', { exact: true }).waitFor()
  await press(phone, /^Fan speed/)
  const speed = phone.getByRole('slider', { name: 'Fan speed' })
  await speed.press('ArrowRight')
  await expect.poll(() => paramsOf('Air conditioner').wind_speed).toBe(40)
  await phone.getByRole('button', { name: 'Close' }).click()

  await press(phone, /^Countdown/)
  await phone.getByRole('radio', { name: 'Turn off later' }).click()
  // The words in the list are just labels for two presses of ArrowUp, which must lead to the 1 h
  // 30 min awaited below.
  for (const _ of ['an hour', 'and a half']) await phone.getByRole('slider').last().press('ArrowUp')
  await press(phone, 'Confirm')
  await phone.getByText(/^A countdown of 1 h 30 min is running/).waitFor()
  simulator.world.clock.step(89 * minute)
  await expect.poll(() => paramsOf('Air conditioner').power).toBe('on')
  // After 89 minutes a countdown of 90 still runs; two more make 91, which is past its end.
  simulator.world.clock.step(2 * minute)
  await expect.poll(() => paramsOf('Air conditioner').power).toBe('off')
  await phone.getByRole('radio', { name: 'Dry' }).waitFor({ state: 'detached' })
})

test('a humidifier stops when its tank is empty, and says so', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Bedroom', 'Humidifier')
  await phone.getByText('Enough water').waitFor()
  report('Humidifier', { water: 0 })
  await phone.getByText(/^The tank is empty/).waitFor()
  await expect.poll(() => paramsOf('Humidifier').switch).toBe('off')
  await phone.getByRole('radio', { name: 'Mist, High' }).click()
  await expect.poll(() => paramsOf('Humidifier').state).toBe(3)
  report('Humidifier', { water: 0 }) // it runs, and lacks water
  await expect.poll(() => paramsOf('Humidifier').switch).toBe('off')
  simulator.world.setOnline(find('Humidifier'), false)
  await phone.getByText('This device is offline').waitFor()
})

test('a water heater’s page shows its fault, and can’t switch it meanwhile', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await openDevice(phone, 'Air and water', 'Hot water tank')
  await phone.getByText(/^Hot in/).waitFor()
  await press(phone, /^Target temperature/)
  await press(phone, 'Confirm')
  await settle(phone)
  await expect.poll(() => paramsOf('Hot water tank').temperature).toBe(60)
  report('Hot water tank', { error_code: 4 })
  await phone.getByText('E3', { exact: true }).waitFor()
  await phone.getByText(/^The water is too hot/).waitFor()
  await phone.getByRole('button', { name: /^On\/off/ }).click({ force: true })
  // The poll would pass at once on the old value, so the page first gets time to send a command
  // that it shouldn't.
  await settle(phone)
  await expect.poll(() => paramsOf('Hot water tank').power).toBe('on')
})

test('a timer of the bath heater turns on the light alone', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await openDevice(phone, 'Air and water', 'Bath heater')
  await phone.getByRole('switch', { name: 'Extra warm' }).click()
  await phone.getByRole('switch', { name: 'Extra warm', checked: true }).waitFor()
  await press(phone, /^Schedule/)
  await press(phone, 'Add')
  await phone.getByRole('radio', { name: 'Light' }).click()
  await press(phone, 'Save')
  await phone.getByRole('button', { name: /^\d\d:00, Light / }).waitFor()
  // `toEqual` allows no further keys, so the extra warmth switched on above must not slip into the
  // timer.
  await expect.poll(() => paramsOf('Bath heater').timers[0].do).toEqual({ light: 1 })
})
