import type { Page } from 'playwright-core'
import { afterEach, expect, test } from 'vitest'
import { getCameras } from '../../simulator/native/cameras/Camera'
import { button, goBack, inTimeZone, openDevice, openHome, openSettings, pick, press, see, worldOf } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator({ staysOpen: true })
const { idOf, act } = worldOf(simulator)
const front = 'Front door camera'
const { find } = simulator
const findCamera = (name: string) => getCameras(simulator.world).findByThing(find(name))!
/** The settings that the front door camera has stored. */
const getFrontSettings = () => findCamera(front).settings
/** Lets the front door camera refuse one kind of request, or reject all; without arguments it works again. */
const setCameraFault = (only?: string, answers: string | undefined = only && 'refuse') =>
  act('cameraFaults', { id: idOf(front), answers, only, once: false })
/** Ends the faults that a test has set. */
afterEach(() => setCameraFault())

/** Opens an entry of a device's settings. */
async function openSettingsEntry(phone: Page, room: string, name: string, row: string): Promise<void> {
  await openDevice(phone, room, name)
  await press(phone, 'Settings')
  await press(phone, row)
}

test('a camera’s settings are saved on it; if it refuses one, the app says so', async () => {
  const phone = await openHome(simulator)
  await phone.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await openSettingsEntry(phone, 'Porch', front, 'Camera settings')
  await press(phone, /^Speaker volume, 60%/)
  await pick(phone, 'Low')
  await press(phone, 'Save')
  await button(phone, /^Speaker volume, Low/).waitFor()
  await expect.poll(() => getFrontSettings()['volumes'].speakerVolume).toBe(40)
  await goBack(phone)
  await press(phone, 'Camera settings')
  await button(phone, /^Speaker volume, Low/).waitFor()

  // its stream
  await press(phone, 'Stream to other apps')
  await phone.getByRole('switch', { name: 'RTSP' }).click()
  await press(phone, 'Stream password')
  await phone.locator('input').and(phone.getByLabel('Stream password')).fill('x'.repeat(33))
  await press(phone, 'Save')
  await press(phone, 'Save and show the address')
  await see(phone, /longer than 32/)
  await press(phone, 'Stream password')
  await phone.locator('input').and(phone.getByLabel('Stream password')).fill('a#b')
  await press(phone, 'Save')
  await setCameraFault('setRTSPInfo')
  await press(phone, 'Save and show the address')
  await see(phone, 'That didn’t work')
  await setCameraFault()
  await press(phone, 'Save and show the address')
  await see(phone, 'rtsp://rtsp:a%23b@192.168.1.77:554/av_stream/ch0')
  await press(phone, 'Copy')
  await expect.poll(() => phone.evaluate(() => navigator.clipboard.readText())).toMatch(/:554\/av_stream\/ch0$/)
  await goBack(phone)
  await goBack(phone)

  const before = JSON.stringify(getFrontSettings()['rtsp'])
  await setCameraFault('getRTSPInfo')
  await press(phone, 'Stream to other apps')
  await button(phone, 'Try again').waitFor()
  await expect.poll(() => phone.getByRole('switch', { name: 'RTSP' }).count()).toBe(0)
  await expect.poll(() => JSON.stringify(getFrontSettings()['rtsp'])).toBe(before)
  await setCameraFault()
})

/** Turns the wheels of the open sheet to a time; minutes in quarter hours. */
async function setClock(phone: Page, hour: number, quarter = 0): Promise<void> {
  for (const [column, row] of [hour, quarter].entries()) {
    const wheel = phone.getByRole('slider').nth(column)
    await wheel.focus()
    const now = Number(await wheel.getAttribute('aria-valuenow'))
    for (let step = now; step !== row; step += Math.sign(row - now))
      await wheel.press(row > now ? 'ArrowUp' : 'ArrowDown')
  }
  await press(phone, 'Confirm')
  await settle(phone)
}
/** Sets the times from 22:00 to 06:00. */
const setNightTimes = async (phone: Page) => {
  await press(phone, 'From')
  await setClock(phone, 22)
  await press(phone, 'To')
  await setClock(phone, 6)
}

