import type { DeviceFile } from '../createWorld'
import type { Params } from '../world/types'
import type { Behaviour } from '../world/World'

const belt: Params = {
  switch: 'on',
  mode: 1,
  light_type: 1,
  colorR: 255,
  colorG: 120,
  colorB: 40,
  temperature: 40,
  bright: 80,
  speed: 50,
  sensitive: 60,
}
const candle: Params = { switch: 'on', mode: 3, shine: 'off', bright: 4, colorR: 255, colorG: 86, colorB: 16 }

/** A partner's light; scenes switch it in our words. */
const yeelight = (uiid: number, color: Params): Behaviour => ({
  uiid,
  params: { on: true, brightness: 70, color },
  update: ({ switch: word, ...params }) => (word ? { ...params, on: word === 'on' } : params),
})

const told = (attribute: string, value: unknown): Params => ({ [attribute]: { value } })
const capabilities: Record<string, (command: string, argument: any) => Params> = {
  switch: (command) => told('switch', command),
  switchLevel: (_, level) => told('level', level),
  colorControl: (_, { hue, saturation }) => ({ ...told('hue', hue), ...told('saturation', saturation) }),
  colorTemperature: (_, kelvin) => told('colorTemperature', kelvin),
}
const smartThings: Behaviour = {
  uiid: 188,
  params: {
    switch: told('switch', 'on'),
    switchLevel: told('level', 65),
    colorControl: { ...told('hue', 55), ...told('saturation', 80) },
    colorTemperature: told('colorTemperature', 3000),
  },
  update: ({ commands = [], ...params }) => ({
    ...params,
    ...Object.fromEntries(
      (commands as Params[]).map((one) => [
        one['capability'],
        capabilities[one['capability']]!(one['command'], one['arguments'][0]),
      ]),
    ),
  }),
}

const room = 'Partners'
const file: DeviceFile = {
  behaviours: [
    { uiid: 33, params: belt },
    { uiid: 59, params: belt },
    { uiid: 129, params: candle },
    yeelight(196, { spectrumRGB: 0xff5a28 }),
    yeelight(197, { temperature: 3200 }),
    yeelight(198, { spectrumRGB: 0x3c8cff }),
    smartThings,
  ],
  things: [{ name: 'Counter lights', uiid: 59, room: 'Kitchen' }],
  showroom: {
    things: [
      { name: 'Belt with own colors', uiid: 33, room: 'Light belts' },
      { name: 'Candle', uiid: 129, room: 'Bulbs' },
      { name: 'Partner belt', uiid: 196, room },
      { name: 'Partner ceiling', uiid: 197, room },
      { name: 'Partner bulb', uiid: 198, room },
      { name: 'Relayed bulb', uiid: 188, room },
    ],
  },
}
export default file
