import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { I18n } from '../../../core/texts/I18n'
import { writeList } from '../../../core/util/words'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { changeRecord, homeLifetime } from '../../changes/changeRecord'
import { ask } from '../../model/askCloud'
import type { GroupEntity } from '../../model/GroupEntity'
import { homepage, reloadHome } from '../../model/homepage'
import type { Thing } from '../../model/Thing'
import { ThingsStore } from '../../model/ThingsStore'
import { requireWholeHome } from '../../model/wholeHome'
import type { Ending } from '../../scenes/agreeOnScenes'

const idsOf = (group?: Thing): string[] => ((group as GroupEntity)?.deviceList ?? []).map(({ deviceid }) => deviceid)

/** The device's groups that have other members, too. */
export const findGroups = ({ deviceid }: Thing): Thing[] =>
  ThingsStore.thingsList.filter((one) => {
    const ids = one.groupThing ? idsOf(one) : []
    return ids.length > 1 && ids.includes(deviceid)
  })
/** Changes the list of a group's members, if the group still exists. */
export const changeMembers = (id: string, change: (ids: string[]) => string[]) =>
  changeRecord({
    key: `members of ${id}`,
    read: () => homepage().then(() => idsOf(ThingsStore.findDeviceEntityByGroupId(id))),
    change(ids) {
      const next = ids.length ? change(ids) : ids // an empty group no longer exists
      return next.length === ids.length ? undefined : next
    },
    write: (deviceidList) => ThingHttp.editGroupDevice({ id, deviceidList }),
    toPlain: (ids) => [...ids].sort(), // the home lists them in its own order
    lifetime: homeLifetime,
  })

/** The groups that each device has left for its present change of work. Only these are restored. */
export const leftGroups = new Map<string, string[]>()

/**
 * Asks whether the device may leave its groups, and returns a function that removes it from them. Otherwise scenes for a group
 * would still switch it. `moving`: all that moves to another home together with `thing`, which may also be a group or a hub.
 */
export async function leaveGroups(thing: Thing, moving: readonly Thing[] = [thing]): Promise<Ending | undefined> {
  if (!(await requireWholeHome())) return undefined // one of its groups may not have loaded yet
  const isMoving = (id: string) => moving.some(({ deviceid }) => deviceid === id)
  const groups = [...new Set(moving.flatMap(findGroups))].filter(({ deviceid }) => !isMoving(deviceid))
  if (!groups.length) return async () => true
  const isMember = ({ deviceid }: Thing) => groups.some((group) => idsOf(group).includes(deviceid))
  // when a hub moves, often only devices behind it are in groups
  const named = thing.groupThing ? [thing] : moving.filter(isMember)
  const isAgreed = await DialogUtil.askWarnDialog({
    title: I18n.t('WORK_GROUPS_TITLE', { name: writeList(named.map(({ name }) => name)) }),
    desc: I18n.t('WORK_GROUPS', { groups: writeList(groups.map((group) => group.name)) }),
    confirmText: I18n.t('SHARE_REMOVE'),
    cancelText: I18n.t('CANCEL'),
  })
  const leaveAll = async () => {
    for (const { groupId } of groups) {
      const leave = () =>
        changeMembers(groupId, (ids) => {
          for (const id of ids.filter(isMoving)) leftGroups.get(id)?.push(groupId)
          return ids.filter((id) => !isMoving(id))
        })
      if (!(await ask(leave))) return false
      reloadHome()
    }
    return true
  }
  return isAgreed ? leaveAll : undefined
}
