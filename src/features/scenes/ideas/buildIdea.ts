import { getCurrentLocation } from '../../../connectivity/region/location'
import { LogUtil } from '../../../core/log/LogUtil'
import { neverReports } from '../../../things/cards/state'
import { getDeviceSwitchInfo } from '../../../things/kits/channelSwitch/getDeviceSwitchInfo'
import { hasFreeChannels } from '../../../things/kits/channelSwitch/hasFreeChannels'
import type { Thing } from '../../../things/model/Thing'
import type { WholeHome } from '../../../things/model/wholeHome'
import { SceneCondition } from '../../../things/scenes/SceneCondition'
import type { SceneOperationClass } from '../../../things/scenes/sceneContract'
import { SceneDeviceTask, SceneDeviceTriggerInfo } from '../../../things/scenes/sceneDevices'
import { createDefaultWindow } from '../../../things/scenes/SceneEffectiveDateTime'
import { SceneEntity } from '../../../things/scenes/SceneEntity'
import { SCENE_SUN_INFO_TYPE, SceneSunInfo } from '../../../things/scenes/SceneSunInfo'
import { getPhoneZone } from '../../../things/scenes/timerInfo'
import { loadSceneTypes } from '../../../things/templates/later'
import { DateTimeInfo } from '../../../things/timers/DateTimeInfo'
import { type IdeaKey, RECOMMEND_KEY } from './ideas'

// Device types by their `uiid`
const plugs = [1]
const lights = [22, 36]
const thermometers = [15]
const fans = [17]
const curtains = [11]
/** From this temperature on, in °C, the fan runs. */
const hot = 30

type Things = readonly Thing[]
const filterByUiids = (things: Things, uiids: readonly number[]): Things =>
  things.filter(({ uiid, groupThing }) => !groupThing && uiids.includes(uiid))
/** Notes in the log that a device lacks what an idea needs. */
const logMissing = (what: string, { uiid }: Thing) => void LogUtil.info('buildIdea ', 'no ', what, ' of type ', uiid)

/** Creates the action that turns a device on or off. Its other settings, such as the brightness, stay. */
export function _createTaskWithValue(device: Thing, value = 'on'): SceneDeviceTask | undefined {
  const classes = Object.entries((device.sceneTemplate?.taskOperations ?? {}) as Record<string, SceneOperationClass>)
  const operations = classes
    .map(([key, Operation]) => new Operation({ key, value, device }))
    .filter((one) => Object.values(one.getServerParams()).includes(value))
  return operations.length ? new SceneDeviceTask({ device, operations }) : logMissing('actions', device)
}
/** Creates a trigger for the moment when the device reports these values. */
export function _createConditionWithValue(
  device: Thing,
  values: Record<string, unknown>,
): SceneDeviceTriggerInfo | undefined {
  const classes = (device.sceneTemplate?.conditionOperations ?? {}) as Record<string, SceneOperationClass>
  const operations = Object.entries(classes)
    .filter(([key]) => key in values)
    .map(([key, Operation]) => new Operation({ key, value: values[key], device, enable: true }))
  return operations.length ? new SceneDeviceTriggerInfo({ device, operations }) : logMissing('triggers', device)
}
/** Single devices of the user's own: scenes can't use lent ones. */
const isOwn = ({ sharedBy, groupThing }: Thing): boolean => !sharedBy && !groupThing

/** Adds actions that turn on the devices of these types. */
function addTasks(scene: SceneEntity, things: Things, uiids: readonly number[]): void {
  for (const device of filterByUiids(things, uiids).filter(isOwn)) {
    const task = _createTaskWithValue(device)
    if (task) scene.setDeviceTask(task)
  }
}

/** Whether the idea of turning everything off may switch this device off. */
const canBeTurnedOff = (device: Thing): boolean =>
  isOwn(device) &&
  Boolean(device.sceneTemplate?.taskOperations) &&
  !neverReports(device) &&
  hasFreeChannels(device) &&
  Boolean(getDeviceSwitchInfo(device))
/** Adds actions that turn off all devices. */
function turnAllOff(scene: SceneEntity, things: WholeHome): void {
  for (const device of things.filter(canBeTurnedOff)) {
    const params = getDeviceSwitchInfo(device)!.getParams(false)
    const task = new SceneDeviceTask({ device }, { deviceid: device.deviceid, params })
    if (task.operations.length) scene.setDeviceTask(task)
    else logMissing('actions', device)
  }
}

/** Creates a condition that any of its triggers fulfils. */
function createAutomation(): SceneCondition {
  const condition = new SceneCondition()
  condition.type = 'or'
  return condition
}

const builders: Record<IdeaKey, (scene: SceneEntity, things: WholeHome) => void | Promise<void>> = {
  [RECOMMEND_KEY.GO_HOME]: (scene, things) => addTasks(scene, things, plugs),
  [RECOMMEND_KEY.LEVEL_HOME]: turnAllOff,
  [RECOMMEND_KEY.NIGHT_LIGHT](scene, things) {
    const evening = new DateTimeInfo()
    evening.setDayOfWeekTimeInfo({ days: [1, 2, 3, 4, 5, 6, 7], hour: 18, minute: 0, zone: getPhoneZone() })
    scene.condition = createAutomation()
    scene.condition.setTimerTrigger(evening)
    addTasks(scene, things, lights)
  },
  [RECOMMEND_KEY.NIGHT_FAN](scene, things) {
    const condition = createAutomation()
    const [thermometer] = filterByUiids(things, thermometers)
    const trigger = thermometer && _createConditionWithValue(thermometer, { currentTemperature: { minValue: hot } })
    if (trigger) condition.setDeviceTrigger(trigger)
    condition.effectiveDateTimes = [createDefaultWindow()]
    scene.condition = condition
    addTasks(scene, things, fans)
  },
  async [RECOMMEND_KEY.WINDOW](scene, things) {
    const { latitude, longitude, cityStr } = await getCurrentLocation()
    const sun = new SceneSunInfo()
    Object.assign(sun, { type: SCENE_SUN_INFO_TYPE.SCENE_SUN_INFO_TYPE_RISE, cityStr })
    sun.location = { latitude, longitude }
    scene.condition = createAutomation()
    scene.condition.setSunTrigger(sun)
    addTasks(scene, things, curtains)
  },
}

/** Builds the idea's scene from the devices of the current home. */
export async function buildIdea(key: IdeaKey, things: WholeHome): Promise<SceneEntity> {
  await loadSceneTypes(things)
  const scene = new SceneEntity()
  await builders[key](scene, things)
  return scene
}
