/*
 * Renders rows, pages, sheets and fields and works them as a user would, finding them by role and
 * accessible name. Navigation is a plain object of mocks; what a page hands to `setOptions` is
 * caught there, and its `headerRight` is rendered separately. Slow work is a promise whose
 * resolver is kept in `answer`, so that a test decides when it ends. Dialogs, sheets and toasts
 * need an `OverlayHost` in the tree, and the list `layers` is shared by the tests.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react'
import type { ReactNode } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'
import { DialogUtil } from '../dialogs/DialogUtil'
import { pressBackKey } from '../overlays/backKey'
import { layers } from '../overlays/layers'
import { OverlayHost } from '../overlays/OverlayHost'
import { chooseInSheet } from '../lists/openSheet'
import { QXTextInput } from '../rows/QXTextInput'
import { useFault } from '../rows/useFault'
import { MainButton } from './Buttons'
import { Group } from './Group'
import { Page, useHeader } from './Page'
import { Row } from './Row'

// Layers outlive the tree that opened them, so each test has to leave the list empty for the next.
// The copy keeps the loop whole if closing takes a layer out of `layers`.
afterEach(() => act(() => layers.slice().forEach((layer) => layer.close({ atOnce: true }))))

test('a row keeps its loading mark when the row above it is removed', async () => {
  // Replaced as soon as a row is toggled, because a promise runs its executor at once.
  let answer = (_: boolean) => {}
  const toggleSlowly = () => new Promise<boolean>((done) => (answer = done))
  const show = (names: string[]) => (
    <Group title="Lamps">
      {names.map((name) => (
        <Row key={name} name={name} on={false} onToggle={toggleSlowly} />
      ))}
    </Group>
  )
  const { rerender } = render(show(['Hall', 'Desk', 'Porch']))
  fireEvent.click(screen.getByRole('switch', { name: 'Desk' }))
  // Desk moves from the second place to the first while its change is under way. Its waiting state
  // has to follow the key, not the place, or Porch would get the answer.
  rerender(show(['Desk', 'Porch']))
  await act(async () => answer(true))
  const isOn = (name: string) => screen.getByRole('switch', { name }).getAttribute('aria-checked')
  // The prop `on` is still false, so Desk's 'true' can come only from the state that its row
  // keeps.
  expect([isOn('Desk'), isOn('Porch')]).toEqual(['true', 'false'])
  // A group without rows shows no title either.
  rerender(show([]))
  expect(screen.queryByText('Lamps')).toBeNull()
})

test("the second button of a row is outside of the row's own button, so that screen readers find it", () => {
  const [onPress, onDelete] = [vi.fn(), vi.fn()]
  render(<Row name="07:00" onPress={onPress} aside={<MainButton name="Delete" onPress={onDelete} />} />)
  const inner = screen.getByRole('button', { name: 'Delete' })
  expect(screen.getByRole('button', { name: '07:00' }).contains(inner)).toBe(false)
  // Were the button nested in the row, this click would bubble up and count for `onPress` too.
  fireEvent.click(inner)
  expect([onPress, onDelete].map(({ mock }) => mock.calls.length)).toEqual([0, 1])
})

test('a locked row says why, and does nothing else', () => {
  const [onToggle, onDisabled] = [vi.fn(), vi.fn()]
  render(<Row name="Child lock" on disabled {...{ onToggle, onDisabled }} />)
  fireEvent.click(screen.getByRole('switch', { name: 'Child lock' }))
  // The press reaches `onDisabled` instead of `onToggle`, so the row must still take presses while
  // disabled.
  expect([onToggle, onDisabled].map(({ mock }) => mock.calls.length)).toEqual([0, 1])
})

test('a busy button drops presses; otherwise each counts, also right after a mistake', () => {
  const onPress = vi.fn()
  const { rerender } = render(<MainButton name="Save" onPress={onPress} />)
  const press = () => fireEvent.click(screen.getByRole('button', { name: 'Save' }))
  press()
  press()
  rerender(<MainButton name="Save" busy onPress={onPress} />)
  press()
  // Two of three presses count: the quick pair before `busy`, but not the one during it.
  expect(onPress).toHaveBeenCalledTimes(2)
})

type HeaderParams = Parameters<typeof useHeader>
/** A page with unsaved changes. */
function Form({ navigation, save = vi.fn() }: { navigation: HeaderParams[0]; save?: HeaderParams[3] }) {
  // The last argument marks the page as changed from the start, so the back key has something to
  // ask about.
  useHeader(navigation, 'Name', 'Save', save, true)
  return null
}

