/*
 * Checks that a lamp's scene action survives editing and storing, and that it becomes the right
 * radio command. `openAction` stands in for the editor: it makes an offline lamp, opens one
 * operation for every key of its scene template and passes changes between them. The tests then
 * compare the merged params of these operations, or the command that a single operation or a whole
 * shortcut task yields.
 */
import { expect, it } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import type { SceneOperation, SceneOperationClass } from '../../../things/scenes/sceneContract'
import { SceneLocalDeviceTask } from '../../../things/scenes/sceneDevices'
import { loadSceneTypes } from '../../../things/templates/later'
import type { Params } from '../../../things/templates/template'
import templates from '../templates'
import { BleLightModeOrSceneOperation, BleLightSwitchOperation } from './scenes/operations'

/** All that an editor shows for a new action of a lamp, or for a stored one. */
async function openAction(uiid: number, stored?: Params) {
  const device = aHome(templates, { uiid, online: false, params: { addr: '5a3c1e07' } }).things[0]!
  await loadSceneTypes([device])
  const classes = Object.entries(device.sceneTemplate!.taskOperations!) as [string, SceneOperationClass][]
  const all: Record<string, SceneOperation> = {}
  // A stored action fills the operations whose keys it yields something for; the others are still
  // created, with `enable` false, so that they can hear of changes.
  for (const [key, Operation] of classes)
    all[key] =
      (stored && Operation.createWithObject(stored, device, key)[0]) ?? new Operation({ key, device, enable: !stored })
  // The operation that changed is left out, so it never reacts to its own change.
  const notifyOthers = (from: string, key: string, value: unknown) => {
    for (const [name, one] of Object.entries(all)) if (name !== from) one.onChangeOperation(key, value)
  }
  return {
    all,
    device,
    choose(key: string, value: unknown) {
      Object.assign(all[key]!, { value, disable: false })
      notifyOthers(key, `${key}.disable`, false)
    },
    turnOff() {
      all['switch']!.value = 'off'
      notifyOthers('switch', 'switch', 'off')
    },
    // The parts are merged in the template's order, so a later operation wins if two return the
    // same key.
    getParams: () => Object.assign({}, ...Object.values(all).map((one) => one.getServerParams())) as Params,
  }
}

it('an action has a light, a mode or a preset', async () => {
  const { choose, turnOff, getParams } = await openAction(184)
  expect(getParams()).toEqual({ switch: 'on' })
  choose('bright', 80)
  choose('colorTemp', 30)
  expect(getParams()).toEqual({ switch: 'on', bright: 80, colorTemp: 30 })
  // Colour replaces the white but keeps the brightness of 80; a mode then removes both.
  choose('colorR', { r: 1, g: 2, b: 3 })
  expect(getParams()).toEqual({ switch: 'on', bright: 80, colorR: 1, colorG: 2, colorB: 3 })
  choose('lightMode', 'READ')
  expect(getParams()).toEqual({ switch: 'on', lightMode: 'READ' })
  // Preset 0 is a real choice, so a check for truthiness would lose it. A preset also drops
  // `switch`, which returns with the next plain value.
  choose('scene', 0)
  expect(getParams()).toEqual({ scene: 0 })
  choose('bright', 10)
  expect(getParams()).toEqual({ switch: 'on', bright: 10 })
  turnOff()
  expect(getParams()).toEqual({ switch: 'off' })
  expect((await openAction(125)).getParams()).toEqual({ colorTemp: 50 })
})

it.each([
  [166, { switch: 'on', bright: 80, colorTemp: 30 }],
  [183, { scene: 0 }],
  [183, { switch: 'on', lightMode: 'WORK' }],
  [33, { switch: 'on', mode: 1, light_type: 1, colorR: 1, colorG: 2, colorB: 3 }],
  [59, { switch: 'on', mode: 7 }],
  [33, { switch: 'on', mode: 1, light_type: 2, temperature: 20, bright: 30 }],
  [198, { switch: 'on', color: { spectrumRGB: 0x102030 }, brightness: 40 }],
])('an unchanged action for type %i is stored as it was: %o', async (uiid, stored) => {
  expect((await openAction(uiid, stored)).getParams()).toEqual(stored)
})

it('accepts modes and presets, and knows the commands of the oldest lamps', async () => {
  const { device } = await openAction(183)
  const createOperations = (key: string, params: Params) =>
    BleLightModeOrSceneOperation.createWithObject(params, device, key)
  expect([
    createOperations('scene', { scene: 0 })[0]!.verify().error,
    createOperations('lightMode', { lightMode: '' }),
  ]).toEqual([0, []])
  // Presets count from 0 in params and from 1 in texts.
  expect(createOperations('scene', { scene: 0 })[0]!.getDesc()).toBe('Preset 1')
  const oldest = (await openAction(124)).device
  const operation = new BleLightSwitchOperation({ key: 'switch', device: oldest })
  // Type 124 passes its address on as the stored text, not as parsed bytes.
  expect(operation.getSendOperationParams()).toMatchObject({ cmd: 17, address: '5a3c1e07' })
  // Once the lamp is online, the same operation gives plain params instead of a command.
  Object.assign(oldest, { online: true })
  expect(operation.getSendOperationParams()).toEqual({ switch: 'on' })
  expect(new BleLightSwitchOperation({ key: 'switch', value: 'stay', device }).verify().error).not.toBe(0)
})

// For type 166, white 30 is turned round to 100 - 30 = 70, after the 2 of its row and the
// brightness 80. The command is 146 instead of the table's 18, because a scene's own number takes
// precedence. Unused bytes up to six are zeros.
it.each([
  [124, { switch: 'on' }, { cmd: 17, advertiseData: [1, 0, 0, 0, 0, 0], address: '5a3c1e07', protocolType: 'wxd' }],
  [166, { switch: 'on', bright: 80, colorTemp: 30 }, { cmd: 146, advertiseData: [2, 80, 70, 0, 0, 0] }],
  [183, { scene: 3 }, { cmd: 32, advertiseData: [3, 0, 0, 0, 0, 0], protocolType: 'qj' }],
])('a shortcut for type %i sets all of %o with one command', async (uiid, params, shortcut) => {
  const { device } = await openAction(uiid)
  const task = new SceneLocalDeviceTask({ device }, { deviceid: device.deviceid, params })
  // The list must hold exactly one entry, though that entry may have more fields than the row
  // names.
  expect(task.getSiriObj()).toEqual([expect.objectContaining(shortcut)])
})
