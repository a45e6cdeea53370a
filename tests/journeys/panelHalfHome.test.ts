/*
 * Checks what the app does when a home arrives in parts. The thermostat is placed directly in the
 * simulated cloud and in the panel's record, then the heater is held back while the panel and the
 * sensor load. The thermostat is switched off during that time, and the heater has to follow once
 * it is released.
 */
import { expect, test } from 'vitest'
import { addScenePair } from '../../simulator/cloud/thermostats'
import { openDevice, openHome, press, worldOf } from './atHome'
import { panel } from './largePanel'
import { useSimulator } from './phone'

const simulator = useSimulator()
const { idOf, read, act } = worldOf(simulator)

test('a heater that hasn’t loaded yet can’t be chosen for a thermostat; once loaded, it goes off if its thermostat is off', async () => {
  const heater = idOf('Fan heater')
  const thermostat = {
    id: 'study',
    name: 'Study',
    enable: true,
    trigger: idOf('Office air'),
    operations: [heater],
    triggerType: 'manual',
    type: 'heat',
    manualTemplate: 21,
    precision: 0.5,
    showChart: true,
  }
  addScenePair(simulator.world, simulator.find(panel), thermostat)
  act('report', { id: idOf(panel), params: { temp_control: [thermostat] } })
  act('report', { id: heater, params: { switch: 'on' } })
  // Readings come in hundredths of a degree: 1200 is 12 ℃, nine below the target of 21.
  act('report', { id: thermostat.trigger, params: { temperature: 1200 } }) // it will heat for long
  act('halfHome', { isHeld: true, first: [panel, 'Office air'] })

  const phone = await openHome(simulator)
  await openDevice(phone, 'Office', panel)
  await press(phone, 'Thermostat')
  await press(phone, 'Study')
  await press(phone, 'Devices it controls')
  await phone.getByText('Loading').last().waitFor()
  await expect.poll(() => phone.getByRole('checkbox').count()).toBe(0)
  await press(phone, 'Back')
  await phone.getByRole('switch', { name: 'Thermostat' }).click()
  await expect.poll(() => read(panel)['temp_control'][0].enable).toBe(false)
  // The panel's record has changed already, but the heater stays on while the app doesn't have it
  // yet.
  await expect.poll(() => read('Fan heater')['switch']).toBe('on')
  act('halfHome', { isHeld: false })
  await expect.poll(() => read('Fan heater')['switch']).toBe('off')
})
