import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { findPressed, RfBridgeRemoteUtil } from '../../../things/model/RfBridgeRemoteUtil'
import type { Thing } from '../../../things/model/Thing'
import {
  type OnChangeOperation,
  SceneOperation,
  type SceneOperationClass,
  type SceneOperationProps,
} from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { QXText } from '../../../ui/text/QXText'
import { RfChannelPicker } from './RfChannelPicker'
import { describeChannel, describeReceivedKey } from './timers'

/** The param with the key of a remote that a hub has received last. */
const pressed = 'rfTrig'

/** A condition or an action with one key of a remote. */
abstract class ChannelOperation extends SceneOperation<number | string | undefined> {
  /** A note below the choice. */
  protected get premise(): TextKey | undefined {
    return undefined
  }
  constructor(props: SceneOperationProps) {
    super(props)
    this.disable ||= this.value === undefined
  }
  override getDesc(): string {
    const describe = this.key === pressed ? describeReceivedKey : describeChannel
    return describe(this.device, Number(this.value))
  }
  protected renderPicker(onChange?: OnChangeOperation) {
    const chooseChannel = (rfChl: number) => {
      this.value = rfChl
      this.disable = false
      onChange?.(this.key, rfChl, false)
    }
    return (
      <View style={{ marginHorizontal: HorizontalSize(30) }}>
        <RfChannelPicker
          deviceEntity={this.device}
          rfChl={typeof this.value === 'number' ? this.value : undefined}
          onAfterSelectOperation={chooseChannel}
        />
        {this.premise && (
          <QXText role="note" style={{ margin: HorizontalSize(30) }}>
            {I18n.t(this.premise)}
          </QXText>
        )}
      </View>
    )
  }
  override renderConditionPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange)
  }
  /** The condition as the cloud evaluates it. */
  protected get expression(): string {
    return `update.params.cmd=='trigger'&&update.params.${pressed}${String(this.value)}!=null`
  }
  override getServerStr(): string {
    return this.disable ? '' : this.expression
  }
  static override createWithString(this: SceneOperationClass, expression: string, device: Thing): SceneOperation[] {
    const value = findPressed(expression)
    return value === undefined ? [] : [new this({ key: pressed, value, device, enable: true })]
  }
}

/** As a condition, a radio bridge receives the code of a key; as an action, it sends the code. */
export class HubsSceneOperation extends ChannelOperation {
  /** The param of the action, with the key to send, and that of the condition, with the received key. */
  static readonly ACTION_RFCHL_KEY = 'rfChl'
  static readonly ACTION_RFTRIG_KEY = pressed

  override getServerParams(): Params {
    return this.disable ? {} : { cmd: 'transmit', rfChl: this.value }
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return this.renderPicker(onChange)
  }
  static override createWithObject(this: SceneOperationClass, params: Params, device: Thing): SceneOperation[] {
    const value = Number(params['rfChl'])
    return RfBridgeRemoteUtil.getRemoteByRfchl(value, device)
      ? [new this({ key: HubsSceneOperation.ACTION_RFCHL_KEY, value, device, enable: true })]
      : []
  }
}

const alarmNow = 'justify'
const AlarmTriggerPremiseComponent = () => (
  <View style={{ marginHorizontal: HorizontalSize(30) }}>
    <Group note={I18n.t('ALARM_TRIGGER_PREMISE')}>
      <Row name={I18n.t('ALARM_TRIGGER')} picked onPress={() => undefined} />
    </Group>
  </View>
)

/** As a condition, an armed doorbell gateway receives the code of a key; as an action, it raises the alarm. */
export class AlarmSceneOperation extends ChannelOperation {
  static readonly ACTION_ALARM_KEY = 'alarm'
  static readonly ACTION_RFTRIG_KEY = pressed

  protected override get premise(): TextKey {
    return 'RF_HEARS_ARMED'
  }
  override getDefaultValue() {
    return this.key === AlarmSceneOperation.ACTION_ALARM_KEY ? alarmNow : undefined
  }
  override getDesc(): string {
    return this.value === alarmNow ? I18n.t('ALARM_TRIGGER') : super.getDesc()
  }
  protected override get expression(): string {
    return `update.params.setState=='arm'&&${super.expression}`
  }
  override getServerParams(): Params {
    return this.disable ? {} : { alarm: alarmNow }
  }
  override renderTaskPicker() {
    return <AlarmTriggerPremiseComponent />
  }
  static override createWithObject(this: SceneOperationClass, { alarm: value }: Params, device: Thing) {
    return value === undefined
      ? []
      : [new this({ key: AlarmSceneOperation.ACTION_ALARM_KEY, value, device, enable: true })]
  }
}

export const bridgeScenes: SceneTemplate = {
  conditionOperations: { [pressed]: HubsSceneOperation },
  taskOperations: { [HubsSceneOperation.ACTION_RFCHL_KEY]: HubsSceneOperation },
}
export const gatewayScenes: SceneTemplate = {
  conditionOperations: { [pressed]: AlarmSceneOperation },
  taskOperations: { [AlarmSceneOperation.ACTION_ALARM_KEY]: AlarmSceneOperation },
}
