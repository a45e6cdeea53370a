/*
 * Builds a page around one draft that holds everything being edited. The wheels, the weekday row
 * and the action rows show the draft and write back to it, and saving and deleting go through it
 * as well. Once the timer is gone or the device has changed its work, a notice takes the place of
 * all the controls.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { writeDay } from '../../core/util/words'
import { WeekGroup } from '../../things/kits/pickers/SpanRows'
import { OperationType } from '../../things/timers/timerTypes'
import { DangerButton } from '../../ui/page/Buttons'
import { Page, usePageHeader } from '../../ui/page/Page'
import { columnsOf } from '../../ui/pickers/timeInfo'
import { mayChangeTimers } from './actions'
import { GoneTimer, TimeWheels, useHasOtherWork } from './parts'
import { TimerActions } from './TimerActions'
import { TimerDraft } from './TimerDraft'

/**
 * Makes a page that edits one clock timer or one countdown. The older editor uses the device types' own managers, and
 * their own texts for a missing choice.
 */
export function createTimerEditor(isOlder: boolean) {
  return observer(function TimerEditor({ navigation, route }: ScreenProps<'DeviceTimerScreen'>) {
    // The draft is made on the first render only, so later renders keep the user's edits even if
    // the route's params change.
    const [draft] = useState(() => new TimerDraft(route.params, isOlder))
    const { thing, info, params } = draft
    const { title, edit, delay, timerType, hourSum, hiddenRepeat } = params
    // Runs on each render, before `isGone` is read and also while the timer is gone.
    draft.follow()
    const hasOtherWork = useHasOtherWork(thing)
    const isGone = draft.isGone || hasOtherWork
    const save = isGone ? undefined : I18n.t('SAVE')
    const onAction = () => draft.save(navigation)
    // A timer that is gone counts as unchanged and gets no "Save", as its edits have nowhere to
    // go.
    usePageHeader(navigation, { title, action: save, onAction, isChanged: !isGone && draft.isChanged })
    // This return must stay below the hooks: `isGone` can change while the page is open, and React
    // needs the same hooks on every render.
    if (isGone) return <GoneTimer navigation={navigation} title={hasOtherWork ? 'TIMER_OTHER_WORK' : undefined} />
    return (
      <Page
        bottom={
          edit &&
          mayChangeTimers(thing, OperationType.Delete) && (
            <DangerButton name={I18n.t('delete')} onPress={() => draft.delete(navigation)} />
          )
        }
      >
        <TimeWheels
          {...columnsOf(timerType)}
          value={draft.time}
          hourSum={hourSum}
          onChange={(text) => draft.setTime(text)}
          {...(delay ? { hourStr: I18n.t('HOUR'), minuteStr: I18n.t('MINUTE') } : { ofDay: true })}
        />
        {!hiddenRepeat && (
          <WeekGroup
            days={info.dayOfWeek.days}
            onChange={(days) => draft.setDays(days)}
            empty={`${I18n.t('once')} · ${writeDay(draft.moment)}`}
          />
        )}
        <TimerActions draft={draft} navigation={navigation} />
      </Page>
    )
  })
}
