/*
 * Plays journeys with cameras behind hubs, an old phone used as a camera, and a tablet that can be
 * called. The app's side is seen in the label of the picture, which spells out how it looks, and
 * in the words on the page. The simulator's side is seen in the requests a camera heard, the
 * phone's gallery, and the state of its microphone and speaker. Faults such as a cut line or a
 * busy camera are set through the panel's commands, often while the page is open, to see whether
 * it recovers.
 */
import type { Page } from 'playwright-core'
import { expect, test, vi } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { joinHub } from '../../simulator/devices/hubs'
import { getCameras } from '../../simulator/native/cameras/Camera'
import { getLines } from '../../simulator/native/cameras/lines'
import { panelCommands } from '../../simulator/panel/commands'
import { describeLook } from '../../src/native/standIns/testPicture'
import { beginAutomation, goBack, openDevice, openHome, press, see } from './atHome'
import { called, hide, settle, useSimulator } from './phone'

const simulator = useSimulator({ hasMicrophone: true, staysOpen: true })
const { find } = simulator
/** Runs a command of the simulator's panel for a camera. */
const act = (command: string, name: string, fields: object = {}) =>
  panelCommands[command]!(simulator.world, { id: find(name).itemData['deviceid'], ...fields })
/** The names of the requests that a camera has received from the app. */
const getReceivedRequests = (name: string) => getLines(simulator.world).find(find(name))?.heard ?? []

/** The photos and clips that the app has saved on the phone. */
const getGallery = () => getCameras(simulator.world).gallery
/** The state of the phone's microphone and speaker. */
const getSound = () => getCameras(simulator.world).sound
/** The label of the picture that the old phone, which serves as a camera, shows now. */
const describeOldPhonesPicture = () => describeLook(getLines(simulator.world).getLook(find(old)))

/**
 * The label must match as a whole. Waiting for "live" doesn't pass on a picture that is "live,
 * sharp", so each change of look can be awaited by its full label.
 */
const waitForPicture = (phone: Page, label: string) => phone.getByRole('img', { name: label, exact: true }).waitFor()
/**
 * The function above may name this constant before its line, because it runs only once the tests
 * do.
 */
const old = 'Old phone'

test('the cameras of a gateway can be watched, and a new one appears in the list', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await openDevice(phone, 'Cameras', 'Camera gateway')
  await see(phone, 'Cameras: 2 of 8')
  await press(phone, 'Watch Barn camera')
  await waitForPicture(phone, 'Barn camera, live')
  // The pattern asks for a digit from 1 to 9 before the unit, so a rate of 0 doesn't count. The
  // locator then goes up to the parent, whose opacity is checked.
  const words = phone.getByText(/[1-9].*kb\/s/).locator('..')
  // Asks just for the line to be in the document, since it is meant to fade. Computed styles are
  // texts, hence '0' below.
  await words.waitFor({ state: 'attached' })
  await expect.poll(() => words.evaluate((line) => getComputedStyle(line).opacity)).toBe('0')
  await press(phone, 'Full screen')
  await press(phone, 'Exit full screen')
  await goBack(phone)
  await press(phone, 'Stable camera')
  await waitForPicture(phone, 'Stable camera, live')
  await press(phone, 'Standard definition')
  await waitForPicture(phone, 'Stable camera, live, sharp')
  await goBack(phone)
  await settle(phone)
  // The camera joins while the gateway's page is in front. The count must go from 2 to 3 without
  // the user doing anything.
  joinHub(simulator.world, find('Camera gateway'), { name: 'Hay camera', uiid: 171 })
  await see(phone, 'Cameras: 3 of 8')
  await phone.getByRole('button', { name: called('Hay camera') }).waitFor()
})

