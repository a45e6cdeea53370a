import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { Thing } from '../../../things/model/Thing'
import { SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params } from '../../../things/templates/template'
import { buildIdea } from './buildIdea'

/** Takes numbers alone. */
class Level extends SceneOperation<number> {
  override getServerParams(): Params {
    return { [this.key]: Number(this.value) }
  }
}
const operations = { taskOperations: { switch: SceneOperation, bright: Level } }
const aDevice = (deviceid: string, uiid: number, more: Params = {}): Thing =>
  ({ deviceid, groupId: '', uiid, sceneTemplate: operations, ...more }) as unknown as Thing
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
beforeEach(() => void vi.spyOn(ThingsStore, 'getDevices').mockReturnValue(home as never))
afterEach(() => vi.restoreAllMocks())

const getActions = async (key: Parameters<typeof buildIdea>[0]) =>
  (await buildIdea(key)).taskList.map((task) => task.getServerData()['deviceInfo'])

test('coming home turns on the home’s own plugs, leaving it turns them off', async () => {
  expect(await getActions('GO_HOME')).toEqual([{ deviceid: 'lamp', params: { switch: 'on' } }])
  expect(await getActions('LEAVE_HOME')).toEqual([{ deviceid: 'lamp', params: { switch: 'off' } }])
})

test('the evening’s light comes at six; a light without actions is left out', async () => {
  const { condition, taskList } = await buildIdea('NIGHT_LIGHT')
  expect(condition!.getServerCondition()).toMatchObject({
    type: 'or',
    triggers: [{ timerInfo: { days: [1, 2, 3, 4, 5, 6, 7], hour: 18, minute: 0 } }],
  })
  expect(taskList.map(({ deviceTask }) => deviceTask!.getId())).toEqual(['light'])
})

test('the first thermometer starts the fan, whoever owns it', async () => {
  const { condition, taskList } = await buildIdea('NIGHT_FAN')
  const [trigger] = condition!.triggers
  expect([trigger!.deviceInfo!.getId(), trigger!.deviceInfo!.operations[0]!.value]).toEqual(['first', { minValue: 30 }])
  expect([condition!.effectiveDateTimes.length, taskList]).toEqual([1, []])
})
