import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenNavigation, ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import type { SceneEffectiveDateTime } from '../../../things/scenes/SceneEffectiveDateTime'
import type { Change } from '../autoControl/AutoMode'
import { toWindow } from '../autoControl/window'
import { PeriodList } from './PeriodList'
import { PeriodPage } from './PeriodPage'
import { type CloudTimerPeriod, createTid, getSendCloudTimerParams } from './periods'
import { readAllDay } from './readAllDay'
import type { Thing } from '../../../things/model/Thing'

declare module '../../../core/module' {
  interface Routes {
    EffectivePeriodListScreen: { thing: Thing }
  }
}

/** What the editor of a period returns when the user saves. */
interface Submitted {
  effectiveDateTime: SceneEffectiveDateTime
  navigation: ScreenNavigation
  tid?: string
}

/** Lists the periods in which the device's own limits apply. */
export default observer(function EffectivePeriodListScreen(props: ScreenProps<'EffectivePeriodListScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const [list] = useState(() => PeriodList.of(thing, 'effectivePeriod'))

  /** Saves a period and closes its editor. A new one has its id (`created`) before, so that it isn't added twice. */
  const createSubmit =
    (kind: Change, created?: string, opened?: SceneEffectiveDateTime) =>
    async ({ effectiveDateTime, navigation: editor, tid = created }: Submitted) => {
      const window = readAllDay(effectiveDateTime)
      const isDone = await list.change(kind, tid, (periods, zone) =>
        getSendCloudTimerParams(thing.deviceid, periods, window, tid, kind, zone, opened),
      )
      if (isDone) editor.pop()
    }
  const openEditor = (params: object) => navigation.push('SceneEffectiveDateTimeScreen', params)
  const openPeriod = ({ tid, spanType, days, startAt, endAt }: CloudTimerPeriod) => {
    const effectiveDateTime = toWindow({ spanType, days, from: startAt, to: endAt })
    openEditor({
      effectiveDateTime,
      tid,
      onSubmitEffectiveTime: createSubmit('edit', undefined, effectiveDateTime),
      onPressDelete: createSubmit('delete'),
    })
  }
  return (
    <PeriodPage
      {...{ thing, list, navigation, open: openPeriod }}
      title="AUTO_CTL_EFFECTIVE_PERIODS"
      emptyTitle="AUTO_CTL_EFFECTIVE_EMPTY"
      emptyText="AUTO_CTL_EFFECTIVE_NOTE"
      note={I18n.t('AUTO_CTL_EFFECTIVE_NOTE')}
      add={() => list.mayAdd() && openEditor({ onSubmitEffectiveTime: createSubmit('add', createTid()) })}
      onEnable={(next) => list.setEnable(next)}
    />
  )
})
