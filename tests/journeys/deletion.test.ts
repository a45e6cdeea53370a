/*
 * Deletes devices and a group through the app, and checks that the question beforehand names what
 * goes with them and that the scenes left behind still make sense. `addScene` writes scenes
 * straight into the simulated cloud's scene book, built from the pieces that `turn` and `isOn`
 * make, and `findScene` reads them back. They have to be there before the phone opens the
 * question. The single test runs in stages on one phone, each finding its device by search and
 * closing that search with “Cancel” before the next.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { getSceneBook } from '../../simulator/cloud/scenes'
import type { Params } from '../../simulator/world/types'
import { findDevice, goBack, openHome, press, see, worldOf } from './atHome'
import { settle, useSimulator } from './phone'

const simulator = useSimulator()
const { act, idOf } = worldOf(simulator)

const getScenes = () => getSceneBook(simulator.world).scenes
const findScene = (name: string) => getScenes().find((scene) => scene['name'] === name)
const turn = (device: string): Params => ({
  actionType: 'device',
  deviceInfo: { deviceid: idOf(device), params: { switch: 'on' } },
})
const isOn = (device: string, state: string): Params => ({
  triggerType: 'device',
  deviceInfo: { deviceid: idOf(device), expression: `update.params.switch=='${state}'` },
})
function addScene(name: string, scene: Params): void {
  const home = simulator.world.homes.find((one) => one.name === 'Maple Street')!
  const week = [1, 2, 3, 4, 5, 6, 7]
  const optRanges = [{ optTime: 'any', startHour: 0, startMin: 0, endHour: 23, endMin: 59, week, zone: 0 }]
  // The given scene is spread last, so it can replace the defaults: “Warm tea corner” becomes a
  // 'condition' scene this way, while “Climb the stairs” stays 'manual'. Both may run at any time
  // on any day.
  getSceneBook(simulator.world).add(home, { name, sceneType: 'manual', optRanges, ...scene })
}

/** Closes the search that led to the device, which has been deleted. */
async function leaveSearch(phone: Page): Promise<void> {
  await settle(phone)
  await press(phone, 'Cancel')
}

test('the question before a deletion names the scenes and security modes that go with it, and none is left without its conditions', async () => {
  // Two conditions joined by 'and'. Without the kettle just the desk lamp's is left, and the scene
  // would start too easily, so it must be turned off rather than go on with half its conditions.
  const triggers = [isOn('Kettle', 'on'), isOn('Desk lamp', 'off')]
  addScene('Warm tea corner', {
    sceneType: 'condition',
    condition: { type: 'and', triggers, disable: false },
    operations: [turn('Fan heater')],
  })
  const { id: groupId } = simulator.find('Way upstairs').itemData
  const climb = { actionType: 'deviceGroup', deviceGroupInfo: { groupId, params: { switch: 'on' } } }
  // Without the group nothing but the delay of 9 seconds would remain. That does nothing by
  // itself, so the scene is expected to be deleted.
  addScene('Climb the stairs', { operations: [climb, { actionType: 'delay', delayInfo: { seconds: 9 } }] })
  const phone = await openHome(simulator)

  await findDevice(phone, 'Kettle')
  await press(phone, 'Settings')
  // First the cloud refuses the deletion. The scenes must then stay as they are, which the check
  // of `disable` shows; turning them off before the device is gone would be noticed there.
  act('answers', { of: 'DELETE DEVICE', error: 500 })
  await press(phone, 'Delete device')
  await see(phone, /will also be deleted: Quiet hours, Kettle guard, After good night and Cooking/)
  await see(phone, /need it as a condition and will be turned off: Warm tea corner and Desk follows the kettle/)
  await press(phone, 'Delete')
  await see(phone, /^Couldn’t delete it|^That didn/)
  await settle(phone)
  await expect.poll(() => findScene('Warm tea corner')!['condition'].disable).toBe(false)
  act('answers', { of: 'DELETE DEVICE' })
  await press(phone, 'Delete device')
  await press(phone, 'Delete')
  await see(phone, 'Deleted')
  await leaveSearch(phone)
  // The list with one empty object matches exactly one condition, whatever it is: the kettle's is
  // gone and the lamp's is kept.
  await expect.poll(() => findScene('Warm tea corner')!['condition']).toMatchObject({ disable: true, triggers: [{}] })

  await findDevice(phone, 'Way upstairs')
  await press(phone, 'Settings')
  await press(phone, 'Delete group')
  await see(phone, /will also be deleted: Climb the stairs/)
  await press(phone, 'Delete')
  await expect.poll(() => findScene('Climb the stairs')).toBeUndefined()
  await leaveSearch(phone)

  // The order counts. The group outlives the cloakroom light, and the question announces its end
  // only with the larder light.
  for (const lamp of ['Cloakroom light', 'Larder light']) {
    await findDevice(phone, lamp)
    await press(phone, 'Settings')
    await press(phone, 'Delete device')
    if (lamp === 'Larder light') await see(phone, 'These groups will also be deleted: Small rooms')
    await press(phone, 'Delete')
    await expect.poll(() => simulator.find(lamp)).toBeUndefined()
    await leaveSearch(phone)
  }
  await expect.poll(() => simulator.find('Small rooms')).toBeUndefined()

  // Each row has a sensor, the hub it serves, one mode to try and the modes that the question must
  // name.
  for (const [sensor, hub, mode, modes] of [
    ['Cellar smoke', 'House guard', 'Home', 'Home and Night'], // its modes are in the cloud
    ['Office door', 'Home hub', 'Away', 'Away and Night'],
  ] as const) {
    await findDevice(phone, sensor)
    await press(phone, 'Settings')
    await press(phone, 'Delete device')
    await see(phone, `These security modes will lose this sensor: ${modes}`)
    await press(phone, 'Delete')
    await expect.poll(() => simulator.find(sensor)).toBeUndefined()
    await leaveSearch(phone)
    await findDevice(phone, hub)
    // With its sensor gone, the mode has none left, so turning it on has to be refused with a
    // message.
    await phone.getByRole('switch', { name: mode, exact: true }).click()
    await see(phone, `Choose at least one sensor for “${mode}” first`)
    await press(phone, 'Cancel')
    await goBack(phone)
    await press(phone, 'Cancel')
  }

  // A scene is a shell if it has nothing but delays to do, which includes an empty list, or if it
  // should start on a condition and has none. A single delay of 9 seconds counts as one.
  const isShell = ({ sceneType, condition, operations }: Params) =>
    !operations.some(({ actionType }: Params) => actionType !== 'delay') ||
    (sceneType === 'condition' && !condition.triggers.length)
  await expect.poll(() => getScenes().filter(isShell)).toEqual([])
})
