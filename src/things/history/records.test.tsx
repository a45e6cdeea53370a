/*
 * Checks the words shown for a history's records: what caused them, what the device did, and which
 * records are left out. `createRecord` packs params into JSON text, so the functions under test
 * have to parse them as they do for a record from the cloud. The request '{' is broken JSON, for
 * which a fallback is expected in place of an error. The tests that swap the home or fake the
 * direction of writing put back what they changed.
 */
import { runInAction } from 'mobx'
import { expect, onTestFinished, test, vi } from 'vitest'
import { I18n } from '../../core/texts/I18n'
import { aHome } from '../kits/aHome'
import { aSwitch } from '../kits/aSwitch'
import { HBKN_M8_PROTOCOL } from '../kits/relay/HBKN_M8_PROTOCOL'
import { homeStore } from '../model/HomeStore'
import { getMideaAirConditionActionStr as sayClimate } from './airConditionerRecords'
import {
  DualM8ActionFilter,
  doorMagneticActionFilter,
  getAlertActionStrWithFallback,
  getBleRemoteDeviceActionStr,
  getCurtainActionStr,
  getDoorMagneticActionStr,
  getDoorSensorActionStr,
  getDualM8ActionStr,
  getRollingDoorActionStr,
  getWifiMotionActionStr,
} from './deviceRecords'
import { getDescription } from './sensorRecords'
import { getMultiChannelActionStr2, getSingleChannelActionStr2 } from './switchRecords'
import { getDescFromDevice, getTriggerStr, getTriggerStrForAlarmHistory } from './triggers'

/** A history’s record of a command or report with these params. */
const createRecord = (params: object, more: object = {}) => ({ request: JSON.stringify({ params }), ...more })

// A number listed in `causes` wins over `userAgent`, as 3003 does here. 10 isn't listed, so that
// row falls back to the account, which is masked because it belongs to no member of the home.
test.each([
  [{ triggerType: 3003, userAgent: 'app', opsAccount: 'alex@orvane.test' }, 'By an automation at a set time'],
  [{ triggerType: 10, userAgent: 'app', opsAccount: 'alexander@orvane.test' }, 'ale****er@orvane.test'],
  [{ userAgent: 'app' }, 'APP'],
  [{ userAgent: 'pc_orvane', opsAccount: '' }, 'Orvane Web'],
  [{ userAgent: 'server' }, 'By a scene'],
  [{ triggerType: 1006 }, 'Google Home'],
  [{ userAgent: 'fridge' }, ''],
])('%j was caused by "%s"', (record, source) => {
  expect(getTriggerStr(record)).toBe(source)
  vi.spyOn(I18n, 'isRTL').mockReturnValue(true)
  // Registered before the last check, so the faked direction is undone even if that check fails.
  onTestFinished(() => void vi.restoreAllMocks())
  expect(Boolean(getTriggerStr(record))).toBe(Boolean(source)) // marks of direction alone would take a line
})

test('a device’s record may name a person, such as the owner of a fingerprint; an alarm’s record has the whole account', () => {
  const hook = { customDeviceTriggerStr: ({ params }: any) => params.by }
  expect(getTriggerStr({ userAgent: 'device', ...createRecord({ by: 'Fingerprint 3' }) }, hook)).toBe('Fingerprint 3')
  // Parsing fails before the hook is called, and `orNothing` turns the error into an empty text.
  expect(getTriggerStr({ userAgent: 'device', request: '{' }, hook)).toBe('')
  expect([0, 3, 4].map(getDescFromDevice)).toEqual(['By the app', 'By a one-time password', ''])
  const byStranger = { userAgent: 'app', opsAccount: 'alexander@orvane.test' }
  expect(getTriggerStrForAlarmHistory(byStranger)).toBe('alexander@orvane.test')
  expect(getTriggerStrForAlarmHistory({ userAgent: 'device', request: '{' }, hook)).toBe('Unknown')
})

test('members of the home are named as in the home', () => {
  const { currentHome } = homeStore
  const members = [{ email: 'leo@orvane.test', comment: 'Leo' }]
  // `nameMember` reads `homeStore.currentHome` at each call, so a copy with other members is
  // enough, and the original object stays unchanged for putting back.
  runInAction(() => (homeStore.currentHome = { ...currentHome, members }))
  expect(getTriggerStr({ userAgent: 'app', opsAccount: 'leo@orvane.test' })).toBe('Leo')
  runInAction(() => (homeStore.currentHome = currentHome))
})

