import { alexaLinkingTime } from '../../core/config/partners'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { getHttpContext } from '../http/context'
import { V1ApiPaths } from '../http/paths'
import { PairHttpUtil } from '../pairing/PairHttpUtil'
import { EVENT_TYPE, EventTrackUtil, SUPPORT_PLATFORM } from '../statistics/EventTrackUtil'
import { reportLink } from './partnerLinks'
import { PLATFORM_TYPE } from './ThirdPartyHttp'

interface Addresses {
  error: number
  /** Opens the Alexa app; percent-encoded. */
  appURL: string
  /** Amazon's sign-in page. */
  lwaURL: string
}
const askAlexaApi = <T>(path: string, fields: object): Promise<T | false> =>
  PairHttpUtil.doV1PostRequestToServer<T>(getHttpContext().config.c2c + path, {
    apikey: currentUserStore.apikey,
    ...fields,
  })

/** A text that identifies one attempt to link. */
export const createLinkingState = (): string => `sq${Date.now()}`
/** The addresses at which the user allows the link. */
export const getAlexaAddresses = (state: string): Promise<Addresses | false> =>
  askAlexaApi<Addresses>(V1ApiPaths.ALEXA_GET_UNIVERSAL_URL, { state })

/** Finishes a link with the code that Alexa has returned. */
export async function uploadAlexaCode(code: string): Promise<{ error: number } | false> {
  const reply = await askAlexaApi<{ error: number }>(V1ApiPaths.ALEXA_UPLOAD_CODE, { code })
  if (reply && reply.error === 0) {
    const { THIRDPARTYBIND_ORVANECALL_SUCCESS } = EVENT_TYPE
    void EventTrackUtil.submitEventTracking(THIRDPARTYBIND_ORVANECALL_SUCCESS, { platform: SUPPORT_PLATFORM.ALEXA })
    reportLink(PLATFORM_TYPE.ALEXA, true)
  }
  return reply
}

const key = 'ALEXA_LINKING'
interface Linking {
  apikey: string
  state: string
  since: number
}
/** The links whose return to the app was accepted, by their `state`. */
const finishedStates = new Set<string>()

/**
 * Remembers the link that the user has begun in this app and finishes in the Alexa app. Only this one is accepted: any web
 * page could open the app with its own code, and so give a stranger's Alexa control of the home.
 */
export const alexaLinking = {
  begin: (state: string): Promise<void> =>
    DataStorageUtils.save(key, { apikey: currentUserStore.apikey, state, since: Date.now() } satisfies Linking),
  forget: (): Promise<void> => DataStorageUtils.delete(key),
  /** Whether a return to the app belongs to the begun link. True only once. */
  async take(state?: string): Promise<boolean> {
    const pending = await DataStorageUtils.get<Linking>(key)
    if (!pending || finishedStates.has(pending.state) || pending.apikey !== currentUserStore.apikey) return false
    const age = Date.now() - pending.since
    if (age < 0 || age > alexaLinkingTime || (state && state !== pending.state)) return false
    finishedStates.add(pending.state)
    await alexaLinking.forget()
    return true
  },
}
