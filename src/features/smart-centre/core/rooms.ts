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
/** Things by their room; those without one come last. */
export function groupByRoom(things: readonly Thing[]): RoomOfThings[] {
  const rooms = getRoomList()
  const ids = rooms.map(({ id }) => id)
  const groups = rooms.map(({ id, name }) => ({ id, name, data: things.filter(({ family }) => family.roomid === id) }))
  const others = things.filter(({ family }) => !ids.includes(family.roomid ?? ''))
  const rest = { id: '', name: I18n.t('ROOM_NO_ROOM'), data: others }
  return [...groups, rest].filter(({ data }) => data.length > 0)
}
export const getRoomName = ({ family }: Thing): string | undefined =>
  getRoomList().find(({ id }) => id === family.roomid)?.name
