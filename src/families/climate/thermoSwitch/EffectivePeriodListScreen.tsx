/*
 * Lists the times in which the limits set for the whole device apply, and lets the user add, edit,
 * delete or pause them. It uses the same `PeriodList` class and page layout as the list of rules,
 * but under the feature 'effectivePeriod', so the two lists are stored separately. A period here
 * carries only a time and no limits; the editor returns it to `submit`, which changes the cloud's
 * list and then closes the editor.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { Routes, ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import type { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import { toWindow } from '../../../things/timers/window'
import type { Change } from '../autoControl/AutoMode'
import { PeriodList } from './PeriodList'
import { PeriodPage } from './PeriodPage'
import { type CloudTimerPeriod, createTid, getSendCloudTimerParams } from './periods'
import { readAllDay } from './readAllDay'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    EffectivePeriodListScreen: { thing: Thing }
  }
}

/** What the editor of a period returns when the user saves. */
interface Submitted {
  effectiveDateTime: SceneEffectiveDateTime
  navigation: ScreenNavigation
  tid?: string
}

/** Lists the periods in which the device's own limits apply. */
export default observer(function EffectivePeriodListScreen(props: ScreenProps<'EffectivePeriodListScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const [list] = useState(() => PeriodList.of(thing, 'effectivePeriod'))

  /** Saves or deletes the period in an editor, and closes the editor. `opened`: the period as it was before. */
  const submit = async (kind: Change, submitted: Submitted, opened?: SceneEffectiveDateTime) => {
    // The editor's navigation is renamed because the list page has a `navigation` of its own, and
    // it is the editor that has to be popped.
    const { effectiveDateTime, navigation: editor, tid } = submitted
    const window = readAllDay(effectiveDateTime)
    // For 'edit' and 'delete', `tid` picks the period in the newest list; an edit is refused if
    // another phone has removed it meanwhile.
    const isDone = await list.change(kind, tid, (periods, zone) =>
      getSendCloudTimerParams(thing.deviceid, periods, window, tid, kind, zone, opened),
    )
    if (isDone) editor.pop()
  }
  const openEditor = (params: Routes['SceneEffectiveDateTimeScreen']) =>
    navigation.push('SceneEffectiveDateTimeScreen', params)
  const openPeriod = ({ tid, spanType, days, startAt, endAt }: CloudTimerPeriod) => {
    // Kept in a constant because it serves twice: as the editor's starting value and, on saving,
    // as the `opened` state to compare with.
    const effectiveDateTime = toWindow({ spanType, days, from: startAt, to: endAt })
    openEditor({
      effectiveDateTime,
      tid,
      onSubmitEffectiveTime: (submitted) => submit('edit', submitted, effectiveDateTime),
      // Deleting needs no earlier state, so `opened` is left out.
      onPressDelete: (submitted) => submit('delete', submitted),
    })
  }
  const add = () => {
    if (!list.mayAdd()) return
    const tid = createTid() // the same for each try: after a lost answer the period isn't added twice
    // `tid` comes after the spread, so the id made here wins over whatever the editor returns.
    openEditor({ onSubmitEffectiveTime: (submitted) => submit('add', { ...submitted, tid }) })
  }
  return (
    <PeriodPage
      {...{ thing, list, navigation, add, open: openPeriod }}
      title="AUTO_CTL_EFFECTIVE_PERIODS"
      emptyTitle="AUTO_CTL_EFFECTIVE_EMPTY"
      emptyText="AUTO_CTL_EFFECTIVE_NOTE"
      note={I18n.t('AUTO_CTL_EFFECTIVE_NOTE')}
      onEnable={(next) => list.setEnable(next)}
    />
  )
})
