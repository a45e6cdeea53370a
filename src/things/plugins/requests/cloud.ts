import { toJS } from 'mobx'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import { getCommonV1Params, getCommonV2Params } from '../../../connectivity/http/CommonRequestParams'
import { Fetch } from '../../../connectivity/http/Fetch'
import { createV1Header, createV2Header } from '../../../connectivity/http/RequestHeaders'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { getThirdPartConfig } from '../../../core/config/connectivity'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStore } from '../../../core/session/DataStore'
import { forgetThing, prepareDeletion } from '../../model/forgetThing'
import { reloadHome } from '../../model/homepage'
import type { Params } from '../../templates/template'
import { type Outcome, type PluginRequests, refuse } from '../pluginRequests'
import { findDevice, findThing, namesStranger, withoutSecrets } from '../reach'
import { findOpenPath, takesThingId } from './openPaths'

const partnerTimeout = 60_000

const getAuthorization = () => `Bearer ${currentUserStore.at}`

const withBody = ['POST', 'PUT']
const withQuery = ['GET', 'DELETE']

/** The app asks in the user's name: only for what the page of a device needs, and only about this device. */
function isOpen(address: string, data: Params): boolean {
  if (!URL.canParse(address)) return false
  const url = new URL(address)
  const path = findOpenPath(url)
  if (!path) return false
  const listed = Array.isArray(data['thingList']) ? data['thingList'].map((one) => one?.id) : []
  const ids = [data['id'], ...listed, ...url.searchParams.getAll('id')]
  if (takesThingId(path) && namesStranger({ deviceid: ids })) return false
  return !namesStranger([data, [...url.searchParams].map((pair) => Object.fromEntries([pair]))])
}
const closedAddress = refuse('INVALID_PARAMETERS', 'the plug-in may not ask for this')

async function handleHttpRequest(request: Params): Promise<Outcome> {
  const { path = '', data = {}, method = 'POST', deviceid = '', url } = request
  const address: string = url || DataStore.host.config.v2 + path
  if (!isOpen(address, data)) return closedAddress
  const isDeletion = method !== 'GET' && path === `/v2/device?deviceid=${deviceid}`
  const leaving = isDeletion && findDevice(deviceid)
  if (leaving) await prepareDeletion(leaving)
  const takesParams = withBody.includes(method) || (withQuery.includes(method) && Object.keys(data).length > 0)
  const result = await Fetch(address, {
    method,
    headers: createV2Header(getThirdPartConfig().appid, getAuthorization()),
    ...(takesParams && { params: getCommonV2Params(data) }),
  })
  const isChange = result.error === 0 && findThing(deviceid) && method !== 'GET'
  return {
    error: result.error,
    data: withoutSecrets(result),
    afterwards: () => isChange && follow(isDeletion, deviceid),
  }
}

/** What the call has changed of the device, the cloud knows best; only a deletion has to be told to others. */
function follow(isDeletion: boolean, deviceid: string): void {
  const thing = findDevice(deviceid)
  if (thing && isDeletion) forgetThing(thing)
  reloadHome()
}

const partnerRequests: Record<string, (url: string, data: object) => Promise<unknown>> = {
  doPostRequestToServer: (url, data) =>
    Fetch(
      url,
      {
        method: 'POST',
        headers: createV2Header(getThirdPartConfig().appid, getAuthorization()),
        params: getCommonV2Params(data),
      },
      partnerTimeout,
    ),
  doV1PostRequestToServer: (url, data) =>
    Fetch(url, {
      method: 'POST',
      headers: createV1Header({ Authorization: getAuthorization() }),
      params: getCommonV1Params(data),
    }),
}

export const cloudRequests: PluginRequests = {
  QXSDK_SEND_HTTP_REQUEST: handleHttpRequest,
  QXSDK_GET_CMS_INFO: async ({ cmsPayload }) => ({ data: toJS(await CMSManager.getData(cmsPayload)) ?? {} }),
  QXSDK_GET_CMS_DATA: () => ({ data: toJS(CMSManager.cmsData) }),
  async QXSDK_GET_THIRD_PLAT_DATA({ fnName, url, data }) {
    const ask = Object.hasOwn(partnerRequests, fnName) ? partnerRequests[fnName] : undefined
    if (!ask) return { data: {} }
    return isOpen(url, data ?? {}) ? { data: withoutSecrets(await ask(url, data ?? {})) } : closedAddress
  },
  QXSDK_DO_ACTIVEWS() {
    WsManager.activeWs()
    return {}
  },
  QXSDK_SAVE_DYNAMICLOG({ data }) {
    LogUtil.info('plug-in ', data)
    return {}
  },
}
