/*
 * Lists the plans of one thermostat, which are taken from the panel's scenes and not from the
 * thermostat's own record. What the page shows depends on how far the scenes have been read: an
 * error with a retry, the rows, or an invitation to add the first plan. A row opens the plan's
 * page with that plan, and the add buttons open the same page without one.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { QuietButton } from '../../../../ui/page/Buttons'
import { Group } from '../../../../ui/page/Group'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { EmptyState, ErrorState } from '../../../../ui/small/EmptyState'
import { getAutoPlanTimeDesc } from './planRules'
import { type AutoPlan, isPanelF, maxPlans } from './record'
import { getTemostatSmartScene, scenesOf } from './scenePairs'
import { TempControlService } from './TempControlService'
import { writeTarget } from './units'
import { useFreshScenes, useThermostat } from './useThermostat'

/** The plans of a thermostat, the newest first. */
export default observer(function ThemostatScheduleListScreen(props: ScreenProps<'ThemostatScheduleListScreen'>) {
  const { navigation, route } = props
  const thing = useCurrentThing(route.params.thing, navigation)
  const { thermostat } = useThermostat(thing, route.params.detailInfo)
  useFreshScenes(thing)
  // `list` is undefined until the scenes have been read. If that hasn't failed either, the page
  // shows neither an error nor the empty state.
  const { list, hasFailed } = scenesOf(thing)
  const isUnread = hasFailed && !list // plans that were seen stay
  // `reverse` puts the last plan first. An unread list also gives no plans here, so the empty
  // state below checks `list` as well before it says that there are none.
  const plans = TempControlService.getAutoPlanById(thermostat.id, list ?? []).reverse()
  // Without a plan the key is left out, and the next page then starts a new one.
  const openPlan = (plan?: AutoPlan) =>
    navigation.push('ThemostatScheduleScreen', { thing, detailInfo: thermostat, ...(plan && { plan }) })
  // Adding stops at `maxPlans`, and also while the plans are unknown, as they couldn't be counted.
  const mayAdd = !isUnread && plans.length < maxPlans
  return (
    <Page
      navigation={navigation}
      title={I18n.t('SCHEDULE_AUTO_PLAN')}
      bottom={mayAdd && plans.length > 0 && <QuietButton name={I18n.t('ADD')} onPress={() => openPlan()} />}
    >
      {isUnread && <ErrorState onRetry={() => void getTemostatSmartScene(thing)} />}
      {!isUnread && (
        <Group>
          {plans.map((plan) => {
            const { timeDec, weekDesc } = getAutoPlanTimeDesc(plan)
            return (
              <Row
                key={plan.id}
                name={timeDec}
                description={weekDesc}
                value={writeTarget(plan.temperature, isPanelF(thing))}
                onPress={() => openPlan(plan)}
              />
            )
          })}
        </Group>
      )}
      {mayAdd && list && !plans.length && (
        <EmptyState
          drawing="noTimers"
          title={I18n.t('TEMPERATURE_TIMES_EMPTY')}
          desc={I18n.t('TO_ADD_SHCEDULE')}
          buttonText={I18n.t('ADD')}
          onPress={() => openPlan()}
        />
      )}
    </Page>
  )
})
