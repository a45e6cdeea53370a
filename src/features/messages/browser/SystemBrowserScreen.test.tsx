/*
 * Runs the browser screen with a replaced `PageView`, so that the tests themselves play the web
 * view. They call the handlers in `page` to report loads and errors, and read from `send` which
 * commands the screen gave. Presses on “Back” go through the real key handling, which decides
 * between overlay, sheet, web page and screen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { useImperativeHandle } from 'react'
import { expect, test, vi } from 'vitest'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import type { PageViewProps, ViewHandle } from '../../../native/views'
import { onBackKey, pressBackKey } from '../../../ui/overlays/backKey'
import { layers } from '../../../ui/overlays/layers'
import { OverlayHost } from '../../../ui/overlays/OverlayHost'
import SystemBrowserScreen from './SystemBrowserScreen'

const send = vi.fn()
/**
 * Set anew at each render, so the tests call the handlers of the latest one.
 */
let page: PageViewProps
vi.mock(import('../../../native/views'), async (load) => ({
  ...(await load()),
  PageView({ ref, ...props }: PageViewProps & { ref?: React.Ref<ViewHandle<any>> }) {
    page = props
    useImperativeHandle(ref, () => ({ send }))
    return null
  },
}))

/**
 * By default the page shows even without a network. `isFocused` must return true, or the screen's
 * `goBack` refuses the back key.
 */
const openBrowser = (params: object) => {
  const navigation = { setOptions: vi.fn(), isFocused: () => true, goBack: vi.fn() }
  const route = {
    name: 'SystemBrowserScreen',
    params: { webUrl: { uri: 'http://localhost/help' }, dimissNetWorkConnect: true, ...params },
  }
  render(<SystemBrowserScreen {...({ navigation, route } as any)} />)
  return navigation
}

test('the user can close the loading sign of a web page that doesn’t respond', async () => {
  render(<OverlayHost />)
  vi.useFakeTimers()
  openBrowser({ showLoading: true })
  await act(() => vi.advanceTimersByTimeAsync(4000))
  // Only the four seconds of waiting are simulated; the overlay then closes in real time.
  vi.useRealTimers()
  fireEvent.click(screen.getByRole('button', { name: I18n.t('LOADING_GO_ON') }))
  await vi.waitFor(() => expect(layers.length).toBe(0))
})

test('the back key leaves a web page that is still loading', async () => {
  const { goBack } = openBrowser({ showLoading: true })
  // No link was followed, so there is no page to go back to and the screen itself closes. This
  // also ends the wait, which removes the overlay.
  pressBackKey()
  expect(goBack).toHaveBeenCalledTimes(1)
  await vi.waitFor(() => expect(layers.length).toBe(0))
})

test('a web page that couldn’t be loaded has a button to try again, and “Back” leads to the page before', () => {
  openBrowser({})
  act(() => page.onError!())
  fireEvent.click(screen.getByRole('button', { name: I18n.t('RETRY') }))
  expect(send.mock.calls).toEqual([['reload']])
  expect(screen.queryByRole('button', { name: I18n.t('RETRY') })).toBeNull()

  // The mark in the address makes the rules remember this page, so “Back” has one to leave.
  // Letting it load also sends a `load` command, hence the check of the last call alone below.
  page.onLoadRequest!({ id: 0, url: 'http://localhost/next?open=webview' })
  act(() => page.onError!())
  act(() => pressBackKey())
  expect(send).toHaveBeenLastCalledWith('goBack')
  expect(screen.queryByRole('button', { name: I18n.t('RETRY') })).toBeNull()
})

test('on iPhones “Back” from a page that couldn’t be loaded shows the page before, which is still there', () => {
  // Must come before the screen opens, as its rules read the platform only once, at the first
  // render.
  const system = vi.spyOn(phone, 'isIOS', 'get').mockReturnValue(true)
  openBrowser({})
  for (const name of ['second', 'third']) page.onLoadRequest!({ id: 0, url: `http://localhost/${name}?open=webview` })
  act(() => page.onError!())
  // Forgets the two `load` commands, so that the lists below hold only what “Back” sends.
  send.mockClear()
  act(() => pressBackKey())
  // The first press drops `third` and hides the message without a command. A `goBack` here would
  // skip `second`, which is still behind the message.
  expect([send.mock.calls, screen.queryByRole('button', { name: I18n.t('RETRY') })]).toEqual([[], null])
  act(() => pressBackKey())
  expect(send.mock.calls).toEqual([['goBack']])
  system.mockRestore()
})

test('after a lost connection, which brings back the first page, one press on “Back” closes it', () => {
  const { goBack } = openBrowser({ dimissNetWorkConnect: false, showLoading: true })
  const connect = (isNetConnected: boolean) =>
    act(() => runInAction(() => Object.assign(netWorkStore.network, { isNetConnected })))
  page.onLoadRequest!({ id: 0, url: 'http://localhost/next?open=webview' })
  // Losing the connection empties the remembered pages. If `next` were still among them, the press
  // would go back within the web view rather than close the screen.
  for (const isConnected of [false, true]) connect(isConnected)
  pressBackKey()
  expect(goBack).toHaveBeenCalledTimes(1)
})

test('the back key closes a sheet first, also if the page below fails to load meanwhile', () => {
  const { goBack } = openBrowser({})
  const closeSheet = vi.fn()
  // Registered after the screen's own handler, so it gets the key first. The failure must not make
  // the screen register again, as that would put it in front of the sheet.
  const stop = onBackKey(closeSheet)
  act(() => page.onError!())
  pressBackKey()
  expect([closeSheet.mock.calls.length, goBack.mock.calls.length]).toEqual([1, 0])
  stop()
})
