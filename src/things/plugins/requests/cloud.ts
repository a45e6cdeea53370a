import { toJS } from 'mobx'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import { getCommonV1Params, getCommonV2Params } from '../../../connectivity/http/CommonRequestParams'
import { Fetch } from '../../../connectivity/http/Fetch'
import { isOwnAddress } from '../../../connectivity/http/ownHosts'
import { createV1Header, createV2Header } from '../../../connectivity/http/RequestHeaders'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { getThirdPartConfig } from '../../../core/config/connectivity'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStore } from '../../../core/session/DataStore'
import { forgetThing } from '../../model/forgetThing'
import { reloadHome } from '../../model/homepage'
import { ThingsStore } from '../../model/ThingsStore'
import type { Params } from '../../templates/template'
import type { Outcome, PluginRequests } from '../pluginRequests'

const partnerTimeout = 60_000

/** A plug-in may name any address, but only the cloud itself learns who the user is. */
const getAuthorization = (address: string): string => (isOwnAddress(address) ? `Bearer ${currentUserStore.at}` : '')

const withBody = ['POST', 'PUT']
const withQuery = ['GET', 'DELETE']

async function handleHttpRequest(request: Params): Promise<Outcome> {
  const { path = '', data = {}, method = 'POST', deviceid = '', url } = request
  const address: string = url || DataStore.host.config.v2 + path
  const takesParams = withBody.includes(method) || (withQuery.includes(method) && Object.keys(data).length > 0)
  const result = await Fetch(address, {
    method,
    headers: createV2Header(getThirdPartConfig().appid, getAuthorization(address)),
    ...(takesParams && { params: getCommonV2Params(data) }),
  })
  const isChange = result.error === 0 && deviceid && method !== 'GET'
  return { error: result.error, data: result, afterwards: () => isChange && follow(path, deviceid) }
}

/** What the call has changed of the device, the cloud knows best; only a deletion has to be told to others. */
function follow(path: string, deviceid: string): void {
  const thing = ThingsStore.findDeviceEntityById(deviceid)
  if (thing && path === `/v2/device?deviceid=${deviceid}`) forgetThing(thing)
  reloadHome()
}

const partnerRequests: Record<string, (url: string, data: object) => Promise<unknown>> = {
  doPostRequestToServer: (url, data) =>
    Fetch(
      url,
      {
        method: 'POST',
        headers: createV2Header(getThirdPartConfig().appid, getAuthorization(url)),
        params: getCommonV2Params(data),
      },
      partnerTimeout,
    ),
  doV1PostRequestToServer: (url, data) =>
    Fetch(url, {
      method: 'POST',
      headers: createV1Header({ Authorization: getAuthorization(url) }),
      params: getCommonV1Params(data),
    }),
}

export const cloudRequests: PluginRequests = {
  QXSDK_SEND_HTTP_REQUEST: handleHttpRequest,
  QXSDK_GET_CMS_INFO: async ({ cmsPayload }) => ({ data: toJS(await CMSManager.getData(cmsPayload)) ?? {} }),
  QXSDK_GET_CMS_DATA: () => ({ data: toJS(CMSManager.cmsData) }),
  QXSDK_GET_THIRD_PLAT_DATA: async ({ fnName, url, data }) => ({
    data: (await partnerRequests[fnName]?.(url, data ?? {})) ?? {},
  }),
  QXSDK_DO_ACTIVEWS() {
    WsManager.activeWs()
    return {}
  },
  QXSDK_SAVE_DYNAMICLOG({ data }) {
    LogUtil.info('plug-in ', data)
    return {}
  },
}
