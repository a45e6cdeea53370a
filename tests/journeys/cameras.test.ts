import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { getCameras } from '../../simulator/native/cameras/Camera'
import { getPartnerCamera } from '../../simulator/native/cameras/partnerKit'
import { beginAutomation, openDevice, openHome as openAt, press, see, worldOf } from './atHome'
import { called, settle, useSimulator } from './phone'

const simulator = useSimulator()
const { find } = simulator
const { idOf, act } = worldOf(simulator)
const front = 'Front door camera'
const camera = () => getCameras(simulator.world).findByThing(find(front))!
const gallery = () => getCameras(simulator.world).gallery

const goBack = (phone: Page) => phone.getByRole('button', { name: 'Back', exact: true }).last().click()
const picture = (phone: Page, label: string) => phone.getByRole('img', { name: label, exact: true })

async function openHome(home?: string, isSecond = false): Promise<Page> {
  const phone = await openAt(simulator, home, { isSecond })
  await phone.context().grantPermissions(['camera', 'microphone'])
  return phone
}
/** The page asks the camera for its card before it takes a press. */
const addSensor = (phone: Page) =>
  phone.getByRole('button', { name: 'Add', exact: true }).and(phone.locator('[aria-busy="false"]')).last().click()

async function openFront(phone: Page): Promise<void> {
  await openDevice(phone, 'Porch', front)
  await picture(phone, `${front}, live`).waitFor()
}

test('a camera shows who is at the door, and does as it is told', async () => {
  const phone = await openHome()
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
  await press(phone, 'Leave full screen')
  await goBack(phone)
  await expect.poll(() => [camera().settings['isTalking'], camera().isWatched]).toEqual([false, false])
  camera().change({ isFlipped: false, pan: 0 })
})

test('a picture that stands still or breaks off comes back, or says why not', async () => {
  const phone = await openHome()
  await openFront(phone)
  for (const _ of [1, 2]) {
    await act('cutCamera', { id: idOf(front), seconds: 2 })
    await phone.waitForTimeout(3500)
    await picture(phone, `${front}, live`).waitFor()
  }
  await phone.waitForTimeout(7500) // longer than the app waits for a lost link
  await expect.poll(() => phone.getByText('Connecting to the camera…').count()).toBe(0)

  await act('cameraFaults', { id: idOf(front), isFrozen: true })
  await see(phone, 'Connecting to the camera…')
  await see(phone, /The picture takes too long/)
  await act('cameraFaults', { id: idOf(front), isFrozen: false })
  await press(phone, 'Try again')
  await phone.getByText(/KB\/s/).waitFor({ state: 'attached' })

  await goBack(phone)
  await act('cameraFaults', { id: idOf(front), isCrowded: true })
  await settle(phone)
  await phone.getByRole('button', { name: `${front}, details` }).click()
  await see(phone, /Too many people are watching/)
  await press(phone, 'OK')
  await phone.getByRole('button', { name: `${front}, details` }).waitFor()
  await act('cameraFaults', { id: idOf(front), isCrowded: false })
})

test('photos and clips land on the phone, unless it is full or offline', async () => {
  const phone = await openHome()
  await openDevice(phone, 'Porch', front)
  await phone.getByText(/KB\/s/).waitFor({ state: 'attached' })
  await press(phone, 'Photo')
  await see(phone, 'Photo saved')
  await phone.clock.install()
  await press(phone, 'Record')
  await phone.getByText('00:00:01').waitFor()
  await phone.clock.fastForward(60_000)
  await phone.getByText(/00:01:0/).waitFor()
  await press(phone, 'Record')
  await see(phone, 'Clip saved')
  await expect.poll(() => gallery().map(({ kind }) => kind)).toEqual(['clip', 'photo'])
  await expect.poll(() => gallery()[0]!.size).toBeGreaterThan(1000)

  await phone.getByText('Clip saved').waitFor({ state: 'detached' })
  await act('fillPhone', { isFull: true })
  await press(phone, 'Record')
  await see(phone, 'Your phone has no room left')
  await act('fillPhone', { isFull: false })

  await phone.context().setOffline(true)
  for (const tool of ['Talk', 'Listen', 'Photo', 'Record']) {
    await press(phone, tool)
    await see(phone, /Check your connection/)
    await phone.clock.fastForward(3000)
    await phone.getByText(/Check your connection/).waitFor({ state: 'detached' })
  }
  await phone.context().setOffline(false)
  simulator.forgetProblems()
})

test('a camera records when the smoke alarm says so, until that is gone', async () => {
  const phone = await openHome()
  await openDevice(phone, 'Porch', front)
  await press(phone, 'Record on events')
  await addSensor(phone)
  await phone.getByRole('radio', { name: 'Smoke alarm', exact: true }).click()
  await phone.getByRole('radio', { name: 'Smoke is found' }).click()
  await press(phone, 'Save')
  await phone.getByRole('button', { name: called('Smoke alarm') }).waitFor()
  await act('sense', { id: idOf('Smoke alarm'), isTriggered: true })
  await expect.poll(() => camera().recordings[0]?.event).toBe(`event/${idOf('Smoke alarm')}/CHECK_SMOKE_ALARM`)

  await settle(phone)
  await phone.getByRole('switch', { name: /^Record on events/ }).click()
  await expect.poll(() => find(front).itemData['deviceFeature'][0].trigger.disable).toBe(true)
  await press(phone, 'Smoke alarm')
  await phone.getByRole('radio', { name: 'Smoke alarm', exact: true, checked: true }).waitFor()
  await goBack(phone)
  await goBack(phone)
  await goBack(phone)
  await openDevice(phone, 'Kitchen', 'Smoke alarm')
  await phone.getByRole('button', { name: 'Settings', exact: true }).last().click()
  await press(phone, 'Delete device')
  await press(phone, 'Delete')
  await see(phone, 'Deleted')
  await openDevice(phone, 'Porch', front)
  await press(phone, 'Record on events')
  await phone.getByRole('button', { name: 'Add', exact: true }).last().waitFor()
})