test('the light of a hub’s camera can be turned on; if the hub is offline, the camera’s page says so', async () => {
  const phone = await openHome(simulator, 'Workbench')
  const yard = 'Yard camera'
  await openDevice(phone, 'Cameras', yard)
  await waitForPicture(phone, `${yard}, live`)
  await expect.poll(() => getReceivedRequests(yard)).toContain('AppVersionReq')
  simulator.world.report(find(yard), { torch: 1 })
  await waitForPicture(phone, `${yard}, live, lit`)
  const lamp = phone.getByRole('button', { name: 'Light', exact: true, pressed: true })
  // The report lights the picture, yet the button isn't expected to look pressed until the user
  // presses it. With the old phone below, a report alone is enough for that.
  await expect.poll(() => lamp.count()).toBe(0)
  await press(phone, 'Light')
  await lamp.waitFor()
  await press(phone, 'Full screen')
  await press(phone, 'Exit full screen')
  await goBack(phone)
  // The hub goes offline, not the camera. The page must name the hub as the cause, and get the
  // picture back by itself when the hub returns.
  simulator.world.setOnline(find('Yard hub'), false)
  await settle(phone)
  await openDevice(phone, 'Cameras', yard)
  await see(phone, /hub/i)
  simulator.world.setOnline(find('Yard hub'), true)
  await waitForPicture(phone, `${yard}, live, lit`)
})

test('the page of an offline tablet says what to check on it', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await openDevice(phone, 'Cameras', 'Attic tablet')
  await see(phone, /open and signed in/)
})

test('an old phone used as a camera shows its picture, which can be rotated and mirrored, and can be turned', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Porch', old)
  await waitForPicture(phone, `${old}, live`)
  await phone.getByLabel('Battery 49%').waitFor()
  await expect.poll(() => getReceivedRequests(old)).toContain('AppVersionReq')
  // The changes add up: each press adds a word to the label, and the ones before must remain.
  await press(phone, 'Rotate')
  await waitForPicture(phone, `${old}, live, upside down`)
  await press(phone, 'Mirror')
  await waitForPicture(phone, `${old}, live, upside down, mirrored`)
  await press(phone, 'Quality')
  await waitForPicture(phone, `${old}, live, upside down, mirrored, sharp`)

  const lamp = phone.getByRole('button', { name: 'Light', exact: true, pressed: true })
  await expect.poll(() => lamp.count()).toBe(0)
  simulator.world.report(find(old), { torch: 1 })
  await lamp.waitFor()
  await press(phone, 'Photo')
  await see(phone, 'Photo saved to your gallery')
  // Until the photo is there the size is undefined, which fails the comparison, and the poll tries
  // again. The limit keeps an all but empty file from passing.
  await expect.poll(() => getGallery()[0]?.size).toBeGreaterThan(1000)
  await press(phone, 'Mute')
  await see(phone, /allow muting/)
  await press(phone, 'OK')
  // The first press was turned down with an explanation. Now the camera permits muting, and the
  // same button must work without reopening the page.
  await act('lineFaults', old, { mayMute: true })
  await settle(phone)
  await press(phone, 'Mute')
  await expect.poll(() => find(old).itemData['params'].speakOn).toBe(false)
  await phone.getByRole('button', { name: 'Mute', exact: true, pressed: true }).waitFor()

  await press(phone, 'Turn the camera')
  // The delay lies between pressing and letting go, so the button is held for a second and a half.
  // Turning left makes `pan` negative.
  await phone.getByRole('button', { name: 'Left', exact: true }).click({ delay: 1500 })
  await expect.poll(() => getLines(simulator.world).getLook(find(old)).pan).toBeLessThan(-1)

  // the finger goes while the phone has no network
  const turn = vi.spyOn(getLines(simulator.world), 'turn')
  /** The direction of the last command to turn the camera: 2 is right, 0 stops it. */
  const getLastDirection = () => turn.mock.lastCall?.[1]
  // The spy records the calls and still passes them on, so the camera really turns. Its second
  // argument is the direction, and before the first call there is none.
  await phone.getByRole('button', { name: 'Right', exact: true }).hover()
  await phone.mouse.down()
  await expect.poll(getLastDirection).toBe(2)
  await settle(phone)
  // The network goes before the finger lifts, so the command to stop can't get through at that
  // moment. It must arrive once the phone is online again, or the camera would go on turning.
  await phone.context().setOffline(true)
  await phone.mouse.up()
  await settle(phone)
  await phone.context().setOffline(false)
  await expect.poll(getLastDirection).toBe(0)
  simulator.forgetProblems()
})

