/*
 * Checks, in a simulated home, that a change made here builds on what the device holds now and
 * doesn't put back an older state. Each row of the table gives a kind of device, a foreign change,
 * a change made through the app's own code and the parameters that must remain. A helper leads the
 * app's commands to the simulated world and writes the foreign change straight into the world's
 * record, so it must run before the row's own change. The last test covers arming a hub while the
 * connection is down and the first read fails.
 */
import { runInAction } from 'mobx'
import { expect, it, onTestFinished, vi } from 'vitest'
import { ThingHttp } from '../src/connectivity/devices/ThingHttp'
import { RequestQueueOperator } from '../src/connectivity/operator/RequestQueueOperator'
import { OperatorUtils } from '../src/connectivity/operator/OperatorUtils'
import { ConnectionMonitor } from '../src/connectivity/socket/ConnectionMonitor'
import { WsManager } from '../src/connectivity/socket/WsManager'
import { netWorkStore } from '../src/core/session/NetWorkStore'
import { createProgram } from '../src/families/climate/thermostat/program'
import { entriesOf } from '../src/families/climate/probeSwitch/commands'
import { weekOf as weekOfRmtThermostat } from '../src/families/climate/rmtThermostat/points'
import { weekOf as weekOfValve } from '../src/families/climate/valve/week'
import { guard as hubGuard } from '../src/families/panels/dorrik/guard'
import { panelGuard } from '../src/families/panels/miravoPro/modes'
import { shownPagesOf } from '../src/families/panels/miravoPro/screen/shownPages'
import { slotsOf } from '../src/families/sensors/doorbell/slots'
import { effectsOf } from '../src/families/switches/wallSwitch/effects'
import { pulsesOf } from '../src/features/device-settings/inching/inching'
import { changeGroups } from '../src/features/device-settings/lock/locks'
import type { Thing } from '../src/things/model/Thing'
import { powerOnListOf } from '../src/things/settings/powerOnList'
import type { Params } from '../src/things/templates/template'
import { ToastUtil } from '../src/ui/toasts/ToastUtil'
import { aSimulatedHome } from './editors/simulatedHome'
import { readKinds } from './simulatedTypes'

// While the app was away, another phone has changed a list or a mode that the device keeps. The first change after the return
// keeps that.

/** What another phone has changed, what the user then does here, and what the device has in the end. */
interface Setting {
  /**
   * Picks the starting parameters in `kinds`, which must have an entry with parameters for this
   * number.
   */
  uiid: number
  /**
   * Gets a copy of the parameters and returns just the top-level keys that change. A nested object
   * must be returned whole, because it replaces the old one.
   */
  theirs(params: any): Params
  change(thing: Thing): unknown
  /**
   * Compared with `toMatchObject`: fields that are left out here don't matter, but a list must
   * have exactly this many entries, so a lost or doubled entry fails.
   */
  result: Params
}
/** Changes the first entry of a list, and keeps the others. */
const changeFirst =
  (change: Params) =>
  ([first, ...others]: readonly any[]): any => [{ ...first, ...change }, ...others]
/**
 * The rows below store the same start in different forms: the valve ends with `01a400be`, while
 * the thermostat in a room turns the start 420 into 700.
 */
const morning = [{ id: '420', start: 420, target: 190 }]

