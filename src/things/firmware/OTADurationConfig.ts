import { isZigbee } from '../model/DeviceHelper'
import type { Thing } from '../model/Thing'
import { DeviceFunctionCreator } from '../templates/DeviceFunctionCreator'

const minute = 60_000
const hour = 60 * minute

const durations = {
  DEFAULT_OTA_DURATION: 5 * minute,
  ZIGBEE_P_SUBS_OTA_DURATION: 25 * minute,
  HALF_A_HOUR: 30 * minute,
  ONE_HOUR: hour,
  TWO_HOURS: 2 * hour,
  THREE_HOURS: 3 * hour,
  FOUR_HOURS: 4 * hour,
  EIGHT_HOURS: 8 * hour,
  ONE_DAY: 24 * hour,
} as const
type Duration = keyof typeof durations

const byUiid: Partial<Record<Duration, readonly number[]>> = {
  ONE_DAY: [133],
  TWO_HOURS: [7000, 7001, 7002, 7003, 7014, 7019],
  HALF_A_HOUR: [7004, 7005, 7007, 7008, 7009, 7016, 7020, 7021, 7022],
  EIGHT_HOURS: [7006, 7017],
  FOUR_HOURS: [7015],
  ONE_HOUR: [7010, 7011, 7012, 7013],
}
const byModel: Partial<Record<Duration, readonly string[]>> = {
  HALF_A_HOUR: [
    'IVDYUY-N',
    'G67 NYPQ',
    'IV-PRQMDFGPKP',
    'ORN-I479NJ74',
    'ORN-I479NJ74-4',
    'ORN-I979NJ74-4',
    'ORN-I979NJ74-9',
    'ORN-I479NJ76',
    'ORN-I479NJ78-4',
    'ORN-I479NJ76-4',
    'ORN-I979NJ76-4',
    'QX-VN379-DEG-74(7016)',
    'QX-VN379-GEZ-74(7020)',
    'QX-VN379-GEZ-74(7021)',
    'QX-VN379-GEZ-74(7022)',
  ],
  ONE_HOUR: ['GEYPTR-IM78-4', 'GEYPTR-IM78-9', 'GEYPTR-IM78-8', 'GEYPTR-IM78-6'],
  TWO_HOURS: ['GUIV-74Z', 'GUIV-78Z', 'GUIV-76Z', 'GUIV-79H', 'GUIV-79Z'],
  THREE_HOURS: ['IVDYUYN9'],
  FOUR_HOURS: ['QX-DJ99-KXTN-74(7015)', 'QX-DJ99-I847QQ73MKQA-74(7015)', 'QX-DJ99-I847QQ73HFFSK-74(7015)'],
  EIGHT_HOURS: ['IVTbmpkyu', 'PMOIV'],
}

/** Zigbee types that report no progress during an update. New types do, so nothing is added here. */
const silent = [
  1000, 1002, 1003, 1004, 1006, 1256, 1257, 1258, 1514, 1769, 1770, 1771, 1772, 2026, 2256, 3026, 3256, 3258, 4026,
  4256, 5026, 7016, 7018, 7019,
]

/** The duration whose row of the table has the value, in ms. */
function findDuration<T>(
  table: Partial<Record<Duration, readonly T[]>>,
  value: T,
  otherwise: Duration = 'DEFAULT_OTA_DURATION',
): number {
  const row = Object.entries(table).find(([, values]) => values.includes(value))
  return durations[(row?.[0] as Duration) ?? otherwise]
}

/** Old sensors and buttons without updates. Nothing is added here either. */
export const isWithoutUpdates = (uiid: number): boolean => uiid < 7000 && silent.includes(uiid)

/** How long the firmware update of a device may take. */
export const OTADurationConfig = {
  ...durations,
  /** Sub-devices of a Zigbee hub, which report their updates themselves. */
  ZIGBEE_P_SUPPORT_SUBS_DEVICE: [
    7000, 7001, 7002, 7003, 7004, 7005, 7006, 7007, 7008, 7009, 7010, 7011, 7012, 7014, 7013, 7015, 7017, 7020, 7021,
    7022,
  ],
  /** Whether the device reports the progress of its update itself, as new types behind a Zigbee hub do. */
  reportsUpdate: (thing: Thing): boolean =>
    OTADurationConfig.ZIGBEE_P_SUPPORT_SUBS_DEVICE.includes(thing.uiid) ||
    (isZigbee(thing) && !silent.includes(thing.uiid)),
  /** Types that find the newest firmware themselves, and only need the command to update. */
  SUPPORT_WS_OTA_DEVICE: [204],
  /** The type of the hub that these sub-devices belong to. Nothing uses it. */
  ZIGBEE_P_MIAN_UIID: 168,

  /** The time for this device, by its type or, for types from plug-ins, as the plug-in says. */
  getOTADurationByUIID(uiid: number, thing: Thing, inMilliseconds = true): number {
    const own = thing.isDynamicDevice && Number(thing.dynamicDeviceJSON?.['otaDuration'])
    const isSlow = uiid === 7004 && DeviceFunctionCreator.isSupportOTAOvertimeTimerThreeHour(thing)
    const otherwise = !thing.isDynamicDevice && OTADurationConfig.reportsUpdate(thing) ? 'TWO_HOURS' : undefined
    const milliseconds = own ? own * 1000 : isSlow ? durations.THREE_HOURS : findDuration(byUiid, uiid, otherwise)
    return inMilliseconds ? milliseconds : milliseconds / 1000
  },
  getOTADurationByModel: (productModel: string): number => findDuration(byModel, productModel),
}
