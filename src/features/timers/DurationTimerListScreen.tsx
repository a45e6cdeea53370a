import { observer } from 'mobx-react-lite'
import { useLayoutEffect } from 'react'
import { ScrollView } from 'react-native'
import { createStyles } from '../../core/look/createStyles'
import { HorizontalSize, VerticalSize } from '../../core/look/measures'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import { DeviceHelper } from '../../things/model/DeviceHelper'
import type { Thing } from '../../things/model/Thing'
import type { DurationTimer } from '../../things/timers/DurationTimer'
import { describeSpan } from '../../things/timers/spans'
import { TimerManager } from '../../things/timers/TimerManager'
import { DurationType, OperationType } from '../../things/timers/timerTypes'
import { Repeat } from '../../ui/icons'
import { EmptyState } from '../../ui/small/EmptyState'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { canAdd, may, toggle } from './actions'
import { getListHeader, TimerCard } from './listParts'
import { TimerRow } from './TimerRow'

/** "Socket 1", then "On" or "On 30 min · Off 1 h". */
function describe(thing: Thing, timer: DurationTimer): string {
  const { durationType, period, startSpan, operation, startOperation, endOperation } = timer
  const part = (action: unknown, minutes: number) =>
    `${timer.timerScreenDesc(thing, action)} ${describeSpan(minutes * 60)}`
  const actions =
    durationType === DurationType.Repeat
      ? timer.timerScreenDesc(thing, operation)
      : `${part(startOperation, startSpan)} · ${part(endOperation, period - startSpan)}`
  if (thing.timerData.getOutletIndexs().length < 2) return actions
  const outlet = timer.getOutletIndex()
  const name = operation?.outletNames?.[outlet] ?? DeviceHelper.getDeviceChannelName(thing, outlet)
  return `${name}\n${actions}`
}

/** The cycles of a device, at most one for each channel. */
export default observer(function DurationTimerListScreen({
  navigation,
  route,
}: ScreenProps<'DurationTimerListScreen'>) {
  const { thing, title = I18n.t('CYCLE_TIME'), navOptions } = route.params
  const styles = listStyles.use()
  const timers = TimerManager.getDurationTimers(thing) as DurationTimer[]
  timers.sort((a, b) => a.getOutletIndex() - b.getOutletIndex())

  const open = (timer?: DurationTimer) =>
    navigation.navigate('DurationTimerEditScreen', {
      deviceEntity: thing,
      isEdit: Boolean(timer),
      restOutlets: thing.timerData.getRestOutlet(),
      ...(timer && { timer }),
    })
  const add = () => {
    if (!thing.timerData.getRestOutlet().length) ToastUtil.showToast(I18n.t('CYCLE_TIMER_NO_CHANNEL'))
    else if (canAdd(thing)) open()
  }
  const mayAdd = may(thing, OperationType.Add)
  useLayoutEffect(() => {
    navigation.setOptions(getListHeader(title, navOptions?.onLeftComponentPress, mayAdd ? add : undefined))
  })

  if (!timers.length)
    return (
      <EmptyState
        icon={Repeat}
        title={I18n.t('TIMER_CYCLE_EMPTY')}
        desc={I18n.t('TIMER_CYCLE_EMPTY_HINT')}
        buttonText={mayAdd ? I18n.t('ADD') : undefined}
        onPress={add}
        style={styles.page}
      />
    )
  return (
    <ScrollView style={styles.page} contentContainerStyle={styles.list}>
      {timers.map((timer) => (
        <TimerCard key={timer.mId}>
          <TimerRow
            title={I18n.t('TIMER_EVERY', { span: describeSpan(timer.period * 60) })}
            desc={describe(thing, timer)}
            isOn={timer.enabled === 1}
            {...(may(thing, OperationType.Edit) && { onPress: () => open(timer) })}
            {...(may(thing, OperationType.Toggle) && { onSwitch: () => toggle(thing, timer) })}
          />
        </TimerCard>
      ))}
    </ScrollView>
  )
})

const listStyles = createStyles((colors) => ({
  page: { flex: 1, backgroundColor: colors.appBackgroundColor },
  list: { padding: HorizontalSize(30), gap: VerticalSize(20) },
}))
