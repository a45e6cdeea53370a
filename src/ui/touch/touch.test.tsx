/*
 * Tests the pressable controls and the picture by rendering them, clicking what is found by role
 * or text, and reading the callbacks, the ARIA states and the markup. The clock is faked for each
 * test, so the time between two presses is exact and no test really waits. Where an answer or a
 * failed download matters, the test holds the promise or the loader itself and decides when it
 * ends.
 */
import { NavigationContext } from '@react-navigation/native'
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { useLayoutEffect } from 'react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { noteReturn } from '../../core/session/returnCount'
import { I18n } from '../../core/texts/I18n'
import { openLayer } from '../overlays/layers'
import { ToastUtil } from '../toasts/ToastUtil'
import { QXImage } from './QXImage'
import { QXSwitch } from './QXSwitch'
import { QXTouchableItem } from './QXTouchableItem'
import { QXTouchableOpacity, type QXTouchableOpacityProps } from './QXTouchableOpacity'
import { QXTouchableText } from './QXTouchableText'
import { TouchableItemPreset } from '../spare/TouchableItemPreset'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
  // The language belongs to the whole app, so a test that changes it would otherwise alter the
  // texts and the mirroring in the next one.
  I18n.setLanguage('en')
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

/** Presses at these times. Returns how many presses were accepted. */
function press(times: number[], props: QXTouchableOpacityProps = {}): number {
  const onPress = vi.fn()
  render(<QXTouchableOpacity {...props} accessibilityLabel="Go" onPress={onPress} />)
  let now = 0
  for (const time of times) {
    // `times` count from the start and must ascend, as the clock moves by the difference: 0, 300
    // and 900 wait 0, 300 and 600 ms.
    vi.advanceTimersByTime(time - now)
    now = time
    fireEvent.click(screen.getByRole('button', { name: 'Go' }))
  }
  return onPress.mock.calls.length
}

test('quick presses after an accepted one are ignored', () => expect(press([0, 300, 900, 1300, 1400])).toBe(2))
test('after closing what a press has opened, the next press works at once', () => {
  const open = vi.fn(() => openLayer(null))
  render(<QXTouchableOpacity onPress={open} />)
  const press = () => fireEvent.click(screen.getByRole('button'))
  press()
  press() // the second half of a double tap
  open.mock.results[0]!.value.close()
  press()
  press()
  // The clock stands still in this test, so it is the closing of the layer that lets the third
  // press through. The second and the fourth are ignored.
  expect(open).toHaveBeenCalledTimes(2)

  const wait = openLayer(null, { isBusy: true }) // ends by itself, maybe under a double press
  wait.close()
  press()
  // Closing a busy layer doesn't end the pause as closing the first one did, so the count stays at
  // two.
  expect(open).toHaveBeenCalledTimes(2)
})
test('-1 as `timeOutInterval` accepts every press', () => expect(press([0, 1, 2], { timeOutInterval: -1 })).toBe(3))

test('a press right after a render calls the new callback', () => {
  const chosen = vi.fn()
  function Changing({ name }: { name: string }) {
    // A layout effect runs before the passive effects of the same render. A callback that is only
    // renewed in a passive effect would still be the old one at this click.
    useLayoutEffect(() => {
      if (name === 'new') screen.getByRole('button').click()
    }, [name])
    return <QXTouchableOpacity onPress={() => chosen(name)} />
  }
  render(<Changing name="old" />).rerender(<Changing name="new" />)
  expect(chosen.mock.calls).toEqual([['new']])
})

test('an ignored press shows a toast only with `prompt`', () => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  // The toast expected below is the Chinese entry of `PRESS_TOO_FAST`, so the language is set
  // before the presses.
  I18n.setLanguage('zh')
  press([0, 300])
  expect(toast).not.toHaveBeenCalled()
  // With the first button still on the page, two would be named Go and `getByRole` would throw.
  cleanup()
  press([0, 300], { prompt: true })
  expect(toast).toHaveBeenCalledExactlyOnceWith('操作太快了')
})

