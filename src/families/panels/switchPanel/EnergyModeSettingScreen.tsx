/*
 * One switch sends `energySaving` as 1 or 0, and the rest of the page depends on it being 1. The
 * periods come from a record that is refreshed here, with a flag for failure kept beside it. Known
 * periods are listed by `PeriodRows`, and an empty list is shown as all day, every day. The error
 * with its retry appears only if loading failed and nothing is known, so a failed refresh doesn't
 * hide periods that are already there.
 */
import { observer } from 'mobx-react-lite'
import { useCallback, useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useFreshRecord } from '../../../things/changes/useFreshRecord'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { stateOf } from '../../../things/protocol/stateOf'
import { quietOptions, sendSetting } from '../../../things/settings/sendSetting'
import { PlanPage } from '../../../things/timers/PlanPage'
import { Group } from '../../../ui/page/Group'
import { Row } from '../../../ui/page/Row'
import { ErrorState } from '../../../ui/small/EmptyState'
import { openPeriod, PeriodRows } from './PeriodRows'
import { getReadable, periodsOf } from './periods'
import { INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL } from './protocol'

/** Lets the panel's screen rest while it isn't used: always, or in some periods of the week. */
export default observer(function EnergyModeSettingScreen(props: ScreenProps<'EnergyModeSettingScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const { energySaving } = stateOf(thing, INTELLIGENT_HMI_WALL_SWITCH_PROTOCOL)!
  const [list] = useState(() => periodsOf(thing, 'energySaving'))
  const [hasFailed, setFailed] = useState(false)
  // Both outcomes end in the flag, so a rejected load doesn't travel on to the retry button, which
  // ignores the promise. A later success clears the error.
  const refresh = useCallback(
    () =>
      list.refresh!().then(
        () => setFailed(false),
        () => setFailed(true),
      ),
    [list],
  )
  // The hook gets this wrapper instead of the record itself; otherwise `hasFailed` wouldn't learn
  // of a failed load.
  useFreshRecord({ refresh }, thing)
  const known = list.getKnown()
  // This holds only for a known list: with no readable period the page shows the all-day row and
  // the text for a first one, with two periods the text for one more.
  const isAlways = known && !getReadable(known).length
  const own = { thing, navigation, feature: 'energySaving' } as const
  return (
    <PlanPage thing={thing} navigation={navigation} title={I18n.t('ENERGY_SAVING_MODE')}>
      <Group note={I18n.t('ENERGY_SAVING_NOTE')}>
        <Row
          name={I18n.t('ENERGY_SAVING_MODE')}
          on={energySaving === 1}
          onToggle={(isOn) => sendSetting(thing, { energySaving: Number(isOn) }, quietOptions)}
        />
      </Group>
      {energySaving === 1 && known && (
        <>
          <PeriodRows {...own} />
          <Group>
            {isAlways && <Row name={I18n.t('SCENE_TIME_ALL_DAY')} value={I18n.t('EVERY_DAY')} />}
            <Row name={I18n.t(isAlways ? 'ENERGY_SAVING_ADD' : 'ENERGY_SAVING_MORE')} onPress={() => openPeriod(own)} />
          </Group>
        </>
      )}
      {energySaving === 1 && !known && hasFailed && <ErrorState onRetry={() => void refresh()} />}
    </PlanPage>
  )
})
