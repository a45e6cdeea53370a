import { View } from 'react-native'
import { Size } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import { QXText } from '../../../ui/text/QXText'
import type { Thing } from '../../model/Thing'
import { stateOf } from '../../protocol/stateOf'
import {
  SceneOperation,
  type SceneOperationClass,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../scenes/sceneContract'
import type { Params } from '../../templates/template'
import { HBKN_M8_PROTOCOL, WorkMode } from './HBKN_M8_PROTOCOL'

/**
 * The action that a scene stores for a relay that works as a meter, which has nothing to switch. Once the relay works as
 * something else, the action is invalid, and the app asks for a new one.
 */
export class M8SceneElectricOperation extends SceneOperation<string | undefined> {
  static readonly ACTION_ELECTRIC_KEY = 'electric'

  /** A new action is for a meter only if the relay is one now. */
  constructor({ enable, ...props }: SceneOperationProps) {
    super(props)
    this.disable = !(enable ?? this.isMeter)
  }
  private get isMeter(): boolean {
    return stateOf(this.device, HBKN_M8_PROTOCOL)?.WORK_MODE === WorkMode.asMeter
  }
  override verify(): Verified {
    return this.disable || this.isMeter ? verified : { error: VERIFY_CODE.DUAL_M8_MODE_ERROR, msg: this.getDesc() }
  }
  override getDesc(): string {
    return this.disable ? '' : I18n.t('M8_CHANGE_MODE_SCENE_ALERT')
  }
  override getServerParams(): Params {
    return {}
  }
  override getServerStr(): string {
    return ''
  }
  override renderConditionPicker() {
    if (!this.isMeter) return null
    return (
      <View style={{ height: Size(500), alignItems: 'center', justifyContent: 'center' }}>
        <QXText>{I18n.t('DEVICE_NOT_SUPPORT_TITLE')}</QXText>
      </View>
    )
  }
  override renderTaskPicker() {
    return this.renderConditionPicker()
  }

  static override createWithString(this: SceneOperationClass, value: string, device: Thing): SceneOperation[] {
    return [new this({ key: 'electric', value, device })]
  }
  /** Reads a stored action. One with params was made while the relay was a switch, and stays disabled. */
  static override createWithObject(this: SceneOperationClass, params: Params, device: Thing): SceneOperation[] {
    return [new this({ key: 'electric', device, enable: !Object.keys(params).length })]
  }
}
