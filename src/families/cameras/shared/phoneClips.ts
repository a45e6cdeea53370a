import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { files } from '../../../native/files'
import { phone } from '../../../native/phone'

/** A clip of a camera's live picture that was recorded on this phone. */
export interface AppRecording {
  /** Relative to the app's folder. `findPath` returns the whole path. */
  path: string
  beginTime: number
  /** The account that recorded it, as clips are kept after a sign-out. */
  owner?: string
}
/** The storage key for the list of a camera's clips on this phone, the oldest first. */
export const getRecordingsKey = (deviceid: string) => `${deviceid}_${StorageKeys.IOT_CAMERA_APP_RECORD_LIST}`

/** Adds a clip to the camera's list. False if the phone can't save the list. */
export async function keepClip(deviceid: string, uri: string, beginTime: number): Promise<boolean> {
  const record: AppRecording = { path: shortenPath(uri), beginTime, owner: currentUserStore.apikey }
  const addRecord = (list: AppRecording[] | null) => [...(list ?? []), record]
  try {
    await DataStorageUtils.change<AppRecording[]>(getRecordingsKey(deviceid), addRecord)
    return true
  } catch (error) {
    LogUtil.warn('get iot record list err:', nameFailure(error))
    return false
  }
}

/** The app's folder. iPhones rename it with each update of the app. */
const getAppFolder = (): string => files.documentPath.slice(0, files.documentPath.lastIndexOf('/'))
/** Removes what iPhones put before a path. */
const toPath = (uri: string): string => uri.replace(/^file:\/\//, '').replace(/^\/private(?=\/var\/)/, '')

/** Stores a path relative to the app's folder. */
export function shortenPath(uri: string): string {
  const [path, home] = [toPath(uri), getAppFolder()]
  return path.startsWith(`${home}/`) ? path.slice(home.length + 1) : path
}
/** Finds the clip's current path. Older entries hold the whole path with the folder's old name. */
export function findPath(stored: string): string {
  const [path, home] = [toPath(stored), getAppFolder()]
  if (!path.startsWith('/')) return `${home}/${path}`
  const parent = home.slice(0, home.lastIndexOf('/') + 1)
  const isMoved = phone.isIOS && parent.length > 1 && path.startsWith(parent)
  return isMoved ? `${home}/${path.slice(parent.length).split('/').slice(1).join('/')}` : path
}
