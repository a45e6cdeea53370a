import { toJS } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { openSetTime } from '../../../things/scenes/pickers/openSetTime'
import { sendSetting } from '../../../things/settings/sendSetting'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { TIMER_TYPE } from '../../../ui/pickers/timeInfo'
import { toClock, toMinutes } from '../shared/clock'
import { describeReminder, type HoldReminder } from './holdReminder'

const usual: HoldReminder = { enabled: 0, time: 10 }

/** The sensor tells that a door was left open. */
export default observer(function KeepStatusRemindScreen({ navigation, route }: ScreenProps<'KeepStatusRemindScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const [before] = useState<HoldReminder>(() => ({ ...usual, ...toJS(thing.params['holdReminder']) }))
  const [reminder, setReminder] = useState(before)
  const save = async () => {
    if (await sendSetting(thing, { holdReminder: reminder })) navigation.pop()
  }
  const isChanged = JSON.stringify(reminder) !== JSON.stringify(before)
  useHeader(navigation, I18n.t('KEEP_STATUS_REMIND'), I18n.t('Save'), save, isChanged)
  const setTime = (text: string) => {
    const time = toMinutes(text)
    if (time) return setReminder({ ...reminder, time })
    ToastUtil.showToast(I18n.t('TIMING_SETTING_CANOT_ZERO'))
    return false
  }
  return (
    <Page>
      <Group note={I18n.t('KEEP_STATUS_REMIND_NOTE')}>
        <Row
          name={I18n.t('KEEP_STATUS_REMIND')}
          on={Boolean(reminder.enabled)}
          onToggle={(isOn) => setReminder({ ...reminder, enabled: Number(isOn) })}
        />
        {Boolean(reminder.enabled) && (
          <Row
            name={I18n.t('KEEP_STATUS_AFTER')}
            value={describeReminder(reminder)}
            onPress={() =>
              openSetTime({
                title: I18n.t('KEEP_STATUS_AFTER'),
                value: toClock(reminder.time),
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
