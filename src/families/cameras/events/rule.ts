import { LogUtil } from '../../../core/log/LogUtil'
import type { Thing } from '../../../things/model/Thing'
import { findCurrent } from '../../../things/model/useCurrentThing'
import { DeviceFeatureScene, type SensorEvent } from '../../../things/scenes/deviceScenes'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import type { Params } from '../../../things/templates/template'

/** A sensor and what it has to notice, as the cloud's trigger carries it. */
export interface SensorInfo {
  deviceid: string
  expression: string
}

/** What makes this camera record: a scene that the cloud keeps for it, one at most. */
export const getRule = (camera: Thing): Params | undefined => camera.deviceFeature.getDeviceSceneList()?.[0]
export const getSensorInfo = (camera: Thing): SensorInfo | undefined =>
  getRule(camera)?.['trigger']?.triggers?.[0]?.deviceInfo
export const isRuleOn = (camera: Thing): boolean => getRule(camera)?.['trigger']?.disable === false

/** The cloud's answer takes the place of what was known. */
function keep(camera: Thing, scene: Params): void {
  const { deviceid } = camera
  ;(findCurrent(camera) ?? camera).deviceFeature.setDeviceSceneList({ ...scene, deviceid })
}

/** True when the camera records on this event from now on. */
export async function chooseSensor(camera: Thing, sensorInfo: SensorInfo, event: SensorEvent): Promise<boolean> {
  const classes = camera.template.deviceSceneTemplate?.deviceFeatureScene
  if (!classes) {
    LogUtil.warn('chooseSensor ', camera.uiid, ' has no scenes of its own')
    return false
  }
  const { deviceSceneTrigger: Trigger, deviceSceneOperation: Operation } = classes
  const { deviceid } = camera
  const scene = new DeviceFeatureScene({
    deviceid,
    trigger: new Trigger(Trigger.createBaseTrigger(sensorInfo)),
    operation: new Operation(Operation.createBaseOperation({ deviceid }, sensorInfo, event)),
    sceneId: getRule(camera)?.['sceneId'],
  })
  const { error, data } = await sceneHttp.deviceFeatureSetting(scene.getServerDeviceSceneParams())
  if (error === 0 && data) keep(camera, data as Params)
  return error === 0
}

export async function switchRule(camera: Thing, isOn: boolean): Promise<boolean> {
  const sceneId = getRule(camera)?.['sceneId']
  const { error, data } = await sceneHttp.deviceFeatureExecute({ sceneId, info: { disable: !isOn } })
  if (error === 0 && data) keep(camera, data as Params)
  return error === 0
}
