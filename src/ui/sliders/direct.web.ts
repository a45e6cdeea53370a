import { type TextStyle, UIManager, type ViewStyle } from 'react-native'
import { writeNumber } from '../../core/texts/I18n'

const grip = (touchAction: string) =>
  ({ touchAction, userSelect: 'none', cursor: 'pointer', WebkitTapHighlightColor: 'transparent' }) as ViewStyle

/** Style of controls that take touches. Without it the browser would take a touch for scrolling. */
export const gripStyle = grip('none')
/** Style of controls that let the page scroll up and down under the finger. */
export const sidewaysGripStyle = grip('pan-y')
/** Props of controls that take touches. */
export const gripProps = { dir: 'ltr' }

/** Style of a complex drawing over which other views move. The browser then doesn't draw it again for each move. */
export const ownLayer = { willChange: 'transform' } as ViewStyle

const { updateView } = UIManager as unknown as { updateView(node: unknown, props: object): void }

/** Changes a view at once, without a render, so that it keeps up with the finger. */
export function restyle(view: unknown, style: ViewStyle | TextStyle): void {
  if (view) updateView(view, { style })
}

/** Moves a view from its place in the layout. */
export const moveView = (view: unknown, x: number, y = 0): void =>
  restyle(view, { transform: `translate(${x}px, ${y}px)` })

export const scaleView = (view: unknown, scale: number): void => restyle(view, { transform: `scale(${scale})` })

/** Rotates a view in its plane, or around its vertical axis. */
export const turnView = (view: unknown, degrees: number, isUpright = false): void =>
  restyle(view, { transform: isUpright ? `perspective(900px) rotateY(${degrees}deg)` : `rotate(${degrees}deg)` })

/** Changes a shape of a drawing at once, without a render. */
export function redraw(shape: unknown, props: object): void {
  ;(shape as { setNativeProps(props: object): void } | null)?.setNativeProps({ style: props })
}

/** Gives screen readers the value of a control, without a render. */
export function setReaderValue(view: unknown, now: number | undefined, text: string | undefined): void {
  const valueText = text ?? (now === undefined ? now : writeNumber(now))
  if (view) updateView(view, { 'aria-valuenow': now ?? 0, 'aria-valuetext': valueText })
}

/**
 * Keeps the browser from scrolling while `holds` returns true, by refusing the moves of the touch. Returns how to stop.
 */
export function holdTouchScroll(view: unknown, holds: () => boolean): () => void {
  const node = view as HTMLElement
  const refuse = (event: TouchEvent) => {
    if (holds() && event.cancelable) event.preventDefault()
  }
  node.addEventListener('touchmove', refuse, { passive: false })
  return () => node.removeEventListener('touchmove', refuse)
}
/** Whether scrolling can still be stopped after a touch has begun. */
export const canStopScrollLate = true

/**
 * Calls `turn` when the mouse wheel moves over a view, and keeps the page from scrolling. React's own event can't do
 * that.
 */
export function followMouseWheel(view: unknown, turn: (pixels: number) => void): () => void {
  const node = view as HTMLElement
  const onWheel = (event: WheelEvent) => {
    event.preventDefault()
    turn(event.deltaY)
  }
  node.addEventListener('wheel', onWheel, { passive: false })
  return () => node.removeEventListener('wheel', onWheel)
}