test('a camera that doesn’t answer says so, and can be asked again', async () => {
  const phone = await openHome(simulator)
  await setCameraFault(undefined, 'reject')
  await openSettingsEntry(phone, 'Porch', front, 'Camera settings')
  await see(phone, /The camera can’t be reached/)
  await expect.poll(() => button(phone, /^Speaker volume/).count()).toBe(0)
  await setCameraFault()
  await press(phone, 'Try again')
  await button(phone, /^Speaker volume, /).waitFor()
  await goBack(phone)

  await setCameraFault(undefined, 'reject')
  await press(phone, 'Record on the camera')
  await button(phone, 'Try again').waitFor()
  await phone.getByRole('switch', { name: 'Record on the camera' }).click()
  await see(phone, /Check your connection/)
  await setCameraFault()
  await press(phone, 'Try again')
  await see(phone, 'OK')
  await goBack(phone)

  // it is the phone that has no network
  await phone.context().setOffline(true)
  for (const page of ['Camera settings', 'Record on the camera']) {
    await press(phone, page)
    await see(phone, /^Your phone is offline/)
    if (page === 'Camera settings') await goBack(phone)
  }
  await phone.context().setOffline(false)
  await phone.getByText(/^Your phone is offline/).waitFor({ state: 'detached' })
  await see(phone, 'OK')
  simulator.forgetProblems()
})

test('the camera records at the chosen hours, and keeps them if it refuses new ones; its card can be formatted', async () => {
  const phone = await openHome(simulator)
  await openSettingsEntry(phone, 'Porch', front, 'Record on the camera')
  await see(phone, 'OK')
  await press(phone, 'When to record')
  await pick(phone, 'At set times')
  await press(phone, 'Save') // there are none yet
  await settle(phone)
  await setNightTimes(phone)
  await press(phone, 'Save')
  const night = [{ index: 1, starthour: 22, startminute: 0, endhour: 6, endminute: 0 }]
  await expect.poll(() => getFrontSettings()['plans']).toEqual(night)
  await settle(phone)
  await phone.getByRole('radio', { name: 'At set times', checked: true }).waitFor()
  await press(phone, 'Set the times')
  await button(phone, /^To, 06:00 the next day/).waitFor()
  await press(phone, 'To')
  await setClock(phone, 7, 1)
  await act('cameraFaults', { id: idOf(front), answers: 'refuse', only: 'setTimerPlan', once: true })
  await press(phone, 'Save')
  await see(phone, 'That didn’t work')
  await expect.poll(() => getFrontSettings()['plans']).toEqual(night)
  await button(phone, /^To, 07:15/).waitFor()
  await goBack(phone)
  await press(phone, 'Leave')
  await settle(phone)
  await goBack(phone)

  await press(phone, 'Recordings on the card')
  await button(phone, /^22:13/).waitFor() // what was recorded before is there
  await phone.getByText(/^Recording to the memory card is off/).click() // leads to where it is switched on
  await settle(phone)
  await phone.getByRole('switch', { name: 'Record on the camera' }).click()
  await see(phone, 'The camera now records to its card')
  await press(phone, 'Format memory card')
  await phone.getByRole('dialog').getByRole('button', { name: 'Format' }).click()
  await see(phone, 'Formatting…')
  await see(phone, 'OK')
  await press(phone, 'Recordings on the card')
  await see(phone, 'No recordings on the card yet')
  findCamera(front).cardRecords = undefined
})

