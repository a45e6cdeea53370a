import type { DeviceRecords } from '../hotspot/HotspotList'
import type { FromList } from '../run/leave'
import type { FoundDevice, HomeWifi } from './PairProgress'

/** Devices whose networks only the user can join. */
export interface ByHand {
  devices: readonly FoundDevice[]
  /** How to talk to them. */
  deviceInfo: DeviceRecords
}
interface Way {
  pairInfo: HomeWifi
  fromLab?: boolean
  list?: FromList
}

/** What the page needs that shows the way into the device's network. */
export const getGuideParams = (device: FoundDevice, deviceInfo: DeviceRecords, { pairInfo, fromLab, list }: Way) => ({
  ssid: device.deviceSSID ?? '',
  pairInfo: { ...pairInfo, pageName: 'FusePairSearchScreen ' },
  deviceInfo,
  ...(fromLab && { fromLab }),
  ...(list && { list }),
})
