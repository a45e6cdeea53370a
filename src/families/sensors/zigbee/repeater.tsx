/*
 * Describes a device type that has no state of its own to show: its protocol class adds nothing to
 * the base class. The list item and the row inside a hub come from one row builder, and settings
 * decide for each thing whether it gets an update entry.
 */
import type { ScreenNavigation } from '../../../core/module'
import { QXDeviceCard } from '../../../things/cards/cards'
import { ToggleRowListItemComponent } from '../../../things/cards/rows'
import { getCustomMaskDescs } from '../../../things/detail/maskDescs'
import { deviceType } from '../../../things/kits/deviceType'
import { inHub, listItems } from '../../../things/kits/lists'
import type { Thing } from '../../../things/model/Thing'
import { ZigbeeSubDeviceOtaComponent } from '../../../things/settings/ZigbeeSubDeviceOtaComponent'
import { DeviceFunctionCreator } from '../../../things/templates/DeviceFunctionCreator'
import { RouterPicture } from '../../../things/templates/pictures'
import { ZIGBEE_REPEATER_PROTOCOL } from './protocol'

/**
 * Takes the flag first and returns the renderer, so that `row(false)` serves lists and `row(true)`
 * the rows that `inHub` places.
 */
const row = (isDetailPage: boolean) => (thing: Thing, navigation: ScreenNavigation) => (
  <ToggleRowListItemComponent {...{ thing, navigation, isDetailPage }} />
)
/** Models whose firmware is updated together with the hub's. */
const withoutFirmware = ['MiravoP-Router', 'UFU-FPK-JN(7018)']

/** A device that extends the range of a Zigbee hub. */
export default deviceType({
  uiid: 7018,
  name: 'Zigbee repeater',
  printName: 'uiid_7018_template',
  page: 'Uiid7018_DetailScreen',
  pageProps: { getCustomMaskDescs },
  protocol: ZIGBEE_REPEATER_PROTOCOL,
  icon: RouterPicture,
  device: { wave: ['zigbee'] },
  list: listItems((thing, navigation) => <QXDeviceCard {...{ thing, navigation }} />, row(false)),
  features: ['NEW_VERSION_SUBDEVICEOTA'],
  settings: {
    sharedForbidden: true,
    notSupportSwitchFamily: true,
    customOTAComp(thing) {
      // Comes before the support check, so a model in the list gets false even if it supports the
      // new update. Other models get the component or, without support, undefined.
      if (withoutFirmware.includes(thing.productModel)) return false
      return DeviceFunctionCreator.isSupportNewVersionSubDeviceOta(thing) ? (
        <ZigbeeSubDeviceOtaComponent thing={thing} />
      ) : undefined
    },
  },
  more: { vibrate: false, ...inHub(row(true)) },
})
