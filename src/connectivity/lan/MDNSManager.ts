import { autorun, untracked } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import type { Device } from '../device'
import { lanRoad } from './lanRoad'
import { lanWorld } from './lanWorld'

/** Some device types tell their whole state only when asked: they are, whenever their place in the network changes. */
export class MDNSManager {
  private static instance?: MDNSManager
  static getInstance(): MDNSManager {
    return (this.instance ??= new MDNSManager())
  }
  private dispear?: () => void

  addMdnsListener(): void {
    this.clearAutoRun()
    this.dispear = autorun(() => {
      for (const thing of lanWorld.getThings())
        if (thing.template.supportGetValueWhenMdnsChanged?.(thing) && thing.mdns)
          untracked(() => void this.getMdnsDataNow(thing)) // what the request reads is no reason for another one
    })
  }
  clearAutoRun(): void {
    this.dispear?.()
    this.dispear = undefined
  }

  async getMdnsDataNow(thing: Device): Promise<void> {
    if (!thing.mdns) return LogUtil.info('MDNSManager not on the local network ', thing.deviceid)
    const LAN = thing.protocol.getMdnsData?.()
    if (!LAN) return LogUtil.info('MDNSManager tells its state by itself ', thing.deviceid)
    try {
      // The state itself comes with the device's record.
      const { error } = await lanRoad.send({ thing, LAN, params: {}, update: () => undefined })
      LogUtil.info('MDNSManager ', thing.deviceid, ' ', error)
    } catch (error) {
      LogUtil.error('MDNSManager ', thing.deviceid, ' ', (error as Error).message)
    }
  }
}
