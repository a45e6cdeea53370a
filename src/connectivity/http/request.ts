import { getThirdPartConfig, type HostSet } from '../../core/config/connectivity'
import { ERROR_CODE_V2_MAP } from '../../core/errors/codes'
import type { Result } from '../../core/result'
import { getCommonV2Params } from './CommonRequestParams'
import { getHttpContext } from './context'
import { Fetch, type FetchOptions, FetchSSL, isAndroidSupportSSL } from './Fetch'
import { type V2Path, V2ApiPaths } from './paths'
import { createBeforeLoginGetV2Header, createBeforeLoginPostV2Header, createV2Header } from './RequestHeaders'
import { getTimeout, withSecondTry } from './secondTry'

export type { Result } from '../../core/result'

export interface RequestOptions {
  method: 'GET' | 'POST' | 'PUT' | 'DELETE'
  path: V2Path
  /** "sign" for requests that are sent before the user has signed in. */
  auth?: 'bearer' | 'sign'
  /** Leaves out the common fields about phone and app. */
  bare?: boolean
  host?: Extract<keyof HostSet, 'v2' | 'checkRegion'>
  timeout?: number
  /** Sent even when the phone counts as offline. */
  force?: boolean
  /** The request renews tokens, so it isn't repeated with new ones. */
  isRenewal?: boolean
  /** Sent through the client with pinned keys, on phones that need it. */
  pinned?: boolean
}

/** One request of the version-2 API, typed by the fields it takes and by the `data` of its reply. */
export interface RequestDescription<Fields, Data> extends RequestOptions {
  /** Never set. Only carries the two types, for `FieldsOf` and `DataOf`. */
  types?: (fields: Fields) => Data
}
export type FieldsOf<R> = R extends RequestDescription<infer Fields, any> ? Fields : never
export type DataOf<R> = R extends RequestDescription<any, infer Data> ? Data : never

/** Describes a request, with the types of its fields and its answer's data. `send` sends it. */
export const request = <Fields = object, Data = unknown>(options: RequestOptions): RequestDescription<Fields, Data> =>
  options

/** Whose account and which app id a request uses. Default: the signed-in user's, and the app's own. */
interface Sender {
  /** Access token. */
  at?: string
  appid?: string
}

/** Headers with the user's token or, before the sign-in, a signature. That always covers the common fields. */
function createHeaders({ method, auth, bare }: RequestOptions, params: object, { at, appid }: Required<Sender>) {
  if (auth !== 'sign') return createV2Header(appid, `Bearer ${at}`)
  const signed = bare ? getCommonV2Params({ ...params }) : params
  return method === 'GET' ? createBeforeLoginGetV2Header(signed) : createBeforeLoginPostV2Header(signed)
}

/** Removes fields without a value, which JSON would leave out, too. */
const dropMissing = (fields: object): object =>
  Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined))

/** The address, headers and params of a request. */
async function prepare(
  description: RequestOptions,
  fields: object,
  { at = getHttpContext().at, appid = getThirdPartConfig().appid }: Sender = {},
): Promise<[url: string, options: FetchOptions]> {
  const { method, path, host = 'v2', bare } = description
  const params = bare ? dropMissing(fields) : getCommonV2Params(dropMissing(fields))
  const headers = await createHeaders(description, params, { at, appid })
  return [getHttpContext().config[host] + V2ApiPaths[path], { method, headers, params }]
}

/** Error codes by which the cloud refuses a token. */
const tokenErrors: readonly unknown[] = [
  ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_ACCESS_TOKEN_ERROR,
  ERROR_CODE_V2_MAP.ERROR_CODE_V2_MAP_ACCESS_TOKEN_OVER_DUE,
]

/** Sends a request. If the cloud refuses the user's token, renews it and sends the request once more. */
export async function send<Fields extends object, Data>(
  description: RequestDescription<Fields, Data>,
  fields: Fields,
  sender?: Sender,
): Promise<Result<Data>> {
  const { at = getHttpContext().at, appid } = sender ?? {}
  const reply = await sendWithToken(description, fields, { ...sender, at }) // another user may be signed in by a second try
  const isOwn = description.auth !== 'sign' && !description.isRenewal && !appid
  if (!isOwn || !tokenErrors.includes(reply?.error)) return reply
  const renewed = await getHttpContext().renew?.(at)
  return renewed ? sendWithToken(description, fields, { at: renewed }) : reply
}

/** Sends a request without renewing the token. One that only reads is sent again if no answer comes (`withSecondTry`). */
async function sendWithToken<Fields extends object, Data>(
  description: RequestDescription<Fields, Data>,
  fields: Fields,
  sender?: Sender,
): Promise<Result<Data>> {
  const { force, pinned } = description
  const transport = pinned && isAndroidSupportSSL() ? FetchSSL : Fetch
  return withSecondTry(description, async (onAnswer) => {
    const call = await prepare(description, fields, sender)
    return transport<Result<Data>>(...call, getTimeout(description), force, { onAnswer })
  })
}

/** Sends a request, and gives the answer with its headers, whatever its status. Also while the phone counts as offline. */
export async function sendWhole<Fields extends object, Data>(
  description: RequestDescription<Fields, Data>,
  fields: Fields,
): Promise<{ json: Result<Data>; headers: Headers }> {
  return withSecondTry(description, async (onAnswer) => {
    const call = await prepare(description, fields)
    const reply = await Fetch<Response>(...call, getTimeout(description), true, { withOutJson: true, onAnswer })
    return { json: await reply.json(), headers: reply.headers }
  })
}
