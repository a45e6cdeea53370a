/*
 * Opens the page of a voice assistant in two steps: everything the page needs is loaded first, and
 * the result is a function that navigates. That way the loading indicator covers all requests, and
 * a failed one leaves the user on the current page with an error. One platform leads to a web
 * page, the others to a screen of the app.
 */
import {
  getPlatformEvent,
  getPlatformHelp,
  getPlatformLink,
  type Platform,
  ThirdPartCorpusHttp,
} from '../../../connectivity/partners/voiceAssistants'
import { nameFailure } from '../../../connectivity/http/failure'
import { GA_eventTrackClick } from '../../../connectivity/statistics/GAEventUtil'
import { HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { LogUtil } from '../../../core/log/LogUtil'
import { globalPush } from '../../../core/navigation/navigation'
import { hasRoute } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { Thing } from '../../../things/model/Thing'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'

const detail = 'ThirdpartyPlatformCorpusDetailScreen'

/** Whether a voice assistant opens as a web page, because the app has no phrases for it. */
const isExternal = ({ platform }: Platform): boolean => platform === 'alice'
/**
 * The web page doesn't need the detail screen, so "alice" can be opened even if that route isn't
 * registered.
 */
export const canOpen = (platform: Platform): boolean => isExternal(platform) || hasRoute(detail)

/** Loads the content of a voice assistant's page. Returns a function that opens the page. */
async function getOpening(thing: Thing, platformObj: Platform): Promise<() => void> {
  const { title, link } = await getPlatformHelp(platformObj)
  if (isExternal(platformObj)) {
    // This comes before the check of title and link: an anonymous user is led to the account
    // screen even if the help page was found. Without that route the user goes on to the web page.
    if (currentUserStore.isAnonyMousLogin && hasRoute('PerfectUserInfoIntroduceScreen'))
      return () => globalPush('PerfectUserInfoIntroduceScreen')
    return title && link
      ? () => globalPush('SystemBrowserScreen', { title, webUrl: { uri: link } })
      : () => toast('LOAD_FAILED')
  }
  // The language from the link decides which phrases are loaded, so these two requests can't run
  // side by side.
  const { isBind, language } = await getPlatformLink(platformObj)
  const languageDetail = await ThirdPartCorpusHttp.getLanguageDetail(thing.uiid, platformObj.platform, language)
  return () => globalPush(detail, { thing, platformObj, isBind, languageDetail, title, link })
}

/** Opens a voice assistant's page, once its content is loaded. */
export async function openPlatform(thing: Thing, platform: Platform): Promise<void> {
  GA_eventTrackClick(`DeviceSettingVoice${getPlatformEvent(platform)}`)
  const opening = getOpening(thing, platform)
  // With a falsy result from `during` nothing is opened.
  if (!(await LoadingUtil.during(opening))) return
  // A failure is logged and passed to the common error handling. It turns into undefined, so the
  // call below does nothing.
  const open = await opening.catch((error: unknown) => {
    LogUtil.warn('openPlatform ', platform.platform, ' ', nameFailure(error))
    HttpErrorCodes.interceptorWithV2(error as never)
    return undefined
  })
  open?.()
}