test('leaving the page mutes the microphone', async () => {
  const phone = await openHome(simulator)
  // Presses the card without choosing the room first, as going back leads to the list where it was
  // last shown.
  const reopenCamera = async () => {
    await phone.getByRole('button', { name: `${old}, details` }).click()
    await waitForPicture(phone, describeOldPhonesPicture())
  }
  await openDevice(phone, 'Porch', old)
  // The label is worked out from the camera's present look, so the test doesn't depend on whether
  // an earlier one left the picture rotated or mirrored.
  await waitForPicture(phone, describeOldPhonesPicture())
  await press(phone, 'Listen')
  await press(phone, 'Talk')
  await expect.poll(getSound).toEqual({ microphone: 'open', isLoud: true, speakerOn: true })
  await goBack(phone)
  await expect.poll(getSound).toEqual({ microphone: 'closed', isLoud: false, speakerOn: true })
  // `arrayContaining` checks that these requests are among those received; it says nothing about
  // their order or about others.
  await expect
    .poll(() => getReceivedRequests(old))
    .toEqual(expect.arrayContaining(['AudioOnReq', 'TrackOnReq', 'TrackOffReq', 'OffLine']))

  // the app goes to the background
  await settle(phone)
  await reopenCamera()
  await press(phone, 'Talk')
  await expect.poll(() => getSound().microphone).toBe('open')
  await hide(phone, true)
  await expect.poll(getSound).toEqual({ microphone: 'closed', isLoud: false, speakerOn: true })
  await expect.poll(() => getReceivedRequests(old)).toContain('OffLine')
  await hide(phone, false)
  await waitForPicture(phone, describeOldPhonesPicture())
  // After the return the picture comes back by itself, but the microphone stays silent until the
  // user presses Talk again.
  await expect.poll(() => getSound().microphone).toBe('silent')
  await goBack(phone)

  // the microphone is allowed only after leaving
  await settle(phone)
  // Replaces the browser's request for the microphone with one that waits for the test. It notes
  // in `isAsked` that the app has asked, holds back until `allow` is called, and leaves the stream
  // in `lateStream` for the check at the end.
  await phone.evaluate(() => {
    const { mediaDevices } = navigator
    // The browser's method needs its own object as `this`, so it is bound before it is called by
    // itself.
    const ask = mediaDevices.getUserMedia.bind(mediaDevices)
    // Puts the promise's resolving function on the global object, where a later `evaluate` can
    // reach it.
    const allowed = new Promise((allow) => Object.assign(globalThis, { allow }))
    mediaDevices.getUserMedia = async (what) => {
      Object.assign(globalThis, { isAsked: true })
      await allowed
      const stream = await ask(what)
      Object.assign(globalThis, { lateStream: stream })
      return stream
    }
  })
  await phone.getByRole('button', { name: `${old}, details` }).click()
  await see(phone, 'Connecting to the camera…')
  // The page may be left only after the app has asked; otherwise there would be no pending request
  // to answer late.
  await phone.waitForFunction(() => 'isAsked' in globalThis)
  await goBack(phone)
  await phone.evaluate(() => (globalThis as unknown as { allow(): void }).allow())
  // A stream that arrives after the user has left must be stopped. Before it arrives the result is
  // undefined; afterwards its single track must have ended, as a live one would keep the
  // microphone in use.
  await expect
    .poll(() =>
      phone.evaluate(() =>
        (globalThis as { lateStream?: MediaStream }).lateStream?.getTracks().map(({ readyState }) => readyState),
      ),
    )
    .toEqual(['ended'])
})

test('if a camera is offline, busy or loses its connection, its page says why, and the picture returns', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Porch', old)
  await waitForPicture(phone, describeOldPhonesPicture())
  // The line comes back after two seconds, and the message must go without a press.
  await act('cutLines', old, { seconds: 2 })
  await see(phone, /can’t be reached/)
  await phone.getByText(/can’t be reached/).waitFor({ state: 'detached' })
  // The camera is made busy before its line is taken away, so the attempt to connect again is the
  // one that is refused.
  await act('lineFaults', old, { isBusy: true })
  await act('takeLine', old)
  await see(phone, /can’t be reached/)
  await press(phone, 'Try again')
  await see(phone, /Too many people/)
  await press(phone, 'Motion detection') // needs no picture
  await see(phone, 'Sensitivity')
  await goBack(phone)
  // The camera stops being busy before it goes offline and returns, so nothing stands in the way
  // of the new connection.
  await act('lineFaults', old, { isBusy: false })
  simulator.world.setOnline(find(old), false)
  await see(phone, /camera is offline/)
  simulator.world.setOnline(find(old), true)
  await phone.getByText(/camera is offline/).waitFor({ state: 'detached' })
  await phone.getByLabel('Battery 49%').waitFor()
})

