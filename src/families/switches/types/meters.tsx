/*
 * Describes two meters: one that only shows the meters it gathers, and one that switches four
 * channels. Both rely on switchType for whatever they leave out.
 */
import { IndicatorRowListItemComponent } from '../../../things/cards/rows'
import { QXDeviceCard } from '../../../things/cards/cards'
import { MeterPicture } from '../../../things/templates/pictures'
import { AMMETER_PROTOTOL } from '../ammeter/AMMETER_PROTOTOL'
import { AMMETER_MULTIPLE_CHANNEL_PROTOCOL } from '../metering/AMMETER_MULTIPLE_CHANNEL_PROTOCOL'
import { channelsInHub, listItems } from '../parts'
import { switchType } from '../switchType'

/**
 * For the first, timers and scenes are set to undefined because the defaults for one channel would
 * stay otherwise. The second names no features and so gets the usual ones; channelsInHub is spread
 * after the icon and wins where keys meet.
 */
export const meters = [
  /** Gathers others, and has nothing to switch itself. */
  switchType({
    uiid: 128,
    name: 'Meter with sub-devices',
    protocol: AMMETER_PROTOTOL,
    screen: 'Uiid128_Ammeter_DetailScreen',
    features: [],
    parts: {
      icon: MeterPicture,
      listItemTemplate: listItems(
        (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} hideDeviceState />,
        (thing, navigation) => <IndicatorRowListItemComponent {...{ thing, navigation }} />,
      ),
      timerTemplate: undefined,
      sceneTemplate: undefined,
    },
  }),
  switchType({
    uiid: 130,
    name: 'Meter with 4 channels',
    size: 4,
    protocol: AMMETER_MULTIPLE_CHANNEL_PROTOCOL,
    screen: 'AmmeterMultipleChannel_DetailScreen',
    parts: { icon: MeterPicture, ...channelsInHub },
  }),
]
