import type { ScreenNavigation } from '../../../core/module'
import { QXDeviceCard } from '../../../things/cards/cards'
import { MultipleCustomRowListItemComponent } from '../../../things/cards/channelRows'
import { HBKN_M8_NYPQ_PROTOCOL, HBKN_M8_PROTOCOL, isSwitch } from '../../../things/kits/relay/HBKN_M8_PROTOCOL'
import type { Thing } from '../../../things/model/Thing'
import { RelayPicture } from '../../../things/templates/pictures'
import { channelScenes, listItems } from '../parts'
import { switchType } from '../switchType'

/** Channels are there to press and to use in scenes only while the relay works as switches. */
const parts = {
  icon: RelayPicture,
  widgetType: 'hbkn_m8',
  listItemTemplate: listItems(
    (thing: Thing, navigation: ScreenNavigation) => (
      <QXDeviceCard {...{ thing, navigation }} toggleAble={false} hideDeviceState={!isSwitch(thing)} />
    ),
    (thing, navigation) => <MultipleCustomRowListItemComponent {...{ thing, navigation }} />,
  ),
  sceneTemplate: { ...channelScenes, getSupportScene: isSwitch },
}

/** Relays that serve as two switches, drive a motor, or measure. */
export const relays = [
  switchType({
    uiid: 126,
    name: 'Relay with work modes',
    size: 2,
    protocol: HBKN_M8_PROTOCOL,
    screen: 'Uiid126_M8_DetailScreen',
    parts,
  }),
  switchType({
    uiid: 165,
    name: 'Relay with work modes, light',
    size: 2,
    protocol: HBKN_M8_NYPQ_PROTOCOL,
    screen: 'Uiid165_M8_Nypq_DetailScreen',
    parts,
  }),
]
