import type { TextStyle, View, ViewStyle } from 'react-native'
import { writeNumber } from '../../core/texts/I18n'

/** Inside a control left is left in every language, as it is for the finger. */
export const gripStyle: ViewStyle = { direction: 'ltr' }
/** The same for a control that leaves scrolling up and down to the page. */
export const sidewaysGripStyle = gripStyle
export const gripProps = {}

/** For a rich picture that things move over or beside. */
export const ownLayer: ViewStyle = {}

/** Changes a view at once, without a render, so that it keeps up with the finger. */
export function restyle(view: unknown, style: ViewStyle | TextStyle): void {
  ;(view as View | null)?.setNativeProps({ style })
}

type Move = (x: number, y: number) => void
const moves = new WeakMap<object, Move>()
/** For a view that knows a shorter way to its place. */
export const followMoves = (view: object, move: Move): void => void moves.set(view, move)

/** Moves a view from its place in the layout. */
export function moveView(view: unknown, x: number, y = 0): void {
  const move = view ? moves.get(view) : undefined
  if (move) move(x, y)
  else restyle(view, { transform: [{ translateX: x }, { translateY: y }] })
}

/** Makes a view larger or smaller around its middle. */
export const scaleView = (view: unknown, scale: number): void => restyle(view, { transform: [{ scale }] })

/** Turns a view in its plane, or around its upright. */
export const turnView = (view: unknown, degrees: number, isUpright = false): void =>
  restyle(view, {
    transform: isUpright ? [{ perspective: 900 }, { rotateY: `${degrees}deg` }] : [{ rotate: `${degrees}deg` }],
  })

/** The same for a shape of a drawing. */
export function redraw(shape: unknown, props: object): void {
  ;(shape as View | null)?.setNativeProps(props)
}

const restTime = 200
const waitingTexts = new WeakMap<object, ReturnType<typeof setTimeout>>()

/** Tells screen readers the value of a control, without a render, once the finger rests: on the way it would hold it up. */
export function tellValue(view: unknown, now: number | undefined, text: string | undefined): void {
  if (!view) return
  clearTimeout(waitingTexts.get(view))
  const tell = () => (view as View).setNativeProps({ accessibilityValue: { text: text ?? writeNumber(now ?? '') } })
  waitingTexts.set(view, setTimeout(tell, restTime))
}

/** Phones stop scrolling by themselves once a view takes the touch, but can't be told so later on. */
export const holdTouchScroll =
  (_view: unknown, _holds: () => boolean): (() => void) =>
  () => {}
export const canStopScrollLate = false

/** The wheel of a mouse, which phones don't have. */
export const followMouseWheel =
  (_view: unknown, _turn: (pixels: number) => void): (() => void) =>
  () => {}
