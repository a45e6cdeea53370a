/*
 * Renders the sliders and drives them with touch and key events, then compares what their
 * callbacks received and what screen readers are told. The views have no size here, so tests of a
 * track set values by key or handle, while bars and rings get touches at points that follow from
 * their own measures. Tests about intervals and resting fingers replace the clock, as the sliders
 * compare times. The last group needs no screen: it calls a `Drag` and `leapOf` directly.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { createRef } from 'react'
import { afterEach, beforeEach, describe, expect, it, onTestFinished, vi } from 'vitest'
import { I18n } from '../../core/texts/I18n'
import { hueDisk } from '../colour/shapes'
import { BarSlider } from './BarSlider'
import { Drag } from './Drag'
import { leapOf } from './steps'
import { Dial } from './Dial'
import { TrackSlider, type TrackSliderHandle } from './TrackSlider'
import { LightSlider } from './LightSlider'
import { IconSlider, type IconSliderHandle } from './IconSlider'
import { ValueSlider } from './ValueSlider'

/**
 * Looks the slider up anew at each call and throws unless exactly one is on the screen.
 */
const slider = () => screen.getByRole('slider')
/**
 * The start and the end of a touch need the same `identifier` to belong to one finger. `touches`
 * is added at each event, since it lists the fingers still down and is empty at the end.
 */
const finger = { changedTouches: [{ identifier: 0, pageX: 5, pageY: 5 }] }

describe('TrackSlider', () => {
  it('refuses a step that does not divide the maximum, but not for a binary fraction', () => {
    // React logs an error thrown in a render, which would clutter the output of the test.
    vi.spyOn(console, 'error').mockImplementation(() => undefined)
    expect(() => render(<TrackSlider max={100} step={3} />)).toThrow(
      'Given step ( 3 ) must be a divisor of max ( 100 )',
    )
    vi.restoreAllMocks()
    // 0.7 / 0.1 gives 6.999999999999999, which counts as 7 only once the rounding error is
    // removed.
    render(<TrackSlider max={0.7} step={0.1} />)
    // The step must divide the maximum, not the range: 100 / 20 is whole although 90 / 20 is not.
    render(<TrackSlider min={10} max={100} step={20} />)
  })

  it('confirms a whole value as it is and rounds a fraction up', () => {
    const ref = createRef<TrackSliderHandle>()
    const onChange = vi.fn()
    const onConfirm = vi.fn()
    render(<TrackSlider ref={ref} onChange={onChange} onConfirm={onConfirm} />)
    // The first value is 37 with a rounding error; rounded up as it stands, it would be confirmed
    // as 38.
    for (const value of [37.00000000000001, 37.2]) {
      ref.current!.value = value
      fireEvent.touchStart(slider(), { ...finger, touches: finger.changedTouches })
      fireEvent.touchEnd(slider(), { ...finger, touches: [] })
    }
    expect(onChange.mock.calls).toEqual([[37], [37]])
    // The nearest whole number to 37.2 is 37, so 38 shows that the end of a touch rounds up.
    expect(onConfirm.mock.calls).toEqual([[37], [38]])
  })

  it('changes with the arrow keys and confirms when the key is let go', () => {
    const onChange = vi.fn()
    const onConfirm = vi.fn()
    // From right to left the range grows towards the left, so ArrowLeft adds a step of 5.
    render(<TrackSlider value={50} step={5} isRTL onChange={onChange} onConfirm={onConfirm} />)
    fireEvent.keyDown(slider(), { key: 'ArrowLeft' })
    // A second press without a release stands for a held key, which gives two changes but one
    // confirm.
    fireEvent.keyDown(slider(), { key: 'ArrowLeft' })
    expect(onConfirm).not.toHaveBeenCalled()
    fireEvent.keyUp(slider(), { key: 'ArrowLeft' })
    expect(onChange.mock.calls).toEqual([[55], [60]])
    expect(onConfirm.mock.calls).toEqual([[60]])
    expect(slider().getAttribute('aria-valuenow')).toBe('60')
  })

  it('reports touches to `disabledTouchCallback` while it’s disabled', () => {
    const touched = vi.fn()
    const onPressIn = vi.fn()
    render(<TrackSlider touchEnable={false} disabledTouchCallback={touched} onPressIn={onPressIn} />)
    fireEvent.touchStart(slider(), { ...finger, touches: finger.changedTouches })
    fireEvent.touchEnd(slider(), { ...finger, touches: [] })
    expect(touched.mock.calls).toEqual([['TOUCH_DOWN'], ['TOUCH_UP']])
    expect(onPressIn).not.toHaveBeenCalled()
  })

  it.each([
    ['that sends only at the end goes back and sends nothing', undefined, []],
    ['that sends while it moves has its end', () => undefined, [[40]]],
  ])('a touch that the phone cancels: a slider %s', (_what, onChange, confirmed) => {
    // `confirmed` also tells the two cases apart at the end: an empty list means that the slider
    // must be back at 10.
    const ref = createRef<TrackSliderHandle>()
    const onConfirm = vi.fn()
    render(<TrackSlider ref={ref} value={10} onChange={onChange} onConfirm={onConfirm} />)
    fireEvent.touchStart(slider(), { ...finger, touches: finger.changedTouches })
    // Far enough from the start at 5 to count as a drag and not as a tap.
    const moved = { changedTouches: [{ identifier: 0, pageX: 60, pageY: 5 }] }
    fireEvent.touchMove(slider(), { ...moved, touches: moved.changedTouches })
    ref.current!.set(40) // nothing is laid out here
    fireEvent.touchCancel(slider(), { ...moved, touches: [] })
    expect(onConfirm.mock.calls).toEqual(confirmed)
    expect(ref.current!.value).toBe(confirmed.length ? 40 : 10)
  })

  it('shows the latest value of its props, but not while it is touched', () => {
    const ref = createRef<TrackSliderHandle>()
    const show = (value: number) => <TrackSlider ref={ref} value={value} />
    const { rerender } = render(show(20))
    rerender(show(30))
    expect(ref.current!.value).toBe(30)
    ref.current!.set(80) // where a finger has left it
    // The value is the same as in the render before, yet it must win over the 80 that the handle
    // has set.
    rerender(show(30)) // the device has refused
    expect(ref.current!.value).toBe(30)
    fireEvent.touchStart(slider(), { ...finger, touches: finger.changedTouches })
    rerender(show(40))
    // Still 30 although the props say 40, because the finger hasn't left the slider.
    expect(ref.current!.value).toBe(30)
  })
})

