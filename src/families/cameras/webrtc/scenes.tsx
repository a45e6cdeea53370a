import { I18n } from '../../../core/texts/I18n'
import { CameraBatteryOperation } from '../../../things/kits/CameraBatteryOperation'
import { SceneOperation } from '../../../things/scenes/sceneContract'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import type { SceneTemplate } from '../../../things/templates/template'
import { OnOffCameraComponent } from '../p2p/CameraAlarmOperation'

/** Sounds the siren of an old phone that serves as a camera. */
export class SirenOperation extends SceneOperation<number> {
  static readonly ACTION_ALARM_KEY = 'alarm'

  constructor(props: ConstructorParameters<typeof SceneOperation>[0]) {
    super(props)
    this.value = 1 // whatever was stored
    this.disable = false
  }
  override getDefaultValue(): number {
    return 1
  }
  override getDesc(): string {
    return I18n.t('SIREN')
  }
  override renderTaskPicker() {
    return <OnOffCameraComponent leftName="SIREN" />
  }
}

/** A scene can start when the battery of an old phone is low, and can sound its siren. */
export const phoneCameraScenes: SceneTemplate = {
  conditionOperations: { [CameraBatteryOperation.ACTION_BATTERY_KEY]: CameraBatteryOperation },
  taskOperations: { [SirenOperation.ACTION_ALARM_KEY]: SirenOperation },
  /** A camera may be in a scene's conditions and actions, as its low battery can sound its own siren. */
  meanWhile: true,
  getSupportScene: (thing, isCondition) => isCondition || DeviceFunctionCreator.isSupportPhoneCameraSiren(thing),
}
