import { type ReactNode, useRef } from 'react'
import { View } from 'react-native'
import Svg, { Circle, G, Path } from 'react-native-svg'
import { getThemeColor, useQXColorScheme } from '../../../../core/look/ColorSchemeUtil'
import { createStyles } from '../../../../core/look/createStyles'
import { HorizontalSize, Size } from '../../../../core/look/measures'
import { I18n } from '../../../../core/texts/I18n'
import { Minus, Plus } from '../../../../ui/icons'
import { type Drag, isNear, type Point, useDrag } from '../../../../ui/sliders/Drag'
import { clamp, stepFrom } from '../../../../ui/sliders/steps'
import { LtrView } from '../../../../ui/small/LtrView'
import { StepButton } from '../../../../things/kits/target/StepButton'
import { getTempColor } from '../model'

const lowest = 4
const highest = 35
const step = 0.5
/** Open at the bottom. */
const startAngle = 135
const sweep = 270
const field = 200
const middle = field / 2
const ring = 86
const width = 15

const toAngle = (degrees: number): number => startAngle + ((degrees - lowest) / (highest - lowest)) * sweep
function onRing(angle: number): [x: number, y: number] {
  const radians = (angle * Math.PI) / 180
  return [middle + ring * Math.cos(radians), middle + ring * Math.sin(radians)]
}
function arc(from: number, to: number): string {
  const isLarge = to - from > 180 ? 1 : 0
  return `M${onRing(from).join(' ')} A${ring} ${ring} 0 ${isLarge} 1 ${onRing(to).join(' ')}`
}
const [startX, startY] = onRing(startAngle)
const halves = Array.from({ length: (highest - lowest) / step }, (_, index) => lowest + index * step)
const colours = halves.map((degrees) => ({
  path: arc(toAngle(degrees), toAngle(degrees + step) + 0.6), // over the seam
  color: getTempColor((degrees + step) * 10),
  degrees,
}))

/** The target under a finger, on half degrees; the gap at the bottom belongs to the nearer end. */
export function toDegrees({ x, y }: Point, size: number): number {
  const angle = (Math.atan2(y - size / 2, x - size / 2) * 180) / Math.PI
  const way = (angle - startAngle + 720) % 360
  const part = way <= sweep ? way / sweep : way < sweep + (360 - sweep) / 2 ? 1 : 0
  return clamp(Math.round((lowest + part * (highest - lowest)) / step) * step, lowest, highest)
}

interface Props {
  /** In degrees. */
  value: number
  /** Where the buttons count from, when the ring shows no target. */
  base?: number
  touchesStartCallback?(): void
  /** `released`: the finger has left; `stepped`: by a button. */
  selectCallback(value: number, released: boolean, stepped: boolean): void
  customCenterView(): ReactNode
}

/** A ring from cold to hot that is filled up to the target. */
export function ColorCircleSlider(props: Props) {
  const { value, base = value, touchesStartCallback, selectCallback, customCenterView } = props
  const styles = ringStyles.use()
  const colors = getThemeColor(useQXColorScheme())
  const size = Size(470)
  const scale = size / field
  const held = useRef(false)
  const knobAt = (degrees: number): Point => {
    const [x, y] = onRing(toAngle(degrees))
    return { x: x * scale, y: y * scale }
  }
  const drag: Drag<number> = useDrag<number>(value, {
    sideways: true,
    isKnob: (point) => isNear(point, knobAt(drag.value)),
    onTouch(type, { x, y }) {
      const distance = Math.hypot(x - size / 2, y - size / 2) / scale
      if (type === 'TOUCH_DOWN') held.current = Math.abs(distance - ring) < 2 * width // the middle only tells
      return held.current
    },
    valueAt: (point) => toDegrees(point, size),
    stepped: (now, right, up) => stepFrom(now, right + up, lowest, highest, step),
    describe: (now) => ({ now, text: `${now} ℃` }),
    show: () => undefined,
    onStart: () => touchesStartCallback?.(),
    onChange: (next) => selectCallback(next, false, false),
    onEnd: (next) => selectCallback(next, true, false),
  })
  drag.offer(value)
  const [x, y] = onRing(toAngle(value))
  const button = (Icon: typeof Plus, name: string, by: number, end: number) => {
    const onPress = () => selectCallback(stepFrom(base, by, lowest, highest, step), false, true)
    return <StepButton name={name} icon={Icon} step={{ onPress, disabled: base === end }} />
  }
  return (
    // never mirrored: less stays at the ring's cold end
    <LtrView style={styles.slider}>
      {button(Minus, I18n.t('COOLER'), -1, lowest)}
      <View style={{ width: size, height: size }}>
        <View {...drag.grip} accessibilityLabel={I18n.t('THERMOSTAT_SET_AT')} style={[drag.gripStyle, styles.grip]}>
          <Svg width={size} height={size} viewBox={`0 0 ${field} ${field}`}>
            <Path
              d={arc(startAngle, startAngle + sweep)}
              fill="none"
              stroke={colors.separatorColor}
              strokeWidth={width}
              strokeLinecap="round"
            />
            <G>
              <Circle cx={startX} cy={startY} r={width / 2} fill={getTempColor(lowest * 10)} />
              {colours.map(
                ({ path, color, degrees }) =>
                  degrees < value && <Path key={degrees} d={path} fill="none" stroke={color} strokeWidth={width} />,
              )}
            </G>
            <Circle cx={x} cy={y} r={width * 0.8} fill="#ffffff" stroke={getTempColor(value * 10)} strokeWidth={4} />
          </Svg>
        </View>
        <View style={styles.centre}>{customCenterView()}</View>
      </View>
      {button(Plus, I18n.t('WARMER'), 1, highest)}
    </LtrView>
  )
}

const ringStyles = createStyles(() => ({
  slider: { flexDirection: 'row', alignItems: 'center', gap: HorizontalSize(14) },
  grip: { width: '100%', height: '100%' },
  centre: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    start: 0,
    end: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
}))
