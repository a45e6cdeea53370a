import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { isRecord } from '../../../core/util/outside'
import { isSame } from '../../../things/changes/mergeEdits'
import type { Thing } from '../../../things/model/Thing'
import { type OnChangeOperation, SceneOperation, type SceneOperationProps } from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { describeAlarm } from '../../sensors/security/alarmForm'
import { describeDefence, ModeChoice } from '../../sensors/security/ModeChoice'
import { SirenChoice, type SirenWish } from '../../sensors/security/SirenChoice'
import { defaultTone, muted, nameSound, toneForm, toSpeakerCommand } from '../shared/alarmForms'
import { getRecord, guard, toModeCommand } from './guard'
import type { SecurityRecord } from './protocol'

/**
 * A command to one part of the hub: its speaker or its alarm. An action can have one command only, so choosing one takes
 * back the other.
 */
abstract class DirectiveOperation extends SceneOperation<Params | undefined> {
  constructor(props: SceneOperationProps) {
    super(props)
    this.disable ||= !this.value
  }
  static override createWithObject(params: Params, device: Thing, key = ''): SceneOperation[] {
    const Operation = this as unknown as new (props: SceneOperationProps) => SceneOperation
    const { module, directive: value } = params
    return module === key && isRecord(value) ? [new Operation({ key, value, device })] : []
  }
  override getServerParams(): Params {
    return this.disable ? {} : { module: this.key, directive: this.value }
  }
  /** Called when the user has chosen another command for the same action: takes this one back. */
  override onChangeOperation(_key: string, _value?: unknown, disable?: boolean): void {
    if (!disable) this.disable = true
  }
  protected choose(command: Params | undefined, onChange: OnChangeOperation): void {
    this.value = command?.['directive'] ?? this.value
    this.disable = !command
    onChange(this.key, this.value, this.disable)
  }
  /** The content of the chosen command; undefined if none is chosen. */
  protected get payload(): Params | undefined {
    return this.disable ? undefined : this.value?.['payload']
  }
}

/** Makes the hub sound, or be silent. */
class SpeakerOperation extends DirectiveOperation {
  private get tone(): Params | undefined {
    return this.payload?.['speaker_data']
  }
  /** Whether the user wants the siren to sound or to be silent; undefined if nothing is chosen. */
  private get wish(): SirenWish {
    if (!this.tone?.['sound']) return undefined
    return this.tone['sound'] === muted ? 'silence' : 'sound'
  }
  override getDesc(): string {
    if (!this.wish) return ''
    if (this.wish === 'silence') return I18n.t('BUZZER_MUTE')
    return `${nameSound(this.device, this.tone!['sound']) ?? I18n.t('SIREN_SOUND')}, ${describeAlarm(toneForm, this.tone!)}`
  }
  override renderTaskPicker(onChange: OnChangeOperation, thing: Thing, navigation: ScreenNavigation) {
    const { test: _, ...first } = defaultTone
    const chooseSound = (wish: SirenWish, tone: Params) => {
      const commands = { sound: toSpeakerCommand(tone), silence: toSpeakerCommand({ ...tone, sound: muted }) }
      this.choose(wish && commands[wish], onChange)
    }
    return (
      <SirenChoice
        {...{ thing, navigation, wish: this.wish }}
        canSilence
        form={toneForm}
        record={this.wish === 'sound' ? this.tone! : { ...this.tone, ...first }}
        onChange={chooseSound}
      />
    )
  }
}

/** Arms a mode, or disarms. The action contains the whole mode, with its sensors. */
class SecurityOperation extends DirectiveOperation {
  /** What the action does: 0 disarms, 1 to 3 arm a mode; undefined if nothing is chosen. */
  private get defence(): number | undefined {
    const mode = this.payload as SecurityRecord | undefined
    return mode && (mode.enable ? mode.sid : 0)
  }
  override getDesc(): string {
    return this.defence === undefined ? '' : describeDefence(guard, this.device, this.defence)
  }
  /** The stored command with the mode's present settings; undefined if it is up to date. */
  override renew(hub: Thing): Params | undefined {
    const mode = this.payload as SecurityRecord | undefined
    if (!mode || hub.deviceid !== this.device?.deviceid) return undefined
    const next = { ...getRecord(hub, mode.sid - 1), enable: mode.enable }
    return next.trigger_device_lists && !isSame(next, mode) ? toModeCommand(next)['directive'] : undefined
  }
  override renderTaskPicker(onChange: OnChangeOperation, thing: Thing) {
    // disarming one mode disarms the hub: the first will do
    const toMode = (defence: number) => ({ ...getRecord(thing, Math.max(0, defence - 1)), enable: defence > 0 })
    const chooseDefence = (defence?: number) =>
      this.choose(defence === undefined ? undefined : toModeCommand(toMode(defence)), onChange)
    return <ModeChoice guard={guard} thing={thing} chosen={this.defence} onChoose={chooseDefence} />
  }
}

export const hubScenes: SceneTemplate = {
  taskOperations: { security: SecurityOperation, bridge: SpeakerOperation },
}
