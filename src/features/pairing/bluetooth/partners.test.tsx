/*
 * Renders the partner page with the server calls mocked and checks what it lists, what it sends
 * and where the user ends up. A helper opens the page and returns its navigation mock and the
 * handler of the header's button, which the tests call directly because no header is rendered. To
 * play out changes made elsewhere, a test swaps the mocked answer after the page has loaded.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, expect, test, vi } from 'vitest'
import { ThirdPartyDeviceApi } from '../../../connectivity/devices/ThirdPartyDeviceApi'
import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import { ThirdPartyHttp } from '../../../connectivity/partners/ThirdPartyHttp'
import { ERROR_CODE_APP_MAP } from '../../../core/errors/codes'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { I18n } from '../../../core/texts/I18n'
import * as homepage from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import ThirdPartySyncDevicesScreen from './ThirdPartySyncDevicesScreen'

const device = (name: string, UIState: number, uiid = 1) => ({ name, UIState, uiid })
/**
 * The states come out of the page's order, and the 4 is one that it doesn't list. All five share
 * type 1, the default above.
 */
const devices = [device('Pump', 3), device('Lamp', 1), device('Heater', 2), device('Strip', 1), device('Ghost', 4)]
const send = vi.spyOn(ThirdPartyDeviceApi, 'createRemoteToServer').mockResolvedValue({ error: 0 })
vi.spyOn(homepage, 'homepage').mockResolvedValue()
const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
// Clears the recorded calls but keeps the mocked results, which are set only once above.
afterEach(() => {
  cleanup()
  vi.clearAllMocks()
})

/**
 * Just the part of the header options that leads to the button's handler.
 */
interface Options {
  headerRight?(): { props: { children?: { props: { onRightComponentPress(): Promise<void> } } } }
}
/** Opens the page that adds a partner's devices. `save` presses its button. */
async function openPartnerDevices(type: 'midea' | 'yeelight', data: object, hasFailed = false) {
  const read = vi.spyOn(ThirdPartyHttp, 'thirdpartyDevices').mockResolvedValue({ error: 0, data } as never)
  // Only the first read fails; the retry gets the data.
  if (hasFailed) read.mockRejectedValueOnce({ error: ERROR_CODE_APP_MAP.ERROR_CODE_APP_TIMEOUT })
  let save: (() => Promise<void>) | undefined
  const navigation = {
    setOptions({ headerRight }: Options) {
      // Each call brings a newer handler; options without a button keep the last one.
      save = headerRight?.().props.children?.props.onRightComponentPress ?? save
    },
    addListener: () => () => undefined,
    // In front throughout, so failures are shown and a success closes the pages.
    isFocused: () => true,
    getState: () => ({ index: 1, routes: [{ name: 'AddDeviceScreen' }] }),
    popTo: vi.fn(),
    popToTop: vi.fn(),
    goBack: vi.fn(),
  }
  const insets = { top: 0, bottom: 0, left: 0, right: 0 }
  const route = { key: 'k', params: { type } }
  const page = () => (
    <SafeAreaInsetsContext value={insets}>
      <ThirdPartySyncDevicesScreen navigation={navigation as never} route={route as never} />
    </SafeAreaInsetsContext>
  )
  const { rerender } = render(page())
  if (hasFailed) fireEvent.click(await screen.findByRole('button', { name: I18n.t('RETRY') }))
  await screen.findByText('Lamp')
  // the header's button knows the list only after its effects
  rerender(page())
  // Looks up `save` at the time of the call, since later renders replace it.
  return { navigation, save: () => save!() }
}
/**
 * Matches come in document order, so this is also the order of the list. Ghost is in the pattern
 * so that it would be noticed if it were listed.
 */
const listNames = () => screen.getAllByText(/^(Pump|Lamp|Heater|Strip|Ghost)$/).map(({ textContent }) => textContent)
const listTicks = () => screen.getAllByRole('checkbox').map((box) => box.getAttribute('aria-checked'))

