import { afterEach, expect, test } from 'vitest'
import { getAir } from '../../simulator/native/wifi/Air'
import { airOf, joinWith, mendAir, openOn, pressInFront, scan, see } from './newDevices'
import { useSimulator } from './phone'

const simulator = useSimulator()
const { setBluetooth, showCode, unpack } = airOf(simulator)
afterEach(() => mendAir(simulator.world))

test('after scanning a device’s code, only its Wi-Fi has to be chosen; if the cloud doesn’t answer, a code says so', async () => {
  unpack('Bird house', 'Night light')
  getAir(simulator.world).devices.find(({ name }) => name === 'Bird house')!.fault = 'noChip'
  const page = await openOn(simulator)
  await scan(page)
  setBluetooth('bluetooth', 'refused')
  showCode('https://orvane.link/add-ap-device?id=1000b1ee04')
  await see(page, 'Orvane uses Bluetooth to find devices near you.')
  setBluetooth('bluetooth', 'granted')
  await see(page, 'Wi-Fi near the device')
  await pressInFront(page, 'Home')
  getAir(simulator.world).faults.set('register', 'silent')
  await page.clock.install()
  const registration = page.waitForRequest('**/device-add') // until then the device itself has to answer
  await joinWith(page, 'sunflower')
  await registration
  /** The app asks several times, and waits for each answer: in small steps, as each begins with the end of the last. */
  const waitAndCount = async () => {
    await page.clock.fastForward(2000)
    return page.getByText('Code 6000').count()
  }
  await expect.poll(waitAndCount, { interval: 100 }).toBe(1)
  getAir(simulator.world).faults.clear()
  await pressInFront(page, 'Try again')
  await see(page, 'Wi-Fi near the device')
  await pressInFront(page, 'Home')
  await pressInFront(page, 'Save') // its password is known by now
  await see(page, 'Your device is ready')
})
