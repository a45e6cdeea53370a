import { act, fireEvent, render, screen } from '@testing-library/react'
import { useImperativeHandle } from 'react'
import { expect, test, vi } from 'vitest'
import { I18n } from '../../../core/texts/I18n'
import type { PageViewProps, ViewHandle } from '../../../native/views'
import { layers } from '../../../ui/overlays/layers'
import { OverlayHost } from '../../../ui/overlays/OverlayHost'
import SystemBrowserScreen from './SystemBrowserScreen'

const send = vi.fn()
let page: PageViewProps
vi.mock(import('../../../native/views'), async (load) => ({
  ...(await load()),
  PageView({ ref, ...props }: PageViewProps & { ref?: React.Ref<ViewHandle<any>> }) {
    page = props
    useImperativeHandle(ref, () => ({ send }))
    return null
  },
}))

const openBrowser = (params: object) => {
  const navigation = { setOptions: vi.fn(), isFocused: () => true }
  const route = {
    name: 'SystemBrowserScreen',
    params: { webUrl: { uri: 'http://localhost/help' }, dimissNetWorkConnect: true, ...params },
  }
  render(<SystemBrowserScreen {...({ navigation, route } as any)} />)
}

test('the user can close the loading sign of a web page that doesn’t respond', async () => {
  render(<OverlayHost />)
  vi.useFakeTimers()
  openBrowser({ showLoading: true })
  await act(() => vi.advanceTimersByTimeAsync(4000))
  vi.useRealTimers()
  fireEvent.click(screen.getByRole('button', { name: I18n.t('LOADING_GO_ON') }))
  await vi.waitFor(() => expect(layers.length).toBe(0))
})

test('a web page that couldn’t be loaded has a button to try again', () => {
  openBrowser({})
  act(() => page.onError!())
  fireEvent.click(screen.getByRole('button', { name: I18n.t('RETRY') }))
  expect(send.mock.calls).toEqual([['reload']])
  expect(screen.queryByRole('button', { name: I18n.t('RETRY') })).toBeNull()
})
