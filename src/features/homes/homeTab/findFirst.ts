import { toList, toRecord } from '../../../core/util/outside'
import { homeStore } from '../../../things/model/HomeStore'
import { getItemId } from '../../../things/model/records'
import type { ServerItem } from '../../../things/templates/template'
import { allThingsTab, thingOrder } from './homeThings'

/** With all that says how these stand: a group is as its members are, and a device is reached through its hub. */
function withOthers(some: ServerItem[], items: ServerItem[]): ServerItem[] {
  const ids = new Set(some.flatMap((item) => [getItemId(item), String(item.itemData['mainDeviceId'])]))
  const isMember = ({ itemData }: ServerItem) => toList<any>(itemData['devGroups']).some((one) => ids.has(one?.groupId))
  const all = new Set(items.filter((item) => ids.has(getItemId(item)) || isMember(item)))
  const hubs = new Set([...all].map(({ itemData }) => itemData['params']?.parentid))
  return items.filter((item) => all.has(item) || hubs.has(getItemId(item)))
}

/** More than any screen has room for. */
const mostAtFirst = 40
/** The place of what has none. */
const last = 1e6
/**
 * What will stand at the top of the home tab. These things are built before all others of a large home, so it is found in
 * their records: by the room, the order and the hiding that `getThingsOf` applies to things.
 */
export function findFirst(items: ServerItem[]): ServerItem[] {
  const room = homeStore.getCurrentRoom() ?? allThingsTab
  const isHidden = ({ itemData: { family, tags, online } }: ServerItem) => {
    const rooms = [family?.roomid, ...Object.values(toRecord(tags?.channelSplit)).map((channel) => channel?.roomId)]
    return (room !== allThingsTab && !rooms.includes(room)) || (homeStore.isHideOfflineThing && online === false)
  }
  // whether a page stays empty only the whole list can tell
  if (items.length <= 2 * mostAtFirst || items.every(isHidden)) return items
  const place = new Map<string, number>()
  // a channel that stands by itself has its device's id in front of its own
  for (const [index, id] of thingOrder.ids.entries())
    for (const own of [id, id.replace(/_[^_]*$/, '')]) if (!place.has(own)) place.set(own, index)
  const getPlace = (item: ServerItem) => (isHidden(item) ? 2 * last : (place.get(getItemId(item)) ?? last))
  const places = new Map(items.map((item) => [item, getPlace(item)]))
  const first = items.toSorted((one, other) => places.get(one)! - places.get(other)!)
  return withOthers(first.slice(0, mostAtFirst), items)
}
