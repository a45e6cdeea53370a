import { secrets } from '../../core/session/secrets'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../core/storage/StorageKeys'
import type { ServerItem } from '../templates/template'

/** With its key and the home's Wi-Fi a device obeys anybody: keys lie in the phone's protected storage. */
const keysName = 'device_keys'
type Keys = Record<string, string>

type ItemData = ServerItem['itemData']

/** The link to a camera has a password of its own, which stands among what the camera says. */
const getPassword = ({ params }: ItemData): string | undefined => params?.partnerDevice?.p2pPasswd
const getPasswordName = (deviceid: string) => `p2p ${deviceid}`
const withPassword = (itemData: ItemData, p2pPasswd?: string): ItemData => {
  const { params } = itemData
  return { ...itemData, params: { ...params, partnerDevice: { ...params.partnerDevice, p2pPasswd } } }
}

const withoutKey = (item: ServerItem): ServerItem => {
  const { devicekey: _, ...itemData } = item.itemData
  return { ...item, itemData: getPassword(itemData) ? withPassword(itemData) : itemData }
}
const findKeys = (items: readonly ServerItem[]): Keys => {
  const pairs = items.flatMap(({ itemData }) => {
    const { deviceid, devicekey } = itemData
    return deviceid
      ? [
          [deviceid, devicekey],
          [getPasswordName(deviceid), getPassword(itemData)],
        ]
      : []
  })
  return Object.fromEntries(pairs.filter(([, secret]) => secret))
}
function withKeys(item: ServerItem, keys: Keys): ServerItem {
  const { deviceid } = item.itemData ?? {}
  const [devicekey, password] = [keys[deviceid], keys[getPasswordName(deviceid)]]
  if (!devicekey && !password) return item
  const itemData = devicekey ? { ...item.itemData, devicekey } : item.itemData
  return { ...item, itemData: password ? withPassword(itemData, password) : itemData }
}

/** Most lists have the same keys as the one before, and a keychain is slow. */
const none = '{}'
let written = none

/** The home's list as the cloud gave it last, for the next start. */
export const storedList = {
  /** Without the keys a list still shows; only the home network has to wait for the cloud's. */
  async read(): Promise<ServerItem[] | null> {
    const [items, keys] = await Promise.all([
      DataStorageUtils.get<ServerItem[]>(StorageKeys.DEVICE_DATA_LIST),
      secrets.get<Keys>(keysName),
    ])
    written = JSON.stringify(keys ?? {})
    if (!Array.isArray(items)) return null
    return items.map((item) => withKeys(item, keys ?? {}))
  },
  async save(items: readonly ServerItem[]): Promise<void> {
    const keys = findKeys(items)
    const text = JSON.stringify(keys)
    const isKnown = text === written
    written = text
    const keeping = isKnown ? undefined : secrets.replace(keysName, () => keys)
    await DataStorageUtils.save(StorageKeys.DEVICE_DATA_LIST, items.map(withoutKey))
    await keeping?.catch(() => void (written = '')) // the next list tries again
  },
  async delete(): Promise<void> {
    written = none
    await Promise.all([DataStorageUtils.delete(StorageKeys.DEVICE_DATA_LIST), secrets.delete(keysName)])
  },
}
