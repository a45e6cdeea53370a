import { QXDeviceIcon } from '../cards/parts'
import type { Thing } from '../model/Thing'

/** A device's picture on other pages: it pales when nobody reaches the device. No page uses it. */
export const DeviceOnlineStateIcon = ({ thing }: { thing: Thing }) => <QXDeviceIcon thing={thing} size={80} />
