import { fireEvent, render, screen } from '@testing-library/react'
import { createRef } from 'react'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { ClickSlider, type ClickSliderHandle } from './ClickSlider'
import { PressValueClickSlider } from './PressValueClickSlider'
import { QXBetterSlider, type QXBetterSliderHandle } from './QXBetterSlider'
import { QXNewSlider } from './QXNewSlider'

const slider = () => screen.getByRole('slider')
const finger = { changedTouches: [{ identifier: 0, pageX: 5, pageY: 5 }] }

describe('ClickSlider', () => {
  it('refuses a step that does not divide the maximum, but not for a binary fraction', () => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined)
    expect(() => render(<ClickSlider max={100} step={3} />)).toThrow(
      'Given step ( 3 ) must be a divisor of max ( 100 )',
    )
    vi.restoreAllMocks()
    render(<ClickSlider max={0.7} step={0.1} />)
    render(<ClickSlider min={10} max={100} step={20} />)
  })

  it('confirms a whole value as it is and rounds a broken one up', () => {
    const ref = createRef<ClickSliderHandle>()
    const onChange = vi.fn()
    const onConfirm = vi.fn()
    render(<ClickSlider ref={ref} onChange={onChange} onConfirm={onConfirm} />)
    for (const value of [37.00000000000001, 37.2]) {
      ref.current!.value = value
      fireEvent.touchStart(slider(), { ...finger, touches: finger.changedTouches })
      fireEvent.touchCancel(slider(), { ...finger, touches: [] })
    }
    expect(onChange.mock.calls).toEqual([[37], [37]])
    expect(onConfirm.mock.calls).toEqual([[37], [38]])
  })

  it('changes with the arrow keys and confirms when the key is let go', () => {
    const onChange = vi.fn()
    const onConfirm = vi.fn()
    render(<ClickSlider value={50} step={5} isRTL onChange={onChange} onConfirm={onConfirm} />)
    fireEvent.keyDown(slider(), { key: 'ArrowLeft' })
    fireEvent.keyDown(slider(), { key: 'ArrowLeft' })
    expect(onConfirm).not.toHaveBeenCalled()
    fireEvent.keyUp(slider(), { key: 'ArrowLeft' })
    expect(onChange.mock.calls).toEqual([[55], [60]])
    expect(onConfirm.mock.calls).toEqual([[60]])
    expect(slider().getAttribute('aria-valuenow')).toBe('60')
  })

  it('hands touches over while it is switched off', () => {
    const touched = vi.fn()
    const onPressIn = vi.fn()
    render(<ClickSlider touchEnable={false} disabledTouchCallback={touched} onPressIn={onPressIn} />)
    fireEvent.touchStart(slider(), { ...finger, touches: finger.changedTouches })
    fireEvent.touchEnd(slider(), { ...finger, touches: [] })
    expect(touched.mock.calls).toEqual([['TOUCH_DOWN'], ['TOUCH_UP']])
    expect(onPressIn).not.toHaveBeenCalled()
  })

  it('shows what its owner last said, but not under a finger', () => {
    const ref = createRef<ClickSliderHandle>()
    const show = (value: number) => <ClickSlider ref={ref} value={value} />
    const { rerender } = render(show(20))
    rerender(show(30))
    expect(ref.current!.value).toBe(30)
    ref.current!.set(80) // where a finger has left it
    rerender(show(30)) // the device has refused
    expect(ref.current!.value).toBe(30)
    fireEvent.touchStart(slider(), { ...finger, touches: finger.changedTouches })
    rerender(show(40))
    expect(ref.current!.value).toBe(30)
  })
})

it('PressValueClickSlider can be set without a report', () => {
  const ref = createRef<ClickSliderHandle>()
  const onChange = vi.fn()
  render(<PressValueClickSlider ref={ref} onChange={onChange} />)
  ref.current!.set(20, false)
  ref.current!.set(30)
  expect(onChange.mock.calls).toEqual([[30]])
})

it('QXNewSlider shows the value that its thumb stands on', () => {
  const { rerender } = render(<QXNewSlider defaultValue={20} withPercent />)
  const show = (value: number) => rerender(<QXNewSlider defaultValue={value} withPercent />)
  fireEvent.keyDown(slider(), { key: 'ArrowUp' })
  show(60) // a held key has the last word, as a finger has
  expect(screen.getByText('21%')).toBeTruthy()
  fireEvent.keyUp(slider(), { key: 'ArrowUp' })
  show(60)
  expect(screen.getByText('60%')).toBeTruthy()
  fireEvent.keyDown(slider(), { key: 'ArrowUp' })
  fireEvent.keyUp(slider(), { key: 'ArrowUp' })
  show(60)
  expect(screen.getByText('60%')).toBeTruthy()
})

describe('QXBetterSlider', () => {
  beforeEach(() => void vi.useFakeTimers({ now: 1_000_000 }))
  afterEach(() => void vi.useRealTimers())

  const press = (key: string) => {
    fireEvent.keyDown(slider(), { key })
    fireEvent.keyUp(slider(), { key })
  }

  it('reports no more often and no closer than asked', () => {
    const ref = createRef<QXBetterSliderHandle>()
    const onSliderChange = vi.fn()
    render(<QXBetterSlider ref={ref} timeInterval={150} onSliderChange={onSliderChange} />)
    const at = (time: number, value: number) => {
      vi.setSystemTime(1_000_000 + time)
      ref.current!.setValue(value)
    }
    at(0, 1) // within 2 of the 0 it starts from
    at(1, 30)
    at(100, 40)
    at(160, 31)
    at(170, 50)
    expect(onSliderChange.mock.calls).toEqual([[30], [50]])
  })

  it('skips a confirm near the last report, unless each release counts', () => {
    const onSliderConfirm = vi.fn()
    const { rerender } = render(<QXBetterSlider value={50} onSliderConfirm={onSliderConfirm} />)
    press('ArrowUp') // reported as a change already
    vi.runAllTimers()
    expect(onSliderConfirm).not.toHaveBeenCalled()
    rerender(<QXBetterSlider value={50} useFinalConfirmValue onSliderConfirm={onSliderConfirm} />)
    press('ArrowUp')
    expect(onSliderConfirm.mock.calls).toEqual([[51]])
  })
})
