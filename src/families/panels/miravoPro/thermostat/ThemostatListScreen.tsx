/*
 * Shows the thermostats in a panel's record as rows that open their detail page, and leads to the
 * page for a new one. Each row takes its name and icon from the record, while its value is worked
 * out from the thermostat together with its working plans. The list is also compared with the
 * changes that still wait in `due`, to tell the user about a deletion that hasn't ended. As an
 * observer, the page is drawn again when the observable state it has read changes.
 */
import { observer } from 'mobx-react-lite'
import { useEffect } from 'react'
import { due } from '../../../../core/due/due'
import type { ScreenProps } from '../../../../core/module'
import { I18n } from '../../../../core/texts/I18n'
import { describeMissing, reliesOn } from '../../../../things/model/reliesOn'
import type { Thing } from '../../../../things/model/Thing'
import { ThingsStore } from '../../../../things/model/ThingsStore'
import { useCurrentThing } from '../../../../things/model/useCurrentThing'
import { loadSceneTypes } from '../../../../things/templates/later'
import { Flame, Snowflake } from '../../../../ui/icons'
import { QuietButton } from '../../../../ui/page/Buttons'
import { Group } from '../../../../ui/page/Group'
import { Page } from '../../../../ui/page/Page'
import { Row } from '../../../../ui/page/Row'
import { EmptyState } from '../../../../ui/small/EmptyState'
import { DueLine } from '../../heaters/DueLine'
import { getTarget } from './planRules'
import {
  getName,
  getThermostats,
  isPanelF,
  maxThermostats,
  TempControlTriggerType,
  TempControlType,
  type Thermostat,
} from './record'
import { withWorkingPlans } from './scenePairs'
import { writeTarget } from './units'

/** "Off", or to which temperature it heats or cools. */
function describe(thermostat: Thermostat, panel: Thing): string {
  // This comes first, as a thermostat that is off may still have a target, which would otherwise
  // be shown as if it were in use.
  if (!thermostat.enable) return I18n.t('OFF')
  const target = getTarget(withWorkingPlans(thermostat, panel))
  // With plans, no target means that none of them sets a temperature now, so the row names the
  // mode. With another trigger type a missing target goes on to `writeTarget`.
  const rests = target === undefined && thermostat.triggerType === TempControlTriggerType.TempControlTypeAuto
  return rests ? I18n.t('AUTO_MODE') : writeTarget(target, isPanelF(panel))
}

/** The thermostats of a panel. */
export default observer(function ThemostatListScreen({ navigation, route }: ScreenProps<'ThemostatListScreen'>) {
  const thing = useCurrentThing(route.params.thing, navigation)
  // the next pages offer all devices that a scene can switch
  useEffect(() => void loadSceneTypes(ThingsStore.filterMyDeviceEntity()), [])
  const thermostats = getThermostats(thing)
  const openNewThermostat = () => navigation.push('NewThermostatScreen', { thing })
  // An edit waits under the same kind as a deletion, so the two are told apart by the record: a
  // deleted thermostat has left it, though its scenes may remain. If the record holds A and B
  // while A and C wait for this panel, only C counts. Entries of other panels are skipped by their
  // device id.
  const isDeleting = due
    .listWaiting('thermostat')
    .some(({ id, detail }) => detail.panel === thing.deviceid && !thermostats.some((one) => one.id === id))
  // False at both ends: an empty list has its own button in the empty state, and a full one shows
  // a note instead.
  const hasRoom = thermostats.length > 0 && thermostats.length < maxThermostats
  // A row names missing devices only while its thermostat is on. They are looked for among its
  // sensor (`trigger`) and the devices it switches (`operations`).
  return (
    <Page
      navigation={navigation}
      title={I18n.t('THERMOSTAT')}
      bottom={hasRoom && <QuietButton name={I18n.t('ADD')} onPress={openNewThermostat} />}
    >
      {isDeleting && <DueLine text={I18n.t('THERMOSTAT_DELETION_DUE')} />}
      <Group note={thermostats.length >= maxThermostats && I18n.t('THERMOSTATS_FULL', { count: maxThermostats })}>
        {thermostats.map((thermostat) => (
          <Row
            key={thermostat.id}
            icon={thermostat.type === TempControlType.TempControlTypeHeat ? Flame : Snowflake}
            name={getName(thermostat)}
            description={thermostat.enable && describeMissing(reliesOn([thermostat.trigger, ...thermostat.operations]))}
            value={describe(thermostat, thing)}
            onPress={() => navigation.push('ThemostatDetailScreen', { thing, detailInfo: thermostat })}
          />
        ))}
      </Group>
      {!thermostats.length && (
        <EmptyState
          drawing="noDevices"
          title={I18n.t('THERMOSTATS_NONE')}
          desc={I18n.t('THERMOSTATS_NONE_DESC')}
          buttonText={I18n.t('ADD')}
          onPress={openNewThermostat}
        />
      )}
    </Page>
  )
})
