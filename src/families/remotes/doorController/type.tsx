/*
 * Registers the door controller as device type 216, joining its protocol, pictures, timers and
 * list entries. The list card and both rows take their text from `getStatusProps`, so they word
 * the state alike. Picture and position are worked out from the thing's current state each time
 * they are asked for.
 */
import type { ScreenNavigation } from '../../../core/module'
import { StatusDeviceCard } from '../../../things/cards/cards'
import { SwitchRowListItemComponent } from '../../../things/cards/rows'
import { getBleRemoteDeviceActionStr } from '../../../things/history/deviceRecords'
import { deviceType } from '../../../things/kits/deviceType'
import { inHub, listItems } from '../../../things/kits/lists'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { DoorPicture, PetDoorPicture } from './pictures'
import { DOOR_CONTROL_PROTOCOL } from './protocol'
import { DoorControlListStatus } from './state'
import { doorTimers } from './timers'

declare module '../../../things/templates/template' {
  interface SettingTemplate {
    /** Whether the device stores a time zone of its own. */
    deviceTimezone?: boolean
  }
}

/**
 * Passes a function instead of a finished text, so the state is read when the text is needed.
 */
const getStatusProps = (thing: Thing) => ({
  getStatusText: () => DoorControlListStatus.getListStatusText(thing),
})
/**
 * Makes one row for two places: `false` for the list, `true` within a hub.
 */
const createRow = (isDetailPage: boolean) => (thing: Thing, navigation: ScreenNavigation) => (
  <SwitchRowListItemComponent {...{ thing, navigation, isDetailPage }} {...getStatusProps(thing)} />
)

/** A controller that opens a door for people or for pets. */
export default deviceType({
  uiid: 216,
  name: 'Door controller',
  page: 'Uiid216_Door_Control_DetailScreen',
  protocol: DOOR_CONTROL_PROTOCOL,
  icon: DoorPicture,
  list: listItems(
    (thing, navigation) => <StatusDeviceCard {...{ thing, navigation }} {...getStatusProps(thing)} />,
    createRow(false),
  ),
  settings: {
    historyAbility: true,
    deviceTimezone: true,
    operateRecordTemplate: { getActionDescStr: getBleRemoteDeviceActionStr },
  },
  features: ['TZINFO'],
  timers: doorTimers,
  more: {
    ...inHub(createRow(true)),
    // Without a state, or with a `doorType` other than 1, the door for people is shown.
    getIcon: (thing) => (stateOf(thing, DOOR_CONTROL_PROTOCOL)?.isPetDoor ? PetDoorPicture : DoorPicture),
    // 0 is open and 100 shut, the scale that the pictures use. A thing without a state counts as
    // shut.
    getClosed: (thing) => (stateOf(thing, DOOR_CONTROL_PROTOCOL)?.isOn() ? 0 : 100),
  },
})
