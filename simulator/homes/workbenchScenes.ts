/*
 * Finds the bridge by name, takes the home from the bridge's family id, and adds one manual scene
 * and one automation that both send commands through that bridge.
 */
import { getSceneBook } from '../cloud/scenes'
import type { HomeFile } from '../createWorld'

const week = [1, 2, 3, 4, 5, 6, 7]

/** Adds scenes to the home "Workbench". `workbench.ts` has created it: the files of this folder run in the order of their names. */
const addWorkbenchScenes: HomeFile = (world) => {
  const bridge = world.things.find(({ itemData }) => itemData['name'] === 'Bench bridge')
  const home = world.homes.find(({ id }) => id === bridge?.itemData['family'].familyid)
  // Without the bridge or its home nothing is added, and the other homes are unaffected.
  if (!bridge || !home) return []
  const { deviceid } = bridge.itemData
  const press = (rfChl: number) => ({
    actionType: 'device',
    deviceInfo: { deviceid, params: { cmd: 'transmit', rfChl } },
  })
  const book = getSceneBook(world)
  book.add(home, {
    name: 'Both keys',
    sceneType: 'manual',
    iconIndex: 2,
    operations: [press(5), press(0)],
    optRanges: [],
  })
  // The bridge is both trigger and target. Its own command has `cmd` 'transmit', which doesn't
  // match the 'trigger' in the expression, so closing the blind doesn't fulfil the condition
  // again.
  book.add(home, {
    name: 'Cellar alarm closes the blind',
    sceneType: 'condition',
    condition: {
      type: 'or',
      disable: false,
      triggers: [
        {
          triggerType: 'device',
          deviceInfo: { deviceid, expression: "update.params.cmd=='trigger'&&update.params.rfTrig3!=null" },
        },
      ],
    },
    operations: [press(2)],
    optRanges: [{ optTime: 'any', startHour: 0, startMin: 0, endHour: 23, endMin: 59, week, zone: 0 }],
  })
  return []
}

export default addWorkbenchScenes
