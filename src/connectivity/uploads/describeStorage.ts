import { secretNames, sessionKeys } from '../../core/config/session'
import { LogUtil } from '../../core/log/LogUtil'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { keyValue } from '../../core/storage/keyValue'
import { StorageKeys } from '../../core/storage/StorageKeys'

/** Keys whose values may be logged. All others may contain tokens, passwords or names. */
const loggableKeys: readonly string[] = [
  StorageKeys.LANGUAGE_SETTING,
  StorageKeys.LAST_SELECT_LANGUAGE,
  StorageKeys.COLOE_SCHEME_MODEL_LOCALKEY,
  StorageKeys.HIDDEN_VIBRATE,
  StorageKeys.USE_LOCAL_MODE,
  StorageKeys.LOG_SYSTEM_NOTE,
]

const fixedNames = [StorageKeys, sessionKeys, secretNames].flatMap((names): string[] => Object.values(names))
const longestFirst = fixedNames.sort((a, b) => b.length - a.length)

/** Shortens a storage key to its fixed beginning, as many end with an account or a device id. */
export function maskKey(key: string): string {
  const [, place, name] = /^(secure:|has_)?(.*)$/s.exec(key) as unknown as [string, string | undefined, string]
  const start = longestFirst.find((fixed) => name.startsWith(fixed)) ?? ''
  return `${place ?? ''}${start}${name === start ? '' : '…'}`
}

/** Logs the names and sizes of all stored values, for the support team. */
export async function describeStorage(): Promise<void> {
  LogUtil.log('storage begins')
  for (const key of await DataStorageUtils.getAllKey())
    try {
      const text = (await keyValue.getItem(key)) ?? ''
      LogUtil.log(maskKey(key), ' ', text.length, loggableKeys.includes(key) ? ` ${text}` : '')
    } catch (error) {
      LogUtil.log(maskKey(key), ' ', (error as Error)?.name)
    }
  LogUtil.log('storage ends')
}