test('what can be added comes first, and all of it goes to the home on screen or nowhere; a list that failed can be asked for again', async () => {
  const homes = ['neighbour’s', 'cabin'].map((id, index) => ({ id, name: id, familyType: 2 - index }))
  Object.assign(homeStore, { homeList: homes, currentHome: homes[1] })
  const open = vi.spyOn(HomeHttp, 'httpSwitchHome').mockResolvedValue({ error: 0 } as never)
  const tell = vi.spyOn(HttpErrorCodes, 'interceptorWithV2').mockReturnValue(undefined as never)
  // The null checks that entries which aren't records are skipped.
  const { navigation, save } = await openPartnerDevices('midea', { devices: [null, ...devices] }, true)
  expect(listNames()).toEqual(['Lamp', 'Strip', 'Heater', 'Pump'])
  expect(screen.queryByRole('checkbox')).toBeNull()
  // Lets the first save fail at opening the home.
  open.mockResolvedValueOnce({ error: 500 } as never)
  await act(save)
  // Nothing was sent. The two reports are the failed first read and this save.
  expect([send.mock.calls, tell.mock.calls.length]).toEqual([[], 2])
  // Forgets the refused attempt, so the count below covers the second save alone.
  open.mockClear()
  await save()
  expect(open).toHaveBeenCalledExactlyOnceWith({ id: 'cabin' })
  expect(open).toHaveBeenCalledBefore(send)
  // Lamp and Strip, the two with state 1.
  expect(send.mock.lastCall).toEqual([{ type: 14, partnerDevice: [devices[1], devices[3]] }])
  expect(navigation.popToTop).toHaveBeenCalledOnce()
})

test('what another phone has added meanwhile isn’t added again', async () => {
  const { navigation, save } = await openPartnerDevices('midea', { devices })
  const now = devices.map((one) => (one.name === 'Lamp' ? { ...one, UIState: 2 } : one))
  // Set after the page has loaded: the screen still offers Lamp, while the read inside `save`
  // finds it added.
  vi.spyOn(ThirdPartyHttp, 'thirdpartyDevices').mockResolvedValue({ error: 0, data: { devices: now } } as never)
  await save()
  expect(send.mock.lastCall).toEqual([{ type: 14, partnerDevice: [devices[3]] }])
  // The count is of what was sent, not of the two devices that the screen offered.
  expect(toast).toHaveBeenCalledExactlyOnceWith('Added: 1')
  expect(navigation.popToTop).toHaveBeenCalledOnce()
})

test('with one partner the user can leave out devices, all of a type together', async () => {
  const { navigation, save } = await openPartnerDevices('yeelight', [...devices, device('Bulb', 1, 2)])
  fireEvent.click(screen.getAllByRole('checkbox')[0]!)
  // The boxes are Lamp, Strip and Bulb. Lamp and Strip share type 1, so one press clears both,
  // while Bulb has type 2 and keeps its tick.
  expect(listTicks()).toEqual(['false', 'false', 'true'])
  fireEvent.click(screen.getAllByRole('checkbox')[2]!)
  await save()
  // With both types left out, the button leaves without a request.
  expect(send).not.toHaveBeenCalled()
  expect(navigation.popTo).toHaveBeenCalledOnce()
})

test('after a lost answer the list and the home show what has been added, before the user presses again', async () => {
  const { navigation, save } = await openPartnerDevices('midea', { devices })
  const tell = vi.spyOn(HttpErrorCodes, 'interceptorWithV2').mockReturnValue(undefined as never)
  const reload = vi.spyOn(homepage, 'reloadHome').mockReturnValue()
  send.mockRejectedValueOnce({ error: ERROR_CODE_APP_MAP.ERROR_CODE_APP_TIMEOUT })
  const now = devices.map((one) => ({ ...one, UIState: 2 }))
  // The first answer is for the read inside `save`, so there is still something to send; the reads
  // after it find all devices added.
  vi.spyOn(ThirdPartyHttp, 'thirdpartyDevices')
    .mockResolvedValueOnce({ error: 0, data: { devices } } as never)
    .mockResolvedValue({ error: 0, data: { devices: now } } as never)
  await act(save)
  const calls = [tell, reload, navigation.popToTop].map(({ mock }) => mock.calls.length)
  // One report, one reload of the home, and the page stays open.
  expect(calls).toEqual([1, 1, 0])
  // `save` doesn't wait for the refresh, so the list is polled. Ghost has state 2 now as well,
  // which makes five.
  await vi.waitFor(() => expect(screen.getAllByText(I18n.t('ADDED'))).toHaveLength(5))
})
