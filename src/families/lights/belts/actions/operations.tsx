import { I18n, type TextKey, writePercent } from '../../../../core/texts/I18n'
import type { ScreenNavigation } from '../../../../core/module'
import { stateOf } from '../../../../things/protocol/stateOf'
import type { SceneOperation, SceneOperationProps } from '../../../../things/scenes/sceneContract'
import type { Params } from '../../../../things/templates/template'
import { QXColorPalletNew } from '../../../../ui/colour/QXColorPalletNew'
import { LightChoice } from '../../shared/LightChoice'
import { lightSceneTasks } from '../../shared/lightSceneTasks'
import { ScenePart } from '../../shared/ScenePart'
import { SectionRow } from '../../shared/sections'
import { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { beltModes, getTempoKeys } from '../protocol/state'
import { getSceneName } from '../scenes/sceneMap'

/**
 * The light that a scene's action sets on an LED strip (“belt”): a colour, a built-in scene or one of the user's own.
 * An action that turns the belt off has none of them.
 */
abstract class BeltOperation extends ScenePart {
  override getServerParams(): Params {
    return this.disable ? {} : { switch: 'on', ...this.value }
  }
  /** Takes this part out of the action when the belt is turned off or another part is chosen: it shows only one of them. */
  override onChangeOperation(key: string, value?: unknown): void {
    const isOff = key === 'switch' && value !== 'on'
    const isOther = key !== 'switch' && key.split('.')[0] !== this.key && value !== true
    if (isOff || isOther) this.disable = true
  }
}

/**
 * Returns a function that reads one of these parts from an action; `isOwn` tells which modes belong to the part. An action
 * that turns the belt off has no parts. Mode -1 leaves the belt's mode unchanged.
 */
const createReader =
  (Operation: new (props: SceneOperationProps) => SceneOperation, isOwn: (mode: number) => boolean) =>
  (params: Params, device: any, key = ''): SceneOperation[] => {
    const { switch: state = 'on', ...value } = params
    const isSet = state === 'on' && Object.keys(value).length > 0
    return isSet && isOwn(Number(value['mode'] ?? -1)) ? [new Operation({ key, value, device, enable: true })] : []
  }

const isWhite = (mode: number): boolean => mode === beltModes.warmth || mode === beltModes.white
/** Sets a colour. If another app has stored a white or only a brightness, the user can change that, too. */
export class BeltColorOperation extends BeltOperation {
  private get isBrightness(): boolean {
    const { mode, colorR, bright } = this.value
    return mode === undefined && colorR === undefined && bright !== undefined
  }
  get title(): TextKey {
    if (this.isBrightness) return 'BRIGHTNESS'
    return isWhite(this.value['mode']) ? 'RGB_WHITE_LIGHT' : 'RGB_COLOURFUL_LIGHT'
  }
  override getDefaultValue(): Params {
    return { mode: beltModes.disk, colorR: 255, colorG: 96, colorB: 32 }
  }
  describe(): string {
    return this.isBrightness ? `${I18n.t(this.title)} ${writePercent(this.value['bright'])}` : I18n.t(this.title)
  }
  renderChoice(choose: (value: Params) => void) {
    const {
      mode,
      colorR: r = 255,
      colorG: g = 96,
      colorB: b = 32,
      bright: brightness,
      colorTemp: temperature,
    } = this.value
    if (isWhite(mode) || this.isBrightness)
      return (
        <LightChoice
          kinds={['white']}
          hasOneWhite={mode !== beltModes.warmth}
          chosenLight={{ kind: 'white', brightness, temperature }}
          onChange={({ brightness: bright, temperature: colorTemp }) =>
            choose({
              ...this.value,
              ...(bright !== undefined && { bright }),
              ...(colorTemp !== undefined && { colorTemp }),
            })
          }
        />
      )
    return (
      <QXColorPalletNew
        pickerSize="middle1"
        defaultColor={{ r, g, b }}
        onChangeColor={(red, green, blue, isLast) =>
          isLast && choose({ ...this.value, mode: beltModes.disk, colorR: red, colorG: green, colorB: blue })
        }
      />
    )
  }
  static override createWithObject = createReader(BeltColorOperation, (mode) => mode < beltModes.rhythm)
}

/** One of the belt's scenes, with its speed and brightness, chosen on a page of its own. */
abstract class PageOperation extends BeltOperation {
  protected abstract readonly page: string
  renderChoice(choose: (value: Params) => void, navigation?: ScreenNavigation) {
    const openPage = () =>
      navigation?.push(this.page, { value: this.value, callBack: choose, thing: this.device, isNew: this.disable })
    return <SectionRow name={this.describe()} onPress={openPage} />
  }
}
/** One of the belt's built-in scenes, or music. */
export class BeltModeOperation extends PageOperation {
  readonly title = 'RGB_SCENARIO'
  protected readonly page: string = 'LightBeltModePickerPage'
  override getDefaultValue(): Params {
    return { mode: beltModes.own + 1 }
  }
  describe(): string {
    const { mode, name } = this.value
    if (mode === beltModes.rhythm) return I18n.t('MUSIC_VISUALIZER')
    if (mode === beltModes.own) return name ?? I18n.t('DIY_JIANBIAN')
    const speed = this.value[getTempoKeys(mode).speed]
    return speed === undefined
      ? getSceneName(mode)
      : `${getSceneName(mode)}, ${I18n.t('CHANGE_SPEED')} ${writePercent(speed)}`
  }
  static override createWithObject = createReader(
    BeltModeOperation,
    (mode) => mode >= beltModes.rhythm && mode !== beltModes.own,
  )
}
/** Like `BeltModeOperation`, for belts whose scenes are sorted by type. */
export class BeltMapOperation extends BeltModeOperation {
  protected override readonly page = 'LightSceneMapPickerPage'
  override getDefaultValue(): Params {
    return { mode: beltModes.own + 2 }
  }
  static override createWithObject = createReader(BeltMapOperation, (mode) => mode >= beltModes.rhythm)
}
/** One of the scenes that the user has composed. */
export class BeltOwnSceneOperation extends PageOperation {
  readonly title = 'DIY_JIANBIAN'
  protected readonly page = 'ColorMoreScenePickerComponentPage'
  private get belt(): RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL | undefined {
    return stateOf(this.device, RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL)
  }
  override getDefaultValue(): Params {
    const { data, name } = this.belt?.getDIYSceneMode(0) ?? {}
    return { mode: beltModes.own, ...data, ...(name && { name }) }
  }
  /** Shown if there are scenes to choose from, or if the action has one: its copy also works after the scene was deleted. */
  override renderTaskPicker(...options: Parameters<PageOperation['renderTaskPicker']>) {
    const hasScenes = Boolean(this.belt?.getCustomizeAllScene().data.length)
    return hasScenes || !this.disable ? super.renderTaskPicker(...options) : <></>
  }
  describe(): string {
    return this.value['name'] ?? I18n.t(this.title)
  }
  static override createWithObject = createReader(BeltOwnSceneOperation, (mode) => mode === beltModes.own)
}

const colour = { colorR: BeltColorOperation }
/** Scene actions of belts with few built-in scenes. */
export const modeBelts = lightSceneTasks('switch', {
  ...colour,
  mode: BeltModeOperation,
  diyMode: BeltOwnSceneOperation,
})
/** Scene actions of belts whose built-in scenes are sorted by type. */
export const mapBelts = lightSceneTasks('switch', { ...colour, mode: BeltMapOperation })
