import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import { NavigationStore } from '../../../core/navigation/NavigationStore'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { phone } from '../../../native/phone'
import type { NumText } from '../../../native/types'
import { AppWidgetModule, type SingleWidgetPayload, type WidgetTask } from '../../../native/widgets'
import { SharedRecord } from './SharedRecord'

export type SingleWidgetDevice = SingleWidgetPayload['singleAppWidgetDevices'][string]

const emptyRecord: SingleWidgetPayload = {
  currentUserId: ' ',
  isNotLogin: false,
  singleAppWidgetData: {},
  singleAppWidgetDevices: {},
}

/** Widgets of one device each, which the app itself serves. The phone's home screen gets the record as it is stored. */
class SingleWidgetStore {
  createTaskData: Partial<WidgetTask> = {}
  /** The stored record as it was read last. */
  record = emptyRecord
  private readonly stored = new SharedRecord<SingleWidgetPayload>(StorageKeys.ANDROID_APP_WIDGET_DATA)

  async init(): Promise<void> {
    if (phone.isAndroid) this.record = { ...structuredClone(emptyRecord), ...(await this.stored.read()) }
  }
  /** Changes the record as it is stored now. Fails if the storage does. */
  async change(next: (record: SingleWidgetPayload) => void): Promise<void> {
    if (!phone.isAndroid) return
    this.record = await this.stored.change((record) => {
      Object.assign(record, { ...structuredClone(emptyRecord), ...record })
      next(record)
    })
  }
}
export const AndroidAppWidgetStore = new SingleWidgetStore()

/** The page that sets up a widget for a single device. */
export const singleRoute = 'AndroidAppWidgetChooseDeviceScreen'

/** Handles what happens to the widgets for a single device, as `WidgetActions` does for the other kinds. */
export const singleWidget = {
  store: AndroidAppWidgetStore,
  create(task: WidgetTask): void {
    LogUtil.info('AndroidAppWidgetUtil create ', task.appWidgetId)
    if (!phone.isAndroid) return
    NavigationStore.setAfterAuthRoute(singleRoute)
    AndroidAppWidgetStore.createTaskData = { ...task }
  },
  /** `value` is 0 if the user has given up. */
  finish(value: NumText, task: Partial<WidgetTask>): void {
    AppWidgetModule.setSingleAppWidgetResult(JSON.stringify({ ...task, result: value ? 1 : 0 }))
  },
  updateAll: (): Promise<unknown> =>
    attempt('AndroidAppWidgetUtil update', async () => {
      if (!phone.isAndroid) return
      await AndroidAppWidgetStore.init()
      AppWidgetModule.updateAppWidget(JSON.stringify(AndroidAppWidgetStore.record))
    }),
}