test('a disabled touchable calls `disabledCallBack` for each press, even if that throws', () => {
  const disabledCallBack = vi.fn(() => {
    throw new Error('no hint')
  })
  // The presses are only 10 ms apart and both reach the callback, so the pause after a press
  // doesn't hold for it.
  expect(press([0, 10], { disabled: true, disabledCallBack })).toBe(0)
  expect(disabledCallBack).toHaveBeenCalledTimes(2)
})

test('a switch that is pressed again before the answer ends in the state pressed last', async () => {
  const answers: ((isDone: boolean) => void)[] = []
  // Each request leaves its resolver in `answers`, and `answer` takes the oldest one first.
  const ask = vi.fn((_: boolean) => new Promise<boolean>((answer) => answers.push(answer)))
  render(<QXSwitch iconStateOn onStateChanged={ask} />)
  const press = () => fireEvent.click(screen.getByRole('switch'))
  const isOn = () => screen.getByRole('switch').getAttribute('aria-checked')
  const answer = (isDone: boolean) => act(async () => answers.shift()!(isDone))
  press()
  press()
  // While the first request is open, the second press sends nothing and the switch still shows its
  // old state.
  expect([isOn(), ask.mock.calls]).toEqual(['true', [[false]]])
  await answer(true)
  // The first answer turns the switch off, and only then is the wish of the second press sent.
  expect([isOn(), ask.mock.calls]).toEqual(['false', [[false], [true]]])
  await answer(true)
  expect(isOn()).toBe('true')

  press()
  press()
  await answer(false) // it is still on
  press()
  await answer(false)
  // The third request was refused, which left the switch on, just as the press after it wanted, so
  // that press needed no request. The last press made the fourth, which was refused too.
  expect([isOn(), ask.mock.calls.length]).toEqual(['true', 4])
})

test('if a picture can’t be loaded, `imgErr` is shown until the source changes or the cloud can be reached again', async () => {
  const loading: { onerror?(): void }[] = []
  // This must be a `function`, as it is called with `new` and notes the created object. Calling
  // `onerror` on that object plays a failed download.
  vi.stubGlobal('Image', function (this: object) {
    loading.push(this)
  })
  const shown = () => document.querySelector('img')?.getAttribute('src')
  const imgErr = { uri: '/error.png' }
  const view = render(<QXImage source={{ uri: '/a.png' }} imgErr={imgErr} />)
  await act(async () => loading[0]!.onerror!())
  view.rerender(<QXImage source={{ uri: '/a.png' }} imgErr={imgErr} />)
  // The source was a new object with the same address, which doesn't count as a change, so the
  // error picture stays.
  expect(shown()).toBe('/error.png')
  act(noteReturn)
  expect(shown()).toBe('/a.png')
  // The last loader belongs to the attempt made after the return; the first one has already
  // failed.
  await act(async () => loading.at(-1)!.onerror!())
  expect(shown()).toBe('/error.png')
  view.rerender(<QXImage source={{ uri: '/b.png' }} imgErr={imgErr} />)
  expect(shown()).toBe('/b.png')
})

test('only a picture with `needRTL` is mirrored, and only in languages read from right to left', () => {
  const isMirrored = (needRTL: boolean) => {
    const { container, unmount } = render(<QXImage source={{ uri: '/a.png' }} needRTL={needRTL} />)
    const answer = container.innerHTML.includes('scaleX(-1)')
    unmount()
    return answer
  }
  expect(isMirrored(true)).toBe(false)
  I18n.setLanguage('ar')
  expect([isMirrored(true), isMirrored(false)]).toEqual([true, false])
})

test('a row can be pressed again as soon as the user returns from the page that it has opened', () => {
  let comeBack = () => {}
  // Keeps the listener whatever event it is meant for, so calling `comeBack` plays the user's
  // return. The empty function takes the place of unsubscribing.
  const navigation = { addListener: (_: string, listener: () => void) => ((comeBack = listener), () => {}) }
  const onPress = vi.fn()
  render(
    <NavigationContext value={navigation as never}>
      <QXTouchableOpacity accessibilityLabel="Go" onPress={onPress} />
    </NavigationContext>,
  )
  const click = () => fireEvent.click(screen.getByRole('button', { name: 'Go' }))
  click()
  click()
  comeBack()
  click()
  // No time passes between the clicks: the second is ignored, and the third counts because of the
  // return.
  expect(onPress).toHaveBeenCalledTimes(2)
})

