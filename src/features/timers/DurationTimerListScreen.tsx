/*
 * Shows the cycles that `TimerManager` gives for a thing, sorted by channel, or a placeholder when
 * there are none. A row and the add handler lead to the same edit page, with or without a timer in
 * the params. `mayChangeTimers` decides on each render whether the handlers for adding and editing
 * exist at all.
 */
import { observer } from 'mobx-react-lite'
import { useLayoutEffect } from 'react'
import type { ScreenProps } from '../../core/module'
import { I18n } from '../../core/texts/I18n'
import type { DurationTimer } from '../../things/timers/DurationTimer'
import { TimerManager } from '../../things/timers/TimerManager'
import { OperationType } from '../../things/timers/timerTypes'
import { Group } from '../../ui/page/Group'
import { Page } from '../../ui/page/Page'
import { toast } from '../../ui/toasts/ToastUtil'
import { canAdd, hasFreeOutlet, mayChangeTimers } from './actions'
import { CycleRow, NoCycles } from './cycles'
import { getListHeader, useFreshTimers } from './listParts'
import { useSameWork } from './parts'

/** The cycles of a device, at most one for each channel. */
export default observer(function DurationTimerListScreen({
  navigation,
  route,
}: ScreenProps<'DurationTimerListScreen'>) {
  const { thing, title = I18n.t('CYCLE_TIME'), navOptions } = route.params
  const timers = TimerManager.getDurationTimers(thing) as DurationTimer[]
  useFreshTimers(thing)
  useSameWork(thing, navigation)
  timers.sort((a, b) => a.getOutletIndex() - b.getOutletIndex())

  const open = (timer?: DurationTimer) =>
    navigation.navigate('DurationTimerEditScreen', {
      deviceEntity: thing,
      isEdit: Boolean(timer),
      restOutlets: thing.timerData.getRestOutlet(),
      ...(timer && { timer }),
    })
  // The first and last checks show their own toast when they refuse, so only the middle one needs
  // a toast here. When no channel is left without a cycle, the page doesn't open.
  const add = () => {
    if (!hasFreeOutlet(thing)) return
    if (!thing.timerData.getRestOutlet().length) toast('CYCLE_TIMER_NO_CHANNEL')
    else if (canAdd(thing)) open()
  }
  const onAdd = mayChangeTimers(thing, OperationType.Add) ? add : undefined
  // Without a dependency list this runs after every render, so the header holds the current
  // `onAdd`.
  useLayoutEffect(() => {
    navigation.setOptions(getListHeader(title, navOptions?.onLeftComponentPress, onAdd))
  })
  const mayEdit = mayChangeTimers(thing, OperationType.Edit)
  return (
    <Page>
      {timers.length ? (
        <Group>
          {timers.map((timer) => (
            <CycleRow key={timer.mId} thing={thing} timer={timer} onPress={mayEdit ? () => open(timer) : undefined} />
          ))}
        </Group>
      ) : (
        <NoCycles onAdd={onAdd} />
      )}
    </Page>
  )
})
