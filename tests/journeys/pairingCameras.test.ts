/*
 * Adds cameras by ID, by sound, by a code on the screen and over Wi-Fi, and makes each way fail or
 * stall before it succeeds. Each test picks its way with chooseCamera; the ways that need the
 * home's Wi-Fi then go through enterPassword, and finish closes a successful run. The tests change
 * the simulated cameras directly, setting a fault, an owner or a password on the same objects that
 * the app deals with, so the moment of each change decides which step fails.
 */
import jsQR from 'jsqr'
import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { isKitSearching } from '../../simulator/native/cameras/partnerKit'
import { getAir } from '../../simulator/native/wifi/Air'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import {
  airOf,
  enterPassword,
  finish,
  inFront,
  mendAir,
  openAllDevices,
  openOn,
  pressInFront,
  scan,
  see,
} from './newDevices'
import { loseAnswer, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { isAtHome, showCode, unpack } = airOf(simulator)
afterEach(() => mendAir(simulator.world))

/** Chooses a kind of camera and the way to add it, on the page of all devices. */
async function chooseCamera(page: Page, kind: string, way: string): Promise<void> {
  await pressInFront(page, kind)
  await inFront(page.getByRole('radio', { name: way })).click()
  await pressInFront(page, 'Next')
}

test('a camera in the network is added by its id, typed or chosen', async () => {
  unpack('CABLE', 'WIRED')
  const page = await openOn(simulator)
  await openAllDevices(page)
  await chooseCamera(page, 'Indoor cameras', 'By its ID')
  await see(page, 'The camera is already on your network')
  await pressInFront(page, 'Next')
  const field = inFront(page.getByLabel('Camera ID'))
  // Not in the form of an ID such as AIOT-310553-WIRED, so the app refuses it on this page and the
  // user can go on from there.
  await field.fill('abc')
  await pressInFront(page, 'Confirm')
  await see(page, 'This isn’t a camera ID. Check the label again.')
  // Choosing a camera that was found fills the same field as typing does, so "Confirm" has a
  // single source for the ID.
  await inFront(page.getByRole('radio', { name: /^AIOT-310553-WIRED/ })).click()
  await expect.poll(() => field.inputValue()).toBe('AIOT-310553-WIRED')
  const camera = getAir(simulator.world).devices.find(({ did }) => did === 'AIOT-310553-WIRED')!
  // Silenced only after it has been listed, so that the failure comes at "Confirm" and not in the
  // search.
  camera.fault = 'silent'
  await pressInFront(page, 'Confirm')
  await see(page, 'The device stopped responding')
  camera.fault = undefined
  await pressInFront(page, 'Try again')
  // The ID survives the failure; the user only has to confirm it again.
  await expect.poll(() => field.inputValue()).toBe('AIOT-310553-WIRED')
  await pressInFront(page, 'Confirm')
  await finish(page)
  // The camera is named after the last four characters of its device id: one that ended in 0a01
  // would be "Camera 0a01".
  await expect.poll(() => isAtHome(`Camera ${camera.deviceid.slice(-4)}`)).toBe(true)

  await scan(page)
  // The space in front and the line break behind belong to the scanned text. The field must hold
  // the bare ID, so the app has to trim what it reads.
  showCode(' ORNX-310552-CABLE\n')
  await expect.poll(() => field.inputValue()).toBe('ORNX-310552-CABLE')
  // Has to be in place before "Confirm" sends the request. The app gets no reply to it and must
  // still come to a good end.
  await loseAnswer(page, V2ApiPaths.ADD_THIRD_PARTNER) // it is in the account all the same
  await pressInFront(page, 'Confirm')
  await finish(page)
  simulator.forgetProblems()
})

test('when adding a camera by sound fails, the app says why, and the user can try again', async () => {
  unpack('SOUND')
  const page = await openOn(simulator)
  await openAllDevices(page)
  await chooseCamera(page, 'Indoor cameras', 'By sound')
  const { devices } = getAir(simulator.world)
  // Takes the first device, so the camera unpacked above has to be the first one in the list.
  const [camera] = devices
  camera!.owner = 'somebody'
  await enterPassword(page)
  await see(page, 'This device belongs to someone else')
  await see(page, 'Code 30005')
  // Removing the owner and setting another password in one go lets the next try get past the
  // question of ownership and fail at the following obstacle.
  Object.assign(camera!, { owner: undefined, password: 'its own' })
  await pressInFront(page, 'Try again') // it is on the Wi-Fi already
  await see(page, 'The camera is still set up elsewhere')
  await pressInFront(page, 'Try again')
  // With this password the camera lets itself be added. It is set before enterPassword starts the
  // next try, and this time the app does ask for the Wi-Fi again.
  camera!.password = '888'
  await enterPassword(page)
  await finish(page)
  simulator.forgetProblems()
})

/** Reads the code on the phone's screen, as a camera would. */
async function readCode(page: Page): Promise<string | undefined> {
  const image = inFront(page.getByRole('img', { name: 'Show this code to the camera' }))
  await image.waitFor()
  // Runs inside the browser, where the SVG can be drawn and its pixels read. They come back as a
  // plain array of 600 × 600 × 4 = 1,440,000 numbers, because the result has to travel from the
  // page to the test; jsQR gets its typed array further down.
  const [size, data] = await image.evaluate(async (node) => {
    const svg = new XMLSerializer().serializeToString(node.querySelector('svg')!)
    const picture = new Image(600, 600)
    picture.src = `data:image/svg+xml,${encodeURIComponent(svg)}`
    await picture.decode()
    const context = Object.assign(document.createElement('canvas'), { width: 600, height: 600 }).getContext('2d')!
    // A new canvas is transparent black. Without the white ground, the gaps in the code could
    // count as dark as its squares, and nothing would be read.
    context.fillStyle = 'white'
    context.fillRect(0, 0, 600, 600)
    context.drawImage(picture, 0, 0, 600, 600)
    return [600, Array.from(context.getImageData(0, 0, 600, 600).data)] as const
  })
  // jsQR returns null if it sees no code, which becomes undefined here.
  return jsQR(new Uint8ClampedArray(data), size, size)?.data
}

test('a camera reads the Wi-Fi password from a code on the phone’s screen, and the cloud never gets the password', async () => {
  unpack('VIEWS')
  const [camera] = getAir(simulator.world).devices
  camera!.fault = 'silent' // until it has been shown the code
  const page = await openOn(simulator)
  const sent: string[] = []
  // Listens before the password is typed, and keeps the address and the body of each request from
  // then on. A request without a body adds an empty text.
  page.on('request', (request) => sent.push(request.url() + (request.postData() ?? '')))
  await openAllDevices(page)
  await chooseCamera(page, 'Indoor cameras', 'By a code')
  await enterPassword(page)
  const code = JSON.parse((await readCode(page))!)
  // The password is in the code in plain form, since the camera has to learn it from there. The
  // key isn't known beforehand, so only its type is compared.
  expect(code).toEqual({ ssid: 'Home', password: 'sunflower', key: expect.any(String) })
  await pressInFront(page, 'I heard the sound')
  camera!.fault = undefined
  await finish(page)
  // Means something only after finish, when the requests of adding have been recorded. Comparing
  // the list itself, not its length, makes a failure show the request that gave the password away.
  await expect.poll(() => sent.filter((text) => text.includes('sunflower'))).toEqual([])
  simulator.forgetProblems()
})

test('of two cameras found at once, one is added; the other is shown as belonging to somebody else', async () => {
  const page = await openOn(simulator)
  await openAllDevices(page)
  await chooseCamera(page, 'Outdoor cameras', 'Over Wi-Fi')
  // Set after the way is chosen and before the password is entered, which starts the search that
  // has to find nothing.
  getAir(simulator.world).faults.set('kit', 1)
  await enterPassword(page)
  await see(page, 'We couldn’t find your device')
  getAir(simulator.world).faults.clear()
  await pressInFront(page, 'Try again')
  await enterPassword(page)
  await see(page, 'Cameras found')
  // Stops with cameras already found but none added, to see that leaving the page ends the search
  // as well.
  await page.keyboard.press('Escape')
  await pressInFront(page, 'Stop adding')
  await see(page, 'By sound')
  await expect.poll(isKitSearching).toBe(false) // the phone sends out the password no more
  await pressInFront(page, 'All devices')
  await chooseCamera(page, 'Doorbells', 'By a code')
  await enterPassword(page)
  await see(page, 'Pond camera')
  await pressInFront(page, 'Done')
  await inFront(page.getByRole('checkbox', { name: /^Pond camera, .*someone else \(30004\)/ })).waitFor()
  // Carport camera was added, so it can't be chosen any more. The count is read only after the
  // line of Pond camera has appeared; before that, zero would prove nothing.
  await expect.poll(() => inFront(page.getByRole('checkbox', { name: /^Carport camera/ })).count()).toBe(0)
  await pressInFront(page, 'Done')
  await finish(page)
  await expect.poll(isKitSearching).toBe(false)
  await expect.poll(() => isAtHome('Carport camera')).toBe(true)
  simulator.forgetProblems()
})
