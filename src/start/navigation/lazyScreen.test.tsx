/*
 * Opens screens whose code fails to load, comes late or throws while rendering, and checks what
 * the user sees and can press. `openScreen` renders the result of `lazyScreen` with a `navigation`
 * mock that all tests share, and `press` finds a button by its translated label.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { afterEach, expect, test, vi } from 'vitest'
import { I18n } from '../../core/texts/I18n'
import { lazyScreen } from './lazyScreen'

/**
 * Serves as both the insets and the frame, so it has the fields of both.
 */
const frame = { top: 0, left: 0, right: 0, bottom: 0, x: 0, y: 0, width: 390, height: 844 }
const navigation = { setOptions: vi.fn(), canGoBack: () => true, goBack: vi.fn() }
const openScreen = async (load: Parameters<typeof lazyScreen>[0]) => {
  const Screen = lazyScreen(load)
  await act(async () =>
    render(
      <SafeAreaProvider initialMetrics={{ insets: frame, frame }}>
        <Screen navigation={navigation} route={{ name: 'Test' }} />
      </SafeAreaProvider>,
    ),
  )
}
const press = (key: 'RETRY' | 'BACK') =>
  act(async () => fireEvent.click(screen.getByRole('button', { name: I18n.t(key) })))

afterEach(() => {
  vi.restoreAllMocks()
  // The mock outlives each test, so its calls must be forgotten before the next one counts them.
  navigation.goBack.mockClear()
})

test('a screen whose code can’t be loaded says so, and opens with the next try', async () => {
  // Rejects on every call, not just once: `lazyScreen` calls the loader right away, and the
  // mounted screen may call it again if that first failure is already in.
  const load = vi.fn().mockRejectedValue(new Error('offline'))
  await openScreen(load)
  screen.getByText(I18n.t('PAGE_NOT_LOADED'))
  load.mockResolvedValue({ default: () => <p>here</p> })
  await press('RETRY')
  screen.getByText('here')
})

test('a screen that loads slowly shows a spinner and a back button', async () => {
  let arrive!: (screen: { default: () => React.JSX.Element }) => void
  await openScreen(() => new Promise((done) => (arrive = done)))
  expect(screen.queryByRole('progressbar')).toBeNull() // most screens load faster
  await screen.findByRole('progressbar')
  await press('BACK')
  expect(navigation.goBack).toHaveBeenCalledTimes(1)
  // `goBack` is a mock, so the screen is still mounted and the late code takes the place of the
  // spinner.
  await act(async () => arrive({ default: () => <p>here</p> }))
  screen.getByText('here')
})

test('a screen that fails shows a back button, and breaks nothing else', async () => {
  // React logs errors that a boundary catches; this keeps them out of the test's output.
  vi.spyOn(console, 'error').mockReturnValue()
  let isBroken = true
  const Broken = () => {
    if (isBroken) throw new Error('no such state')
    return <p>mended</p>
  }
  await openScreen(async () => ({ default: Broken }))
  screen.getByText(I18n.t('PAGE_BROKEN'))
  await press('BACK')
  expect(navigation.goBack).toHaveBeenCalledTimes(1)
  // Must come before the retry, which renders the same component again.
  isBroken = false
  await press('RETRY')
  screen.getByText('mended')
})
