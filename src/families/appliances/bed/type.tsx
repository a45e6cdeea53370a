/*
 * Describes the electric bed as one device type, joining its page, its protocol class, its picture
 * and its two list forms. Both forms are functions of the thing and the navigation: the card shows
 * a status item for the thing, while the row writes its status from the thing's protocol.
 */
import { QXDeviceCard2 } from '../../../things/cards/cards'
import { DeviceStatusListItem } from '../../../things/cards/parts'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { writePower } from '../../../things/kits/appliance/writePower'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { oneSwitch } from '../../../things/kits/onWidgets'
import { wordedTimers } from '../../../things/kits/timers'
import { BedPicture } from '../pictures'
import { ELECTRIC_BED_PROTOCOL } from './protocol'

/**
 * `page` must equal a key of `pages` in `module.ts`, because the bed's page is registered under
 * that route.
 */
export default deviceType({
  uiid: 49,
  name: 'Electric bed',
  page: 'Uiid49_DrumvaleBed_DetailScreen',
  protocol: ELECTRIC_BED_PROTOCOL,
  icon: BedPicture,
  list: listItems(
    (thing, navigation) => (
      <QXDeviceCard2 {...{ thing, navigation }} bottomDesComponent={() => <DeviceStatusListItem thing={thing} />} />
    ),
    (thing, navigation) => (
      <SwitchRowListItemComponent {...{ thing, navigation }} getStatusText={() => writePower(thing.protocol)} />
    ),
  ),
  features: ['S_LED'],
  timers: wordedTimers({ isOnlyOff: true }),
  more: oneSwitch,
})
