/*
 * Joins three helpers into one control: `useDrag` holds the value and handles the gesture, a
 * `Shape` converts between values and points, and `Cursor` places the view. A touch passes
 * `onTouch`, which can refuse it, and becomes a value through `valueAt`; `show` then moves and
 * colours the cursor directly on the view, without a render. All of this needs the measured area,
 * so until the first layout touches are refused and nothing is drawn.
 */
import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react'
import { View, type ViewStyle } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { moveView, restyle } from '../sliders/direct'
import { MovedView } from '../sliders/MovedView'
import { type Drag, type DragControl, isNear, type Point, useDrag } from '../sliders/Drag'
import { Glide } from '../sliders/Glide'
import type { Area, Shape } from './shapes'

export interface PadHandle<V> {
  /**
   * Read through a getter, so it is the value at the time of reading, not that of the last render.
   */
  readonly value: V
  /** Moves the cursor; reports nothing. */
  set(value: V, animated?: boolean): void
}

interface Props<V> extends Pick<DragControl<V>, 'interval' | 'disabled' | 'describe' | 'onChange' | 'onEnd'> {
  ref?: Ref<PadHandle<V>>
  shape: Shape<V>
  initial: V
  /** Width and height of the cursor, and what is shown in it. */
  cursorSize: number
  cursor?: ReactNode
  cursorColor?(value: V): string
  /** True for values at which the cursor is hidden until the picture is touched. */
  hidesCursor?(value: V): boolean
  onTouchStart?(): void
  accessibilityLabel: string
  style?: ViewStyle
  /** The picture under the cursor. */
  children?: ReactNode
}

/** A picture with a cursor on it: the base of every wheel, ring and pallet. */
export function Pad<V>(props: Props<V>) {
  const { shape, cursorSize, cursorColor, hidesCursor, disabled } = props
  const styles = padStyles.use()
  // The picture as last measured, undefined before the first layout.
  const area = useRef<Area>(undefined)
  const view = useRef<View>(null)
  // Decided when the finger goes down and kept for the whole gesture, so a touch that starts
  // outside the shape does not begin to pick when it slides in.
  const isMeantForPicture = useRef(true)
  // Created once per mount. Half the size is taken off to put the centre on the point: with a size
  // of 60, a point at x 100 gives a left edge of 70.
  const [cursor] = useState(
    () => new Cursor(({ x, y }) => moveView(view.current, x - cursorSize / 2, y - cursorSize / 2)),
  )

  // False before the first layout and while the cursor is hidden, as there is nothing to grab
  // then.
  const isCursor = (point: Point) =>
    !!area.current && !hidesCursor?.(drag.value) && isNear(point, shape.placeOf(drag.value, area.current))
  // The spread stands first so that the entries after it win over props of the same name.
  const drag: Drag<V> = useDrag<V>(props.initial, {
    ...props,
    sideways: true,
    ...(!shape.isLine && { isKnob: isCursor }),
    stepped: (value, right, up) => shape.stepped(value, right, up),
    leapt: (value, by) => shape.leapt(value, by),
    // The assertion relies on `onTouch`, which answers false as long as there is no area.
    valueAt: (point) => shape.valueAt(point, area.current!),
    onTouch(type, point) {
      if (!area.current) return false
      if (type === 'TOUCH_DOWN') isMeantForPicture.current = shape.holds?.(point, area.current) ?? true
      if (!isMeantForPicture.current) return false
      if (type !== 'TOUCH_DOWN') return
      // Ends a running glide, which would otherwise go on moving the cursor away from the finger.
      cursor.stop()
      props.onTouchStart?.()
    },
    show(value) {
      // Nothing is lost by leaving here, since `onLayout` calls `show` again once the area is
      // known.
      if (!area.current) return
      cursor.moveTo(shape.placeOf(value, area.current))
      restyle(view.current, {
        opacity: drag.touching || !hidesCursor?.(value) ? 1 : 0,
        backgroundColor: cursorColor?.(value) ?? 'transparent',
      })
    },
  })
  // The cleanup ends a glide at unmount. `stop` can be handed over bare because it is an arrow
  // function bound to its cursor.
  useEffect(() => cursor.stop, [cursor])
  useImperativeHandle(props.ref, () => ({
    get value() {
      return drag.value
    },
    set(value, animated) {
      // Raised for this one call: `show` runs into `moveTo`, which reads the flag. Left on, it
      // would make the cursor glide behind a finger, too.
      cursor.animated = !!animated
      drag.setUnlessTouched(value)
      cursor.animated = false
    },
  }))
  return (
    <View
      {...drag.grip}
      accessibilityLabel={props.accessibilityLabel}
      accessibilityState={{ disabled }}
      onLayout={({ nativeEvent }) => {
        area.current = nativeEvent.layout
        drag.show()
      }}
      style={[styles.pad, disabled && styles.disabled, drag.gripStyle, props.style]}
    >
      {props.children}
      <MovedView
        ref={view}
        style={[styles.cursor, { width: cursorSize, height: cursorSize, borderRadius: cursorSize / 2 }]}
      >
        {props.cursor}
      </MovedView>
    </View>
  )
}

/** Moves the cursor: at once under a finger, with a short glide when the device has set the value. */
class Cursor {
  animated = false
  /**
   * The point drawn last, also in mid-glide; the next glide starts from it.
   */
  private at: Point | undefined
  private target: Point | undefined
  private readonly glide = new Glide()

  constructor(private readonly place: (point: Point) => void) {}

  stop = (): void => {
    // Forgets the target, so that a later move to the same point is carried out and not taken for
    // a repeat.
    this.target = undefined
    this.glide.stop()
  }

  moveTo(target: Point): void {
    const { at: from, target: before } = this
    if (before?.x === target.x && before.y === target.y) return // a render in mid-glide
    this.stop()
    this.target = target
    // The first placement is never a glide, because there is no point to start from.
    if (!this.animated || !from) return this.placeAt(target)
    // Runs in a straight line: from x 100 to x 200, a `part` of 0.25 gives 125.
    this.glide.run(
      (part) => this.placeAt({ x: from.x + (target.x - from.x) * part, y: from.y + (target.y - from.y) * part }),
      200,
    )
  }

  private placeAt(point: Point): void {
    this.at = point
    this.place(point)
  }
}

const padStyles = createStyles(() => ({
  pad: { alignItems: 'center', justifyContent: 'center' },
  disabled: { opacity: 0.4 }, // texts on the picture must stay readable
  cursor: {
    position: 'absolute',
    left: 0,
    top: 0,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 3,
    borderColor: 'white',
    boxShadow: '0 0 0 1px rgba(13, 19, 17, 0.5), 0 1px 6px rgba(13, 19, 17, 0.35)', // on white, too
  },
}))