test('a page that closes takes its question about unsaved changes with it', () => {
  const pop = vi.fn()
  const navigation = { setOptions: vi.fn(), pop, goBack: vi.fn(), isFocused: () => true }
  // The keys let the later rerender drop the form while the host stays mounted, so it is the
  // form's unmounting that closes the question.
  const { rerender } = render([<OverlayHost key="layers" />, <Form key="form" navigation={navigation} />])
  act(() => void pressBackKey())
  expect(screen.getByRole('dialog')).toBeTruthy()
  rerender([<OverlayHost key="layers" />])
  // A closing layer may stay in the list for a while, marked as leaving.
  expect(layers.every(({ isLeaving }) => isLeaving)).toBe(true)
  // Closing the question isn't an answer to it: `pop` is kept for the user's choice to leave.
  expect(pop).not.toHaveBeenCalled()
})

test('the back key asks nothing while a dialog says why “Save” has failed', async () => {
  const setOptions = vi.fn()
  const navigation = { setOptions, pop: vi.fn(), goBack: vi.fn(), isFocused: () => true }
  let answer = () => {}
  const save = async () => {
    await new Promise<void>((done) => (answer = done))
    DialogUtil.createWarnDialog({ title: 'Too long' })
  }
  render([<OverlayHost key="layers" />, <Form key="form" navigation={navigation} save={save} />])
  // Stands in for the navigator, which would place this button in its header.
  render(setOptions.mock.lastCall![0].headerRight())
  await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Save' })))
  await act(async () => answer())
  act(() => void pressBackKey())
  // The form still counts as changed, so a second dialog here would be the question about leaving.
  expect(screen.getAllByRole('dialog')).toHaveLength(1)
})

test('a sheet returns what was chosen, or nothing when it is closed', async () => {
  render(<OverlayHost />)
  const choices = ['Slow', 'Fast'].map((name) => ({ id: name.toLowerCase(), name }))
  const chooseSpeed = async (role: string, name: string) => {
    let answer: Promise<string | undefined> = Promise.resolve('')
    // `void` keeps the promise from `act`, which would otherwise wait for an answer that only the
    // click below can bring.
    act(() => void (answer = chooseInSheet({ title: 'Speed', choices, picked: 'slow' })))
    fireEvent.click(screen.getByRole(role, { name }))
    return answer
  }
  // The answer is the id, not the name shown.
  expect(await chooseSpeed('radio', 'Fast')).toBe('fast')
  expect(layers).toHaveLength(0)
  // Closing gives undefined, not the 'slow' that was picked before.
  expect(await chooseSpeed('button', 'Close')).toBeUndefined()
})

test('“Save” is pale until something has changed, shows when it’s busy, and accepts one press', async () => {
  let header: { headerRight?(): ReactNode; gestureEnabled?: boolean } = {}
  const goBack = vi.fn()
  // Keeps only the latest options, so `header` must be read again after each change of the page.
  const setOptions = (options: object) => (header = options)
  const navigation = { setOptions, pop: vi.fn(), goBack, isFocused: () => true }
  let answer = (_isDone: boolean) => {}
  const save = vi.fn(() => new Promise<boolean>((done) => (answer = done)))
  const frame = { top: 0, left: 0, right: 0, bottom: 0, x: 0, y: 0, width: 390, height: 844 }
  const show = (isChanged: boolean) => (
    <SafeAreaProvider initialMetrics={{ insets: frame, frame }}>
      <Page {...{ navigation }} title="Name" draft={{ isChanged, save }} />
    </SafeAreaProvider>
  )
  // A second root for the header's button, filled by `readSaveButton` with whatever the page set
  // last.
  const word = render(null)
  const readSaveButton = () => {
    word.rerender(header.headerRight!())
    const button = word.getByRole('button', { name: 'Save' })
    return [getComputedStyle(word.getByText('Save')).color, button.getAttribute('aria-busy')]
  }
  const page = render(show(false))
  const [pale] = readSaveButton()
  // Swiping back is allowed only while there is nothing to lose, as the gesture would pass by the
  // question.
  expect(header.gestureEnabled).toBe(true)
  page.rerender(show(true))
  expect(readSaveButton()[0]).not.toBe(pale)
  expect(header.gestureEnabled).toBe(false)
  const press = () => act(async () => void fireEvent.click(word.getByRole('button', { name: 'Save' })))
  await press()
  expect(readSaveButton()[1]).toBe('true')
  // The first promise is still open, so this press must be dropped.
  await press()
  expect(save).toHaveBeenCalledTimes(1)
  await act(async () => answer(true))
  expect(readSaveButton()[1]).not.toBe('true')
  // One finished save closes the page once.
  expect(goBack).toHaveBeenCalledTimes(1)
})

