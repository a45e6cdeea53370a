import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { AndroidReactModule, type AudioMode } from '../../../native/general'
import { AudioSessionModule } from '../../../native/media'
import { phone } from '../../../native/phone'

interface Found {
  mode: AudioMode
  speakerOn: boolean
}
interface Holder {
  isLoud: boolean
  /** Of the phone while it is held, where that isn't what was found. */
  speakerOn?: boolean
}

/** Who plays sound from elsewhere, the last one in front. What the first has found comes back when all have gone. */
const holders: Holder[] = []
let found: Promise<Found | undefined> | undefined

const readSetting = (): Promise<Found | undefined> =>
  AndroidReactModule.getAudioManagerSetting().catch((error) => {
    LogUtil.warn('audioRoute ', 'unread ', nameFailure(error))
    return undefined
  })

function apply(): void {
  const holder = holders.at(-1)
  if (!phone.isAndroid) return AudioSessionModule.setOutputAudioPort(holder?.isLoud ?? false)
  const before = found
  if (!holder) found = undefined
  void before?.then((setting) => {
    if (!setting || holder !== holders.at(-1)) return // unread: there is nothing to hand back
    AndroidReactModule.setAudioManager(setting.mode, holder?.speakerOn ?? setting.speakerOn, holder?.isLoud ?? false)
  })
}

export interface AudioRoute {
  /** By the loudspeaker, or as in a call at the ear. */
  setLoud(isLoud: boolean): void
  release(): void
}
/** For pages that play or send sound: who comes later decides, and gives back what it found. */
export function holdAudioRoute(speakerOn?: boolean): AudioRoute {
  const holder: Holder = { isLoud: false, speakerOn }
  if (phone.isAndroid) found ??= readSetting()
  holders.push(holder)
  if (speakerOn !== undefined || holders.length > 1) apply()
  return {
    setLoud(isLoud) {
      holder.isLoud = isLoud
      if (holder === holders.at(-1)) apply()
    },
    release() {
      const place = holders.indexOf(holder)
      if (place < 0) return
      const wasLast = place === holders.length - 1
      holders.splice(place, 1)
      if (wasLast) apply()
    },
  }
}
