/*
 * Lets a scene set a light's brightness or leave it out. The operation holds the level and whether
 * it is disabled; `renderTaskPicker` seeds `LevelSection` with both, and the section reports each
 * change back, which updates the operation and then tells the editor. The subclass changes just
 * the title and the slider's colour.
 */
import { useState } from 'react'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { type OnChangeOperation, SceneOperation, type SceneOperationProps } from '../../../things/scenes/sceneContract'
import type { Params } from '../../../things/templates/template'
import { temperatureColor } from '../../../ui/colour/colour'
import { LightSlider } from '../../../ui/sliders/LightSlider'
import { TimerOperatorSection } from './sections'

interface SectionProps {
  title: string
  isOn: boolean
  level: number
  range: readonly [least: number, most: number]
  color: string
  onChange(level: number, isOn: boolean): void
}

/** One level that a scene may set, or leave as it is. */
function LevelSection({ title, range: [min, max], color, ...start }: SectionProps) {
  // The props only seed these states; later values from the parent don't replace what the user
  // sees.
  const [isOn, turn] = useState(start.isOn)
  const [level, setLevel] = useState(start.level)
  // Switching the section off passes the current level along, so switching it on again brings that
  // level back.
  const change = (next: number, on = true) => {
    turn(on)
    setLevel(next)
    start.onChange(next, on)
  }
  return (
    <TimerOperatorSection
      title={title}
      value={isOn ? `${Math.round((100 * level) / max)}%` : undefined}
      ifForbid={!isOn}
      onDisableChanged={(on) => change(level, on)}
    >
      {isOn && (
        <LightSlider
          {...{ min, max, color }}
          value={level}
          accessibilityLabel={title}
          onChange={(next) => change(next)}
          onEnd={(next) => change(next)}
        />
      )}
    </TimerOperatorSection>
  )
}

/** How bright a light shall be in a scene, in its own measure. */
export class LightBrightOperation extends SceneOperation<number | string> {
  static readonly ACTION_BRIGHT_KEY = 'bright'
  static readonly ACTION_CHANNEL0_KEY = 'channel0'
  static readonly ACTION_BRIGHTNESS_KEY = 'brightness'
  protected readonly title: TextKey = 'BRIGHTNESS'
  protected readonly color = temperatureColor(50)

  constructor(props: SceneOperationProps) {
    super(props)
    // Without a stored value the action doesn't set this level, so the part begins switched off.
    this.disable ||= props.value === undefined
  }
  private get range(): readonly [number, number] {
    const { minValue, maxValue } = this.device.template.protocolTemplate
    return [minValue?.[this.key] ?? 1, maxValue?.[this.key] ?? 100]
  }
  override getDefaultValue(): number {
    // The range is read from the device's template, so without a device the default is a plain
    // 100.
    return this.device ? this.range[1] : 100
  }
  override getDesc(): string {
    if (this.disable) return ''
    // The percentage is a share of the maximum and ignores the minimum: with a range of 10 to
    // 1000, a level of 250 reads 25%.
    return `${I18n.t(this.title)} ${Math.round((100 * Number(this.value)) / this.range[1])}%`
  }
  override getServerParams(): Params {
    return this.disable ? {} : { [this.key]: Number(this.value) }
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return (
      <LevelSection
        title={I18n.t(this.title)}
        isOn={!this.disable}
        level={Number(this.value)}
        range={this.range}
        color={this.color}
        onChange={(level, isOn) => {
          // Kept before `disable` is overwritten, to tell a switch from a move. For the key
          // `bright`, switching on reports `bright.disable` with false, while a move to 40 reports
          // `bright` with 40.
          const wasOff = this.disable
          this.value = level
          this.disable = !isOn
          onChange?.(
            wasOff === this.disable ? this.key : `${this.key}.disable`,
            wasOff === this.disable ? level : !isOn,
          )
        }}
      />
    )
  }
  /** A light that goes off has no brightness. */
  override onChangeOperation(key: string, value?: unknown): void {
    // This only disables: a later "on" doesn't bring the brightness back by itself.
    if ((key === 'switch' || key === 'state') && value === 'off') this.disable = true
  }
}

/** The warm half of a lamp that has two lights in it. */
export class LightColorGOperation extends LightBrightOperation {
  static readonly ACTION_COLORG_KEY = 'colorG'
  static readonly ACTION_CHANNEL1_KEY = 'channel1'
  protected override readonly title: TextKey = 'LIGHT_WARM_HALF'
  protected override readonly color = temperatureColor(0)
}
