/*
 * Edits a clock time and how it repeats, held together in one choice. readTimeChoice makes the
 * choice from the stored condition, the rows and pickers each change a part of it, and
 * createTimeInfo turns it back into a condition on saving. Choosing a date or "Once" empties the
 * weekdays, and choosing weekdays empties the date, so the two are never set together by these
 * rows.
 */
import dayjs from 'dayjs'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { twoDigits } from '../../../core/util/digits'
import { now } from '../../../core/util/now'
import { writeDay } from '../../../core/util/words'
import { useEdits } from '../../../things/changes/Draft'
import { isSame } from '../../../things/changes/mergeEdits'
import { isOver } from '../../../things/scenes/findObstacle'
import { openWeekPicker } from '../../../things/scenes/pickers/openWeekPicker'
import { createWeeksStr } from '../../../things/scenes/sceneWords'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXTimePicker } from '../../../ui/pickers/QXTimePicker'
import { toast } from '../../../ui/toasts/ToastUtil'
import { getFirstDate, openSpecifyDatePicker } from './openSpecifyDatePicker'
import { createTimeInfo, getMoment, once, onDate, readTimeChoice, weekly } from './timeChoice'

/** Lets the user choose when a scene starts: at a time of day, once, on a date or on days of the week. */
export default function TimePickerSceneConditionScreen(props: ScreenProps<'TimePickerSceneConditionScreen'>) {
  const { navigation, route } = props
  const { title = I18n.t('TIME_OF_DAY'), defaultTimeObj, onSubmitTime } = route.params
  // Read once and kept, so that the edits and the check for changes start from the same choice at
  // every render.
  const [opened] = useState(() => readTimeChoice(defaultTimeObj))
  const { value: choice, edit: change } = useEdits(() => opened)
  const { kind, time, days, date } = choice
  // after "Once" was chosen, the date is still shown, but it won't be saved
  const isChanged = !isSame({ ...choice, date: kind === onDate ? date : '' }, opened)
  const save = () => {
    // The date picker begins with tomorrow, but a stored date may have passed, or its time may
    // come while the page is open. A moment equal to now is refused too.
    if (kind === onDate && getMoment(choice) <= now()) toast('SCENE_DATE_IS_OVER')
    else onSubmitTime(createTimeInfo(choice), navigation)
  }
  // once the time has passed, "Save" sets it for the next day
  const draft = { isChanged, canSave: !defaultTimeObj || isOver(defaultTimeObj), save }

  const chooseDate = () => {
    // An empty date splits into one empty text, which becomes 0, so the picker starts at the first
    // allowed date. "2030-05-07" gives 2030, 5 and 7; the result is written back with two digits
    // for month and day.
    const [y, m, d] = date.split('-').map(Number)
    openSpecifyDatePicker(y && m && d ? { y, m, d } : getFirstDate(), (chosen) =>
      change({ kind: onDate, days: [], date: `${chosen.y}-${twoDigits(chosen.m)}-${twoDigits(chosen.d)}` }),
    )
  }
  const chooseDays = () =>
    openWeekPicker({
      defaultSelect: days,
      // With no day chosen, the length 0 stops the change and the earlier choice stays, so this
      // picker never makes a weekly choice without days.
      onSubmitWeeks: (chosen) => chosen.length && change({ kind: weekly, days: chosen, date: '' }),
    })
  // Worked out as if "Once" were picked, so that its row can say today or tomorrow while another
  // kind is picked.
  const isToday = dayjs(getMoment({ ...choice, kind: once })).isSame(now(), 'day')
  return (
    <Page navigation={navigation} title={title} draft={draft}>
      <Group>
        <QXTimePicker ofDay haveSec={false} value={time} onChange={(text) => change({ time: text })} />
      </Group>
      <Group title={I18n.t('SCENE_TIME_REPEAT')}>
        <Row
          name={I18n.t('once')}
          description={I18n.t(isToday ? 'SCENE_TODAY' : 'SCENE_TOMORROW')}
          picked={kind === once}
          onPress={() => change({ kind: once, days: [] })}
        />
        <Row
          name={I18n.t('SCENE_ON_DAYS')}
          description={days.length ? createWeeksStr(days) : undefined}
          picked={kind === weekly}
          onPress={chooseDays}
        />
        <Row
          name={I18n.t('SCENE_ON_DATE')}
          description={date && writeDay(date)}
          picked={kind === onDate}
          onPress={chooseDate}
        />
      </Group>
    </Page>
  )
}
