import { getCurrentLocation } from '../../../connectivity/region/location'
import { LogUtil } from '../../../core/log/LogUtil'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { SceneCondition } from '../../../things/scenes/SceneCondition'
import type { SceneOperationClass } from '../../../things/scenes/sceneContract'
import { SceneDeviceTask, SceneDeviceTriggerInfo } from '../../../things/scenes/sceneDevices'
import { DEFAULT_SCENE_EFFECT_DATE_TIME, SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SCENE_SUN_INFO_TYPE, SceneSunInfo } from '../../../things/scenes/SceneSunInfo'
import { getPhoneZone } from '../../../things/scenes/timerInfo'
import { loadSceneTypes } from '../../../things/templates/later'
import { DateTimeInfo } from '../../../things/timers/DateTimeInfo'
import { type IdeaKey, RECOMMEND_KEY } from './ideas'

const plugs = [1]
const lights = [22, 36]
const thermometers = [15]
const fans = [17]
const curtains = [11]
const hot = 30

const filterByUiids = (uiids: readonly number[]): Thing[] =>
  ThingsStore.getDevices().filter(({ uiid }) => uiids.includes(uiid))
const missing = (what: string, { uiid }: Thing) => void LogUtil.info('buildIdea ', 'no ', what, ' of type ', uiid)

/** "on" for whatever understands it: what a device also has, such as its brightness, stays as it is. */
export function _createTaskWithValue(device: Thing, value = 'on'): SceneDeviceTask | undefined {
  const classes = Object.entries((device.sceneTemplate?.taskOperations ?? {}) as Record<string, SceneOperationClass>)
  const operations = classes
    .map(([key, Operation]) => new Operation({ key, value, device }))
    .filter((one) => Object.values(one.getServerParams()).includes(value))
  return operations.length ? new SceneDeviceTask({ device, operations }) : missing('actions', device)
}
export function _createConditionWithValue(
  device: Thing,
  values: Record<string, unknown>,
): SceneDeviceTriggerInfo | undefined {
  const classes = (device.sceneTemplate?.conditionOperations ?? {}) as Record<string, SceneOperationClass>
  const operations = Object.entries(classes)
    .filter(([key]) => key in values)
    .map(([key, Operation]) => new Operation({ key, value: values[key], device, enable: true }))
  return operations.length ? new SceneDeviceTriggerInfo({ device, operations }) : missing('triggers', device)
}
/** Others' devices aren't the user's to command. */
function addTasks(scene: SceneEntity, uiids: readonly number[], value = 'on'): void {
  for (const device of filterByUiids(uiids).filter(({ sharedBy }) => !sharedBy)) {
    const task = _createTaskWithValue(device, value)
    if (task) scene.setDeviceTask(task)
  }
}
function createAutomation(): SceneCondition {
  const condition = new SceneCondition()
  condition.type = 'or'
  return condition
}

const builders: Record<IdeaKey, (scene: SceneEntity) => void | Promise<void>> = {
  [RECOMMEND_KEY.GO_HOME]: (scene) => addTasks(scene, plugs),
  [RECOMMEND_KEY.LEVEL_HOME]: (scene) => addTasks(scene, plugs, 'off'),
  [RECOMMEND_KEY.NIGHT_LIGHT](scene) {
    const evening = new DateTimeInfo()
    evening.setDayOfWeekTimeInfo({ days: [1, 2, 3, 4, 5, 6, 7], hour: 18, minute: 0, zone: getPhoneZone() })
    scene.condition = createAutomation()
    scene.condition.setTimerTrigger(evening)
    addTasks(scene, lights)
  },
  [RECOMMEND_KEY.NIGHT_FAN](scene) {
    const condition = createAutomation()
    const [thermometer] = filterByUiids(thermometers)
    const trigger = thermometer && _createConditionWithValue(thermometer, { currentTemperature: { minValue: hot } })
    if (trigger) condition.setDeviceTrigger(trigger)
    condition.effectiveDateTimes = [new SceneEffectiveDateTime(DEFAULT_SCENE_EFFECT_DATE_TIME)]
    scene.condition = condition
    addTasks(scene, fans)
  },
  async [RECOMMEND_KEY.WINDOW](scene) {
    const { latitude, longitude, cityStr } = await getCurrentLocation()
    const sun = new SceneSunInfo()
    Object.assign(sun, { type: SCENE_SUN_INFO_TYPE.SCENE_SUN_INFO_TYPE_RISE, cityStr })
    sun.location = { latitude, longitude }
    scene.condition = createAutomation()
    scene.condition.setSunTrigger(sun)
    addTasks(scene, curtains)
  },
}

/** The idea, made from what the current home has. */
export async function buildIdea(key: IdeaKey): Promise<SceneEntity> {
  await loadSceneTypes(filterByUiids([...plugs, ...lights, ...thermometers, ...fans, ...curtains]))
  const scene = new SceneEntity()
  await builders[key](scene)
  return scene
}
