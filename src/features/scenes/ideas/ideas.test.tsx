/*
 * Runs buildIdea on homes of made-up devices and checks the scene that comes back. The first test
 * looks at the actions alone, as the server would receive them; the other two also look at the
 * condition. Most cases share one fixed home, whose devices differ in type, in being borrowed
 * (sharedBy) and in what their sceneTemplate offers, so that each expected id shows which devices
 * were passed over.
 */
import { expect, test } from 'vitest'
import switches from '../../../families/switches/module'
import { aHome } from '../../../things/kits/aHome'
import type { WholeHome } from '../../../things/model/wholeHome'
import type { Thing } from '../../../things/model/Thing'
import { SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params } from '../../../things/templates/template'
import { buildIdea } from './buildIdea'

/** An action of a scene that sets the brightness: its value must be a number. */
class Level extends SceneOperation<number> {
  override getServerParams(): Params {
    return { [this.key]: Number(this.value) }
  }
}
const operations = { taskOperations: { switch: SceneOperation, bright: Level } }
const aDevice = (deviceid: string, uiid: number, more: Params = {}): Thing =>
  ({ deviceid, groupId: '', uiid, sceneTemplate: operations, ...more }) as unknown as Thing
/**
 * The order counts: "first" and "second" have the same type, and a test expects the earlier one.
 * "plain" has the type of "light" but an empty sceneTemplate, so no action can be made for it.
 */
const home = [
  aDevice('lamp', 1),
  aDevice('neighbour', 1, { sharedBy: {} }),
  aDevice('light', 22),
  aDevice('dimmer', 36, { sharedBy: {} }),
  aDevice('plain', 22, { sceneTemplate: {} }),
  aDevice('first', 15, {
    sharedBy: {},
    sceneTemplate: { conditionOperations: { currentTemperature: SceneOperation } },
  }),
  aDevice('second', 15),
]
type Key = Parameters<typeof buildIdea>[0]
const buildFrom = (key: Key, things = home) => buildIdea(key, things as readonly Thing[] as WholeHome)
const getDeviceActions = async (key: Key, things?: Thing[]) =>
  (await buildFrom(key, things)).taskList.map((task) => task.getServerData()['deviceInfo'])

test('the idea “coming home” turns on the home’s own plugs, “leaving home” turns off every device but motors', async () => {
  expect(await getDeviceActions('GO_HOME')).toEqual([{ deviceid: 'lamp', params: { switch: 'on' } }])
  const { default: rows } = await switches.templates()
  // Four devices go in and two actions are expected. toMatchObject also compares the length of an
  // array, so an action for the motor or for the borrowed plug would fail the test.
  const types = [{ uiid: 190 }, { uiid: 2 }, { uiid: 126, params: { workMode: 2 } }, { uiid: 1, sharedBy: {} }]
  const { things } = aHome(rows, ...types)
  const off = [0, 1].map((outlet) => ({ outlet, switch: 'off' }))
  expect(await getDeviceActions('LEAVE_HOME', things)).toMatchObject([
    { params: { switch: 'off' } },
    { params: { switches: off } },
  ])
})

test('the idea for a night light starts at six in the evening, and leaves out a light without actions', async () => {
  const { condition, taskList } = await buildFrom('NIGHT_LIGHT')
  expect(condition!.getServerCondition()).toMatchObject({
    type: 'or',
    triggers: [{ timerInfo: { days: [1, 2, 3, 4, 5, 6, 7], hour: 18, minute: 0 } }],
  })
  expect(taskList.map(({ deviceTask }) => deviceTask!.getId())).toEqual(['light'])
})

test('the idea for a fan at night starts with the first thermometer, even a borrowed one', async () => {
  const { condition, taskList } = await buildFrom('NIGHT_FAN')
  const [trigger] = condition!.triggers
  expect([trigger!.deviceInfo!.getId(), trigger!.deviceInfo!.operations[0]!.value]).toEqual(['first', { minValue: 30 }])
  // This home yields no action for the idea, yet the condition is still built, with one span of
  // time in which it applies.
  expect([condition!.effectiveDateTimes.length, taskList]).toEqual([1, []])
})
