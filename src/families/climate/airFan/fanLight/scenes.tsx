import type { ScreenNavigation } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { lookUp } from '../../../../core/util/outside'
import { joinStates, sayPart } from '../../../../things/cards/joinStates'
import {
  describeWord,
  MultiChannelSwitchOperation,
} from '../../../../things/kits/channelSwitch/MultiChannelSwitchOperation'
import type { Channel } from '../../../../things/kits/channelSwitch/records'
import {
  type OnChangeOperation,
  type SceneOperationProps,
  VERIFY_CODE,
  type Verified,
  verified,
} from '../../../../things/scenes/sceneContract'
import type { SceneTemplate } from '../../../../things/templates/template'
import { FanLightSceneOperationComponent } from './FanLightSceneOperationComponent'
import { fan, type FanState, findWord, gearNames, lamp, readFan, toFan } from './gears'

export type Part = 'light' | 'fan'
const names = { light: 'fan_light', fan: 'FAN' } as const

/** What a scene does with lamp and fan, or the states that it waits for. Conditions have no gears, only on and off. */
export class FanLightSceneOperation extends MultiChannelSwitchOperation {
  constructor(props: SceneOperationProps) {
    super(props)
    this.disable ||= !this.value.length
  }

  /** Returns "on", "off" or a gear; undefined if the lamp or fan stays as it is. */
  read(part: Part): string | undefined {
    if (this.disable) return undefined
    if (part === 'light') return findWord(this.value, lamp)
    return readFan(this.value) ?? findWord(this.value, fan)
  }
  /** The text for what `read` returns. Other clients also store "flip" and "keep". */
  describe(part: Part): string | undefined {
    const word = this.read(part)
    const gear = lookUp(gearNames, word)
    return gear ? I18n.t(gear) : word && describeWord(word)
  }
  /** Sets the lamp or the fan to "on", "off" or a gear. Without a `word` it stays as it is. */
  private write(part: Part, word: string | undefined, isCondition: boolean): void {
    const others = this.value.filter(({ outlet }) => (outlet === lamp) === (part === 'fan'))
    const next = word ? toChannels(part, word, isCondition) : []
    this.value = part === 'light' ? [...next, ...others] : [...others, ...next]
    this.disable = !this.value.length
  }

  override verify(): Verified {
    if (this.value.length) return verified
    return { error: VERIFY_CODE.NO_CHOOSE_CHANNEL, msg: I18n.t('PLEASE_CHOOSE_OPERATION') }
  }
  override getDesc(): string {
    const parts = (['light', 'fan'] as const).flatMap((part) => {
      const text = this.describe(part)
      return text ? [sayPart(I18n.t(names[part]), text)] : []
    })
    return joinStates(parts)
  }
  /** Empty: lists of actions then show the device's name with `getDesc`. */
  override getSentence(): string {
    return ''
  }

  private renderPicker(isCondition: boolean, onChange?: OnChangeOperation, navigation?: ScreenNavigation) {
    return (
      <FanLightSceneOperationComponent
        operation={this}
        isCondition={isCondition}
        navigation={navigation!}
        onChoose={(part, word) => {
          this.write(part, word, isCondition)
          onChange?.(this.key, this.value, this.disable)
        }}
      />
    )
  }
  override renderConditionPicker(onChange?: OnChangeOperation, _device?: unknown, navigation?: ScreenNavigation) {
    return this.renderPicker(true, onChange, navigation)
  }
  override renderTaskPicker(onChange?: OnChangeOperation, _device?: unknown, navigation?: ScreenNavigation) {
    return this.renderPicker(false, onChange, navigation)
  }
}

/** The channels that turn the lamp or the fan "on", "off" or to a gear, as the device has them. */
function toChannels(part: Part, word: string, isCondition: boolean): Channel[] {
  if (part === 'light') return [{ switch: word, outlet: lamp }]
  return isCondition ? [{ switch: word, outlet: fan }] : toFan(word as FanState)
}

const operations = { [FanLightSceneOperation.ACTION_SWITCHES_KEY]: FanLightSceneOperation }
export const fanLightScenes: SceneTemplate = {
  conditionOperations: operations,
  taskOperations: operations,
  meanWhile: false,
  sceneSupportGroupThing: true,
}
