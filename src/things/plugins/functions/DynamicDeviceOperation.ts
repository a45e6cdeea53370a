import { action } from 'mobx'
import { I18n, writePercent } from '../../../core/texts/I18n'
import {
  type OnChangeOperation,
  SceneOperation,
  type SceneOperationClass,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../scenes/sceneContract'
import { isSet } from './model'

interface CurtainChoice {
  openPercent?: number
  curtainAction?: string
}

/** The scene operation of a curtain: how far it opens, or in which direction it moves. No page uses it. */
export class DynamicDeviceOperation extends SceneOperation<CurtainChoice | null> {
  static readonly NUMBER = 'number'
  static readonly ENUM = 'enum'
  static readonly EVENT = 'event'
  static readonly BOOLEAN = 'boolean'
  static readonly COLOR = 'color'

  /** Refuses a position if the curtain doesn't know its end positions. */
  override verify(): Verified {
    const { openPercent, curtainAction } = this.value ?? {}
    if ((isSet(openPercent) && this.protocol?.canPercentControl?.()) || curtainAction) return verified
    return { error: VERIFY_CODE.ZIGBEE_CURTAIN_NOT_CALIBRATION, msg: I18n.t('SET_LIMIT_POSITION_FIRST') }
  }
  override getDesc(): string {
    const { openPercent, curtainAction } = this.value ?? {}
    if (isSet(openPercent)) return writePercent(openPercent!)
    return curtainAction ? I18n.t(curtainAction === 'open' ? 'ON' : 'OFF') : ''
  }
  override getServerParams(): Record<string, any> {
    const { openPercent, curtainAction } = this.value ?? {}
    return isSet(openPercent) || curtainAction ? { ...this.value } : {}
  }
  /** The condition as a text, with one comparison for each chosen value. */
  override getServerStr(): string {
    return Object.entries(this.getServerParams())
      .map(([key, value]) => `update.params.${key}==${typeof value === 'string' ? `'${value}'` : value}`)
      .join('&&')
  }
  @action _onSubmitAction(value: CurtainChoice, onChange?: OnChangeOperation): void {
    this.value = value
    onChange?.(this.key, value)
  }

  static override createWithObject(
    this: SceneOperationClass,
    params: Record<string, any>,
    device: any,
  ): SceneOperation[] {
    const isChoice = isSet(params['openPercent']) || Boolean(params['curtainAction'])
    return [new this({ key: 'op', value: isChoice ? params : {}, device, enable: true })]
  }
}
