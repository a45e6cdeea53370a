/*
 * Shows the editor for one rule of automatic control, either new or already stored. toAutoMode
 * turns the stored entry into a draft that the rows, the relay page and save share, so edits stay
 * in this draft until it is submitted. On saving, the rule's place in the newest list is settled
 * first, then findFault checks the draft, then inching is dealt with, and the opener's callback
 * gets the draft last. Deleting uses the same place and has its own check for the last rule that
 * is on.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import type { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { PlanPage } from '../../../things/timers/PlanPage'
import { Row } from '../../../ui/page/Row'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil, toast } from '../../../ui/toasts/ToastUtil'
import { ActiveTimeRow } from '../autoControl/ActiveTimeRow'
import type { AutoMode } from '../autoControl/AutoMode'
import { confirmInchingOff } from '../autoControl/inching'
import { findRangeFault } from '../autoControl/range'
import { getSensorErrors, ThresholdRows } from '../autoControl/ThresholdRows'
import { draftOf, useAutoMode } from '../autoControl/useAutoMode'
import { explainLastEntry, getState, hasProbes, switchInchingOff } from './commands'
import { findPlace, isStored, judgeEffTime, toAutoMode } from './entries'
import type { AutoControlEntry } from './entry'
import { getItemText } from './FinalStateOfRelayScreen'
import type { NEW_TEMP_HUMIDITY_PROTOCOL } from './protocol'
import type { EntryParams } from '../autoControl/EntryParams'
import { readableScreen } from '../../../things/detail/readableScreen'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    /**
     * `actions` is the rule as it was when the page opened, used to find it again in a list that
     * may have changed since.
     */
    ConfigAutoControlScreen: EntryParams & { index?: number; edit?: boolean; actions?: AutoControlEntry }
  }
}

/** Why an entry can't be saved; the first reason counts. */
function findFault(mode: AutoMode, thing: Thing, protocol: NEW_TEMP_HUMIDITY_PROTOCOL): string | undefined {
  // The limits are texts from the editor, so empty ones are caught before Number turns '' into 0.
  // Comparing as numbers matters too: as texts, '9' would count as larger than '10'.
  const { highValue: high, lowValue: low, controlType = 'temperature' } = mode
  const say = (key: TextKey) => I18n.t(key)
  const { temperatureSensorError, humiditySensorError } = getSensorErrors(thing)
  if (high === '' && low === '') return say('enter_condition')
  if (high === '' || low === '') return say('CONTENT_CANT_EMPTY')
  if (Number(high) === Number(low)) return say('UNALLOW_EQUAL')
  if (Number(high) < Number(low)) return say('first_larger_second')
  // A missing sensor matters just for the quantity that this rule follows.
  if (controlType === 'humidity' ? humiditySensorError : temperatureSensorError) return say('NO_SENSOR_CONNECTED')
  const rangeFault = findRangeFault(thing, controlType, [high, low], protocol.isFahrenheit)
  // The overlap check relies on `mode.index` being current, which save takes care of before it
  // calls this.
  return rangeFault ?? (judgeEffTime(protocol.autoControl, mode) ? say('UJM8_REPEAT_EFF_TIME') : undefined)
}

/** Refuses a time that ends when it begins. */
function accepts({ type, startTime, stopTime }: SceneEffectiveDateTime): boolean {
  // 08:30 to 08:30 is refused, while 22:00 to 06:00 passes. 'any' means all day, so its hours
  // don't count.
  const isEmpty = type !== 'any' && startTime.startHour === stopTime.endHour && startTime.startMin === stopTime.endMin
  if (isEmpty) toast('UNALLOW_EQUAL')
  return !isEmpty
}

/** Edits one rule of automatic control. The page that opened it saves the rule. */
const ConfigAutoControlScreen = observer(function ConfigAutoControlScreen(
  props: ScreenProps<'ConfigAutoControlScreen'>,
) {
  const { navigation, route } = props
  const { edit = false, actions, onSubmitAutoControl, onPressDelete } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  // The assertion leans on the hasProbes test that the export hands to readableScreen.
  const protocol = getState(thing)!
  const { isFahrenheit } = protocol
  // Looked up on each render, because other phones can move or remove rules. It is -1 for a new
  // rule and for an edited one that is gone.
  const index = edit ? findPlace(protocol.autoControl, actions) : -1
  // If the rule is gone, place -1 yields undefined and the rule as opened fills the editor
  // instead.
  const entry = edit ? (protocol.autoControl[index] ?? actions) : undefined
  const autoMode = useAutoMode(() => toAutoMode(thing, isFahrenheit, index, entry))

  const save = async () => {
    // This must precede the checks below: a new rule that is already in the list would overlap its
    // own stored copy and be refused.
    if (index < 0 && isStored(protocol.autoControl, autoMode, thing, isFahrenheit))
      return onSubmitAutoControl(autoMode, navigation) // its answer was lost
    if (edit && index < 0) return void toast('AUTO_CTL_CHANGED')
    // The draft gets the current place so that the overlap check skips the rule itself. If it was
    // opened at place 2 and an earlier rule was deleted, it is now at 1, and the old index would
    // compare it with its own record.
    const fault = findFault(Object.assign(autoMode, { index }), thing, protocol)
    if (fault) return void ToastUtil.showToast(fault)
    const isInching = protocol.pulseConfig['pulse'] === 'on'
    if (await confirmInchingOff(isInching, () => switchInchingOff(thing)))
      await onSubmitAutoControl(autoMode, navigation)
  }

  const remove = async () => {
    const { autoControl, autoControlEnabled } = protocol
    // Applies while automatic control is on and the other rules are all off. With one rule on and
    // one off, the first can't be deleted; a rule that is alone in the list can.
    const isNeeded =
      DeviceFunctionCreator.isSupportAutoControlEnable(thing) &&
      autoControlEnabled === 1 &&
      autoControl.length > 1 &&
      protocol.isLastOpenAutoControlItem({ item: entry!, index })
    if (isNeeded) return void explainLastEntry()
    // Promise.resolve gives the loading display a promise even when the opener passed no delete
    // callback.
    if (await askToDelete({ title: I18n.t('SURE_DELETE') }))
      await LoadingUtil.during(Promise.resolve(onPressDelete?.(autoMode, navigation)))
  }
  // The relay row is missing where the device doesn't support a final state, as toAutoMode then
  // leaves that field undefined.
  return (
    <PlanPage
      thing={thing}
      navigation={navigation}
      title={I18n.t('AUTO_CONTROL')}
      draft={draftOf(autoMode, save)}
      bottom={edit && <DangerButton name={I18n.t('delete')} onPress={() => void remove()} />}
    >
      <ThresholdRows {...{ autoMode, thing, navigation }} unit={isFahrenheit ? 'f' : 'c'} />
      <ActiveTimeRow {...{ autoMode, thing, navigation, accepts }} />
      {autoMode.finalStateOfRelay && (
        <Group>
          <Row
            name={I18n.t('FINAL_STATE_OF_RELAY')}
            value={getItemText(autoMode.finalStateOfRelay)}
            onPress={() => navigation.push('FinalStateOfRelayScreen', { AutoMode: autoMode, thing })}
          />
        </Group>
      )}
    </PlanPage>
  )
})
export default readableScreen(hasProbes, ConfigAutoControlScreen)
