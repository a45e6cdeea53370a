/*
 * Carries out what a plug-in asks of the cloud, of partner services and of the content service,
 * and adds the user's token to requests itself. Addresses from a plug-in, for the cloud or for a
 * partner, first pass `readRequest`, which either refuses them or hands back the data that may be
 * sent. Cloud requests then go out through `Fetch`, and a deletion is wrapped in extra steps that
 * also deal with scenes and the devices behind the deleted one. After a successful change, the
 * outcome carries a function that brings the app's own home up to date.
 */
import { toJS } from 'mobx'
import { CMSManager } from '../../../connectivity/content/CMSManager'
import { getCommonV1Params, getCommonV2Params } from '../../../connectivity/http/CommonRequestParams'
import { Fetch } from '../../../connectivity/http/Fetch'
import { V2ApiPaths } from '../../../connectivity/http/paths'
import { createV1Header, createV2Header } from '../../../connectivity/http/RequestHeaders'
import { WsManager } from '../../../connectivity/socket/WsManager'
import { getThirdPartConfig } from '../../../core/config/connectivity'
import { LogUtil } from '../../../core/log/LogUtil'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { DataStore } from '../../../core/session/DataStore'
import { guardRequest } from '../../command/guardThing'
import { withBehind } from '../../model/findBehind'
import { deleteOnce, forgetThing, prepareDeletion } from '../../model/forgetThing'
import { reloadHome } from '../../model/homepage'
import type { Thing } from '../../model/Thing'
import { deleteWithScenes } from '../../scenes/hangingScenes'
import type { Params } from '../../templates/template'
import { type Outcome, type PluginRequests, refuse } from '../pluginRequests'
import { findDevice, findThing, namesOtherDevice, writesBonds } from '../reach'
import { carriesCommands, findOpenPath, isReading, takesThingId } from './openPaths'

const partnerTimeout = 60_000

/**
 * A function and not a constant, so that each request takes the token that is in the store at that
 * moment.
 */
const getAuthorization = () => `Bearer ${currentUserStore.at}`

const withBody = ['POST', 'PUT']
const withQuery = ['GET', 'DELETE']

/** A request to the cloud that was checked and may be sent. */
interface Asked {
  url: URL
  /**
   * What `findOpenPath` gave for the address. Later checks compare this with known paths, not the
   * raw address.
   */
  path: string
  /**
   * The data to send. It can differ from what the plug-in passed, as `guardRequest` returns the
   * data anew for each thing.
   */
  data: Params
}

/**
 * Checks a plug-in's request to the cloud, which the app sends in the user's name; undefined if it is refused. Allowed is what
 * the page of a device needs, only for this device, and without forbidden commands.
 */
function readRequest(address: string, method: string, data: Params): Asked | undefined {
  // `new URL` throws on text it can't parse, so a bare path without a host is refused here.
  if (!URL.canParse(address)) return undefined
  const url = new URL(address)
  const path = findOpenPath(url, method)
  if (!path) return undefined
  // Entries may be null or lack an id; those give undefined, which the checks below pass over.
  const listed = Array.isArray(data['thingList']) ? data['thingList'].map((one) => one?.id) : []
  const ids = [data['id'], ...listed, ...url.searchParams.getAll('id')]
  const reads = isReading(method, path)
  // A plain `id` is not a field that `namesOtherDevice` takes for a device id, so the ids are put
  // under `deviceid`. That makes it strict: with only `a` in reach, `id=b` is refused even if the
  // app knows no device `b`.
  if (takesThingId(path) && namesOtherDevice({ deviceid: ids }, reads)) return undefined
  // Each query pair becomes a record of its own. One record for the whole query would keep only
  // the last of a repeated key, and `deviceid=b&deviceid=a` would be checked for `a` alone.
  if (namesOtherDevice([data, [...url.searchParams].map((pair) => Object.fromEntries([pair]))], reads)) return undefined
  if (reads) return { url, path, data }
  if (writesBonds(data)) return undefined
  if (!carriesCommands(path)) return { url, path, data }
  const things = [...ids, data['deviceid']].flatMap((id) => findThing(id) ?? [])
  // The guards form a chain: the second thing's guard gets what the first one returned. Once one
  // returns undefined, the rest are skipped and the whole request is refused.
  const allowed = things.reduce<Params | undefined>((next, thing) => next && guardRequest(thing, next), data)
  return allowed && { url, path, data: allowed }
}
const closedAddress = refuse('INVALID_PARAMETERS', 'the plug-in may not ask for this')

