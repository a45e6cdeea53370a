/*
 * Opens the pages of switches in a test home and reads them as a user would, by role, name and
 * text. aHome gives the things and the list of sent commands, and openPage draws a screen for one
 * thing and returns its navigation. State changes by a press or by updating the thing inside act,
 * so that React has drawn the result before it is checked. Where a test uses knowRoutes, it calls
 * it before opening the page.
 */
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import { knowRoutes, openPage } from '../../things/detail/openPage'
import { PROTOCOL } from '../../things/protocol/PROTOCOL'
import { fresh } from '../../things/templates/creators'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { aHome } from '../../things/kits/aHome'
import templates from './templates'
import { AdvertisingSwitchScreen } from './advertising/pages'
import Meter from './ammeter/page'
import { MultipleChannelScreen, SingleChannelScreen } from './common/pages'
import Consumption from './consumption/PowerStatisticsAndHundredHistoryScreen'
import Plug from './matterPlug/page'
import { AmmeterScreen, HubMeteringSwitchScreen } from './metering/pages'
import { RadarSwitchScreen } from './radar/pages'
import Relay from './relay/page'

/** Whether each switch is on: first the picture, if it can be pressed, then the channels. */
const getSwitches = () => screen.queryAllByRole('switch').map((one) => one.getAttribute('aria-checked') === 'true')
/** The text of the bar with the page’s further actions, such as “All on” and “Schedule”. */
const getBar = () => screen.queryByRole('toolbar')?.textContent
/**
 * The async act lets promises started by the press settle before the test goes on. getByRole
 * throws if nothing has this role and name, so a press also proves that the control is there.
 */
const press = (name: string, role = 'button') => act(async () => void fireEvent.click(screen.getByRole(role, { name })))
/** The `switches` of a device whose channels are “on” or “off”, in this order. */
const channels = (...words: string[]) => words.map((word, outlet) => ({ outlet, switch: word }))

it('a page switches one channel, or all with one press', async () => {
  // The names stand in the order of the outlets, which count from 0, so “Fan” is outlet 1.
  const { things, sent } = aHome(templates, { uiid: 4, tags: { qx_channel_name: ['Lamp', 'Fan', 'Shelf', 'Door'] } })
  openPage(MultipleChannelScreen, things[0])
  await press('Fan', 'switch')
  // Only the pressed channel is sent. The picture comes first and is already on when one channel
  // is.
  expect([sent, getSwitches()]).toEqual([
    [{ switches: [{ outlet: 1, switch: 'on' }] }],
    [true, false, true, false, false],
  ])
  // “Fan” is on already and stays on: the press sets all channels instead of flipping each.
  await press('All on')
  expect(getSwitches()).toEqual([true, true, true, true, true])
})

// Outlets 0 and 1 are locked against each other, so turning on the second turns off the first.
// Only two switches are found, as the picture can't be pressed here.
it('locked channels are never on together, and there is no “All on”', async () => {
  const params = { switches: channels('on', 'off'), lock: 0, locks: [{ enabled: true, outlets: [0, 1] }] }
  const { things } = aHome(templates, { uiid: 7, params })
  openPage(MultipleChannelScreen, things[0])
  await press('Channel 2', 'switch')
  expect([getSwitches(), getBar()]).toEqual([[false, true], undefined])
})

it('the bar shows the number of active timers and opens their list', async () => {
  knowRoutes('TimerListScreen', 'DurationDeviceTimerScreen')
  // The one enabled timer behind the 1 in the button's name, “Schedule, 1”.
  const timer = {
    mId: 'a',
    enabled: 1,
    type: 'repeat',
    tessaly_timer_type: 'repeat',
    at: '0 7 * * 1',
    do: { switch: 'on' },
  }
  const { things } = aHome(templates, { uiid: 1, params: { switch: 'off', timers: [timer] } })
  const { navigation } = openPage(SingleChannelScreen, things[0])
  await press('Schedule, 1')
  expect(navigation.navigate.mock.lastCall).toMatchObject(['TimerListScreen', { title: 'Schedule' }])
})

// The device has two channels, so three switches mean that the picture can be pressed as well.
// With hideAllOnOff the bar stays but loses “All on”, and the count falls back to two.
it('a switch with locked keys has no bar, and its picture switches all channels only while the bar does', () => {
  knowRoutes('TimerListScreen')
  const { things } = aHome(templates, { uiid: 7, params: { lock: 1 } })
  openPage(MultipleChannelScreen, things[0])
  expect([getBar(), getSwitches().length]).toEqual([undefined, 2])
  act(() => things[0]!.updateParams({ lock: 0 }))
  expect([getBar(), getSwitches().length]).toEqual([expect.stringContaining('All on'), 3])
  act(() => void (things[0]!.hideAllOnOff = true))
  expect([getBar(), getSwitches().length]).toEqual([expect.not.stringContaining('All on'), 2])
})

// Mode 2 shows the motor's buttons and no switches. Mode 1, set while the page is open, shows the
// picture and both channels.
it('the page of a relay fits its work mode', () => {
  const { things } = aHome(templates, { uiid: 126, params: { workMode: 2, switches: channels('on', 'off') } })
  openPage(Relay, things[0])
  expect([getSwitches(), screen.queryByText('Stop')]).toEqual([[], expect.anything()])
  act(() => things[0]!.updateParams({ workMode: 1 }))
  expect([getSwitches(), screen.queryByText('Stop')]).toEqual([[true, true, false], null])
})

