import { useLayoutEffect, useState } from 'react'
import { type GestureResponderEvent, type NativeSyntheticEvent, PanResponder, type View } from 'react-native'
import { gripProps, gripStyle, canStopScrollLate, holdTouchScroll, sidewaysGripStyle, tellValue } from './direct'

export interface Point {
  x: number
  y: number
}
export type TouchType = 'TOUCH_DOWN' | 'TOUCH_MOVE' | 'TOUCH_UP' | 'TOUCH_CANCEL'

/** What makes one control differ from the next: how it draws a value and how a point becomes one. */
export interface DragControl<V> {
  /** What the point stands for, clamped and stepped. */
  valueAt(point: Point): V
  /** The value after a key or a screen reader moved it by so many steps to the right or up; ±Infinity is an end. */
  stepped?(value: V, right: number, up: number): V
  /**
   * The value after one gesture of a phone's reader, which knows but more (1) and less (-1), and has no key to hold. Without
   * it that is one step up or down.
   */
  leapt?(value: V, by: number): V
  /** Moves the thumb, the fill, a text: by hand, never by a render. */
  show(value: V): void
  /** What a screen reader says. */
  describe?(value: V): { now?: number; text?: string }
  onStart?(value: V): void
  /** Each new value while it moves, at most once in `interval` ms. */
  onChange?(value: V): void
  /** The value it was left on, always told. */
  onEnd?(value: V): void
  /**
   * For what sends only at the end: the phone has taken the touch away, the value is what it was before, and nothing is to
   * be sent. Without it that is an end as any other.
   */
  onCancel?(value: V): void
  /** The touch was taken away before it had changed anything: no end is told then. */
  onNothing?(value: V): void
  interval?: number
  /** Hears of each touch first; false means that it changes nothing. */
  onTouch?(type: TouchType, point: Point): boolean | void
  disabled?: boolean
  /** The value moves once the finger does, not when it comes down. */
  waits?: boolean
  /** Lets the page scroll up and down under the finger, and hears nothing of a touch that does so. */
  sideways?: boolean
  /** With `sideways`, for what moves up and down too: its knob takes a finger at once, the rest one that stays a while. */
  isKnob?(point: Point): boolean
  /** With `sideways`, for what moves a device: hold so long, in ms, before dragging starts; a tap counts, too. */
  rest?: number
  /** Only shows, never sends: with `sideways` it follows the finger from the start. */
  onlyShows?: boolean
}

/** Points within which a finger rests or only taps. */
export const tap = 6
/** A finger that has stayed this long doesn't want to scroll. */
const restTime = 250
/** How often a resting finger is looked after. */
const lookTime = 40
/** Of a knob, as a finger feels it. */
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
/** Rows that can be swiped ask for the touch, too. */
const isScroll = ({ nativeEvent }: GestureResponderEvent): boolean =>
  'contentOffset' in nativeEvent || (nativeEvent as { type?: string }).type === 'scroll'

const isMouse = ({ nativeEvent }: GestureResponderEvent): boolean =>
  (nativeEvent as { type?: string }).type === 'mousedown'

type KeyEvent = NativeSyntheticEvent<object> & { key: string }

/** One finger, mouse or keyboard on one control: what is under it, what is shown and what is told stay the same value. */
export class Drag<V> {
  touching = false
  /** When the phone felt the last touch, in ms; while it is busy the control hears of it much later. */
  feltAt = 0
  /** What the caller last heard; a new value is one that differs from it. */
  told: V | undefined
  private view: View | null = null
  private from: Point = { x: 0, y: 0 }
  private toldAt = 0
  private byKeys = false
  /** The finger rests, or moves up or down: the user may want to scroll the page. */
  private undecided = false
  private resting: ReturnType<typeof setTimeout> | undefined
  /** Where the finger was last. */
  private at: Point = this.from
  /** The page can't scroll any more with this touch. */
  private holdsPage = false
  private before: V | undefined
  /** Came while a finger was on the control. */
  private offered: { value: V } | undefined

