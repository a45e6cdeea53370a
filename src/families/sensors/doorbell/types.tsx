/*
 * Registers the doorbell hub of device type 233: its page, protocol, picture, list entries,
 * features, settings and scenes. The card, the row in lists and the row on the hub's own page take
 * their status from `getStatus`, so they show the same text. Both rows come from `createRow` and
 * differ only in `isDetailPage`.
 */
import type { ScreenNavigation } from '../../../core/module'
import { StatusDeviceCard } from '../../../things/cards/cards'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { inHub, listItems } from '../../../things/kits/lists'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { later } from '../../../things/templates/later'
import { DoorbellPicture } from '../../../things/templates/pictures'
import { DoorbellUtils } from './DoorbellUtils'
import { WIFI_DOORBELL_PROTOCOL } from './protocol'

/** Shows the number of accessories in lists. */
const getStatus = (thing: Thing) => ({
  // The state is read when the text is asked for, not when the row is built. Without a state or a
  // `subDevMap`, an empty map is described instead.
  getStatusText: () => DoorbellUtils.getListItemDes(stateOf(thing, WIFI_DOORBELL_PROTOCOL)?.subDevMap ?? {}),
})
/** `isDetailPage`: the row is on the page of the hub, not in a list of devices. */
const createRow = (isDetailPage: boolean) => (thing: Thing, navigation: ScreenNavigation) => (
  <SwitchRowListItemComponent {...{ thing, navigation, isDetailPage }} {...getStatus(thing)} />
)

/**
 * In `more`, the result of `inHub` is spread last, so its keys win over equal ones written before
 * it.
 */
export default deviceType({
  uiid: 233,
  name: 'Doorbell with accessories',
  page: 'Uiid233_Doorbell_DetailScreen',
  protocol: WIFI_DOORBELL_PROTOCOL,
  icon: DoorbellPicture,
  list: listItems(
    (thing, navigation) => <StatusDeviceCard {...{ thing, navigation }} {...getStatus(thing)} />,
    createRow(false),
  ),
  device: { requestPriority: { wifi: 10 } },
  features: ['SWITCH_WIFI', 'S_LED', 'AWAY_FROM_HOME', 'PUSH_NOTIFY', 'TZINFO'],
  settings: { sharedForbidden: false, doNotDisturbTimeSlots: true, customNotify: 'alarmNotify', showBrand: true },
  scenes: later(async () => (await import('./scenes')).doorbellScenes),
  more: { vibrate: false, supportServerParams: true, ...inHub(createRow(true)) },
})
