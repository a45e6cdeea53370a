/*
 * Tests the rows of a device's settings page, the deletion of devices, the poller for a
 * sub-device's signal and the entry of a lamp-bead count. Things are built from a few made-up
 * device types, and the calls that would reach a cloud or a device are replaced by spies. Rows are
 * checked as plain text, one section at a time, through `readRows`; deletions go through `remove`,
 * which confirms the replaced dialog itself. Toasts gather in `toasts`, emptied before each test,
 * so a test can compare the whole sequence of messages.
 */
import { act, render, screen } from '@testing-library/react'
import type { ComponentProps } from 'react'
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, it, test, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../connectivity/operator/RequestQueueOperator'
import { HttpErrorCodes } from '../../core/errors/HttpErrorCodes'
import type { ScreenNavigation } from '../../core/module'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { toPlainFigures } from '../../core/util/plainFigures'
import { knowRoutes, openPage } from '../../things/detail/openPage'
import { aHome, type Item } from '../../things/kits/aHome'
import { deviceType } from '../../things/kits/deviceType'
import { oneChannelItems } from '../../things/kits/lists'
import { homeStore, ownHome } from '../../things/model/HomeStore'
import type { Thing } from '../../things/model/Thing'
import { thingEvents } from '../../things/model/thingEvents'
import { ThingsStore } from '../../things/model/ThingsStore'
import { PROTOCOL } from '../../things/protocol/PROTOCOL'
import { SettingGroup } from '../../things/settings/SettingGroup'
import { UnknownPicture } from '../../things/templates/pictures'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { askToDeleteThing, mayDelete } from '../../things/settings/deleteThing'
import DeviceSettingScreen from './DeviceSettingScreen'
import { _onPressICNumber } from './lampBeads'
import items from './settings'
import { signalPoller } from './signalPoller'

/**
 * A protocol that can build the command for a lamp-bead count. The parameter stays a plain number,
 * so the test can compare the command with `{ icNumber: count }`.
 */
class Strip extends PROTOCOL {
  getICNumberParams = (icNumber: number) => ({ icNumber })
}
/**
 * `more` is spread last, so it can replace any of the defaults, such as the protocol or the
 * features.
 */
const makeType = (uiid: number, more: Partial<Parameters<typeof deviceType>[0]> = {}) =>
  deviceType({
    uiid,
    name: 'test',
    page: 'Uiid_Unsupport_DetailScreen',
    protocol: PROTOCOL,
    icon: UnknownPicture,
    list: oneChannelItems,
    ...more,
  })
/**
 * One type for each situation: 91001 has the features that the rows depend on, 91002 can set a
 * lamp-bead count, 91003 is a partner's camera, and 91004 forbids deletion. Tests refer to them by
 * uiid.
 */
const types = [
  makeType(91_001, { features: ['GUEST_MODE', 'LOCAL_CTL', 'PUSH_NOTIFY'] }),
  makeType(91_002, { protocol: Strip }),
  makeType(91_003, { more: { cameraType: 'meari_device' } }),
  makeType(91_004, { settings: { isSupportDelete: false } }),
]
const me = 'me'
/**
 * The thing belongs to the current user unless `item` brings its own `apikey`, because `item` is
 * spread after it. So `apikey: 'you'` makes a device of another member.
 */
const makeThing = (item: Item): Thing => aHome(types, { apikey: me, ...item }).things[0]!
const state = { index: 1 }
const navigation = { push: vi.fn(), popToTop: vi.fn(), getState: () => state } as unknown as ScreenNavigation

let toasts: string[]
// A new array for each test: `remove` waits until it isn't empty, and some tests compare it as a
// whole.
beforeEach(() => {
  toasts = []
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(String(text)))
  currentUserStore.apikey = me
  homeStore.currentHome = { id: 'home', name: 'Maple Street', familyType: ownHome, roomList: [] } as never
})
afterEach(() => void vi.restoreAllMocks())

type Section = ComponentProps<typeof SettingGroup>['section']
/**
 * Renders one section, reads its text and removes it again, so that several calls in one test
 * don't leave their rows in the page. The text has to be read before `unmount`, which empties the
 * container.
 */
const readRows = (thing: Thing, section: Section): string => {
  const { container, unmount } = render(<SettingGroup title="SETTING" {...{ items, section, thing, navigation }} />)
  const text = container.textContent!
  unmount()
  return text
}

