/*
 * Lets a scene's action start one of a lamp's numbered modes. The picker writes the choice into
 * `value` and `disable`, and `getServerParams` has the lamp's protocol turn them into params.
 * While `disable` is set, the action contributes no mode: its description and params are empty.
 * Other parts of the same action report their changes through `onChangeOperation`, which can
 * switch this part off.
 */
import { createRef } from 'react'
import { I18n } from '../../../core/texts/I18n'
import {
  type OnChangeOperation,
  SceneOperation,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../../things/scenes/sceneContract'
import type { Params } from '../../../things/templates/template'
import { LightModePicker, type LightModePickerHandle } from '../../../ui/pickers/LightModePicker'
import type { BED_LAMP_PROTOCOL } from './BED_LAMP_PROTOCOL'

/** Puts a lamp into one of its numbered modes. */
export class BriskoLightModeOperation extends SceneOperation<number> {
  static readonly ACTION_MODE_KEY = 'mode'
  /** The lowest and the highest mode. */
  static readonly ACTION_PARAMS: Params = { mode: [1, 4] }
  private readonly picker = createRef<LightModePickerHandle>()

  constructor(props: SceneOperationProps) {
    super(props)
    // `||=` keeps a `disable` that is already true, and otherwise sets it only if no mode was
    // passed in.
    this.disable ||= props.value === undefined // a new action only switches the lamp
  }
  override getDefaultValue(): number {
    return 1
  }
  private get lamp(): BED_LAMP_PROTOCOL {
    return this.protocol as BED_LAMP_PROTOCOL
  }
  /** The device type's function that returns the name of a mode. */
  private get modeStr(): ((mode: number) => string | undefined) | undefined {
    return this.device.template.uiTemplate?.modeStr
  }
  override verify(): Verified {
    // A missing mode, or mode 0, is an error only while this part is enabled.
    return this.value || this.disable ? verified : { error: VERIFY_CODE.SINGLE_SWITCH_IS_NULL }
  }
  override getDesc(): string {
    return this.disable ? '' : (this.modeStr?.(this.value) ?? '')
  }
  override getServerParams(): Params {
    // The lamp adds its scene mode to the params: mode 3 gives `{ light_type: 3, mode: 3 }`.
    return this.disable ? {} : this.lamp.getChangeModeParams(this.key, this.value)
  }

  /** The modes for the picker. */
  _getModeList() {
    // Both limits are included, hence the + 1: limits of 1 and 8 give eight modes, numbered 1 to
    // 8. A mode without a name is listed by its number.
    const count = this.lamp.getMaxValue(this.key) - this.lamp.getMinValue(this.key) + 1
    return Array.from({ length: count }, (_, index) => index + 1).map((value) => ({
      name: this.modeStr?.(value) ?? String(value),
      value,
      isSelect: this.value === value,
    }))
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return (
      <LightModePicker
        ref={this.picker}
        title={I18n.t('RGB_SCENARIO')}
        modeList={this._getModeList()}
        initMode={this.value}
        defaultDisable={this.disable}
        onDisableChanged={(flag) => {
          this.disable = flag
          // Other parts see a key such as "mode.disable", as opposed to the plain "mode" that
          // reports a new value.
          onChange?.(`${this.key}.disable`, flag, flag)
        }}
        onModeChanged={(mode) => {
          this.value = mode
          onChange?.(this.key, mode)
        }}
      />
    )
  }

  /** Takes the mode out of the action when another part turns the lamp off or sets a colour. */
  override onChangeOperation(key: string, value?: unknown): void {
    const { lightLinkWithMode } = this.device.template.sceneTemplate?.linkSetting ?? {}
    // "flip" counts as off, too, because the lamp may end up off and a mode would contradict that.
    const isOff = key === 'switch' && (value === 'off' || value === 'flip')
    const isColored = (key === 'colorR.disable' || key === 'colorG.disable') && value === false
    // Enabling the brightness conflicts with a mode only for device types that set
    // `lightLinkWithMode` to exactly true.
    const isDimmed = key === 'brightness.disable' && !value && lightLinkWithMode === true
    if (!isOff && !isColored && !isDimmed) return
    this.disable = true
    // The picker is also told directly; if it isn't mounted, only the flag above changes.
    this.picker.current?.setDisable(true)
  }
}
