import { keyHoldersKey } from '../../core/config/lan'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { md5Hex } from '../../core/util/crypto'

/**
 * Devices that have sent an encrypted record before: plain ones in their name are ignored from then on. The list outlives a
 * sign-out, so it holds only digests of their ids.
 */
class KeyHolders {
  private readonly digests = new Set<string>()
  private loading?: Promise<void>

  /** Wait for it before reading records. */
  load(): Promise<void> {
    return (this.loading ??= DataStorageUtils.get<string[]>(keyHoldersKey).then((stored) => {
      for (const digest of stored ?? []) this.digests.add(digest)
    }))
  }
  has(deviceid: string): boolean {
    return this.digests.has(md5Hex(deviceid))
  }
  note(deviceid: string): void {
    if (this.has(deviceid)) return
    const digest = md5Hex(deviceid)
    this.digests.add(digest)
    void DataStorageUtils.change<string[]>(keyHoldersKey, (stored) => [...new Set([...(stored ?? []), digest])])
  }
}

export const keyHolders = new KeyHolders()
