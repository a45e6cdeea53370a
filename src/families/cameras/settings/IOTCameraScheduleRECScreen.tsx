/*
 * Edits the one daily period in which the camera records, or shows that it records all day. The
 * plan is turned into minutes for the window and back into hours and minutes for saving. Saving
 * merges with the plan the camera has by then, and deleting removes the plan and closes the page.
 * The mode page passes `isFullTime`, which makes the times here read-only.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { HorizontalSize } from '../../../core/look/measures'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { awaitChange } from '../../../things/changes/awaitChange'
import { ClockRows } from '../../../things/scenes/EffectiveTimeRows'
import { DangerButton } from '../../../ui/page/Buttons'
import { Group } from '../../../ui/page/Group'
import { closePage } from '../../../ui/page/leaving'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { QXText } from '../../../ui/text/QXText'
import { attempted } from './attempted'
import { DayBar } from './DayBar'
import { LoadingPage } from './LoadingPage'
import { lastsAllDay, mergeTimes, readTimePlan, removePlan, replacePlan, type Times, wholeDay } from './timePlan'
import { createWindow, getMinutes, hasTime, isEmpty, quarter } from './times'
import { ZoneNote } from './ZoneNote'

type Props = ScreenProps<'IOTCameraScheduleRECScreen'>
/** Shown if the camera has no plan. */
const unplanned: Times = { starthour: 0, startminute: 0, endhour: 23, endminute: 45 }

const PlanEditor = observer(function PlanEditor({ navigation, route, plan }: Props & { plan?: Times }) {
  const { did, title, isFullTime = false, saveCallBack } = route.params
  const { starthour, startminute, endhour, endminute } = plan ?? unplanned
  // Minutes after midnight, kept from the first render to compare with. 8:30 becomes 510, and an
  // end of 24:00 becomes 0 through `% 24`, the same as midnight, so `to` stays below 1440.
  const [opened] = useState({ from: starthour * 60 + startminute, to: (endhour % 24) * 60 + endminute })
  const [window] = useState(() => createWindow(opened.from, opened.to))
  // All day takes both: the mode picked on the previous page, and either no plan or one that fills
  // the day. With a shorter plan its times are still shown, but fixed.
  const isAllDay = isFullTime && (!plan || lastsAllDay(plan))
  const { from, to } = getMinutes(window)
  const isChanged = from !== opened.from || to !== opened.to

  // The way back from minutes: 1290 gives hour 21 and minute 30.
  const getTimes = (): Times => ({
    starthour: Math.floor(from / 60),
    startminute: from % 60,
    endhour: Math.floor(to / 60),
    endminute: to % 60,
  })
  const save = async () => {
    if (!isAllDay && !hasTime(window)) return false
    // Gets the camera's current plan. If there was a plan on opening and there still is one, only
    // a merge keeps changes made elsewhere; if either is absent there is nothing to merge with,
    // and the times of this page are used whole.
    const createNext = (fresh: Times | undefined) => {
      if (isAllDay) return wholeDay
      return plan && fresh ? mergeTimes(plan, getTimes(), fresh) : getTimes()
    }
    const isDone = await awaitChange(attempted('plan', () => replacePlan(did, createNext), did))
    if (isDone) saveCallBack?.()
    return isDone
  }
  // The page closes only if the removal went through; otherwise it stays with the times still in
  // place.
  const deletePlan = async () => {
    if (await awaitChange(attempted('no plan', () => removePlan(did, getTimes()), did))) closePage(navigation)
  }
  const draft = { isChanged, canSave: !plan || isEmpty(window), save }
  // Deleting is offered only if the camera had a plan on opening. All-day recording draws the full
  // bar from 0 to 1440 and needs no note on time zones; an empty window draws no bar.
  return (
    <Page
      navigation={navigation}
      title={title}
      draft={draft}
      bottom={plan && <DangerButton name={I18n.t('delete')} onPress={deletePlan} />}
    >
      {isAllDay ? (
        <Group>
          <Row name={I18n.t('FULL_TIME_REC')} />
        </Group>
      ) : (
        <ClockRows window={window} crossDay minuteStep={quarter} accepts={() => hasTime(window)} isFixed={isFullTime} />
      )}
      {isFullTime && (
        <QXText role="note" style={{ marginHorizontal: HorizontalSize(30) }}>
          {I18n.t('CAMERA_FILMS_ALWAYS')}
        </QXText>
      )}
      {isAllDay ? <DayBar from={0} to={24 * 60} /> : !isEmpty(window) && <DayBar from={from} to={to} />}
      {!isAllDay && <ZoneNote did={did} navigation={navigation} />}
    </Page>
  )
})

/**
 * Reads the plan before the editor is created, because the editor takes its starting times from it
 * only once.
 */
export default function IOTCameraScheduleRECScreen(props: Props) {
  const { did, title } = props.route.params
  return (
    <LoadingPage
      navigation={props.navigation}
      title={title}
      did={did}
      load={async () => ({ plan: await readTimePlan(did) })}
    >
      {({ plan }) => <PlanEditor {...props} plan={plan} />}
    </LoadingPage>
  )
}
