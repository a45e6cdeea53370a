import { reaction } from 'mobx'
import { waitingConsent } from '../../../connectivity/partners/waitingConsent'
import type { ScreenNavigation } from '../../../core/module'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { hasRoute } from '../../../core/registry'
import { globalPush } from '../../../core/navigation/navigation'
import { LogUtil } from '../../../core/log/LogUtil'
import { onNativeEvent } from '../../../native/events'
import { phone } from '../../../native/phone'
import { AlexaAccountLinking, GoogleAppFlip, HuaWeiAppFlip } from '../../../native/sharing'
import { openWithoutDialogs } from '../../../ui/overlays/openWithoutDialogs'

/** Apps of partners that ask to link their account, and the pages that answer them. */
const partners = [
  {
    route: 'GoogleAppFlipAuthScreen',
    param: 'googleAppFlipData',
    event: 'onGoogleAppFlip',
    read: () => GoogleAppFlip.getGoogleAppFlipJson(),
    forget: () => GoogleAppFlip.clearGoogleAppFlipData(),
  },
  {
    route: 'AlexaAccountLinkingAuthScreen',
    param: 'alexaAccountLinkingData',
    event: 'onAlexaAccountLinking',
    read: () => AlexaAccountLinking.getAlexaAccountLinkingJson(),
    forget: () => AlexaAccountLinking.clearAlexaAccountLinkingData(),
  },
  {
    route: 'HuaWeiFlipAuthScreen',
    param: 'huaweiAppFlipData',
    event: 'onHuaWeiAppFlip',
    read: async () => (phone.isAndroid ? HuaWeiAppFlip.getHuaWeiAppFlip() : undefined),
    forget: () => HuaWeiAppFlip.clearHuaWeiAppFlipData(),
  },
] as const

/** Opens partners' requests to link an account: waiting ones when the app comes to the front, new ones at once. */
export function followPartnerRequests(navigation: ScreenNavigation): () => void {
  const waiting = waitingConsent.take()
  if (waiting) navigation.navigate(waiting.route, waiting.params)
  const stops = partners
    .filter(({ route }) => hasRoute(route))
    .map(({ route, param, event, read, forget }) => {
      /** What the event has brought while the same request was being read. */
      let received: string | undefined
      // each request has its own page: an earlier partner still waits for an answer
      const open = (request: object) => {
        forget()
        void openWithoutDialogs(() => globalPush<string>(route, { [param]: request }))
      }
      const openWaiting = async () => {
        received = undefined
        const request = await read()
        if (request && JSON.stringify(request) !== received) open(request)
      }
      const stopLooking = reaction(
        () => AppStateStore.appState !== 'background',
        (isInFront) => {
          if (isInFront)
            openWaiting().catch((error: Error) => LogUtil.warn('partnerRequests ', route, ' ', error?.message))
        },
        { fireImmediately: true },
      )
      const stopListening = onNativeEvent(event, (request: object) => {
        received = JSON.stringify(request)
        open(request)
      })
      return () => {
        stopLooking()
        stopListening()
      }
    })
  return () => stops.forEach((stop) => stop())
}
