/*
 * Lists a doorbell's quiet times, with one group for each slot: a row that opens the editor and
 * can be swiped to delete, and a switch. The slots are read from the thing on each render, and
 * this page keeps no draft of its own, so the switch and the deletion act on the stored slots
 * directly. Adding and editing happen on a second screen, which gets the slot as a parameter.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { entryOf } from '../../../things/changes/stored'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { createWeeksStr } from '../../../things/scenes/sceneWords'
import { QuietButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { SwipeButton, SwipeRow } from '../../../ui/rows/SwipeRow'
import { EmptyState } from '../../../ui/small/EmptyState'
import { type DoNotDisturbSlot, readCycle } from './DoNotDisturbTimeUtils'
import { deleteSlot, getReadableSlots, slotsOf } from './slots'

/**
 * `range` is optional, so a slot of type "range" without one is also described as lasting all day.
 * With "13:00" and "14:30" the text is "13:00 – 14:30".
 */
const describeSpan = ({ type, range }: DoNotDisturbSlot): string =>
  type === 'allDay' || !range ? I18n.t('SCENE_TIME_ALL_DAY') : range.join(' – ')

/** Lists the times at which the doorbell doesn't ring. */
export default observer(function DoNotDisturbSlots({ navigation, route }: ScreenProps<'DoNotDisturbTimeSlotsScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const slots = getReadableSlots(thing)
  const openNewSlot = () => navigation.push('EditDoNotDisturbTimeSlotsScreen', { thing, type: 'add' })
  const header = { navigation, title: I18n.t('DO_NOT_DISTURB') }

  const openSlot = (slot: DoNotDisturbSlot) =>
    navigation.push('EditDoNotDisturbTimeSlotsScreen', { thing, type: 'edit', slot })
  // The new entry copies `now`, which `change` passes in, and not the `slot` that was drawn, so
  // this page contributes nothing but `enable`.
  const toggleSlot = (slot: DoNotDisturbSlot, enable: boolean) =>
    entryOf(slotsOf(thing), slot).change((now) => ({ ...now, enable }))
  // This early return has to stay below `useCurrentThing`, as React needs the same hooks to run on
  // each render.
  if (!slots.length)
    return (
      <Page {...header}>
        <EmptyState
          drawing="noTimers"
          title={I18n.t('DO_NOT_DISTURB_EMPTY')}
          desc={I18n.t('DO_NOT_DISTURB_DESC')}
          buttonText={I18n.t('ADD')}
          onPress={openNewSlot}
        />
      </Page>
    )
  return (
    <Page {...header} bottom={<QuietButton name={I18n.t('ADD')} onPress={openNewSlot} />}>
      {slots.map((slot) => {
        // Different slots can share this text, such as two that last all day, so the group's key
        // is the id.
        const name = describeSpan(slot)
        // Stored days count from 0 for Sunday, but `createWeeksStr` is given numbers one higher:
        // "1,5," is read as [1, 5] and passed on as [2, 6].
        return (
          <Group key={slot.id}>
            <SwipeRow
              renderRightActions={() => (
                <SwipeButton name={I18n.t('DELETE')} of={name} danger onPress={() => void deleteSlot(thing, slot.id)} />
              )}
            >
              <Row
                name={name}
                description={createWeeksStr(readCycle(slot.cycle).map((day) => day + 1))}
                onPress={() => openSlot(slot)}
              />
            </SwipeRow>
            <Row name={I18n.t('DO_NOT_DISTURB_ON')} on={slot.enable} onToggle={(enable) => toggleSlot(slot, enable)} />
          </Group>
        )
      })}
    </Page>
  )
})
