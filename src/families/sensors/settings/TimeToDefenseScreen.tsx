import { toJS } from 'mobx'
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { sendSetting } from '../../../things/settings/sendSetting'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { DaysGroup, type Span, SpanGroup } from '../../../things/kits/pickers/SpanRows'

interface TimeToDefense extends Span {
  enabled: boolean
  days: number[]
}
const usual: TimeToDefense = { enabled: false, from: '22:00', to: '07:00', days: [0, 1, 2, 3, 4, 5, 6] }

/** When the sensor arms itself. It keeps the times and follows them by its own clock. */
export default observer(function TimeToDefenseScreen({ navigation, route }: ScreenProps<'TimeToDefenseScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const [before] = useState<TimeToDefense>(() => ({ ...usual, ...toJS(thing.params['timeToDefense']) }))
  const [plan, setPlan] = useState(before)
  const save = async () => {
    if (plan.enabled && !plan.days.length) return ToastUtil.showToast(I18n.t('SENSOR_NO_DAY'))
    if (await sendSetting(thing, { timeToDefense: plan })) navigation.pop()
  }
  useHeader(
    navigation,
    I18n.t('TIME_TO_DEFENSE'),
    I18n.t('Save'),
    save,
    JSON.stringify(plan) !== JSON.stringify(before),
  )
  return (
    <Page>
      <Group note={I18n.t('TIME_TO_DEFENSE_NOTE')}>
        <Row name={I18n.t('TIME_TO_DEFENSE')} on={plan.enabled} onToggle={(enabled) => setPlan({ ...plan, enabled })} />
      </Group>
      {plan.enabled && (
        <>
          <SpanGroup span={plan} onChange={(span) => setPlan({ ...plan, ...span })} />
          <DaysGroup days={plan.days} onChange={(days) => setPlan({ ...plan, days })} />
        </>
      )}
    </Page>
  )
})
