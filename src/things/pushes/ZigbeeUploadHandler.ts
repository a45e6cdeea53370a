/*
 * Applies two kinds of hub messages to the store. A `subDevice` message carries a list of changes,
 * and `applyChange` handles them one by one; `reportSubDevice` changes no single device but, with
 * state 1, has the whole home loaded again. Hub and sub-device are looked up by id when a change
 * arrives, so either may be absent.
 */
import { type Message, MsgHandler } from '../../connectivity/socket/MsgHandler'
import { LogUtil } from '../../core/log/LogUtil'
import { isRecord, toList } from '../../core/util/outside'
import { reloadHome } from '../model/homepage'
import { ThingsStore } from '../model/ThingsStore'
import { recentReports } from '../protocol/recentReports'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'

interface SubDevice {
  type: 0 | 1 | 2 | 3
  deviceid: string
  uiid: number
}
const changeTypes = { added: 0, deleted: 1, online: 2, offline: 3 } as const

/** Handles reports about a hub's sub-devices: added, deleted, online, offline. */
class Handler extends MsgHandler {
  override toString(): string {
    return 'ZigbeeUploadHandler'
  }
  override filter(message: Message): boolean {
    return message.action === 'subDevice' || message.action === 'reportSubDevice'
  }
  override handle({ action, deviceid, params }: Message): void {
    if (action === 'subDevice')
      for (const entry of toList<SubDevice>(params?.cmds).filter(isRecord)) this.applyChange(deviceid, entry)
    else if (params?.state === 1) reloadHome()
  }

  /** Adds, removes or marks a sub-device, as the hub reports. */
  private applyChange(gatewayId: string, { type, deviceid, uiid }: SubDevice): void {
    const gateway = ThingsStore.findDeviceEntityById(gatewayId)?.protocol
    const sub = ThingsStore.findDeviceEntityById(deviceid)
    if (type === changeTypes.added) {
      // Types marked `isRemoteSubDevice` aren't handed to the hub. As `add` is given for both
      // outcomes of `loadAll`, a failed load still ends in an attempt to add.
      const add = () => {
        if (!DeviceTemplateRegistry.getDeviceTemplate(uiid).device.isRemoteSubDevice)
          gateway?.addValue?.(deviceid, uiid)
      }
      if (DeviceTemplateRegistry.findOwner(uiid)) add()
      else void DeviceTemplateRegistry.loadAll().then(add, add) // the home has had none of this type
    } else if (type === changeTypes.deleted) {
      if (!sub) return LogUtil.info('ZigbeeUploadHandler ', 'unknown sub-device ', deviceid)
      // `sub` was looked up before, so it can still name the groups to delete once it has left the
      // list.
      ThingsStore.deleteThing(sub)
      gateway?.deleteSubDevice?.(deviceid)
      ThingsStore.deleteMainDeviceNeedDeleteGroup(sub)
    } else {
      const online = type === changeTypes.online
      if (sub) sub.online = online
      // Noted even if `sub` was found: a list that is being read may still bring the older state.
      recentReports.note(deviceid, { online })
    }
  }
}

export const ZigbeeUploadHandler = new Handler()