test('only the owner of a device sees settings that can do harm', () => {
  knowRoutes(
    'RoomDevicePositionScreen',
    'AddDeviceShareAccessScreen',
    'GroupDeviceManageScreen',
    'PushNotificationScreen',
  )
  const params = { fwVersion: '1.0.0' }
  const own = makeThing({ uiid: 91_001, params, isSupportGroup: true })
  expect(readRows(own, 'basic')).toContain('Firmware')
  for (const row of ['Guest mode', 'Home and room', 'Share device', 'Create a group', 'Control over'])
    expect(readRows(own, 'shortCut')).toContain(row)
  // Still has the user's own `apikey`, but `sharedBy` marks it as lent by somebody else.
  const lent = makeThing({ uiid: 91_001, params, isSupportGroup: true, sharedBy: { apikey: 'you' } })
  expect(readRows(lent, 'basic')).not.toContain('Firmware')
  expect(readRows(lent, 'shortCut')).not.toMatch(/Share device|Make a group/)
  // Belongs to another member, without `sharedBy`: it is seen through the home, not through
  // sharing.
  const ofHome = makeThing({ uiid: 91_001, params, apikey: 'you' })
  expect(readRows(ofHome, 'shortCut')).not.toMatch(/Guest mode|Home and room/)
  // A borrower may remove a lent device, but a member may not delete a device that belongs to
  // another member.
  expect([own, lent, ofHome].map(mayDelete)).toEqual([true, true, false])
  for (const thing of [own, lent, ofHome]) expect(readRows(thing, 'device')).toContain('Notifications')
  // The type has PUSH_NOTIFY, yet `denyFeatures` on the single device takes it away.
  const withheld = makeThing({ uiid: 91_001, params, denyFeatures: ['PUSH_NOTIFY'] })
  expect(readRows(withheld, 'device')).not.toContain('Notifications')
})

test('“Delete device” is shown at once; the link to the manual appears below it later', async () => {
  // The function given to a Promise runs at once, so `answer` already resolves the request when
  // the page opens. Until the test calls it, the manual's request stays pending.
  let answer: (reply: object) => void = () => undefined
  vi.spyOn(ThingHttp, 'getUserManual').mockReturnValue(new Promise((done) => (answer = done as typeof answer)))
  openPage(DeviceSettingScreen, makeThing({ uiid: 91_001 }))
  // `getByRole` doesn't wait: the button must be there while the request is still unanswered.
  const button = screen.getByRole('button', { name: 'Delete device' })
  const userManual = { productManualUrl: 'https://a.test', defaultLang: 'en', availableLangs: ['en'] }
  answer({ error: 0, data: { thingList: [{ userManual }] } })
  const manual = await screen.findByText('User manual')
  // An exact match means that the manual comes after the button and that neither contains the
  // other, as nesting would set further bits.
  expect(button.compareDocumentPosition(manual)).toBe(Node.DOCUMENT_POSITION_FOLLOWING)
})

test('a Meari camera shows only its serial number', () => {
  const camera = makeThing({ uiid: 91_003, mac: 'd8:f1' })
  Object.assign(camera.protocol, { sn: 'sn-1' })
  // The text is the group's title, the label and the value joined without spaces. The `mac` given
  // above must not show up.
  expect(readRows(camera, 'info')).toBe('SettingsSerial numbersn-1')
})

test('a sub-device is asked for its signal at once and then every 50 s, until its page is left', () => {
  vi.useFakeTimers()
  const { deviceid } = makeThing({ uiid: 91_001 })
  const ask = vi.spyOn(OperatorUtils, 'handle').mockResolvedValue({ error: 0 })
  // The second start replaces the first timer. Each start asks at once, which makes two requests;
  // the remaining timer adds one at 50 s and one at 100 s, so four in all. Two running timers
  // would give six.
  signalPoller.setSubDeviceRssi(deviceid)
  signalPoller.setSubDeviceRssi(deviceid)
  vi.advanceTimersByTime(100_000)
  signalPoller.clearSubDeviceRssi()
  vi.advanceTimersByTime(100_000)
  // `restoreAllMocks` doesn't bring back the real clock, so it is done here, before the assertion:
  // a failure then can't leave later tests with a clock that stands still.
  vi.useRealTimers()
  expect(ask.mock.calls.map(([, params]) => params)).toEqual(
    Array.from({ length: 4 }, () => ({ subDevRssiSetting: { active: 60, duration: 5 } })),
  )
})

