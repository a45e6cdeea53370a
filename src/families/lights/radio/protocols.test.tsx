/*
 * Checks the commands that the radio lamps' protocols build from names, wanted lights, presets and
 * power-on settings, and how they are sent and remembered. Most tests use `aLamp`, which replaces
 * the last step of encoding with readable text, so that a command number and its six bytes can be
 * compared directly. Many bytes come from the lamp's remembered values, so tests save those first.
 * The last test goes the other way and decodes the answer of a pairing lamp.
 */
import { act, renderHook } from '@testing-library/react'
import { NativeModules } from 'react-native'
import { expect, it, onTestFinished, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { advertisingTransport } from '../../../connectivity/bluetooth/advertisingTransport'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { aHome } from '../../../things/kits/aHome'
import { GroupEntity } from '../../../things/model/GroupEntity'
import type { Params } from '../../../things/templates/template'
import { I18n } from '../../../core/texts/I18n'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import templates from '../templates'
import { sendCommand } from './controls/sendCommand'
import { checkBroadcastInfoIsRight, decodeParams, readBroadcast } from './controls/broadcast'
import { useLampDrag } from './controls/useLampDrag'
import { savePreset } from './presets/presets'
import type { BLUETOOTH_LIGHT184_QJ_PROTOCOL } from './protocols/BLUETOOTH_LIGHT183_QJ_PROTOCOL'

const addr = '5a3c1e07'
/** A lamp whose frames can be read. */
function aLamp(uiid: number, fields: Params = {}) {
  // Being offline makes the phone advertise the commands itself. The random part gives each lamp
  // an id of its own, so tests share nothing that is kept by id. `fields` comes last and can
  // override all of this.
  const [thing] = aHome(templates, {
    uiid,
    params: { addr },
    online: false,
    deviceid: `lamp ${uiid} ${Math.random()}`,
    ...fields,
  }).things
  const lamp = thing!.protocol as Params
  // The function on the instance hides the method of the class, so each command built through it
  // becomes text such as '17: 1 0 0 0 0 0'.
  lamp['_getSendCommand'] = ({ cmd, param }: Params) => ({ advertiseData: [`${cmd}: ${param.join(' ')}`] })
  return { thing: thing!, lamp }
}
const readFrame = (frame: Params): string => frame['advertiseData'][0]
/** Adds zeros up to the six bytes that a command has. */
const padToSix = (...bytes: number[]) => [...bytes, 0, 0, 0, 0, 0, 0].slice(0, 6)

it('makes the commands of the first series', () => {
  const { lamp } = aLamp(166)
  // The first series counts white the other way round: the saved 30 goes out as 100 - 30 = 70.
  lamp['last'].save({ bright: 80, colorTemp: 30, color: { r: 10, g: 20, b: 30 } })
  // The two delays are read from the lamp itself and not from its remembered values; the one for
  // on goes first.
  Object.assign(lamp, { setDelayOn: 5, setDelayOff: 9 })
  const table: Record<string, [command: number, ...bytes: number[]]> = {
    sendPairCode: [19, 3],
    delete: [19, 2],
    turnOn: [17, 1],
    turnOff: [17, 0],
    selectLightIntensity: [18, 0, 80],
    selectWTColourTemp: [18, 1, 0, 70],
    colorTemperatureAndBright: [18, 2, 80, 70],
    selectRGB: [18, 3, 0, 0, 10, 20, 30],
    selectRGBAndBright: [18, 4, 80, 0, 10, 20, 30],
    Gradual: [22, 2],
    Pulse: [22, 3],
    Breath: [22, 5],
    Strobe: [22, 6],
    blue_red: [23, 0],
    red: [23, 1],
    blue: [23, 2],
    three: [24, 0],
    two: [24, 1],
    one: [24, 2],
    clearDelays: [25, 0],
    setDelays: [25, 5, 9],
    off: [48, 0],
    on: [48, 1],
    stay: [48, 2],
  }
  // The name is compared as well, so that a failure shows which command is wrong.
  for (const [name, [cmd, ...bytes]] of Object.entries(table))
    expect([name, lamp['getCmdAndParam'](name)]).toEqual([name, { cmd, param: padToSix(...bytes) }])
})

it('makes the commands of the second series', () => {
  const { lamp } = aLamp(184)
  // Unlike in the first series, the temperature goes out as it is saved: 30 stays 30.
  lamp['last'].save({
    bright: 80,
    colorTemp: 30,
    color: { r: 10, g: 20, b: 30 },
    scene: 3,
    slowStartTime: 4,
    slowCloseTime: 6,
  })
  // The rows with 146 have a white and a brightness of their own, so the saved 80 and 30 don't
  // show up there: READ sends 60 and 50.
  const table: Record<string, [command: number, ...bytes: number[]]> = {
    SEND_PAIR_CODE: [19, 3],
    DELETE: [19, 2],
    AUXILIARY_LIGHT1: [17, 2, 1],
    AUXILIARY_LIGHT2: [17, 2, 2],
    TUNRN_ON: [17, 1, 0, 7],
    TUNRN_OFF: [17, 0, 0, 7],
    BRIGHTNESS: [18, 0, 80],
    COLOR_TEMP: [18, 1, 0, 30],
    BRIGHTNESS_COLOR_TEMP: [18, 2, 80, 30],
    COLOR: [18, 3, 0, 0, 10, 20, 30],
    BRIGHTNESS_COLOR: [18, 4, 80, 0, 10, 20, 30],
    SLOW_START: [20, 4],
    SLOW_CLOSE: [21, 6],
    SCENE: [32, 3],
    POWER_START_OFF: [48, 0],
    POWER_START_ON: [48, 1],
    POWER_START_STAY: [48, 2],
    COLD: [146, 2, 100, 0],
    MIDDLE_LIGHT: [146, 2, 100, 50],
    WARM: [146, 2, 100, 100],
    NIGHT_LIGHT: [146, 2, 1, 50],
    BRIGHT: [146, 2, 100, 0],
    WORK: [146, 2, 80, 0],
    READ: [146, 2, 60, 50],
    GOOD_NIGHT: [146, 2, 20, 100],
  }
  // The 7 given to each command appears only in the third byte of TUNRN_ON and TUNRN_OFF; the
  // other commands must leave it out.
  for (const [name, [cmd, ...bytes]] of Object.entries(table))
    expect([name, lamp['getCmdAndParam'](name, 7)]).toEqual([name, { cmd, param: padToSix(...bytes) }])
})

const green = { colorR: 0, colorG: 255, colorB: 0 }
// The rows cover the choice of a command. Brightness and white together make one command, with the
// white turned round for 166 (30 becomes 70) but not for 184. A brightness given as text is
// ignored, which leaves a plain switch-on. Scene 0 is a real preset and must not pass for a
// missing one. For 183 a mode wins over a brightness sent with it.
it.each([
  [166, { switch: 'on', bright: 80, colorTemp: 30 }, '146: 2 80 70 0 0 0'],
  [166, { switch: 'on', bright: 80, ...green }, '146: 4 80 0 0 255 0'],
  [166, { switch: 'on', colorTemp: 30 }, '146: 1 0 70 0 0 0'],
  [166, { switch: 'off' }, '17: 0 0 0 0 0 0'],
  [166, { switch: 'on', bright: '80' }, '17: 1 0 0 0 0 0'],
  [166, { lightMode: 'Breath' }, '150: 5 0 0 0 0 0'],
  [183, { scene: 3 }, '32: 3 0 0 0 0 0'],
  [183, { scene: 0 }, '32: 0 0 0 0 0 0'],
  [183, { switch: 'on', lightMode: 'READ', bright: 3 }, '146: 2 60 50 0 0 0'],
  [184, { switch: 'on', bright: 80, colorTemp: 30 }, '146: 2 80 30 0 0 0'],
  [184, { switch: 'on', ...green }, '146: 3 0 0 0 255 0'],
  [184, { switch: 'off' }, '17: 0 0 0 0 0 0'],
  [123, { switch: 'off' }, '17: 0 0 0 0 0 0'],
])('a lamp of type %i gets the command for %o in a scene', (uiid, params, frame) => {
  const { lamp } = aLamp(uiid)
  // This form has the number and the bytes in separate fields, and must agree with the frame of
  // the other conversion.
  const siri = lamp['convertParamsToSiriCommand'](params)
  expect(readFrame(lamp['convertParamsToCommand'](params))).toBe(frame)
  expect(`${siri.cmd}: ${siri.advertiseData.join(' ')}`).toBe(frame)
})

it('shows a command’s light once it was sent, also if a scene has sent it', async () => {
  const { thing, lamp } = aLamp(166)
  const real = NativeModules['BLEReactModule']
  // The native modules are shared by the tests of this file, so the real one is put back even if
  // this test fails.
  onTestFinished(() => void (NativeModules['BLEReactModule'] = real))
  // Only the first call is refused. Both ways of advertising share this mock, so it doesn't matter
  // which one the transport picks.
  const advertising = vi.fn(async () => undefined).mockRejectedValueOnce(new Error('Bluetooth is off'))
  const checkBlePermission = async () => true
  NativeModules['BLEReactModule'] = { ...real, checkBlePermission, advertising, advertisingWithOptions: advertising }
  const params = { switch: 'on', colorTemp: 30 }
  // The refused command leaves the temperature at its initial 50. After that, 30 shows as 100 - 30
  // = 70 and 10 as 90. The first two are plain params, as a scene has them; the third is a command
  // made by `toCommand`.
  for (const [command, temperature] of [
    [params, 50], // refused
    [params, 70],
    [lamp['toCommand']({ switch: 'on', colorTemp: 10 }), 90],
  ] as const) {
    // A refusal doesn't make this call throw, or the loop would end at its first round.
    await advertisingTransport.send({
      thing,
      params: command,
      update: (device, reported) => device.updateParams(reported),
    })
    expect(lamp['colorTemperature']).toBe(temperature)
  }
})

it('shows the light that a gateway reports, and the exact colour that the user has set until then', () => {
  const { thing, lamp } = aLamp(166, { online: true })
  const pale = { r: 255, g: 128, b: 128 }
  // The full form of the pale red is the pure red saved as `color`, so the lamp counts as still
  // showing the user's colour and `boxColor` keeps the pale one.
  lamp['last'].save({ color: { r: 255, g: 0, b: 0 }, boxColor: pale })
  expect(lamp['boxColor']).toEqual(pale)
  // The reported green no longer matches the full form of the pale red, so `boxColor` falls back
  // to the reported colour.
  thing.updateParams({ switch: 'on', colorR: 10, colorG: 200, colorB: 30 })
  expect([lamp['color'], lamp['boxColor']]).toEqual(Array(2).fill({ r: 10, g: 200, b: 30 }))
})

it('gets advertisements from the phone, and behind a gateway commands through the cloud', () => {
  const params = { switch: 'on', colorTemp: 70 }
  // Offline, the result is a frame with the white turned round, 100 - 70 = 30; online, the params
  // stay as they are.
  expect(readFrame(aLamp(166).lamp['toCommand'](params))).toBe('18: 1 0 30 0 0 0')
  expect(aLamp(166, { online: true }).lamp['toCommand'](params)).toEqual(params)
})

it('sends a brightness with the colour that is still being sent', () => {
  const { lamp } = aLamp(125)
  // The promise never resolves, so the colour is still under way when the brightness follows.
  const send = vi.spyOn(OperatorUtils, 'handle').mockReturnValue(new Promise(() => undefined))
  onTestFinished(() => send.mockRestore())
  const { result } = renderHook(() => useLampDrag(lamp as never))
  act(() => result.current.set({ tab: 'color', value: { r: 0, g: 0, b: 255 } }, true))
  act(() => result.current.set({ tab: 'color', brightness: 30 }, true))
  // No brightness was set before the colour, so the first frame has 50. The second call gives only
  // a brightness, yet its frame repeats the blue.
  expect(send.mock.calls.map(([, frame]) => readFrame(frame))).toEqual(['18: 4 50 0 0 0 255', '18: 4 30 0 0 0 255'])
})

it('sends to each lamp of a group by its own address', async () => {
  const rows = ['5a3c1e01', '5a3c1e02'].map((address, index) => ({
    uiid: 184,
    online: false,
    params: { addr: address },
    deviceid: `lamp ${index}`,
  }))
  // These lamps keep their real encoding, because the test depends on the address inside the
  // advertisement.
  const { things, sent } = aHome(templates, ...rows)
  const group = new GroupEntity({ itemType: 3, itemData: { id: 'group', params: {} } })
  group.deviceList = [...things]
  // The group's protocol is read only after the group has been updated from its first lamp.
  group.updateWithDeviceEntity(things[0]!)
  const lamp = group.protocol as BLUETOOTH_LIGHT184_QJ_PROTOCOL
  // A group has no single address to put into a frame, so its command stays plain params.
  expect(lamp.toCommand({ switch: 'off' })).toEqual({ switch: 'off' })
  await sendCommand(lamp, 'AUXILIARY_LIGHT1')
  // The set drops equal advertisements, so a size of 1 would mean that both lamps were sent the
  // same one.
  expect(new Set(sent.map(({ advertiseData }) => String(advertiseData))).size).toBe(2)
})

it('stores presets and the power-on light in the lamp', () => {
  const { thing, lamp } = aLamp(184)
  const white = { switch: 'on', ltype: 'white', light: 40, white: { br: 40, ct: 20 } }
  // The first byte is the kind times 32 plus the index: white gives 2 * 32 + 5 = 69, and colour at
  // index 0 below gives 3 * 32 = 96.
  expect(readFrame(lamp['getLightScenes'](5, white))).toBe('34: 69 40 20 0 0 0')
  const color = { r: 0, g: 255, b: 0 }
  expect(readFrame(lamp['getLightScenes'](0, { switch: 'on', ltype: 'color', light: 9, color }))).toBe(
    '34: 96 9 0 255 0 0',
  )
  // Off is kind 0, so the index stands alone. 31 is the highest one that fits below the kind.
  expect(readFrame(lamp['getLightScenes'](31, { switch: 'off' }))).toBe('34: 31 0 0 0 0 0')
  const light = { powerOnBright: 60, powerOnColorTemp: -1, powerOnColorRGB: -1 }
  // The second row sets no colour or white of its own, so the lamp's current green is stored. In
  // the third an own white beats that green, and in the fourth an own colour beats the current
  // white.
  const table: [reported: Params, own: Params, frame: string][] = [
    [{}, {}, '48: 4 0 100 50 0 0'], // what isn't set stays as it was
    [{ color, shining: 'color' }, light, '48: 5 0 60 0 255 0'],
    [{ color, shining: 'color' }, { ...light, powerOnColorTemp: 30 }, '48: 4 0 60 30 0 0'],
    [{ colorTemp: 20, shining: 'white' }, { ...light, powerOnColorRGB: color }, '48: 5 0 60 0 255 0'],
  ]
  for (const [reported, own, frame] of table) {
    lamp['last'].save(reported)
    expect(readFrame(lamp['getPowerOnParams']('diy', own))).toBe(frame)
  }
  lamp['last'].save({ color, shining: 'color' })
  // Sending a mode must also end the colour saved just before: GOOD_NIGHT is remembered as white
  // 100, so the next frame is white with that temperature and the own brightness of 60.
  thing.updateParams(lamp['toCommand']({ switch: 'on', lightMode: 'GOOD_NIGHT' }))
  expect(readFrame(lamp['getPowerOnParams']('diy', light))).toBe('48: 4 0 60 100 0 0')
  // Building the frames above has remembered nothing; only `keepPowerOn` does.
  expect(lamp['startup']).toBeUndefined()
  lamp['keepPowerOn']('diy', light)
  // Without a light given, 'stay' takes the kept brightness of 60. Its unset temperature becomes
  // 0, because the current white fills in only for the user's own light.
  expect([lamp['startup'], lamp['powerOnBright'], readFrame(lamp['getPowerOnParams']('stay'))]).toEqual([
    'diy',
    60,
    '48: 2 0 60 0 0 0',
  ])
})

it('keeps a new preset in the lamp when the cloud refuses it, and says so once', async () => {
  const { things } = aHome(templates, { uiid: 184, params: { addr } })
  const lamp = things[0]!.protocol as BLUETOOTH_LIGHT184_QJ_PROTOCOL
  // The new list is made from a freshly loaded one, so a refused load is enough to fail the
  // cloud's part, after the lamp has taken the preset.
  vi.spyOn(ThingHttp, 'getSingleThing').mockRejectedValueOnce({ error: 500 })
  const told = vi.spyOn(ToastUtil, 'showToast')
  const stored = vi.spyOn(lamp, 'getLightScenes')
  expect(await savePreset(lamp, 2, { switch: 'off' })).toBe(false)
  // A single call shows that the lamp's preset isn't set back after the failure.
  expect(stored.mock.calls).toEqual([[2, { switch: 'off' }]])
  expect(told.mock.calls).toEqual([[I18n.t('PRESET_ONLY_IN_LAMP')]])
})

it('reads the answer of a pairing lamp, and ignores other devices', () => {
  const plain = [0x5a, 0x3c, 0x1e, 0x07, 0xa1, 0x02, 0xff, 2, 0, 0, 0]
  // Each byte after the first is XORed with the plain byte before it, as the lamp sends it: 0x3c
  // after 0x5a becomes 0x66.
  const data = plain.map((byte, index) => (index ? byte ^ plain[index - 1]! : byte))
  // Decoded bytes are hex text without leading zeros, so 0x07 reads '7'.
  expect(decodeParams(data).slice(3, 8)).toEqual(['7', 'a1', '2', 'ff', '2'])
  // The answer is found behind two leading bytes, by the four address bytes at its start. The next
  // three are the lamp's own address, and the 2 after them leads to uiid 124.
  const decoded = checkBroadcastInfoIsRight([0xff, 0xff, ...data], plain.slice(0, 4))
  expect(readBroadcast(decoded!)).toEqual({ address: 'a1 2 ff', uiid: 124 })
  expect(checkBroadcastInfoIsRight(data, [1, 2, 3, 4])).toBeUndefined()
  // Without its first two bytes the data no longer holds the whole expected address, so it is
  // ignored like an answer to another one.
  expect(checkBroadcastInfoIsRight(data.slice(2), plain.slice(0, 4))).toBeUndefined()
})
