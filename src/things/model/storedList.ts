import { secrets } from '../../core/session/secrets'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import type { ServerItem } from '../templates/template'
import { findSecrets, withoutSecrets, withSecrets } from './deviceSecrets'

/** Where the devices' keys are stored: in the phone's protected storage, as they allow control within the home network. */
const keysName = 'device_keys'
type Keys = Record<string, string>

const none = '{}'
/** The keys as they were stored last. Unchanged ones aren't written again, as the protected storage is slow. */
let written = none

/** The home's list as the cloud gave it last, for the next start. */
export const storedList = {
  /** Reads the list. If the keys are missing, only control over the home network has to wait for the cloud. */
  async read(): Promise<ServerItem[] | null> {
    const [items, keys] = await Promise.all([
      DataStorageUtils.get<ServerItem[]>(StorageKeys.DEVICE_DATA_LIST),
      secrets.get<Keys>(keysName),
    ])
    written = JSON.stringify(keys ?? {})
    if (!Array.isArray(items)) return null
    return items.map((item) => ({ ...item, itemData: withSecrets(item.itemData, keys ?? {}) }))
  },
  async save(items: readonly ServerItem[]): Promise<void> {
    const keys = Object.fromEntries(items.flatMap(({ itemData }) => findSecrets(itemData)))
    const text = JSON.stringify(keys)
    const isKnown = text === written
    written = text
    const keeping = isKnown ? undefined : secrets.replace(keysName, () => keys)
    const open = items.map((item) => ({ ...item, itemData: withoutSecrets(item.itemData) }))
    await DataStorageUtils.save(StorageKeys.DEVICE_DATA_LIST, open)
    await keeping?.catch(() => void (written = '')) // the next list tries again
  },
  async delete(): Promise<void> {
    written = none
    await Promise.all([DataStorageUtils.delete(StorageKeys.DEVICE_DATA_LIST), secrets.delete(keysName)])
  },
}
