import { useLayoutEffect, useState } from 'react'
import { type GestureResponderEvent, type NativeSyntheticEvent, PanResponder, type View } from 'react-native'
import { gripProps, gripStyle, canStopScrollLate, holdTouchScroll, sidewaysGripStyle, setReaderValue } from './direct'

export interface Point {
  x: number
  y: number
}
export type TouchType = 'TOUCH_DOWN' | 'TOUCH_MOVE' | 'TOUCH_UP' | 'TOUCH_CANCEL'

/** How a control works with `Drag`: how it shows a value, and which value belongs to a point. */
export interface DragControl<V> {
  /** The value at a point, within the range and on a step. */
  valueAt(point: Point): V
  /** The value after a key or a screen reader moved it by so many steps to the right or up; ±Infinity is an end. */
  stepped?(value: V, right: number, up: number): V
  /**
   * The value after one swipe with a phone's screen reader, for more (1) or less (-1). By default a swipe is one step,
   * which is too little for a wide range.
   */
  leapt?(value: V, by: number): V
  /** Shows the value. This must change the views directly (see `direct`), never by a render. */
  show(value: V): void
  /** What a screen reader says. */
  describe?(value: V): { now?: number; text?: string }
  onStart?(value: V): void
  /** Each new value while it moves, at most once in `interval` ms. */
  onChange?(value: V): void
  /** The value at the end of the touch, always reported. */
  onEnd?(value: V): void
  /**
   * Called when the phone takes the touch away for scrolling; the old value is shown again. Without it `onEnd` is
   * called with the new value. Controls that send only at the end need it, as they must send nothing then.
   */
  onCancel?(value: V): void
  /** Called instead of `onEnd` if the touch has changed nothing. */
  onNothing?(value: V): void
  interval?: number
  /** Called first for each touch. If it returns false, the touch changes nothing. */
  onTouch?(type: TouchType, point: Point): boolean | void
  disabled?: boolean
  /** The value changes only when the finger moves, not as soon as it touches the control. */
  waits?: boolean
  /** Lets the page scroll when the finger moves up or down; the control ignores such a touch. */
  sideways?: boolean
  /** With `sideways`, for controls that move up and down, too: a touch on the knob counts at once, elsewhere after a rest. */
  isKnob?(point: Point): boolean
  /**
   * With `sideways`, for controls that move a device: how long the finger must rest before a drag starts, in ms. A tap
   * counts, too.
   */
  rest?: number
  /** The control only shows something and sends nothing: with `sideways` it follows the finger at once. */
  onlyShows?: boolean
}

/** A finger that moves less than this rests or taps, in points. */
export const maxTapDistance = 6
/** A finger that has rested this long doesn't want to scroll. */
const restTime = 250
/** How often to check whether the finger still rests. */
const restCheckInterval = 40
/** How far from its middle a knob can be touched, in points. */
const knobReach = 26
export const isNear = (a: Point, b: Point, reach = knobReach): boolean => Math.hypot(a.x - b.x, a.y - b.y) <= reach

const pageSteps = 10
const keys: Record<string, readonly [right: number, up: number]> = {
  ArrowRight: [1, 0],
  ArrowLeft: [-1, 0],
  ArrowUp: [0, 1],
  ArrowDown: [0, -1],
  PageUp: [0, pageSteps],
  PageDown: [0, -pageSteps],
  Home: [0, -Infinity],
  End: [0, Infinity],
}
/** Whether a scroll view asks for the touch, and not, for example, a row that can be swiped. */
const isScroll = ({ nativeEvent }: GestureResponderEvent): boolean =>
  'contentOffset' in nativeEvent || (nativeEvent as { type?: string }).type === 'scroll'

const isMouse = ({ nativeEvent }: GestureResponderEvent): boolean =>
  (nativeEvent as { type?: string }).type === 'mousedown'

type KeyEvent = NativeSyntheticEvent<object> & { key: string }

/** Moves the value of one control by finger, mouse or keyboard, shows it and reports it. */
export class Drag<V> {
  /** Whether a finger is changing the value now. */
  touching = false
  /** The phone's time of the last touch, in ms: a busy phone reports it much later. */
  touchedAt = 0
  /** The value that was reported last. Only another value is reported. */
  reported: V | undefined
  private view: View | null = null
  private from: Point = { x: 0, y: 0 }
  private reportedAt = 0
  /** Whether a held key is changing the value now. */
  private byKeys = false
  /** The finger rests, or moves up or down: it isn't clear yet whether the user wants to scroll the page. */
  private undecided = false
  private resting: ReturnType<typeof setTimeout> | undefined
  /** Where the finger was last. */
  private at: Point = this.from
  /** The page can't scroll any more with this touch. */
  private blocksScroll = false
  /** The value when the touch began. */
  private before: V | undefined
  /** A value from the device that came while a finger was on the control. */
  private waitingValue: { value: V } | undefined

