import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { AutoMode, Change } from '../autoControl/AutoMode'
import { _effectDes } from '../autoControl/words'
import { PeriodList } from './PeriodList'
import { PeriodPage } from './PeriodPage'
import { type CloudTimerPeriod, createTid, getSendCloudTimerParams } from './periods'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    AutoControlPeriodListScreen: { thing: Thing }
  }
}

/** Lists the periods in which the switch follows a reading by itself, each with limits of its own. */
export default observer(function AutoControlPeriodListScreen(props: ScreenProps<'AutoControlPeriodListScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const [list] = useState(() => PeriodList.of(thing, 'autoControl'))
  const unit = list.protocol?.unit ?? 'c'

  /** Saves a period and closes its editor. A new one has its id (`created`) before, so that it isn't added twice. */
  const createSubmit = (kind: Change, created?: string) => async (autoMode: AutoMode, editor: ScreenNavigation) => {
    autoMode.tid ??= created
    const isDone = await list.change(kind, autoMode.tid, (periods, zone) =>
      getSendCloudTimerParams(thing.deviceid, autoMode, unit, periods, kind, zone),
    )
    if (isDone) editor.pop()
  }
  const openEditor = (params: object) => navigation.push('AutoModeScreenWithEffectiveTimeScreen', { thing, ...params })
  const openPeriod = ({ tid, days, spanType, startAt, endAt, startDo }: CloudTimerPeriod) =>
    openEditor({
      tid,
      days,
      type: spanType,
      startAt,
      endAt,
      actions: startDo,
      onSubmitAutoControl: createSubmit('edit'),
      onPressDelete: createSubmit('delete'),
    })
  const enable = (next: boolean) => {
    if (netWorkStore.network.isNetConnected) return list.setEnable(next)
    return void toast('NETWORK_DISABLE')
  }
  const describe = ({ startDo }: CloudTimerPeriod) =>
    startDo ? (['high', 'low'] as const).map((side) => _effectDes(startDo, side, unit === 'f')) : []
  return (
    <PeriodPage
      {...{ thing, list, navigation, open: openPeriod, describe }}
      title="AUTO_CTL_PERIODS"
      emptyTitle="AUTO_CTL_ENTRIES_EMPTY"
      emptyText="AUTO_CTL_PERIODS_EMPTY"
      note={`${I18n.t('AUTO_CTL_CLOSE_TIP')}\n${I18n.t('AUTO_CTL_EXTRA_TIP')}`}
      add={() => list.mayAdd() && openEditor({ onSubmitAutoControl: createSubmit('add', createTid()) })}
      onEnable={enable}
    />
  )
})
