/*
 * Edits one period of a list that belongs to a feature of the panel, or adds one if no `tid` is
 * given. The draft holds the period until it is saved; the stored list serves to find the period,
 * to notice that it is gone and to look for overlaps. Temperatures are kept in Celsius and
 * converted to the panel's unit only for the slider. Only the feature `ATC` has a temperature, and
 * only there are overlaps checked.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeReading } from '../../../core/util/words'
import { awaitChange } from '../../../things/changes/awaitChange'
import { useDraft } from '../../../things/changes/Draft'
import { entryOf } from '../../../things/changes/stored'
import { getSpanRows, WeekGroup } from '../../../things/kits/pickers/SpanRows'
import { PlanPage } from '../../../things/timers/PlanPage'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Row } from '../../../ui/page/Row'
import { SliderRow } from '../../../ui/sliders/SliderRow'
import { clamp } from '../../../ui/sliders/steps'
import { toast } from '../../../ui/toasts/ToastUtil'
import { mayOverlap } from '../shared/mayOverlap'
import { describeTime } from './PeriodRows'
import { createPeriod, findOverlap, getReadable, getSpan, getTarget, periodsOf } from './periods'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'

/** The temperature of a new period: the target set by hand, or else the room's temperature. */
function getDefaultTarget(protocol: INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL): number | undefined {
  // `??` passes over a missing target only, so a target of 0 counts. The value is limited in the
  // unit shown, because `range` is in that unit, and then turned back into Celsius. Without either
  // reading there is no temperature, and the user has to choose one.
  const target = protocol.ATCExpect0 ?? protocol.start
  return target === undefined ? undefined : protocol.toCelsius(clamp(protocol.toShown(target), ...protocol.range))
}

/** Edits or adds a period of the week: its days and hours and, for the thermostat, its temperature. */
export default observer(function AddTempAndEffectiveTimePeriodScreen(
  props: ScreenProps<'AddTempAndEffectiveTimePeriodScreen'>,
) {
  const { navigation, route } = props
  const { feature, tid } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  const protocol = stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)!
  const [lowest, highest] = protocol.range
  // Kept for the life of the page, so that the draft and the removal work on the same list.
  const [list] = useState(() => periodsOf(thing, feature))
  const draft = useDraft(() => {
    // A new thermostat period begins as one for the whole day; for other features `createPeriod`
    // decides.
    const fresh = feature === 'ATC' ? { ...createPeriod(getDefaultTarget(protocol)), allDay: true } : createPeriod()
    // Falls back to the new period if `tid` isn't in the list. `one?.id` is needed because the
    // list also has places for entries that can't be read.
    return entryOf(list, list.getKnown()?.find((one) => one?.id === tid) ?? fresh, undefined, Boolean(tid))
  })
  const { id, week, allDay } = draft.value
  const temperature = getTarget(draft.value)
  // True if the period to edit is no longer in the list, for example after another phone deleted
  // it. The page then says so and hides the delete button.
  const isGone = Boolean(tid) && !list.getKnown()?.some((one) => one?.id === tid)
  const span = getSpan(draft.value)
  // The slider needs a number, so it stands at the lowest value while no temperature is chosen.
  // Its text stays without a reading until it is moved, so that this place isn't taken for a
  // choice.
  const place = temperature === undefined ? lowest : protocol.toShown(temperature)

  const save = async () => {
    // A period without a day is refused before anything is stored, and so is a thermostat period
    // without a temperature.
    if (!week.length) return toast('SCENE_NO_DAY')
    if (feature === 'ATC' && temperature === undefined)
      return toast('THERMOSTAT_STILL', { names: I18n.t('HMI_TEMPERATURE') })
    // Leaves out the period itself: its stored form would otherwise overlap with the edited one at
    // nearly every saving.
    const others = getReadable(list.getKnown()).filter((one) => one.id !== id)
    const other = feature === 'ATC' ? findOverlap(draft.value, others) : undefined
    // Only an overlap leads to the question. If the user declines, the result is false and
    // `draft.save` isn't called.
    return (!other || (await mayOverlap(describeTime(other), other.week))) && draft.save()
  }
  const remove = async () => {
    const isSure = await askToDelete({ title: I18n.t('SURE_DELETE') })
    // Filters the list as it is at that moment, not the one shown. Entries that can't be read have
    // no id to match and stay in it.
    const removePeriod = () => list.change((fresh) => fresh.filter((one) => one?.id !== id))
    // The page closes only after the removal has succeeded; otherwise it stays open with the
    // period.
    if (isSure && (await awaitChange(removePeriod()))) closePage(navigation)
  }
  return (
    <PlanPage
      thing={thing}
      navigation={navigation}
      title={I18n.t(feature === 'ATC' ? 'TEMPERATURE_SETTINGS' : 'ENERGY_SAVING_MODE')}
      {...{ draft, save }}
      bottom={tid && !isGone && <DangerButton name={I18n.t('delete')} onPress={() => void remove()} />}
    >
      <WeekGroup days={week} onChange={(days) => draft.edit({ week: days })} />
      <Group note={isGone && I18n.t('DELETE_SUCCESS')}>
        <Row
          name={I18n.t('SCENE_TIME_ALL_DAY')}
          on={allDay}
          onToggle={(next) => draft.edit({ allDay: next, ...(!next && span) })}
        />
        {!allDay && getSpanRows({ span, onChange: (next) => draft.edit({ ...next }) })}
      </Group>
      {feature === 'ATC' && (
        <Group>
          <SliderRow
            name={I18n.t('HMI_TEMPERATURE')}
            min={lowest}
            max={highest}
            value={place}
            write={(shown) =>
              writeReading(temperature === undefined && shown === place ? undefined : shown, protocol.tempSuffix)
            }
            onChange={(shown) => draft.edit({ temperature: protocol.toCelsius(shown) })}
          />
        </Group>
      )}
    </PlanPage>
  )
})