it('ValueSlider shows the value that its thumb stands on', () => {
  const { rerender } = render(<ValueSlider defaultValue={20} withPercent />)
  const show = (value: number) => rerender(<ValueSlider defaultValue={value} withPercent />)
  fireEvent.keyDown(slider(), { key: 'ArrowUp' })
  show(60) // a held key has the last word, as a finger has
  expect(screen.getByText('21%')).toBeTruthy()
  fireEvent.keyUp(slider(), { key: 'ArrowUp' })
  show(60)
  expect(screen.getByText('60%')).toBeTruthy()
  // Moves the thumb to 61, so that the next render with an unchanged 60 has something to take
  // back.
  fireEvent.keyDown(slider(), { key: 'ArrowUp' })
  fireEvent.keyUp(slider(), { key: 'ArrowUp' })
  show(60)
  expect(screen.getByText('60%')).toBeTruthy()
})

it('BarSlider fills from the right in right-to-left languages', () => {
  I18n.setLanguage('ar')
  // The language is shared by all tests, so it must go back even when this one fails.
  onTestFinished(() => I18n.setLanguage('en'))
  const release = vi.fn()
  // `supportRandomTune` lets a tap set the value; without it the touch below would change nothing.
  render(<BarSlider size={[100, 30]} minPerNum={0} initValue={50} supportRandomTune release={release} />)
  const at = { changedTouches: [{ identifier: 0, clientX: 20, clientY: 10, pageX: 20, pageY: 10 }] }
  fireEvent.touchStart(slider(), { ...at, touches: at.changedTouches })
  fireEvent.touchEnd(slider(), { ...at, touches: [] })
  // The tap at 20 of 100 points has given 100 - 20 = 80, and the left arrow adds one to it.
  fireEvent.keyDown(slider(), { key: 'ArrowLeft' })
  fireEvent.keyUp(slider(), { key: 'ArrowLeft' })
  expect(release.mock.calls).toEqual([[80], [81]])
})

