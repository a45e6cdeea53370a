import { LogUtil } from '../../../core/log/LogUtil'
import type { GroupEntity } from '../../../things/model/GroupEntity'
import type { Thing } from '../../../things/model/Thing'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'

/** The part that a device is to take in a scene: what starts the scene, or what the scene does. */
export interface Role {
  scene: SceneEntity
  isCondition: boolean
  /** The scene starts by a tap. */
  isNormal: boolean
  /** Devices that only this phone reaches are offered, too. */
  supportLocalDevice: boolean
}

const getTriggers = ({ condition }: SceneEntity) => condition?.triggers ?? []
/** Whether the device is one of the triggers of the scene. */
const isTrigger = (device: Thing, scene: SceneEntity): boolean =>
  getTriggers(scene).some(({ deviceInfo }) => deviceInfo?.isAbout(device))
/** Whether the device acts in the scene. */
const isTask = (device: Thing, { taskList }: SceneEntity): boolean =>
  taskList.some(({ type, deviceTask }) => type === 'device' && deviceTask?.isAbout(device))

/** Whether a scene remote starts the scene: then the remote's hub can't act in it. */
const judgeConditionContainSceneSwitch = (scene: SceneEntity): boolean =>
  getTriggers(scene).some(({ deviceInfo }) => deviceInfo?.device?.template.device.isRemoteSubDevice)
/** Whether the device is the hub of a trigger's device. */
const shouldIgnoreDevice = (scene: SceneEntity, { deviceid }: Thing): boolean =>
  getTriggers(scene).some(({ deviceInfo }) => deviceInfo?.device?.parentid === deviceid)

/** Returns something true if the device can't take this part. */
type Rule = (device: Thing, role: Role) => unknown

/** Reasons why a device isn't offered, by the words for the log. */
const rules: Record<string, Rule> = {
  group: ({ groupThing, template }, { isCondition }) =>
    groupThing && (isCondition || !template.sceneTemplate?.sceneSupportGroupThing),
  'local device': ({ protocol }, { isNormal, supportLocalDevice }) =>
    protocol?.isLocalDevice() && !(isNormal && supportLocalDevice),
  'no scenes': ({ sceneTemplate }) => !sceneTemplate,
  'its type': (device, { isCondition, isNormal }) =>
    device.sceneTemplate?.getSupportScene?.(device, isCondition, isNormal) === false,
  lent: (thing) => thing.sharedBy || (thing as Partial<GroupEntity>).deviceList?.some(({ sharedBy }) => sharedBy),
  'no Wi-Fi yet': (device) => {
    const { configureWifi } = (device.isDynamicDevice ? device : device.template).sceneTemplate ?? {}
    return configureWifi && !device.unwatchedParams['ssid']
  },
}
/** Further reasons why a device can't start the scene. */
const conditionRules: Record<string, Rule> = {
  'reports nothing': ({ sceneTemplate }) => !sceneTemplate?.conditionOperations,
  'acts already': (device, { scene }) => isTask(device, scene) && !device.sceneTemplate?.meanWhile,
  'is a trigger already': (device, { scene }) => isTrigger(device, scene),
  'must be alone': (device, { scene }) =>
    DeviceFunctionCreator.isSupportLocalRemoteScene(device) && getTriggers(scene).length > 0,
  'its state': (device) => device.sceneTemplate?.customFilterUnSupportDevice?.(device),
}
const taskRules: Record<string, Rule> = {
  'does nothing': ({ sceneTemplate }) => !sceneTemplate?.taskOperations,
  'is a trigger': (device, { scene }) => isTrigger(device, scene) && !device.sceneTemplate?.meanWhile,
  'the remote’s hub': (device, { scene }) =>
    judgeConditionContainSceneSwitch(scene) && shouldIgnoreDevice(scene, device),
  'tap scenes only': ({ sceneTemplate }, { scene }) =>
    sceneTemplate?.onlySupportNormalScene && scene.condition && scene.condition.type !== 'click',
}

/** Whether a device can take this part in the scene. */
export function _filterUnSupportDevice(device: Thing, role: Role): boolean {
  const all = { ...rules, ...(role.isCondition ? conditionRules : taskRules) }
  const reason = Object.keys(all).find((name) => all[name]!(device, role))
  if (reason) LogUtil.info('SceneDeviceListScreen ', device.uiid, ' ', reason)
  return !reason
}
