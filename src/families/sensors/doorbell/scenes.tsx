/*
 * Translates between a scene's condition or action and a `Choice`, and lets the user pick one.
 * `createWithString` and `createWithObject` read a scene into a `DoorbellOperation`;
 * `getServerStr` and `getServerParams` write it out again. A choice saved in
 * `DoorbellOperationScreen` first updates the list's own state, then reaches the operation, which
 * sets `value` and `disable` and reports both through `onChange`. An operation without a choice is
 * disabled and gives empty results.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import {
  type OnChangeOperation,
  type PickerPage,
  readTerms,
  SceneOperation,
  type SceneOperationClass,
  type SceneOperationProps,
} from '../../../things/scenes/sceneContract'
import type { Params, SceneTemplate } from '../../../things/templates/template'
import { BellRing, Siren } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { DoorbellUtils } from './DoorbellUtils'
import { WIFI_DOORBELL_PROTOCOL } from './protocol'

/**
 * Serves as the key in the picker, as the name in expressions and params, and as the property of a
 * `Choice`, so all of them have to change together.
 */
const away = 'awayFromHome'
/** The key of an accessory, or leaving (true) or coming home (false). */
type Choice = string | { awayFromHome: boolean }

/** Turns a press in the picker into the choice; undefined if the press takes the choice back. */
const toChoice = (key: string, isChosen: boolean): Choice | undefined =>
  key === away ? { awayFromHome: isChosen } : isChosen ? key : undefined

/**
 * Sorted as on the doorbell's page, so that an unnamed accessory has the same number in both
 * places. Without a doorbell state the list is empty.
 */
const getAccessories = (thing: Thing) =>
  DoorbellUtils.getSortSubDevMap(stateOf(thing, WIFI_DOORBELL_PROTOCOL)?.subDevMap ?? {})

interface Props extends PickerPage {
  type: 'condition' | 'task'
  thing: Thing
  navigation: ScreenNavigation
  value: Choice | undefined
  onSubmitData(key: string, value: boolean): void
}
/** Lists what can start a scene: each accessory, and leaving or coming home. Scenes can also switch the latter. */
export function DoorbellOperationComponent(props: Props) {
  const { type, thing, navigation, onRightComponentPress, isAdd } = props
  // A copy in state, so that the marks in the list follow a new choice even if the parent doesn't
  // render again.
  const [value, setValue] = useState(props.value)
  const onSubmitData = (key: string, isChosen: boolean) => {
    // For accessory "5", true gives "5" and false gives undefined. `DoorbellOperationScreen`
    // submits only changes, so false comes only from the accessory that was chosen, and clearing
    // can't drop the choice of another one.
    setValue(toChoice(key, isChosen))
    props.onSubmitData(key, isChosen)
  }
  const page = { onSubmitData, onRightComponentPress, isAdd }
  // Undefined means that leaving or coming home isn't the choice, so its row shows no value; false
  // is a real choice and shows as off.
  const isAway = typeof value === 'object' ? value.awayFromHome : undefined
  return (
    <View style={{ marginHorizontal: HorizontalSize(30), marginBottom: HorizontalSize(20) }}>
      <Group>
        {type === 'condition' &&
          getAccessories(thing).map((one, place) => {
            const name = DoorbellUtils.getName(thing, one, place)
            return (
              <Row
                key={one.key}
                icon={one.type === 1 ? Siren : BellRing}
                name={name}
                value={one.key === value ? I18n.t('DOORBELL_CHOSEN') : undefined}
                onPress={() =>
                  navigation.push('DoorbellOperationScreen', {
                    ...page,
                    title: name,
                    data: one.key === value,
                    key: one.key,
                    type: one.type,
                  })
                }
              />
            )
          })}
        <Row
          name={I18n.t('LEAVE_HOME_MODE')}
          value={isAway === undefined ? undefined : I18n.t(isAway ? 'ON' : 'OFF')}
          onPress={() =>
            navigation.push('DoorbellOperationScreen', {
              ...page,
              title: I18n.t('LEAVE_HOME_MODE'),
              type: 2,
              data: isAway,
              key: away,
            })
          }
        />
      </Group>
    </View>
  )
}

/** Starts a scene when an accessory rings, or when the home is left or entered. */
export class DoorbellOperation extends SceneOperation<Choice | undefined> {
  static readonly DOORBELL_KEY = 'doorbell'

