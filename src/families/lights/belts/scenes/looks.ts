/*
 * Turns a belt's state, a built-in mode or a composed scene into the colours, transition and speed
 * of its picture. Built-in looks are found by position: the first entry belongs to the mode right
 * after `beltModes.own`, so an entry added or removed in the middle shifts the looks of all later
 * modes. A mode without an entry gets the first look.
 */
import { type Rgb, rgbToHex, temperatureColor } from '../../../../ui/colour/colour'
import type { SceneLook, Transition } from '../../shared/lightScenes'
import { beltModes } from '../protocol/state'
import { type OwnScene, readOwnScene } from './ownScene'

/** How an LED strip looks: colours that run along it. */
export interface BeltLook extends SceneLook {
  /**
   * Set only on the second look of a pair; missing means forwards.
   */
  isReversed?: boolean
}

const [red, yellow, green, cyan, blue, purple, white] = [
  '#FF3B30',
  '#FFD21F',
  '#2FD05B',
  '#22D3EE',
  '#3468FF',
  '#B04CFF',
  '#F3F5F7',
] as const
/** The dark part between the running lights. */
export const dark = '#23272B'
const seven = [red, '#FF8A1F', yellow, green, cyan, blue, purple]
const primary = [red, green, blue]
const mixed = [yellow, cyan, purple]
/**
 * The order matters, because the table below expands the palettes in turn: modes 10, 11 and 12
 * jump through `seven`, `primary` and `mixed`.
 */
const palettes = [seven, primary, mixed]

/**
 * Forwards comes first, as in the keys of `sceneMap.ts`: mode 7 runs forwards and mode 8 in
 * reverse.
 */
const inBothDirections = (colors: readonly string[], transition: Transition, speed: number): BeltLook[] => [
  { colors, transition, speed },
  { colors, transition, speed, isReversed: true },
]
const forEachPalette = (transition: Transition, speed: number): BeltLook[] =>
  palettes.map((colors) => ({ colors, transition, speed }))
/**
 * Puts a dark part after each colour: red, green, blue becomes red, dark, green, dark, blue, dark.
 */
const withGaps = (colors: readonly string[]): string[] => colors.flatMap((color) => [color, dark])

/** How the built-in scenes look, from mode 6 on. */
const looks: readonly BeltLook[] = [
  { colors: seven, transition: 'gradual', speed: 30 },
  ...inBothDirections(seven, 'gradual', 60),
  { colors: [purple, blue, cyan], transition: 'gradual', speed: 80 },
  ...forEachPalette('jump', 40),
  ...palettes.map((colors): BeltLook => ({ colors: withGaps(colors), transition: 'jump', speed: 95 })),
  ...[seven, [red, yellow], [red, purple], [green, cyan], [green, yellow], [blue, purple]].map((colors): BeltLook => ({
    colors,
    transition: 'gradual',
    speed: 25,
  })),
  ...[red, green, blue, yellow, cyan, purple, white].map((color): BeltLook => ({
    colors: Array<string[]>(3).fill([dark, color]).flat(),
    transition: 'gradual',
    speed: 85,
  })),
  ...palettes.flatMap((colors) => inBothDirections(withGaps(colors), 'gradual', 80)),
  ...palettes.flatMap((colors) => inBothDirections(colors, 'gradual', 50)),
  ...palettes.flatMap((colors) => inBothDirections(colors, 'jump', 60)),
  ...palettes.flatMap((colors) => inBothDirections([...colors, ...colors.toReversed()], 'gradual', 45)),
]
/** How a built-in scene looks. */
export const getSceneLook = (mode: number): BeltLook => looks[mode - beltModes.own - 1] ?? looks[0]!

/** The transitions of users' scenes, by `diyMode`. */
const ownTransitions: readonly Transition[] = ['jump', 'breathing', 'gradual', 'jump']
/** How a scene looks that a user has composed. */
export const getOwnLook = ({ diyRGB = [], diyMode, diySpeed }: Partial<OwnScene>): BeltLook => ({
  colors: diyRGB.length ? diyRGB.map(([r, g, b]) => rgbToHex(r, g, b)) : [red],
  transition: ownTransitions[diyMode ?? 0] ?? 'gradual',
  speed: diySpeed,
})

/**
 * Names just what `getLook` reads, so any object with these members will do.
 */
interface Belt {
  mode: number
  color: Rgb
  temperature: number
  getParams(): object
  getCurrentSpeedAndIndexByMode(mode: number): { speed?: number }
}
/** How the belt looks now. */
export function getLook(belt: Belt): BeltLook {
  const { mode, color } = belt
  if (mode === beltModes.white) return { colors: [white] }
  if (mode === beltModes.warmth) return { colors: [temperatureColor(belt.temperature)] }
  // All other modes below `warmth` show the one colour that the belt reports.
  if (mode < beltModes.warmth) return { colors: [rgbToHex(color.r, color.g, color.b)] }
  if (mode === beltModes.rhythm) return { colors: [purple, blue, cyan, green], transition: 'gradual', speed: 85 }
  // The played scene lies in the belt's own parameters, not in the stored list. They pass through
  // `readOwnScene`, and if no colours are left, `getOwnLook` shows red.
  if (mode === beltModes.own) return getOwnLook(readOwnScene(belt.getParams() as OwnScene))
  const look = getSceneLook(mode)
  // The belt's own speed wins, even when it is 0; the table's speed stands in only when the belt
  // has none.
  return { ...look, speed: belt.getCurrentSpeedAndIndexByMode(mode).speed ?? look.speed }
}
