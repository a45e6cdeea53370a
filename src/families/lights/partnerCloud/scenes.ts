/*
 * Defines the scene actions of Yeelight lamps as separate parts for colour, white and brightness.
 * Each part class turns its chosen value into the params of the maker's cloud, and its
 * `createWithObject` reads stored params back, giving an empty list if they hold no such value.
 * `createTasks` joins the parts that a lamp type has with the `switch` action and the rules about
 * which parts exclude each other.
 */
import type { SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { BrightPart, ColorPart, type PartRules, storedPart, WhitePart } from '../shared/lightParts'
import { lightSceneTasks } from '../shared/lightSceneTasks'
import { toKelvin, toTemperature } from './kelvin'
import { yeelightKelvin } from './YEELIGHT_PROTOCOL'

const keys = { color: 'colorR137', white: 'colorTempYeelight', bright: 'brightness' }

class YeelightBrightOperation extends BrightPart {
  static readonly ACTION_BRIGHT_KEY = keys.bright
}
class YeelightColorOperation extends ColorPart {
  static readonly ACTION_COLORR137_KEY = keys.color
  protected override toParams(): Params {
    const { r, g, b } = this.value
    // Packs the channels into one number: r 1, g 2, b 3 gives 65536 + 512 + 3 = 66051.
    return { color: { spectrumRGB: r * 65_536 + g * 256 + b } }
  }
  static override createWithObject({ color }: Params, device: any, key = ''): SceneOperation[] {
    const number = color?.spectrumRGB
    // Shifting `undefined` gives 0 and doesn't throw, so the check for a missing colour can wait
    // until the return.
    const value = { r: (number >> 16) & 255, g: (number >> 8) & 255, b: number & 255 }
    return number === undefined ? [] : storedPart(this, { key, device }, value, { color })
  }
}
class YeelightColorTempOperation extends WhitePart {
  static readonly ACTION_COLORR_TEMP_YEEIGHT = keys.white
  protected override toParams(): Params {
    // The part counts white in the opposite direction to `toKelvin`, hence 100 minus the value: 30
    // becomes 70, which is 5060 K. `createWithObject` has to mirror this, or a stored scene would
    // open with warm and cold swapped.
    return { color: { temperature: toKelvin(100 - this.value, yeelightKelvin) } }
  }
  static override createWithObject({ color }: Params, device: any, key = ''): SceneOperation[] {
    if (color?.temperature === undefined) return []
    return storedPart(this, { key, device }, 100 - toTemperature(color.temperature, yeelightKelvin), { color })
  }
}

const bright = { [keys.bright]: YeelightBrightOperation }
const color = { [keys.color]: YeelightColorOperation }
const white = { [keys.white]: YeelightColorTempOperation }
/** The rules of a part that "off" and these other parts turn off. */
const excludedBy = (...others: string[]): Params =>
  ({ disabledIfEnabled: others, disabledIfDisabled: ['switch'] }) satisfies PartRules
/**
 * Colour and white exclude each other because both are written to the param `color`. Brightness
 * goes with either.
 */
const otherOperationProps = {
  [keys.bright]: excludedBy(),
  [keys.color]: excludedBy(keys.white),
  [keys.white]: excludedBy(keys.color),
}
/** Scene actions with these parts. */
const createTasks = (...parts: NonNullable<SceneTemplate['taskOperations']>[]): SceneTemplate => ({
  taskOperations: lightSceneTasks('switch', Object.assign({}, ...parts)).taskOperations!,
  otherOperationProps,
})
export const coloredTasks = createTasks(color, bright)
export const whiteTasks = createTasks(white, bright)
export const allTasks = createTasks(white, color, bright)
