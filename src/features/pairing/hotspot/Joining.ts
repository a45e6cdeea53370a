import { observable, runInAction } from 'mobx'
import { ApPairStepFactory } from '../../../connectivity/pairing/ApPairStepFactory'
import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { wifiSettleTime } from '../../../core/config/pairing'

/** Brings the phone into the network of one device. On a real phone that takes minutes when the device is far. */
export class Joining {
  /** The network that is being joined, or empty. */
  @observable accessor ssid = ''
  private factory?: ApPairStepFactory

  /**
   * Returns whether the phone has joined the network; undefined if `end` was called meanwhile. `pairInfo` says how to join it,
   * once the cloud has answered.
   */
  async join(ssid: string, pairInfo: Promise<PairInfo>): Promise<boolean | undefined> {
    this.end()
    const factory = (this.factory = new ApPairStepFactory())
    runInAction(() => (this.ssid = ssid))
    const hasJoined = await ApPairStepFactory.getConnectToDeviceWifi(await pairInfo, factory)
    if (hasJoined) await PairUtils.sleep(wifiSettleTime)
    if (this.factory !== factory) return undefined
    if (hasJoined) this.forget()
    else this.end()
    return hasJoined
  }
  private forget(): void {
    this.factory = undefined
    runInAction(() => (this.ssid = ''))
  }
  /** Stops joining: the phone returns to its former network. */
  end = (): void => {
    const { factory } = this
    this.forget()
    factory?.stopPairTask()
  }
}
