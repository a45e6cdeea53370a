import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import { NavigationStore } from '../../../core/navigation/NavigationStore'
import { phone } from '../../../native/phone'
import type { NumText } from '../../../native/types'
import type { WidgetMap, WidgetTask } from '../../../native/widgets'
import { widgetKinds } from './kinds'
import type { WidgetBridge } from './WidgetBridge'
import type { Item, WidgetStore } from './WidgetStore'

/** The widgets without entries that no longer exist. Those stay stored in case they come back, but aren't shown. */
export const withoutMissing = <I extends Item>(data: WidgetMap<I>): WidgetMap<I> =>
  Object.fromEntries(
    Object.entries(data).map(([id, record]) => [
      id,
      { ...record, detailInfo: record.detailInfo.filter(({ isNotExist }) => !isNotExist) },
    ]),
  )

/** Handles what happens to the widgets of one kind. Failures only reach the log, as there may be no screen. */
export abstract class WidgetActions<I extends Item = Item> {
  constructor(
    readonly store: WidgetStore<I>,
    readonly bridge: WidgetBridge,
  ) {}

  protected attempt(what: string, work: () => Promise<unknown>): Promise<unknown> {
    return attempt(`${this.bridge.TAG} ${what}`, work)
  }

  /** Called for a new widget: the app opens the page to set it up, after the sign-in if need be. */
  create(task: WidgetTask): Promise<unknown> {
    return this.attempt('create', async () => {
      LogUtil.info(this.bridge.TAG, ' create ', task.appWidgetId)
      NavigationStore.setAfterAuthRoute(widgetKinds[this.store.kind].route, { taskData: task })
      this.store.createTaskData = { ...task }
    })
  }

  /** Closes the phone's page that adds a new widget: 0 when the user has given up, else the widget's id. */
  finish(value: NumText): void {
    this.bridge.finish(value)
  }

  /** Draws all widgets as they are stored. */
  updateAll(): Promise<unknown> {
    return this.attempt('update', async () => {
      if (!phone.isAndroid) return
      await this.store.init()
      this.draw()
    })
  }
  /** Sends the widgets, as they were read last, to the phone, which draws them on its home screen. */
  protected draw(): void {
    const { currentUserId, isNotLogin, data, kind } = this.store
    this.bridge.update({ currentUserId, isLogin: !isNotLogin, [widgetKinds[kind].map]: withoutMissing(data) })
  }

  /** Forgets widgets that are no longer on the home page. */
  delete({ appWidgetIds }: WidgetTask): Promise<unknown> {
    return this.attempt('delete', async () => {
      if (!appWidgetIds?.length) return
      await this.store.change((data) => {
        for (const id of appWidgetIds) delete data[String(id)]
      })
    })
  }

  /** Called when something on a widget was touched. */
  click(task: WidgetTask): Promise<unknown> {
    return this.attempt('click', async () => {
      LogUtil.info(this.bridge.TAG, ' click ', task.appWidgetId)
      await this.store.init()
      const record = this.store.data[String(task.appWidgetId)]
      if (!record) throw new Error('no such widget')
      await this.press(record.detailInfo, task)
    })
  }
  /** Does what the touched item stands for. Fails if that isn't possible. */
  protected abstract press(items: readonly I[], task: WidgetTask): Promise<void>

  /** Changes entries on whichever widgets show them, and draws what has changed. Fails if the storage does. */
  protected async replace(change: (item: I) => I | undefined): Promise<void> {
    const changed = new Set<string>()
    await this.store.change((data) => {
      for (const [id, record] of Object.entries(data)) {
        const detailInfo = record.detailInfo.flatMap((item) => change(item) ?? [])
        if (JSON.stringify(detailInfo) === JSON.stringify(record.detailInfo)) continue
        data[id] = { ...record, detailInfo }
        changed.add(id)
      }
    })
    if (!changed.size) return
    if (this.bridge.canDrawOne) for (const id of changed) this.bridge.updateOne(this.store.data[id]!)
    else await this.updateAll()
  }
}