  constructor(
    public value: V,
    private control: DragControl<V>,
  ) {
    this.reported = value
  }

  /** Takes the props of the latest render. */
  follow(control: DragControl<V>): void {
    this.control = control
    this.show()
  }

  /** Shows the value without calling a listener. */
  readonly set = (value: V): void => {
    this.waitingValue = undefined
    this.reported = value
    this.place(value)
  }

  /** Shows a value from the device; while a finger or a held key is on the control it has to wait. */
  readonly setUnlessTouched = (value: V): void => {
    if (this.touching || this.undecided || this.byKeys) this.waitingValue = { value }
    else this.set(value)
  }

  /** Changes the value without reporting it. */
  private place(value: V): void {
    this.value = value
    this.show()
  }

  /** Shows the present value on the screen, and gives it to screen readers. */
  readonly show = (): void => {
    this.control.show(this.value)
    const description = this.control.describe?.(this.value)
    if (description) setReaderValue(this.view, description.now, description.text)
  }

  /** Shows the value, and reports it if it is a new one and the last report is `interval` ago. */
  readonly change = (value: V): void => {
    const { interval = 0, onChange } = this.control
    this.place(value)
    const now = Date.now()
    if (value === this.reported || Math.abs(now - this.reportedAt) < interval) return
    this.reported = value
    this.reportedAt = now
    onChange?.(value)
  }

  /** Changes and reports the value for one event of a touch. */
  private touch(type: TouchType, point: Point): void {
    const { control } = this
    const ends = type === 'TOUCH_UP' || type === 'TOUCH_CANCEL'
    const starts = !this.touching && !ends
    if (starts) this.before = this.value
    if (ends) this.touching = false
    if (control.onTouch?.(type, point) === false) return
    this.touching = !ends
    if (type === 'TOUCH_MOVE' || (type === 'TOUCH_UP' ? control.waits : type === 'TOUCH_DOWN' && !control.waits))
      this.change(control.valueAt(point))
    else if (type === 'TOUCH_UP') this.place(control.valueAt(point)) // `onEnd` reports it
    if (starts) control.onStart?.(this.value)
    const isNothing = this.value === this.before && this.reported === this.before
    if (type === 'TOUCH_CANCEL' && isNothing) this.endUnchanged()
    else if (type === 'TOUCH_CANCEL' && control.onCancel) this.cancelTouch(this.before!)
    else if (ends) this.reportEnd()
  }

  /** Ends a touch that has changed nothing. A value that has come from the device meanwhile is shown now. */
  private endUnchanged(): void {
    this.undecided = false
    if (this.waitingValue) this.set(this.waitingValue.value)
    else this.show()
    this.control.onNothing?.(this.value)
  }

  /** Ends a touch that the phone has taken away for scrolling, and shows the old value again. */
  private cancelTouch(before: V): void {
    this.set(this.waitingValue ? this.waitingValue.value : before)
    this.control.onCancel?.(this.value)
  }

  /** Reports the value at the end of a touch or of a held key. */
  private reportEnd(): void {
    this.waitingValue = undefined
    this.reported = this.value
    this.control.onEnd?.(this.value)
  }

  /** Changes the value for a key. False if it can't be changed. */
  private stepBy(right: number, up: number): boolean {
    const { control, value } = this
    if (!control.stepped || control.disabled) return false
    this.change(control.stepped(value, right, up))
    return true
  }
  /** Changes the value for a swipe with a screen reader. False if it can't be changed. */
  private leapBy(by: number): boolean {
    const { control, value } = this
    if (!control.leapt || control.disabled) return this.stepBy(0, by)
    this.change(control.leapt(value, by))
    return true
  }

  private readonly pointAt = ({ dx, dy }: { dx: number; dy: number }): Point => ({
    x: this.from.x + dx,
    y: this.from.y + dy,
  })
  private readonly isEnabled = (): boolean => !this.control.disabled
  /** Whether the control gets a touch that begins on a view inside it. */
  private readonly takesFromChildren = (): boolean => !this.control.disabled && !this.control.sideways

