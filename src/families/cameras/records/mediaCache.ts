import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { files } from '../../../native/files'
import type { Recording } from './Recording'

const getFolder = () => `${files.documentPath}/camera-media`
/** For a clip that is shown once. */
export const getPassingClip = () => `${files.documentPath}/temp.mp4`

type Fetch = (file: string) => Promise<boolean>

/** Pictures and clips of all cameras' recordings: each comes to this phone once, whole, and goes when the user signs out. */
class MediaCache {
  private readonly coming = new Map<string, Promise<string | undefined>>()
  private era = 0

  private getName = (deviceid: string, { at }: Recording, type: 'jpg' | 'mp4') => `${deviceid}_${at}.${type}`
  /** Where the picture is on this phone; nothing when it can't be had. */
  picture = (deviceid: string, record: Recording, fetch: Fetch) =>
    this.open(this.getName(deviceid, record, 'jpg'), fetch)
  clip = (deviceid: string, record: Recording, fetch: Fetch) => this.open(this.getName(deviceid, record, 'mp4'), fetch)

  private open(name: string, fetch: Fetch): Promise<string | undefined> {
    const known = this.coming.get(name)
    if (known) return known
    const work = this.bring(name, fetch).catch((error) => {
      LogUtil.warn('mediaCache ', nameFailure(error))
      return undefined
    })
    this.coming.set(name, work)
    void work.then(() => this.coming.delete(name))
    return work
  }
  private async bring(name: string, fetch: Fetch): Promise<string | undefined> {
    const { era } = this
    const path = `${getFolder()}/${name}`
    if (await files.exists(path)) return path
    await files.makeFolder(getFolder())
    const aside = `${path}.part`
    try {
      if (!(await fetch(aside)) || era !== this.era) return undefined
      await files.move(aside, path)
      return path
    } finally {
      await files.remove(aside)
    }
  }
  async forget(deviceid: string, record: Recording, types: readonly ('jpg' | 'mp4')[] = ['jpg', 'mp4']): Promise<void> {
    for (const type of types) await files.remove(`${getFolder()}/${this.getName(deviceid, record, type)}`)
  }

  /** What the user has filmed here is nowhere else: those clips stay. */
  async clear(): Promise<void> {
    this.era++
    await files.remove(getFolder())
    await files.remove(getPassingClip())
  }
}
export const mediaCache = new MediaCache()
