import { expect, it } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import type { Params } from '../../../things/templates/template'
import templates from '../templates'
import { checkBroadcastInfoIsRight, decodeParams, readBroadcast } from './call/broadcast'

const addr = '5a3c1e07'
/** A lamp whose frames can be read. */
function aLamp(uiid: number, fields: Params = {}) {
  const [thing] = aHome(templates, {
    uiid,
    params: { addr },
    online: false,
    deviceid: `lamp ${uiid} ${Math.random()}`,
    ...fields,
  }).things
  const lamp = thing!.protocol as Params
  lamp['_getSendCommand'] = ({ cmd, param }: Params) => `${cmd}: ${param.join(' ')}`
  return { thing: thing!, lamp }
}
const six = (...bytes: number[]) => [...bytes, 0, 0, 0, 0, 0, 0].slice(0, 6)

it('speaks to the first series in its own words', () => {
  const { lamp } = aLamp(166)
  lamp['last'].keep({ bright: 80, colorTemp: 30, color: { r: 10, g: 20, b: 30 } })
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
  for (const [name, [cmd, ...bytes]] of Object.entries(table))
    expect([name, lamp['getCmdAndParam'](name)]).toEqual([name, { cmd, param: six(...bytes) }])
})

it('speaks to the second series in its own words', () => {
  const { lamp } = aLamp(184)
  lamp['last'].keep({
    bright: 80,
    colorTemp: 30,
    color: { r: 10, g: 20, b: 30 },
    scene: 3,
    slowStartTime: 4,
    slowCloseTime: 6,
  })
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
  for (const [name, [cmd, ...bytes]] of Object.entries(table))
    expect([name, lamp['getCmdAndParam'](name, 7)]).toEqual([name, { cmd, param: six(...bytes) }])
})

const green = { colorR: 0, colorG: 255, colorB: 0 }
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
])('%i takes from a scene %o', (uiid, params, frame) => {
  const { lamp } = aLamp(uiid)
  const siri = lamp['convertParamsToSiriCommand'](params)
  expect(lamp['convertParamsToCommand'](params)).toBe(frame)
  expect(`${siri.cmd}: ${siri.advertiseData.join(' ')}`).toBe(frame)
})

it('keeps what it has called, and tells a shortcut without keeping it', () => {
  const { lamp } = aLamp(166)
  lamp['convertParamsToSiriCommand']({ switch: 'on', colorTemp: 30 })
  expect(lamp['colorTemperature']).toBe(50)
  lamp['convertParamsToCommand']({ switch: 'on', colorTemp: 30 })
  expect(lamp['colorTemperature']).toBe(70)
})

it('is called by the phone, and behind a gateway through the cloud', () => {
  const params = { switch: 'on', colorTemp: 70 }
  expect(aLamp(166).lamp['toCommand'](params)).toBe('18: 1 0 30 0 0 0')
  expect(aLamp(166, { online: true }).lamp['toCommand'](params)).toEqual(params)
})

it('stores presets and the light for the return of the power', () => {
  const { lamp } = aLamp(184)
  const white = { switch: 'on', ltype: 'white', light: 40, white: { br: 40, ct: 20 } }
  expect(lamp['getLightScenes'](5, white)).toBe('34: 69 40 20 0 0 0')
  expect(lamp['getLightScenes'](0, { switch: 'on', ltype: 'color', light: 9, color: { r: 1, g: 2, b: 3 } })).toBe(
    '34: 96 9 1 2 3 0',
  )
  expect(lamp['getLightScenes'](31, { switch: 'off' })).toBe('34: 31 0 0 0 0 0')
  expect(lamp['getPowerOnSetting'](4)).toBe('48: 4 0 0 0 0 0')
  const color = { r: 0, g: 255, b: 0 }
  expect(lamp['getPowerOnParams']('diy', { powerOnBright: 60, powerOnColorTemp: -1, powerOnColorRGB: color })).toBe(
    '48: 5 0 60 0 255 0',
  )
  expect([lamp['getPowerOnParams']('stay'), lamp['startup']]).toEqual(['48: 2 0 60 0 0 0', 'stay'])
  expect(aLamp(183).lamp['getPowerOnParams']('diy', { powerOnBright: 60, powerOnColorTemp: 30 })).toBe(
    '48: 4 0 60 30 0 0',
  )
})

it('reads who answers the pair code, and nobody else', () => {
  const plain = [0x5a, 0x3c, 0x1e, 0x07, 0xa1, 0x02, 0xff, 2, 0, 0, 0]
  const data = plain.map((byte, index) => (index ? byte ^ plain[index - 1]! : byte))
  expect(decodeParams(data).slice(3, 8)).toEqual(['7', 'a1', '2', 'ff', '2'])
  const decoded = checkBroadcastInfoIsRight([0xff, 0xff, ...data], plain.slice(0, 4))
  expect(readBroadcast(decoded!)).toEqual({ address: 'a1 2 ff', uiid: 124 })
  expect(checkBroadcastInfoIsRight(data, [1, 2, 3, 4])).toBeUndefined()
  expect(checkBroadcastInfoIsRight(data.slice(2), plain.slice(0, 4))).toBeUndefined()
})
