import { I18n } from '../../../core/texts/I18n'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { ThingsStore } from '../../../things/model/ThingsStore'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import { type RhythmGroup, RhythmHttp } from './RhythmHttp'
import { rhythmShow } from './RhythmShow'

/** Waits under the overlay, and tells a failure; nothing when it failed. */
async function ask<A extends { error: number }>(request: Promise<A>): Promise<A | undefined> {
  void LoadingUtil.loading()
  const answer = await request
  LoadingUtil.hiddenLoading()
  if (answer.error === 0) return answer
  ToastUtil.showToast(I18n.t('OPERATE_FAIL'))
  return undefined
}

const toList = (deviceids: readonly string[]) => deviceids.map((deviceid) => ({ deviceid }))
const show = ({ id, name, deviceList }: RhythmGroup): void =>
  rhythmShow.choose(
    deviceList.map(({ deviceid }) => deviceid),
    { id, name },
  )

/** The show plays with this group, on all phones. */
export async function playGroup(group: RhythmGroup): Promise<boolean> {
  const isDone = Boolean(await ask(RhythmHttp.changeConsoleRhythmGroup(group.id)))
  if (isDone) show(group)
  return isDone
}
export async function addGroup(name: string, deviceids: readonly string[]): Promise<RhythmGroup | undefined> {
  return (await ask(RhythmHttp.addRhythmGroup(name, toList(deviceids))))?.data
}
export async function renameGroup(group: RhythmGroup, name: string): Promise<boolean> {
  const isDone = Boolean(await ask(RhythmHttp.editRhythmGroup({ id: group.id, name })))
  if (isDone && rhythmShow.group?.id === group.id) rhythmShow.choose(rhythmShow.deviceids, { id: group.id, name })
  return isDone
}
/** When the current group goes, the next one plays; without any the show has no lights. */
export async function deleteGroup(group: RhythmGroup, rest: readonly RhythmGroup[]): Promise<boolean> {
  if (!(await ask(RhythmHttp.deleteRhythmGroup(group.id)))) return false
  if (rhythmShow.group?.id !== group.id) return true
  const [next] = rest
  if (!next || !(await playGroup(next))) rhythmShow.choose([], undefined)
  return true
}

/** Into the current group, or the phone's own list without one. Lights of other homes stay in their group. */
export async function replaceLights(deviceids: readonly string[]): Promise<boolean> {
  const { group } = rhythmShow
  if (!group) {
    await DataStorageUtils.save(StorageKeys.RHYTHM_DEVICE, deviceids)
    rhythmShow.choose(deviceids, undefined)
    return true
  }
  const others = rhythmShow.deviceids.filter((id) => !ThingsStore.findDeviceEntityById(id))
  const next = [...deviceids, ...others]
  const isDone = Boolean(await ask(RhythmHttp.editRhythmGroup({ id: group.id, deviceList: toList(next) })))
  if (isDone) rhythmShow.choose(next, group)
  return isDone
}
