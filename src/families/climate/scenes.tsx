import { View } from 'react-native'
import type { ScreenNavigation } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { OnOffSceneOperation } from '../../things/kits/channelSwitch/OnOffSceneOperation'
import { pickerStyles } from '../../things/kits/pickers/PickerCard'
import { HumidityOperation, TemperatureOperation } from '../../things/kits/readings/conditions'
import type { Quantity } from '../../things/kits/readings/format'
import type { Thing } from '../../things/model/Thing'
import type { OnChangeOperation } from '../../things/scenes/sceneContract'
import type { SceneTemplate } from '../../things/templates/template'
import { Row } from '../../ui/page/Row'
import { toast } from '../../ui/toasts/ToastUtil'
import { lacksReading } from './autoControl/ProbeAlert'
import { DifferenceOperation } from './difference/DifferenceOperation'

/** Shown instead of a condition that the probe can't measure. */
const Missing = ({ name }: { name: string }) => (
  <View style={pickerStyles.use().frame}>
    <Row name={name} disabled onDisabled={() => toast('NO_SENSOR_CONNECTED')} />
  </View>
)
/** Whether the probe can't measure this. A condition that was chosen before is still shown, so that it can be removed. */
const isMissing = (operation: { disable: boolean; device: Thing }, quantity: Quantity): boolean =>
  operation.disable && lacksReading(operation.device, quantity)

/** A scene's condition for the temperature, if the probe measures it. */
class ProbeTemperatureOperation extends TemperatureOperation {
  override renderConditionPicker(onChange?: OnChangeOperation) {
    return isMissing(this, 'temperature') ? <Missing name={I18n.t('Temperature')} /> : this.renderBounds(onChange)
  }
}
/** A scene's condition for the humidity, if the probe measures it. */
class ProbeHumidityOperation extends HumidityOperation {
  override renderConditionPicker(onChange?: OnChangeOperation) {
    return isMissing(this, 'humidity') ? <Missing name={I18n.t('Humidity')} /> : this.renderBounds(onChange)
  }
}
/** A scene's condition for the difference from another device, if the probe measures this reading. */
class ProbeDifferenceOperation extends DifferenceOperation {
  override renderConditionPicker(onChange: OnChangeOperation, device: Thing, navigation: ScreenNavigation) {
    return isMissing(this, this.isTemperature ? 'temperature' : 'humidity') ? (
      <Missing name={this.title} />
    ) : (
      super.renderConditionPicker(onChange, device, navigation)
    )
  }
}

/** Scene conditions of switches that measure: a reading, or how far it lies from another device's. */
export const measuringSwitchScenes = {
  conditionOperations: {
    currentTemperature: ProbeTemperatureOperation,
    currentHumidity: ProbeHumidityOperation,
    diff_temperature: ProbeDifferenceOperation,
    diff_humidity: ProbeDifferenceOperation,
  },
  taskOperations: { switch: OnOffSceneOperation },
  meanWhile: false,
  sceneSupportGroupThing: true,
} satisfies SceneTemplate