async function handleHttpRequest(request: Params): Promise<Outcome> {
  // Upper case is needed, as the method is compared with names such as `DELETE` below. Without a
  // method it is a POST.
  const method = String(request['method'] ?? 'POST').toUpperCase()
  // A full `url` wins; if it is missing or empty, `path` is appended to the host of the v2
  // interface.
  const address: string = request['url'] || DataStore.host.config.v2 + (request['path'] ?? '')
  const asked = readRequest(address, method, request['data'] ?? {})
  if (!asked) return closedAddress
  const { url, path, data } = asked
  const isDeletion = method === 'DELETE' && path === V2ApiPaths.DEVICE
  // The query is looked at before the body. `leaving` stays undefined unless the plug-in may
  // change that device, and the steps for deletions are then skipped.
  const leaving = isDeletion ? findDevice(url.searchParams.get('deviceid') ?? data['deviceid']) : undefined
  if (leaving) await prepareDeletion(leaving)
  // POST and PUT carry parameters even when the data is empty; GET and DELETE only when there is
  // some. A GET with `{}` is thus sent without `params`.
  const takesParams = withBody.includes(method) || (withQuery.includes(method) && Object.keys(data).length > 0)
  // Nothing is sent yet: a deletion hands this function to `deleteOnce`, inside
  // `deleteWithScenes`, while other requests call it directly.
  const send = () =>
    Fetch(address, {
      method,
      headers: createV2Header(getThirdPartConfig().appid, getAuthorization()),
      ...(takesParams && { params: getCommonV2Params(data) }),
    })
  const result = await (leaving ? deleteWithScenes(withBehind(leaving), () => deleteOnce(leaving, send)) : send())
  const isChange = result.error === 0 && method !== 'GET' && (leaving || findThing(request['deviceid']))
  // The update of the home is returned as `afterwards`, not run here. It does nothing after a
  // failure, a GET, or a request whose `deviceid` is not a thing the plug-in may change.
  return { error: result.error, data: result, afterwards: () => isChange && applyChange(leaving) }
}

/** Loads the home again after a plug-in has changed something; a deleted device leaves the app at once. */
function applyChange(deleted: Thing | undefined): void {
  // Looks the device up again, as the store may hold another object for it by now; if it is no
  // longer found, the one from before the deletion is used.
  if (deleted) forgetThing(findDevice(deleted.deviceid) ?? deleted)
  reloadHome()
}

/** Functions for requests to partners, by the name that plug-ins use. */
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
  /** One kind of content of the content service; empty if it has yet to load. */
  QXSDK_GET_CMS_INFO: async ({ cmsPayload }) => ({ data: toJS(await CMSManager.getData(cmsPayload)) ?? {} }),
  /** All content that the app has loaded so far. */
  QXSDK_GET_CMS_DATA: () => ({ data: toJS(CMSManager.cmsData) }),
  async QXSDK_GET_THIRD_PLAT_DATA({ fnName, url, data }) {
    // Only the record's own names count, so an inherited one such as `toString` is not taken for a
    // request. An unknown name is answered with empty data, not with an error.
    const ask = Object.hasOwn(partnerRequests, fnName) ? partnerRequests[fnName] : undefined
    if (!ask) return { data: {} }
    const asked = readRequest(url, 'POST', data ?? {})
    // Sends `asked.data`, not `data`, as the check may have changed it.
    return asked ? { data: await ask(url, asked.data) } : closedAddress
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
