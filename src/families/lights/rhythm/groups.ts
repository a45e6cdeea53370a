import { deleteOrGone } from '../../../connectivity/http/deleteOrGone'
import { incompleteAnswer } from '../../../connectivity/http/failure'
import { ERROR_CODE_APP_MAP } from '../../../core/errors/codes'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import type { Result } from '../../../core/result'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { changeRecord } from '../../../things/changes/changeRecord'
import { makeOnce } from '../../../things/changes/makeOnce'
import { isSame } from '../../../things/changes/mergeEdits'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { type RhythmGroup, RhythmHttp } from './RhythmHttp'
import { rhythmShow } from './RhythmShow'

/** Covers the page while waiting, and shows a message if the request fails; the answer is undefined then. */
async function awaitAnswer<A extends { error: number }>(request: Promise<A>): Promise<A | undefined> {
  await LoadingUtil.during(request)
  const answer = await request
  if (answer.error === 0) return answer
  HttpErrorCodes.interceptorWithV2(answer.error)
  return undefined
}

const toList = (deviceids: readonly string[]) => deviceids.map((deviceid) => ({ deviceid }))
const toIds = ({ deviceList = [] }: RhythmGroup): string[] => deviceList.map(({ deviceid }) => deviceid)
/** Lets the lights of this group follow the music, in the light show of this phone. */
const applyGroup = (group: RhythmGroup): void => rhythmShow.choose(toIds(group), { id: group.id, name: group.name })

/** Chooses the group for the show, on all of the user's phones. */
export async function playGroup(group: RhythmGroup): Promise<boolean> {
  const isDone = Boolean(await awaitAnswer(RhythmHttp.changeConsoleRhythmGroup(group.id)))
  if (isDone) applyGroup(group)
  return isDone
}
/**
 * Adds a group. `known`: the existing groups. `creation` is the same object for all tries of one page, so that trying again after a lost
 * answer doesn't add a second group.
 */
export async function addGroup(
  creation: object,
  known: readonly RhythmGroup[],
  name: string,
  deviceids: readonly string[],
): Promise<RhythmGroup | undefined> {
  const readData = async <D>(request: Promise<Result<D>>): Promise<D> => {
    const { error, data } = await request
    if (error || !data) throw { error }
    return data
  }
  const making = makeOnce<RhythmGroup>(creation, {
    known,
    read: async () => (await readData(RhythmHttp.readRhythmGroups())).groups,
    isIt: (group) => group.name === name && isSame(toIds(group), deviceids),
    make: () => readData(RhythmHttp.addRhythmGroup(name, toList(deviceids))),
  })
  const answer = await awaitAnswer(
    making.then(
      (group) => ({ error: 0, group }),
      ({ error = ERROR_CODE_APP_MAP.ERROR_CODE_APP_NET_WORK_FAIL }: Partial<Result>) => ({ error, group: undefined }),
    ),
  )
  return answer?.group
}
export async function renameGroup(group: RhythmGroup, name: string): Promise<boolean> {
  const isDone = Boolean(await awaitAnswer(RhythmHttp.editRhythmGroup({ id: group.id, name })))
  if (isDone && rhythmShow.group?.id === group.id) rhythmShow.choose(rhythmShow.deviceids, { id: group.id, name })
  return isDone
}
/** Deletes a group. If it was the current one, the next group is chosen; without another one the show has no lights. */
export async function deleteGroup(group: RhythmGroup, rest: readonly RhythmGroup[]): Promise<boolean> {
  if (!(await awaitAnswer(deleteOrGone(() => RhythmHttp.deleteRhythmGroup(group.id))))) return false
  if (rhythmShow.group?.id !== group.id) return true
  const [next] = rest
  if (!next || !(await playGroup(next))) rhythmShow.choose([], undefined)
  return true
}

/** Adds the ticked lights to the list, and removes those that are no longer ticked. */
export const applyTicks = (deviceids: readonly string[], ticks: ReadonlyMap<string, boolean>): string[] => [
  ...deviceids.filter((id) => ticks.get(id) !== false),
  ...[...ticks].flatMap(([id, isIn]) => (isIn && !deviceids.includes(id) ? id : [])),
]

/** Adds and removes lights of the current group, or of the phone's own list if no group is chosen. */
export async function changeLights(ticks: ReadonlyMap<string, boolean>): Promise<boolean> {
  const { group } = rhythmShow
  if (!group) {
    let { deviceids } = rhythmShow
    await DataStorageUtils.change<readonly string[]>(
      StorageKeys.RHYTHM_DEVICE,
      (stored) => (deviceids = applyTicks(stored ?? deviceids, ticks)),
    )
    rhythmShow.choose(deviceids, undefined)
    return true
  }
  const answer = await awaitAnswer(
    changeRecord<RhythmGroup, unknown>({
      key: `lights of ${group.id}`,
      async read() {
        const { error, data } = await RhythmHttp.readRhythmGroups()
        const fresh = data?.groups.find(({ id }) => id === group.id)
        if (!fresh) throw { error: error || 405 } // no such group any more
        if (!fresh.deviceList) throw incompleteAnswer
        return fresh
      },
      change: (fresh) => ({ ...fresh, deviceList: toList(applyTicks(toIds(fresh), ticks)) }),
      write: ({ id, deviceList }) => RhythmHttp.editRhythmGroup({ id, deviceList }),
    }),
  )
  if (answer) applyGroup(answer.record!)
  else void rhythmShow.load()
  return Boolean(answer)
}
