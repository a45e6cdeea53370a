import type { Pace } from '../../../../things/kits/pacer/Pacer'
import type { Params } from '../../../../things/templates/template'
import { fromHsv, hexToRgb, type Rgb, rgb2Hsv, rgbToHex } from '../../../../ui/colour/colour'
import type { TabName, Tabs } from '../../shared/settings'
import { LISTENING_LIGHT_PROTOCOL, type ChosenCommand } from './LISTENING_LIGHT_PROTOCOL'
import { commands166 } from './commands166'
import type { WantedLight } from './wanted'

/** The numbers of commands that scenes send; most differ from those that pages send. */
const fromScene = { light: 146, mode: 150, toggle: 17 }

/** The full form of a colour: these lamps can't show paler ones. */
const toFullHex = (color: Rgb): string => fromHsv({ ...rgb2Hsv(color), s: 1, v: 1 })
export const toFullColor = (color: Rgb): Rgb => hexToRgb(toFullHex(color))

/** A lamp with colour and white, and the commands of the first series. */
export class BLUETOOTH_LIGHT166_QJ_PROTOCOL extends LISTENING_LIGHT_PROTOCOL {
  protected readonly table = commands166
  readonly pairCommand: string = 'sendPairCode'
  readonly lightKinds: readonly TabName[] = ['white', 'color']
  override readonly pace: Pace = { interval: 200, end: 150, step: 2, repeats: true }

  get R(): number {
    return this.color.r
  }
  get G(): number {
    return this.color.g
  }
  get B(): number {
    return this.color.b
  }
  /** The colour that the user has chosen, as long as the lamp still shows its full form. */
  get boxColor(): Rgb {
    const { boxColor } = this.last.values
    return boxColor && toFullHex(boxColor) === rgbToHex(this.R, this.G, this.B) ? boxColor : this.color
  }

  protected chooseCommand({ bright, colorTemp, color, lightMode, switch: word }: WantedLight): ChosenCommand {
    const createLight = (name: keyof typeof commands166): ChosenCommand => ({ name, fromScene: fromScene.light })
    const hasBright = bright !== undefined
    if (hasBright && colorTemp !== undefined) return createLight('colorTemperatureAndBright')
    if (hasBright && color) return createLight('selectRGBAndBright')
    if (colorTemp !== undefined) return createLight('selectWTColourTemp')
    if (color) return createLight('selectRGB')
    if (hasBright) return createLight('selectLightIntensity')
    if (lightMode) return { name: lightMode, fromScene: fromScene.mode }
    return { name: word === 'on' ? 'turnOn' : 'turnOff', fromScene: fromScene.toggle }
  }
}

/** A plant light with two colours and up to three channels. It has the same commands. */
export class BLUETOOTH_LIGHT_QJ_PROTOCOL extends BLUETOOTH_LIGHT166_QJ_PROTOCOL {
  override readonly lightKinds: readonly TabName[] = ['white']
  protected override readonly defaultBright = 50

  /** Plant lights have two colours, but no whites between them. */
  override getTabs(): Tabs {
    const { value: _, ...white } = super.getTabs().white!
    return { white }
  }

  /** Deletes all countdowns of the lamp. */
  clearDelays(): Params {
    return this.toggleIndex('clearDelays')
  }
}
