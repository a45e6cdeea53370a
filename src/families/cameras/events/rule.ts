import { runInAction } from 'mobx'
import type { Result } from '../../../core/result'
import { inTurn } from '../../../things/changes/changeRecord'
import { readItem } from '../../../things/changes/readItem'
import type { Thing } from '../../../things/model/Thing'
import { toCurrent } from '../../../things/model/useCurrentThing'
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

/** One after the other, so that no older answer takes the place of a newer one. */
const inOrder = <T>({ deviceid }: Thing, work: () => Promise<T>): Promise<T> => inTurn(`rule of ${deviceid}`, work)

/** The cloud's answer takes the place of what was known. */
function keep(camera: Thing, reply: Result<any>): void {
  if (reply.error) throw reply
  const { deviceid } = camera
  if (reply.data) toCurrent(camera).deviceFeature.setDeviceSceneList({ ...reply.data, deviceid })
}
async function read(camera: Thing): Promise<void> {
  const { deviceFeature } = await readItem(camera, 'deviceFeature')
  runInAction(() => (toCurrent(camera).deviceFeature.deviceSceneList = deviceFeature))
}
/** Nobody reports what another phone has changed: the cloud is asked. */
export const readRule = (camera: Thing): Promise<void> => inOrder(camera, () => read(camera))

/** The camera records on this event from now on. Fails with the cloud, as `switchRule` does. */
export const chooseSensor = (camera: Thing, sensorInfo: SensorInfo, event: SensorEvent): Promise<void> =>
  inOrder(camera, async () => {
    await read(camera) // the first rule may be there by now: made on another phone, or here with its answer lost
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
  keep(camera, await sceneHttp.deviceFeatureSetting(scene.getServerDeviceSceneParams()))
}

export const switchRule = (camera: Thing, isOn: boolean): Promise<void> =>
  inOrder(camera, async () => {
    const sceneId = getRule(toCurrent(camera))?.['sceneId']
    keep(camera, await sceneHttp.deviceFeatureExecute({ sceneId, info: { disable: !isOn } }))
  })
