/*
 * Follows recordings from four sources: an old phone used as a camera, the cloud, this phone's own
 * storage and a camera's card. The tests act on the page and compare it with the simulator's
 * records of settings, fetched files and saved items. Faults are switched on through `act` and
 * ended after each test, so that one test's fault doesn't reach the next. The order of the tests
 * matters, as the last one says of itself.
 */
import { afterEach, expect, test } from 'vitest'
import { getVideos } from '../../simulator/cloud/cameraVideos'
import { getCameras } from '../../simulator/native/cameras/Camera'
import { getPhoneCamera } from '../../simulator/native/cameras/requests'
import { button, goBack, inTimeZone, openDevice, openHome, pick, press, see, worldOf } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { find } = simulator
const { idOf, act } = worldOf(simulator)
const front = 'Front door camera'
const getCameraSettings = () => getCameras(simulator.world).findByThing(find(front))!.settings
const getSavedKinds = () => getCameras(simulator.world).gallery.map(({ kind }) => kind)
/**
 * Keeps the clips alone, so that other fetched files don't disturb the counts below.
 */
const getFetchedClips = () => getVideos(simulator.world).fetched.filter((file) => file.startsWith('clip'))
/** Ends the faults that a test has set. */
afterEach(() => act('videoFaults', { clip: undefined, losesPicture: false }))

test('the recordings of an old phone are played and deleted while it’s connected, and its motion detection can be set', async () => {
  const phone = await openHome(simulator)
  const getOldPhoneParams = () => find('Old phone').itemData['params']
  await openDevice(phone, 'Porch', 'Old phone')
  await phone.getByRole('img', { name: /^Old phone, live/ }).waitFor()
  // The picture must be lost before the list opens and asks for it. Of five rows, four then show a
  // picture.
  getPhoneCamera(simulator.world, find('Old phone')).lostPictures.add('picture-1')
  await press(phone, 'Recordings')
  await see(phone, 'Yesterday')
  const rows = phone.getByRole('button', { name: /Movement · 10 s$/ })
  await expect.poll(() => rows.count()).toBe(5)
  await expect.poll(() => phone.locator('img[src^="blob:"]').count()).toBe(4)
  await rows.nth(1).click()
  await phone.getByRole('button', { name: 'Pause' }).waitFor()
  await press(phone, 'Delete')
  // The page and the dialog both have a Delete button, so the search is limited to the dialog.
  await phone.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await see(phone, 'Recording deleted')
  await goBack(phone)
  await expect.poll(() => rows.count()).toBe(4)
  await goBack(phone)

  // what it looks out for
  await press(phone, 'Motion detection')
  // Has no `checked` filter, so the same locator finds the switch whether it's on or off.
  const watches = phone.getByRole('switch', { name: /^Motion detection/ })
  await watches.click()
  await expect.poll(() => getOldPhoneParams().motion_detect).toBe(0)
  // Lets the page take in the change before the next click on the same switch.
  await settle(phone)
  await watches.click()
  await expect.poll(() => getOldPhoneParams().motion_detect).toBe(2)
  await pick(phone, 'High')
  await expect.poll(() => getOldPhoneParams().motion_detect).toBe(3)
  await goBack(phone)
  await press(phone, 'Settings')
  await press(phone, 'Record on the camera')
  // Matches the switch only while it's on. After the click it finds nothing, until the report
  // below turns detection on again, which is what `films.waitFor()` waits for.
  const films = phone.getByRole('switch', { name: 'Record movement', checked: true })
  await films.click()
  // Recording movement and motion detection share one param: turning this switch off also stores
  // 0.
  await expect.poll(() => getOldPhoneParams().motion_detect).toBe(0)
  await settle(phone)
  simulator.world.report(find('Old phone'), { motion_detect: 3 }) // another phone turns it on again
  await films.waitFor()

  // the line goes while the list is open
  await press(phone, 'Recordings')
  await expect.poll(() => rows.count()).toBe(4)
  await settle(phone)
  // The line is taken once the list has loaded, so the rows are still there to tap, but playing
  // one needs the live view again.
  await act('takeLine', { id: idOf('Old phone') })
  await rows.first().click()
  await see(phone, /^Open the live view first/)
  await press(phone, 'Live view')
  await phone.getByRole('img', { name: /^Old phone, live/ }).waitFor()
})

