import { useEffect, useRef, useState } from 'react'
import { TextInput, View } from 'react-native'
import { createStyles } from '../../../../core/look/createStyles'
import { fieldBox } from '../../../../core/look/surfaces'
import { HorizontalSize } from '../../../../core/look/measures'
import { typeStyle } from '../../../../core/look/type'
import { toPlainFigures } from '../../../../core/util/plainFigures'
import { writeReading, writeUnit } from '../../../../core/util/words'
import { writeNumber } from '../../../../core/texts/I18n'
import type { BarSliderHandle } from '../../../../ui/sliders/useAxis'
import { BarSlider } from '../../../../ui/sliders/BarSlider'
import { LtrView } from '../../../../ui/small/LtrView'
import { QXText } from '../../../../ui/text/QXText'
import { writeTyped } from '../../../../ui/text/writeTyped'
import { keepOrder } from '../../../kits/readings/format'

interface Props {
  label: string
  value: number
  min?: number
  max?: number
  step?: number
  unit?: string
  disabled?: boolean
  onChange(value: number): void
}

const countDecimals = (step: number): number => String(step).split('.')[1]?.length ?? 0
const roundToDecimals = (value: number, step: number): number => Number(value.toFixed(countDecimals(step)))

/** The nearest value that the device accepts. */
export function alignToStep(value: number, { min = -Infinity, max = Infinity, step = 1 }: Partial<Props>): number {
  const base = Number.isFinite(min) ? min : 0
  const aligned = roundToDecimals(base + Math.round((value - base) / step) * step, step)
  return Math.min(Math.max(aligned, min), max)
}

/** A slider for the value, which moves in the device's steps. */
export function NumberStepSlider({ label, value, min = 0, max = 100, step = 1, unit = '', disabled, onChange }: Props) {
  const styles = numberStyles.use()
  const slider = useRef<BarSliderHandle>(null)
  useEffect(() => slider.current?.updatePositionX(value / step), [value, step])
  const move = (position: number) => onChange(roundToDecimals(position * step, step))
  return (
    <View>
      <BarSlider
        ref={slider}
        accessibilityLabel={label}
        size={[HorizontalSize(634), HorizontalSize(64)]}
        minPerNum={min / step}
        maxPerNum={max / step}
        step={1}
        delayTime={0}
        initValue={value / step}
        disabled={disabled}
        supportRandomTune
        move={move}
      />
      <View style={styles.ends}>
        {[min, max].map((end) => (
          <QXText key={end} role="small" digits>
            {unit ? writeReading(end, unit) : keepOrder(writeNumber(end))}
          </QXText>
        ))}
      </View>
    </View>
  )
}

/**
 * A field and a slider for a number. `onChange` always gets a number that the device accepts. While the user types, the field
 * shows any number up to `max`, as the first digit of 22 may be below `min`.
 */
export function NumberValueInput(props: Props) {
  const { label, value, min, max, step = 1, unit, disabled, onChange } = props
  const styles = numberStyles.use()
  const [typed, setTyped] = useState<string>()
  const base = min ?? 0
  const type = (next: string) => {
    const text = toPlainFigures(next)
    const isEmpty = text === '' || (text === '-' && base < 0)
    const number = isEmpty ? base : Number(text)
    if (!/^-?\d*\.?\d*$/.test(text) || Number.isNaN(number)) return
    setTyped(max !== undefined && number > max ? String(max) : text)
    // "Save" may be pressed before the field knows that it was left.
    onChange(alignToStep(number, props))
  }
  // On phones the field is still being typed in while a finger slides.
  const slide = (next: number) => {
    setTyped(undefined)
    onChange(next)
  }
  const hasEnds = Number.isFinite(min) && Number.isFinite(max)
  return (
    <>
      <LtrView style={styles.line}>
        <TextInput
          accessibilityLabel={label}
          keyboardType={base < 0 ? 'numbers-and-punctuation' : 'decimal-pad'}
          editable={!disabled}
          selectTextOnFocus
          value={writeTyped(typed ?? String(value))}
          onChangeText={type}
          onBlur={() => setTyped(undefined)}
          style={styles.input}
        />
        {!!unit && <QXText role="value">{writeUnit(unit)}</QXText>}
      </LtrView>
      {hasEnds && <NumberStepSlider {...{ label, value, min, max, step, unit, disabled }} onChange={slide} />}
    </>
  )
}

const numberStyles = createStyles((colors) => ({
  // A number stands at the left of its unit in every language.
  line: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: HorizontalSize(16),
  },
  input: {
    ...typeStyle('heading'),
    minWidth: 110,
    minHeight: 48,
    textAlign: 'center',
    fontVariant: ['tabular-nums'],
    color: colors.textColor,
    ...fieldBox(colors),
    backgroundColor: colors.appBackgroundColor,
  },
  ends: { flexDirection: 'row', justifyContent: 'space-between', marginTop: HorizontalSize(8) },
}))
