import { expect, test } from 'vitest'
import { getCameras } from '../../simulator/native/cameras/Camera'
import { getPartnerCamera } from '../../simulator/native/cameras/partnerKit'
import { goBack, openDevice, press, see, worldOf } from './atHome'
import { front, frontCameraOf, picture } from './frontCamera'
import { settle, useSimulator } from './phone'

const simulator = useSimulator()
const { find } = simulator
const { idOf, act } = worldOf(simulator)
const { camera, openPhone, openFront, hearFrame } = frontCameraOf(simulator)
/** The photos and clips that the app has saved on the phone. */
const getGallery = () => getCameras(simulator.world).gallery

test('a camera shows its picture and carries out commands', async () => {
  const phone = await openPhone()
  await openDevice(phone, 'Porch', front)
  await see(phone, 'Connecting to the camera…')
  await picture(phone, `${front}, live`).waitFor()
  await press(phone, 'Flip picture')
  await picture(phone, `${front}, live, upside down`).waitFor()
  await press(phone, 'Standard definition')
  await picture(phone, `${front}, live, upside down, sharp`).waitFor()
  await press(phone, 'Turn the camera')
  await press(phone, 'Left')
  await picture(phone, `${front}, live, upside down, sharp, 1 left`).waitFor()
  await press(phone, 'Talk')
  await expect.poll(() => camera().settings['isTalking']).toBe(true)
  await press(phone, 'Full screen')
  await press(phone, 'Exit full screen')
  await goBack(phone)
  await expect.poll(() => [camera().settings['isTalking'], camera().isWatched]).toEqual([false, false])
  camera().change({ isFlipped: false, pan: 0 })
})

test('a camera’s picture returns after an interruption; if it doesn’t, the app says why', async () => {
  const phone = await openPhone()
  await openFront(phone)
  await phone.clock.install()
  for (const _ of [1, 2]) {
    await act('cutCamera', { id: idOf(front), seconds: 2 })
    await picture(phone, `${front}, frozen`).waitFor()
    await picture(phone, `${front}, live`).waitFor()
    await hearFrame(phone)
  }
  await phone.clock.fastForward(10_000) // as long as the app waits for a lost link
  await settle(phone)
  await expect.poll(() => phone.getByText('Connecting to the camera…').count()).toBe(0)

  await act('cameraFaults', { id: idOf(front), isFrozen: true })
  await phone.getByText(/kb\/s/).waitFor({ state: 'detached' })
  await phone.clock.fastForward(3000)
  await see(phone, 'Connecting to the camera…')
  await phone.clock.fastForward(5000)
  await see(phone, /The picture is taking too long/)
  await act('cameraFaults', { id: idOf(front), isFrozen: false })
  await press(phone, 'Try again')
  await phone.getByText(/kb\/s/).waitFor({ state: 'attached' })

  await goBack(phone)
  await act('cameraFaults', { id: idOf(front), isCrowded: true })
  await settle(phone)
  await phone.getByRole('button', { name: `${front}, details` }).click()
  await see(phone, /Too many people are watching/)
  await press(phone, 'OK')
  await phone.getByRole('button', { name: `${front}, details` }).waitFor()
  await act('cameraFaults', { id: idOf(front), isCrowded: false })
})

test('photos and clips of a camera are saved on the phone; if it’s full or offline, the app says so', async () => {
  const phone = await openPhone()
  await openDevice(phone, 'Porch', front)
  await phone.getByText(/kb\/s/).waitFor({ state: 'attached' })
  await press(phone, 'Photo')
  await see(phone, 'Photo saved')
  await phone.clock.install()
  await press(phone, 'Record')
  await phone.getByText('00:00:01').waitFor()
  await phone.clock.fastForward(60_000)
  await phone.getByText(/00:01:0/).waitFor()
  await phone.waitForTimeout(1000) // the clip holds only what the browser has drawn meanwhile
  await press(phone, 'Record')
  await see(phone, 'Clip saved')
  await expect.poll(() => getGallery().map(({ kind }) => kind)).toEqual(['clip', 'photo'])
  await expect.poll(() => getGallery()[0]!.size).toBeGreaterThan(1000)

  await phone.clock.fastForward(3000)
  await phone.getByText('Clip saved').waitFor({ state: 'detached' })
  await act('fillPhone', { isFull: true })
  await press(phone, 'Record')
  await see(phone, 'Your phone is out of storage')
  await act('fillPhone', { isFull: false })

  /** Tells the app that it's online or offline. Really cutting it off would also end the camera's picture. */
  const setOnline = (isOnline: boolean) =>
    phone.evaluate((onLine) => {
      Object.defineProperty(navigator, 'onLine', { value: onLine, configurable: true })
      dispatchEvent(new Event(onLine ? 'online' : 'offline'))
    }, isOnline)
  await setOnline(false)
  for (const tool of ['Talk', 'Listen', 'Photo', 'Record']) {
    await press(phone, tool)
    await see(phone, /Check your connection/)
    await phone.clock.fastForward(3000)
    await phone.getByText(/Check your connection/).waitFor({ state: 'detached' })
  }
  await setOnline(true)
  simulator.forgetProblems()
})

test('a partner’s camera asks for its verification code; its clips and alarms can then be played', async () => {
  const phone = await openPhone('Workbench')
  const { sn } = find('Garden camera').itemData['params'].partnerDevice.partnerInfo[0].partnerInfo
  await openDevice(phone, 'Cameras', 'Garden camera')
  for (const code of ['999', '1234']) {
    await phone.getByRole('textbox', { name: 'Verification code' }).last().fill(code)
    await settle(phone)
    await press(phone, 'Save')
    if (code === '999') await see(phone, 'This code isn’t right')
  }
  await picture(phone, 'Garden camera, live').waitFor()
  await press(phone, 'Record')
  await phone.getByText(/00:00:0[7-9]/).waitFor()
  await press(phone, 'Record')
  await see(phone, 'Clip saved')
  await press(phone, 'Recordings')
  await phone.getByRole('button', { name: /^\d\d:\d\d$/ }).waitFor()
  await press(phone, 'Back')
  await settle(phone)

  await phone.getByRole('button', { name: 'Settings', exact: true }).last().click()
  const { settings } = getPartnerCamera(simulator.world, sn)
  for (const name of ['Mirror the picture', 'Motion detection'])
    await phone.getByRole('switch', { name, exact: true }).last().click()
  await expect.poll(() => ({ ...settings })).toMatchObject({ mirrorEnable: 1, pirEnable: 0, pirLevel: 2 })
  await press(phone, 'Alarms')
  await press(phone, 'Day')
  await phone.getByRole('slider', { name: 'Day' }).press('ArrowUp')
  await phone.locator('[aria-valuetext="Yesterday"]').waitFor()
  await press(phone, 'Save')
  const alarms = phone.getByRole('button', { name: /Someone passes by/ })
  const before = getPartnerCamera(simulator.world, sn).alarms.length
  await alarms.first().click()
  await picture(phone, 'Garden camera, recorded, sharp').waitFor()
  await press(phone, 'Delete')
  await see(phone, 'Delete this alarm and its clip?')
  await press(phone, 'Delete')
  await expect.poll(() => getPartnerCamera(simulator.world, sn).alarms.length).toBe(before - 1)
})
