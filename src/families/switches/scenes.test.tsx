/*
 * Checks that scene actions and conditions for switches turn into readable words and go back to
 * the server unchanged. Each test builds a home from the templates, waits until the scene types
 * are loaded, and only then reads a task or trigger. The relay test also changes the working mode
 * and reads the same params again, and the last test checks the channel count that a plug's params
 * give.
 */
import { expect, it, onTestFinished } from 'vitest'
import { ThingsStore } from '../../things/model/ThingsStore'
import { VERIFY_CODE } from '../../things/scenes/sceneContract'
import { createOperations, SceneDeviceTask, SceneDeviceTriggerInfo } from '../../things/scenes/sceneDevices'
import { sceneWorld } from '../../things/scenes/sceneWorld'
import { loadSceneTypes } from '../../things/templates/later'
import { aHome } from '../../things/kits/aHome'
import templates from './templates'

/**
 * Names are matched to outlets by index: outlet 0 is Lamp and outlet 2 is Shelf, so the expected
 * words depend on this order.
 */
const tags = { qx_channel_name: ['Lamp', 'Fan', 'Shelf', 'Door'] }
/** The params that switch channels, such as `{ 0: 'on' }`. */
const channels = (words: Record<number, string>) => ({
  switches: Object.entries(words).map(([outlet, word]) => ({ outlet: Number(outlet), switch: word })),
})
/** Creates a home with one device of this type, which scenes can find. Returns its id. */
async function aSceneHome(uiid: number) {
  // sceneWorld is shared by the tests, so the finder is put back when each test ends.
  const { findThing } = sceneWorld
  sceneWorld.findThing = (id) => ThingsStore.findDeviceEntityById(id)
  onTestFinished(() => void (sceneWorld.findThing = findThing))
  const { things } = aHome(templates, { uiid, tags })
  await loadSceneTypes(things)
  return things[0]!.deviceid
}

it.each([
  ['a socket', 1, { switch: 'off' }, 'Off'],
  ['a switch', 6, channels({ 0: 'flip' }), 'Toggle'],
  ['a strip of sockets', 4, channels({ 0: 'on', 2: 'off' }), 'Lamp on, Shelf off'],
  ['a wall switch', 211, { ...channels({ 1: 'on' }), lightSwitch: 'off' }, 'Fan on, Ambient light off'],
])('a scene’s action for %s is described, and stored unchanged', async (_, uiid, params, words) => {
  const task = SceneDeviceTask.createFromServerData({ deviceid: await aSceneHome(uiid), params })
  expect(task.getOperationDesc()).toBe(words)
  // Assigning the operations back, even unedited, must not alter the params meant for the server.
  task.operations = [...task.operations]
  expect(task.getServerData()['params']).toEqual(params)
})

it.each([
  ['a socket', 1, "update.params.switch=='on'", 'On'],
  ['a switch with four channels', 9, "update.params.switches[1].switch=='on'", 'Fan on'],
  ['a gesture on a wall switch', 211, 'update.params.slide==1', 'Swipe up on the switch'],
  ['a key of a wall switch', 211, "update.params.switches[1].switch=='on'", 'Fan on'],
])('a scene’s condition for %s is described', async (_, uiid, expression, words) => {
  const trigger = SceneDeviceTriggerInfo.createFromServerData({ deviceid: await aSceneHome(uiid), expression })
  expect(trigger.getOperationDesc()).toBe(words)
  // The same round trip for a condition: the expression must come back character for character.
  trigger.operations = [...trigger.operations]
  expect(trigger.getServerData()['expression']).toBe(expression)
})

it('an action for the channels of a relay does nothing while the relay drives a motor', async () => {
  const params = channels({ 0: 'on' })
  const { things } = aHome(templates, { uiid: 126, tags, params: { workMode: 1 } })
  await loadSceneTypes(things)
  const [device] = things
  // Builds a new task at each call, so the checks after the mode change do not rest on a task made
  // in the earlier mode.
  const read = () => new SceneDeviceTask({ device }, { deviceid: device!.deviceid, params })
  expect([read().getOperationDesc(), read().verify().error]).toEqual(['Lamp on', VERIFY_CODE.SUCCESS])
  // Created from an empty list, exactly one operation starts out enabled.
  expect(createOperations(device!, [], false).filter(({ disable }) => !disable)).toHaveLength(1)

  device!.updateParams({ workMode: 2 })
  const task = read()
  expect(task.verify()).toMatchObject({ error: VERIFY_CODE.DUAL_M8_MODE_ERROR, msg: expect.stringMatching(/mode/) })
  // Both channels give empty params, so running the action sends no switch state.
  expect(task.operations.map((one) => one.getSendOperationParams())).toEqual([{}, {}])
  expect(task.getServerData()['params']).toEqual(params) // stays, in case the relay is a switch again
})

it.each([
  ['one socket', { endpointList: [{ endpointValue: 1 }] }, 'On'],
  ['two sockets', { switches: [0, 1].map((outlet) => ({ outlet, switch: 'off' })) }, 'Lamp on'],
])('the number of channels of a Matter plug with %s is known before its page was opened', async (_, params, words) => {
  const { things } = aHome(templates, { uiid: 30000, tags, params })
  await loadSceneTypes(things)
  const task = new SceneDeviceTask({ device: things[0] }, { params: channels({ 0: 'on' }) })
  expect(task.getOperationDesc()).toBe(words)
  // Four names go in through the tags, but only as many remain as the plug has sockets: one for
  // "On", two for "Lamp on".
  expect(things[0]!.tags.channelName).toHaveLength(words === 'On' ? 1 : 2)
})
