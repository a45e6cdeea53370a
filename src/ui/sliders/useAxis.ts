import { type Ref, useImperativeHandle, useLayoutEffect, useRef, useState } from 'react'
import { I18n } from '../../core/texts/I18n'
import { Axis, type AxisRange } from './Axis'
import { type Drag, type Point, maxTapDistance, useDrag } from './Drag'
import { leapOf } from './steps'

export interface BarSliderHandle {
  /** Moves the fill; reports nothing. */
  setPosition(value: number): void
  /** Does the same as `setPosition`. */
  updatePositionX(value?: number): void
}

/** Props of a `BarSlider` for touches. */
interface AxisTouch {
  ref?: Ref<BarSliderHandle>
  initValue?: number
  /** Shortest time between two reports of a drag, in ms. Its end is always reported. */
  delayTime?: number
  /** A tap sets the value; otherwise only a drag does. */
  supportRandomTune?: boolean
  disabled?: boolean
  /** Each new value of a drag, and once more with the flag when it ends. */
  move?(value: number, final: boolean): void
  release?(value: number): void
  /** Called when the finger leaves the bar, whether it has changed the value or not. */
  touchesEnded?(): void
  /** Called when the finger touches the bar. */
  changeSetbrigthPosition?(): void
}

export interface NewAxisTouch extends AxisTouch {
  start?(value: number): void
  /** Does the same as `supportRandomTune`. */
  ignoreLocationX?: boolean
}

/** Lets fingers and keys change a slider's value, which an `Axis` holds. `show` moves the fill on the screen. */
export function useAxis(props: NewAxisTouch, range: AxisRange, show: (axis: Axis) => void): [Axis, Drag<number>] {
  const { initValue = range.maxPerNum, supportRandomTune, ignoreLocationX } = props
  const [axis] = useState(() => new Axis(range, initValue))
  const down = useRef<Point>({ x: 0, y: 0 })
  const dragged = useRef(false)
  const isRTL = I18n.isRTL()

  const drag = useDrag(initValue, {
    disabled: props.disabled,
    sideways: true,
    interval: props.delayTime,
    onTouch(type, point) {
      if (type === 'TOUCH_DOWN') {
        down.current = point
        dragged.current = !!(supportRandomTune || ignoreLocationX)
        props.changeSetbrigthPosition?.()
      }
      dragged.current ||= Math.hypot(point.x - down.current.x, point.y - down.current.y) > maxTapDistance
      if (!dragged.current && (type === 'TOUCH_UP' || type === 'TOUCH_CANCEL')) props.touchesEnded?.()
      return dragged.current
    },
    valueAt: ({ x, y }) => axis.handlePosition(isRTL ? range.width - x : x, y),
    stepped: (_value, right, up) => axis.stepBy(up + (isRTL ? -right : right)),
    leapt: (_value, by) => axis.stepBy(by * leapOf(range.minPerNum, range.maxPerNum, range.step)),
    describe: (now) => ({ now }),
    show: () => show(axis),
    onStart: props.start,
    onChange: (value) => props.move?.(value, false),
    onCancel: props.move ? undefined : () => props.touchesEnded?.(),
    onEnd(value) {
      props.move?.(value, true)
      props.release?.(value)
      props.touchesEnded?.()
    },
  })

  const { minPerNum, maxPerNum, step, width, circleR, radius } = range
  useLayoutEffect(() => {
    axis.fit({ minPerNum, maxPerNum, step, width, circleR, radius })
    drag.show()
  }, [axis, drag, minPerNum, maxPerNum, step, width, circleR, radius])
  const updatePositionX = (value?: number) => {
    if (!drag.touching) drag.set(axis.updatePositionX(value)) // a finger on the bar has the last word
  }
  useImperativeHandle(props.ref, () => ({ updatePositionX, setPosition: updatePositionX }))
  return [axis, drag]
}
