/*
 * Lets the user pick between recording all day and recording at set times. The current mode isn't
 * stored as such but derived from the plan. All-day recording is saved here by replacing the plan;
 * set times are saved on the schedule page, which reports back through `saveCallBack`.
 */
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { awaitChange } from '../../../things/changes/awaitChange'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { attempted } from './attempted'
import { LoadingPage } from './LoadingPage'
import { lastsAllDay, readTimePlan, replacePlan, type Times, wholeDay } from './timePlan'

type Props = ScreenProps<'IOTCameraRECModeScreen'>

/** The page once the camera's recording times were read; without a `plan` the camera records all the time. */
function ModeEditor({ navigation, route, plan }: Props & { plan?: Times }) {
  const { did } = route.params
  // Undefined means that the user hasn't chosen, and the page follows the camera. A plain boolean
  // couldn't tell this from a choice of set times.
  const [chosen, setChosen] = useState<boolean>()
  const wasFullTime = !plan || lastsAllDay(plan)
  const isFullTime = chosen ?? wasFullTime

  // Both rows use this, so pressing the one already picked switches to the other as well.
  const toggleFullTime = () => setChosen(!isFullTime)
  const openTimes = () =>
    navigation.push('IOTCameraScheduleRECScreen', {
      did,
      title: I18n.t('SCHEDULE_REC'),
      isFullTime,
      hiddenWeekPicker: true,
      saveCallBack: () => setChosen(undefined), // show what the camera has now
    })
  // Set times need hours, which this page doesn't have. It opens the schedule page instead and
  // returns false, since nothing has been saved yet.
  const save = async () => {
    if (isFullTime) return awaitChange(attempted('film always', () => replacePlan(did, () => wholeDay), did))
    openTimes()
    return false
  }
  return (
    <Page navigation={navigation} title={I18n.t('REC_MODE')} draft={{ isChanged: isFullTime !== wasFullTime, save }}>
      <Group>
        <Row name={I18n.t('FULL_TIME_REC')} picked={isFullTime} onPress={toggleFullTime} />
      </Group>
      <Group>
        <Row name={I18n.t('SCHEDULE_REC')} picked={!isFullTime} onPress={toggleFullTime} />
        <Row name={I18n.t('REC_TIMES')} onPress={openTimes} />
      </Group>
    </Page>
  )
}

/** Chooses between recording all the time and at set times. */
export default function IOTCameraRECModeScreen(props: Props) {
  const { did } = props.route.params
  // The wrapping object sets a camera without a plan, `{ plan: undefined }`, apart from a plan
  // that hasn't been loaded.
  const readPlan = async () => ({ plan: await readTimePlan(did) })
  return (
    <LoadingPage navigation={props.navigation} title={I18n.t('REC_MODE')} did={did} load={readPlan} refreshes>
      {({ plan }) => <ModeEditor {...props} plan={plan} />}
    </LoadingPage>
  )
}
