/*
 * Checks how partner links are made and ended, and how a partner app's request is refused, with
 * spies on the cloud calls and a fake navigation that records what it is asked. No sign-in page is
 * really opened: openSignInPage hands its onMessage callback to navigate as a param, so the tests
 * take it from the recorded call and speak through it as the page would.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, expect, test, vi } from 'vitest'
import { PLATFORM_TYPE, ThirdPartyHttp } from '../../../connectivity/partners/ThirdPartyHttp'
import { EventTrackUtil } from '../../../connectivity/statistics/EventTrackUtil'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { layers } from '../../../ui/overlays/layers'
import { Mic } from '../../../ui/icons'
import { ConsentPage } from './consent/ConsentPage'
import MideaLinkSuccessScreen from './MideaLinkSuccessScreen'
import { addThirdDevice, useLinking } from './linkAccount'
import { openSignInPage } from './signInPage'

const createNavigation = () => ({
  setOptions: vi.fn(),
  navigate: vi.fn(),
  goBack: vi.fn(),
  isFocused: () => true,
  addListener: () => () => undefined,
})
const findButton = (key: TextKey) => screen.queryByRole('button', { name: I18n.t(key) })
afterEach(() => {
  vi.restoreAllMocks()
  // Goes over a copy, so that closing a layer can't disturb the loop if it changes the collection.
  act(() => [...layers].forEach((layer) => layer.close({ atOnce: true })))
})

test('a camera partner’s link is ended by its own callback; one that only the partner can end has no “Unlink” button', () => {
  // Only watches the call; the count of 0 below shows that the cloud isn't asked when the partner
  // brings its own callback.
  const unlink = vi.spyOn(ThirdPartyHttp, 'thirdpartyUnlink')
  const navigation = createNavigation() as any
  const unBindEzvizAccount = vi.fn()
  const open = (params: object) =>
    render(
      <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
        <MideaLinkSuccessScreen navigation={navigation} route={{ key: '', name: '', params } as any} />
      </SafeAreaInsetsContext>,
    )
  const page = open({ type: 'ezviz', unBindEzvizAccount })
  fireEvent.click(findButton('UN_BIND')!)
  expect(unBindEzvizAccount.mock.calls).toEqual([[navigation, false]])
  fireEvent.click(findButton('BACK')!)
  expect([navigation.goBack.mock.calls.length, unlink.mock.calls.length]).toEqual([1, 0])
  page.unmount()
  open({ type: 'smartthings' })
  expect(findButton('UN_BIND')).toBeNull()
})

test.each([
  ['the first answer alone', ['{"code":"a","state":"s"}', '{"code":"b","state":"s"}'], { code: 'a', state: 's' }],
  [
    'nothing else that a page says',
    ['hello', '[1]', '{"size":1}', '{"code":"a","state":"s"}'],
    { code: 'a', state: 's' },
  ],
  ['no code for another question', ['{"code":"a","state":"other"}'], { error: 'state' }],
  ['no code without the question', ['{"code":"a"}'], { error: 'state' }],
])('from a partner’s sign-in page, the app accepts %s', (_, messages, answer) => {
  const navigation = createNavigation() as any
  const onAnswer = vi.fn()
  const close = vi.fn()
  // The `state=s` in this address is the question: a code is accepted if its message repeats that
  // value.
  openSignInPage(navigation, { uri: 'https://partner.test/page?state=s', title: '' }, onAnswer)
  // The params are the second argument of the first navigate call.
  const [[, { onMessage }]] = navigation.navigate.mock.calls
  for (const message of messages) onMessage(message, 'https://partner.test', close)
  // In the first row a second valid message follows the first, yet there is one answer and one
  // close. In the last two rows the wrong or absent state also ends the sign-in, with an error in
  // place of the code.
  expect(onAnswer.mock.calls).toEqual([[answer]])
  expect(close).toHaveBeenCalledOnce()
})

test('an account is linked even if the phone can’t store the name of its bridge', async () => {
  vi.spyOn(ThirdPartyHttp, 'getThirdpartyOauthUrl').mockResolvedValue({
    error: 0,
    data: { authUrl: 'https://partner.test/page?state=s' },
  } as never)
  vi.spyOn(ThirdPartyHttp, 'thirdpartyLink').mockResolvedValue({ error: 0, data: { bridgeId: '' } } as never)
  vi.spyOn(EventTrackUtil, 'submitEventTracking').mockReturnValue(undefined as never)
  // Makes storing the bridge's id fail. linkWithCode runs that step inside `attempt`, after the
  // cloud has accepted the link, so the account must still count as linked.
  vi.spyOn(DataStorageUtils, 'save').mockRejectedValue(new Error('full'))
  const navigation = createNavigation() as any
  const end = vi.fn()
  // Hue is the partner for which linkWithCode stores a bridge; with another one the failing save
  // wouldn't be reached.
  const { result } = renderHook(() => useLinking(PLATFORM_TYPE.HUE, navigation, end))
  // Must finish first: navigate is called once the address has arrived, and the next line reads
  // that call.
  await act(() => result.current.link())
  const [[, { onMessage }]] = navigation.navigate.mock.calls
  await act(async () => onMessage('{"code":"a","state":"s"}', '', vi.fn()))
  // Several asynchronous steps lie between the message and onEnd, so this waits for the result.
  await vi.waitFor(() => expect(end.mock.calls).toEqual([[true]]))
})

test('a partner’s devices can be added to the user’s own home only', () => {
  const navigation = createNavigation() as any
  // The two values stand for an own home and one where the user is a member; the pass for the
  // latter ends in a toast, which leaves one navigate call out of two.
  for (const familyType of [1, 2]) {
    homeStore.currentHome = { ...homeStore.currentHome, familyType }
    addThirdDevice(navigation, PLATFORM_TYPE.HUE)
  }
  expect(navigation.navigate).toHaveBeenCalledOnce()
})

test('closing the page without a press on “Allow” refuses the partner app’s request', async () => {
  const refuse = vi.fn()
  const navigation = createNavigation() as any
  const open = () =>
    render(
      <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
        <ConsentPage {...{ navigation, refuse }} mark={Mic} heading="" rights={[]} allow={async () => true} />
      </SafeAreaInsetsContext>,
    )
  // Opened and closed without a press, which has to refuse once.
  open().unmount()
  expect(refuse).toHaveBeenCalledOnce()
  const page = open()
  // The asynchronous act lets the promise from `allow` settle before the page is unmounted.
  await act(async () => void fireEvent.click(findButton('PIMRA_AUTHORIZED_ALLOW')!))
  page.unmount()
  // The 1 for refuse still comes from the first page: unmounting after a consent adds no refusal,
  // and the consent itself goes back once.
  expect([refuse.mock.calls.length, navigation.goBack.mock.calls.length]).toEqual([1, 1])
})
