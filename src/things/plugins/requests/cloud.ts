import { toJS } from 'mobx'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import { getCommonV1Params, getCommonV2Params } from '../../../connectivity/http/CommonRequestParams'
import { Fetch } from '../../../connectivity/http/Fetch'
import { isOwnAddress } from '../../../connectivity/http/ownHosts'
import { V1ApiPaths, type V2Path, V2ApiPaths } from '../../../connectivity/http/paths'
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

const partnerTimeout = 60_000

const getAuthorization = () => `Bearer ${currentUserStore.at}`

const withBody = ['POST', 'PUT']
const withQuery = ['GET', 'DELETE']

/** Where the account and the home are changed, which no device's page has to do with. */
const closedV2 = (
  [
    ...(['LOGOUT', 'DELETE_ACCOUNT', 'UPDATE_ACCOUNT', 'MODIFY_PASSWORD', 'RESET_PASSWORD', 'USER_PROFILE'] as const),
    ...(['GET_CLIENT_AT', 'REFRESH_USER_TOKEN', 'QRCODE_AUTHORIZATION', 'THIRDPARTY_GRANT_AUTH'] as const),
    ...([
      'FAMILY',
      'FAMILY_SWITCH',
      'FAMILY_LEAVE',
      'FAMILY_SHARE',
      'FAMILY_SHARE_CARD',
      'FAMILY_SHARE_ACCEPT',
    ] as const),
    ...([
      'FAMILY_MEMBER',
      'SMART_SCENE_V2',
      'SMART_SCENES_V2',
      'SMART_SCENE_V2_SORTS',
      'SMART_SCENE_V2_EXCUTE',
    ] as const),
    ...(['ROOM', 'ROOM_SORT', 'ROOM_THINGS'] as const),
  ] satisfies V2Path[]
).map((key) => V2ApiPaths[key])
const closed: readonly string[] = [
  ...closedV2,
  V1ApiPaths.REFRESH_ACCESS_TOKEN,
  V1ApiPaths.RESET_PASSWORD_SUFFIX,
  V1ApiPaths.PASS_WORD_SUFFIX,
  V1ApiPaths.MODIFY_NICKNAME_SUFFIX,
  V1ApiPaths.LOGOUT_ACCOUNT_SUFFIX,
  V1ApiPaths.HOME_KIT_TEMPCODE,
  V1ApiPaths.REFRESH_PARTNER_ACCESS_TOKEN,
  V1ApiPaths.ADD_SCENE_SUFFIX_NEW,
  V1ApiPaths.UPDATE_SCENE_SUFFIX_NEW,
  V1ApiPaths.DELETE_SCENE_SUFFIX_NEW,
]
/** Of what is closed, other pages may be read; this one makes new tokens whoever reads it. */
const makesTokens = V2ApiPaths.GET_CLIENT_AT.toLowerCase()
/** Their `id` is that of a device or a group. */
const takeThingId = (['UPDATE_DEVICE_STATUS', 'CHANGE_STATE', 'GROUP_DELETE', 'DEVICE_GROUP_UPDATE'] as const).map(
  (key) => V2ApiPaths[key],
)

/** The app asks in the user's name: only the cloud itself, and only for what the plug-in was opened for. */
function isOpen(address: string, method: string, data: object): boolean {
  if (!URL.canParse(address) || !isOwnAddress(address)) return false
  const { pathname, searchParams } = new URL(address)
  const path = decodeURIComponent(pathname).replace(/\/+/g, '/').replace(/\/$/, '').toLowerCase()
  const isReading = method === 'GET' && !path.endsWith(makesTokens)
  if (!isReading && closed.some((one) => path.endsWith(one.toLowerCase()))) return false
  const ids = [(data as Params)['id'], ...searchParams.getAll('id')]
  if (takeThingId.some((one) => path.endsWith(one)) && namesStranger({ deviceid: ids })) return false
  return !namesStranger([data, [...searchParams].map((pair) => Object.fromEntries([pair])), pathname.split('/')])
}
const closedAddress = refuse('INVALID_PARAMETERS', 'the plug-in may not ask for this')

async function handleHttpRequest(request: Params): Promise<Outcome> {
  const { path = '', data = {}, method = 'POST', deviceid = '', url } = request
  const address: string = url || DataStore.host.config.v2 + path
  if (!isOpen(address, method, data)) return closedAddress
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
    return isOpen(url, 'POST', data ?? {}) ? { data: withoutSecrets(await ask(url, data ?? {})) } : closedAddress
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