// The numbers are the calls of `save` and `goBack`. Only an explicit false skips saving;
// undefined, from a page that doesn't track changes, saves as true does.
test.each([
  [false, [0, 1]],
  [undefined, [1, 0]],
  [true, [1, 0]],
])(
  'the word in the header of a page that has changed (%s) saves, or only closes the page',
  async (isChanged, calls) => {
    const [save, goBack] = [vi.fn(), vi.fn()]
    const navigation = { setOptions: vi.fn(), pop: vi.fn(), goBack, isFocused: () => true }
    renderHook(() => useHeader(navigation, 'Name', 'Save', save, isChanged))
    render(navigation.setOptions.mock.lastCall![0].headerRight())
    await act(async () => void fireEvent.click(screen.getByRole('button', { name: 'Save' })))
    expect([save, goBack].map(({ mock }) => mock.calls.length)).toEqual(calls)
  },
)

test('a refused text shows a toast, and its field is marked until it is changed', () => {
  const Field = () => {
    // The field and the button share this one object: `tell` shows the toast and marks the field.
    const fault = useFault()
    return (
      <>
        <QXTextInput placeholder="Room" fault={fault} />
        <MainButton name="Add" onPress={() => fault.tell('This name is taken')} />
      </>
    )
  }
  render([<OverlayHost key="layers" />, <Field key="field" />])
  const field = screen.getByRole('textbox', { name: 'Room' })
  const isMarked = () => field.getAttribute('aria-invalid') === 'true'
  expect(isMarked()).toBe(false)
  fireEvent.click(screen.getByRole('button', { name: 'Add' }))
  expect(screen.getByRole('alert').textContent).toBe('This name is taken')
  expect(isMarked()).toBe(true)
  // Typing alone clears the mark, without another press on "Add".
  fireEvent.change(field, { target: { value: 'Hall' } })
  expect(isMarked()).toBe(false)
})

test('a text typed at the foot of a page stays when the keyboard halves the height of the page', () => {
  const height = vi.spyOn(document.documentElement, 'clientHeight', 'get')
  // Restores the getter even if an expectation fails, so that other tests see the real height.
  onTestFinished(() => height.mockRestore())
  const resize = (next: number) => {
    // The height must be in place before the event, since listeners read it when they are called.
    height.mockReturnValue(next)
    act(() => void window.dispatchEvent(new Event('resize')))
  }
  resize(844)
  const foot = (
    <>
      <input />
      <MainButton name="Send" onPress={vi.fn()} />
    </>
  )
  const insets = { top: 0, bottom: 0, left: 0, right: 0 }
  render(
    <SafeAreaProvider initialMetrics={{ insets, frame: { x: 0, y: 0, width: 390, height: 844 } }}>
      <Page bottom={foot} />
    </SafeAreaProvider>,
  )
  const field = screen.getByRole('textbox')
  // Looks two levels above the input, at the element that arranges the foot.
  const getDirection = () => getComputedStyle(field.parentElement!.parentElement!).flexDirection
  expect(getDirection()).toBe('column')
  resize(400)
  // It has to be the same DOM node: the input is uncontrolled, so mounting it anew would lose its
  // text.
  expect(screen.getByRole('textbox')).toBe(field)
  expect(getDirection()).toBe('row-reverse')
})
