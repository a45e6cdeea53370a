import type { Routes } from '../../../core/module'
import { HBKN_M8_NYPQ_PROTOCOL, HBKN_M8_PROTOCOL } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import type { Thing } from '../../../things/model/Thing'
import { type ProtocolClass, stateOf } from '../../../things/protocol/stateOf'
import { AMMETER_MULTIPLE_CHANNEL_PROTOCOL } from './AMMETER_MULTIPLE_CHANNEL_PROTOCOL'
import { HUB_METERING_PROTOCOL } from './HUB_METERING_PROTOCOL'
import { HOURLY_METERING_SWITCH_PROTOCOL, POWER_METERING_SWITCH_PROTOCOL } from './POWER_METERING_SWITCH_PROTOCOL'

/** The pages for a kind of meter. */
interface Meter {
  /** The page of its consumption. */
  statistics: keyof Routes
  /** The page of its limits. Absent for devices with "Protection settings". */
  overload: keyof Routes | undefined
  /** Whether the pages also show the cost. */
  hasCost?: true
  /** There is a page for each channel, so that the user chooses one first. */
  isPerChannel?: true
}

/** The pages for each state class. The first matching class counts. */
const meters: readonly (readonly [ProtocolClass<any>, Meter | undefined])[] = [
  [HOURLY_METERING_SWITCH_PROTOCOL, { statistics: 'ElectricityStatisticsScreen', overload: undefined }],
  [
    POWER_METERING_SWITCH_PROTOCOL,
    { statistics: 'PowerStatisticsAndHundredHistoryScreen', overload: 'DeviceOverloadProtectScreen', hasCost: true },
  ],
  [HUB_METERING_PROTOCOL, { statistics: 'PowerStatisticsAndHundredHistoryScreen', overload: undefined, hasCost: true }],
  [HBKN_M8_NYPQ_PROTOCOL, undefined], // it has no meter
  [
    HBKN_M8_PROTOCOL,
    { statistics: 'PowerStatisticsMainScreen', overload: 'M8OverloadDetailScreen', isPerChannel: true },
  ],
  [
    AMMETER_MULTIPLE_CHANNEL_PROTOCOL,
    { statistics: 'AmmeterPowerStatisticsMainScreen', overload: 'AmmeterOverloadDetailScreen', isPerChannel: true },
  ],
]
/** Pages for a device's meter, by the class of its protocol. */
export const meterOf = (thing: Thing): Meter | undefined => meters.find(([kind]) => stateOf(thing, kind))?.[1]

/** Whether the device measures its consumption. */
export const isMeter = (thing: Thing): boolean => Boolean(meterOf(thing)) && !thing.groupThing

/** The type of a socket whose pages show no cost, unlike others with its class. */
const withoutCost = 5
/** Whether the user can set the price of a kWh: for devices whose pages show the cost. */
export const hasCost = (thing: Thing): boolean =>
  isMeter(thing) && Boolean(meterOf(thing)?.hasCost) && thing.uiid !== withoutCost