test('an automation sounds an old phone’s siren when its battery is low', async () => {
  const phone = await openHome(simulator)
  await beginAutomation(phone, 'Porch', old)
  // The condition is already chosen when the list opens, so it can be saved as it is.
  await phone.getByRole('radio', { name: /Battery at most 20%/, checked: true }).waitFor()
  await press(phone, 'Save')
  await see(phone, /Battery at most 20%/)
  await press(phone, 'Add an action')
  await press(phone, 'Control a device')
  // The home behind has a tab for the same room, so the last one is taken, which lies in front.
  await phone.getByRole('tab', { name: 'Porch' }).last().click()
  await press(phone, old)
  await see(phone, 'Siren')
  await press(phone, 'Save')
  await press(phone, 'Save')
  await phone.getByLabel('Scene name').fill('Charge me')
  await press(phone, 'Save')
  // The battery may fall only once the cloud holds the automation, as a report that came earlier
  // would find nothing to start.
  await expect.poll(() => getSceneBook(simulator.world).scenes.some(({ name }) => name === 'Charge me')).toBe(true)
  await settle(phone)
  // 19 is within "at most 20%", so the siren must sound.
  simulator.world.report(find(old), { battery: 19 })
  await expect.poll(() => find(old).itemData['params'].alarm).toBe(1)
})

const tablet = 'Porch tablet'
test('a tablet’s live picture can be switched between its two cameras', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Porch', tablet)
  await press(phone, 'Live view')
  await waitForPicture(phone, `${tablet}, live`)
  await phone.getByRole('img', { name: `${tablet}, live` }).click({ force: true }) // whatever lies on it
  await press(phone, 'Switch camera')
  await expect.poll(() => find(tablet).itemData['params'].lens_facing).toBe('back')
  await press(phone, 'Photo')
  await see(phone, 'Photo saved to your gallery')
  await press(phone, 'Talk')
  await expect.poll(() => getSound().microphone).toBe('open')
  await goBack(phone)
  // Leaving the tablet's page must close the microphone that Talk opened, just as with the old
  // phone.
  await expect.poll(() => getSound().microphone).toBe('closed')
})

test('a call to a tablet continues after a short interruption, and is listed afterwards', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Porch', tablet)
  await press(phone, 'Call')
  await phone
    .getByRole('button', { name: called('Call') })
    .last()
    .click()
  await see(phone, 'Ringing…')
  const getConnection = () => getLines(simulator.world).find(find(tablet))!
  await expect.poll(() => [getConnection().offers, getConnection().answers]).toEqual([3, 1])
  // While it rings, the microphone is ready but silent. It may open only when the other side has
  // answered.
  await expect.poll(() => getSound().microphone).toBe('silent')
  // Installed once the line stands but before the call is answered, so the length of the call is
  // counted on a clock that the test can move. It runs on normally until it is pushed forward.
  await phone.clock.install()
  await act('sayOnLine', tablet, { text: 'CallAnswered' })
  await phone.getByText('00:01').waitFor()
  await expect.poll(() => getSound().microphone).toBe('open')
  await act('cutLines', tablet, { seconds: 2 })
  await see(phone, 'Connecting…')
  await phone.getByText('Connecting…').waitFor({ state: 'detached' })
  // A call that has been answered must not end as unanswered when the time for ringing is over,
  // even after an interruption.
  await phone.clock.fastForward(70_000) // longer than it may ring
  // A few real seconds pass besides the 70 skipped, so any length from 01:10 to 01:19 will do.
  await see(phone, /01:1\d/)
  await press(phone, 'Hang up')
  await see(phone, 'Call ended')
  await expect.poll(() => getSound().microphone).toBe('closed')
  await press(phone, 'Calls')
  await see(phone, /^Call: 01:1\d/)
  await goBack(phone)

  await press(phone, 'Call')
  await see(phone, 'Ringing…')
  // Nobody answers this second call, so a minute of ringing must end it.
  await phone.clock.fastForward(60_000)
  await see(phone, 'No answer')
  await settle(phone)
  // Both calls must still be listed after the app starts anew, the missed one and the one that was
  // answered.
  await phone.reload()
  await openDevice(phone, 'Porch', tablet)
  await phone.getByRole('button', { name: 'Settings', exact: true }).last().click()
  await press(phone, 'Calls')
  await see(phone, 'Not answered')
  await see(phone, /^Call: 01:1\d/)
})
