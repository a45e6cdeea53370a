import type { Params } from '../templates/template'

// Scenes that the cloud keeps for one device: a camera that films when a sensor reports something.

/** An event that a sensor can report. */
export interface SensorEvent {
  /** Names the event in the camera's recording. */
  desc: string
  /** The condition in the cloud's format. */
  serverStr: string
  /** Names the event for other programs, such as "remotePressed". */
  eventDesc: string
}
/** The sensor of a trigger, and the condition in the cloud's format. */
interface TriggerInfo {
  deviceid: string
  expression: string
}
interface ServerTrigger {
  triggers: { triggerType: 'device'; deviceInfo: TriggerInfo }[]
}

/** What starts a device's own scene. */
export class DeviceSceneBaseTrigger {
  constructor(readonly trigger?: Params) {}
}
/** The event of a sensor that starts the scene. */
export class DeviceSceneDeviceTrigger extends DeviceSceneBaseTrigger {
  /** The sensor's trigger. */
  get sernor(): Params | undefined {
    return this.trigger?.['triggers']?.[0]
  }
  getServerTriggerParams(): Params | undefined {
    return this.trigger
  }
  static createBaseTrigger(sensorInfo: TriggerInfo): ServerTrigger {
    return { triggers: [{ triggerType: 'device', deviceInfo: sensorInfo }] }
  }
}

/** What a device does in its own scene. */
export class DeviceSceneBaseOperation {
  constructor(readonly operation: Params) {}
}
/** The command that the scene sends to the device. */
export class DeviceSceneDeviceOperation extends DeviceSceneBaseOperation {
  get operateInfo(): Params | undefined {
    return this.operation['deviceInfo']
  }
  /** The camera's action: to record, with the event's name in the recording. */
  static createBaseOperation(
    camera: { deviceid: string },
    sensorInfo: { deviceid: string },
    { desc }: Pick<SensorEvent, 'desc'>,
  ): Params {
    const params = { startRecord: { event: `event/${sensorInfo.deviceid}/${desc}` }, NO_SAVE_DB: 1 }
    return { actionType: 'device', deviceInfo: { deviceid: camera.deviceid, params } }
  }
}

/** The parts of a device's own scene. */
interface FeatureScene {
  deviceid: string
  trigger: DeviceSceneDeviceTrigger
  operation: DeviceSceneDeviceOperation
  /** Set if the device has such a scene already. */
  sceneId?: string
}
/** A device's scene, in the form that the cloud stores. */
export class DeviceFeatureScene {
  constructor(private readonly scene: FeatureScene) {}
  getServerDeviceSceneParams(): Params {
    const { deviceid, trigger, operation, sceneId } = this.scene
    const params = { deviceid, trigger: trigger.getServerTriggerParams(), operation: operation.operation }
    return sceneId ? { ...params, sceneId } : params
  }
}
