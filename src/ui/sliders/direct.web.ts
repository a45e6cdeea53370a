import { type TextStyle, UIManager, type ViewStyle } from 'react-native'
import { writeNumber } from '../../core/texts/I18n'

const grip = (touchAction: string) =>
  ({ touchAction, userSelect: 'none', cursor: 'pointer', WebkitTapHighlightColor: 'transparent' }) as ViewStyle

/** The browser would take the touch for scrolling, and end it for us, unless it is told to leave it. */
export const gripStyle = grip('none')
export const sidewaysGripStyle = grip('pan-y')
export const gripProps = { dir: 'ltr' }

/** The browser keeps it as it is, in place of drawing it again with each change nearby. */
export const ownLayer = { willChange: 'transform' } as ViewStyle

const { updateView } = UIManager as unknown as { updateView(node: unknown, props: object): void }

export function restyle(view: unknown, style: ViewStyle | TextStyle): void {
  if (view) updateView(view, { style })
}

export const moveView = (view: unknown, x: number, y = 0): void =>
  restyle(view, { transform: `translate(${x}px, ${y}px)` })

export const scaleView = (view: unknown, scale: number): void => restyle(view, { transform: `scale(${scale})` })

export const turnView = (view: unknown, degrees: number, isUpright = false): void =>
  restyle(view, { transform: isUpright ? `perspective(900px) rotateY(${degrees}deg)` : `rotate(${degrees}deg)` })

export function redraw(shape: unknown, props: object): void {
  ;(shape as { setNativeProps(props: object): void } | null)?.setNativeProps({ style: props })
}

export function tellValue(view: unknown, now: number | undefined, text: string | undefined): void {
  const said = text ?? (now === undefined ? now : writeNumber(now))
  if (view) updateView(view, { 'aria-valuenow': now ?? 0, 'aria-valuetext': said })
}

/** A browser would take the touch for scrolling, and end it for us, unless its first moves are refused. */
export function holdTouchScroll(view: unknown, holds: () => boolean): () => void {
  const node = view as HTMLElement
  const refuse = (event: TouchEvent) => {
    if (holds() && event.cancelable) event.preventDefault()
  }
  node.addEventListener('touchmove', refuse, { passive: false })
  return () => node.removeEventListener('touchmove', refuse)
}
export const canStopScrollLate = true

/** Not React's own event, which can't keep the page from scrolling too. */
export function followMouseWheel(view: unknown, turn: (pixels: number) => void): () => void {
  const node = view as HTMLElement
  const onWheel = (event: WheelEvent) => {
    event.preventDefault()
    turn(event.deltaY)
  }
  node.addEventListener('wheel', onWheel, { passive: false })
  return () => node.removeEventListener('wheel', onWheel)
}