  constructor(
    public value: V,
    private control: DragControl<V>,
  ) {
    this.told = value
  }

  /** Takes what the latest render says of the control. */
  follow(control: DragControl<V>): void {
    this.control = control
    this.show()
  }

  /** Shows the value without calling a listener. */
  readonly set = (value: V): void => {
    this.offered = undefined
    this.told = value
    this.place(value)
  }

  /** The same for what the device says: a finger or a held key on the control has the last word. */
  readonly offer = (value: V): void => {
    if (this.touching || this.undecided || this.byKeys) this.offered = { value }
    else this.set(value)
  }

  private place(value: V): void {
    this.value = value
    this.show()
  }

  readonly show = (): void => {
    this.control.show(this.value)
    const said = this.control.describe?.(this.value)
    if (said) tellValue(this.view, said.now, said.text)
  }

  /** Shows the value and tells it, if it is a new one and its time has come. */
  readonly change = (value: V): void => {
    const { interval = 0, onChange } = this.control
    this.place(value)
    const now = Date.now()
    if (value === this.told || now - this.toldAt < interval) return
    this.told = value
    this.toldAt = now
    onChange?.(value)
  }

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
    else if (type === 'TOUCH_UP') this.place(control.valueAt(point)) // its end is told, not one change more
    if (starts) control.onStart?.(this.value)
    const isNothing = this.value === this.before && this.told === this.before
    if (type === 'TOUCH_CANCEL' && isNothing) this.letGo()
    else if (type === 'TOUCH_CANCEL' && control.onCancel) this.goBack(this.before!)
    else if (ends) this.end()
  }

  /** The touch has changed nothing: shows the value that has come from the device meanwhile. */
  private letGo(): void {
    this.undecided = false
    if (this.offered) this.set(this.offered.value)
    else this.show()
    this.control.onNothing?.(this.value)
  }

  private goBack(before: V): void {
    this.set(this.offered ? this.offered.value : before)
    this.control.onCancel?.(this.value)
  }

  private end(): void {
    this.offered = undefined
    this.told = this.value
    this.control.onEnd?.(this.value)
  }

  private step(right: number, up: number): boolean {
    const { control, value } = this
    if (!control.stepped || control.disabled) return false
    this.change(control.stepped(value, right, up))
    return true
  }
  private leap(by: number): boolean {
    const { control, value } = this
    if (!control.leapt || control.disabled) return this.step(0, by)
    this.change(control.leapt(value, by))
    return true
  }

  private readonly under = ({ dx, dy }: { dx: number; dy: number }): Point => ({
    x: this.from.x + dx,
    y: this.from.y + dy,
  })
  private readonly wants = (): boolean => !this.control.disabled
  private readonly wantsCapture = (): boolean => !this.control.disabled && !this.control.sideways

  private begin(event: GestureResponderEvent): void {
    const { sideways, onlyShows, isKnob, rest } = this.control
    this.feltAt = event.nativeEvent.timestamp
    this.from = this.at = { x: event.nativeEvent.locationX, y: event.nativeEvent.locationY }
    const isAtOnce = !sideways || (!onlyShows && (isMouse(event) || !!isKnob?.(this.from)))
    this.undecided = !isAtOnce && !onlyShows
    this.holdsPage = isAtOnce || (!!rest && !canStopScrollLate)
    if (!this.undecided) this.touch('TOUCH_DOWN', this.from)
    else if (rest || (isKnob && canStopScrollLate)) this.awaitRest()
  }
  /** Time in which the phone was busy doesn't count: it has yet to tell whether the finger has moved meanwhile. */
  private awaitRest(left = this.control.rest ?? restTime): void {
    this.forgetRest()
    const from = Date.now()
    const look = () => {
      if (Date.now() - from > 2 * lookTime) this.awaitRest()
      else if (left > lookTime) this.awaitRest(left - lookTime)
      else this.isMeant(true)
    }
    this.resting = setTimeout(look, Math.min(left, lookTime))
  }
  private forgetRest(): void {
    clearTimeout(this.resting)
  }

  private readonly responder = PanResponder.create({
    onStartShouldSetPanResponder: this.wants,
    onStartShouldSetPanResponderCapture: this.wantsCapture,
    onMoveShouldSetPanResponder: this.wants,
    onMoveShouldSetPanResponderCapture: this.wantsCapture,
    onPanResponderTerminationRequest: (event) => !this.holdsPage && isScroll(event),
    onShouldBlockNativeResponder: () => this.holdsPage,
    onPanResponderGrant: (event) => this.begin(event),
    onPanResponderMove: ({ nativeEvent }, gesture) => {
      const { dx, dy } = gesture
      this.feltAt = nativeEvent.timestamp
      const { rest } = this.control
      this.at = this.under(gesture)
      if (Math.hypot(dx, dy) > tap) {
        if (rest && this.undecided) this.awaitRest()
        else this.forgetRest()
      }
      if (this.isMeant(!rest && Math.abs(dx) > tap && Math.abs(dx) > Math.abs(dy))) this.touch('TOUCH_MOVE', this.at)
    },
    onPanResponderRelease: ({ nativeEvent }, gesture) => {
      this.feltAt = nativeEvent.timestamp
      this.forgetRest()
      if (this.isMeant(Math.hypot(gesture.dx, gesture.dy) <= tap)) this.touch('TOUCH_UP', this.under(gesture))
      else this.letGo()
    },
    onPanResponderTerminate: (_event, gesture) => {
      this.forgetRest()
      if (this.undecided) this.letGo()
      else this.touch('TOUCH_CANCEL', this.under(gesture))
    },
  })

  /** Whether the finger wants this control; `isSure` decides it while that is open, and the control hears of it then. */
  private isMeant(isSure: boolean): boolean {
    if (!this.undecided) return true
    if (!isSure) return false
    this.undecided = false
    this.touch('TOUCH_DOWN', this.at)
    return true
  }

  private readonly onKeyDown = (event: KeyEvent): void => {
    const [right, up] = keys[event.key] ?? []
    if (right === undefined || up === undefined || !this.step(right, up)) return
    this.byKeys = true
    event.preventDefault()
  }
  /** A held key is one drag: it ends when the key is let go. */
  private readonly endKeys = (): void => {
    const wasHeld = this.byKeys
    this.byKeys = false // the listener of the end may set another value
    if (wasHeld) this.end()
  }

  /** Everything the control's view needs, whose own children then never get the touch. */
  readonly grip = {
    ...gripProps,
    ...this.responder.panHandlers,
    ref: (view: View | null) => {
      this.view = view
      if (!view) return this.forgetRest() // some views tell their end so, and forget what was answered
      const release = holdTouchScroll(view, () => this.touching && !this.control.onlyShows)
      return () => {
        this.view = null
        this.forgetRest()
        release()
      }
    },
    pointerEvents: 'box-only',
    accessible: true,
    accessibilityRole: 'adjustable',
    accessibilityActions: [{ name: 'increment' }, { name: 'decrement' }],
    onAccessibilityAction: ({ nativeEvent }: { nativeEvent: { actionName: string } }): void => {
      if (this.leap(nativeEvent.actionName === 'increment' ? 1 : -1)) this.end()
    },
    ...({ tabIndex: 0, onKeyDown: this.onKeyDown, onKeyUp: this.endKeys, onBlur: this.endKeys } as object),
  } as const

  get gripStyle() {
    return this.control.sideways ? sidewaysGripStyle : gripStyle
  }
}

/** The drag of a control; `initial` counts once, later values come through `set`. */
export function useDrag<V>(initial: V, control: DragControl<V>): Drag<V> {
  const [drag] = useState(() => new Drag(initial, control))
  useLayoutEffect(() => drag.follow(control))
  return drag
}
