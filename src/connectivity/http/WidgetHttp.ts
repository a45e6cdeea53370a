import { widgetAppIds } from '../../core/config/connectivity'
import { createNonce } from '../../core/util/identifiers'
import { getCommonV2Params } from './CommonRequestParams'
import { V2ApiPaths } from './paths'
import { Fetch, type FetchOptions, type RetryOptions } from './Fetch'
import { createV2DefaultHeader, createV2Header } from './RequestHeaders'
import { askTwice } from './secondTry'

/** Requests of home-screen widgets. These have their own app ids, and also send while the phone counts as offline. */
export const WidgetHttp = {
  /** Sends a request again if no answer has begun after 4 s. */
  askTwice,
  createNonce,
  createV2DefaultHeader,
  createV2Header,
  getCommonV2Params,
  /** The address for loading devices, made from the one for a device's state, which widgets have. */
  getThingsUrl: (statusUrl: string): string => statusUrl.replace(V2ApiPaths.UPDATE_DEVICE_STATUS, V2ApiPaths.THING),
  /** The widgets' app id. They have a second one, for `first`, which no widget uses. */
  getThirdPartConfig: (first = false) => ({ appid: first ? widgetAppIds.first : widgetAppIds.widget }),
  Fetch: <T = any>(
    url: string,
    options?: FetchOptions,
    timeout?: number,
    _force?: boolean,
    retry?: RetryOptions,
  ): Promise<T> => Fetch<T>(url, options, timeout, true, retry),
}
