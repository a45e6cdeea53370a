/*
 * Builds the consent pages of three apps with one factory, `createConsent`, which takes a function
 * that finds the request in the route and an `Asker` with the native replies. When the user allows
 * it, a code is fetched from the cloud and handed to the app; if that fails, the app is told so.
 * Changing the account instead keeps the request in `waitingConsent` and signs out without an
 * answer. `isLeft` here and `isWanted` from `ConsentPage` keep a late code from going out after a
 * refusal or a change of account.
 */
import { useRef } from 'react'
import { nameFailure } from '../../../../connectivity/http/failure'
import { type Partner, PLATFORM_TYPE, ThirdPartyHttp } from '../../../../connectivity/partners/ThirdPartyHttp'
import { reportLink } from '../../../../connectivity/partners/partnerLinks'
import { waitingConsent } from '../../../../connectivity/partners/waitingConsent'
import { EVENT_TYPE, EventTrackUtil, SUPPORT_PLATFORM } from '../../../../connectivity/statistics/EventTrackUtil'
import { ERROR_CODE_APP_MAP } from '../../../../core/errors/codes'
import { attempt } from '../../../../core/launch/attempt'
import { LogUtil } from '../../../../core/log/LogUtil'
import type { ScreenProps } from '../../../../core/module'
import { globalNavigate } from '../../../../core/navigation/navigation'
import { DataStore } from '../../../../core/session/DataStore'
import { I18n } from '../../../../core/texts/I18n'
import { AlexaAccountLinking, GoogleAppFlip, HuaWeiAppFlip, type LinkRequest } from '../../../../native/sharing'
import { toast } from '../../../../ui/toasts/ToastUtil'
import { Mic, Smartphone, Speaker } from '../../../../ui/icons'
import { useHeader } from '../../../../ui/page/Page'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { ConsentPage } from './ConsentPage'

/** An app that asks to use the user's account. It gets the answer through its own native module alone. */
interface Asker<Request extends LinkRequest> {
  /**
   * Put into the question as it stands, without translation.
   */
  name: string
  mark: typeof Mic
  /** The app's name in the cloud's requests. */
  platform: string
  /** The app's name in the statistics. */
  counted: string
  /**
   * Without it, as for Huawei, access that was given isn't reported to the list of links.
   */
  partner?: Partner
  /**
   * Adds the header action that signs out and goes to the sign-in.
   */
  canChangeAccount: boolean
  allow(request: Request, code: string): void
  refuse(request: Request): void
  /**
   * `error` is the number found on whatever was thrown, if there is one. Google and Alexa don't
   * use it: they get the same call as for a refusal.
   */
  fail(request: Request, error?: number): void
}

/** Creates the page on which the user answers one such app. */
function createConsent<Request extends LinkRequest>(getRequest: (params: any) => Request, asker: Asker<Request>) {
  const { name, mark, platform, counted, partner, canChangeAccount } = asker

  const trackEvent = (event: string) => void EventTrackUtil.submitEventTracking(event, { platform: counted })
  // Gives true for success, failure and withdrawal alike. `ConsentPage` takes that as leave to
  // close, so a failed request isn't tried again on the same page.
  async function giveAccess(request: Request, isWanted: () => boolean): Promise<boolean> {
    trackEvent(EVENT_TYPE.THIRDPARTYBIND_PARTNERCALL)
    try {
      const reply = await ThirdPartyHttp.getAuthCodeFromServer(platform, request)
      const code = reply.data?.code
      // The user may have left or begun to change the account while the cloud was answering. The
      // code is then dropped, because the refusal has been sent or the request has been kept for
      // later.
      if (!isWanted()) return true
      // Thrown so that a bad reply takes the same way as a failed request. A reply with error 0
      // but no code passes 0 on to `fail`.
      if (reply.error !== 0 || !code) throw reply
      asker.allow(request, code)
      // Comes after `allow`, so a reply that throws in the native module isn't counted as a
      // success.
      trackEvent(EVENT_TYPE.THIRDPARTYBIND_PARTNERCALL_SUCCESS)
      if (partner) reportLink(partner, true)
    } catch (error) {
      LogUtil.warn('consent ', platform, ' ', nameFailure(error))
      // A failure that arrives after the user has left needs neither a second answer nor a
      // message.
      if (!isWanted()) return true
      asker.fail(request, (error as { error?: number })?.error)
      toast('CONSENT_FAILED')
    }
    return true // the other app has its answer either way
  }

  return function Consent({ navigation, route }: ScreenProps) {
    const request = getRequest(route.params)
    // Set once the user starts to change the account. It reaches `ConsentPage` as `isAnswered`,
    // and `giveAccess` as part of `isWanted`.
    const isLeft = useRef(false)
    const changeAccount = async () => {
      // Must be set before the sign-out, which takes this page away: otherwise its removal would
      // refuse the request that is being kept.
      isLeft.current = true
      // Kept before the session ends, together with a way to refuse, since this page no longer
      // does that.
      waitingConsent.keep({ route: route.name, params: route.params, refuse: () => asker.refuse(request) })
      await LoadingUtil.loading()
      // Awaited, so that the sign-in is opened only after the sign-out has run.
      await attempt('change account', () => DataStore.logoutClear())
      LoadingUtil.hiddenLoading()
      globalNavigate('AuthNavigator')
    }
    useHeader(
      navigation,
      I18n.t('APP_NAME'),
      canChangeAccount ? I18n.t('CHANGE_ACCOUNT') : undefined,
      canChangeAccount ? changeAccount : undefined,
    )
    return (
      <ConsentPage
        navigation={navigation}
        mark={mark}
        heading={I18n.t('CONSENT_TITLE', { name })}
        rights={[I18n.t('CONSENT_SEE'), I18n.t('CONSENT_SWITCH')]}
        note={I18n.t('CONSENT_NOTE')}
        allow={(isWanted) => giveAccess(request, () => isWanted() && !isLeft.current)}
        refuse={() => asker.refuse(request)}
        isAnswered={() => isLeft.current}
      />
    )
  }
}

