import { type OnChangeOperation, SceneOperation } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { cloudGuard } from './cloudModes'
import { defences, describeDefence, ModeChoice } from './ModeChoice'

/** What a scene does: 0 disarms, 1 to 3 arm a mode. */
interface Defence {
  defence: number
}
/** A choice of the picker. */
interface Item {
  isChoosed: boolean
  alarmInfo: Defence
}

/** A scene's action that arms or disarms a hub. */
export class DefenceModeOperation extends SceneOperation<Defence> {
  static readonly DEVICE_FEATURE = 'DEVICE_FEATURE'
  /** No page uses it. */
  static readonly ACTION_PARAMS: Params = { DEVICE_FEATURE: { defence: defences } }

  get defaultValue(): Defence {
    return { defence: 1 }
  }
  override getDefaultValue(): Defence {
    return this.defaultValue
  }
  override getDesc(): string {
    return this.disable ? '' : describeDefence(cloudGuard, this.device, this.value.defence)
  }
  /** Stores the picker's choice. Without one, the action does nothing. */
  _onSubmitChange(items: readonly Item[], onChange?: OnChangeOperation): void {
    const chosen = items.find(({ isChoosed }) => isChoosed)
    this.disable = !chosen
    this.value = chosen?.alarmInfo ?? this.defaultValue
    onChange?.(this.key, this.value, this.disable)
  }
  override renderTaskPicker(onChange?: OnChangeOperation) {
    return (
      <ModeChoice
        guard={cloudGuard}
        thing={this.device}
        chosen={this.disable ? undefined : this.value.defence}
        onChoose={(next) => {
          const items = defences.map((defence) => ({ isChoosed: defence === next, alarmInfo: { defence } }))
          this._onSubmitChange(items, onChange)
        }}
      />
    )
  }
}

/** A scene can arm and disarm the hub. */
export const securityScenes: SceneTemplate = {
  taskOperations: { [DefenceModeOperation.DEVICE_FEATURE]: DefenceModeOperation },
}
