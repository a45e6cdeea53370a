import { I18n } from '../../../../core/texts/I18n'
import { writeReading } from '../../../../core/util/words'
import { SliderRow } from '../../../../ui/sliders/SliderRow'
import { changeToTemperatureC, changeToTemperatureF, type Unit } from './units'

interface Props {
  unit: Unit
  /** In °C, even if °F is shown. */
  celsius: number
  onChange(celsius: number): void
}

/** A slider for a target temperature, as a row of a `Group`. */
export function TargetRow({ unit: { isF, min, max, step, sign }, celsius, onChange }: Props) {
  return (
    <SliderRow
      name={I18n.t('THERMOSTAT_TARGET')}
      min={min / step}
      max={max / step}
      value={(isF ? changeToTemperatureF(celsius) : celsius) / step}
      write={(steps) => writeReading(steps * step, sign)}
      onChange={(steps) => onChange(isF ? changeToTemperatureC(steps) : steps * step)}
    />
  )
}
