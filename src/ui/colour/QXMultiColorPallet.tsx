import { useRef } from 'react'
import { Text, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, Size } from '../../core/look/measures'
import { I18n } from '../../core/texts/I18n'
import { moveView, restyle } from '../sliders/direct'
import { type Drag, type Point, useDrag } from '../sliders/Drag'
import { fromHsv, hexToRgb, type Hsv, type Rgb, rgb2Hsv } from './colour'
import { HuePlane } from './drawings'
import { huePlane } from './shapes'

export interface QXMultiColorPalletProps {
  defaultColors?: readonly Rgb[]
  maxColorNumber?: number
  containStyle?: ViewStyle
  onChangeColor?(colors: Rgb[]): void
}

const toRgb = (color: Hsv): Rgb => hexToRgb(fromHsv(color))

/** A field of all hues with numbered points: a touch sets one more, or takes the nearest along once all are set. */
export function QXMultiColorPallet(props: QXMultiColorPalletProps) {
  const { defaultColors = [], maxColorNumber = 5, onChangeColor } = props
  const styles = palletStyles.use()
  const area = { width: HorizontalSize(548.6248), height: HorizontalSize(240) }
  const marker = HorizontalSize(64)
  const shape = huePlane(marker / 2)
  const markers = useRef<(View | null)[]>([]).current
  const held = useRef(0)

  /** The point under the finger, else a new one. */
  const grab = (at: Point, colors: readonly Hsv[]): number => {
    const distances = colors.map((color) => {
      const { x, y } = shape.placeOf(color, area)
      return Math.hypot(x - at.x, y - at.y)
    })
    const nearest = Math.min(...distances)
    return nearest <= marker / 2 || colors.length >= maxColorNumber ? distances.indexOf(nearest) : colors.length
  }
  const put = (colors: readonly Hsv[], color: Hsv) => Object.assign([...colors], { [held.current]: color })
  const drag: Drag<readonly Hsv[]> = useDrag<readonly Hsv[]>(defaultColors.slice(0, maxColorNumber).map(rgb2Hsv), {
    onTouch(type, at) {
      if (type === 'TOUCH_DOWN') held.current = grab(at, drag.value)
    },
    valueAt: (at): readonly Hsv[] => put(drag.value, shape.valueAt(at, area)),
    stepped(colors, right, up) {
      const color = colors[held.current]
      return color ? put(colors, shape.stepped(color, right, up)) : colors
    },
    describe: (colors) => ({ text: colors.map(fromHsv).join(', ') }),
    show: (colors) =>
      markers.forEach((view, index) => {
        const color = colors[index]
        const { x, y } = color ? shape.placeOf(color, area) : { x: 0, y: 0 }
        restyle(view, { opacity: color ? 1 : 0 })
        moveView(view, x - marker / 2, y - marker / 2)
      }),
    onChange: (colors) => onChangeColor?.(colors.map(toRgb)),
    onEnd: (colors) => onChangeColor?.(colors.map(toRgb)),
  })
  return (
    <View
      {...drag.grip}
      accessibilityLabel={I18n.t('COLOUR_PALLET')}
      style={[styles.pallet, drag.gripStyle, props.containStyle]}
    >
      <View>
        <HuePlane {...area} inset={marker / 2} />
        {Array.from({ length: maxColorNumber }, (_, index) => (
          <View
            key={index}
            ref={(view) => void (markers[index] = view)}
            style={[styles.marker, { width: marker, height: marker }]}
          >
            <Text style={styles.number}>{index + 1}</Text>
          </View>
        ))}
      </View>
    </View>
  )
}

const palletStyles = createStyles(() => ({
  pallet: { alignSelf: 'center' },
  marker: {
    position: 'absolute',
    left: 0,
    top: 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 99,
    backgroundColor: 'white',
    boxShadow: '0 1px 6px rgba(13, 19, 17, 0.35)',
  },
  number: { fontSize: Size(26), fontWeight: '600', color: '#3B4742' },
}))