test('a camera watches on the days and hours that were chosen', async () => {
  const phone = await openHome(simulator)
  await openDevice(phone, 'Porch', front)
  await phone.getByText(/kb\/s/).waitFor({ state: 'attached' })
  await press(phone, 'Motion detection')
  await pick(phone, 'High')
  await press(phone, 'Save')
  await expect.poll(() => getFrontSettings()['motion']).toEqual({ motionStatus: 75, warningStatus: 1 })
  await settle(phone)
  await press(phone, 'Motion detection')
  await phone.getByRole('radio', { name: 'High', checked: true }).waitFor()

  const toggleDays = async (...days: string[]) => {
    for (const day of days) await phone.getByRole('checkbox', { name: day }).click()
  }
  getFrontSettings()['zone'] = { timeZoneHour: 13, timeZoneMinu: 45 }
  await press(phone, 'Active times')
  await button(phone, /^Time zone, UTC 13:45/).waitFor()
  await toggleDays('Monday', 'Tuesday', 'Wednesday')
  await phone.getByRole('switch', { name: 'All day' }).click()
  await setNightTimes(phone)
  await press(phone, 'Save')
  await settle(phone)
  await press(phone, 'Active times')
  await button(phone, /^To, 06:00 the next day/).waitFor()
  await button(phone, /^Repeat, Mon, Tue, Wed|^Repeat, Monday/).waitFor()

  await toggleDays('Sunday')
  await phone.getByRole('switch', { name: 'All day' }).click()
  await press(phone, 'Save')
  await settle(phone)
  await press(phone, 'Active times')
  await phone.getByRole('switch', { name: 'All day', checked: true }).waitFor()
  await expect
    .poll(() => getFrontSettings()['motionPlans'].map(({ weekPlan }: { weekPlan: string }) => weekPlan.includes('1')))
    .toEqual([true, true, true, true, false, false, false])
})

test('all pages show the current state of a camera’s memory card', async () => {
  const phone = await openHome(simulator)
  await phone.clock.install()
  /** Lets ten seconds pass, after which pages ask the camera again. */
  const passTenSeconds = () => phone.clock.fastForward(10_000)
  await openSettingsEntry(phone, 'Porch', front, 'Record on the camera')
  await see(phone, 'OK')
  getFrontSettings()['isRecording'] = '1' // another phone
  await passTenSeconds()
  await phone.getByRole('switch', { name: 'Record on the camera', checked: true }).waitFor()
  await act('cameraCard', { id: idOf(front), state: 1 })
  await passTenSeconds()
  await see(phone, /^No card/)
  await goBack(phone)
  await press(phone, 'Camera settings')
  await settle(phone)
  await button(phone, 'Format memory card').click({ force: true })
  await see(phone, 'No memory card in the camera')
  await act('cameraCard', { id: idOf(front), state: 0 })
  await act('cameraFaults', { id: idOf(front), formatsForEver: true })
  await passTenSeconds()
  await button(phone, 'Format memory card').and(phone.locator(':not([aria-disabled="true"])')).click()
  await phone.getByRole('dialog').getByRole('button', { name: 'Format' }).click()
  await button(phone, /^Format memory card, Formatting…/).waitFor()
  for (const _ of ['camera settings', 'settings']) await goBack(phone)
  await press(phone, 'Recordings')
  await phone.getByRole('tab', { name: 'Card' }).click()
  await see(phone, 'Formatting…')
  await act('cameraFaults', { id: idOf(front), formatsForEver: false })
  findCamera(front).formatting = 0
  await passTenSeconds()
  await see(phone, 'No recordings on the card yet')
  findCamera(front).cardRecords = undefined
})

test('a camera takes over the phone’s time zone', async () => {
  const phone = await openHome(simulator, 'Workbench')
  await inTimeZone(phone, 'Asia/Kolkata', async () => {
    await openSettingsEntry(phone, 'Cameras', 'Gate camera', 'Camera settings')
    await press(phone, 'Use the phone’s time zone')
    await see(phone, 'Done')
    await expect.poll(() => find('Gate camera').itemData['params'].timeZone).toBe(5.5)
  })
  for (const _ of ['camera settings', 'settings', 'camera']) await goBack(phone)

  // all of it is the owner's
  await openSettings(phone, 'Cameras', 'Neighbour’s camera')
  await button(phone, 'Name').waitFor()
  await expect.poll(() => phone.getByRole('button', { name: /^Camera settings/ }).count()).toBe(0)
})