  constructor(props: SceneOperationProps) {
    super(props)
    // Can only switch the operation off: one that is already disabled stays so, even with a value.
    this.disable ||= this.value === undefined
  }
  override getDesc(): string {
    const { value, device } = this
    if (this.disable || value === undefined) return ''
    if (typeof value === 'object') return `${I18n.t('LEAVE_HOME_MODE')}: ${I18n.t(value.awayFromHome ? 'ON' : 'OFF')}`
    const all = getAccessories(device)
    // The place is needed besides the accessory, as a default name contains it: with keys "1", "2"
    // and "5", the choice "5" has place 2 and is called number 3.
    const place = all.findIndex(({ key }) => key === value)
    const one = all[place]
    // If the accessory is no longer in the list, `findIndex` gives -1 and `one` is undefined, so a
    // text without a name is used.
    if (!one) return I18n.t('DOORBELL_RANG')
    return `${DoorbellUtils.getName(device, one, place)}: ${I18n.t(one.type === 1 ? 'DOORBELL_ALERTED' : 'DOORBELL_RANG')}`
  }
  override getServerStr(): string {
    const { value } = this
    if (this.disable || value === undefined) return ''
    // Accessory "5" gives `update.params.trigger=='5'`, with quotes because the key is text;
    // leaving home gives `update.params.awayFromHome==true`, without them.
    return typeof value === 'object'
      ? `update.params.${away}==${value.awayFromHome}`
      : `update.params.trigger=='${value}'`
  }
  /** The choice as the action of a scene: only leaving or coming home can be one. */
  override getServerParams(): Params {
    // An accessory gives an empty record. The spread makes a copy, so changing the result leaves
    // `value` alone.
    return typeof this.value === 'object' && !this.disable ? { ...this.value } : {}
  }

  private renderPicker(type: Props['type'], options: Parameters<DoorbellOperation['renderConditionPicker']>) {
    const [onChange, device, navigation, page] = options
    const submitChoice = (key: string, isChosen: boolean) => {
      // Both fields are set before `onChange`, which passes them on.
      this.value = toChoice(key, isChosen)
      this.disable = this.value === undefined
      onChange(this.key, this.value, this.disable)
    }
    // A disabled operation shows nothing as chosen, even if it still holds a value.
    return (
      <DoorbellOperationComponent
        {...page}
        {...{ type, navigation }}
        thing={device}
        value={this.disable ? undefined : this.value}
        onSubmitData={submitChoice}
      />
    )
  }
  override renderConditionPicker(
    onChange: OnChangeOperation,
    device: Thing,
    navigation: ScreenNavigation,
    page: PickerPage,
  ) {
    return this.renderPicker('condition', [onChange, device, navigation, page])
  }
  override renderTaskPicker(
    onChange: OnChangeOperation,
    device: Thing,
    navigation: ScreenNavigation,
    page: PickerPage,
  ) {
    return this.renderPicker('task', [onChange, device, navigation, page])
  }

  static override createWithString(this: SceneOperationClass, expression: string, device: Thing): SceneOperation[] {
    const [term] = readTerms(expression)
    // Only the first term is looked at; an expression about something else gives no operation.
    if (!term || !['trigger', away].includes(term.key)) return []
    // The trigger becomes text because it is compared with the accessories' keys by `===`: a
    // number 5 would never match "5".
    const value = term.key === away ? { [away]: term.value } : String(term.value)
    return [new this({ key: DoorbellOperation.DOORBELL_KEY, value, device, enable: true })]
  }
  static override createWithObject(this: SceneOperationClass, params: Params, device: Thing): SceneOperation[] {
    // Checks that the param is present, not that it is true: false stands for coming home and has
    // to be kept.
    if (!(away in params)) return []
    const value = { [away]: params[away] }
    return [new this({ key: DoorbellOperation.DOORBELL_KEY, value, device, enable: true })]
  }
}

/**
 * Conditions and tasks share one class; its two render methods decide whether accessories are
 * offered.
 */
const operations = { [DoorbellOperation.DOORBELL_KEY]: DoorbellOperation }
export const doorbellScenes: SceneTemplate = {
  conditionOperations: operations,
  taskOperations: operations,
}
