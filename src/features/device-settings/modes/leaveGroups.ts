/*
 * Takes a device out of its groups in two phases. `leaveGroups` finds them and asks the user; the
 * function it returns does the work when the caller runs it, and answers whether it succeeded.
 * Undefined means that the user declined.
 */
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { I18n } from '../../../core/texts/I18n'
import { writeList } from '../../../core/util/words'
import { changeRecord } from '../../../things/changes/changeRecord'
import { ask } from '../../../things/model/askCloud'
import type { GroupEntity } from '../../../things/model/GroupEntity'
import { homepage, reloadHome } from '../../../things/model/homepage'
import type { Thing } from '../../../things/model/Thing'
import { ThingsStore } from '../../../things/model/ThingsStore'
import type { Ending } from '../../../things/scenes/agreeOnScenes'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'

const idsOf = (group?: Thing): string[] => ((group as GroupEntity)?.deviceList ?? []).map(({ deviceid }) => deviceid)

/** A group's others stay what they were; scenes and other programs would go on turning this one over with them. */
export async function leaveGroups({ deviceid, name }: Thing): Promise<Ending | undefined> {
  const groups = ThingsStore.thingsList.filter((one) => {
    const ids = one.groupThing ? idsOf(one) : []
    // A group with this device as its sole member is passed over: [a] stays, [a, b] becomes [b].
    return ids.length > 1 && ids.includes(deviceid)
  })
  // Nothing to ask about, so the ending succeeds at once.
  if (!groups.length) return async () => true
  const isAgreed = await DialogUtil.askWarnDialog({
    title: I18n.t('WORK_GROUPS_TITLE', { name }),
    desc: I18n.t('WORK_GROUPS', { groups: writeList(groups.map((group) => group.name)) }),
    confirmText: I18n.t('SHARE_REMOVE'),
    cancelText: I18n.t('CANCEL'),
  })
  const leave = (id: string) =>
    changeRecord({
      key: `members of ${id}`,
      // Members are read anew after loading the homepage, as they may have changed since the
      // question.
      read: () => homepage().then(() => idsOf(ThingsStore.findDeviceEntityByGroupId(id))),
      // Gives no new list if the device has already left.
      change: (ids) => (ids.includes(deviceid) ? ids.filter((one) => one !== deviceid) : undefined),
      write: (deviceidList) => ThingHttp.editGroupDevice({ id, deviceidList }),
    })
  const leaveAll = async () => {
    // One group after another; a failure stops the loop, and groups already left stay left.
    for (const { groupId } of groups) {
      if (!(await ask(() => leave(groupId), 'OPERATE_FAIL'))) return false
      reloadHome()
    }
    return true
  }
  return isAgreed ? leaveAll : undefined
}
