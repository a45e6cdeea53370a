/*
 * Holds a scene condition that compares a temperature or humidity with another device's, and draws
 * the card that sets it. createWithString reads a stored expression into an operation and
 * getServerStr writes one back, so both must agree on the key, the sign, the number and the term
 * that names the other device. Between the two, the value stays in degrees Celsius or percent, and
 * Fahrenheit appears just in the describing text. The card pushes the editing page, whose result
 * travels through choose into the operation and on to the caller's onChange.
 */
import { observer } from 'mobx-react-lite'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toText } from '../../../core/util/outside'
import { writeReading } from '../../../core/util/words'
import { PickerCard } from '../../../things/kits/pickers/PickerCard'
import { getDiffOperationStr } from '../../../things/kits/readings/conditions'
import { getSign, isFahrenheit } from '../../../things/kits/readings/format'
import type { Thing } from '../../../things/model/Thing'
import {
  type OnChangeOperation,
  readTerms,
  SceneOperation,
  type SceneOperationClass,
  type SceneOperationProps,
} from '../../../things/scenes/sceneContract'
import { useRedraw } from '../../../things/kits/useRedraw'
import { Row } from '../../../ui/page/Row'
import { _getShowValue, type Difference, type DifferenceType, findReference, perDegree } from './difference'

const temperatureKey = 'diff_temperature'
/** The key under which each kind of condition names the other device. */
const getReferenceKey = (key: string) => (key === temperatureKey ? 'diffTemperatureDevice' : 'diffHumidityDevice')
/** A scene's condition: how far a reading lies from another device's. */
export class DifferenceOperation extends SceneOperation<Difference | undefined> {
  constructor(props: SceneOperationProps) {
    super(props)
    // Without a value the operation starts disabled, and one that is disabled already stays so.
    // Both getDesc and getServerStr then return an empty text.
    this.disable ||= !this.value
  }
  get isTemperature(): boolean {
    return this.key === temperatureKey
  }
  get title(): string {
    return I18n.t(this.isTemperature ? 'DIFF_TEMPERATURE' : 'DIFF_HUMIDITY')
  }
  /**
   * The stored number is multiplied before it is rounded: a value of 2 becomes 2 * 1.8 = 3.6 and
   * reads as 4 in ℉. Humidity skips the conversion even on a device set to Fahrenheit.
   */
  private describe({ sign, value, deviceid }: Difference): string {
    const isF = this.isTemperature && isFahrenheit(this.device)
    const unit = getSign(this.isTemperature ? 'temperature' : 'humidity', isF)
    return I18n.t(sign === '>=' ? 'DIFF_AT_LEAST' : 'DIFF_AT_MOST', {
      title: this.title,
      name: findReference(deviceid)?.name ?? I18n.t('DIFF_OTHER_DEVICE'),
      value: writeReading(_getShowValue(isF ? value * perDegree : value, unit), unit),
    })
  }
  override getDesc(): string {
    return this.disable || !this.value ? '' : this.describe(this.value)
  }
  /** The condition as the cloud stores it, an expression. */
  override getServerStr(): string {
    if (this.disable || !this.value) return ''
    const { sign, value, deviceid } = this.value
    // For ">=", 2 and device "abc" this gives
    // update.params.diff_temperature>=2&&update.params.diffTemperatureDevice=='abc'. The number is
    // the stored one, never the converted one.
    return `update.params.${this.key}${sign}${value}&&update.params.${getReferenceKey(this.key)}=='${deviceid}'`
  }

  override renderConditionPicker(onChange: OnChangeOperation, device: Thing, navigation: ScreenNavigation) {
    // The operation is updated before onChange runs, so a caller that reads it there finds the new
    // state. An undefined value removes the condition by disabling it.
    const choose = (value: Difference | undefined) => {
      this.value = value
      this.disable = !value
      onChange(this.key, value, this.disable)
    }
    const type: DifferenceType = this.isTemperature ? 'temperatureDifference' : 'humidityDifference'
    return <DifferenceCard {...{ device, navigation, type, choose }} operation={this} />
  }

  static override createWithString(
    this: SceneOperationClass,
    expression: string,
    device: Thing,
    key = temperatureKey,
  ): SceneOperation[] {
    if (!expression.includes(key)) return []
    // The whole text must be an operator and a number, such as ">=2" or "<=-1.5". Otherwise exec
    // gives null, the empty array leaves sign undefined, and the check below returns no operation.
    const [, sign, number] = /^(>=|<=)(-?[\d.]+)$/.exec(getDiffOperationStr(expression, key === temperatureKey)) ?? []
    const deviceid = toText(readTerms(expression).find((term) => term.key === getReferenceKey(key))?.value)
    if (!sign || !deviceid) return []
    return [new this({ key, device, enable: true, value: { sign, value: Number(number), deviceid } })]
  }
}

interface Props {
  operation: DifferenceOperation
  device: Thing
  navigation: ScreenNavigation
  type: DifferenceType
  choose(value: Difference | undefined): void
}

/** Shows the chosen difference, opens the page that edits it, and can remove it. */
const DifferenceCard = observer(function DifferenceCard({ operation, device, navigation, type, choose }: Props) {
  const redraw = useRedraw()
  const change = (value: Difference | undefined) => {
    choose(value)
    redraw()
  }
  // A disabled operation passes no difference, so the editor starts from its own default. The
  // editor hands over its own navigation, and the callback here closes it after the value is
  // stored.
  const openEditor = () =>
    navigation.push('TemperatureDifferenceScreen', {
      title: operation.title,
      device,
      type,
      difference: operation.disable ? undefined : operation.value,
      onRightComponentPress(page: ScreenNavigation, value: Difference) {
        change(value)
        page.pop()
      },
    })
  const isChosen = !operation.disable
  return (
    <PickerCard title={operation.title}>
      {/* the card keeps a distance of its own, as rows do */}
      <View style={{ marginHorizontal: -HorizontalSize(30), marginVertical: -HorizontalSize(16) }}>
        <Row name={isChosen ? operation.getDesc() : I18n.t('DIFF_CHOOSE')} onPress={openEditor} />
        {isChosen && <Row danger name={I18n.t('DIFF_REMOVE')} onPress={() => change(undefined)} />}
      </View>
    </PickerCard>
  )
})
