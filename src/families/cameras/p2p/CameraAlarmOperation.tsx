import { View } from 'react-native'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { pickerStyles } from '../../../things/kits/pickers/PickerCard'
import {
  type OnChangeOperation,
  SceneOperation,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../../things/scenes/sceneContract'
import type { Params } from '../../../things/templates/template'
import { Row } from '../../../ui/page/Row'

const descriptions: Record<string, TextKey> = {
  moveTrigger: 'ALARM_SCENE_MOTION_DETECTED',
  speakerAlarm: 'ALARM_SCENE_ACTIVATE',
}

/** The picker of a scene's condition or action with a camera. There is only one value, which is always chosen. */
export const OnOffCameraComponent = ({ leftName }: { leftName: TextKey }) => (
  <View style={pickerStyles.use().frame}>
    <Row name={I18n.t(leftName)} picked />
  </View>
)

/** A scene's condition (the camera detects motion) or action (its siren sounds). */
export class CameraAlarmOperation extends SceneOperation<number> {
  static readonly ACTION_MOVE = 'moveTrigger'
  static readonly ACTION_ALARM = 'speakerAlarm'
  /** All values that the condition and the action can have. No page uses them. */
  static readonly ACTION_PARAMS = { moveTrigger: [1], speakerAlarm: [1] }

  constructor(props: SceneOperationProps) {
    super(props)
    this.value = Number.parseInt(String(this.value), 10)
    this.disable = false
  }
  override getDefaultValue(): number {
    return 1
  }
  override verify(): Verified {
    return this.value === 1 ? verified : { error: VERIFY_CODE.TYPE_NOT_IN_SELECTION }
  }
  override getServerParams(): Params {
    return { [this.key]: this.value }
  }
  /** The command for the camera, when the app itself runs the scene. */
  override getSendOperationParams(): Params {
    return this.disable ? {} : this.getServerParams()
  }
  override getDesc(): string {
    const description = descriptions[this.key]
    return description ? I18n.t(description) : ''
  }
  override renderConditionPicker(_onChange?: OnChangeOperation) {
    return <OnOffCameraComponent leftName="ALARM_SCENE_MOTION_DETECTED" />
  }
  override renderTaskPicker(_onChange?: OnChangeOperation) {
    return <OnOffCameraComponent leftName="ALARM_SCENE_ACTIVATE" />
  }
}