  /** Starts a touch. It changes the value at once, unless the user may want to scroll the page. */
  private beginTouch(event: GestureResponderEvent): void {
    const { sideways, onlyShows, isKnob, rest } = this.control
    this.touchedAt = event.nativeEvent.timestamp
    this.from = this.at = { x: event.nativeEvent.locationX, y: event.nativeEvent.locationY }
    const isAtOnce = !sideways || (!onlyShows && (isMouse(event) || !!isKnob?.(this.from)))
    this.undecided = !isAtOnce && !onlyShows
    this.blocksScroll = isAtOnce || (!!rest && !canStopScrollLate)
    if (!this.undecided) this.touch('TOUCH_DOWN', this.from)
    else if (rest || (isKnob && canStopScrollLate)) this.waitForRest()
  }
  /** Waits until the finger has rested for a while. Time in which the phone was busy doesn't count: the finger may have moved. */
  private waitForRest(left = this.control.rest ?? restTime): void {
    this.stopWaiting()
    const from = Date.now()
    const checkRest = () => {
      if (Date.now() - from > 2 * restCheckInterval) this.waitForRest()
      else if (left > restCheckInterval) this.waitForRest(left - restCheckInterval)
      else this.takesTouch(true)
    }
    this.resting = setTimeout(checkRest, Math.min(left, restCheckInterval))
  }
  private stopWaiting(): void {
    clearTimeout(this.resting)
  }

  private readonly responder = PanResponder.create({
    onStartShouldSetPanResponder: this.isEnabled,
    onStartShouldSetPanResponderCapture: this.takesFromChildren,
    onMoveShouldSetPanResponder: this.isEnabled,
    onMoveShouldSetPanResponderCapture: this.takesFromChildren,
    onPanResponderTerminationRequest: (event) => !this.blocksScroll && isScroll(event),
    onShouldBlockNativeResponder: () => this.blocksScroll,
    onPanResponderGrant: (event) => this.beginTouch(event),
    onPanResponderMove: ({ nativeEvent }, gesture) => {
      const { dx, dy } = gesture
      this.touchedAt = nativeEvent.timestamp
      const { rest } = this.control
      this.at = this.pointAt(gesture)
      if (Math.hypot(dx, dy) > maxTapDistance) {
        if (rest && this.undecided) this.waitForRest()
        else this.stopWaiting()
      }
      if (this.takesTouch(!rest && Math.abs(dx) > maxTapDistance && Math.abs(dx) > Math.abs(dy)))
        this.touch('TOUCH_MOVE', this.at)
    },
    onPanResponderRelease: ({ nativeEvent }, gesture) => {
      this.touchedAt = nativeEvent.timestamp
      this.stopWaiting()
      if (this.takesTouch(Math.hypot(gesture.dx, gesture.dy) <= maxTapDistance))
        this.touch('TOUCH_UP', this.pointAt(gesture))
      else this.endUnchanged()
    },
    onPanResponderTerminate: (_event, gesture) => {
      this.stopWaiting()
      if (this.undecided) this.endUnchanged()
      else this.touch('TOUCH_CANCEL', this.pointAt(gesture))
    },
  })

  /** Whether the touch is for this control and not for scrolling. While that is open, `isSure` decides it. */
  private takesTouch(isSure: boolean): boolean {
    if (!this.undecided) return true
    if (!isSure) return false
    this.undecided = false
    this.touch('TOUCH_DOWN', this.at)
    return true
  }

  private readonly onKeyDown = (event: KeyEvent): void => {
    const [right, up] = keys[event.key] ?? []
    if (right === undefined || up === undefined || !this.stepBy(right, up)) return
    this.byKeys = true
    event.preventDefault()
  }
  /** A held key is one drag: it ends when the key is let go. */
  private readonly endKeys = (): void => {
    const wasHeld = this.byKeys
    this.byKeys = false // the listener of the end may set another value
    if (wasHeld) this.reportEnd()
  }

  /** Props for the view of the control. Its children never get the touch. */
  readonly grip = {
    ...gripProps,
    ...this.responder.panHandlers,
    ref: (view: View | null) => {
      this.view = view
      if (!view) return this.stopWaiting() // called with null when the view is gone
      const release = holdTouchScroll(view, () => this.touching && !this.control.onlyShows)
      return () => {
        this.view = null
        this.stopWaiting()
        release()
      }
    },
    pointerEvents: 'box-only',
    accessible: true,
    accessibilityRole: 'adjustable',
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }: { nativeEvent: { actionName: string } }): void => {
      if (this.leapBy(nativeEvent.actionName === 'increment' ? 1 : -1)) this.reportEnd()
    },
    ...({ tabIndex: 0, onKeyDown: this.onKeyDown, onKeyUp: this.endKeys, onBlur: this.endKeys } as object),
  } as const

  get gripStyle() {
    return this.control.sideways ? sidewaysGripStyle : gripStyle
  }
}

/** Creates the `Drag` of a control. `initial` counts only once; later values come through `set`. */
export function useDrag<V>(initial: V, control: DragControl<V>): Drag<V> {
  const [drag] = useState(() => new Drag(initial, control))
  useLayoutEffect(() => drag.follow(control))
  return drag
}
