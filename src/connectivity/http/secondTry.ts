import { readRetryAfter, writeTimeout } from '../../core/config/connectivity'
import { backgroundTimer } from '../../native/timers'
import type { V2Path } from './paths'
import type { RequestOptions } from './request'

/** Requests that only read, although they use POST. */
const readingPaths: readonly V2Path[] = [
  'THING',
  'HOME_PAGE',
  'FAMILY_RESOURCE_CHECK',
  'USER_MANUAL',
  'DEVICE_OTA_QUERY',
  'DEVICE_CONSUMPTION_QUERY',
  'CAMERA_SIGNALLING',
  'UPLOAD_SLOT',
  'SMART_SCENE_LIST_V2',
  'SMART_SCENE_V2_MY_SCNE',
  'SMART_SCENE_V2_GET_HISTORY',
  'SMART_SCENE_V2_GET_HISTORY_NEW',
  'SMART_SCENE_V2_DEVICE_FEATURE_HISTORY',
  'SMART_SCENES_V2_INTERNAL_GENERIC_QUERY_SCENES',
  'USER_VERIFY',
]
/** Sign-ins may be sent twice, as each one gets its own tokens. */
const signInPaths: readonly V2Path[] = ['LOGIN', 'ANONYMOUS_LOGIN']

/** Whether a request may reach the cloud twice without harm. */
const mayBeSentTwice = ({ method, path }: RequestOptions): boolean =>
  method === 'GET' || readingPaths.includes(path) || signInPaths.includes(path)

/** How long to wait for an answer. Shorter for writes, as the app then checks whether they have arrived. */
export const getTimeout = (description: RequestOptions): number | undefined =>
  description.timeout ?? (mayBeSentTwice(description) ? undefined : writeTimeout)

/** Whether there is no answer after 4 s. */
const isLate = (answer: Promise<unknown>): Promise<boolean> =>
  new Promise((resolve) => {
    const timer = backgroundTimer.setTimeout(() => resolve(true), readRetryAfter)
    const inTime = () => {
      backgroundTimer.clearTimeout(timer)
      resolve(false)
    }
    answer.then(inTime, inTime)
  })

/** The first of two answers. If both fail, the failure of the first request. */
const findFirst = <T>(first: Promise<T>, second: Promise<T>): Promise<T> =>
  new Promise((done, fail) => {
    first.then(done, (failure: unknown) => second.then(done, () => fail(failure)))
    second.then(done, () => undefined)
  })

/** Sends a request, and calls `onAnswer` as soon as the answer begins. */
type Ask<R> = (onAnswer?: () => void) => Promise<R>

/** Sends a request again if no answer has begun after 4 s. Only for what may happen twice, such as reading. */
export async function askTwice<R>(ask: Ask<R>): Promise<R> {
  let onBeginning!: () => void
  const beginning = new Promise<void>((resolve) => (onBeginning = resolve))
  const first = ask(onBeginning)
  return (await isLate(Promise.race([first, beginning]))) ? findFirst(first, ask()) : first
}

/** Sends a request to the cloud: twice if need be when it only reads, else once. */
export const withSecondTry = <R>(description: RequestOptions, ask: Ask<R>): Promise<R> =>
  mayBeSentTwice(description) ? askTwice(ask) : ask()
