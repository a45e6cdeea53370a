import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { Group } from '../../../ui/page/Group'
import { Page, useHeader } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { DaysGroup, SpanGroup } from '../../../things/kits/pickers/SpanRows'
import { type DoNotDisturbSlot, DoNotDisturbTimeUtils, readCycle, writeCycle } from './DoNotDisturbTimeUtils'
import type {} from './routes'
import { changeSlots, putSlot } from './saveSlots'

/** What a slot without a chosen day gets when it is new. */
const usualCycle = '0,1,2,3,4,5,'

/** When the host keeps quiet. */
export default function EditSlotScreen({ navigation, route }: ScreenProps<'EditDoNotDisturbTimeSlotsScreen'>) {
  const { thing, type, slot } = route.params
  const isNew = type === 'add'
  const [before] = useState({
    days: readCycle(slot?.cycle ?? '0,1,2,3,4,5,6,'),
    isAllDay: slot?.type === 'allDay',
    from: slot?.range?.[0] ?? '13:00',
    to: slot?.range?.[1] ?? '15:00',
  })
  const [values, setValues] = useState(before)
  const { days, isAllDay, from, to } = values
  const save = async () => {
    if (!isAllDay && !DoNotDisturbTimeUtils.getTimeCompare(from, to))
      return ToastUtil.showToast(I18n.t('DO_NOT_DISTURB_TIPS'))
    const next: DoNotDisturbSlot = {
      id: slot?.id ?? DoNotDisturbTimeUtils.getRandomId(),
      enable: slot?.enable ?? true,
      cycle: writeCycle(days) || (isNew ? usualCycle : ''),
      ...(isAllDay ? { type: 'allDay' } : { type: 'range', range: [from, to] }),
    }
    const onSuccess = () => ToastUtil.showToast(I18n.t('SAVE_SUCCESS'))
    if (await changeSlots(thing, putSlot(next), { onSuccess })) navigation.pop()
  }
  const title = I18n.t(isNew ? 'ADD_DO_NOT_DISTURB_SCHEDULE' : 'EDIT_DO_NOT_DISTURB_SCHEDULE')
  useHeader(navigation, title, I18n.t('Save'), save, JSON.stringify(values) !== JSON.stringify(before))
  return (
    <Page>
      <DaysGroup days={days} onChange={(next) => setValues({ ...values, days: next })} />
      <Group>
        <Row
          name={I18n.t('SCENE_TIME_ALL_DAY')}
          on={isAllDay}
          onToggle={(next) => setValues({ ...values, isAllDay: next })}
        />
      </Group>
      {!isAllDay && <SpanGroup span={{ from, to }} onChange={(span) => setValues({ ...values, ...span })} />}
    </Page>
  )
}
