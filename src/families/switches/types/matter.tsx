/*
 * Describes the Matter plug, whose number of sockets is known only per thing. The creator makes
 * the protocol, counts its switches and gives the thing a template of that size. The lists count
 * the switches again when they draw, and choose between one toggle and a row of channels.
 */
import { QXDeviceCard } from '../../../things/cards/cards'
import { MultipleChannelRowListComponent } from '../../../things/cards/channelRows'
import { StandaloneRowListItemComponent } from '../../../things/cards/rows'
import type { Thing } from '../../../things/model/Thing'
import { reuse } from '../../../things/templates/creators'
import type { Params } from '../../../things/templates/template'
import { MATTER_PLUGIN_PROTOCOL } from '../matter/MATTER_PLUGIN_PROTOCOL'
import { getPlugIcon } from '../matter/plugPictures'
import getCustomMaskDescs, { getCustomViewDetails } from '../matter/Uiid30000Helper'
import { listItems } from '../parts'
import { switchType } from '../switchType'

/**
 * The size of the type as such; creator puts the real count in its place for each plug.
 */
const mostSockets = 4
/**
 * False for a plug with no switches too, which then gets the row for several channels and a card
 * that can't be toggled.
 */
const isSingle = ({ protocol }: Thing): boolean => protocol['switches'].length === 1

/** Plugs and other on/off devices of any maker that speak Matter. */
export const matter = switchType({
  uiid: 30000,
  name: 'Matter plug',
  size: mostSockets,
  look: 'socket',
  screen: 'Uiid30000_Plugin_DetailScreen',
  device: { wave: ['matter', 'wifi'], requestPriority: { matter: 19, wifi: 29 }, matterSupport: true },
  screenProps: { getCustomMaskDescs, customViewDetails: getCustomViewDetails },
  features: [],
  parts: {
    listItemTemplate: listItems(
      (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} toggleAble={isSingle(thing)} />,
      (thing, navigation) =>
        isSingle(thing) ? (
          <StandaloneRowListItemComponent {...{ thing, navigation }} toggleAble />
        ) : (
          <MultipleChannelRowListComponent {...{ thing, navigation }} />
        ),
    ),
    timerTemplate: undefined,
    protocolTemplate: { creator },
  },
})

/** The type doesn't tell how many sockets a plug has: each plug does. */
function creator(params: Params, thing: Thing) {
  // The protocol has to come first, because the count is read from its switches.
  const protocol = reuse(MATTER_PLUGIN_PROTOCOL)(params, thing)
  const { length: size } = (protocol as MATTER_PLUGIN_PROTOCOL).switches
  const { template } = thing
  // Copies the template and its device shape instead of writing to them, so that other things with
  // the same template keep theirs. With two switches, size becomes 2 and the icon is the one for
  // two.
  thing.template = { ...template, icon: getPlugIcon(size), device: { ...template.device, size } }
  return protocol
}
