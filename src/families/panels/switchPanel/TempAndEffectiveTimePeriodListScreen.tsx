/*
 * One record of periods decides between two layouts: an empty state with its own button, or the
 * shared `PeriodRows` with a button at the bottom. Both buttons open the same editor for a new
 * period, and they aren't shown together. The record is also refreshed while the page is in use.
 */
import { observer } from 'mobx-react-lite'
import { useState } from 'react'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useFreshRecord } from '../../../things/changes/useFreshRecord'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { PlanPage } from '../../../things/timers/PlanPage'
import { QuietButton } from '../../../ui/page/Buttons'
import { EmptyState } from '../../../ui/small/EmptyState'
import { openPeriod, PeriodRows } from './PeriodRows'
import { getReadable, periodsOf } from './periods'

/** Lists the thermostat's periods of the week. The previous page has just loaded them. */
export default observer(function TempAndEffectiveTimePeriodListScreen(
  props: ScreenProps<'TempAndEffectiveTimePeriodListScreen'>,
) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  // The same object serves the rows and the editor, so both work on the thermostat's periods. `as
  // const` keeps the feature a literal type.
  const list = { thing, navigation, feature: 'ATC' } as const
  const openNewPeriod = () => openPeriod(list)
  const [stored] = useState(() => periodsOf(thing, 'ATC'))
  useFreshRecord(stored, thing)
  // Only readable periods count, just as `PeriodRows` lists only those.
  const isEmpty = !getReadable(stored.getKnown()).length
  return (
    <PlanPage
      thing={thing}
      navigation={navigation}
      title={I18n.t('TEMPERATURE_SETTINGS')}
      bottom={!isEmpty && <QuietButton name={I18n.t('ADD')} onPress={openNewPeriod} />}
    >
      {isEmpty ? (
        <EmptyState
          drawing="noTimers"
          title={I18n.t('TEMPERATURE_TIMES_EMPTY')}
          desc={I18n.t('TAG_ADD_TO_SET_TEMPERATURE')}
          buttonText={I18n.t('ADD')}
          onPress={openNewPeriod}
        />
      ) : (
        <PeriodRows {...list} />
      )}
    </PlanPage>
  )
})
