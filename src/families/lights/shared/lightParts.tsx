import type { Params } from '../../../things/templates/template'
import type { ScreenNavigation } from '../../../core/module'
import { I18n, type TextKey, writePercent } from '../../../core/texts/I18n'
import type { SceneOperation, SceneOperationProps } from '../../../things/scenes/sceneContract'
import { type Rgb, rgbToHex, temperatureColor } from '../../../ui/colour/colour'
import { HuePlane, TemperaturePlane } from '../../../ui/colour/drawings'
import { QXCCTPalletNew } from '../../../ui/colour/QXCCTPalletNew'
import { QXColorPalletNew } from '../../../ui/colour/QXColorPalletNew'
import { LightSlider } from '../../../ui/sliders/LightSlider'
import { firstColor } from './LightChoice'
import { ScenePart } from './ScenePart'
import { SectionRow, sectionPallet } from './sections'

// White, colour and brightness as parts of a scene's action, each of which can be left out.

/**
 * A type's scene template says in `otherOperationProps` which parts exclude each other: a part is turned off when one of
 * `disabledIfEnabled` is turned on, or one of `disabledIfDisabled` is turned off. “On” is chosen when one of
 * `enabledIfEnabled` is turned on.
 */
export interface PartRules {
  disabledIfEnabled?: readonly string[]
  disabledIfDisabled?: readonly string[]
  enabledIfEnabled?: readonly string[]
}
/** Whether a change of another part turns off the part that has these rules. */
export function isEndedBy(key: string, value: unknown, rules: PartRules): boolean {
  const { disabledIfEnabled = [], disabledIfDisabled = [] } = rules
  if (key === 'switch') return value === 'off' && disabledIfDisabled.includes(key)
  const [name, suffix] = key.split('.')
  if (suffix !== 'disable') return false
  return (value ? disabledIfDisabled : disabledIfEnabled).includes(name!)
}

/**
 * Reads a part of a stored action; empty if the action doesn't have it. `args` keeps the stored form, which is written back
 * unless the user changes the part.
 */
export const storedPart = <V,>(
  Part: new (props: SceneOperationProps) => LightPart<V>,
  { key, device }: { key: string; device: any },
  value: V,
  stored: Params,
): SceneOperation[] => {
  const args = Object.fromEntries(Object.entries(stored).filter(([, param]) => param !== undefined))
  return Object.keys(args).length ? [Object.assign(new Part({ key, value, device, enable: true }), { args })] : []
}

/** A part of a scene's action that other parts can turn off. */
export abstract class LightPart<V> extends ScenePart<V> {
  /** Returns this part in the light's own params. */
  protected toParams(): Params {
    return { [this.key]: this.value }
  }
  override getServerParams(): Params {
    return this.disable ? {} : (this.args ?? this.toParams())
  }
  override choose(value: V | undefined, isOn: boolean): void {
    if (value !== undefined) this.args = undefined
    super.choose(value, isOn)
  }
  override onChangeOperation(key: string, value?: unknown): void {
    if (isEndedBy(key, value, this.otherProps)) this.disable = true
  }
}

interface Entry {
  type: string | number
  name: string
}
/** One of several modes or presets, chosen on a page of its own. */
export abstract class EntryPart<V extends string | number | undefined> extends LightPart<V> {
  protected abstract readonly source: readonly Entry[]
  private get entry(): Entry | undefined {
    return this.source.find(({ type }) => type === this.value)
  }
  describe(): string {
    return this.entry?.name ?? ''
  }
  renderChoice(choose: (value: V) => void, navigation?: ScreenNavigation) {
    const openPage = () =>
      navigation?.push('BlueToothLightChooseModeOrSceneScreen', {
        item: this.entry,
        source: this.source,
        isScene: this.key === 'scene',
        getTitle: () => I18n.t(this.title),
        onPressSave: ({ type }: Entry) => choose(type as V),
      })
    return <SectionRow name={this.describe()} onPress={openPage} />
  }
}

/** A brightness, in the light's own unit. */
export class BrightPart extends LightPart<number> {
  readonly title: TextKey = 'BRIGHTNESS'
  /** In the light's own unit. */
  private get range(): readonly [least: number, most: number] {
    const { minValue, maxValue } = this.device?.template?.protocolTemplate ?? {}
    return [minValue?.[this.key] ?? 1, maxValue?.[this.key] ?? 100]
  }
  override getDefaultValue(): number {
    return this.range[1]
  }
  override get figure(): string {
    return writePercent(Math.round((100 * Number(this.value)) / this.range[1]))
  }
  describe(): string {
    return `${I18n.t(this.title)} ${this.figure}`
  }
  renderChoice(choose: (value: number) => void) {
    const [min, max] = this.range
    return (
      <LightSlider
        {...{ min, max }}
        value={Number(this.value)}
        color={temperatureColor(50)}
        accessibilityLabel={I18n.t(this.title)}
        onChange={choose}
        onEnd={choose}
      />
    )
  }
}

/** White from cold (0) to warm, as most lamps count it. */
export class WhitePart extends LightPart<number> {
  readonly title: TextKey = 'RGB_WHITE_LIGHT'
  override getDefaultValue(): number {
    return 50
  }
  describe(): string {
    const warmth = Number(this.value)
    if (warmth < 34) return I18n.t('COLD_WARM_LED_COLD_LIGHT')
    return I18n.t(warmth > 66 ? 'COLD_WARM_LED_WARM_LIGHT' : 'COLD_WARM_LED_MIDDLE_LIGHT')
  }
  renderChoice(choose: (value: number) => void) {
    return (
      <QXCCTPalletNew
        svgComp={<TemperaturePlane {...sectionPallet()} />}
        defaultTemperature={100 - Number(this.value)}
        onChangeTemperature={(next, isLast) => isLast && choose(100 - Math.round(next))}
      />
    )
  }
}

/** A colour, stored in three params. */
export class ColorPart extends LightPart<Rgb> {
  readonly title: TextKey = 'RGB_COLOURFUL_LIGHT'
  override getDefaultValue(): Rgb {
    return firstColor
  }
  describe(): string {
    const { r, g, b } = this.value
    return `${I18n.t('SWEEPING_ROBOT_MODE_COLOR')} ${rgbToHex(r, g, b).toUpperCase()}`
  }
  renderChoice(choose: (value: Rgb) => void) {
    return (
      <QXColorPalletNew
        selfColorPickerSVG={<HuePlane {...sectionPallet()} />}
        defaultColor={this.value}
        onChangeColor={(r, g, b, isLast) => isLast && choose({ r, g, b })}
      />
    )
  }
  protected override toParams(): Params {
    const { r, g, b } = this.value
    return { colorR: r, colorG: g, colorB: b }
  }
  static override createWithObject({ colorR, colorG, colorB }: Params, device: any, key = ''): SceneOperation[] {
    const value = { r: colorR ?? 0, g: colorG ?? 0, b: colorB ?? 0 }
    return storedPart(this as never, { key, device }, value, { colorR, colorG, colorB })
  }
}
