/*
 * Describes the Matter bridge as a device type, joining its protocol, page and picture with the
 * parts shared by Matter devices. In lists it appears as a general device card or an indicator
 * row.
 */
import { QXDeviceCard } from '../../../things/cards/cards'
import { IndicatorRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { listItems } from '../../../things/kits/lists'
import { matterDevice, matterPage } from '../../../things/kits/matter/matterParts'
import { RouterPicture } from '../../../things/templates/pictures'
import { MATTER_BRIDGE_PROTOCOL } from './protocol'

/**
 * `matterPage` is spread last in `pageProps`, so its value wins if both set the same key.
 */
export default deviceType({
  uiid: 30002,
  name: 'Matter bridge',
  printName: 'uiid_30002_template',
  page: 'Uiid30002_Aggregator_DetailScreen',
  pageProps: { hiddenMaskFeedBack: true, ...matterPage },
  protocol: MATTER_BRIDGE_PROTOCOL,
  icon: RouterPicture,
  device: matterDevice,
  list: listItems(
    (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} />,
    (thing, navigation) => <IndicatorRowListItemComponent {...{ thing, navigation }} />,
  ),
  settings: { hiddenOTAComp: true, sharedForbidden: true, showHubCenter: true, supportMatterPairMode: true },
})
