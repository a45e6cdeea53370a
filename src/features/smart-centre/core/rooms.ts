import { I18n } from '../../../core/texts/I18n'
import { homeStore, type Room } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'

/** The rooms of the current home in their order. */
const getRoomList = (): Room[] =>
  [...(homeStore.currentHome.roomList ?? [])].sort((a, b) => (a.index ?? 0) - (b.index ?? 0))

interface RoomOfThings {
  id: string
  name: string
  data: readonly Thing[]
}
/** Things by room. Those without a room come last. */
export function groupByRoom(things: readonly Thing[]): RoomOfThings[] {
  const rest = { id: '', name: I18n.t('ROOM_NO_ROOM'), data: [] as Thing[] }
  const rooms = new Map(getRoomList().map(({ id, name }) => [id, { id, name, data: [] as Thing[] }]))
  for (const thing of things) (rooms.get(thing.family.roomid ?? '') ?? rest).data.push(thing)
  return [...rooms.values(), rest].filter(({ data }) => data.length > 0)
}
/** Things for a long list: in the order of their rooms, with a title above the first one of each room. */
export function listByRoom(things: readonly Thing[]) {
  const rooms = groupByRoom(things)
  const titles = new Map(rooms.map(({ name, data }) => [data[0], name]))
  return { data: rooms.flatMap(({ data }) => data), getTitle: (thing: Thing) => titles.get(thing) }
}
export const getRoomName = ({ family }: Thing): string | undefined =>
  getRoomList().find(({ id }) => id === family.roomid)?.name