/** Asks whether Google's app may use the account. */
export const Google = createConsent((params) => params.googleAppFlipData as LinkRequest, {
  name: 'Google Home',
  mark: Mic,
  platform: 'google',
  partner: PLATFORM_TYPE.GOOGLE,
  counted: SUPPORT_PLATFORM.GOOGLE,
  canChangeAccount: true,
  allow: (_, code) => GoogleAppFlip.replyGoogleAppFlipAuth(code),
  refuse: () => GoogleAppFlip.refuseGoogleAppFlipAuth(),
  fail: () => GoogleAppFlip.refuseGoogleAppFlipAuth(),
})

/**
 * Huawei's replies each hand `REQUEST_CODE` back, so its request needs this field beyond those of
 * the others.
 */
type HuaWeiRequest = LinkRequest & { REQUEST_CODE: string | number }
/** Huawei's codes for why it gets no access, and for what has failed. */
const CancelReason = { USER_CANCER: 0, EXCEPTION_CANCER: -2 } as const
const errorCodeMap = { NO_INTERNET_CONNECTION: -2, CONNECTION_TIMEOUT: -3, OTHER_ERROR: -6 } as const
/** Huawei's codes for failures, by the app's own codes. */
const failures: Record<number, -2 | -3> = {
  [ERROR_CODE_APP_MAP.ERROR_CODE_APP_NOT_HAVE_NETWORK]: errorCodeMap.NO_INTERNET_CONNECTION,
  [ERROR_CODE_APP_MAP.ERROR_CODE_APP_TIMEOUT]: errorCodeMap.CONNECTION_TIMEOUT,
}
/** Asks whether Huawei's app may use the account. */
export const HuaWei = createConsent((params) => params.huaweiAppFlipData as HuaWeiRequest, {
  name: 'Huawei',
  mark: Smartphone,
  platform: 'hilink',
  counted: SUPPORT_PLATFORM.HILINK,
  canChangeAccount: true,
  allow: ({ REQUEST_CODE }, code) => HuaWeiAppFlip.replyHuaWeiAppFlipAuth(REQUEST_CODE, code),
  // A refusal sends reason 0 together with the general error -6.
  refuse: ({ REQUEST_CODE }) =>
    HuaWeiAppFlip.replyHuaWeiAppFlipAuthFail(
      REQUEST_CODE,
      CancelReason.USER_CANCER,
      errorCodeMap.OTHER_ERROR,
      'userCancel',
    ),
  // The reason is -2 for each failure; the error tells them apart. A missing network gives -2, a
  // timeout -3, and a code that `failures` doesn't list gives -6.
  fail: ({ REQUEST_CODE }, error = 0) =>
    HuaWeiAppFlip.replyHuaWeiAppFlipAuthFail(
      REQUEST_CODE,
      CancelReason.EXCEPTION_CANCER,
      failures[error] ?? errorCodeMap.OTHER_ERROR,
      'no code',
    ),
})

/** Asks whether the Alexa app may use the account. */
export const Alexa = createConsent((params) => params.alexaAccountLinkingData as LinkRequest, {
  name: 'Alexa',
  mark: Speaker,
  platform: 'alexa',
  partner: PLATFORM_TYPE.ALEXA,
  counted: SUPPORT_PLATFORM.ALEXA,
  canChangeAccount: false,
  allow: (_, code) => AlexaAccountLinking.replyAlexaAuth(code),
  refuse: () => AlexaAccountLinking.refuseAlexaAuth(),
  fail: () => AlexaAccountLinking.refuseAlexaAuth(),
})
