import {
  alexaLinking,
  createLinkingState,
  getAlexaAddresses,
  uploadAlexaCode,
} from '../../../connectivity/partners/alexa'
import { nameFailure } from '../../../connectivity/http/failure'
import { partnerLinks } from '../../../connectivity/partners/partnerLinks'
import { EVENT_TYPE, EventTrackUtil, SUPPORT_PLATFORM } from '../../../connectivity/statistics/EventTrackUtil'
import { ERROR_CODE_APP_MAP, ERROR_CODE_V2_MAP } from '../../../core/errors/codes'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import type { LinkHandler } from '../../../core/slots'
import { I18n } from '../../../core/texts/I18n'
import { phone } from '../../../native/phone'
import { AlexaAccountLinking } from '../../../native/sharing'
import { ask } from '../../../things/model/askCloud'
import { toast } from '../../../ui/toasts/ToastUtil'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { openSignInPage } from './signInPage'

/** The result if the cloud hasn't answered. */
const noAnswer = { error: ERROR_CODE_APP_MAP.ERROR_CODE_APP_NET_WORK_FAIL }

/** Sends Alexa's code to the cloud, and shows the result. If it fails, an earlier link stays. */
const finish = (code: string): Promise<unknown> =>
  ask(async () => (await uploadAlexaCode(code)) || noAnswer, {
    success: 'BIND_SUCCESS',
    failure: ({ error }) => (error === noAnswer.error ? undefined : 'BIND_ERROR_WITH_RETRY'),
    reload: () => partnerLinks.readAnew(),
  })

/** Lets the user sign in on Amazon's page, and finishes the link. */
function signIn(navigation: ScreenNavigation, uri: string): void {
  openSignInPage(navigation, { uri, title: I18n.t('AMAZON_LOGIN') }, async ({ error, code }) => {
    if (error !== '0' || !code) return toast('AUTH_ERROR_WITH_RETRY')
    if ((await finish(code)) && navigation.isFocused()) navigation.goBack()
  })
}

/** Opens the Alexa app, or Amazon's page. */
async function openAlexa(navigation: ScreenNavigation): Promise<void> {
  const state = createLinkingState()
  const reply = await getAlexaAddresses(state)
  if (!navigation.isFocused()) return // the user has left the page
  if (!reply || reply.error !== 0) {
    const isSignedOut = reply && reply.error === ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR
    if (isSignedOut) DialogUtil.createWarnDialog({ title: I18n.t('LOGIN_OVERTIME_WITH_RETRY') })
    else toast('OPERATE_FAIL')
    return
  }
  const { THIRDPARTYBIND_ORVANECALL } = EVENT_TYPE
  void EventTrackUtil.submitEventTracking(THIRDPARTYBIND_ORVANECALL, { platform: SUPPORT_PLATFORM.ALEXA })
  const { appURL, lwaURL } = reply
  if (phone.isIOS) {
    const code = await AlexaAccountLinking.openAlexaApp(decodeURIComponent(appURL))
    if (code) await finish(code)
    else signIn(navigation, lwaURL)
  } else if (await AlexaAccountLinking.hasInstallAlexa(appURL)) {
    await alexaLinking.begin(state) // the phone may end this app meanwhile
    await AlexaAccountLinking.openAlexaApp(decodeURIComponent(appURL)).catch(async (error: unknown) => {
      await alexaLinking.forget()
      throw error
    })
  } else signIn(navigation, lwaURL)
}

/** Links Alexa: in its app, or on Amazon's page if the phone doesn't have the app. */
export async function linkAlexa(navigation: ScreenNavigation): Promise<void> {
  if (!netWorkStore.network.isNetConnected) return toast('CURRENT_NETWORK_NOT_USABLE')
  await openAlexa(navigation).catch((error: unknown) => {
    LogUtil.warn('linkAlexa ', nameFailure(error))
    toast('OPERATE_FAIL')
  })
}

/** Finishes the link when the Alexa app returns to this one. */
export const openAlexaReturn: LinkHandler['open'] = async ({ query: { code, state } }) => {
  if (!code) return LogUtil.info('linkAlexa ', 'back without a code')
  if (await alexaLinking.take(state)) await finish(code)
  else LogUtil.warn('linkAlexa ', 'a link that this app hasn’t started')
}
