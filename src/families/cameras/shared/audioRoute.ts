import { nameFailure } from '../../../core/errors/nameFailure'
import { LogUtil } from '../../../core/log/LogUtil'
import { AndroidReactModule, type AudioMode } from '../../../native/general'
import { AudioSessionModule } from '../../../native/media'
import { phone } from '../../../native/phone'

/** The phone's own audio settings. */
interface PhoneAudio {
  mode: AudioMode
  speakerOn: boolean
}
/** The audio settings of one page. */
interface Holder {
  isLoud: boolean
  /** In place of the phone's own setting while the page is open. */
  speakerOn?: boolean
}

/** The pages that play or send sound, the newest last. */
const holders: Holder[] = []
/** The phone's settings before the first of these pages was opened. Only read on Android. */
let original: Promise<PhoneAudio | undefined> | undefined

const readPhoneAudio = (): Promise<PhoneAudio | undefined> =>
  AndroidReactModule.getAudioManagerSetting().catch((error) => {
    LogUtil.warn('audioRoute ', 'unread ', nameFailure(error))
    original = undefined // the next `apply` reads them again
    return undefined
  })

/** Sets the phone's audio for the newest page, or restores the phone's own settings if there is none. */
function apply(): void {
  const holder = holders.at(-1)
  if (!phone.isAndroid) return AudioSessionModule.setOutputAudioPort(holder?.isLoud ?? false)
  original ??= readPhoneAudio()
  void original.then((setting) => {
    if (holder !== holders.at(-1)) return // a newer page decides
    if (!holder) original = undefined
    if (!setting) return
    AndroidReactModule.setAudioManager(setting.mode, holder?.speakerOn ?? setting.speakerOn, holder?.isLoud ?? false)
  })
}

/** A page's hold on the phone's audio. */
export interface AudioRoute {
  /** Uses the loudspeaker, or the earpiece as in a call. */
  setLoud(isLoud: boolean): void
  /** Ends the page's hold on the phone's audio. */
  release(): void
}
/** Sets the phone's audio for a page that plays or sends sound. The newest page decides. */
export function holdAudioRoute(speakerOn?: boolean): AudioRoute {
  const holder: Holder = { isLoud: false, speakerOn }
  if (phone.isAndroid) original ??= readPhoneAudio()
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
