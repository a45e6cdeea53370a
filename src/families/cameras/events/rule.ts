import { runInAction } from 'mobx'
import type { Result } from '../../../core/result'
import { inTurn } from '../../../things/changes/changeRecord'
import { sendOnce } from '../../../things/changes/makeOnce'
import { readItem } from '../../../things/changes/readItem'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
import { DeviceFeatureScene, type SensorEvent } from '../../../things/scenes/deviceScenes'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import type { Params } from '../../../things/templates/template'

/** A sensor and its event, as the cloud's trigger describes them. */
export interface SensorInfo {
  deviceid: string
  expression: string
}

/** The scene in the cloud that makes this camera record. There is one at most. */
export const getRule = (camera: Thing): Params | undefined => camera.deviceFeature.getDeviceSceneList()?.[0]
/** The sensor that starts the recording, and its event. */
export const getSensorInfo = (camera: Thing): SensorInfo | undefined =>
  getRule(camera)?.['trigger']?.triggers?.[0]?.deviceInfo
/** Whether the camera records when its sensor notices something. */
export const isRuleOn = (camera: Thing): boolean => getRule(camera)?.['trigger']?.disable === false

/** Runs requests one after the other, so that an older answer can't replace a newer one. */
const inOrder = <T>({ deviceid }: Thing, work: () => Promise<T>): Promise<T> => inTurn(`rule of ${deviceid}`, work)

/**
 * Sends a change of the rule, and stores the rule that the cloud returns. After a lost answer reads it, and asks `hasArrived`
 * whether it is as wished. Throws if it isn't, or if the cloud has refused the request.
 */
async function changeRule(camera: Thing, request: () => Promise<Result>, hasArrived: () => boolean): Promise<void> {
  const reply = await sendOnce(request, () => fetchRule(camera).then(hasArrived))
  if (reply.error) throw reply
  const { deviceid } = camera
  if (reply.data) toCurrent(camera).deviceFeature.setDeviceSceneList({ ...reply.data, deviceid })
}
async function fetchRule(camera: Thing): Promise<void> {
  const { deviceFeature } = await readItem(camera, 'deviceFeature')
  runInAction(() => (toCurrent(camera).deviceFeature.deviceSceneList = deviceFeature))
}
/** Reads the rule from the cloud, as changes by other phones aren't reported. */
export const readRule = (camera: Thing): Promise<void> => inOrder(camera, () => fetchRule(camera))

/** Makes the camera record on this event. Throws if the cloud refuses. */
export const chooseSensor = (camera: Thing, sensorInfo: SensorInfo, event: SensorEvent): Promise<void> =>
  inOrder(camera, async () => {
    await fetchRule(camera) // another phone may have made a rule, or an earlier try here whose answer was lost
    return writeRule(camera, sensorInfo, event)
  })
async function writeRule(camera: Thing, sensorInfo: SensorInfo, event: SensorEvent): Promise<void> {
  const classes = camera.template.deviceSceneTemplate?.deviceFeatureScene
  if (!classes) throw new Error(`${camera.uiid} has no scenes of its own`)
  const { deviceSceneTrigger: Trigger, deviceSceneOperation: Operation } = classes
  const { deviceid } = camera
  const scene = new DeviceFeatureScene({
    deviceid,
    trigger: new Trigger(Trigger.createBaseTrigger(sensorInfo)),
    operation: new Operation(Operation.createBaseOperation({ deviceid }, sensorInfo, event)),
    sceneId: getRule(toCurrent(camera))?.['sceneId'],
  })
  const isChosen = () => {
    const { deviceid: id, expression } = getSensorInfo(toCurrent(camera)) ?? {}
    return id === sensorInfo.deviceid && expression === sensorInfo.expression
  }
  await changeRule(camera, () => sceneHttp.deviceFeatureSetting(scene.getServerDeviceSceneParams()), isChosen)
}

/** Turns the rule on or off. Throws if the cloud refuses. */
export const switchRule = (camera: Thing, isOn: boolean): Promise<void> =>
  inOrder(camera, () => {
    const sceneId = getRule(toCurrent(camera))?.['sceneId']
    return changeRule(
      camera,
      () => sceneHttp.deviceFeatureExecute({ sceneId, info: { disable: !isOn } }),
      () => isRuleOn(toCurrent(camera)) === isOn,
    )
  })
