import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import type { ScreenNavigation } from '../../../core/module'
import type { Result } from '../../../core/result'
import { closeAll } from '../../../core/navigation/navigation'
import { ask, toast } from '../../../things/model/askCloud'
import { reloadHome } from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { thingEvents } from '../../../things/model/thingEvents'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { findCurrent } from '../../../things/model/useCurrentThing'
import { readRooms } from '../rooms/roomActions'

const noRoom = { error: 405, msg: 'no such room' }

/** Shows the move at once; what else has changed comes with the load behind it. */
export async function moveThing(
  thing: Thing,
  familyid: string,
  roomid: string,
  navigation: ScreenNavigation,
): Promise<void> {
  const { groupThing, groupId, deviceid, itemType } = thing
  const move = async (): Promise<Result> => {
    // the cloud would take it out of its old room all the same
    if (roomid && !(await readRooms(familyid)).some(({ id }) => id === roomid)) return noRoom
    return groupThing
      ? HomeHttp.httpMoveThings({ familyid, roomid, thingList: [{ itemType, id: groupId }] })
      : HomeHttp.httpUpdateThingRoomPosition({ deviceid, familyid, roomid })
  }
  const isMoved = await ask(move, (reply) => (reply === noRoom ? 'ROOM_GONE' : undefined))
  if (!isMoved) return
  const current = findCurrent(thing)
  if (familyid === homeStore.currentHome.id) {
    if (current) current.family = { ...current.family, familyid, roomid }
    navigation.goBack()
  } else {
    closeAll(navigation)
    if (current) ThingsStore.deleteThing(current)
  }
  thingEvents.thingsMoved.emit()
  reloadHome()
  toast('SUCCED')
}
