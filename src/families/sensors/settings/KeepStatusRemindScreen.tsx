/*
 * Edits the reminder in a draft that starts from what `reminderOf` knows of the sensor. The switch
 * and the time picker only change the draft, and `Page` receives it together with the navigation
 * to take care of saving. The row for the time is there only while the reminder is on.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { openSetTime } from '../../../things/scenes/pickers/openSetTime'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { toast } from '../../../ui/toasts/ToastUtil'
import { TIMER_TYPE } from '../../../ui/pickers/timeInfo'
import { clockToMinutes, minutesToClock } from '../shared/clocks'
import { describeReminder, reminderOf } from './holdReminder'

/** Sets whether and when the sensor reminds the user that a door was left open. */
export default observer(function KeepStatusRemindScreen({ navigation, route }: ScreenProps<'KeepStatusRemindScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => reminderOf(thing))
  // `enabled` is stored as a number and `time` in minutes, so both are converted for the controls
  // and back.
  const { enabled, time } = draft.value
  const setTime = (text: string) => {
    // '01:30' becomes 90 and is put in the draft. '00:00' becomes 0, which is refused with a
    // toast, since a reminder needs some time to pass; `false` tells the picker so.
    const next = clockToMinutes(text)
    if (next) return draft.edit({ time: next })
    toast('TIMING_SETTING_CANOT_ZERO')
    return false
  }
  return (
    <Page {...{ navigation, draft }} title={I18n.t('KEEP_STATUS_REMIND')}>
      <Group note={I18n.t('KEEP_STATUS_REMIND_NOTE')}>
        <Row
          name={I18n.t('KEEP_STATUS_REMIND')}
          on={Boolean(enabled)}
          onToggle={(isOn) => draft.edit({ enabled: Number(isOn) })}
        />
        {Boolean(enabled) && (
          <Row
            name={I18n.t('KEEP_STATUS_AFTER')}
            value={describeReminder(draft.value)}
            onPress={() =>
              openSetTime({
                title: I18n.t('KEEP_STATUS_AFTER'),
                value: minutesToClock(time),
                timerType: TIMER_TYPE.HM,
                onSubmitTime: setTime,
              })
            }
          />
        )}
      </Group>
    </Page>
  )
})
