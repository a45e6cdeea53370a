/*
 * Runs the less usual ways of adding a device: cameras by id, sound or code, a partner's cameras,
 * hubs, an infrared blaster, Matter devices, and devices that join through a hub. The helpers at
 * the top bring the app to the right page, and the tests then set faults in the simulated world,
 * watch the message, clear the fault and try again. Results are read from the world as well as
 * from the page. Pages can lie on top of one another, so helpers look for what is visible and
 * last.
 */
import jsQR from 'jsqr'
import type { Locator, Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { isKitSearching } from '../../simulator/native/cameras/partnerKit'
import { getMatterAir, resetNodes } from '../../simulator/native/peers/newNodes'
import { getAir } from '../../simulator/native/wifi/Air'
import { panelCommands } from '../../simulator/panel/commands'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import {
  choose,
  enterPassword,
  mendAir,
  mendPassword,
  openOn,
  passSteps,
  press,
  see,
  type System,
  unpack as unpackIn,
} from './newDevices'
import { loseAnswer, settle, useSimulator } from './phone'

const simulator = useSimulator()
/**
 * Worked out at each call and not once at loading, so it follows the address that the simulator
 * has at that time.
 */
const getHost = () => new URL(simulator.url).host
const unpack = (...names: string[]) => unpackIn(simulator.world, ...names)
const find = (name: string) => simulator.world.things.find(({ itemData }) => itemData['name'] === name)
/**
 * False both for a thing that isn't there yet and for one that is there but offline, so it can be
 * polled from the start.
 */
const isAtHome = (name: string) => Boolean(find(name)?.itemData['online'])
/**
 * The event goes to the phone with this host. The text is passed on as it is, with any spaces
 * around it.
 */
const showCode = (text: string) =>
  simulator.world.tell('native', { event: 'codeBeforeCamera', payload: { text }, host: getHost() })
/**
 * The `!` only quiets the type checker: a command name that doesn't exist throws here.
 */
const run = (command: string, fields: object) => panelCommands[command]!(simulator.world, fields)
/**
 * A page that opens over another comes later in the document, so the last visible match is the one
 * in front. The locator is looked up again at each use, and so follows the pages as they change.
 */
const inFront = (found: Locator) => found.filter({ visible: true }).last()

// Runs after failed tests too, so a fault or an added node can't change the outcome of the next
// test.
afterEach(() => {
  mendAir(simulator.world)
  getMatterAir(simulator.world).faults.clear()
  resetNodes(simulator.world)
})

/**
 * `isFirst` tells whether the steps before the form still have to be passed. “Doorbells” is a row
 * of the list, so seeing it means that the list is ready.
 */
async function openAllDevices(page: Page, isFirst = true): Promise<void> {
  await choose(page, 'Add device')
  if (isFirst) await passSteps(page)
  await press(page, 'Other ways')
  await press(page, 'All devices')
  await see(page, 'Doorbells')
}
/** From the page of all devices to the Wi-Fi form, by a way with this name. */
async function chooseCamera(page: Page, kind: string, way: string): Promise<void> {
  await press(page, kind)
  await inFront(page.getByRole('radio', { name: way })).click()
  await press(page, 'Next')
}
/**
 * Waits for the tab of the home page as well, so that a test can start the next device straight
 * after this.
 */
async function finish(page: Page): Promise<void> {
  await see(page, 'Your device is ready')
  await press(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
}
async function scan(page: Page): Promise<void> {
  // The browser's permission comes before the scanner opens, as no test step could answer the
  // browser's own question.
  await page.context().grantPermissions(['camera'])
  await choose(page, 'Scan a code')
  await see(page, 'Type the code instead')
}

test('a camera in the network is added by its id, typed or chosen', async () => {
  unpack('CABLE', 'WIRED')
  const page = await openOn(simulator)
  await openAllDevices(page)
  await chooseCamera(page, 'Indoor cameras', 'By its ID')
  await see(page, 'The camera is in your network')
  await press(page, 'Next')
  // This locator is used again after “Try again” and even after a new scan. It works because it
  // finds the field in front at that moment and holds on to no element.
  const field = inFront(page.getByLabel('Camera ID'))
  // Text that isn't a camera ID is turned down in the form itself, and the form stays open for the
  // choice below.
  await field.fill('abc')
  await press(page, 'Confirm')
  await see(page, 'This is no camera ID. Look at the label again.')
  await inFront(page.getByRole('radio', { name: /^AIOT-310553-WIRED/ })).click()
  await expect.poll(() => field.inputValue()).toBe('AIOT-310553-WIRED')
  const camera = getAir(simulator.world).devices.find(({ did }) => did === 'AIOT-310553-WIRED')!
  // `camera` is the simulator's own object, so the fault acts on the very next attempt and ends as
  // soon as it is taken away.
  camera.fault = 'silent'
  await press(page, 'Confirm')
  await see(page, 'The device stopped answering')
  camera.fault = undefined
  await press(page, 'Try again')
  // The ID must survive the failed attempt, so that the user needn't choose or type it again.
  await expect.poll(() => field.inputValue()).toBe('AIOT-310553-WIRED')
  await press(page, 'Confirm')
  await finish(page)
  // The name ends in the last four characters of the device id: an id that ends in “0a01” would
  // give “Camera 0a01”.
  await expect.poll(() => isAtHome(`Camera ${camera.deviceid.slice(-4)}`)).toBe(true)

  await scan(page)
  // The space before and the line break after belong to the test: the field must show the bare ID.
  showCode(' ORNX-310552-CABLE\n')
  await expect.poll(() => field.inputValue()).toBe('ORNX-310552-CABLE')
  await loseAnswer(page, V2ApiPaths.ADD_THIRD_PARTNER) // it is in the account all the same
  await press(page, 'Confirm')
  await finish(page)
  simulator.forgetProblems()
}, 180_000)

test('a camera that hears the Wi-Fi says why it can’t be added', async () => {
  unpack('SOUND')
  const page = await openOn(simulator)
  await openAllDevices(page)
  await chooseCamera(page, 'Indoor cameras', 'By sound')
  const { devices } = getAir(simulator.world)
  const [camera] = devices
  // Each change to the camera decides how the next attempt ends: first it has an owner, then a
  // password of its own, then one with which it can be added.
  camera!.owner = 'somebody'
  await enterPassword(page)
  await see(page, 'This device belongs to somebody else')
  await see(page, 'Code 30005')
  await press(page, 'Try again')
  // The owner goes in the same step as the new password comes, or the attempt would stop at the
  // owner again and never get to the password.
  Object.assign(camera!, { owner: undefined, password: 'its own' })
  await enterPassword(page)
  await see(page, 'The camera is still set up elsewhere')
  await press(page, 'Try again')
  camera!.password = '888'
  await enterPassword(page)
  await finish(page)
  simulator.forgetProblems()
}, 180_000)

/** What a camera before the phone would read. */
async function readCode(page: Page): Promise<string | undefined> {
  // Only the picture in front is read. Its role and name are on an element around the SVG, which
  // is why the SVG is looked up inside it below.
  const image = inFront(page.getByRole('img', { name: 'Show this code to the camera' }))
  await image.waitFor()
  // The function runs in the browser, and only plain values come back from there. That is why the
  // pixels are turned into an ordinary array before they are returned.
  const [size, data] = await image.evaluate(async (node) => {
    const svg = new XMLSerializer().serializeToString(node.querySelector('svg')!)
    const picture = new Image(600, 600)
    picture.src = `data:image/svg+xml,${encodeURIComponent(svg)}`
    // The picture must be decoded before it is drawn, or the canvas would stay white and no code
    // would be found.
    await picture.decode()
    const context = Object.assign(document.createElement('canvas'), { width: 600, height: 600 }).getContext('2d')!
    // A fresh canvas is transparent, and its pixels read as black with no opacity. Without the
    // white ground the dark modules wouldn't stand out from the gaps between them.
    context.fillStyle = 'white'
    context.fillRect(0, 0, 600, 600)
    context.drawImage(picture, 0, 0, 600, 600)
    // Four numbers for each pixel, so 600 × 600 × 4 = 1,440,000 in all; the size goes along
    // because the reader needs the width and the height.
    return [600, Array.from(context.getImageData(0, 0, 600, 600).data)] as const
  })
  // The reader wants clamped bytes again, so the array is wrapped. Where it finds no code the
  // result is undefined.
  return jsQR(new Uint8ClampedArray(data), size, size)?.data
}

test('a camera reads the Wi-Fi from the phone, and the cloud never gets the password', async () => {
  unpack('VIEWS')
  const page = await openOn(simulator)
  // Listening starts before the first step of adding. Address and body are joined into one text,
  // so the password would be noticed in either.
  const sent: string[] = []
  page.on('request', (request) => sent.push(request.url() + (request.postData() ?? '')))
  await openAllDevices(page)
  await chooseCamera(page, 'Indoor cameras', 'By a code')
  await enterPassword(page)
  const code = JSON.parse((await readCode(page))!)
  // The code does hold the password in plain text, as the camera needs it. The check at the end is
  // that no request did.
  expect(code).toEqual({ ssid: 'Home', password: 'sunflower', key: expect.any(String) })
  await press(page, 'I heard the sound')
  await finish(page)
  // Comparing with an empty list, and not just counting, makes a failure show the requests that
  // held the password.
  await expect.poll(() => sent.filter((text) => text.includes('sunflower'))).toEqual([])
  simulator.forgetProblems()
}, 120_000)

test('of a partner’s two cameras one is added, and the refused one stays', async () => {
  const page = await openOn(simulator)
  await openAllDevices(page)
  await chooseCamera(page, 'Outdoor cameras', 'Over Wi-Fi')
  // With this fault the search for the partner's cameras fails, and “Try again” leads back to the
  // Wi-Fi form, so the password is entered anew.
  getAir(simulator.world).faults.set('kit', 1)
  await enterPassword(page)
  await see(page, 'The device stopped answering')
  getAir(simulator.world).faults.clear()
  await press(page, 'Try again')
  await enterPassword(page)
  await see(page, 'Cameras found')
  // Leaves while the cameras are listed but none has been added. The app goes back to the choice
  // of ways, and the search in the phone has to end with it.
  await page.keyboard.press('Escape')
  await press(page, 'Confirm')
  await see(page, 'By sound')
  await expect.poll(isKitSearching).toBe(false) // the phone sends out the password no more
  await press(page, 'All devices')
  // The second round starts from another kind and another way, and still leads to the same
  // partner's cameras.
  await chooseCamera(page, 'Doorbells', 'By a code')
  await enterPassword(page)
  await see(page, 'Pond camera')
  await press(page, 'Done')
  // The refused camera keeps its row, now with the reason and the code in it, while the one that
  // was added has left the list. “Done” can then be pressed again to finish without the refused
  // one.
  await inFront(page.getByRole('checkbox', { name: /^Pond camera, .*somebody else \(30004\)/ })).waitFor()
  await expect.poll(() => inFront(page.getByRole('checkbox', { name: /^Carport camera/ })).count()).toBe(0)
  await press(page, 'Done')
  await finish(page)
  await expect.poll(isKitSearching).toBe(false)
  await expect.poll(() => isAtHome('Carport camera')).toBe(true)
  simulator.forgetProblems()
}, 120_000)

test('a home hub by its code; an infrared blaster, whose page opens', async () => {
  const page = await openOn(simulator)
  await scan(page)
  // The first linking fails by this fault, and the scanner stays open, so the same code can be
  // shown again without another `scan`.
  getAir(simulator.world).faults.set('hub', 500)
  const code = 'ADDDEVICE_c204_us_10009a2204_key204'
  showCode(code)
  await see(page, 'Linking didn’t work. Please try again.')
  getAir(simulator.world).faults.clear()
  await page.waitForTimeout(1600) // a code that stays before the camera is read once
  showCode(code)
  await finish(page)
  await expect.poll(() => isAtHome('Den hub')).toBe(true)

  await openAllDevices(page)
  await press(page, 'Infrared remote')
  await press(page, 'Next')
  await enterPassword(page)
  await see(page, 'Get to know it')
  await finish(page)
  // Polled, since the thing can be in the home before its params have arrived.
  await expect.poll(() => find('New blaster')?.itemData['params'].ir_device_type).toBe(2)
  await search(page, 'New blaster')
  await page.getByRole('button', { name: 'New blaster, details' }).click()
  await page.getByRole('heading', { name: 'New blaster' }).waitFor()
  simulator.forgetProblems()
}, 120_000)

/**
 * Starts from the home page, where the “More” menu is, so the page of adding has to be closed
 * before.
 */
async function search(page: Page, name: string): Promise<void> {
  await press(page, 'More')
  await page.getByRole('menuitem', { name: 'Search' }).click()
  await page.getByRole('textbox').fill(name)
}
const hubId = '10009a0195'
/** All hubs of all homes are in the same network here. */
const serve = (...matterServiceList: string[]) => {
  // Only hubs with uiid 195 get the report, each by its own device id; a thing without `extra` is
  // passed over.
  for (const { itemData } of simulator.world.things)
    if (itemData['extra']?.uiid === 195) run('report', { id: itemData['deviceid'], params: { matterServiceList } })
}
/** From the scanner to the page that looks for the device. */
async function startMatter(page: Page, text: string): Promise<void> {
  // “Before you add it” shows that the code was understood as a Matter code. Pressing “Next”
  // earlier could hit a page that isn't there yet.
  await scan(page)
  showCode(text)
  await see(page, 'Before you add it')
  await press(page, 'Next')
}
async function openMatter(system?: System): Promise<Page> {
  // All three are needed before the app opens: the location, the permission for Bluetooth, and
  // Bluetooth being on.
  for (const what of ['location', 'bluetooth', 'bluetoothOn']) getAir(simulator.world).answers.set(what, 'granted')
  return openOn(simulator, system)
}
const plug = 'MT:Y.K9042C00KA0648G00'

test('a Matter plug needs a hub in the same network; then it is in the home, and switches', async () => {
  const page = await openMatter()
  const hubs = simulator.world.things.filter(({ itemData }) => [195, 219, 223, 228].includes(itemData['extra']?.uiid))
  // With these hubs offline the app finds none that could take the plug in, and says so before it
  // asks for any password.
  for (const hub of hubs) simulator.world.setOnline(hub, false)
  await settle(page)
  await startMatter(page, plug)
  await see(page, 'You need a Matter hub for this device')
  await press(page, 'Go back')
  for (const hub of hubs) simulator.world.setOnline(hub, true)
  // This hub alone is moved to “Home5G”. It is online, but the phone in “Home” isn't in its
  // network, so “Next” stays disabled.
  run('hubWifi', { id: hubId, ssid: 'Home5G' })
  await settle(page)

  await startMatter(page, plug)
  await see(page, 'No Matter hub in this network')
  const next = inFront(page.getByRole('button', { name: 'Next', exact: true }))
  await expect.poll(() => next.isDisabled()).toBe(true)
  // First the phone goes to the hub, then both go back to “Home”. The button has to follow each
  // change by itself, for which the polls allow up to 30 seconds.
  getAir(simulator.world).move(getHost(), 'Home5G')
  await expect.poll(() => next.isDisabled(), { timeout: 30_000 }).toBe(false)
  run('hubWifi', { id: hubId })
  getAir(simulator.world).move(getHost(), 'Home')
  await expect.poll(() => next.isDisabled(), { timeout: 30_000 }).toBe(false)
  await enterPassword(page, 'moonflower')
  await see(page, 'Check who made it')
  await see(page, 'It couldn’t get on your Wi-Fi')
  // The way back from the failure finds the device still there, so the password can be mended
  // without scanning again.
  await press(page, 'Check the password')
  await see(page, 'Your device is there')
  await mendPassword(page, 'moonflower')
  await finish(page)
  const getState = () => find('Matter plug')?.itemData['params'].switches[0].switch
  await expect.poll(getState).toBe('off')
  await search(page, 'Matter plug')
  await page.getByRole('switch', { name: 'Matter plug' }).click()
  // The switch was tapped on the page, but the state is read from the world: this shows that the
  // command reached the plug.
  await expect.poll(getState).toBe('on')
  simulator.forgetProblems()
}, 180_000)

test('a hub that doesn’t serve lamps yet does after its update; an unknown maker is asked about', async () => {
  // The lamp's type isn't in this list. The second call reports more types, and “Try again” must
  // then use the new list.
  serve('266')
  const page = await openMatter()
  await startMatter(page, 'MT:Y.K9042C00KA0648G01')
  await see(page, 'Your hub needs newer firmware for this device')
  serve('266', '269', '14')
  await settle(page)
  await press(page, 'Try again')
  await page.getByText('Your hub needs newer firmware for this device').waitFor({ state: 'detached' })
  await enterPassword(page)
  await finish(page)
  await expect.poll(() => isAtHome('Matter lamp')).toBe(true)

  await startMatter(page, '3497-011-2335') // its code in digits
  await enterPassword(page)
  await see(page, 'Nobody vouches for this device')
  // A “no” to the question counts as a failed attempt with a code. The second attempt goes through
  // the password again, up to the same question.
  await press(page, 'Cancel')
  await see(page, 'Code 30004')
  await press(page, 'Try again')
  await enterPassword(page)
  await press(page, 'Add it anyway')
  await finish(page)
  await expect.poll(() => isAtHome('Nameless plug')).toBe(true)
  simulator.forgetProblems()
}, 180_000)

test('a Matter bridge on an iPhone brings its devices, to be named one by one', async () => {
  const page = await openMatter('ios')
  // The connection is refused until the faults are cleared, so the failure comes after the device
  // was found and not during the search.
  getMatterAir(simulator.world).faults.set('connect', 'refuse')
  await startMatter(page, 'MT:Y.K9042C00KA0648G02')
  await see(page, 'Your device is there')
  await press(page, 'Next') // it is on the network already, and needs no password
  await see(page, 'Code 30005')
  getMatterAir(simulator.world).faults.clear()
  await press(page, 'Try again')
  await see(page, 'Your device is there')
  await press(page, 'Next')
  await see(page, 'Lamp behind the box')
  await press(page, 'Plug behind the box')
  await inFront(page.getByRole('textbox', { name: 'Name', exact: true })).fill('Fountain')
  await press(page, 'Done')
  // Waits until the list shows the new name, as the form and the list both end with “Done”.
  await inFront(page.getByRole('button', { name: 'Fountain' })).waitFor()
  await press(page, 'Done')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  // the sensor is of a kind that the app doesn't know
  await expect.poll(() => find('Box in the hall')?.itemData['params'].subDevices?.length).toBe(2)
  simulator.forgetProblems()
}, 180_000)

/** Its time runs from its answer on. */
async function waitForHub(page: Page): Promise<void> {
  await see(page, 'The hub is looking for devices')
  // Matches 170 to 179. Callers move the clock only after this, since time that passes before the
  // hub's answer wouldn't count.
  await see(page, /^17\d$/)
}

test('devices join a hub that looks for them, until it is full', async () => {
  // `hub` is the world's own thing and is kept for the whole test, so its data further down
  // include the devices that have joined by then.
  const hub = find('House guard')!
  const page = await openOn(simulator)
  await search(page, 'House guard')
  await page.getByRole('button', { name: 'House guard, details' }).click()
  await press(page, 'Add')
  await see(page, 'The hub is looking for devices')
  await page.keyboard.press('Escape') // before the hub has answered
  await see(page, /^0 added\. Stop looking for more\?/)
  // Cancel here means going on with the search, and not stopping it.
  await press(page, 'Cancel')
  await waitForHub(page)
  // 41 simulated seconds bring two devices, where 21 seconds bring one in the journeys that need a
  // single device.
  simulator.world.clock.step(41_000)
  await see(page, 'Joined so far: 2')
  await page.keyboard.press('Escape')
  await see(page, /^2 added\. Stop looking for more\?/)
  await press(page, 'Cancel')
  await press(page, 'Show them')
  await see(page, 'New button')

  const { params } = hub.itemData
  // The limit leaves one free place, counted after the first round: with 5 devices in the hub it
  // becomes 6. The same 41 seconds that brought two before can now bring only one.
  run('report', { id: hub.itemData['deviceid'], params: { subDevMaxNum: params.subDevices.length + 1 } })
  await settle(page)
  await press(page, 'Add')
  await waitForHub(page)
  simulator.world.clock.step(41_000)
  await see(page, /^1 joined\. The hub is full now\./)
  await press(page, 'Confirm')
  // The search has to be gone before “Add” is pressed again. The hub is full by then, so this
  // press gives the message and starts no search.
  await page.getByText('The hub is looking for devices').waitFor({ state: 'detached' })
  await press(page, 'Add')
  await see(page, 'This hub is full. Remove a device to add another.')
  simulator.forgetProblems()
}, 180_000)

test('the code of a Zigbee device leads to one of the hubs, and ends on its page', async () => {
  unpack('Zigbee door')
  const page = await openOn(simulator)
  await scan(page)
  // This code is a link with the id of the device, and not a bare id. It leads to instructions in
  // a frame, whose button is pressed next.
  showCode('https://orvane.link/add-ap-device?id=1000219b77')
  await page.frameLocator('iframe').last().getByRole('button', { name: 'My device is ready' }).click()
  await see(page, 'Which hub takes it in?')
  // The code names the device but no hub, so the user picks one; its page is where the journey has
  // to end.
  await press(page, 'Large panel')
  await waitForHub(page)
  simulator.world.clock.step(21_000)
  await press(page, 'Show them')
  await page.getByRole('heading', { name: 'Large panel' }).waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('tab', { name: 'Home' }).waitFor()
  simulator.forgetProblems()
}, 120_000)

test('a hub in the network is added by one tap, or the cloud says no', async () => {
  unpack('Zigbee hub')
  const page = await openOn(simulator)
  await openAllDevices(page)
  await press(page, 'Zigbee hub')
  await press(page, 'Next')
  await see(page, 'Hubs nearby')
  // The cloud's refusal is set to this number, and the page must show the same one to the user.
  getAir(simulator.world).faults.set('register', 30012)
  // The hubs nearby are listed by device id, as they have no name in the home yet.
  await press(page, '1000219b66')
  await see(page, 'Code 30012')
  getAir(simulator.world).faults.clear()
  // “Try again” goes back to the list and doesn't repeat the registration, so the hub has to be
  // tapped once more.
  await press(page, 'Try again')
  await press(page, '1000219b66')
  await finish(page)
  await expect.poll(() => isAtHome('Zigbee hub')).toBe(true)
  simulator.forgetProblems()
}, 120_000)