test('a switch turns when its prop changes or its callback resolves with true', async () => {
  const isOn = () => screen.getByRole('switch').getAttribute('aria-checked') === 'true'
  const onStateChanged = vi.fn((_: boolean): unknown => undefined)
  const view = render(<QXSwitch iconStateOn={0} onStateChanged={onStateChanged} />)
  const click = () => act(async () => void fireEvent.click(screen.getByRole('switch')))
  await click()
  expect(onStateChanged).toHaveBeenLastCalledWith(true)
  // The callback answered with undefined, so the switch stays as its prop says.
  expect(isOn()).toBe(false)
  // The switch is off at the start of both rounds, so the state after each click equals the
  // answer.
  for (const answer of [false, true]) {
    onStateChanged.mockResolvedValueOnce(answer)
    await click()
    expect(isOn()).toBe(answer)
  }
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  onStateChanged.mockRejectedValueOnce(new Error('full'))
  await click()
  // A rejected promise leaves the switch on and shows a toast.
  expect([isOn(), toast.mock.calls]).toEqual([true, [['That didn’t work']]])
  // The switch is on through an answer while its prop is still 0. The prop has to pass through 1,
  // or setting 0 would be no change.
  view.rerender(<QXSwitch iconStateOn={1} onStateChanged={onStateChanged} />)
  view.rerender(<QXSwitch iconStateOn={0} onStateChanged={onStateChanged} />)
  expect(isOn()).toBe(false)
})

test('a row and the picture at its end have separate callbacks', () => {
  const [onPress, rightPress] = [vi.fn(), vi.fn()]
  render(<QXTouchableItem name="Lamp" rightImage={{ uri: '/a.png' }} onPress={onPress} rightPress={rightPress} />)
  // Both buttons have the name of the row, so only their order on the page tells them apart.
  const [row, picture] = screen.getAllByRole('button', { name: 'Lamp' })
  fireEvent.click(picture!)
  expect([onPress, rightPress].map(({ mock }) => mock.calls.length)).toEqual([0, 1])
  fireEvent.click(row!)
  expect([onPress, rightPress].map(({ mock }) => mock.calls.length)).toEqual([1, 1])
})

test('a row with a checkbox can be pressed anywhere; while it’s disabled, a press calls `disabledCallBack`', () => {
  const [onPress, disabledCallBack] = [vi.fn(), vi.fn()]
  const row = (disabled: boolean) => (
    <QXTouchableItem name="Workbench" iconType="round" {...{ onPress, disabled, disabledCallBack }} />
  )
  const { rerender } = render(row(false))
  fireEvent.click(screen.getByText('Workbench'))
  rerender(row(true))
  fireEvent.click(screen.getByText('Workbench'))
  // `onPress` gets the new state of the box, and the press on the disabled row added no call.
  expect(onPress.mock.calls).toEqual([[true]])
  expect(disabledCallBack).toHaveBeenCalledOnce()
})

test('rows made by type are a switch or a checkbox for screen readers too', () => {
  render(
    <>
      <TouchableItemPreset type="SWITCH" name="Fan" isSelected onPress={() => {}} />
      <TouchableItemPreset type="CHECK" name="Room" isSelected onPress={() => {}} />
      <TouchableItemPreset type="CHECK" name="Hall" rightImage={{ uri: '/own.png' }} onPress={() => {}} />
    </>,
  )
  expect(screen.getByRole('switch', { name: 'Fan', checked: true })).toBeDefined()
  expect(screen.getByRole('checkbox', { name: 'Room', checked: true })).toBeDefined()
  expect(document.querySelector('img')!.getAttribute('src')).toBe('/own.png')
})

test('a touchable text shows its centre, and the texts around it that are given', () => {
  render(
    <QXTouchableText leftText="Left" rightText="Right" bottomText="Foot" numberOfLines={0}>
      Centre
    </QXTouchableText>,
  )
  // The 0 for `numberOfLines` must not appear as text, and sides that aren't given add nothing.
  expect(screen.getByRole('button').textContent).toBe('LeftCentreRightFoot')
})
