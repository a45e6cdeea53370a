/*
 * Edits a single rule: which reading the switch follows, its limits, and the time in which it
 * applies. The page builds a draft from its route params and never writes to the cloud itself;
 * saving and deleting go to callbacks in those params, together with this page's navigation, so
 * that the opener can close the editor once the change is accepted. One page serves both new and
 * existing rules.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { readableScreen } from '../../../things/detail/readableScreen'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { DangerButton } from '../../../ui/page/Buttons'
import { PlanPage } from '../../../things/timers/PlanPage'
import { toWindow } from '../../../things/timers/window'
import { ActiveTimeRow } from '../autoControl/ActiveTimeRow'
import { type Action, AutoMode, readTargets } from '../autoControl/AutoMode'
import { isComplete, withBothLimits } from '../autoControl/check'
import { getSensorErrors, ThresholdRows } from '../autoControl/ThresholdRows'
import { draftOf, useAutoMode } from '../autoControl/useAutoMode'
import { readAllDay } from './readAllDay'
import { TEMPERATURE_HUMIDITY_PROTOCOL } from './protocol'
import type { EntryParams } from '../autoControl/EntryParams'

declare module '../../../core/module' {
  interface Routes {
    /**
     * `tid` and `actions` are optional because a new rule is opened without them.
     */
    AutoModeScreenWithEffectiveTimeScreen: EntryParams & { tid?: string; actions?: Action }
  }
}

type Props = ScreenProps<'AutoModeScreenWithEffectiveTimeScreen'>

/** Reads the rule from the page's params; without a `tid` it is a new one. */
function readRule(thing: Thing, unit: string, params: Props['route']['params']): AutoMode {
  // A new rule brings none of these params, so it starts with type 'any' and no days.
  const { tid, days = [], type = 'any', startAt = '', endAt = '', actions } = params
  const { temperatureSensorError } = getSensorErrors(thing)
  // An existing rule keeps the reading it was stored with, even if that sensor now has an error.
  // Only a new rule picks one by sensor: humidity if the temperature sensor fails, otherwise
  // temperature.
  const mode = new AutoMode({
    isFahrenheit: unit === 'f',
    tid,
    edit: Boolean(tid),
    controlType: actions?.deviceType ?? (temperatureSensorError ? 'humidity' : 'temperature'),
    effectiveDateTime: toWindow({ spanType: type, days, from: startAt, to: endAt }),
  })
  readTargets(mode, actions?.targets, unit === 'f')
  return mode
}

/** Edits one period in which the switch follows a reading. */
const AutoModeScreenWithEffectiveTimeScreen = observer(function AutoModeScreenWithEffectiveTimeScreen({
  navigation,
  route,
}: Props) {
  const { onSubmitAutoControl, onPressDelete } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const { unit } = stateOf(thing, TEMPERATURE_HUMIDITY_PROTOCOL)!
  const autoMode = useAutoMode(() => readRule(thing, unit, route.params))

  const save = () => {
    if (!isComplete(autoMode, thing, unit === 'f')) return undefined
    const whole = withBothLimits(autoMode)
    // The time is normalised on `whole`, the object that is submitted, so this has to happen
    // before the callback gets it.
    whole.set({ effectiveDateTime: readAllDay(whole.effectiveDateTime) })
    return onSubmitAutoControl(whole, navigation)
  }
  const remove = async () => {
    // Deleting skips the completeness check, so a rule with half-entered limits can still be
    // removed. The opener finds it by `tid`, not by its contents.
    if (await askToDelete({ title: I18n.t('SURE_DELETE') })) void onPressDelete?.(autoMode, navigation)
  }
  return (
    <PlanPage
      thing={thing}
      navigation={navigation}
      title={I18n.t('AUTO_CONTROL')}
      draft={draftOf(autoMode, save)}
      bottom={onPressDelete && <DangerButton name={I18n.t('delete')} onPress={() => void remove()} />}
    >
      <ThresholdRows {...{ autoMode, thing, navigation, unit }} />
      <ActiveTimeRow {...{ autoMode, thing, navigation }} />
    </PlanPage>
  )
})
/**
 * This lookup matches the one that the component asserts with `!`, and both have to change
 * together.
 */
export default readableScreen(
  (thing) => stateOf(thing, TEMPERATURE_HUMIDITY_PROTOCOL),
  AutoModeScreenWithEffectiveTimeScreen,
)
