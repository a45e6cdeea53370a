import { forgetReturnWifi, leaveLastHotspot } from '../../connectivity/pairing/leaveHotspot'
import { PairBurPointUtils } from '../../connectivity/pairing/PairBurPointUtils'
import { PairHttpUtil } from '../../connectivity/pairing/PairHttpUtil'
import { pairManager } from '../../connectivity/pairing/PairManager'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { runningSearches } from './many/searches'
import { products } from './products'

/** After each start: finishes what the last pairing has left, if the app ended in the middle. */
export function clearUp(): void {
  void leaveLastHotspot().catch(() => undefined)
  void PairBurPointUtils.initPairBurPointUitls()
  void PairHttpUtil.forgetFactoryInfo().catch(() => undefined)
}

/** At the sign-out: stops all pairings and deletes what is known of devices and networks. */
export async function forget(): Promise<void> {
  for (const search of runningSearches) search.clearTask()
  for (const task of pairManager.IDMappper.values()) task.stopPairTask()
  pairManager.clearAllPairTask()
  products.clear()
  await PairBurPointUtils._resetPairInfo()
  await PairHttpUtil.forgetFactoryInfo(true)
  await Promise.all([netWorkStore.clear(), forgetReturnWifi()]) // the next user mustn't find this home's passwords
}
