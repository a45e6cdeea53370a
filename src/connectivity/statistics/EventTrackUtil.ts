import { LogUtil } from '../../core/log/LogUtil'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { now } from '../../core/util/now'
import { nameFailure } from '../http/failure'
import { type Result, send } from '../http/request'
import { statisticsRequests } from '../http/requests/statistics'
import { UserHttp } from '../user/UserHttp'

export const EVENT_TYPE = {
  /** The user begins to link a partner, such as Alexa, from this app. The next event: that has worked. */
  THIRDPARTYBIND_ORVANECALL: 'thirdPartyBind-orvaneCall',
  THIRDPARTYBIND_ORVANECALL_SUCCESS: 'thirdPartyBind-orvaneCall-success',
  /** A partner's app has opened this one to be linked, and the user allows it. The next event: that has worked. */
  THIRDPARTYBIND_PARTNERCALL: 'thirdPartyBind-partnerCall',
  THIRDPARTYBIND_PARTNERCALL_SUCCESS: 'thirdPartyBind-partnerCall-success',
  MESSAGECENTER_CLICK: 'messageClicked',
} as const

/** Partners' names in these events. */
export const SUPPORT_PLATFORM = {
  MIDEA: 'Midea',
  HUE: 'Hue',
  SMARTTHINGS: 'SmartThings',
  ALEXA: 'Alexa',
  GOOGLE: 'GoogleHome',
  HILINK: 'HiLink',
} as const

/** Sends usage events to the cloud. */
export const EventTrackUtil = {
  /** Sends one event. Resolves with the cloud's answer, or false if that fails. */
  async submitEventTracking(
    event: string,
    { platform, eventData = platform ? { platform } : undefined }: { platform?: string; eventData?: object } = {},
  ): Promise<Result | false> {
    try {
      const record = { event, eventTime: now(), ...(eventData && { eventData }) }
      return await UserHttp.submitEventTrack({ events: [record] }, currentUserStore.at)
    } catch (error) {
      LogUtil.warn(`EventTrackUtil ${event}: ${nameFailure(error)}`)
      return false
    }
  },
  /** Sends one event with any data. */
  submitNormalEventTracking: (event: string, data: object = {}): Promise<Result | false> =>
    EventTrackUtil.submitEventTracking(event, { eventData: Object.keys(data).length ? { ...data } : undefined }),
}

/** Sends general statistics to the cloud. No page uses it. */
export const commonStatistics = (category: string, data: object): Promise<Result> =>
  send(statisticsRequests.record, { category, data })
