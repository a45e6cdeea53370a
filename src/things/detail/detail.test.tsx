/*
 * Checks a device's page from outside: which offline hints are chosen, what the header and the
 * cover do, how a lost connection is told, and where the timer buttons lead. Devices come from one
 * helper that bends a plain switch into the case at hand, and pages are rendered through openPage
 * with a fake navigation. Some tests write to the app's shared stores, so these are put back after
 * each test.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { afterEach, expect, it, test, vi } from 'vitest'
import { ConnectionMonitor } from '../../connectivity/socket/ConnectionMonitor'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { aSwitch } from '../kits/aSwitch'
import { DeviceHelper } from '../model/DeviceHelper'
import { ThingsStore } from '../model/ThingsStore'
import { PROTOCOL } from '../protocol/PROTOCOL'
import { ActionBarDataCreator } from './ActionBarDataCreator'
import { DetailPage } from './DetailPage'
import { detailScreen } from './detailScreen'
import { getMaskDescs } from './maskDescs'
import { openPage } from './openPage'
import { WhileOn } from './WhileOn'

// The connection and the list of devices are module-wide, so a value left behind would leak into
// the next test. The spies on DeviceHelper and ToastUtil have to be undone for the same reason.
afterEach(() => {
  vi.restoreAllMocks()
  runInAction(() => {
    ConnectionMonitor.connection = 'up'
    ThingsStore.thingsList = []
  })
})

/**
 * Builds an online switch with changes on three levels: the thing itself, its template's device,
 * and the screen props. The template is copied on the way, so overrides don't write into the one
 * that aSwitch supplied. The detail template is replaced by one that has nothing but the given
 * screen props.
 */
const aDevice = (fields = {}, device = {}, screenProps = {}) => {
  const { thing } = aSwitch(PROTOCOL, 1)
  const template = { ...thing.template, device: { ...thing.template.device, ...device } }
  return Object.assign(thing, { online: true, ...fields, template: { ...template, detailTemplate: { screenProps } } })
}

// The count and the first line together tell the lists apart. Home Assistant gets 5 lines, the two
// default ones and three of its own. In the last row an empty list from the type counts as no
// answer, so the Wi-Fi hints follow: two default lines and one more, 3 in all.
test.each([
  ['gsm', ['gsm'], {}, 3, /power/],
  ['main-home-assistant', ['main-home-assistant'], {}, 2, /add-on/],
  ['home-assistant', ['home-assistant'], {}, 5, /power/],
  ['an unknown kind', ['smoke signals'], {}, 0, undefined],
  ['a type with lines of its own', ['wifi'], { getCustomMaskDescs: () => ['Shake it'] }, 1, /Shake it/],
  ['a type without any', ['wifi'], { getCustomMaskDescs: () => [] }, 3, /power/],
])('hints for an offline device: %s', (_, wave, screenProps, count, first) => {
  const lines = getMaskDescs(aDevice({}, { wave }, screenProps))
  expect(lines).toHaveLength(count)
  if (first) expect(lines[0]).toMatch(first)
})

// Only a hub with online set proves that the router works. A hub with just mdns set, or one whose
// id doesn't match the parentid, leads to the default Zigbee hints instead.
test.each([
  ['the cloud reaches, the device alone is to blame', { online: true }, [/battery/, /closer to its hub/]],
  ['only the phone reaches, the router may be to blame', { online: false, mdns: true }, [/power/, /router/]],
  ['the phone doesn’t know, the router may be to blame', { deviceid: 'another' }, [/power/, /router/]],
])('if a Zigbee device is offline behind a hub that %s', (_, fields, hints) => {
  const hub = aDevice({ deviceid: 'hub', ...fields })
  runInAction(() => (ThingsStore.thingsList = [hub]))
  const lines = getMaskDescs(aDevice({ online: false, parentid: 'hub' }, { wave: ['zigbee'] }))
  expect(lines).toEqual(hints.map((hint) => expect.stringMatching(hint)))
})

const Page = detailScreen(() => (
  <DetailPage isOn>
    <p>Body</p>
  </DetailPage>
))

