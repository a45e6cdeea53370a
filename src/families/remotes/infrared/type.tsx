/*
 * Defines device type 88, which stands both for an infrared blaster and for each remote that
 * belongs to it. `is88SubDevice` tells the two apart wherever they differ: in the status text, the
 * icon, the page that opens and the list of shareable devices. Both list layouts take their status
 * from `getStatusText`, so a card and a row show the same words.
 */
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { StatusDeviceCard } from '../../../things/cards/cards'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { findSubDevices } from '../../../things/kits/hub/subDevices'
import { listItems } from '../../../things/kits/lists'
import { onOffRecords, onOffSettings } from '../../../things/kits/settings'
import { stateTimers } from '../../../things/kits/timers'
import { is88SubDevice } from '../../../things/model/is88SubDevice'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { RemotePicture } from '../../../things/templates/pictures'
import { BlasterPicture } from '../pictures'
import { INFRARED_PROTOCOL } from './protocol'

/** The maker or appliance of a remote, or the number of a blaster's remotes. */
function getStatusText(thing: Thing): string {
  // A blaster has no brand to show, so it counts its remotes.
  if (!is88SubDevice(thing)) return I18n.t('REMOTES_COUNT', { count: findSubDevices(thing).length })
  // Without a known state, the empty object lets both defaults apply, and the status is an empty
  // string.
  const { bname = '', tname = '' } = stateOf(thing, INFRARED_PROTOCOL) ?? {}
  // `||` also passes over an empty `bname`, which `??` would keep.
  return bname || tname
}
type Props = { thing: Thing; navigation: ScreenNavigation }
const InfraredListItemComponent = (props: Props) => (
  <StatusDeviceCard {...props} getStatusText={() => getStatusText(props.thing)} />
)
const InfraredRowListItemComponent = (props: Props) => (
  <SwitchRowListItemComponent {...props} getStatusText={() => getStatusText(props.thing)} />
)

const remotePage = 'Uiid88_Sub_Infrared_DetailScreen'
const page = 'Uiid88_Infrared_DetailScreen'

/** An infrared blaster. Each of its remotes is a device of the same type. */
export default deviceType({
  uiid: 88,
  name: 'Infrared blaster, and each of its remotes',
  page,
  protocol: INFRARED_PROTOCOL,
  icon: BlasterPicture,
  list: listItems(
    (thing, navigation) => <InfraredListItemComponent {...{ thing, navigation }} />,
    (thing, navigation) => <InfraredRowListItemComponent {...{ thing, navigation }} />,
  ),
  settings: {
    ...onOffSettings,
    supportShareSubDevice: true,
    hiddenOTAComp: true,
    operateRecordTemplate: onOffRecords,
    hiddenInShareableList: is88SubDevice,
  },
  timers: stateTimers,
  more: {
    getIcon: (thing) => (is88SubDevice(thing) ? RemotePicture : BlasterPicture),
    detailTemplate: {
      // Overrides `page` above for remotes, which share the blaster's type but need their own
      // screen.
      getTransitionPage: (thing) => (is88SubDevice(thing) ? remotePage : page),
    },
  },
})
