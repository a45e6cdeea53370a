import { useLayoutEffect, useRef } from 'react'
import { View } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { pale } from '../../core/look/surfaces'
import { radius } from '../../core/look/type'
import { I18n, writePercent } from '../../core/texts/I18n'
import { glowColor, textColorOn } from '../colour/lamplight'
import { Sun } from '../icons'
import { moveView } from './direct'
import { MovedView } from './MovedView'
import { type Drag, useDrag } from './Drag'
import { clamp, leapOf, stepFrom } from './steps'

/** Part of the bar that is always filled, behind the icon of the sun. */
const sunPart = 0.15

/** Converts steps of the keyboard to units of the lamp. A long step is a tenth of its range. */
const toUnits = (steps: number, max: number): number =>
  Number.isFinite(steps) && Math.abs(steps) > 1 ? Math.sign(steps) * Math.max(1, Math.round(max / 10)) : steps

interface Props {
  value: number
  min?: number
  max?: number
  /** Colour of the lamp, which fills the bar. */
  color: string
  disabled?: boolean
  accessibilityLabel?: string
  onChange(value: number): void
  onEnd(value: number): void
}

/** A broad slider for brightness, filled with the colour of the lamp. */
export function LightSlider(props: Props) {
  const { value, min = 1, max = 100, disabled } = props
  const styles = sliderStyles.use()
  const width = useRef(0)
  const fill = useRef<View>(null)
  const isRTL = I18n.isRTL()
  const color = glowColor(props.color)

  const drag: Drag<number> = useDrag<number>(value, {
    disabled,
    sideways: true,
    waits: true,
    valueAt({ x }): number {
      if (!width.current) return drag.value
      const along = isRTL ? width.current - x : x
      return Math.round(min + clamp((along / width.current - sunPart) / (1 - sunPart), 0, 1) * (max - min))
    },
    stepped: (from, right, up) => stepFrom(from, toUnits(up + (isRTL ? -right : right), max), min, max, 1),
    leapt: (from, by) => stepFrom(from, by * leapOf(0, max), min, max, 1),
    describe: (now) => ({ now, text: writePercent(Math.max(1, Math.round((100 * now) / max))) }),
    show(now) {
      const empty = width.current * (1 - sunPart) * (1 - clamp((now - min) / (max - min), 0, 1))
      moveView(fill.current, isRTL ? empty : -empty)
    },
    onChange: props.onChange,
    onEnd: props.onEnd,
  })
  useLayoutEffect(() => drag.setUnlessTouched(value)) // also after a refused command, which changes nothing

  return (
    <View
      {...drag.grip}
      accessibilityLabel={props.accessibilityLabel ?? I18n.t('BRIGHTNESS')}
      accessibilityValue={{ min, max }}
      accessibilityState={{ disabled }}
      onLayout={({ nativeEvent }) => {
        width.current = nativeEvent.layout.width
        drag.show()
      }}
      style={[styles.bar, drag.gripStyle, disabled && styles.disabled]}
    >
      <MovedView ref={fill} style={[styles.fill, { backgroundColor: color }]}>
        <View
          style={[styles.grip, isRTL ? styles.gripLeft : styles.gripRight, { backgroundColor: textColorOn(color) }]}
        />
      </MovedView>
      <View style={[styles.icon, isRTL ? styles.right : styles.left]}>
        <Sun size={HorizontalSize(44)} color={textColorOn(color)} />
      </View>
    </View>
  )
}

const sliderStyles = createStyles((colors) => ({
  bar: {
    height: HorizontalSize(104),
    borderRadius: radius.card,
    overflow: 'hidden',
    justifyContent: 'center',
    backgroundColor: colors.veilColor,
    boxShadow: `inset 0 0 0 1px ${colors.controlColor}`, // shows how long the bar is
  },
  disabled: pale,
  fill: { position: 'absolute', left: 0, top: 0, bottom: 0, width: '100%', justifyContent: 'center' },
  /** Marks where the light ends, as a pale colour is much like the rest of the bar. */
  grip: { position: 'absolute', width: 4, height: '40%', borderRadius: radius.round, opacity: 0.7 },
  gripLeft: { left: 7 },
  gripRight: { right: 7 },
  icon: { position: 'absolute' },
  left: { left: HorizontalSize(28) },
  right: { right: HorizontalSize(28) },
}))
