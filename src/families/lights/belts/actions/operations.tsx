import { useState } from 'react'
import { I18n, type TextKey } from '../../../../core/texts/I18n'
import type { ScreenNavigation } from '../../../../core/module'
import {
  type OnChangeOperation,
  SceneOperation,
  type SceneOperationProps,
} from '../../../../things/scenes/sceneContract'
import type { Params } from '../../../../things/templates/template'
import type { Rgb } from '../../../../ui/colour/colour'
import { QXColorPalletNew } from '../../../../ui/colour/QXColorPalletNew'
import { litTasks } from '../../shared/litTasks'
import { SectionRow, TimerOperatorSection } from '../../shared/sections'
import { beltModes, getTempoKeys } from '../protocol/state'
import { getSceneName } from '../scenes/sceneMap'

interface EditorProps {
  operation: BeltOperation<any>
  onChange?: OnChangeOperation | undefined
  navigation?: ScreenNavigation | undefined
}
/** A part of the belt's light that a scene may set, with a switch that leaves it out. */
function Editor({ operation, onChange, navigation }: EditorProps) {
  const [, draw] = useState(0)
  const change = (value: unknown, isOn: boolean) => {
    const wasOff = operation.disable
    operation.choose(value, isOn)
    draw((count) => count + 1)
    onChange?.(wasOff === isOn ? `${operation.key}.disable` : operation.key, wasOff === isOn ? !isOn : operation.value)
  }
  return (
    <TimerOperatorSection
      title={I18n.t(operation.title)}
      ifForbid={operation.disable}
      onDisableChanged={(isOn) => change(undefined, isOn)}
    >
      {!operation.disable && operation.renderChoice((value) => change(value, true), navigation)}
    </TimerOperatorSection>
  )
}

/** Colour, scene and own scene exclude each other, and a belt that goes off has none. */
export abstract class BeltOperation<V = Params> extends SceneOperation<V> {
  abstract readonly title: TextKey
  abstract renderChoice(choose: (value: V) => void, navigation?: ScreenNavigation): React.ReactNode
  abstract describe(): string

  constructor(props: SceneOperationProps) {
    super(props)
    this.disable ||= props.value === undefined
  }
  choose(value: V | undefined, isOn: boolean): void {
    this.value = value ?? this.value
    this.disable = !isOn
  }
  override getServerParams(): Params {
    return this.disable ? {} : { switch: 'on', ...this.value }
  }
  override getDesc(): string {
    return this.disable ? '' : this.describe()
  }
  override renderTaskPicker(onChange?: OnChangeOperation, _device?: any, navigation?: ScreenNavigation) {
    return <Editor key={String(this.disable)} operation={this} {...{ onChange, navigation }} />
  }
  override onChangeOperation(key: string, value?: unknown): void {
    const isOff = key === 'switch' && value !== 'on'
    const isOther = key !== 'switch' && key.split('.')[0] !== this.key && value !== true
    if (isOff || isOther) this.disable = true
  }
}

/** The params of an action that are for one of these. */
const read =
  (Operation: new (props: SceneOperationProps) => SceneOperation, isOwn: (mode: number) => boolean) =>
  (params: Params, device: any, key = ''): SceneOperation[] => {
    const { switch: _, ...value } = params
    return isOwn(Number(params['mode'] ?? -1)) ? [new Operation({ key, value, device, enable: true })] : []
  }

export class BeltColorOperation extends BeltOperation {
  readonly title = 'RGB_COLOURFUL_LIGHT'
  override getDefaultValue(): Params {
    return { mode: beltModes.disk, colorR: 255, colorG: 96, colorB: 32 }
  }
  describe(): string {
    return I18n.t(this.title)
  }
  renderChoice(choose: (value: Params) => void) {
    const { colorR: r, colorG: g, colorB: b } = this.value
    const color: Rgb = { r, g, b }
    return (
      <QXColorPalletNew
        pickerSize="middle1"
        defaultColor={color}
        onChangeColor={(red, green, blue, isLast) =>
          isLast && choose({ ...this.value, mode: beltModes.disk, colorR: red, colorG: green, colorB: blue })
        }
      />
    )
  }
  static override createWithObject = read(BeltColorOperation, (mode) => mode >= 0 && mode < beltModes.rhythm)
}

/** One of the belt's scenes, with its speed and brightness, chosen on a page of its own. */
abstract class PageOperation extends BeltOperation {
  protected abstract readonly page: string
  renderChoice(choose: (value: Params) => void, navigation?: ScreenNavigation) {
    const open = () => navigation?.push(this.page, { value: this.value, callBack: choose, thing: this.device })
    return <SectionRow name={this.describe()} onPress={open} />
  }
}
export class BeltModeOperation extends PageOperation {
  readonly title = 'RGB_SCENARIO'
  protected readonly page: string = 'LightBeltModePickerPage'
  override getDefaultValue(): Params {
    return { mode: beltModes.own + 1 }
  }
  describe(): string {
    const { mode } = this.value
    const speed = this.value[getTempoKeys(mode).speed]
    return speed === undefined ? getSceneName(mode) : `${getSceneName(mode)}, ${I18n.t('CHANGE_SPEED')} ${speed}%`
  }
  static override createWithObject = read(BeltModeOperation, (mode) => mode > beltModes.own)
}
export class BeltMapOperation extends BeltModeOperation {
  protected override readonly page = 'LightSceneMapPickerPage'
  override getDefaultValue(): Params {
    return { mode: beltModes.own + 2 }
  }
  static override createWithObject = read(BeltMapOperation, (mode) => mode > beltModes.own)
}
export class BeltOwnSceneOperation extends PageOperation {
  readonly title = 'DIY_JIANBIAN'
  protected readonly page = 'ColorMoreScenePickerComponentPage'
  override getDefaultValue(): Params {
    return this.protocol?.getDIYSceneMode(0).data ?? { mode: beltModes.own }
  }
  describe(): string {
    return this.value['name'] ?? I18n.t(this.title)
  }
  static override createWithObject = read(BeltOwnSceneOperation, (mode) => mode === beltModes.own)
}

const colour = { colorR: BeltColorOperation }
export const modeBelts = litTasks('switch', { ...colour, mode: BeltModeOperation, diyMode: BeltOwnSceneOperation })
export const mapBelts = litTasks('switch', { ...colour, mode: BeltMapOperation })
