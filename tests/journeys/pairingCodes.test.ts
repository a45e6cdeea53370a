/*
 * Adds devices by showing codes to the app's scanner. The code's link says what follows: for the
 * "wifi" kind the device can be named at once, while the "ap" kind first asks for the home's Wi-Fi
 * password and then needs the phone on the device's own hotspot. Some systems join that hotspot by
 * themselves; on the default one the tests move the phone with Air's move, as a user would in the
 * phone's settings.
 */
import { afterEach, expect, test } from 'vitest'
import { getAir } from '../../simulator/native/wifi/Air'
import {
  airOf,
  enterPassword,
  field,
  mendAir,
  mendPassword,
  openOn,
  passGuide,
  pressInFront,
  scan,
  see,
  type System,
} from './newDevices'
import { useSimulator } from './phone'

const simulator = useSimulator()
const { getHost, isAtHome, showCode, unpack } = airOf(simulator)
const openApp = (system?: System) => openOn(simulator, system)
afterEach(() => mendAir(simulator.world))

/**
 * makeCodeLink('ap', '1000a90b02') ends in add-ap-device?id=1000a90b02; the hotspot of that device
 * is VELMO-1000a90b02.
 */
const makeCodeLink = (kind: string, id: string) => `https://orvane.link/add-${kind}-device?id=${id}`

// Nothing here moves the phone to the hotspot, so the test passes only if the app does it on both
// systems.
test.each([28, 'ios'] as const)('%s joins the hotspot of a scanned device by itself', async (system) => {
  unpack('Hall switch')
  const page = await openApp(system)
  await scan(page)
  showCode(makeCodeLink('ap', '1000a90b02'))
  await enterPassword(page)
  await see(page, 'Your device is ready')
  simulator.forgetProblems()
})

test('an iPhone leaves a device’s hotspot for the home Wi-Fi when the app is closed, and when the user stops adding', async () => {
  unpack('Hall switch')
  // A silent device keeps the adding from finishing, so the phone is still on the hotspot when the
  // app is closed or stopped.
  getAir(simulator.world).devices[0]!.fault = 'silent'
  // A function, so that each poll looks at the network the phone is on at that moment; undefined
  // stands for none.
  const getPhoneWifi = () => getAir(simulator.world).getNetwork(getHost())?.ssid
  const page = await openApp('ios')
  const joinDeviceHotspot = async () => {
    await scan(page)
    showCode(makeCodeLink('ap', '1000a90b02'))
    await enterPassword(page)
    await expect.poll(getPhoneWifi).toBe('VELMO-1000a90b02')
  }
  await joinDeviceHotspot()
  // The reload takes the place of closing the app. No step of the test brings the phone back; it
  // must get home without the user, within 20 seconds.
  await page.reload()
  await expect.poll(getPhoneWifi, { timeout: 20_000 }).toBe('Home')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  await joinDeviceHotspot()
  await page.keyboard.press('Escape')
  await pressInFront(page, 'Stop adding')
  await expect.poll(getPhoneWifi).toBe('Home')
  simulator.forgetProblems()
})

test('after a wrong Wi-Fi password, the user doesn’t have to scan the device’s code again', async () => {
  unpack('Hall switch')
  const page = await openApp()
  await scan(page)
  showCode(makeCodeLink('ap', '1000a90b02'))
  // Waits until the app asks before it moves the phone, and needs the app to be on a system where
  // the user does the joining.
  const connectPhoneToDevice = async () => {
    await see(page, 'Connect your phone to the device')
    getAir(simulator.world).move(getHost(), 'VELMO-1000a90b02')
    await pressInFront(page, 'Next')
  }
  await enterPassword(page, 'sunflowr')
  await connectPhoneToDevice()
  await see(page, 'It couldn’t connect to your Wi-Fi')
  // The user brought the phone to the hotspot and so takes it back as well. After the password is
  // mended, the app goes straight to connecting, with no scan in between.
  getAir(simulator.world).move(getHost(), 'Home')
  await pressInFront(page, 'Check the password')
  await mendPassword(page, 'sunflowr')
  await connectPhoneToDevice()
  await see(page, 'Your device is ready')
  simulator.forgetProblems()
})

test('scanning a code adds its device; the app says if it’s somebody else’s device or not the code of a device', async () => {
  unpack('Hall switch', 'Porch switch')
  const page = await openApp()
  await scan(page)
  // The app's own host appears only inside the query of a foreign address. A check that merely
  // looked for the name somewhere in the text would accept it. The scanner stays open after the
  // refusal, so the next code needs no new scan.
  showCode('http://stranger.test/?to=http://orvane.link/BKlVsZ')
  await see(page, 'This isn’t the code of a device')
  showCode(makeCodeLink('wifi', '1000c0de02'))
  await page.getByRole('textbox', { name: 'Name', exact: true }).fill('Door bell')
  await pressInFront(page, 'Done')
  await expect.poll(() => isAtHome('Door bell')).toBe(true)
  await page.getByRole('tab', { name: 'Home' }).waitFor()

  await scan(page)
  showCode(makeCodeLink('wifi', '1000c0de02')) // once more: it keeps its name
  await expect.poll(() => field(page, 'Name').inputValue()).toBe('Door bell')
  await pressInFront(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  await expect.poll(() => isAtHome('Door bell')).toBe(true)

  await scan(page)
  showCode(makeCodeLink('wifi', '1000c0de03'))
  // The name form comes first even for this device; that it is somebody else's is said only after
  // "Done".
  await page.getByRole('textbox', { name: 'Name', exact: true }).waitFor()
  await pressInFront(page, 'Done')
  await see(page, /eu@orvane\.test/)
  await pressInFront(page, 'Done')

  await scan(page)
  showCode(makeCodeLink('ap', '1000a90b07')) // its guide comes first
  await passGuide(page)
  await enterPassword(page)
  await see(page, 'Connect your phone to the device')
  // Either button will do here, as the page may offer the way to the phone's settings or just the
  // next step. The phone is moved afterwards, and the second press goes on from there.
  await pressInFront(page, /Open Wi-Fi settings|Next/)
  getAir(simulator.world).move(getHost(), 'VELMO-1000a90b07')
  await pressInFront(page, 'Next')
  await see(page, 'Your device is ready')
  simulator.forgetProblems()
})
