/*
 * Shows a camera's alarms for a chosen day and opens the clip of the one that is pressed. Each
 * day's result is kept under its day, so going back to a day shows its known list while a new one
 * loads. Only `useWhenBack` and the retry button start loading; choosing a day merely changes the
 * state.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { createStyles } from '../../../core/look/createStyles'
import { HorizontalSize } from '../../../core/look/measures'
import { radius } from '../../../core/look/type'
import type { ScreenProps } from '../../../core/module'
import { useWhenBack } from '../../../core/navigation/useWhenBack'
import { I18n } from '../../../core/texts/I18n'
import { writeDay, writeTime } from '../../../core/util/words'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { isOwners } from '../../../things/settings/deviceRows'
import { Cctv } from '../../../ui/icons'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { EmptyState, ErrorState } from '../../../ui/small/EmptyState'
import { Spinner } from '../../../ui/small/Spinner'
import { QXImage } from '../../../ui/touch/QXImage'
import { type Alarm, getLastDays, readAlarms } from './alarms'
import { MEARI_CAMERA } from './types'

/** The alarms of a partner's camera on one day. */
export default observer(function MeariAlarmListScreen(props: ScreenProps<'MeariAlarmListScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const sn = stateOf(thing, MEARI_CAMERA)?.sn ?? ''
  const styles = listStyles.use()
  // Computed once, so that the days and their indexes stay the same while the page is open, even
  // past midnight.
  const [days] = useState(() => getLastDays())
  const [day, setDay] = useState(days[0]!)
  // A day without an entry is still loading, an empty array means no alarms, and 'failed' shows
  // the error with a retry.
  const [alarmsByDay, setAlarmsByDay] = useState<Record<number, Alarm[] | 'failed'>>({})
  const content = alarmsByDay[day]

  const loadAlarms = async () => {
    try {
      const alarms = await readAlarms(sn, day)
      // `day` is the one this call began with, so an answer that arrives after another day was
      // chosen still lands under its own day. Written last, it also replaces an earlier 'failed'.
      setAlarmsByDay((known) => ({ ...known, [day]: alarms }))
    } catch (error) {
      LogUtil.warn('MeariAlarmListScreen ', nameFailure(error))
      // What is known is spread last and wins: with a list for this day the list stays, and
      // without an entry 'failed' is stored.
      setAlarmsByDay((known) => ({ [day]: 'failed', ...known })) // keeps the list that is shown
    }
  }
  useWhenBack(navigation, loadAlarms)
  const retry = () => {
    // Dropping the entry makes `content` undefined, which swaps the error for the spinner during
    // the new attempt.
    setAlarmsByDay(({ [day]: _, ...others }) => others)
    void loadAlarms()
  }

  const openDayPicker = () =>
    navigation.push('OptionPickerScreen', {
      title: I18n.t('CAMERA_ALARM_DAY'),
      options: days.map(writeDay),
      defaultIndex: days.indexOf(day),
      // The index counts in the same `days` array from which the options were made, so the two
      // must keep the same order.
      onSubmitData: (_: unknown, __: unknown, index: number) => setDay(days[index]!),
    })
  const openAlarm = (alarm: Alarm) =>
    navigation.push('EzvizAndMeariReplayScreen', {
      alarmInfo: { ...alarm, name: thing.name },
      type: 'meari_device',
      isBorrowed: !isOwners(thing),
    })
  return (
    <Page navigation={navigation} title={I18n.t('CAMERA_ALARMS')}>
      <Group>
        <Row name={I18n.t('CAMERA_ALARM_DAY')} value={writeDay(day)} onPress={openDayPicker} />
      </Group>
      {content === undefined && <Spinner style={styles.wait} />}
      {content === 'failed' && <ErrorState onRetry={retry} />}
      {Array.isArray(content) && content.length === 0 && <EmptyState title={I18n.t('CAMERA_NO_ALARMS')} />}
      {Array.isArray(content) && (
        <Group>
          {content.map((alarm) => (
            <Row
              key={alarm.id}
              name={writeTime(alarm.time)}
              description={I18n.t('ALARM_SCENE_MOTION_DETECTED')}
              face={
                <QXImage
                  source={alarm.picture ? { uri: alarm.picture } : Cctv}
                  imgErr={Cctv}
                  resizeMode="cover"
                  style={styles.picture}
                />
              }
              onPress={() => openAlarm(alarm)}
            />
          ))}
        </Group>
      )}
    </Page>
  )
})

/**
 * 96 by 54 is 16:9, the same shape as the player on the replay page.
 */
const listStyles = createStyles(() => ({
  wait: { marginTop: HorizontalSize(80) },
  picture: { width: 96, height: 54, borderRadius: radius.mark },
}))
