/*
 * Describes the cloud requests that report statistics; event tracking has two entries with the
 * same path and body, the second with `auth: 'sign'`.
 */
import { request } from '../request'

export interface TrackedEvents {
  events: { event: string; eventTime: number; eventData?: object }[]
}

export const statisticsRequests = {
  trackEvents: request<TrackedEvents>({ method: 'POST', path: 'EVENT_TRACKING' }),
  trackEventsSignedOut: request<TrackedEvents>({ method: 'POST', path: 'EVENT_TRACKING', auth: 'sign' }),
  /** Sends statistics of any other kind. */
  record: request<{ category: string; data: object }>({ method: 'POST', path: 'COMMON_STATISTICS' }),
}
