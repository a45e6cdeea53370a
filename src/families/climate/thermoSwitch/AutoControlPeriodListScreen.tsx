/*
 * Shows the weekly periods in which a switch follows temperature or humidity, and connects their
 * editor to the cloud's list. The page draws what the shared `PeriodList` holds; opening or adding
 * a period pushes the editor with callbacks, and these come back through `submit`, which changes
 * the list and then closes the editor. The editor itself stores nothing.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { Routes, ScreenNavigation, ScreenProps } from '../../../core/module'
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
  // The initializer runs once per mounted page, so the page keeps one list object even when
  // `thing` is replaced later.
  const [list] = useState(() => PeriodList.of(thing, 'autoControl'))
  const unit = list.protocol?.unit ?? 'c'

  /** Saves or deletes the period in an editor, and closes the editor. */
  const submit = async (kind: Change, autoMode: AutoMode, editor: ScreenNavigation) => {
    // The new body is built from the `periods` and `zone` that the callback receives, not from the
    // rows on screen, so changes made on another phone in the meantime are kept.
    const isDone = await list.change(kind, autoMode.tid, (periods, zone) =>
      getSendCloudTimerParams(thing.deviceid, autoMode, unit, periods, kind, zone),
    )
    // After a refusal or failure the editor stays open with the user's input.
    if (isDone) editor.pop()
  }
  const openEditor = (params: Omit<Routes['AutoModeScreenWithEffectiveTimeScreen'], 'thing'>) =>
    navigation.push('AutoModeScreenWithEffectiveTimeScreen', { thing, ...params })
  const openPeriod = ({ tid, days, spanType, startAt, endAt, startDo }: CloudTimerPeriod) =>
    openEditor({
      tid,
      days,
      type: spanType,
      startAt,
      endAt,
      actions: startDo,
      onSubmitAutoControl: (mode, editor) => submit('edit', mode, editor),
      onPressDelete: (mode, editor) => submit('delete', mode, editor),
    })
  const add = () => {
    if (!list.mayAdd()) return
    const tid = createTid() // the same for each try: after a lost answer the period isn't added twice
    // The id is written onto the mode itself because `submit` reads it from `autoMode.tid`.
    openEditor({ onSubmitAutoControl: (mode, editor) => submit('add', Object.assign(mode, { tid }), editor) })
  }
  const enable = (next: boolean) => {
    if (netWorkStore.network.isNetConnected) return list.setEnable(next)
    return void toast('NETWORK_DISABLE')
  }
  // Yields one line for the upper and one for the lower limit, or none for a period without
  // `startDo`.
  const describe = ({ startDo }: CloudTimerPeriod) =>
    startDo ? (['high', 'low'] as const).map((side) => _effectDes(startDo, side, unit === 'f')) : []
  return (
    <PeriodPage
      {...{ thing, list, navigation, add, open: openPeriod, describe }}
      title="AUTO_CTL_PERIODS"
      emptyTitle="AUTO_CTL_ENTRIES_EMPTY"
      emptyText="AUTO_CTL_PERIODS_EMPTY"
      note={`${I18n.t('AUTO_CTL_CLOSE_TIP')}\n${I18n.t('AUTO_CTL_EXTRA_TIP')}`}
      onEnable={enable}
    />
  )
})
