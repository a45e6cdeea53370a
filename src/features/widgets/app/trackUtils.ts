import { EventTrackUtil } from '../../../connectivity/statistics/EventTrackUtil'
import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { phone } from '../../../native/phone'
import { Queues } from '../../../native/Queues'
import type { WidgetMap } from '../../../native/widgets'
import type { WidgetKind } from '../core/kinds'
import { AndroidAppWidgetStore } from '../core/single'
import { controllersByKind } from './controllers'

/** Sends one report after the other, as the cloud keeps the one that arrives last. */
const queues = new Queues()

/** The widgets of one kind, as the cloud counts them. */
const listKind = (data: WidgetMap<any>, type: string) =>
  Object.entries(data).map(([widgetId, { detailInfo }]) => ({
    widgetId,
    things: (detailInfo as { deviceid?: string }[]).flatMap(({ deviceid }) => (deviceid ? [{ id: deviceid }] : [])),
    type,
  }))

/** The cloud's names for the kinds of widgets. */
const types: Record<WidgetKind, string> = {
  remote: 'deviceControl4*2',
  scene: 'manualScene2*2',
  device: 'deviceControl2*2',
  status: 'environmentInfo2*2',
}

/** All widgets on the home page, as the cloud counts them. */
async function listWidgets() {
  const others = Object.entries(types).map(([kind, type]) => ({
    type,
    store: controllersByKind[kind as WidgetKind].actions.store,
  }))
  await Promise.all([AndroidAppWidgetStore, ...others.map(({ store }) => store)].map((store) => store.init()))
  const single = Object.entries(AndroidAppWidgetStore.record.singleAppWidgetData)
  return [
    ...single.flatMap(([widgetId, { deviceid }]) =>
      deviceid ? [{ widgetId, things: [{ id: deviceid }], type: 'deviceControl1*1' }] : [],
    ),
    ...others.flatMap(({ store, type }) => listKind(store.data, type)),
  ]
}

/** Reports which widgets people use. */
export const trackUtils = {
  /** Reports once on each phone, and whenever `force` is set: after a sign-in, and when a widget is placed. */
  widgetTrack: (force = false): Promise<unknown> =>
    attempt('widgetTrack', async () => {
      if (!phone.isAndroid) return LogUtil.info('widgetTrack only on Android')
      const hasReported = await DataStorageUtils.get<boolean>(StorageKeys.IS_INIT_TRACKING)
      if (!hasReported) await DataStorageUtils.save(StorageKeys.IS_INIT_TRACKING, true)
      if (!force && hasReported) return
      await queues.run('report', async () => {
        const widgets = await listWidgets()
        LogUtil.info('widgetTrack ', widgets.length)
        await EventTrackUtil.submitNormalEventTracking('reportAndroidWidgets', { widgets })
      })
    }),
}
