import { I18n } from '../../../core/texts/I18n'
import { toNumber } from '../../../core/util/outside'
import type { Params } from '../../../things/templates/template'
import type { Rgb } from '../../../ui/colour/colour'
import type { Light } from '../../../ui/sliders/Lamp'
import type { NumberedScene } from '../shared/lightScenes'
import { LIGHT_PROTOCOL } from '../shared/LIGHT_PROTOCOL'
import { lightType } from '../shared/lightType'
import { type ModeLamp, toShade, toWhiteType, whiteTypes } from '../shared/ModeLamp'
import type { TabName, Tabs } from '../shared/settings'

const maxLevel = 255
const scenes: readonly NumberedScene[] = [
  { key: 3, title: 'RGB_GoodNight', icon: 'moonStar', colors: ['#FFB25E'] },
  { key: 4, title: 'RGB_Reading', icon: 'bookOpen', colors: ['#FFF0D2'] },
  {
    key: 5,
    title: 'RGB_Party',
    icon: 'partyPopper',
    colors: ['#FF4D6D', '#FFD23F', '#3BCEAC', '#7A5CFF'],
    transition: 'jump',
    speed: 70,
  },
  { key: 6, title: 'RGB_Leisure', icon: 'sofa', colors: ['#FFD6A0', '#F7B7FF', '#BFEFFF'], transition: 'gradual' },
]

/** A bulb with two whites and three colours. Each has a param for its level, which is a text. */
export class FIVE_COLOR_BULB_PROTOCOL extends LIGHT_PROTOCOL implements ModeLamp {
  static readonly MODE_COLOR = 1
  static readonly MODE_WHITE = 2
  static readonly MODE_NIGHT = 3
  static readonly MODE_READ = 4
  static readonly MODE_PARTY = 5
  static readonly MODE_RELAX = 6

  protected override get switchKey() {
    return 'state'
  }
  private get mode(): number {
    return toNumber(this.params['zyx_mode'], -1)
  }
  /** The reported level of one of the bulb's lights: 0 and 1 are the whites, 2 to 4 the colours. */
  private getLevel(channel: number, otherwise = 0): number {
    return toNumber(this.params[`channel${channel}`], otherwise)
  }
  isColorMode(): boolean {
    return this.mode === FIVE_COLOR_BULB_PROTOCOL.MODE_COLOR
  }
  isWhiteMode(): boolean {
    return this.mode === FIVE_COLOR_BULB_PROTOCOL.MODE_WHITE
  }
  isSceneMode(): boolean {
    return this.runningScene !== undefined
  }
  /** The white that is shown, as one of the `whiteTypes`. */
  getColdWarmType(): number {
    const [cold, warm] = [this.getLevel(0), this.getLevel(1)]
    if (cold && !warm) return whiteTypes.TYPE_COLD
    return warm && !cold ? whiteTypes.TYPE_WARM : whiteTypes.TYPE_MIDDLE
  }
  /** The level of the white. A bulb that shows a colour doesn't report one; then it is the highest. */
  private get whiteLevel(): number {
    return Math.max(this.getLevel(0), this.getLevel(1)) || maxLevel
  }
  /** The params for one of the `whiteTypes`. */
  switchColdWarm(type: number, level = this.whiteLevel): Params {
    return {
      zyx_mode: FIVE_COLOR_BULB_PROTOCOL.MODE_WHITE,
      channel0: type === whiteTypes.TYPE_WARM ? '0' : String(level),
      channel1: type === whiteTypes.TYPE_COLD ? '0' : String(level),
    }
  }
  /** The params that put the bulb into one of its modes. */
  zyxMode(mode: number): Params {
    return { zyx_mode: mode }
  }

  toScene(scene: number): Params {
    return this.zyxMode(scene)
  }
  getScenes() {
    return scenes.map(({ title, ...scene }) => ({ ...scene, name: I18n.t(title) }))
  }
  get runningScene(): number | undefined {
    return scenes.find(({ key }) => key === this.mode)?.key
  }
  /** Whether the bulb shows a colour or white; undefined while a scene runs. */
  get shownKind(): TabName | undefined {
    return this.isColorMode() ? 'color' : this.isWhiteMode() ? 'white' : undefined
  }
  /** The colour and brightness of the bulb while a scene runs, or until it has reported its mode. */
  get sceneLight(): Light {
    const scene = scenes.find(({ key }) => key === this.mode)
    return { brightness: 100, color: scene?.colors[0] ?? '#FFE7C4' }
  }
  getTabs(): Tabs {
    const { MODE_COLOR, MODE_WHITE } = FIVE_COLOR_BULB_PROTOCOL
    return {
      white: {
        brightness: this.whiteLevel,
        range: [25, maxLevel],
        value: toShade(this.getColdWarmType()),
        isOneOfThree: true,
        toParams: (_, { brightness, value }) => this.switchColdWarm(toWhiteType(value), brightness),
        choose: () => this.zyxMode(MODE_WHITE),
      },
      color: {
        value: { r: this.getLevel(2, maxLevel), g: this.getLevel(3), b: this.getLevel(4) },
        toParams: (_, { value }) => ({ zyx_mode: MODE_COLOR, ...toChannels(value) }),
        choose: () => this.zyxMode(MODE_COLOR),
      },
    }
  }
}
const toChannels = ({ r, g, b }: Rgb): Params => ({ channel2: String(r), channel3: String(g), channel4: String(b) })

export default lightType({
  uiid: 22,
  name: 'Five-colour bulb',
  page: 'Uiid22_FiveColorBulb_DetailScreen',
  protocol: FIVE_COLOR_BULB_PROTOCOL,
  key: 'state',
})