test('recordings in the cloud are downloaded once each, and can be saved to the phone or deleted', async () => {
  const phone = await openHome(simulator)
  // Must be set before the camera's page opens, so that the pictures are requested with the fault
  // in place.
  await act('videoFaults', { losesPicture: true })
  await openDevice(phone, 'Porch', front)
  await press(phone, 'Recordings')
  await settle(phone)
  await expect.poll(() => phone.locator('img[src^="blob:"]').count()).toBeGreaterThan(4) // the others aren't lost with it
  const rows = phone.getByRole('button', { name: /(Movement|An event) · 10 s$/ })
  await rows.nth(1).click()
  await settle(phone)
  await phone.getByRole('radio', { name: /^Yesterday, has recordings/ }).waitFor()
  await phone.getByRole('button', { name: 'Pause' }).waitFor()
  await expect.poll(getFetchedClips).toHaveLength(1)

  // two in a hurry, and the first once more
  await rows.nth(0).click()
  await rows.nth(2).click()
  // One clip was fetched before; the two quick taps add one each, even though the second tap
  // didn't wait for the first.
  await expect.poll(getFetchedClips).toHaveLength(3)
  await settle(phone)
  for (const place of [0, 1, 2]) await rows.nth(place).click()
  await phone.getByRole('button', { name: 'Pause' }).waitFor()
  // Gives a needless download time to show up; the count must still be 3 after all three rows are
  // tapped again.
  await settle(phone)
  await expect.poll(getFetchedClips).toHaveLength(3)

  await press(phone, 'Save to gallery')
  await see(phone, 'Clip saved to your gallery')
  await expect.poll(getSavedKinds).toEqual(['clip'])
  await press(phone, 'Photo')
  await see(phone, 'Photo saved to your gallery')
  await press(phone, 'Delete')
  await phone.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await see(phone, 'Recording deleted')
  await see(phone, 'Choose a recording below')

  await act('videoFaults', { clip: 'cut' })
  // This row hasn't been played yet, so its clip must be downloaded and meets the fault.
  await rows.nth(3).click()
  await see(phone, 'Couldn’t load the clip')
  await act('videoFaults', { clip: undefined, losesPicture: false })
  await press(phone, 'Try again')
  await phone.getByRole('button', { name: 'Pause' }).waitFor()
  // The last fetched clip is the one that is open now. Without its prefix, the entry is the name
  // that `remove` takes. Deleting a clip that is already gone must still lead back to the empty
  // player.
  getVideos(simulator.world).remove(idOf(front), getFetchedClips().at(-1)!.replace('clip ', '')) // another phone is first
  await press(phone, 'Delete')
  await phone.getByRole('dialog').getByRole('button', { name: 'Delete' }).click()
  await see(phone, 'Choose a recording below')
  await phone.getByRole('radio', { name: /^Yesterday/ }).click()
  await rows.first().waitFor()
  simulator.forgetProblems()

  // nothing of the home stays behind
  const countFiles = () =>
    phone.evaluate(
      () =>
        new Promise<number>((done) => {
          // Opens the database in which the app keeps its files and counts the keys that end in
          // .mp4 or .jpg.
          const opening = indexedDB.open('orvane-files')
          opening.onsuccess = () => {
            const all = opening.result.transaction('info').objectStore('info').getAllKeys()
            all.onsuccess = () => {
              // An open connection would block the deletion or upgrade of the database, so it's
              // closed before the count is returned.
              opening.result.close()
              done(all.result.filter((path) => /\.(mp4|jpg)$/.test(String(path))).length)
            }
          }
        }),
    )
  // There must be files before signing out, or the count of 0 at the end would prove nothing.
  await expect.poll(countFiles).toBeGreaterThan(3)
  // Three steps back, one for each page named here, lead to where the tabs are.
  for (const _ of ['player', 'list', 'camera']) await goBack(phone)
  await phone.getByRole('tab', { name: 'Me', exact: true }).click()
  await press(phone, 'Settings')
  await press(phone, 'Sign out')
  await phone.getByRole('dialog').getByRole('button', { name: 'Sign out' }).click()
  await phone.getByRole('button', { name: 'Sign in', exact: true }).waitFor()
  await expect.poll(countFiles).toBe(0)
})

test('a clip recorded from a camera without cloud storage is listed under “This phone”', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await phone.context().grantPermissions(['camera', 'microphone'])
  await openDevice(phone, 'Cameras', 'Gate camera')
  await phone.getByRole('img', { name: 'Gate camera, live' }).waitFor()
  await press(phone, 'Record')
  await phone.getByText('00:00:02').waitFor() // the clip holds only what a busy browser has drawn by then
  // The same button starts and ends the recording.
  await press(phone, 'Record')
  await see(phone, 'Clip saved')
  await press(phone, 'Recordings')
  await phone.getByRole('tab', { name: 'This phone' }).click()
  await expect.poll(() => phone.getByRole('tab', { name: 'Cloud' }).count()).toBe(0)
  await button(phone, /^\d\d:\d\d/).click()
  // A `readyState` of 2 or more means that the video has a frame to show at its current position.
  const hasPicture = () => phone.locator('video').evaluate((video) => (video as HTMLVideoElement).readyState > 1)
  await expect.poll(hasPicture).toBe(true)
})

// the last test: the first phone that asks for recordings in the cloud decides when their days begin
test('recordings on a camera’s card are listed in the camera’s time zone, wherever the phone is', async () => {
  getCameraSettings()['isRecording'] = '1'
  const phone = await openHome(simulator)
  // Runs once in each time zone below and expects 22:13 both times.
  const playCardRecording = async () => {
    await openDevice(phone, 'Porch', front)
    await press(phone, 'Recordings')
    await phone.getByRole('tab', { name: 'Card' }).click()
    await button(phone, /^22:13/).waitFor()
    await press(phone, /^22:13/)
    await settle(phone)
    await phone.getByText(/, 22:13$/).waitFor()
    await phone.getByRole('img', { name: `${front}, recorded, sharp` }).waitFor()
    await press(phone, 'Next recording')
    // The time must go and come back, which shows that Next and Previous really change the
    // recording.
    await phone.getByText(/, 22:13$/).waitFor({ state: 'detached' })
    await press(phone, 'Previous recording')
    await phone.getByText(/, 22:13$/).waitFor()
    await phone.getByRole('slider', { name: 'Playback position' }).press('ArrowUp')
    await press(phone, 'Pause')
    await button(phone, 'Play').waitFor()
  }
  // The two zones are 16 or 17 hours apart, so a list in the phone's local time couldn't show
  // 22:13 in both.
  for (const timezone of ['Asia/Tokyo', 'America/Los_Angeles']) await inTimeZone(phone, timezone, playCardRecording)
})
