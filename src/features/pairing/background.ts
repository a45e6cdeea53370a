import { forgetWayHome } from '../../connectivity/pairing/leaveHotspot'
import { PairBurPointUtils } from '../../connectivity/pairing/PairBurPointUtils'
import { PairHttpUtil } from '../../connectivity/pairing/PairHttpUtil'
import { pairManager } from '../../connectivity/pairing/PairManager'
import { netWorkStore } from '../../core/session/NetWorkStore'
import { clearUp } from './clearUp'
import { runningSearches } from './many/searches'

/** What the last pairings have left behind is dealt with. */
export function clearUpAll(): void {
  void clearUp()
  void PairBurPointUtils.initPairBurPointUitls()
  void PairHttpUtil.forgetFactoryInfo().catch(() => undefined)
}

/** For the next user nothing is left. */
export async function forget(): Promise<void> {
  for (const search of runningSearches) search.clearTask()
  for (const task of pairManager.IDMappper.values()) task.stopPairTask()
  pairManager.clearAllPairTask()
  await PairBurPointUtils._resetPairInfo()
  await PairHttpUtil.forgetFactoryInfo(true)
  await Promise.all([netWorkStore.clear(), forgetWayHome()]) // the passwords of a home are nobody else's
}
