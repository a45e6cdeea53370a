import { getThirdPartConfig } from '../../core/config/connectivity'
import { createNonce } from '../../core/util/identifiers'
import { createGet, createPost } from './VossaAuthHelper'

type Headers = Record<string, string>

/** The headers that every request has, without the app's id and the token. The cloud expects this `Package-Name`. */
export const createV2DefaultHeader = (): Headers => ({
  Accept: 'application/json',
  'Content-type': 'application/json',
  'Package-Name': 'com.tessaly',
  'Cache-Control': 'no-store',
})

const createBaseHeader = (appid?: string): Headers => ({
  ...createV2DefaultHeader(),
  ...(appid && { 'X-QX-Appid': appid }),
  'X-QX-Nonce': createNonce(),
})

/** Headers for version 2 of the cloud's interface. `authorization` is a token or a signature. */
export const createV2Header = (appid: string | undefined, authorization: string): Headers => ({
  ...createBaseHeader(appid),
  Authorization: authorization,
})

/** Headers for version 1 of the cloud's interface and the content service, with `extra` ones of this request. */
export const createV1Header = (extra: Headers = {}): Headers => ({
  ...createBaseHeader(getThirdPartConfig().appid),
  ...extra,
})

const getAppid = () => getThirdPartConfig().appid

/** Headers for GET and POST requests before the sign-in. They sign the params, so exactly these must be sent. */
export const createBeforeLoginGetV2Header = async (params: object): Promise<Headers> =>
  createV2Header(getAppid(), `Sign ${await createGet(params)}`)
export const createBeforeLoginPostV2Header = async (body: object): Promise<Headers> =>
  createV2Header(getAppid(), `Sign ${await createPost(body)}`)
export const createBeforeLoginPostV1Header = async (body: object): Promise<Headers> =>
  createV1Header({ Authorization: `Sign ${await createPost(body)}` })
