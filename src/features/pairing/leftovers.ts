import type { PairRunRecord } from '../../connectivity/pairing/PairBurPointUtils'
import { switchedOn } from '../../connectivity/pairing/switchedOn'
import { secrets } from '../../core/session/secrets'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'

/** Whether earlier pairings have left anything on this phone: something that is on, a diary, a device's key. */
export async function hasLeftovers(): Promise<boolean> {
  const [isOn, diary, keys] = await Promise.all([
    switchedOn.hasLeft(),
    DataStorageUtils.get<{ pairInfoDetail: PairRunRecord[] }>(StorageKeys.PAIR_BURYING_POINT),
    secrets.getNames(StorageKeys.FDBASE_INFO),
  ])
  return isOn || keys.length > 0 || Boolean(diary?.pairInfoDetail.some(({ isUploaded }) => !isUploaded))
}
