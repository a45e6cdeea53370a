/*
 * Describes device type 30000: its protocol, page, lists, settings and scenes. The number of
 * sockets decides the look: a single plug can be toggled right on its card and row, while one with
 * several gets a row with channels. `countChannels` finds that number in raw params, whereas the
 * rows and the icon ask `DeviceHelper` about the finished thing.
 */
import { isRecord, toList } from '../../../core/util/outside'
import { QXDeviceCard } from '../../../things/cards/cards'
import { MultipleChannelRowListComponent } from '../../../things/cards/channelRows'
import { StandaloneRowListItemComponent } from '../../../things/cards/rows'
import { deviceType } from '../../../things/kits/deviceType'
import { inHub, type Item, listItems } from '../../../things/kits/lists'
import { matterDevice, matterPage } from '../../../things/kits/matter/matterParts'
import { channelScenes } from '../../../things/kits/scenes'
import { channelSettings } from '../../../things/kits/settings'
import { DeviceHelper } from '../../../things/model/DeviceHelper'
import type { Thing } from '../../../things/model/Thing'
import { SocketPicture } from '../../../things/templates/pictures'
import type { Params } from '../../../things/templates/template'
import { getPlugIcon } from './plugIcons'
import { MATTER_PLUGIN_PROTOCOL } from './protocol'

const maxSockets = 4
/**
 * Entries that aren't records don't count, and a missing list has to give 0 for the fallbacks
 * below to work.
 */
const countRecords = (list: unknown): number => toList(list).filter(isRecord).length
/**
 * Reported channels come first, then endpoints, and at last 1. With an empty `switches` and two
 * endpoints the result is 2, in line with the channels that `adopt` creates.
 */
const countChannels = ({ switches, endpointList }: Params): number =>
  countRecords(switches) || countRecords(endpointList) || 1
const isSingle = (thing: Thing): boolean => DeviceHelper.getDeviceChannelNumber(thing) === 1

/**
 * The outer call fixes where the row is used: false for the normal list, true for the one in a
 * hub.
 */
const renderRow =
  (isDetailPage: boolean): Item =>
  (thing, navigation) =>
    isSingle(thing) ? (
      <StandaloneRowListItemComponent {...{ thing, navigation, isDetailPage }} toggleAble />
    ) : (
      <MultipleChannelRowListComponent {...{ thing, navigation, isDetailPage }} />
    )

/** Plugs and other on/off devices of any maker that use Matter. */
export default deviceType({
  uiid: 30000,
  name: 'Matter plug',
  page: 'Uiid30000_Plugin_DetailScreen',
  pageProps: { isCameraBindAble: true, ...matterPage },
  protocol: MATTER_PLUGIN_PROTOCOL,
  icon: SocketPicture,
  device: { size: maxSockets, countChannels, ...matterDevice },
  list: listItems(
    (thing, navigation) => <QXDeviceCard {...{ thing, navigation }} toggleAble={isSingle(thing)} />,
    renderRow(false),
  ),
  settings: { ...channelSettings(maxSockets), showHubCenter: true },
  features: ['MATTER_PAIR_MODE'],
  scenes: channelScenes,
  more: {
    getIcon: (thing) => getPlugIcon(DeviceHelper.getDeviceChannelNumber(thing)),
    isSupportRemoteAppWidget: true,
    ...inHub(renderRow(true)), // behind a bridge
  },
})
