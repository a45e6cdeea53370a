import { runInAction } from 'mobx'
import { type EnergyGroup, type EnergyMember, energyRequests } from '../../../connectivity/http/requests/energy'
import { type Result, sendWhole } from '../../../connectivity/http/request'
import { isRecord, toList, toText } from '../../../core/util/outside'
import { isSame } from '../../../things/changes/mergeEdits'
import { makeOnce } from '../../../things/changes/makeOnce'
import { type Stored, stored, tellCloudFailure } from '../../../things/changes/stored'
import { isAll, loadGroups } from '../core/energy'
import { smartCenterStore } from '../core/smartCenterStore'

// The user's groups of meters. The cloud keeps one record for each.

const getGroups = (): readonly EnergyGroup[] => smartCenterStore.home.groupData.groupList
const findGroup = (groups: readonly EnergyGroup[], id: string) => groups.find((group) => group.id === id)

/** Reads the groups again after a change. The tab loads their sums when it is opened. */
async function reloadGroups(): Promise<void> {
  runInAction(() => (smartCenterStore.refreshEnergyUsageGroupData = true))
  await loadGroups().catch(() => undefined)
}
const throwRefusal = ({ json }: { json: Result }): Result => {
  if (json.error !== 0) throw json
  return json
}

type Member = EnergyMember & { id?: string }
/** Gives the meters of a group ids, by which the changes of two phones are merged. */
export const toEntries = (members: readonly EnergyMember[] | undefined): Member[] =>
  toList<EnergyMember>(members)
    .filter(isRecord)
    .map((member) => ({ ...member, id: member.recordId }))
/** Turns the cloud's record of a group into the one that the user edits. */
const toDraft = (group: EnergyGroup): EnergyGroup => ({
  ...group,
  name: toText(group.name),
  devices: toEntries(group.devices),
})
/** Turns an edited group into the record that the cloud takes. */
const toGroup = ({ name = '', devices = [], ...group }: EnergyGroup): EnergyGroup => ({
  ...group,
  name: name.trim(),
  devices: devices.map(({ id: _, ...member }: Member) => member),
})

/** Creates a group. `wish` is the same object for each try, so that a lost answer doesn't lead to a second group. */
async function createGroup(wish: object, { id: _, ...group }: EnergyGroup): Promise<void> {
  const isIt = ({ name, devices }: EnergyGroup) =>
    isSame({ name, devices }, { name: group.name, devices: group.devices })
  const make = async () => {
    throwRefusal(await sendWhole(energyRequests.create, group))
    return { ...group, id: '' } // the list that is read next has it
  }
  await makeOnce(wish, { known: getGroups(), read: loadGroups, isIt, make })
}

/** Reads and saves an edited group of meters. Without an id the first save creates it. */
export function groupRecord(id: string | undefined): Stored<EnergyGroup> {
  const first = toDraft((id && findGroup(getGroups(), id)) || { id: '', name: '' })
  const records = ['alarm']
  if (id) {
    const group = stored<EnergyGroup>({
      key: `energy group ${id}`,
      getKnown: () => toDraft(findGroup(getGroups(), id) ?? first),
      async read() {
        const group = findGroup(await loadGroups(), id)
        if (!group) throw { error: 405 } // deleted elsewhere
        return toDraft(group)
      },
      async write(next) {
        const { json } = await sendWhole(energyRequests.change, toGroup(next))
        if (json.error === 0) await reloadGroups()
        return json
      },
      show: 'byItself',
    })
    return { ...group, records }
  }
  return {
    records,
    getKnown: () => first,
    isNew: () => true,
    async change(wish) {
      try {
        await createGroup(first, toGroup(wish(first)))
        await reloadGroups()
        return true
      } catch (error) {
        tellCloudFailure(error)
        return false
      }
    },
  }
}

/** Deletes a group. After a failure shows the reason, and returns false. */
export async function deleteGroup(id: string): Promise<boolean> {
  try {
    throwRefusal(await sendWhole(energyRequests.remove, { id }))
    await reloadGroups()
    return true
  } catch (error) {
    const groups = await loadGroups().catch(() => undefined)
    if (groups && !findGroup(groups, id)) return true // it was gone already, or the answer was lost
    tellCloudFailure(error)
    return false
  }
}

/** Whether the user has as many groups as the cloud allows. */
export const isFull = (): boolean =>
  getGroups().filter((group) => !isAll(group)).length >= smartCenterStore.home.groupData.groupLimit
