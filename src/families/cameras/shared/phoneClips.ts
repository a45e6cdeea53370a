import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { files } from '../../../native/files'
import { phone } from '../../../native/phone'

/** A clip of a camera's live picture that was recorded on this phone. */
export interface AppRecording {
  /** See `findPath`. */
  path: string
  beginTime: number
  /** The account that recorded it, as clips are kept after a sign-out. */
  owner?: string
}
/** Clips of a camera that this phone has kept, the oldest first. */
export const getRecordingsKey = (deviceid: string) => `${deviceid}_${StorageKeys.IOT_CAMERA_APP_RECORD_LIST}`

/** Adds the clip to the list. False if the phone can't save the list, as the clip couldn't be found then. */
export async function keepClip(deviceid: string, uri: string, beginTime: number): Promise<boolean> {
  const record: AppRecording = { path: shortenPath(uri), beginTime, owner: currentUserStore.apikey }
  const add = (list: AppRecording[] | null) => [...(list ?? []), record]
  try {
    await DataStorageUtils.change<AppRecording[]>(getRecordingsKey(deviceid), add)
    return true
  } catch (error) {
    LogUtil.warn('get iot record list err:', nameFailure(error))
    return false
  }
}

/** The app's folder. iPhones rename it with each update of the app. */
const getHome = (): string => files.documentPath.slice(0, files.documentPath.lastIndexOf('/'))
const toPath = (uri: string): string => uri.replace(/^file:\/\//, '').replace(/^\/private(?=\/var\/)/, '')

/** Stores a path relative to the app's folder. */
export function shortenPath(uri: string): string {
  const [path, home] = [toPath(uri), getHome()]
  return path.startsWith(`${home}/`) ? path.slice(home.length + 1) : path
}
/** Finds the clip's current path. Older entries hold the whole path with the folder's old name. */
export function findPath(stored: string): string {
  const [path, home] = [toPath(stored), getHome()]
  if (!path.startsWith('/')) return `${home}/${path}`
  const around = home.slice(0, home.lastIndexOf('/') + 1)
  const isMoved = phone.isIOS && around.length > 1 && path.startsWith(around)
  return isMoved ? `${home}/${path.slice(around.length).split('/').slice(1).join('/')}` : path
}
