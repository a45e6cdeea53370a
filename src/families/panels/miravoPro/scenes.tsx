import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { ChoiceWithOff } from '../../../things/kits/pickers/ChoiceWithOff'
import type { Thing } from '../../../things/model/Thing'
import { type OnChangeOperation, SceneOperation, type SceneOperationProps } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { describeAlarm } from '../../sensors/security/alarmForm'
import { describeDefence, ModeChoice } from '../../sensors/security/ModeChoice'
import { SirenChoice } from '../../sensors/security/SirenChoice'
import { fileForm, nameSound } from '../shared/alarmForms'
import { defaultAlarm, panelGuard } from './modes'
import { MiravoProUpdateTempComponent, type TempChange } from './thermostat/MiravoProUpdateTempComponent'
import { getName, getThingTempControlItem, isPanelF } from './thermostat/record'
import { writeTarget } from './thermostat/units'

/** An action that sets one param of the panel. It is left out until the user has chosen a value. */
abstract class PanelOperation<V> extends SceneOperation<V | undefined> {
  constructor(props: SceneOperationProps) {
    super(props)
    this.disable ||= this.value === undefined
  }
  /** The value that the user has chosen; undefined if none is. */
  protected get chosen(): V | undefined {
    return this.disable ? undefined : this.value
  }
  /** Takes over what the user has chosen in the picker; undefined leaves the param out of the action. */
  protected choose(value: V | undefined, onChange: OnChangeOperation): void {
    this.value = value
    this.disable = value === undefined
    onChange(this.key, value, this.disable)
  }
}

/** Arms a security mode, or disarms. */
class SecurityOperation extends PanelOperation<number> {
  override getDesc(): string {
    return this.chosen === undefined ? '' : describeDefence(panelGuard, this.device, this.chosen)
  }
  override renderTaskPicker(onChange: OnChangeOperation, thing: Thing) {
    return (
      <ModeChoice
        guard={panelGuard}
        thing={thing}
        chosen={this.chosen}
        onChoose={(defence) => this.choose(defence, onChange)}
      />
    )
  }
}

const isArming = (operations: readonly SceneOperation[] = []): boolean =>
  operations.some((one) => one instanceof SecurityOperation && !one.disable && Number(one.value) > 0)

/** Sounds the siren. It can't be combined with the action for the screen, as a panel that sounds is awake. */
class SirenOperation extends PanelOperation<Params> {
  /** Sets `args`: whether the same action arms the panel. Otherwise a siren that sounds “until you disarm” couldn't be ended. */
  override begin(operations: readonly SceneOperation[]): void {
    this.args = isArming(operations)
  }
  override getDesc(): string {
    if (!this.chosen) return ''
    const sound = nameSound(this.device, this.chosen['fileName']) ?? I18n.t('SIREN_SOUND')
    return `${sound}, ${describeAlarm(fileForm, this.chosen)}`
  }
  /**
   * Called when the user has changed another part of the same action. A choice for the screen takes the siren back. Without
   * arming, a siren that sounds “until you disarm” gets an end.
   */
  override onChangeOperation(
    key: string,
    _value?: unknown,
    disable?: boolean,
    operations?: readonly SceneOperation[],
  ): void {
    if (key === 'openLED' && !disable) this.disable = true
    if (key !== 'securityType') return
    this.args = isArming(operations)
    const alarm = this.chosen && fileForm.read(this.chosen)
    if (alarm && alarm.seconds === undefined && !this.args)
      this.value = fileForm.write(this.chosen!, { ...alarm, seconds: defaultAlarm.duration })
  }
  override renderTaskPicker(onChange: OnChangeOperation, thing: Thing, navigation: ScreenNavigation) {
    return (
      <SirenChoice
        {...{ thing, navigation }}
        wish={this.chosen && 'sound'}
        form={fileForm}
        record={this.chosen ?? defaultAlarm}
        isArming={this.args}
        onChange={(wish, alarm) => this.choose(wish && alarm, onChange)}
      />
    )
  }
}
/** Wakes the screen, or puts it to sleep. */
class ScreenOperation extends PanelOperation<boolean> {
  override getDesc(): string {
    return this.chosen === undefined ? '' : `${I18n.t('SCREEN_STATUS')}: ${I18n.t(this.chosen ? 'AWAKE' : 'SLEEP')}`
  }
  /** A choice for the siren takes this one back. */
  override onChangeOperation(key: string, _value?: unknown, disable?: boolean): void {
    if (key === 'buzzerAlarm' && !disable) this.disable = true
  }
  override renderTaskPicker(onChange: OnChangeOperation) {
    return (
      <ChoiceWithOff
        name={I18n.t('SCREEN_STATUS')}
        choices={[
          { value: 'sleep', text: I18n.t('SLEEP') },
          { value: 'awake', text: I18n.t('AWAKE') },
        ]}
        value={this.chosen === undefined ? undefined : this.chosen ? 'awake' : 'sleep'}
        onChoose={(word) => this.choose(word && word === 'awake', onChange)}
      />
    )
  }
}

/** Changes the target temperature of one thermostat. */
class UpdateTempOperation extends PanelOperation<TempChange> {
  override getDesc(): string {
    if (!this.chosen) return ''
    const { id, temperature } = this.chosen
    const thermostat = getThingTempControlItem(id, this.device)
    const name = thermostat ? getName(thermostat) : I18n.t('THERMOSTAT')
    return `${name}: ${writeTarget(temperature, isPanelF(this.device))}`
  }
  /** Whether the action has to be deleted, as its thermostat is gone from the panel. */
  override needDeleteWhenRemoveTemp(panel: Thing): boolean {
    const isOwn = panel.deviceid === (this.device as Thing | undefined)?.deviceid
    return isOwn && this.chosen !== undefined && !getThingTempControlItem(this.chosen.id, panel)
  }
  override renderTaskPicker(onChange: OnChangeOperation, thing: Thing) {
    return (
      <MiravoProUpdateTempComponent
        panel={thing}
        chosen={this.chosen}
        onChoose={(change) => this.choose(change, onChange)}
      />
    )
  }
}

export const panelScenes: SceneTemplate = {
  taskOperations: {
    securityType: SecurityOperation,
    openLED: ScreenOperation,
    updateTemp: UpdateTempOperation,
    buzzerAlarm: SirenOperation,
  },
}
