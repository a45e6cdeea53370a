import { products } from '../products'
import type { FromList } from '../run/leave'
import type { FoundDevice, HomeWifi } from './PairProgress'

/** The Wi-Fi that the device is to join, and where its search was opened. */
interface Way {
  pairInfo: HomeWifi
  /** The user came from the home tab, and returns there after giving up. */
  fromLab?: boolean
  list?: FromList
}

/** Params of the page that guides the user into the device's network. */
export const getGuideParams = (device: FoundDevice, { pairInfo, fromLab, list }: Way) => ({
  ssid: device.deviceSSID ?? '',
  pairInfo: { ...pairInfo, pageName: 'FusePairSearchScreen ' },
  deviceInfo: products.getRecords(),
  ...(fromLab && { fromLab }),
  ...(list && { list }),
})
