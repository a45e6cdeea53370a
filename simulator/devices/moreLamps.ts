import type { DeviceFile } from '../createWorld'
import type { Params } from '../world/types'
import type { Behaviour } from '../world/World'

/** The state of a new LED strip. */
const stripState: Params = {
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

/** A partner's light. From our scenes it also takes "switch". */
const createYeelight = (uiid: number, color: Params): Behaviour => ({
  uiid,
  params: { on: true, brightness: 70, color },
  update: ({ switch: word, ...params }) => (word ? { ...params, on: word === 'on' } : params),
})

/** Writes an attribute as SmartThings does. */
const toAttribute = (attribute: string, value: unknown): Params => ({ [attribute]: { value } })
/** Turns a SmartThings command into attributes, by the capability that it names. */
const capabilities: Record<string, (command: string, argument: any) => Params> = {
  switch: (command) => toAttribute('switch', command),
  switchLevel: (_, level) => toAttribute('level', level),
  colorControl: (_, { hue, saturation }) => ({ ...toAttribute('hue', hue), ...toAttribute('saturation', saturation) }),
  colorTemperature: (_, kelvin) => toAttribute('colorTemperature', kelvin),
}
/** A lamp that is controlled through the partner SmartThings. */
const smartThings: Behaviour = {
  uiid: 188,
  params: {
    switch: toAttribute('switch', 'on'),
    switchLevel: toAttribute('level', 65),
    colorControl: { ...toAttribute('hue', 55), ...toAttribute('saturation', 80) },
    colorTemperature: toAttribute('colorTemperature', 3000),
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
/** LED strips, a candle, and lamps that other makers' clouds control. */
const file: DeviceFile = {
  behaviours: [
    { uiid: 33, params: stripState },
    { uiid: 59, params: stripState },
    { uiid: 129, params: candle },
    createYeelight(196, { spectrumRGB: 0xff5a28 }),
    createYeelight(197, { temperature: 3200 }),
    createYeelight(198, { spectrumRGB: 0x3c8cff }),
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