it('the page offers automatic updates once, if the device has reported that they are off', async () => {
  knowRoutes('AutoUpdateOtaScreen')
  const dialog = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue(undefined as never)
  const open = async (params: object, owner = {}) => {
    const { things } = aHome(templates, { uiid: 138, params, ...owner })
    const { navigation } = openPage(AdvertisingSwitchScreen, things[0])
    // Waits for a storage read of its own inside act, which gives work started by the page time to
    // run before the dialog is checked.
    await act(() => vi.waitFor(() => DataStorageUtils.get('')))
    return navigation
  }
  const asked = { autoUpgrade: { enable: false, range: ['02:00', '04:00'] } }
  // Nothing is reported about updates here, which must not count as off.
  await open({})
  await open(asked, { sharedBy: {} }) // guests aren't asked
  expect(dialog).not.toHaveBeenCalled()
  const navigation = await open(asked)
  // The dialog is mocked and never drawn, so its confirm button is pressed by calling the
  // callback.
  dialog.mock.lastCall![0].confirmCallBack!()
  await vi.waitFor(() => expect(navigation.navigate).toHaveBeenCalledWith('AutoUpdateOtaScreen', expect.anything()))
  // The same report again: the count of 1 below covers all four visits.
  await open(asked)
  expect(dialog).toHaveBeenCalledTimes(1)
  dialog.mockRestore()
  // Removes what is stored for this device's dialog, so that it can't affect a later test.
  await DataStorageUtils.delete(`${StorageKeys.DYUYM6_AUTO_UPDATEDIALOG}device 0`)
})

it.each([
  ['its own page', 30000, Plug],
  ['what it has consumed', 5, Consumption],
])('a page says that it can’t read the state of the device: %s', (_, uiid, Page) => {
  const [plug] = aHome(templates, { uiid }).things
  // A bare PROTOCOL without params stands for a device whose state can't be read. It must be in
  // place before the page opens.
  plug!.protocol = fresh(PROTOCOL)({}, plug!)
  openPage(Page, plug)
  expect([getSwitches(), screen.queryByText('Can’t read the device’s state')]).toEqual([[], expect.anything()])
})

it('“Radar” stands after the timers', () => {
  knowRoutes('TimerListScreen', 'DurationDeviceTimerScreen', 'RadarModeSettingScreen')
  const { things } = aHome(templates, { uiid: 112, params: { switch: 'off' } })
  openPage(RadarSwitchScreen, things[0])
  // textContent joins the entries without spaces, so this one string checks both which entries
  // there are and their order.
  expect(getBar()).toBe('ScheduleCountdownCycleRadar')
})

// The patterns are anchored at both ends, so an extra entry fails too. With several channels “All
// on or off” stands where the single switch has “Cycle”.
it.each([
  [7020, { switch: true }, 1, /^EnergyScheduleCountdownCycle$/],
  [7022, { switch_00: true, switch_01: false, switch_02: false }, 3, /^EnergyScheduleCountdownAll on or off$/],
])('a metering switch behind a hub has all entries for its type, %i', async (uiid, params, count, bar) => {
  knowRoutes('TimerListScreen', 'DurationDeviceTimerScreen')
  const toast = vi.spyOn(ToastUtil, 'showToast')
  const { things, sent } = aHome(templates, { uiid, params })
  openPage(HubMeteringSwitchScreen, things[0])
  expect([getSwitches().length, getBar()]).toEqual([count, expect.stringMatching(bar)])
  // One of the three channels is on, so the press turns all of them off, in one command, and then
  // reports success.
  if (count > 1) {
    await press('All on or off')
    expect([sent.at(-1), toast.mock.lastCall]).toEqual([
      { switch_00: false, switch_01: false, switch_02: false },
      ['Done'],
    ])
  }
  toast.mockRestore()
})

// Readings are hundredths shown without decimals: 4120 gives 41 and 23000 gives 230. Comparing the
// whole list of sent commands proves that there was just one request.
it('the page of a relay as a meter asks once for live readings', () => {
  const { things, sent } = aHome(templates, { uiid: 126, params: { workMode: 3, actPow_00: 4120, voltage_01: 23000 } })
  openPage(Relay, things[0])
  expect([screen.queryByText('41'), screen.queryByText('230')]).toEqual([expect.anything(), expect.anything()])
  expect([sent, getBar()]).toEqual([[{ uiActive: 60 }], 'Energy'])
})

// sharedBy makes the user a guest even when it is an empty object.
it.each([
  ['its owner', {}, 'SearchRefresh'],
  ['a guest', { sharedBy: {} }, 'Refresh'],
])('what %s can open on the page of a meter with sub-devices', (_, owner, bar) => {
  openPage(Meter, aHome(templates, { uiid: 128, ...owner }).things[0])
  expect(getBar()).toBe(bar)
})

// The empty report replaces the earlier one instead of being merged with it, so overTemp is gone
// and the alert disappears.
it('the page says that a meter reports a fault', () => {
  const { things } = aHome(templates, { uiid: 130, params: { faultState: { overTemp: true } } })
  openPage(AmmeterScreen, things[0])
  expect(screen.getByRole('alert').textContent).toMatch('reports a fault')
  act(() => things[0]!.updateParams({ faultState: {} }))
  expect(screen.queryByRole('alert')).toBeNull()
})
