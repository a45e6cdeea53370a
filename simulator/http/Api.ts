import type { IncomingMessage } from 'node:http'
import { type V2Path, V2ApiPaths } from '../../src/connectivity/http/paths'
import type { Account, Params, Region } from '../world/types'
import type { World } from '../world/World'
import { getSignedQuery, isSigned } from './signature'

/** A request to the cloud, as its handler gets it. */
export interface Call {
  world: World
  region: Region
  /** The user; only for requests with a token. */
  account: Account
  /** The token itself. */
  at: string
  /** Fields of the body or of the query. */
  fields: Params
  request: IncomingMessage
}
/** What the cloud sends back; `error` is 0 if the request was carried out. */
export interface Answer {
  error: number
  msg?: string
  data?: unknown
  /** The HTTP status; 200 without it. */
  httpStatus?: number
  /** Further HTTP headers. */
  headers?: Record<string, string>
  /** A file that is sent in place of the other fields. */
  file?: { type: string; content: Buffer }
  [field: string]: unknown
}
type Handler = (call: Call) => Answer | Promise<Answer>
/** How a request proves who sends it: with a token, a signature, one of both, or not at all. */
type Auth = 'bearer' | 'sign' | 'either' | 'none'
interface Route {
  handler: Handler
  auth: Auth
}

/** Creates the answer to a request that was carried out. */
export const ok = (data?: unknown): Answer => ({ error: 0, msg: '', data })
/** Creates an answer with an error. */
export const refuse = (error: number, msg = '', data?: unknown): Answer => ({ error, msg, data })

/** The cloud's version-2 requests, by method and path key. */
export class Api {
  private readonly routes = new Map<string, Route>()
  /** Unknown requests that the log has already. */
  private readonly missed = new Set<string>()
  constructor(readonly world: World) {}

  /** Adds the handler of a request. */
  on(method: string, key: V2Path, handler: Handler, auth: Auth = 'bearer'): void {
    this.routes.set(`${method} ${V2ApiPaths[key]}`, { handler, auth })
  }
  /** Adds the handler of a request whose path has no key in `V2ApiPaths`. */
  onPath(method: string, path: string, handler: Handler, auth: Auth = 'none'): void {
    this.routes.set(`${method} ${path}`, { handler, auth })
  }

  /** Checks the token or the signature of a request, and hands it to its handler. */
  async answer(region: Region, url: URL, request: IncomingMessage, body: string): Promise<Answer> {
    const name = `${request.method} ${url.pathname}`
    const route = this.routes.get(name)
    if (!route) {
      if (!this.missed.has(name)) console.warn(`The simulated cloud has no ${name}`)
      this.missed.add(name)
      return refuse(403, 'no such path')
    }
    const authorization = request.headers.authorization ?? ''
    const isSign = authorization.startsWith('Sign ')
    const hasQuery = request.method === 'GET' || request.method === 'DELETE'
    const [, at = ''] = /^Bearer (.+)/.exec(authorization) ?? []
    const owner = this.world.tokens.find('at', at)
    const account = owner?.region === region ? owner : undefined
    const message = hasQuery ? getSignedQuery(url.searchParams) : body
    const isKnown = {
      none: true,
      bearer: Boolean(account),
      sign: isSign && isSigned(authorization, message),
      either: isSign ? isSigned(authorization, message) : Boolean(account),
    }[route.auth]
    if (!isKnown) return refuse(401, route.auth === 'sign' ? 'signature not accepted' : 'token not accepted')
    const isForm = request.headers['content-type']?.startsWith('multipart/')
    const sent = () => (isForm ? { form: body } : (JSON.parse(body || '{}') as Params))
    const fields: Params = hasQuery ? Object.fromEntries(url.searchParams) : sent()
    const answer = await route.handler({ world: this.world, region, account: account!, at, fields, request })
    if (request.method !== 'GET') this.world.tell('panel', {})
    return answer
  }
}
/** A file in `cloud`: adds its requests to the cloud. */
export type CloudFile = (api: Api) => void
