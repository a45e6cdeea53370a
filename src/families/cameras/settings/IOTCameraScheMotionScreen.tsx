/*
 * Edits the weekdays and hours of motion detection. The camera's week is read into a plan, the
 * plan into an editable window, and on saving the way runs back: window to plan, merged with a
 * fresh reading, then to the camera's week. Plans count time in steps of `quarter` and the window
 * counts in minutes, so values are multiplied or divided by `quarter` at each crossing.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toList } from '../../../core/util/outside'
import { CustomCameraModule } from '../../../native/cameras'
import { awaitChange } from '../../../things/changes/awaitChange'
import { isSame } from '../../../things/changes/mergeEdits'
import { EffectiveTimeRows } from '../../../things/scenes/EffectiveTimeRows'
import { Page } from '../../../ui/page/Page'
import { QXText } from '../../../ui/text/QXText'
import { toast } from '../../../ui/toasts/ToastUtil'
import { cameraRead, cameraWrite, writeSurely } from '../shared/cameraCalls'
import { attempted } from './attempted'
import { DayBar } from './DayBar'
import { LoadingPage } from './LoadingPage'
import { createWindow, getMinutes, hasTime, isEmpty, quarter } from './times'
import { dayEnd, isSameTime, lastsAllDay, mergeWeeks, readWeek, type WeekPlan, writeWeek } from './weekPlan'
import { ZoneNote } from './ZoneNote'

type Props = ScreenProps<'IOTCameraScheMotionScreen'>

/** Shown if the camera has no plan. */
const unplanned: WeekPlan = { days: [], start: 0, end: dayEnd }
/** The end that is shown when the user turns "All day" off. */
const lastQuarter = dayEnd - 1

/**
 * Used for loading, for merging and for checking a write, so all three compare plans of the same
 * form. Undefined means that there is no plan.
 */
const readPlan = async (did: string): Promise<WeekPlan | undefined> =>
  readWeek(toList(await cameraRead(() => CustomCameraModule.getMotionDetectPlan(did))))

const WeekEditor = observer(function WeekEditor({ navigation, route, opened }: Props & { opened?: WeekPlan }) {
  const plan = opened ?? unplanned
  const { did, title, saveCallBack } = route.params
  // Created once from the plan that was opened; a later `opened` wouldn't reach it. An all-day
  // plan gets `lastQuarter` as its end, so that a usable range is there when “All day” is turned
  // off.
  const [window] = useState(() =>
    createWindow(plan.start * quarter, (lastsAllDay(plan) ? lastQuarter : plan.end) * quarter, {
      type: lastsAllDay(plan) ? 'any' : 'range',
      weeks: plan.days,
    }),
  )
  const { from, to } = getMinutes(window)
  const isAllDay = window.type === 'any'
  // `sort` works in place, so the copy keeps rendering from changing the window's own list. The
  // order matters for comparing with `plan.days` below.
  const days = [...window.weeks].sort()
  // With “All day” the hours left in the window are ignored, and the plan runs from 0 to `dayEnd`.
  // Otherwise a window start of 32 * `quarter` minutes becomes 32 again.
  const now: WeekPlan = isAllDay ? { ...unplanned, days } : { days, start: from / quarter, end: to / quarter }
  /** Another app has given each day its own hours. */
  const hasOwnHours = Boolean(plan.texts) && isSameTime(now, plan)
  const isChanged = !isSame(now.days, plan.days) || !isSameTime(now, plan)

  // Returns false when nothing was saved: a range without time, no day selected, or a failed
  // write. The callback runs only after success.
  const save = async () => {
    if (!isAllDay && !hasTime(window)) return false
    if (!days.length) {
      toast('PLEASE_SELECT_DATE_FIRST')
      return false
    }
    // Merges into what the camera has at this moment, taking `opened` as the starting point, so
    // changes made elsewhere since then aren't simply replaced.
    const writeMergedPlan = async () => {
      const next = mergeWeeks(opened, now, await readPlan(did))
      const week = writeWeek(next)
      const sendWeek = () => cameraWrite(() => CustomCameraModule.setMotionDetectPlan(did, week))
      // Sends the week to be written through `readWeek`, with the indexes it reads by, so that it
      // can be compared with what the camera returns.
      const expected = readWeek(week.map((day, index) => ({ index, ...day })))
      await writeSurely(sendWeek, async () => isSame(await readPlan(did), expected))
    }
    const isDone = await awaitChange(attempted('week', writeMergedPlan, did))
    if (isDone) saveCallBack?.()
    return isDone
  }
  const draft = { isChanged, canSave: !days.length, save }
  // The bar is drawn only if a single period is true for the chosen days: not without days, not
  // for an empty range, and not while the days have hours of their own.
  return (
    <Page navigation={navigation} title={title} draft={draft}>
      <EffectiveTimeRows window={window} crossDay minuteStep={quarter} accepts={() => hasTime(window)} />
      {hasOwnHours && <QXText role="note">{I18n.t('CAMERA_HOURS_DIFFER')}</QXText>}
      {days.length > 0 && !(isEmpty(window) && !isAllDay) && !hasOwnHours && (
        <DayBar {...(isAllDay ? { from: 0, to: dayEnd * quarter } : { from, to })} />
      )}
      <ZoneNote did={did} navigation={navigation} />
    </Page>
  )
})

/** On which days, and when, the camera detects motion. */
export default function IOTCameraScheMotionScreen(props: Props) {
  const { did, title } = props.route.params
  return (
    <LoadingPage
      navigation={props.navigation}
      title={title}
      did={did}
      load={async () => ({ plan: await readPlan(did) })}
    >
      {({ plan }) => <WeekEditor {...props} opened={plan} />}
    </LoadingPage>
  )
}
