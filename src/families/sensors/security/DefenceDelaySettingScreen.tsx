/*
 * Edits the delay before a hub arms itself: a switch and, while it is on, a row that opens a wheel
 * of minutes and seconds. Both edit the same draft, which starts from `readArmDelay`.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { writeLength } from '../../../core/util/words'
import { useDraft } from '../../../things/changes/Draft'
import { paramsOf } from '../../../things/changes/ofThing'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { openSetTime } from '../../../things/scenes/pickers/openSetTime'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { TIMER_TYPE } from '../../../ui/pickers/timeInfo'
import { toast } from '../../../ui/toasts/ToastUtil'
import { clockToSeconds, secondsToClock } from '../shared/clocks'
import { readArmDelay } from './armDelay'

/** In seconds. */
const maxDelay = 5 * 60
/** How many minutes the wheel offers. */
const minutes = maxDelay / 60 + 1

/** Sets how long a hub waits before it arms itself, so that the user can leave. */
export default observer(function DefenceDelaySettingScreen(props: ScreenProps<'DefenceDelaySettingScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  // The draft's value is written as one `setArmDelay` object, so the switch and the time go out
  // together.
  const draft = useDraft(() =>
    paramsOf(thing, ['setArmDelay'], readArmDelay, (setArmDelay) => ({ cmd: 'edit', setArmDelay })),
  )
  const { enable, time } = draft.value
  // The wheel needs 300 / 60 + 1 = 6 minute rows, 0 to 5, to reach the limit, so it also offers
  // times beyond it. 5:00 is 300 seconds and accepted, 5:01 is 301 and refused, and 0 is refused
  // with a toast of its own.
  const setTime = (text: string) => {
    const next = clockToSeconds(text)
    if (next > 0 && next <= maxDelay) return draft.edit({ time: next })
    toast(next ? 'DEFENCE_DELAY_LONGEST' : 'TIMING_SETTING_CANOT_ZERO')
    return false
  }
  const chooseTime = () =>
    openSetTime({
      title: I18n.t('DEFENCE_DELAY_TIME'),
      value: secondsToClock(time, minutes),
      timerType: TIMER_TYPE.MS,
      minuteSum: minutes,
      onSubmitTime: setTime,
    })
  // `enable` is 1 or 0, not a boolean. The comparison keeps the number 0 from being handed to
  // React as something to render.
  return (
    <Page navigation={navigation} title={I18n.t('DEFENCE_DELAY')} draft={draft}>
      <Group note={I18n.t('DEFENCE_DELAY_NOTE')}>
        <Row name={I18n.t('DEFENCE_DELAY')} on={enable} onToggle={(isOn) => draft.edit({ enable: isOn ? 1 : 0 })} />
        {enable === 1 && <Row name={I18n.t('DEFENCE_DELAY_TIME')} value={writeLength(time)} onPress={chooseTime} />}
      </Group>
    </Page>
  )
})
