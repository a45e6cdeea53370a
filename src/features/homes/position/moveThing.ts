import { HomeHttp } from '../../../connectivity/homes/HomeHttp'
import type { ScreenNavigation } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { closeAll } from '../../../core/navigation/navigation'
import { getSlot } from '../../../core/registry'
import { toast } from '../../../ui/toasts/ToastUtil'
import { leaveGroups } from '../../../things/kits/changeWork/leaveGroups'
import { findBehind, findEmptied } from '../../../things/model/findBehind'
import type { GroupEntity } from '../../../things/model/GroupEntity'
import { reloadHome } from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import type { Thing } from '../../../things/model/Thing'
import { thingEvents } from '../../../things/model/thingEvents'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { findCurrent, toCurrent } from '../../../things/model/useCurrentThing'
import { requireWholeHome } from '../../../things/model/wholeHome'
import type { Ending } from '../../../things/scenes/agreeOnScenes'
import { chooseInSheet } from '../../../ui/lists/openSheet'
import { moveToRoom, toEntry } from '../rooms/roomActions'

const getMembers = (thing: Thing): readonly Thing[] => (thing as Partial<GroupEntity>).deviceList ?? []

/** Whether a device or group can move to another home. Some devices have to stay with their hub, and so do their groups. */
export const mayLeaveHome = (thing: Thing): boolean =>
  homeStore.ownHomeList.length > 1 &&
  !thing.parentid &&
  thing.template.settingTemplate.notSupportSwitchFamily !== true &&
  thing.params['subDeviceEndpointValue'] === undefined &&
  getMembers(thing).every(mayLeaveHome)

/** Lets the user choose a home, and returns its id. */
export const chooseHome = (picked: string): Promise<string | undefined> =>
  chooseInSheet({
    title: I18n.t('POSITION_HOME'),
    choices: homeStore.ownHomeList.map(({ id, name }) => ({ id, name })),
    picked,
  })

/** What moves along: the members of a group, the devices behind a hub, and groups of which nothing would stay behind. */
function findAttached(thing: Thing): Thing[] {
  const members = getMembers(thing)
  const devices = [...members, ...[thing, ...members].flatMap(findBehind)]
  const groups = findEmptied([thing, ...devices]).filter(({ deviceid }) => deviceid !== thing.deviceid)
  return [...devices, ...groups]
}

/**
 * Asks the user to take what moves out of the groups, thermostats and rules of its old home, which would go on switching it.
 * Does so if the user agrees; false if something has to stay.
 */
async function leaveOthers(thing: Thing, moving: readonly Thing[]): Promise<boolean> {
  const agreed: Ending[] = []
  for (const agree of [...getSlot('otherWork'), leaveGroups]) {
    const end = await agree(thing, moving)
    if (!end) return false
    agreed.push(end)
  }
  for (const end of agreed) if (!(await end())) return false
  return true
}

/** Moves a device or group to another home or room. This is shown at once, before the home has loaded again. */
export async function moveThing(
  thing: Thing,
  familyid: string,
  roomid: string,
  navigation: ScreenNavigation,
): Promise<void> {
  const isLeaving = familyid !== homeStore.currentHome.id
  if (isLeaving && !(await requireWholeHome())) return
  const attached = isLeaving ? findAttached(toCurrent(thing)) : []
  if (isLeaving && !(await leaveOthers(toCurrent(thing), [thing, ...attached]))) return
  const move = () => HomeHttp.httpMoveThings({ familyid, roomid, thingList: [thing, ...attached].map(toEntry) })
  if (!(await moveToRoom(familyid, roomid, move))) return
  const current = findCurrent(thing)
  if (!isLeaving) {
    if (current) current.family = { ...current.family, familyid, roomid }
    navigation.goBack()
  } else {
    closeAll(navigation)
    for (const moved of [...(current ? [current] : []), ...attached]) ThingsStore.deleteThing(moved)
  }
  thingEvents.thingsMoved.emit()
  reloadHome()
  toast('SUCCED')
}
