import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { type OnChangeOperation, SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { ShieldOff } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { cloudGuard } from './cloudModes'
import { modeLooks, nameMode } from './guard'

/** 0 disarms; the modes are counted from 1. */
interface Defence {
  defence: number
}
interface Item {
  isChoosed: boolean
  alarmInfo: Defence
}
const choices = [0, 1, 2, 3]

function describe(hub: Thing, defence: number): string {
  if (defence === 0) return I18n.t('DISARM')
  const place = defence - 1
  return modeLooks[place] ? nameMode(place, cloudGuard.getMode(hub, place).known().name) : ''
}

interface Props {
  thing: Thing
  defaultValue: Defence
  disable: boolean
  /** Gets all choices after each change. */
  onSubmitSwitch(items: Item[]): void
}
/** Disarms, or arms one of the modes; a second press takes the choice back. */
const DefenceModePicker = observer(function DefenceModePicker({ thing, defaultValue, disable, onSubmitSwitch }: Props) {
  const [chosen, setChosen] = useState(disable ? undefined : defaultValue.defence)
  const press = (defence: number) => {
    const next = defence === chosen ? undefined : defence
    setChosen(next)
    onSubmitSwitch(choices.map((one) => ({ isChoosed: one === next, alarmInfo: { defence: one } })))
  }
  return (
    <View style={{ marginHorizontal: HorizontalSize(30) }}>
      <Group title={I18n.t('SMART_SECURITY')}>
        {choices.map((defence) => (
          <Row
            key={defence}
            icon={modeLooks[defence - 1]?.icon ?? ShieldOff}
            name={describe(thing, defence)}
            picked={defence === chosen}
            onPress={() => press(defence)}
          />
        ))}
      </Group>
    </View>
  )
})

/** What a scene does with a hub that guards the home. */
export class DefenceModeOperation extends SceneOperation<Defence> {
  static readonly DEVICE_FEATURE = 'DEVICE_FEATURE'
  static readonly ACTION_PARAMS: Params = { DEVICE_FEATURE: { defence: choices } }

  get defaultValue(): Defence {
    return { defence: 1 }
  }
  override getDefaultValue(): Defence {
    return this.defaultValue
  }
  override getDesc(): string {
    return this.disable ? '' : describe(this.device, this.value.defence)
  }
  _onSubmitChange(items: readonly Item[], onChange?: OnChangeOperation): void {
    const chosen = items.find(({ isChoosed }) => isChoosed)
    this.disable = !chosen
    this.value = chosen?.alarmInfo ?? this.defaultValue
    onChange?.(this.key, this.value, this.disable)
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return (
      <DefenceModePicker
        thing={this.device}
        defaultValue={this.value}
        disable={this.disable}
        onSubmitSwitch={(items) => this._onSubmitChange(items, onChange)}
      />
    )
  }
}

export const securityScenes: SceneTemplate = {
  taskOperations: { [DefenceModeOperation.DEVICE_FEATURE]: DefenceModeOperation },
}
