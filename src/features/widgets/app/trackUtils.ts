import { EventTrackUtil } from '../../../connectivity/statistics/EventTrackUtil'
import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { phone } from '../../../native/phone'
import type { WidgetMap } from '../../../native/widgets'
import { deviceWidgetStoreManger } from '../core/device'
import { MyRemoteWidgetStore } from '../core/remote'
import { MySceneWidgetStore } from '../core/scene'
import { AndroidAppWidgetStore } from '../core/single'
import { statusWidgetStoreManger } from '../core/status'

const decided = 'IS_INIT_TRACKING'

const list = (data: WidgetMap<any>, type: string) =>
  Object.entries(data).map(([widgetId, { detailInfo }]) => ({
    widgetId,
    things: (detailInfo as { deviceid?: string }[]).flatMap(({ deviceid }) => (deviceid ? [{ id: deviceid }] : [])),
    type,
  }))

const ofKinds = [MyRemoteWidgetStore, MySceneWidgetStore, deviceWidgetStoreManger, statusWidgetStoreManger]

/** All widgets on the home page, as the cloud counts them. */
async function listWidgets() {
  await Promise.all([AndroidAppWidgetStore, ...ofKinds].map((store) => store.init()))
  const single = Object.entries(AndroidAppWidgetStore.record.singleAppWidgetData)
  return [
    ...single.flatMap(([widgetId, { deviceid }]) =>
      deviceid ? [{ widgetId, things: [{ id: deviceid }], type: 'deviceControl1*1' }] : [],
    ),
    ...list(MyRemoteWidgetStore.data, 'deviceControl4*2'),
    ...list(MySceneWidgetStore.data, 'manualScene2*2'),
    ...list(deviceWidgetStoreManger.data, 'deviceControl2*2'),
    ...list(statusWidgetStoreManger.data, 'environmentInfo2*2'),
  ]
}

/** Which widgets people use. */
export const trackUtils = {
  /** Told once on each phone, and whenever it is forced: after a sign-in, and when a widget is placed. */
  widgetTrack: (force = false): Promise<unknown> =>
    attempt('widgetTrack', async () => {
      if (!phone.isAndroid) return LogUtil.info('widgetTrack only on Android')
      const hasDecided = await DataStorageUtils.get<boolean>(decided)
      if (!hasDecided) await DataStorageUtils.save(decided, true)
      if (!force && hasDecided) return
      const widgets = await listWidgets()
      LogUtil.info('widgetTrack ', widgets.length)
      await EventTrackUtil.submitNormalEventTracking('reportAndroidWidgets', { widgets })
    }),
}