const settings: Record<string, Setting> = {
  'quiet times of a doorbell': {
    uiid: 233,
    theirs: ({ doNotDisturbTimeSlots: [first] }) => ({ doNotDisturbTimeSlots: [first, { ...first, id: 'theirs' }] }),
    change: (doorbell) => slotsOf(doorbell).change(changeFirst({ enable: false })),
    result: { doNotDisturbTimeSlots: [{ enable: false }, { id: 'theirs', enable: true }] },
  },
  'a security mode of the home hub, which is disarmed meanwhile': {
    uiid: 204,
    theirs: ({ security_2: mode }) => ({
      arm_state: 0,
      security_2: { ...mode, alarm_tone: { ...mode.alarm_tone, volume: 95 } },
    }),
    // Modes count from 0 here but from 1 in the parameters: index 1 changes `security_2`, and
    // index 0 in the next row arms `security_1`.
    change: (hub) => hubGuard.getMode(hub, 1).change((mode) => ({ ...mode, name: 'Out' })),
    result: { arm_state: 0, security_2: { name: 'Out', alarm_tone: { volume: 95 } } },
  },
  'a security mode of the home hub that is armed then': {
    uiid: 204,
    theirs: ({ security_1: mode }) => ({ security_1: { ...mode, alarm_tone: { ...mode.alarm_tone, volume: 95 } } }),
    change: (hub) => hubGuard.arm(hub, 0, true),
    result: { arm_state: 1, security_1: { enable: true, alarm_tone: { volume: 95 } } },
  },
  'a security mode of a panel': {
    uiid: 195,
    theirs: ({ subDevices, securitySetting2: mode }) => ({
      subDevices: [...subDevices, { deviceid: 'theirs', uiid: 3026 }],
      securitySetting2: { ...mode, triggers: [{ deviceid: 'theirs' }] },
    }),
    change: (panel) => panelGuard.getMode(panel, 1).change((mode) => ({ ...mode, name: 'Out' })),
    result: { securitySetting2: { name: 'Out', triggers: [{ deviceid: 'theirs' }] } },
  },
  'the pages of a panel': {
    uiid: 195,
    theirs: () => ({ showablePannels: ['thingList', 'theirs'] }),
    // The change works on objects with an `id`, while the device keeps bare ids, so `{ id: 'mine'
    // }` must end up as `'mine'`.
    change: (panel) => shownPagesOf(panel).change((pages) => [...pages, { id: 'mine' }]),
    result: { showablePannels: ['thingList', 'theirs', 'mine'] },
  },
  'channels that exclude each other': {
    uiid: 9,
    theirs: () => ({ locks: [{ enabled: true, outlets: [2, 3] }] }),
    change: (thing) => changeGroups(thing, (groups) => [...groups, { enabled: false, outlets: [0, 1] }]),
    result: {
      locks: [
        { enabled: true, outlets: [2, 3] },
        { enabled: false, outlets: [0, 1] },
      ],
    },
  },
  'what channels do after a power cut': {
    uiid: 2,
    theirs: ({ configure }) => ({ configure: [configure[0], { outlet: 1, startup: 'stay' }] }),
    change: (thing) => powerOnListOf(thing).change(changeFirst({ startup: 'on' })),
    result: { configure: [{ startup: 'on' }, { startup: 'stay' }] },
  },
  'inching of channels': {
    uiid: 2,
    theirs: ({ pulses }) => ({ pulses: [pulses[0], { outlet: 1, pulse: 'on', width: 4000 }] }),
    change: (thing) => pulsesOf(thing).change(changeFirst({ pulse: 'on' })),
    result: {
      pulses: [
        { pulse: 'on', width: 1000 },
        { pulse: 'on', width: 4000 },
      ],
    },
  },
  'the light and sound of a wall switch': {
    uiid: 211,
    // Both sides change the same object, but different fields of it. Sending the whole object from
    // an old state would undo `r: 255`.
    theirs: ({ onEffects }) => ({ onEffects: { ...onEffects, r: 255 } }),
    change: (thing) => effectsOf(thing, 'onEffects').change((effects) => ({ ...effects, b: 1 })),
    result: { onEffects: { r: 255, b: 1 } },
  },
  'rules of a relay with a probe': {
    uiid: 181,
    theirs: ({ autoControl: [first, second] }) => ({ autoControl: [first, { ...second, enable: false }] }),
    change: (thing) => entriesOf(thing).change(changeFirst({ enable: false })),
    result: { autoControl: [{ enable: false }, { enable: false }] },
  },
  'the week of a valve': {
    uiid: 7017,
    theirs: () => ({ tues: '00f000b4' }),
    change: (valve) => weekOfValve(valve).change((week) => ({ ...week, mon: morning })),
    result: { mon: '01a400be', tues: '00f000b4' },
  },
  'a day of a thermostat': {
    uiid: 127,
    theirs: () => ({ mon: '00f000b4018600c8' }),
    // The new entry must be added behind the string that the other phone has left, so the result
    // is that string followed by `01a400be`.
    change: (thermostat) => createProgram(thermostat).put('mon', { start: 420, target: 190 }),
    result: { mon: '00f000b4018600c801a400be' },
  },
  'a day of a thermostat in a room': {
    uiid: 26,
    theirs: () => ({ mon: [{ start: 630, target: 210 }] }),
    change: (thermostat) =>
      weekOfRmtThermostat(thermostat).change(({ mon = [], ...week }) => ({ ...week, mon: [...mon, ...morning] })),
    result: { mon: [{ start: 630 }, { start: 700 }] },
  },
}

