/*
 * Draws the rows for the followed reading and its two limits, and opens the pages that edit them.
 * The page for the reading changes `autoMode` directly, whereas the page for a limit works on a
 * copy and returns it through `callBack`. The rule is observable, so either way the rows redraw by
 * themselves.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { getSign } from '../../../things/kits/readings/format'
import type { Thing } from '../../../things/model/Thing'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import type { AutoMode } from './AutoMode'
import { lacksReading } from './ProbeAlert'

/** Which readings the switch's probe doesn't give. */
export const getSensorErrors = (thing: Thing) => ({
  temperatureSensorError: lacksReading(thing, 'temperature'),
  humiditySensorError: lacksReading(thing, 'humidity'),
})

interface Props {
  /**
   * Changed in place, also by callbacks that run long after the render. It has to stay the same
   * object while those pages are open, as the one from `useAutoMode` does.
   */
  autoMode: AutoMode
  thing: Thing
  navigation: ScreenNavigation
  unit: 'c' | 'f'
}

/** The reading that automatic control follows, and what the relay does beyond each limit. */
export const ThresholdRows = observer(function ThresholdRows(props: Props) {
  const { autoMode, thing, navigation, unit } = props
  const { controlType } = autoMode
  const reading = I18n.t(controlType === 'humidity' ? 'Humidity' : 'Temperature')
  // The probe is asked at the moment of the tap, so the page opens with its latest state.
  const openType = () => navigation.push('ControlTypeScreen', { AutoMode: autoMode, thing, ...getSensorErrors(thing) })
  const renderLimit = (operateMoreType: boolean) => {
    const name = I18n.t(operateMoreType ? 'temperature_greater' : 'temperature_leter', { reading })
    const value = operateMoreType ? autoMode.highValue : autoMode.lowValue
    const state = operateMoreType ? autoMode.highOperate : autoMode.lowOperate
    const word = I18n.t(state === 'on' ? 'POWER_ON_STATE_ITEM_ON' : 'POWER_ON_STATE_ITEM_OFF')
    const openLimit = () =>
      navigation.push('TemperatureAndHumiditySwitchScreen', {
        name,
        AutoMode: autoMode,
        operateMoreType,
        callBack(edited: AutoMode) {
          // The reading can change under the open page when `useAutoMode` takes over a newer rule.
          // The edited limit belongs to the old reading, so the whole copy is taken, with its
          // reading and both limits, instead of mixing percent with degrees.
          if (edited.controlType !== autoMode.controlType) return autoMode.takeOver(edited)
          // only this limit: another phone may have changed the other one meanwhile
          const { highValue, highOperate, lowValue, lowOperate } = edited.inUnit(autoMode.isFahrenheit)
          // Say the page opened with limits 30 and 10, the user saves 32, and the lower one has
          // become 12 meanwhile: the result is 32 and 12, not 32 and 10. `inUnit` comes first
          // because the rule may have switched units since; 30 typed in Celsius is then stored
          // here as 86.
          autoMode.set(operateMoreType ? { highValue, highOperate } : { lowValue, lowOperate })
        },
        thing,
        unit,
      })
    // The `!` holds because the rows below call `renderLimit` only when `controlType` is set.
    const text = writeReading(value, getSign(controlType!, unit === 'f'))
    return { name, value: `${text} · ${word}`, onPress: openLimit }
  }
  return (
    <Group>
      <Row name={I18n.t('CONTROL_TYPE')} value={controlType ? reading : I18n.t('READING_CHOOSE')} onPress={openType} />
      {controlType && <Row {...renderLimit(true)} />}
      {controlType && <Row {...renderLimit(false)} />}
    </Group>
  )
})
