import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { toList } from '../../../core/util/outside'
import { CustomCameraModule } from '../../../native/cameras'
import { awaitChange } from '../../../things/changes/awaitChange'
import { EffectiveTimeRows } from '../../../things/scenes/EffectiveTimeRows'
import { Page } from '../../../ui/page/Page'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { cameraRead, cameraWrite } from '../shared/cameraCalls'
import { attempted } from './attempted'
import { DayBar } from './DayBar'
import { LoadingPage } from './LoadingPage'
import { createWindow, getMinutes, hasTime, isEmpty, quarter } from './times'
import { dayEnd, readWeek, type WeekPlan, writeWeek } from './weekPlan'

type Props = ScreenProps<'IOTCameraScheMotionScreen'>

const unplanned: WeekPlan = { days: [], start: 0, end: dayEnd }
const lastsAllDay = ({ start, end }: WeekPlan): boolean => start === 0 && end === dayEnd
/** What the rows begin with when somebody turns "All day" off. */
const latest = dayEnd - 1

const WeekEditor = observer(function WeekEditor({ navigation, route, plan }: Props & { plan: WeekPlan }) {
  const { did, title, saveCallBack } = route.params
  const [window] = useState(() =>
    createWindow(plan.start * quarter, (lastsAllDay(plan) ? latest : plan.end) * quarter, {
      type: lastsAllDay(plan) ? 'any' : 'range',
      weeks: plan.days,
    }),
  )
  const { from, to } = getMinutes(window)
  const isAllDay = window.type === 'any'
  const days = [...window.weeks].sort()
  const now: WeekPlan = isAllDay ? { ...unplanned, days } : { days, start: from / quarter, end: to / quarter }
  const isChanged = JSON.stringify(now) !== JSON.stringify({ ...plan, end: isAllDay ? plan.end : plan.end % dayEnd })

  const save = async () => {
    if (!isAllDay && !hasTime(window)) return false
    if (!days.length) {
      ToastUtil.showToast(I18n.t('PLEASE_SELECT_DATE_FIRST'))
      return false
    }
    const write = () => cameraWrite(() => CustomCameraModule.setMotionDetectPlan(did, writeWeek(now)))
    const isDone = await awaitChange(attempted('week', write))
    if (isDone) saveCallBack?.()
    return isDone
  }
  const draft = { isChanged, canSave: isChanged || !days.length, save }
  return (
    <Page navigation={navigation} title={title} draft={draft}>
      <EffectiveTimeRows window={window} crossDay minuteStep={quarter} accepts={() => hasTime(window)} />
      {isAllDay ? <DayBar from={0} to={dayEnd * quarter} /> : !isEmpty(window) && <DayBar from={from} to={to} />}
    </Page>
  )
})

/** On which days, and when, a camera looks out for movement. */
export default function IOTCameraScheMotionScreen(props: Props) {
  const { did, title } = props.route.params
  const load = async () => {
    const records = toList<{ index: unknown; weekPlan: unknown }>(
      await cameraRead(() => CustomCameraModule.getMotionDetectPlan(did)),
    )
    return readWeek(records) ?? unplanned
  }
  return (
    <LoadingPage navigation={props.navigation} title={title} did={did} load={load}>
      {(plan) => <WeekEditor {...props} plan={plan} />}
    </LoadingPage>
  )
}