describe('IconSlider', () => {
  // A fixed start time lets the tests place each report by its distance from it.
  beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }))
  afterEach(() => void vi.useRealTimers())

  const press = (key: string) => {
    fireEvent.keyDown(slider(), { key })
    fireEvent.keyUp(slider(), { key })
  }

  it('reports changes only at the wanted interval and distance', () => {
    const ref = createRef<IconSliderHandle>()
    const onSliderChange = vi.fn()
    render(<IconSlider ref={ref} timeInterval={150} onSliderChange={onSliderChange} />)
    // Sets the clock without running timers. `setValue` of this slider does report, unlike that of
    // `ValueSlider`.
    const at = (time: number, value: number) => {
      vi.setSystemTime(1_000_000 + time)
      ref.current!.setValue(value)
    }
    at(0, 1) // within 2 of the 0 it starts from
    at(1, 30)
    // Only 99 ms after the report of 30, so it is dropped.
    at(100, 40)
    // Late enough after 159 ms, but only 1 away from the reported 30.
    at(160, 31)
    // 169 ms and 20 away from the last report: both conditions hold. The skipped values in between
    // don't count.
    at(170, 50)
    at(-3_600_000, 70) // the phone's clock was set back
    expect(onSliderChange.mock.calls).toEqual([[30], [50], [70]])
  })

  it('skips a confirm near the last report, unless each release counts', () => {
    const onSliderConfirm = vi.fn()
    const { rerender } = render(<IconSlider value={50} onSliderConfirm={onSliderConfirm} />)
    press('ArrowUp') // reported as a change already
    // A confirm that was only delayed would arrive now.
    vi.runAllTimers()
    expect(onSliderConfirm).not.toHaveBeenCalled()
    // Drawing 50 again takes the slider back from 51, so the next press gives 51 and not 52.
    rerender(<IconSlider value={50} useFinalConfirmValue onSliderConfirm={onSliderConfirm} />)
    press('ArrowUp')
    expect(onSliderConfirm.mock.calls).toEqual([[51]])
  })
})

// The tenth is taken from the maximum, not from the range: for 25 to 255 the step is 26, where a
// tenth of the range would be 23.
it.each([
  [1, 100, 60, 50],
  [1, 20, 12, 10],
  [25, 255, 180, 154],
])('the long step of the keyboard is a tenth of a lamp’s light: from %i to %i', (min, max, value, next) => {
  const reported = vi.fn()
  render(<LightSlider {...{ min, max, value }} color="#fff" onChange={reported} onEnd={vi.fn()} />)
  // The key isn't let go, so the one call is the change itself and not an end.
  fireEvent.keyDown(slider(), { key: 'PageDown' })
  expect(reported).toHaveBeenCalledExactlyOnceWith(next)
})

it('a slider goes on reporting when the phone’s clock is set back', () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  const reported = vi.fn()
  render(<ValueSlider accessibilityLabel="Position" defaultValue={50} onSliderChange={reported} />)
  const press = () => fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' })
  press()
  // With the default interval of 0, a plain difference of -3,600,000 would be below it and the
  // second change would be lost.
  vi.setSystemTime(Date.now() - 3_600_000)
  press()
  expect(reported.mock.calls).toEqual([[51], [52]])
})

describe('a finger on a slider', () => {
  const at = (x: number, y: number) => ({ identifier: 0, pageX: x, pageY: y })
  const putFingerDown = () => fireEvent.touchStart(slider(), { changedTouches: [at(50, 50)], touches: [at(50, 50)] })
  const moveFinger = (x: number, y: number) =>
    fireEvent.touchMove(slider(), { changedTouches: [at(x, y)], touches: [at(x, y)] })
  // No finger is left in `touches`, whether the touch ends normally or is taken away.
  const endTouch = (how: 'touchEnd' | 'touchCancel') =>
    fireEvent[how](slider(), { changedTouches: [at(50, 50)], touches: [] })
  const show = () => {
    // Both callbacks share one mock with their kind in front, so a test sees their order too.
    const reported = vi.fn()
    const draw = (value: number) => (
      <LightSlider
        value={value}
        color="#fff"
        onChange={(now) => reported('change', now)}
        onEnd={(now) => reported('end', now)}
      />
    )
    const { rerender } = render(draw(30))
    return { reported, rerender: (value: number) => rerender(draw(value)) }
  }

  it.each(['touchEnd', 'touchCancel'] as const)('that moves up or down scrolls the page: %s', (how) => {
    const { reported } = show()
    putFingerDown()
    // 2 points sideways and 10 up: the first move already goes more up than sideways, which leaves
    // the touch to the page.
    moveFinger(52, 40)
    moveFinger(55, 0)
    endTouch(how)
    expect(reported).not.toHaveBeenCalled()
  })

  it('that only rests and is cancelled keeps the value that another phone has set meanwhile', () => {
    const { reported, rerender } = show()
    putFingerDown()
    rerender(80)
    // The new value waits while the finger is down and shows only after the cancel.
    expect(slider().getAttribute('aria-valuenow')).toBe('30')
    endTouch('touchCancel')
    expect(slider().getAttribute('aria-valuenow')).toBe('80')
    expect(reported).not.toHaveBeenCalled()
  })

  it('that moves sideways or taps sets the value', () => {
    const { reported } = show()
    putFingerDown()
    moveFinger(80, 52)
    endTouch('touchEnd')
    putFingerDown()
    endTouch('touchEnd')
    // Compares only the kinds of report, one end for the drag and one for the tap, as the values
    // would depend on a layout.
    expect(reported.mock.calls.map(([what]) => what)).toEqual(['end', 'end'])
  })
})

