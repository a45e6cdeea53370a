import { keyHoldersKey } from '../../core/config/lan'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { md5Hex } from '../../core/util/crypto'

/**
 * Remembers which devices have sent an encrypted mDNS record: unencrypted ones in their name are ignored from then on. Has
 * only digests of their ids, as the list stays after a sign-out.
 */
class KeyHolders {
  private readonly digests = new Set<string>()
  private loading?: Promise<void>

  /** Loads the list. Await it before reading records. */
  load(): Promise<void> {
    return (this.loading ??= DataStorageUtils.get<string[]>(keyHoldersKey).then((stored) => {
      for (const digest of stored ?? []) this.digests.add(digest)
    }))
  }
  /** Whether this device has ever sent an encrypted record. */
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
