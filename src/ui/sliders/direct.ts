import type { TextStyle, View, ViewStyle } from 'react-native'
import { writeNumber } from '../../core/texts/I18n'

/** Style of controls that take touches: left stays left in every language, as it does for the finger. */
export const gripStyle: ViewStyle = { direction: 'ltr' }
/** Style of controls that let the page scroll up and down under the finger. */
export const sidewaysGripStyle = gripStyle
/** Props of controls that take touches. */
export const gripProps = {}

/** Style of a complex drawing over which other views move. Phones need none. */
export const ownLayer: ViewStyle = {}

/** Changes a view at once, without a render, so that it keeps up with the finger. */
export function restyle(view: unknown, style: ViewStyle | TextStyle): void {
  ;(view as View | null)?.setNativeProps({ style })
}

type Move = (x: number, y: number) => void
const moves = new WeakMap<object, Move>()
/** Makes `moveView` call `move` for this view instead of changing its style. */
export const followMoves = (view: object, move: Move): void => void moves.set(view, move)

/** Moves a view from its place in the layout. */
export function moveView(view: unknown, x: number, y = 0): void {
  const move = view ? moves.get(view) : undefined
  if (move) move(x, y)
  else restyle(view, { transform: [{ translateX: x }, { translateY: y }] })
}

/** Makes a view larger or smaller around its middle. */
export const scaleView = (view: unknown, scale: number): void => restyle(view, { transform: [{ scale }] })

/** Rotates a view in its plane, or around its vertical axis. */
export const turnView = (view: unknown, degrees: number, isUpright = false): void =>
  restyle(view, {
    transform: isUpright ? [{ perspective: 900 }, { rotateY: `${degrees}deg` }] : [{ rotate: `${degrees}deg` }],
  })

/** Changes a shape of a drawing at once, without a render. */
export function redraw(shape: unknown, props: object): void {
  ;(shape as View | null)?.setNativeProps(props)
}

const restTime = 200
const waitingTexts = new WeakMap<object, ReturnType<typeof setTimeout>>()

/**
 * Gives screen readers the value of a control, without a render. Waits until the finger rests, as this would slow a
 * drag.
 */
export function setReaderValue(view: unknown, now: number | undefined, text: string | undefined): void {
  if (!view) return
  clearTimeout(waitingTexts.get(view))
  const update = () => (view as View).setNativeProps({ accessibilityValue: { text: text ?? writeNumber(now ?? '') } })
  waitingTexts.set(view, setTimeout(update, restTime))
}

/** Does nothing: phones stop scrolling by themselves once a view takes the touch. */
export const holdTouchScroll =
  (_view: unknown, _holds: () => boolean): (() => void) =>
  () => {}
/** Whether scrolling can still be stopped after a touch has begun. */
export const canStopScrollLate = false

/** Does nothing: phones have no mouse wheel. */
export const followMouseWheel =
  (_view: unknown, _turn: (pixels: number) => void): (() => void) =>
  () => {}
