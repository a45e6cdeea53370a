import { orNothing } from '../../../connectivity/http/failure'
import { Pager } from '../../../things/history/Pager'
import type { Thing } from '../../../things/model/Thing'
import { fetchThings } from '../../../things/scenes/completeDevices'
import { SceneHistoryNew } from '../../../things/scenes/SceneHistoryNew'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import type { Params } from '../../../things/templates/template'

/** What has run in all homes, newest first. */
export class SceneLogPager extends Pager<SceneHistoryNew, SceneHistoryNew> {
  override PAGE_SIZE = 20
  /** Of other homes; a device that has been asked for once isn't asked for again. */
  private readonly things = new Map<string, Thing | undefined>()

  protected override async request(from: number) {
    const { error, data } = await sceneHttp.getSmartsceneHistoryList({ num: this.PAGE_SIZE, from })
    const histories: Params[] | undefined = data?.histories
    if (error !== 0 || !Array.isArray(histories)) return { error: error || -1 }
    const runs = histories.map((record) => SceneHistoryNew.createFromServer(record))
    await this.nameDevices(runs)
    return { error, data: runs }
  }
  private async nameDevices(runs: readonly SceneHistoryNew[]): Promise<void> {
    const tasks = runs.flatMap(({ taskList }) => taskList)
    const unknown = new Set(tasks.flatMap((task) => task.checkDeviceInfo()).filter((id) => !this.things.has(id)))
    for (const id of unknown) this.things.set(id, undefined)
    // without them a run still says which scene it was, and how it ended
    const things = unknown.size ? await orNothing('things of runs', fetchThings([...unknown])) : []
    for (const thing of things ?? []) this.things.set(thing.groupId || thing.deviceid, thing)
    const known = [...this.things.values()].filter((thing) => thing !== undefined)
    for (const { deviceRecord } of tasks)
      if (deviceRecord?.needRequestDeviceInfo) deviceRecord.sceneSaveDeviceInfo(known)
  }
  protected override getPage = (data: unknown): unknown => data
  protected override getRows(page: readonly SceneHistoryNew[]): SceneHistoryNew[] {
    return page.filter(({ taskList }) => taskList.length > 0)
  }
  override getFromTimeStamp({ triggerStamp }: SceneHistoryNew, current: number): number {
    return Math.min(triggerStamp || current, current)
  }
}
