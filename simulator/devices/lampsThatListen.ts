import type { DeviceFile } from '../createWorld'
import type { Params, ThingPlan } from '../world/types'
import type { Behaviour, HeardCall } from '../world/World'

// Lamps without a connection: they only receive the phone's Bluetooth advertisements, and report nothing.

const color = (r: number, g: number, b: number): Params => ({ kind: 'color', r, g, b, mode: undefined })
/** A white light, from cold (0) to warm. */
const white = (warmth: number): Params => ({ kind: 'white', warmth, mode: undefined })

/** Reads the light that a command sets: brightness, white or colour, or brightness with one of the two. */
function readLight([kind, bright, ct, r, g, b]: number[], toWarmth: (byte: number) => number): Params {
  const colored = color(r!, g!, b!)
  return [{ bright }, white(toWarmth(ct!)), { bright, ...white(toWarmth(ct!)) }, colored, { bright, ...colored }][
    kind!
  ]!
}
const toSwitch = (isOn: number): Params => ({ switch: isOn ? 'on' : 'off' })
/** The modes of the first series, by their number in a command. */
const modes: Record<number, string> = { 2: 'fade', 3: 'pulse', 5: 'breathe', 6: 'flash' }

/**
 * Carries out a command to a lamp of the first series. Its white runs from warm to cold, except in the oldest lamps.
 */
const obeyAsFirstSeries =
  (toWarmth: (byte: number) => number) =>
  ({ command, params }: HeardCall): Params => {
    const [one] = params
    if (command === 17) return toSwitch(one!)
    if (command === 18 || command === 146) return readLight(params, toWarmth)
    if (command === 22 || command === 150) return { mode: modes[one!] }
    if (command === 23) return { colors: one }
    if (command === 24) return { channels: 3 - one! }
    return command === 48 ? { startup: params } : {} // what it does when the power returns
  }

/** Reads the white of lamps whose byte already runs from cold to warm. */
const keepByte = (byte: number) => byte
/** Carries out a command to a lamp of the second series, which also keeps six presets. */
function obeyAsSecondSeries({ command, params }: HeardCall, own: Params): Params {
  const [one, two] = params
  // With a first param of 2, command 17 toggles one of the support lights.
  if (command === 17) return one === 2 ? { [`support${two}`]: !own[`support${two}`] } : toSwitch(one!)
  if (command === 18 || command === 146) return readLight(params, keepByte)
  if (command === 32) return { mode: `preset ${one! + 1}` }
  if (command === 34) return { [`preset${(one! & 31) + 1}`]: params }
  return command === 48 ? { startup: params } : {} // what it does when the power returns
}

/** A type that never reports its state. */
const createBehaviour = (uiid: number, hear?: Behaviour['hear']): Behaviour => ({
  uiid,
  isSilent: true,
  ...(hear && { hear }),
})
const behaviours: Behaviour[] = [
  ...[123, 124, 125].map((uiid) => createBehaviour(uiid, obeyAsFirstSeries(keepByte))),
  ...[164, 166].map((uiid) =>
    createBehaviour(
      uiid,
      obeyAsFirstSeries((byte) => 100 - byte),
    ),
  ),
  ...[148, 183, 184].map((uiid) => createBehaviour(uiid, obeyAsSecondSeries)),
  // Fans and receivers, whose types say the rest
  ...[152, 6666, 6667, 6668].map((uiid) => createBehaviour(uiid)),
]

/** The address of the next lamp. */
let nextAddress = 0x5a3c1e00
/** Describes a lamp with an address of its own, by which commands name it. */
const lamp = (name: string, uiid: number, room: string): ThingPlan => ({
  name,
  uiid,
  room,
  online: false,
  params: { addr: (nextAddress++).toString(16) },
})

const room = 'Lamps that listen'
const file: DeviceFile = {
  behaviours,
  things: [lamp('Garden lamp', 166, 'Conservatory room')],
  showroom: {
    things: [
      lamp('White lamp', 123, room),
      lamp('Rainbow lamp', 124, room),
      lamp('Rainbow and white', 125, room),
      lamp('Work bench', 148, room),
      lamp('Greenhouse', 164, room),
      lamp('Cellar lamp', 183, room),
      lamp('Terrace lamp', 184, room),
    ],
  },
}
export default file
