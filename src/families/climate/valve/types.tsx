/*
 * Declares two device types for radiator valves, which share one protocol, card, list row, set of
 * scenes and most features. `valve` assembles each of them from what differs: the id, the name,
 * the page and whether firmware updates are offered. The scenes are imported only on demand,
 * through `later`.
 */
import type { Routes, ScreenNavigation } from '../../../core/module'
import { StatusDeviceCard } from '../../../things/cards/cards'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { inHub, listItems } from '../../../things/kits/lists'
import type { Thing } from '../../../things/model/Thing'
import { radiator } from '../../../things/plugins/functions/hostedModels'
import { getPluginModel } from '../../../things/plugins/pluginTypes'
import { ZigbeeSubDeviceOtaComponent } from '../../../things/settings/ZigbeeSubDeviceOtaComponent'
import { reuse } from '../../../things/templates/creators'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { later } from '../../../things/templates/later'
import { ValvePicture } from '../../../things/templates/pictures'
import type { Params } from '../../../things/templates/template'
import { customCardBottom } from './display'
import { THERMOSTAT_7017_PROTOCOL } from './protocol'

/** The type whose description is used where the cloud lists the valve as a plug-in. */
const described = 7017
/**
 * Made once and used by both types, so a change to the protocol class reaches both.
 */
const createProtocol = reuse(THERMOSTAT_7017_PROTOCOL)

/** Renders a valve's row in a list; on the page of its hub, if `isDetailPage`. */
const row = (isDetailPage: boolean) => (thing: Thing, navigation: ScreenNavigation) => (
  <SwitchRowListItemComponent
    {...{ thing, navigation, isDetailPage }}
    getCustomStatusComp={() => customCardBottom(thing)}
  />
)
/**
 * `takesFirmware` decides two things that belong together: the update component in the settings
 * and the feature `NEW_VERSION_SUBDEVICEOTA`. A type with only one of them would be inconsistent.
 */
const valve = (uiid: number, name: string, page: keyof Routes, takesFirmware: boolean) =>
  deviceType({
    uiid,
    name,
    page,
    protocol: {
      // Puts the description on the thing before its protocol is created. Both types look it up
      // under 7017, so a 1772 gets the same one; `radiator` serves while the lookup finds none.
      creator(params: Params, thing: Thing) {
        thing.dynamicDeviceJSON = getPluginModel(described) ?? radiator
        return createProtocol(params, thing)
      },
    },
    icon: ValvePicture,
    list: listItems(
      (thing, navigation) => (
        <StatusDeviceCard {...{ thing, navigation }} getCustomStatusComp={() => customCardBottom(thing)} />
      ),
      row(false),
    ),
    device: { wave: ['zigbee'] },
    settings: {
      notSupportSwitchFamily: true,
      ...(takesFirmware && {
        // Even for a type that takes firmware, each thing is checked: if the check fails, the
        // result is false, which renders nothing.
        customOTAComp: (thing) =>
          DeviceFunctionCreator.isSupportNewVersionSubDeviceOta(thing) && <ZigbeeSubDeviceOtaComponent thing={thing} />,
      }),
    },
    features: [
      'THERMOSTAT_TEMPERATURE_CALIBRATION',
      'CHILD_LOCK',
      'OPEN_WINDOW_DETECTION',
      'ANTI_FROST_TEMPERATURE',
      'TIME_ZONE',
      ...(takesFirmware ? (['NEW_VERSION_SUBDEVICEOTA'] as const) : []),
    ],
    scenes: later(async () => (await import('./scenes')).valveScenes),
    more: inHub(row(true)),
  })

/** Radiator valves with a schedule for the week. */
export default [
  valve(7017, 'Zigbee温控阀', 'Uiid7017_DetailScreen', true),
  valve(1772, 'Zigbee温控阀, older', 'Uiid1772_DetailScreen', false),
]