describe('a finger on a ring', () => {
  beforeEach(() => void vi.useFakeTimers())
  afterEach(() => void vi.useRealTimers())
  // The middle value puts the knob at the top of the ring; the other point lies on the ring at the
  // left, well away from it.
  const [knob, side] = [
    [114, 16],
    [16, 114],
  ] as const // on a ring with its middle value

  // Each row gives the point touched, how long the finger rests in ms, the kinds of report
  // expected and, in the last row, a fill colour that hides the knob.
  it.each([
    ['that scrolls the page from beside the knob sets nothing', side, 0, []],
    ['that has rested there means the ring', side, 400, ['change', 'end']],
    ['on the knob means it at once, up and down', knob, 0, ['change', 'end']],
    ['where a ring has no knob to be seen may scroll, too', knob, 0, [], 'transparent'],
  ] as const)('%s', (_what, [x, y], rest, expected, buttonFillColor?: string) => {
    const reported = vi.fn()
    render(
      <Dial
        min={0}
        max={100}
        value={50}
        buttonFillColor={buttonFillColor}
        onChange={() => reported('change')}
        onComplete={() => reported('end')}
      >
        21
      </Dial>,
    )
    const touch = (how: 'touchStart' | 'touchMove' | 'touchEnd', at: number) => {
      // Moves four times as far down as sideways, so that each case could be meant as scrolling.
      const finger = { identifier: 0, clientX: x + at / 4, clientY: y + at, pageX: x + at / 4, pageY: y + at }
      fireEvent[how](slider(), { changedTouches: [finger], touches: how === 'touchEnd' ? [] : [finger] })
    }
    touch('touchStart', 0)
    vi.advanceTimersByTime(rest + 16)
    touch('touchMove', 40)
    vi.advanceTimersByTime(16)
    touch('touchEnd', 40)
    // The set drops repeats: how many changes a drag reports doesn't matter here, only which kinds
    // come and which comes first.
    expect([...new Set(reported.mock.calls.flat())]).toEqual(expected)
  })

  it('that moves while the phone is busy isn’t taken for one that rests', () => {
    const reported = vi.fn()
    render(
      <Dial min={0} max={100} value={50} onChange={reported} onComplete={reported}>
        21
      </Dial>,
    )
    const [clientX, clientY] = side
    const finger = { identifier: 0, clientX, clientY, pageX: clientX, pageY: clientY }
    fireEvent.touchStart(slider(), { changedTouches: [finger], touches: [finger] })
    for (let count = 0; count < 7; count++) {
      // Moves the clock without firing timers, so each round takes 340 ms by the clock but only 40
      // ms of timers. A check that trusted the clock alone would see a long rest in the first
      // round.
      vi.setSystemTime(Date.now() + 300) // each check is this late
      vi.advanceTimersByTime(40)
    }
    expect(reported).not.toHaveBeenCalled()
    // Now clock and timers run together, and the same finger does count as resting.
    vi.advanceTimersByTime(300)
    expect(reported).toHaveBeenCalled()
  })
})

describe("a swipe with a phone's screen reader", () => {
  // Sends the action that a screen reader would send and returns the value after it. The comma in
  // `<V,>` keeps the type parameter from being read as a JSX tag.
  const swipe = <V,>(drag: Drag<V>, actionName: 'increment' | 'decrement') => {
    drag.grip.onAccessibilityAction({ nativeEvent: { actionName } })
    return drag.value
  }
  const show = () => undefined

  it('goes to the next colour, also from white', () => {
    const drag = new Drag({ h: 0, s: 0, v: 1 }, { ...hueDisk(10), valueAt: () => ({ h: 0, s: 0, v: 1 }), show })
    // White has no saturation, so a new hue alone would stay invisible; the swipe sets `s` to 1 as
    // well. The hue goes round the circle: 30 below 0 is 330.
    expect(swipe(drag, 'decrement')).toEqual({ h: 330, s: 1, v: 1 })
    expect(swipe(drag, 'increment')).toEqual({ h: 0, s: 1, v: 1 })
  })

  it('is a twentieth of a wide range, and one step of a narrow one', () => {
    // 99 steps / 20 is rounded to 5 and 230 / 20 to 12, while 60 and 10 steps are below the limit
    // of 99 and give 1.
    expect([leapOf(1, 100), leapOf(25, 255), leapOf(5, 35, 0.5), leapOf(0, 100, 10)]).toEqual([5, 12, 1, 1])
  })
})