// A `small_temperature` of 5 means tenths and 0.3 is a fraction already: 26 becomes 26.5 or 26.3.
// `setclose` says how far a curtain is closed, so 30 reads as 70% open. A climate record with one
// setting gets a full sentence, one with several gets short forms joined by semicolons. An unknown
// mode empties the whole text, even beside `power: 'on'`.
test.each([
  [getDoorMagneticActionStr, { type: '5' }, 'Pressed twice'],
  [getDoorSensorActionStr, { type: 6 }, 'Removed from the door'],
  [getDoorSensorActionStr, { defense: 1 }, 'Armed'],
  [getDoorSensorActionStr, { type: 9, defense: 1 }, ''],
  [getWifiMotionActionStr, { motion: 1, light: 0 }, 'Movement. It’s dark.'],
  [getWifiMotionActionStr, { light: 1 }, 'It’s light.'],
  [getWifiMotionActionStr, { motion: '1' }, ''],
  [getRollingDoorActionStr, { op: '3' }, 'Closed'],
  [getRollingDoorActionStr, { per: 40 }, '40% open'],
  [getRollingDoorActionStr, { per: null, dtype: 6 }, 'Tilt inwards'],
  [getBleRemoteDeviceActionStr, { action: '停' }, 'Stopped'],
  [getBleRemoteDeviceActionStr, { switch: 'on' }, 'Opened'],
  [getCurtainActionStr, { switch: 'pause' }, 'Stopped'],
  [getCurtainActionStr, { setclose: 0 }, 'Fully open'],
  [getCurtainActionStr, { setclose: 30 }, '70% open'],
  [getDualM8ActionStr, { motorTurn: 7 }, 'data error'],
  [getAlertActionStrWithFallback, { alert: '1' }, 'Someone came by'],
  [sayClimate, { temperature: 26, small_temperature: 5 }, 'Temperature set to 26.5 ℃'],
  [sayClimate, { temperature: 26, small_temperature: 0.3, power: 'on' }, 'On; 26.3 ℃'],
  [sayClimate, { power: 'on', mode: 'cool' }, 'On; Mode: cool'],
  [sayClimate, { wind_speed: 102 }, 'Fan speed set to automatic'],
  [sayClimate, { wind_speed: 60, wind_swing_ud: 'off' }, 'Fan 60%; Up and down: off'],
  [sayClimate, { small_temperature: 5 }, ''],
  [sayClimate, { temperature: null }, ''],
  [sayClimate, { power: 'on', mode: 'party' }, ''],
  [sayClimate, {}, ''],
])('%o describes %j as "%s"', (say, params, words) => {
  expect(say(createRecord(params))).toBe(words)
  expect(say({ request: '{' })).toBe('')
})

test('channels with a key each are listed in their order', () => {
  const say = (params: object, size = 4) => getMultiChannelActionStr2(createRecord(params), size)
  // Sorted by the number in the key, not by the order of the params; outlets count from 0, names
  // from 1.
  expect(say({ switch_01: false, switch_00: true })).toBe('Channel 1 on, Channel 2 off')
  // Only as many states as the device has channels make "All off"; with a size of 4, these two
  // would be named.
  expect(say({ switch_01: false, switch_00: false }, 2)).toBe('All off')
  expect(say({ fan: true })).toBe('')
  // With `opsSwitchs` no request is needed. The outlet is text here and has to become a number
  // first, as '1' + 1 would name channel 11.
  expect(getMultiChannelActionStr2({ opsSwitchs: [{ switch: 'on', outlet: '1' }] }, 4)).toBe('Channel 2 on')
  expect(getSingleChannelActionStr2({ opsSwitchs: [{ switch: true, outlet: 0 }] })).toBe('On')
})

test('leaves out records that aren’t about an operation', () => {
  const press = createRecord({ type: 5 })
  expect(doorMagneticActionFilter(press, { firewareName: 'FZN-HDK-JN', productModel: 'HE9-Wi-Fi' } as any)).toBe(false)
  expect(doorMagneticActionFilter(press, { firewareName: 'FZN-HDK-JN', productModel: 'other' } as any)).toBe(true)
  const relay = (workMode: number) => aSwitch(HBKN_M8_PROTOCOL, 2, { workMode }).thing
  const move = createRecord({ motorTurn: 1 })
  expect([1, 2].map((mode) => DualM8ActionFilter(move, relay(mode)))).toEqual([false, true])
  // A record that also sets `workMode` is left out, even though the relay is in the mode whose
  // moves are kept.
  expect(DualM8ActionFilter(createRecord({ motorTurn: 1, workMode: 2 }), relay(2))).toBe(false)
})

test('describes what a sensor has noticed, and which button of a remote was pressed', () => {
  const { things } = aHome([], { uiid: 1 })
  expect(getDescription(things[0]!, { params: { water: 1, battery: 40 } })).toBe('Water leak')
  expect(getDescription(null, { params: { lock: '0' } })).toBe('Closed')
  // The button isn't named in spite of the `outlet`, as this thing doesn't have several channels.
  expect(getDescription(things[0]!, { params: { key: 2, outlet: 0 } })).toBe('Held')
})
