import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { files } from '../../../native/files'
import type { Recording } from './Recording'

const getFolder = () => `${files.documentPath}/camera-media`
/** The path for a clip that is shown once. The next one replaces it. */
export const getTemporaryClip = () => `${files.documentPath}/temp.mp4`

/** Loads a picture or clip into this file. False if there is none. */
type Fetch = (file: string) => Promise<boolean>

/** Downloaded pictures and clips of recordings. Each is loaded once and deleted at sign-out. */
class MediaCache {
  /** Downloads under way, by file name. */
  private readonly downloads = new Map<string, Promise<string | undefined>>()
  /** How often the cache was cleared. Downloads that began before the last time aren't stored. */
  private clears = 0

  private getName = (deviceid: string, { at }: Recording, type: 'jpg' | 'mp4') => `${deviceid}_${at}.${type}`
  /** Path of the picture on this phone. Absent if it can't be loaded. */
  getPicture = (deviceid: string, record: Recording, fetch: Fetch) =>
    this.open(this.getName(deviceid, record, 'jpg'), fetch)
  /** Path of the clip on this phone. Absent if it can't be loaded. */
  getClip = (deviceid: string, record: Recording, fetch: Fetch) =>
    this.open(this.getName(deviceid, record, 'mp4'), fetch)

  /** Returns the file's path. Downloads the file first if needed. */
  private open(name: string, fetch: Fetch): Promise<string | undefined> {
    const known = this.downloads.get(name)
    if (known) return known
    const work = this.load(name, fetch).catch((error) => {
      LogUtil.warn('mediaCache ', nameFailure(error))
      return undefined
    })
    this.downloads.set(name, work)
    void work.then(() => this.downloads.delete(name))
    return work
  }
  private async load(name: string, fetch: Fetch): Promise<string | undefined> {
    const { clears } = this
    const path = `${getFolder()}/${name}`
    if (await files.exists(path)) return path
    await files.makeFolder(getFolder())
    const partial = `${path}.part`
    try {
      if (!(await fetch(partial)) || clears !== this.clears) return undefined
      await files.move(partial, path)
      return path
    } finally {
      await files.remove(partial)
    }
  }
  /** Deletes the files of one recording. */
  async forget(deviceid: string, record: Recording, types: readonly ('jpg' | 'mp4')[] = ['jpg', 'mp4']): Promise<void> {
    for (const type of types) await files.remove(`${getFolder()}/${this.getName(deviceid, record, type)}`)
  }

  /** Deletes all files. Clips that were recorded on this phone aren't among them, as there is no other copy. */
  async clear(): Promise<void> {
    this.clears++
    await files.remove(getFolder())
    await files.remove(getTemporaryClip())
  }
}
export const mediaCache = new MediaCache()
