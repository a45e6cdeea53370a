/*
 * Fetches the pages of the log and turns their records into runs. The request already returns
 * finished runs, so getPage hands them through, and getRows only drops those without actions.
 */
import { toRecord } from '../../../core/util/outside'
import { Pager } from '../../../things/history/Pager'
import { SceneHistoryNew } from '../../../things/scenes/SceneHistoryNew'
import { sceneHttp } from '../../../things/scenes/sceneHttp'
import { loadNames } from '../../../things/scenes/thingsElsewhere'
import type { Params } from '../../../things/templates/template'

/** Loads the log of all scenes page by page, newest runs first. */
export class SceneLogPager extends Pager<SceneHistoryNew, SceneHistoryNew> {
  override PAGE_SIZE = 20

  protected override async request(from: number) {
    const { error, data } = await sceneHttp.getSmartsceneHistoryList({ num: this.PAGE_SIZE, from })
    const histories: Params[] | undefined = data?.histories
    // An answer without a list is a failure even if its error is 0; -1 then stands in, so that it
    // isn't taken for success.
    if (error !== 0 || !Array.isArray(histories)) return { error: error || -1 }
    const runs = histories.map((record) => SceneHistoryNew.createFromServer(toRecord(record)))
    // Waits for the names of devices that the tasks report, so that the rows can show them at
    // once.
    await loadNames(runs.flatMap(({ taskList }) => taskList).flatMap((task) => task.checkDeviceInfo()))
    return { error, data: runs }
  }
  protected override getPage = (data: unknown): unknown => data
  /** Leaves out runs in which no action was made. */
  protected override getRows(page: readonly SceneHistoryNew[]): SceneHistoryNew[] {
    return page.filter(({ taskList }) => taskList.length > 0)
  }
  override getFromTimeStamp({ triggerStamp }: SceneHistoryNew, current: number): number {
    // The start of the next page only moves back: 81 after 100 gives 81, while a run without a
    // time leaves 100.
    return Math.min(triggerStamp || current, current)
  }
}