test('two phones share a camera, and the rule by which it records', async () => {
  find(front).itemData['deviceFeature'] = [] // nobody has chosen a sensor yet
  const [ann, ben] = [await openHome(), await openHome(undefined, true)]
  for (const phone of [ann, ben]) await openFront(phone)
  await press(ann, 'Flip picture')
  await picture(ben, `${front}, live, upside down`).waitFor()
  await press(ben, 'Flip picture')
  await picture(ann, `${front}, live`).waitFor()

  const chooseSmoke = async (phone: Page) => {
    await addSensor(phone)
    await phone.getByRole('radio', { name: 'Cellar smoke', exact: true }).click()
    await phone.getByRole('radio', { name: 'Smoke is found' }).click()
    await press(phone, 'Save')
    await phone.getByRole('button', { name: called('Cellar smoke') }).waitFor()
  }
  for (const phone of [ann, ben]) await press(phone, 'Record on events')
  await chooseSmoke(ann)
  await settle(ann)
  const readRule = () => find(front).itemData['deviceFeature'][0].sceneId
  const rule = readRule()
  await chooseSmoke(ben) // whose page has been open since before
  await expect.poll(readRule).toBe(rule)
  for (const phone of [ann, ben]) await goBack(phone)
  await picture(ben, `${front}, live`).waitFor()
  await goBack(ann)
  await ben.waitForTimeout(4000) // a picture that had ended would be missed by now
  await picture(ben, `${front}, live`).waitFor()
})

test('who passes by starts a scene', async () => {
  const phone = await openHome()
  await beginAutomation(phone, 'Porch', front)
  await see(phone, 'Somebody passes by')
  await press(phone, 'Save')
  await press(phone, 'Add an action')
  await press(phone, 'Control a device')
  await phone.getByRole('tab', { name: 'Hall' }).last().click()
  await press(phone, 'Hall switch')
  await phone.getByRole('radio', { name: /On$/ }).first().click()
  await press(phone, 'Save')
  await press(phone, 'Save')
  await phone.getByLabel('Scene name').fill('Light for guests')
  await press(phone, 'Save')
  await expect
    .poll(() => getSceneBook(simulator.world).scenes.some(({ name }) => name === 'Light for guests'))
    .toBe(true)
  await settle(phone)
  simulator.world.report(find('Hall switch'), { switches: [0, 1].map((outlet) => ({ switch: 'off', outlet })) })
  await act('passBy', { id: idOf(front) })
  await expect.poll(() => getSceneBook(simulator.world).histories[0]?.['sceneName']).toBe('Light for guests')
})

test('a partner’s camera wants its code, then talks and films; its alarms play and go', async () => {
  const phone = await openHome('Workbench')
  const { sn } = find('Garden camera').itemData['params'].partnerDevice.partnerInfo[0].partnerInfo
  await openDevice(phone, 'Cameras', 'Garden camera')
  for (const code of ['999', '1234']) {
    await phone.getByRole('textbox', { name: 'Verification code' }).last().fill(code)
    await settle(phone)
    await press(phone, 'Save')
    if (code === '999') await see(phone, 'That code isn’t right')
  }
  await picture(phone, 'Garden camera, live').waitFor()
  await phone.clock.install()
  await press(phone, 'Record')
  await phone.getByText('00:00:01').waitFor()
  await phone.clock.fastForward(6000)
  await phone.getByText(/00:00:0[7-9]/).waitFor()
  await press(phone, 'Record')
  await see(phone, 'Clip saved')

  await phone.getByRole('button', { name: 'Settings', exact: true }).last().click()
  const { settings } = getPartnerCamera(simulator.world, sn)
  for (const name of ['Mirror the picture', 'Watches for movement'])
    await phone.getByRole('switch', { name, exact: true }).last().click()
  await expect.poll(() => ({ ...settings })).toMatchObject({ mirrorEnable: 1, pirEnable: 0, pirLevel: 2 })
  await press(phone, 'Alarms')
  await press(phone, 'Day')
  await phone.getByRole('slider', { name: 'Day' }).press('ArrowUp')
  await phone.locator('[aria-valuetext="Yesterday"]').waitFor()
  await press(phone, 'Save')
  const alarms = phone.getByRole('button', { name: /Somebody passes by/ })
  const before = getPartnerCamera(simulator.world, sn).alarms.length
  await alarms.first().click()
  await picture(phone, 'Garden camera, recorded, sharp').waitFor()
  await press(phone, 'Delete')
  await see(phone, 'Delete this alarm and its clip?')
  await press(phone, 'Delete')
  await expect.poll(() => getPartnerCamera(simulator.world, sn).alarms.length).toBe(before - 1)
})