// Each row holds the entered text, the device's config and the count to be sent, where `undefined`
// means refused. Without a range in the config, 20 and 200 are just accepted, 19 and 201 are not.
// Leading zeros, a minus sign and Arabic digits are read as numbers; fractions and trailing
// letters are refused.
test.each([
  ['20', {}, 20],
  ['200', {}, 200],
  ['007', { icNumber: { min: 1, max: 9 } }, 7],
  ['١٠٠', {}, 100],
  ['19', {}, undefined],
  ['201', {}, undefined],
  ['-5', { icNumber: { min: -9, max: 9 } }, -5],
  ['1.5', { icNumber: { min: 1, max: 9 } }, undefined],
  ['12a', {}, undefined],
])('a light accepts 20 to 200 lamp beads, or the range in its config: %s', async (value, devConfig, count) => {
  // The device refuses the first request and accepts later ones, so a valid value has to be
  // confirmed twice.
  const send = vi
    .spyOn(RequestQueueOperator, 'request')
    .mockResolvedValueOnce({ error: 1 })
    .mockResolvedValue({ error: 0 })
  const onSaved = vi.fn()
  const page = { goBack: vi.fn(), isFocused: () => true }
  _onPressICNumber(navigation, makeThing({ uiid: 91_002, devConfig }), onSaved)
  // The page itself isn't rendered. Its confirm handler is taken from the options of the latest
  // `push`, as `navigation` is shared by the whole file.
  const { onRightComponentPress } = vi.mocked(navigation.push).mock.lastCall![1]!['navOptions' as never] as {
    onRightComponentPress(entered: object): Promise<void>
  }
  await onRightComponentPress({ value, navigation: page })
  expect([onSaved, page.goBack].map(({ mock }) => mock.calls.length)).toEqual([0, 0]) // refused, by us or by the device
  // A refused value must not reach the device at all, and the test ends here for it.
  if (count === undefined) return expect(send).not.toHaveBeenCalled()
  await onRightComponentPress({ value, navigation: page })
  expect(send.mock.lastCall?.[1]).toEqual({ icNumber: count })
  expect(onSaved).toHaveBeenCalledWith(toPlainFigures(value))
})

/** Deletes a device. Returns the question that the user was asked. */
async function remove(thing: Thing): Promise<string | undefined> {
  // The dialog is never drawn; its options are kept so that the confirm callback can be called by
  // hand.
  const dialog = vi.spyOn(DialogUtil, 'createWarnDialog').mockReturnValue({} as never)
  askToDeleteThing(thing, navigation)
  const options = dialog.mock.lastCall?.[0]
  await act(async () => {
    options?.confirmCallBack?.()
    // Any toast satisfies this, even one from an earlier call in the same test. Callers that
    // delete repeatedly therefore wait again for the toasts they expect.
    await vi.waitFor(() => expect(toasts.length).toBeGreaterThan(0))
  })
  return options?.title
}

it('a device disappears from the list only when the cloud has deleted it, whatever else fails', async () => {
  vi.spyOn(HttpErrorCodes, 'interceptorWithV2').mockReturnValue(undefined as never)
  const thing = makeThing({ uiid: 91_001, name: 'Kettle' })
  // The three attempts fail in different ways: the first request is rejected, the second is
  // answered with an error, and the third succeeds. After the first two the thing must still be in
  // the list.
  const request = vi.spyOn(ThingHttp, 'deleteDeviceEntity').mockRejectedValueOnce({ error: 4001 })
  expect(await remove(thing)).toBe('Delete “Kettle”?')
  request.mockResolvedValueOnce({ error: 500 })
  await remove(thing)
  await vi.waitFor(() => expect(toasts).toEqual(['No internet connection', 'Couldn’t delete it']))
  expect(ThingsStore.thingsList).toHaveLength(1)
  request.mockResolvedValue({ error: 0 })
  // A listener that throws must not stop the rest: the toast, the removal from the list and the
  // return to the top still have to happen.
  const stop = thingEvents.thingDeleted.listen(() => {
    throw new Error('a widget fails')
  })
  await remove(thing)
  await vi.waitFor(() => expect(toasts.at(-1)).toBe('Deleted'))
  // Otherwise the throwing listener would stay registered for the tests that follow.
  stop()
  expect(ThingsStore.thingsList).toEqual([])
  expect(navigation.popToTop).toHaveBeenCalled()
})

it('a partner’s cloud is asked only once to delete its camera', async () => {
  const camera = makeThing({ uiid: 91_003 })
  Object.assign(camera.protocol, { sn: 'sn-2' })
  // A second call would be rejected. Since the partner has already deleted the camera when our
  // cloud fails, a retry must skip the partner and repeat only our cloud's part.
  const leave = vi.fn().mockResolvedValueOnce(true).mockRejectedValue(new Error('no such camera'))
  NativeModules['RNMeariKit'] = { deleteMeariDevice: leave }
  vi.spyOn(ThingHttp, 'deleteDeviceEntity').mockResolvedValueOnce({ error: 500 }).mockResolvedValue({ error: 0 })
  await remove(camera)
  await remove(camera)
  await vi.waitFor(() => expect(toasts).toEqual(['Couldn’t delete it', 'Deleted']))
  expect(leave).toHaveBeenCalledTimes(1)
})

it('some sub-devices are deleted by their hub', () => {
  // The second thing's own type allows deletion; it is the type of its parent, 91004, that forbids
  // it.
  const [, behind] = aHome(
    types,
    { uiid: 91_004, apikey: me, deviceid: 'hub' },
    { uiid: 91_001, apikey: me, params: { parentid: 'hub' } },
  ).things as [Thing, Thing]
  expect(mayDelete(behind)).toBe(false)
})
