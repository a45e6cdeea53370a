/*
 * Lets the user edit a list of colours as numbered points on one hue field. At touch down,
 * `onTouch` chooses the point and stores its index in `held`; `valueAt`, the key steps and `onEnd`
 * then work on that index, so it has to be set first. An index one past the end stands for a new
 * point. All markers up to the maximum are rendered at once, and `show` places, colours or hides
 * them directly. Each report carries the whole list, in the order of the numbers.
 */
import { useRef } from 'react'
import { Text, View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize } from '../../core/look/measures'
import { typeStyle } from '../../core/look/type'
import { I18n } from '../../core/texts/I18n'
import { joinList } from '../../core/util/words'
import { moveView, restyle } from '../sliders/direct'
import { MovedView } from '../sliders/MovedView'
import { type Drag, isNear, type Point, maxTapDistance, useDrag } from '../sliders/Drag'
import { fromHsv, hexToRgb, type Hsv, type Rgb, rgb2Hsv } from './colour'
import { nameColour } from './nameColour'
import { HuePlane } from './drawings'
import { huePlane } from './shapes'

export interface QXMultiColorPalletProps {
  /**
   * The colours at the start; those beyond `maxColorNumber` are dropped.
   */
  defaultColors?: readonly Rgb[]
  maxColorNumber?: number
  containStyle?: ViewStyle
  onChangeColor?(colors: Rgb[]): void
}

/**
 * Goes through the same colour text that the marker is drawn with, so the report matches what is
 * seen.
 */
const toRgb = (color: Hsv): Rgb => hexToRgb(fromHsv(color))

/**
 * Index of the point that a touch moves: the one under the finger; else a new one, or the nearest if there are `maxPoints`
 * already.
 */
function findTouchedPoint(at: Point, places: readonly Point[], reach: number, maxPoints: number): number {
  // With no points yet, `Math.min()` gives Infinity, which is out of reach, so index 0 is returned
  // for a new point. With a reach of 32, distances of 50 and 20 give index 1; 50 and 40 give index
  // 2, a new point, unless two is the maximum.
  const distances = places.map(({ x, y }) => Math.hypot(x - at.x, y - at.y))
  const nearest = Math.min(...distances)
  return nearest <= reach || places.length >= maxPoints ? distances.indexOf(nearest) : places.length
}

/** A field of all hues with numbered points. A touch adds or moves a point, a tap on a point removes it. */
export function QXMultiColorPallet(props: QXMultiColorPalletProps) {
  const { defaultColors = [], maxColorNumber = 5, onChangeColor } = props
  const styles = palletStyles.use()
  // The size is computed, not measured, so points can be placed before any layout.
  const area = { width: HorizontalSize(548.6248), height: HorizontalSize(240) }
  const marker = HorizontalSize(64)
  const shape = huePlane(marker / 2)
  const markers = useRef<(View | null)[]>([]).current
  // The point last touched, where that touch began, and whether it can still count as a tap. It
  // outlives the touch, because key steps use the index as well.
  const held = useRef({ index: 0, at: { x: 0, y: 0 }, isTap: false })

  // Works on a copy. An index equal to the length appends: two colours and index 2 give three.
  const replaceTouched = (colors: readonly Hsv[], color: Hsv) =>
    Object.assign([...colors], { [held.current.index]: color })
  const report = (colors: readonly Hsv[]) => onChangeColor?.(colors.map(toRgb))
  const drag: Drag<readonly Hsv[]> = useDrag<readonly Hsv[]>(defaultColors.slice(0, maxColorNumber).map(rgb2Hsv), {
    sideways: true,
    isKnob: (point) => drag.value.some((color) => isNear(point, shape.placeOf(color, area))),
    onTouch(type, at) {
      if (type === 'TOUCH_DOWN') {
        const places = drag.value.map((color) => shape.placeOf(color, area))
        const index = findTouchedPoint(at, places, marker / 2, maxColorNumber)
        const place = places[index]
        // A tap needs an existing point under the finger. A new point does not qualify, nor does
        // the nearest one taken from afar when the list is full; otherwise `onEnd` would remove it
        // again.
        held.current = { index, at, isTap: !!place && Math.hypot(place.x - at.x, place.y - at.y) <= marker / 2 }
      }
      const { at: from } = held.current
      // Never set back to true during the touch, so a finger that returns to its start has still
      // dragged.
      if (Math.hypot(at.x - from.x, at.y - from.y) > maxTapDistance) held.current.isTap = false
    },
    valueAt: (at): readonly Hsv[] => replaceTouched(drag.value, shape.valueAt(at, area)),
    // Moves the point touched last, at first the one with index 0. If there is no such point, the
    // list stays as it is.
    stepped(colors, right, up) {
      const color = colors[held.current.index]
      return color ? replaceTouched(colors, shape.stepped(color, right, up)) : colors
    },
    // With no colour at the index, the leap starts from full red and its result is stored there.
    leapt: (colors, by) => replaceTouched(colors, shape.leapt(colors[held.current.index] ?? { h: 0, s: 1, v: 1 }, by)),
    describe: (colors) => ({ text: joinList(colors.map((color) => nameColour(fromHsv(color)))) }),
    show: (colors) =>
      markers.forEach((view, index) => {
        // Markers without a colour are made transparent and parked at the corner.
        const color = colors[index]
        const { x, y } = color ? shape.placeOf(color, area) : { x: 0, y: 0 }
        restyle(view, { opacity: color ? 1 : 0, borderColor: color && fromHsv(color) })
        moveView(view, x - marker / 2, y - marker / 2)
      }),
    onChange: report,
    onEnd(colors) {
      // Removes a tapped point but keeps the last one. Later points move up: without number 2 of
      // three, number 3 becomes 2.
      if (held.current.isTap && colors.length > 1) drag.set(colors.filter((_, index) => index !== held.current.index))
      // Cleared so that an `onEnd` that follows no touch removes nothing.
      held.current.isTap = false
      // Reports `drag.value`, since `colors` still contains a point removed just above.
      report(drag.value)
    },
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
          <MovedView
            key={index}
            ref={(view) => void (markers[index] = view)}
            style={[styles.marker, { width: marker, height: marker }]}
          >
            <Text style={styles.number}>{index + 1}</Text>
          </MovedView>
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
    borderWidth: 6, // in the colour of the point
    backgroundColor: 'white',
    boxShadow: '0 0 0 2px white, 0 1px 6px 2px rgba(13, 19, 17, 0.35)',
  },
  number: { ...typeStyle('small'), color: '#3B4742' },
}))
