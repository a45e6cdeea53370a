/*
 * Checks the radio fans from the key tables up to the state that is remembered for the ceiling
 * fan. The things are built by `aHome` from the real templates, so the tests also cover how a uiid
 * is tied to its protocol. Some tests call the pure `changeState`, while the one about the cloud
 * replaces two calls of `ThingHttp` with a small store in memory.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { toggleThing } from '../../../things/command/toggleThing'
import { aHome } from '../../../things/kits/aHome'
import { stateOf } from '../../../things/protocol/stateOf'
import templates from '../templates'
import { CEILING_FAN_PROTOCOL } from './ceiling/CEILING_FAN_PROTOCOL'
import { findChosen, tiles } from './ceiling/choices'
import { rememberCommand } from './ceiling/fanRecord'
import { changeState, type FanState, readState } from './ceiling/FanState'
import { BLUETOOTH_FAN_LIGHT_PROTOCOL, BLUETOOTH_LIGHT_PROTOCOL } from './keys/BLUETOOTH_LIGHT_PROTOCOL'

it('sends the keys of a remote, always from the same address', () => {
  const { things } = aHome(templates, { uiid: 152, params: { addr: '0A1B2C3D' } }, { uiid: 152 })
  const [fan, other] = things.map((thing) => stateOf(thing, BLUETOOTH_LIGHT_PROTOCOL)!)
  expect(fan!.getCmdAndParam('wind_percent', 37)).toEqual({ cmd: 3, param1: 37, param2: 0 })
  expect(fan!.getCmdAndParam('left_to_right')).toEqual({ cmd: 7, param1: 2, param2: 2 })
  expect(fan!.getCommandCode('switch')).toEqual({
    advertiseData: expect.any(Array),
    companyId: 65_535,
    isProtocol: true,
  })
  // Every object inherits `toString`, so a plain lookup in the key table would find a function.
  // The protocol accepts own keys only, and both names give undefined.
  expect([fan!.getCommandCode('turbo'), fan!.getCommandCode('toString')]).toEqual([undefined, undefined])
  // The second fan has no address in its params, and the reported `ffffffff` must not become its
  // address.
  other!.updateParams({ addr: 'ffffffff' })
  expect([fan!.addr, other!.addr, other!.timeZoneExtraParams()]).toEqual(['0A1B2C3D', '11223344', { addr: '11223344' }])
})

it('gives a gateway the whole frame, and leaves all other params alone', () => {
  const { things } = aHome(templates, { uiid: 169 })
  const fan = stateOf(things[0], BLUETOOTH_FAN_LIGHT_PROTOCOL)!
  const { customData } = fan.parseWsParams(fan.getCommandCode('light_switch')!)
  expect([customData.length, ...customData.slice(0, 2)]).toEqual([26, 255, 255])
  // Params that hold no radio command come back unchanged.
  expect(fan.parseWsParams({ timeZone: 8 })).toEqual({ timeZone: 8 })
  // Index 2 is the third name, and must fit the third of the protocol's `listKeys`, `light_open`.
  expect(things[0]!.template.listItemTemplate.getSwitchName!(2)).toBe('Light on')
})

it('its keys in lists send their commands, though it never reports a state', async () => {
  const { things, sent } = aHome(templates, { uiid: 169 })
  for (const key of [0, 1, 2, 3]) expect(await toggleThing(things[0]!, key)).toBe(true)
  // A Set compares objects by identity, so the params are turned into text first; four different
  // texts mean that no two keys send the same command.
  expect(new Set(sent.map((params) => JSON.stringify(params))).size).toBe(4)
})

it('a command to a ceiling fan contains the value that was just set', () => {
  const { things } = aHome(templates, { uiid: 189 })
  const fan = stateOf(things[0], CEILING_FAN_PROTOCOL)!
  expect(fan.getCmdAndParam('light_percent', 42)).toEqual({ cmd: 38, param: [42] })
  expect(fan.getCmdAndParam('wind_gear', 4)).toEqual({ cmd: 42, param: [4] })
  expect(fan.getCmdAndParam('night_light').param.slice(1)).toEqual([10, 1])
})

it('knows the state of the whole fan after each command', () => {
  const running = changeState({ lightSwitch: true, lightEffect: 'warm_light' }, 'speed', 4)
  expect(running).toMatchObject({ speed: 4, mainSwitch: true, fanSwitch: true })
  // A speed held as the text "4" must still find the item whose value is the number 4. The cast
  // gets the text past the type.
  expect(findChosen(tiles[0]!, { ...running, speed: '4' as never })?.value).toBe(4)
  // Stopping the fan clears its speed and direction but leaves the lamp as it was.
  const still = changeState(running, 'fanSwitch', false)
  expect(still).toMatchObject({ speed: null, direction: null, lightSwitch: true, lightEffect: 'warm_light' })
  // Without a value the switch flips, here from true to false. The light effect survives this,
  // whereas turning off the main switch below clears it.
  const dark = changeState(still, 'lightSwitch')
  expect(dark).toMatchObject({ lightSwitch: false, lightEffect: 'warm_light' })
  expect(changeState(dark, 'lightEffect', 'night_light')).toMatchObject({ lightSwitch: true, mainSwitch: true })
  expect(changeState(running, 'mainSwitch', false)).toEqual({
    mainSwitch: false,
    fanSwitch: false,
    lightSwitch: false,
    speed: null,
    direction: null,
    lightEffect: null,
  })
})

// Without this, the spies on `ThingHttp` would stay in place for the tests that follow.
beforeEach(() => void vi.restoreAllMocks())

it('changes what the cloud remembers of the fan, and shows the newest choice while older ones are on their way', async () => {
  const before = { mainSwitch: true, fanSwitch: true, speed: 2 }
  const thing = aHome(templates, { uiid: 189, tags: { functionCheckOrNot: before } }).things[0]!
  netWorkStore.network.isNetConnected = true
  let cloud: FanState = { ...before, windDeflector: true } // another phone has been here
  // Reads `cloud` at the time of the call, so a later request sees what `saveTags` has stored by
  // then.
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(
    async () => ({ error: 0, thingList: [{ itemData: { tags: { functionCheckOrNot: cloud } } }] }) as never,
  )
  vi.spyOn(ThingHttp, 'saveTags').mockImplementation(async (_, data) => {
    // The delay keeps the first save under way while the second command is already recorded.
    await new Promise((done) => setTimeout(done, 5))
    cloud = structuredClone(data!.tags!['functionCheckOrNot'])
    return { error: 0 }
  })
  // Neither call is awaited. The state read right after them has both changes, but not yet the
  // `windDeflector` that only the cloud knows.
  rememberCommand(thing, 'speed', 4)
  rememberCommand(thing, 'silence')
  expect(readState(thing)).toEqual({ ...before, speed: 4, silence: true })
  // Both of this phone's changes must arrive without losing the other phone's field, in the cloud
  // as well as in the local state.
  const now = { ...before, speed: 4, silence: true, windDeflector: true }
  await vi.waitFor(() => expect([cloud, readState(thing)]).toEqual([now, now]))
})

it('remembers the last brightness and warmth of its lamp', () => {
  const tags = { functionCheckOrNot: { lightValue: 30, colorTempValue: 80 } }
  const fan = stateOf(aHome(templates, { uiid: 189, tags }).things[0], CEILING_FAN_PROTOCOL)!
  expect(fan.lamp).toEqual({ lightValue: 30, colorTempValue: 80 })
  // With only an effect stored, the lamp takes the values that belong to this effect.
  fan.thing.tags.setFunctionCheckOrNot({ lightEffect: 'warm_light' }) // as older apps keep it
  expect(fan.lamp).toEqual({ lightValue: 100, colorTempValue: 1 })
  // Choosing an effect replaces the remembered brightness, here 30 by the night light's 10.
  const lit = changeState({ lightValue: 30 }, 'lightEffect', 'night_light')
  expect(lit).toMatchObject({ lightValue: 10, colorTempValue: 1 })
})