it('has a header with the device’s name, and uses the back action of its params', () => {
  const onLeftComponentPress = vi.fn()
  const { navigation, change } = openPage(Page, aDevice(), { navOptions: { onLeftComponentPress } })
  expect(screen.getByRole('heading')).toHaveProperty('textContent', 'Switch')
  fireEvent.click(screen.getByRole('button', { name: 'Back' }))
  expect([onLeftComponentPress.mock.calls.length, navigation.goBack.mock.calls.length]).toEqual([1, 0])
  // The function draws with only the params it is given, on top of the thing and its screen props,
  // so the navOptions from the opening are gone here. Passing an undefined thing overrides the
  // device, and the screen then renders nothing.
  change({ isHiddenHeader: true })
  expect(screen.queryByRole('heading')).toBeNull()
  change({ thing: undefined as never })
  expect(screen.queryByText('Body')).toBeNull()
})

it('covers the controls while the device can’t be reached', () => {
  openPage(Page, aDevice({ online: false }))
  expect(screen.getByText('This device is offline')).toBeTruthy()
  // The body stays in the document under the cover, so its text is still found. What matters is an
  // inert ancestor, which keeps focus and presses away.
  expect(screen.getByText('Body').closest('[inert]')).not.toBeNull()
})
it('keeps the keyboard out of controls that work only while the device is on', () => {
  const renderControls = (isOn: boolean) => (
    <WhileOn isOn={isOn}>
      <p>Brightness</p>
    </WhileOn>
  )
  const { rerender } = render(renderControls(false))
  const isInert = () => screen.getByText('Brightness').closest('[inert]') !== null
  expect(isInert()).toBe(true)
  rerender(renderControls(true))
  expect(isInert()).toBe(false)
})
test.each([
  ['a group', { groupThing: true, deviceList: [] }, {}],
  ['a device on the same network', { mdns: true }, {}],
  ['a type that wants no mask', {}, { hiddenDeviceMask: () => true }],
])('%s is not covered', (_, fields, screenProps) => {
  openPage(Page, aDevice({ online: false, ...fields }, {}, screenProps))
  expect(screen.queryByText('This device is offline')).toBeNull()
})

// The notice joins reason and age with a dot, so the first pattern demands something after it,
// while the second allows the reason alone.
test.each([
  ['how old the state of a device is', {}, /^Connection lost · ./],
  ['only this for a device that the phone still reaches', { mdns: true }, /^Connection lost$/],
])('says when the connection to the cloud is lost for long, and %s', (_, fields, text) => {
  const device = aDevice({ extra: {}, ...fields })
  runInAction(() => (ThingsStore.thingsList = [device]))
  openPage(Page, device)
  expect(screen.queryByRole('alert')).toBeNull()
  // The page is already open, so this also proves that it observes the connection; act lets React
  // finish drawing before the alert is looked up.
  act(() => runInAction(() => (ConnectionMonitor.connection = 'lost')))
  expect(screen.getByRole('alert').textContent).toMatch(text)
})

it('opens the timers of a hub’s device without a title, and not while the hub updates its firmware', () => {
  const device = aDevice()
  const navigation = { navigate: vi.fn() } as any
  // Clearing the mock first ties the returned call to this press; undefined means that the entry
  // didn't navigate.
  const press = (entry: { onPress(): void }) => {
    navigation.navigate.mockClear()
    entry.onPress()
    return navigation.navigate.mock.lastCall
  }
  const createScheduleEntry = () => ActionBarDataCreator.createTimingData(navigation, device, 2, 'NewTimerListScreen')
  expect(press(createScheduleEntry())).toEqual(['NewTimerListScreen', { thing: device, title: 'Schedule' }])

  vi.spyOn(DeviceHelper, '_isSubZigbeeDevice').mockReturnValue(true)
  vi.spyOn(DeviceHelper, '_getParentDevice').mockReturnValue(aDevice())
  const updating = vi.spyOn(DeviceHelper, '_zigbeeDeviceInOTA').mockReturnValue(false)
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue(undefined as never)
  expect(press(createScheduleEntry())).toEqual(['NewTimerListScreen', { thing: device }])
  updating.mockReturnValue(true)
  expect([press(createScheduleEntry()), press(ActionBarDataCreator.createDelayDataSize(navigation, device))]).toEqual([
    undefined,
    undefined,
  ])
  // One toast for each of the two refused presses. The hub still counts as updating below, yet the
  // circle entry opens its screen.
  expect(toast).toHaveBeenCalledTimes(2)
  expect(press(ActionBarDataCreator.createCircleData(navigation, device))).toMatchObject([
    'DurationDeviceTimerScreen',
    {},
  ])
})
