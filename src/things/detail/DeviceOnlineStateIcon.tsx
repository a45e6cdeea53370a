import { QXDeviceIcon } from '../cards/parts'
import type { Thing } from '../model/Thing'

/** A device's picture on other pages: it pales when the device can't be reached. No page uses it. */
export const DeviceOnlineStateIcon = ({ thing }: { thing: Thing }) => <QXDeviceIcon thing={thing} size={80} />
