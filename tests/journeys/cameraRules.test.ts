import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import { V2ApiPaths } from '../../src/connectivity/http/paths'
import { beginAutomation, goBack, openDevice, press, see, worldOf } from './atHome'
import { front, frontCameraOf, hostOf, picture } from './frontCamera'
import { called, loseAnswer, settle, useSimulator } from './phone'

const simulator = useSimulator()
const { find } = simulator
const { idOf, act } = worldOf(simulator)
const { camera, openPhone, openFront, hearFrame } = frontCameraOf(simulator)

/** Opens the choice of a sensor that makes the camera record. The button works once the camera has told about its card. */
const openSensorChoice = (phone: Page) =>
  phone.getByRole('button', { name: 'Add', exact: true }).and(phone.locator('[aria-busy="false"]')).last().click()

test('a camera records when a smoke alarm goes off; deleting the alarm also removes this rule', async () => {
  const phone = await openPhone()
  await openDevice(phone, 'Porch', front)
  await press(phone, 'Event recording')
  await openSensorChoice(phone)
  await phone.getByRole('radio', { name: 'Smoke alarm', exact: true }).click()
  await phone.getByRole('radio', { name: 'Smoke detected' }).click()
  await loseAnswer(phone, V2ApiPaths.SMART_SCENE_V2_DEVICE_FEATURE)
  await press(phone, 'Save')
  await phone.getByRole('button', { name: called('Smoke alarm') }).waitFor()
  await act('sense', { id: idOf('Smoke alarm'), isTriggered: true })
  await expect.poll(() => camera().recordings[0]?.event).toBe(`event/${idOf('Smoke alarm')}/CHECK_SMOKE_ALARM`)

  await settle(phone)
  await loseAnswer(phone, V2ApiPaths.SMART_SCENE_V2_DEVICE_FEATURE_EXECUTE)
  await phone.getByRole('switch', { name: /^Event recording/ }).click()
  await phone.getByRole('switch', { name: /^Event recording/, checked: false }).waitFor()
  await expect.poll(() => find(front).itemData['deviceFeature'][0].trigger.disable).toBe(true)
  simulator.forgetProblems() // of the lost answers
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
  await press(phone, 'Event recording')
  await phone.getByRole('button', { name: 'Add', exact: true }).last().waitFor()
})

test('two phones share a camera, and the rule by which it records', async () => {
  find(front).itemData['deviceFeature'] = [] // no sensor is chosen yet
  const [ann, ben] = [await openPhone(), await openPhone(undefined, true)]
  for (const phone of [ann, ben]) await openFront(phone)
  await press(ann, 'Flip picture')
  await picture(ben, `${front}, live, upside down`).waitFor()
  await press(ben, 'Flip picture')
  await picture(ann, `${front}, live`).waitFor()

  const chooseSmokeSensor = async (phone: Page) => {
    await openSensorChoice(phone)
    await phone.getByRole('radio', { name: 'Cellar smoke', exact: true }).click()
    await press(phone, 'Save') // the page stays open, as no event is chosen yet
    await phone.getByRole('radio', { name: 'Smoke detected' }).click()
  }
  const saveSmokeSensor = async (phone: Page) => {
    await press(phone, 'Save')
    await phone.getByRole('button', { name: called('Cellar smoke') }).waitFor()
  }
  for (const phone of [ann, ben]) await press(phone, 'Event recording')
  await chooseSmokeSensor(ben) // and saves it only after her
  await chooseSmokeSensor(ann)
  await saveSmokeSensor(ann)
  await settle(ann)
  const getRuleId = () => find(front).itemData['deviceFeature'][0].sceneId
  const rule = getRuleId()
  await saveSmokeSensor(ben)
  await expect.poll(getRuleId).toBe(rule)
  for (const phone of [ann, ben]) await goBack(phone)
  await picture(ben, `${front}, live`).waitFor()
  await goBack(ann)
  await expect.poll(() => camera().isWatchedBy(hostOf(ann))).toBe(false)
  await hearFrame(ben) // hers has ended, and his goes on
  await picture(ben, `${front}, live`).waitFor()
})

test('a person in front of the camera starts a scene', async () => {
  const phone = await openPhone()
  await beginAutomation(phone, 'Porch', front)
  await see(phone, 'Someone passes by')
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
