/*
 * Edits one quiet time as a draft of its entry in the doorbell's list, which `slotsOf` reads and
 * writes. The days, the all-day switch and the span all change that draft, and saving writes it.
 * Deleting bypasses the draft and goes through `deleteSlot`.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { awaitChange } from '../../../things/changes/awaitChange'
import { useDraft } from '../../../things/changes/Draft'
import { entryOf } from '../../../things/changes/stored'
import { DaysGroup, SpanGroup } from '../../../things/kits/pickers/SpanRows'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { askToDelete } from '../../../ui/dialogs/askToDelete'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import { type DoNotDisturbSlot, DoNotDisturbTimeUtils, readCycle, writeCycle } from './DoNotDisturbTimeUtils'
import { deleteSlot, getReadableSlots, slotsOf } from './slots'

const createSlot = (): DoNotDisturbSlot => ({
  id: DoNotDisturbTimeUtils.getRandomId(),
  enable: true,
  cycle: '0,1,2,3,4,5,6,',
  type: 'range',
  range: ['13:00', '15:00'],
})

/** Adds or edits a time at which the doorbell doesn't ring. */
export default observer(function EditSlotScreen(props: ScreenProps<'EditDoNotDisturbTimeSlotsScreen'>) {
  const { navigation, route } = props
  const { type, slot } = route.params
  const thing = useCurrentThing(route.params.thing, navigation)
  // Kept in state because `createSlot` draws a random id: calling it at each render would give the
  // page a different slot each time.
  const [first] = useState(() => slot ?? createSlot())
  const draft = useDraft(() => entryOf(slotsOf(thing), first, undefined, type === 'edit'))
  // An all-day slot has no range, so 13:00 to 15:00 stands in for it.
  const { cycle, range = createSlot().range!, ...now } = draft.value
  const [lastRange, setLastRange] = useState(range)
  const isAllDay = now.type === 'allDay'
  const isNew = type === 'add'

  // A new slot isn't in the list yet, so only an existing one can count as gone.
  const isGone = !isNew && !getReadableSlots(thing).some(({ id }) => id === first.id)

  const turnAllDay = (next: boolean) => {
    setLastRange(range)
    draft.edit(next ? { type: 'allDay', range: undefined } : { type: 'range', range: lastRange })
  }
  const save = async () => {
    const isSaved = await draft.save()
    if (isSaved) toast('SAVE_SUCCESS')
    return isSaved
  }
  const remove = async () => {
    const isSure = await askToDelete({ title: I18n.t('SURE_DELETE') })
    // The page stays open if the user declines or the deletion doesn't succeed.
    if (isSure && (await awaitChange(deleteSlot(thing, first.id)))) closePage(navigation)
  }
  const title = I18n.t(isNew ? 'ADD_DO_NOT_DISTURB_SCHEDULE' : 'EDIT_DO_NOT_DISTURB_SCHEDULE')
  return (
    <Page
      {...{ navigation, title, draft, save }}
      bottom={!isNew && !isGone && <DangerButton name={I18n.t('DELETE')} onPress={() => void remove()} />}
    >
      <DaysGroup days={readCycle(cycle)} onChange={(days) => draft.edit({ cycle: writeCycle(days) })} />
      <Group note={isGone && I18n.t('DELETE_SUCCESS')}>
        <Row name={I18n.t('SCENE_TIME_ALL_DAY')} on={isAllDay} onToggle={turnAllDay} />
      </Group>
      {!isAllDay && (
        <SpanGroup
          span={{ from: range[0], to: range[1] }}
          onChange={({ from, to }) => draft.edit({ range: [from, to] })}
        />
      )}
    </Page>
  )
})
