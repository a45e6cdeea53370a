/*
 * Edits the arming plan in a draft taken from `planOf`, which `Page` gets for saving. While the
 * plan is off, its days and times are hidden, but switching it off changes only `enabled`, so they
 * are back when it is switched on again.
 */
import { observer } from 'mobx-react-lite'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { useDraft } from '../../../things/changes/Draft'
import { DaysGroup, SpanGroup } from '../../../things/kits/pickers/SpanRows'
import { useCurrentThing } from '../../../things/model/useCurrentThing'
import { Group } from '../../../ui/page/Group'
import { Page } from '../../../ui/page/Page'
import { Row } from '../../../ui/page/Row'
import { planOf } from './timeToDefense'

/** Sets when the sensor arms itself. It stores the times, and follows them by its own clock. */
export default observer(function TimeToDefenseScreen({ navigation, route }: ScreenProps<'TimeToDefenseScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  const draft = useDraft(() => planOf(thing))
  // The plan holds the switch, the days and the span side by side. `SpanGroup` can therefore take
  // the whole plan, and each control hands back only the fields it changes.
  const plan = draft.value
  return (
    <Page {...{ navigation, draft }} title={I18n.t('TIME_TO_DEFENSE')}>
      <Group note={I18n.t('TIME_TO_DEFENSE_NOTE')}>
        <Row name={I18n.t('TIME_TO_DEFENSE')} on={plan.enabled} onToggle={(enabled) => draft.edit({ enabled })} />
      </Group>
      {plan.enabled && (
        <>
          <DaysGroup days={plan.days} onChange={(days) => draft.edit({ days })} />
          <SpanGroup span={plan} onChange={(span) => draft.edit(span)} />
        </>
      )}
    </Page>
  )
})
