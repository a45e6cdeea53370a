/*
 * Checks switches that receive advertisements, through state objects that `aSwitch` builds without
 * a server. Reports are imitated by `updateParams`, and the commands are compared as plain params,
 * so nothing is sent. The cases cover the choice between advertisement and ordinary command,
 * learned remotes, stored light scenes, the state after a power cut, sub-devices of a hub and the
 * scene action.
 */
import { afterEach, expect, it, test } from 'vitest'
import { AppEventEmitter } from '../../../core/events/AppEventEmitter'
import { aSwitch } from '../aSwitch'
import { BleAdvertisedSwitchOperation } from './BleAdvertisedSwitchOperation'
import { GATEWAY_SINGLE_SWITCH_PROTOCOL } from './GATEWAY_SINGLE_SWITCH_PROTOCOL'
import { advertisingEvents } from './remotes'
import { REMOTE_LEARNING_SWITCH_PROTOCOL, TRIGGER_MODE_SWITCH_PROTOCOL } from './TRIGGER_MODE_SWITCH_PROTOCOL'

const stops: (() => void)[] = []
// Emptying the list while reading it runs each function once, also after a failed expectation, so
// no listener reaches the next test.
afterEach(() => stops.splice(0).forEach((stop) => stop()))

it('sends an advertisement only while there is no other connection to the device', () => {
  const { thing, protocol } = aSwitch(TRIGGER_MODE_SWITCH_PROTOCOL, 2, { addr: '1A2B3C4D' })
  expect(protocol.advertising).toBe(true)
  expect(protocol.toggleIndex(1)).toMatchObject({ isProtocol: true, companyId: expect.any(Number) })
  // With `mdns` set the same call gives an ordinary command. No state has been reported for
  // channel 1, so toggling turns it on.
  thing.mdns = true
  expect(protocol.toggleIndex(1)).toEqual({ switches: [{ outlet: 1, switch: 'on' }] })
  thing.mdns = false
  // A group doesn't advertise, even though `mdns` is false again and the address is still there.
  Object.assign(thing, { groupThing: true })
  expect(protocol.advertising).toBe(false)
  Object.assign(thing, { groupThing: false })
  protocol.updateParams({ addr: '' })
  expect([protocol.advertising, protocol.addr]).toEqual([false, []])
})

it('reports the address of a learned remote once', () => {
  const held = [{ outlet: 0, addr: ['0A', '0C'] }]
  const { protocol } = aSwitch(REMOTE_LEARNING_SWITCH_PROTOCOL, 2, { remoteCtrlList: held })
  const learned: unknown[] = []
  // Listens only after the device exists, so the remotes it starts with can't be recorded here.
  const subscription = AppEventEmitter.addListener(advertisingEvents.addrLearned, (address) => learned.push(address))
  stops.push(() => subscription.remove())
  const report = (...remoteCtrlList: typeof held) => protocol.updateParams({ remoteCtrlList })
  // Only 0B is new here; the changed order of the other two must not count. The next report has
  // the same three in another order, and the one after that only removes some, so neither emits.
  report({ outlet: 0, addr: ['0C', '0A', '0B'] })
  report({ outlet: 0, addr: ['0A', '0B', '0C'] })
  report({ outlet: 0, addr: ['0A'] })
  // 0A is known on channel 0, so only 0D, on a channel without remotes so far, is emitted.
  report({ outlet: 0, addr: ['0A'] }, { outlet: 1, addr: ['0D'] })
  expect(learned).toEqual(['0B', '0D'])
})

test('each kind of switch reads its own settings, and keeps others unchanged', () => {
  const settings = { relaySeparation: 1, backlight: 'on', subDevMaxNum: 4 }
  // Each device gets its own copy of the settings, so that they don't share one params object.
  const { protocol: learning } = aSwitch(REMOTE_LEARNING_SWITCH_PROTOCOL, 1, { ...settings })
  const { protocol: wired } = aSwitch(TRIGGER_MODE_SWITCH_PROTOCOL, 1, { ...settings })
  // This class has no accessor for `relaySeparation`, yet the value stays readable in the raw
  // `params`.
  expect([learning.backlight, 'relaySeparation' in learning, learning.params['relaySeparation']]).toEqual([
    'on',
    false,
    1,
  ])
  expect([wired.backlight, wired.relaySeparation]).toEqual(['on', 1])
})

test('a scene bound again to a channel moves to the end', () => {
  const { protocol } = aSwitch(REMOTE_LEARNING_SWITCH_PROTOCOL, 2, {
    lightScenes_1: [{ index: '1' }, null, { index: 2 }],
  })
  // The stored index '1' is a text but matches the number 1, so the old entry goes and the new one
  // is appended. The unreadable null stays in its place, as the raw list is what gets written
  // back.
  expect(protocol.getLightScenes(1, { name: 'Film' }, 1)).toEqual({
    lightScenes_1: [null, { index: 2 }, { index: 1, name: 'Film' }],
  })
  expect(protocol.getChannelSourceData(0)).toEqual([])
})

test('the state after a power cut goes to four channels, with its delay only on demand', () => {
  const { protocol } = aSwitch(REMOTE_LEARNING_SWITCH_PROTOCOL, 1)
  const [first, ...others] = protocol.getStartConfigCommand('on', 0, 1, 500, true)['configure']
  expect(first).toEqual({ outlet: 0, startup: 'on', enableDelay: 1, width: 500 })
  // The device has one channel, but the command still names the other three.
  expect(others).toHaveLength(3)
  // Without the last argument the keys `enableDelay` and `width` are missing altogether, not 0.
  expect(protocol.getStartConfigCommand('stay')['configure'][0]).toEqual({ outlet: 0, startup: 'stay' })
})

test('a hub counts the channels of its sub-devices, also of those that have just joined', () => {
  const subDevices = [{ deviceid: 'a' }, { deviceid: 'b' }]
  const { protocol } = aSwitch(GATEWAY_SINGLE_SWITCH_PROTOCOL, 1, { subDevices, subDevMaxNum: 3 })
  expect([protocol.isSubDeviceExceed(), protocol.isSubDeviceExceedWithAdd()]).toEqual([false, false])
  // Adding the same id twice must leave one entry, and that entry on top of the two sub-devices is
  // enough to turn the result true.
  protocol.addValue('c', 1)
  protocol.addValue('c', 1)
  expect([protocol.tempSubDeviceIdArray.length, protocol.isSubDeviceExceedWithAdd()]).toEqual([1, true])
  protocol.clearTempArray()
  expect(protocol.isSubDeviceExceedWithAdd()).toBe(false)
})

test('in a scene the channels of an advertised switch count from 1', () => {
  const { thing: device } = aSwitch(TRIGGER_MODE_SWITCH_PROTOCOL, 2, { addr: '1A2B3C4D' })
  // The word 'on' is no channel, so the action starts at 0 and isn't valid yet.
  const operation = new BleAdvertisedSwitchOperation({ key: 'outlet', value: 'on', device })
  expect(operation.verify().error).not.toBe(0)
  // Channel 2 is the second name, 'Fan', at index 1, while the params for the server keep the 2.
  operation.value = 2
  expect([operation.verify().error, operation.getDesc(), operation.getServerParams()]).toEqual([
    0,
    'Fan',
    { outlet: 2 },
  ])
  expect(operation.getSendOperationParams()).toMatchObject({ isProtocol: true })
})
