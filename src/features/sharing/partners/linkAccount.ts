import { useEffect, useRef, useState } from 'react'
import { stopHue } from '../../../connectivity/hue/search'
import { nameFailure, readWhole } from '../../../connectivity/http/failure'
import { forgetCertificate } from '../../../connectivity/lan/certificates'
import type { Supplier } from '../../../connectivity/partners/accounts'
import { partnerLinks, reportLink } from '../../../connectivity/partners/partnerLinks'
import { type Partner, PLATFORM_TYPE, ThirdPartyHttp } from '../../../connectivity/partners/ThirdPartyHttp'
import { EVENT_TYPE, EventTrackUtil, SUPPORT_PLATFORM } from '../../../connectivity/statistics/EventTrackUtil'
import { ERROR_CODE_V2_MAP, HttpErrorCodes } from '../../../core/errors/HttpErrorCodes'
import { attempt } from '../../../core/launch/attempt'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../../core/storage/DataStorageUtils'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { I18n } from '../../../core/texts/I18n'
import { sendOnce } from '../../../things/changes/makeOnce'
import { ask } from '../../../things/model/askCloud'
import { reloadHome } from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import { forgetThingsElsewhere } from '../../../things/scenes/thingsElsewhere'
import { toast } from '../../../ui/toasts/ToastUtil'
import { openSignInPage, type SignInAnswer } from './signInPage'

const { HUE, MIDEA } = PLATFORM_TYPE
/** The partners whose links are counted, with their names in the statistics. */
const counted: Partial<Record<Partner, string>> = { [HUE]: SUPPORT_PLATFORM.HUE, [MIDEA]: SUPPORT_PLATFORM.MIDEA }
const countEvent = (event: string, platform?: string) =>
  void (platform && EventTrackUtil.submitEventTracking(event, { platform }))

const guestPage = 'PerfectUserInfoIntroduceScreen'
/** True for guests, who have no account that could be linked: it leads them to creating one. */
export function asksGuest(navigation: ScreenNavigation): boolean {
  const isGuest = currentUserStore.isAnonyMousLogin && hasRoute(guestPage)
  if (isGuest) navigation.navigate(guestPage)
  return isGuest
}

/** The address of the partner's sign-in page. */
async function getSignInPage(thirdparty: Partner): Promise<string | undefined> {
  try {
    const reply = await ThirdPartyHttp.getThirdpartyOauthUrl({ thirdparty })
    const { authUrl, oauthUrl } = readWhole(reply, (data) => data.authUrl ?? data.oauthUrl)
    return authUrl ?? oauthUrl
  } catch (error) {
    HttpErrorCodes.interceptorWithV2(error)
    return undefined
  }
}

/** Stores the id of the linked bridge, and forgets its old certificate, as a bridge that was reset has a new one. */
async function rememberBridge(id?: string): Promise<void> {
  if (id) await forgetCertificate(id.toLowerCase())
  await DataStorageUtils.save(StorageKeys.PHILIP_BRIDGE_ID, id)
}

/** Hands the partner's code to the cloud. True when the account is linked; undefined without an answer. */
async function linkWithCode(thirdparty: Partner, { code, state }: SignInAnswer): Promise<boolean | undefined> {
  if (!code) return false
  try {
    const reply = await ThirdPartyHttp.thirdpartyLink({ thirdparty, code, state })
    if (reply.error !== 0) {
      LogUtil.warn('linkAccount ', thirdparty, ' refused ', reply.error)
      return false
    }
    if (thirdparty === HUE) await attempt('bridge', () => rememberBridge(reply.data?.bridgeId))
  } catch (error) {
    LogUtil.warn('linkAccount ', thirdparty, ' ', nameFailure(error))
    HttpErrorCodes.interceptorWithV2(error)
    void attempt('partner links', () => partnerLinks.readAnew())
    return undefined
  }
  reportLink(thirdparty, true)
  if (thirdparty === MIDEA) countEvent(EVENT_TYPE.THIRDPARTYBIND_ORVANECALL_SUCCESS, counted[MIDEA])
  return true
}

/** Links an account: asks the partner's page, takes its code, and hands that to the cloud. */
export function useLinking(
  type: Partner,
  navigation: ScreenNavigation,
  onEnd: (isLinked: boolean) => unknown,
): { isBusy: boolean; link(): Promise<void> } {
  const [isBusy, setBusy] = useState(false)
  const isHere = useRef(true)
  useEffect(() => {
    isHere.current = true
    return () => void (isHere.current = false)
  }, [])
  const whileBusy = async <T>(work: Promise<T>): Promise<T> => {
    setBusy(true)
    return work.finally(() => setBusy(false))
  }
  const link = async () => {
    if (isBusy || asksGuest(navigation)) return
    const uri = await whileBusy(getSignInPage(type))
    if (!uri || !isHere.current) return
    countEvent(EVENT_TYPE.THIRDPARTYBIND_ORVANECALL, counted[type])
    openSignInPage(navigation, { uri, title: I18n.t('ACCOUNT_BIND_PAIR_TITLE') }, async (answer) => {
      const isLinked = await whileBusy(linkWithCode(type, answer))
      if (isHere.current && isLinked !== undefined) onEnd(isLinked)
    })
  }
  return { isBusy, link }
}

const notLinkedCode = ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_UNDEFINED_DATA
/** Ends the link with a partner, whose devices then leave the home. True if it has worked. */
export async function confirmUnbindPlatform(thirdparty: Partner): Promise<boolean> {
  const unlink = async () => {
    const reply = await ThirdPartyHttp.thirdpartyUnlink({ thirdparty })
    return reply.error === notLinkedCode ? { error: 0 } : reply // another phone has ended it
  }
  const reload = () => {
    reloadHome()
    return partnerLinks.readAnew()
  }
  const isUnlinked = () => partnerLinks.readAnew().then(() => !partnerLinks.get(thirdparty).isLinked)
  if (!(await ask(() => sendOnce(unlink, isUnlinked), { reload }))) return false
  reportLink(thirdparty, false)
  forgetThingsElsewhere() // scenes must not go on naming its devices
  if (thirdparty === HUE) stopHue()
  reloadHome()
  return true
}

const syncPage = 'ThirdPartySyncDevicesScreen'
export const canAddDevices = (): boolean => hasRoute(syncPage)
/**
 * Opens the page on which the user picks devices of their account at the partner, to add them to the home. Members of the home
 * are told that only its owner adds devices.
 */
export function addThirdDevice(navigation: ScreenNavigation, type: Supplier): void {
  if (homeStore.isCurrentHomeMember()) toast('HOME_ADD_DEVICE_TIP')
  else navigation.navigate(syncPage, { type })
}