const kinds = readKinds()

/** Creates a device that another phone has changed, and returns it with its record in the simulated world. */
function aChangedDevice({ uiid, theirs }: Pick<Setting, 'uiid' | 'theirs'>) {
  // Read before it is overwritten, so that the value from before the test can be put back when it
  // ends.
  const { isNetConnected } = netWorkStore.network
  netWorkStore.network.isNetConnected = true
  onTestFinished(() => void (netWorkStore.network.isNetConnected = isNetConnected))
  vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  const { world, things } = aSimulatedHome({ uiid, params: kinds.get(uiid)!.params! })
  const thing = things[0]!
  const device = world.findThing(thing.deviceid)!.itemData
  // Stands in for the three ways to send below. The first argument is ignored, since each of these
  // homes has one device under test, and the parameters go to the world's record.
  const bring = async (_: unknown, params: Params) => world.command(world.findThing(thing.deviceid)!, params)
  vi.spyOn(OperatorUtils, 'handle').mockImplementation(bring)
  vi.spyOn(OperatorUtils, 'handleWithVibrate').mockImplementation(bring)
  vi.spyOn(RequestQueueOperator, 'request').mockImplementation(bring)
  // Writes past the app's send functions. The clone keeps the new values from sharing nested
  // objects with the old parameters, which other code may still hold.
  Object.assign(device['params'], theirs(structuredClone(device['params'])))
  return { thing, device }
}

it.each(Object.entries(settings))('%s', async (_, setting) => {
  const { thing, device } = aChangedDevice(setting)
  await setting.change(thing)
  // A command may arrive after the promise of the change has settled, so the record is polled for
  // up to two seconds.
  await vi.waitFor(() => expect(device['params']).toMatchObject(setting.result), 2000)
})

it('arming before the phone has its network back also arms a sensor that another phone has added', async () => {
  const added = { deviceid: 'theirs', enable: true }
  const { thing, device } = aChangedDevice({
    uiid: 204,
    theirs: ({ security_1: mode }) => ({ security_1: { ...mode, trigger_device_lists: [added] } }),
  })
  // Sets the three signs of a connection in one action, so that observers don't react to a state
  // where just some of them have changed.
  const setConnected = (isConnected: boolean) =>
    runInAction(() => {
      netWorkStore.network.isNetConnected = WsManager.isReady = isConnected
      ConnectionMonitor.connection = isConnected ? 'up' : 'comingBack'
    })
  setConnected(false)
  onTestFinished(() => runInAction(() => void (WsManager.isReady = false)))
  // Fails the first read only; a later one gets the mock's usual answer. `getSingleThing` must
  // already be a mock here.
  vi.mocked(ThingHttp.getSingleThing).mockRejectedValueOnce({ error: 4001 })
  const arming = hubGuard.arm(thing, 0, true)
  // The network may return only once the read has been tried. Otherwise the test wouldn't show
  // that arming survives a failed read.
  await vi.waitFor(() => expect(ThingHttp.getSingleThing).toHaveBeenCalled())
  setConnected(true)
  expect(await arming).toBe(true)
  expect(device['params']).toMatchObject({ arm_state: 1, security_1: { trigger_device_lists: [added] } })
})
