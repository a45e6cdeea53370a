import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { isSavedByCloud } from '../../connectivity/operator/transport'
import { type Message, MsgHandler } from '../../connectivity/socket/MsgHandler'
import { LogUtil } from '../../core/log/LogUtil'
import { CommonUtils } from '../../core/util/CommonUtils'
import type { Thing } from '../model/Thing'
import { ThingsStore } from '../model/ThingsStore'
import { recentReports } from '../protocol/recentReports'

const actions = ['sysmsg', 'update', 'updateShare']

/** Finds things of other homes that home-screen widgets show; set by the widgets' module. */
export const otherHomes = { find: (_deviceid: string): Thing | undefined => undefined }

/** Applies what the cloud reports of a device to its thing. */
class Handler extends MsgHandler {
  override toString(): string {
    return 'UpdateHandler'
  }
  override filter(message: Message): boolean {
    return actions.includes(message.action)
  }
  override handle({ deviceid, action, params, seq, userAgent }: Message): void {
    if (!params || !isSavedByCloud(params)) return // a preview on another phone: the device doesn't keep it
    const thing = ThingsStore.findDeviceEntityById(deviceid) ?? otherHomes.find(deviceid)
    if (!thing) {
      recentReports.note(deviceid, params) // the list with this device may be loading, with an older state
      return LogUtil.info('UpdateHandler ', 'for no device here ', deviceid)
    }
    if (action === 'update' && typeof params.fwVersion === 'string') void this.updateFwVersion(thing, params.fwVersion)
    const isEcho = seq !== undefined && userAgent !== 'device'
    thing.updateParams(params, isEcho ? undefined : 'updateFromDevice')
  }

  /** After a firmware update, reads again which features the cloud withholds from the device. */
  async updateFwVersion(thing: Thing, newVersion: string): Promise<void> {
    if (thing.fwVersion && CommonUtils.compareVersion(newVersion, thing.fwVersion) <= 0) return
    try {
      const { thingList } = await ThingHttp.getSingleThing({ thingList: [{ itemType: 1, id: thing.deviceid }] })
      thing.denyFeatures = thingList?.[0]?.itemData['denyFeatures'] ?? []
    } catch (error) {
      LogUtil.error('UpdateHandler ', thing.deviceid, ' ', (error as { error?: number })?.error)
    }
  }
}

export const UpdateHandler = new Handler()
