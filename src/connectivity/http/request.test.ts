/*
 * Checks requests from their description to what reaches `fetch`, which a mock replaces, so
 * nothing leaves the machine. Each test sets the HTTP context, calls `send` or one of its helpers,
 * and then reads the recorded calls for address, headers and body. The mock and the context are
 * shared by the tests and set anew before each one. The last group runs on fake timers, since it
 * measures when a lost request is repeated or given up.
 */
import { hmac } from '@noble/hashes/hmac.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { utf8ToBytes } from '@noble/hashes/utils.js'
import { base64 } from '@scure/base'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { getHostConfig, getThirdPartConfig } from '../../core/config/connectivity'
import { sha256Hex } from '../../core/util/crypto'
import { phone } from '../../native/phone'
import { getCommonV1Params, getCommonV2Params, getCommonV2ParamsWithIMEI } from './CommonRequestParams'
import { setHttpContext } from './context'
import { V2ApiPaths } from './paths'
import { createV2Header } from './RequestHeaders'
import { request, type RequestOptions, send } from './request'
import { createGet, createPost, createSign, decrypt } from './VossaAuthHelper'

const config = getHostConfig('eu')
const server = vi.fn<typeof fetch>()
/**
 * Computes the expected signature apart from the helpers under test: HMAC-SHA256 over the UTF-8
 * bytes, in base64.
 */
const sign = (message: string) =>
  base64.encode(hmac(sha256, utf8ToBytes(getThirdPartConfig().segmentSecret), utf8ToBytes(message)))

beforeEach(() => {
  // The mock builds a new `Response` for each call, because a body can be read only once.
  // `mockReset` also drops answers that an earlier test queued but didn't use.
  vi.stubGlobal(
    'fetch',
    server.mockReset().mockImplementation(async () => new Response('{"error":0}')),
  )
  // Without `renew`, a refused token would simply give back the refusal. The test about expired
  // tokens sets its own context for that.
  setHttpContext({ isNetConnected: true, at: 'token', uniqueId: 'id', config })
})
afterEach(() => {
  vi.unstubAllGlobals()
})

test('the headers are complete and in order; without an app id that header is missing', () => {
  // `toEqual` on the list of keys compares their order, too.
  expect(Object.keys(createV2Header('app', 'Bearer t'))).toEqual([
    'Accept',
    'Content-type',
    'Package-Name',
    'Cache-Control',
    'X-QX-Appid',
    'X-QX-Nonce',
    'Authorization',
  ])
  const bare = createV2Header('', '')
  expect(bare).not.toHaveProperty('X-QX-Appid')
  expect(bare).toMatchObject({ Authorization: '', 'X-QX-Nonce': expect.stringMatching(/^[0-9a-z]{8}$/) })
})

test('common parameters are added to the given record and replace its values', () => {
  const fields = { model: 'mine', name: 'lamp' }
  // `toBe` demands the same object: the function writes into its argument. That is why `prepare`
  // hands it the copy made by `dropMissing`, and the caller's fields stay unchanged.
  expect(getCommonV2Params(fields)).toBe(fields)
  expect(fields).toEqual({
    name: 'lamp',
    os: phone.os,
    model: `${phone.model}_${phone.hardwareId}`,
    romVersion: phone.systemVersion,
    appVersion: phone.appVersion,
  })
  expect(getCommonV2ParamsWithIMEI()).toHaveProperty('imei', 'id')
  expect(getCommonV1Params()).toMatchObject({ version: '6', imei: 'id', ts: expect.stringMatching(/^\d{10}$/) })
})

test('exactly the sent parameters are signed', async () => {
  await send(request({ method: 'POST', path: 'LOGIN', auth: 'sign' }), { email: 'ä@b.c', missing: undefined })
  const [, { body, headers }] = server.mock.lastCall as [string, { body: string; headers: Record<string, string> }]
  // Signs the body exactly as sent, with the common fields in it. The "ä" takes two bytes in
  // UTF-8, so a signature over anything but those bytes would differ.
  expect(headers['Authorization']).toBe(`Sign ${sign(body)}`)
  expect(JSON.parse(body)).toMatchObject({ email: 'ä@b.c', os: phone.os })

  // For GET the keys are sorted and the values percent-encoded; for POST the JSON keeps the order
  // of the fields, so b stays before a.
  expect(await createGet({ b: 'x y', a: 1 })).toBe(sign('a=1&b=x%20y'))
  expect(await createPost({ b: 1, a: 2 })).toBe(sign('{"b":1,"a":2}'))
  expect(createSign({ deviceId: 'D', deviceKey: 'K', sequence: 1 })).toBe(sha256Hex('K_D_1'))
  expect(decrypt('0,7,8')).toBe('ABC')
})

test('the user’s token is only in the header', async () => {
  await send(request({ method: 'DELETE', path: 'DEVICE', bare: true }), { deviceid: '1 2', gone: undefined })
  const [url, options] = server.mock.lastCall!
  // With `bare`, no common field gets into the address. The undefined field is left out, and the
  // space becomes %20.
  expect(url).toBe(`${config.v2}/v2/device?deviceid=1%202`)
  expect(options?.headers).toMatchObject({ Authorization: 'Bearer token', 'X-QX-Appid': getThirdPartConfig().appid })
})

test('a request with an expired token is sent once more with a new one', async () => {
  const renew = vi.fn(async (at: string) => (at === 'token' ? 'new' : undefined))
  setHttpContext({ isNetConnected: true, at: 'token', uniqueId: 'id', config, renew })
  const sent = () => server.mock.calls.map(([, options]) => new Headers(options?.headers).get('Authorization'))
  const refuse = async () => new Response('{"error":402}')
  server.mockImplementationOnce(refuse)
  const own = request({ method: 'GET', path: 'FAMILY' })
  expect(await send(own, {})).toEqual({ error: 0 })
  expect(sent()).toEqual(['Bearer token', 'Bearer new'])

  server.mockImplementation(refuse)
  // A token given by the caller is renewed as well. Here `renew` returns undefined, so the refusal
  // itself is the result and nothing is sent again.
  expect(await send(own, {}, { at: 'of another' })).toEqual({ error: 402 })
  for (const other of [{ auth: 'sign' }, { isRenewal: true }] as const)
    await send(request({ method: 'POST', path: 'LOGIN', ...other }), {})
  // Five calls: two for the renewed request, one for the other token, and one each for the signed
  // request and the renewal, neither of which may call `renew`.
  expect([server.mock.calls.length, renew.mock.calls]).toEqual([5, [['token'], ['of another']]])
})

test('the paths that device plug-ins use are distinct', () => {
  const { SHARE_DEVICE, DELETE_SHARE, UPDATE_DEVICE_INFO, GROUP_ADD, DEVICE_SETTINGS, DEVICE_TAGS } = V2ApiPaths
  expect(new Set([SHARE_DEVICE, UPDATE_DEVICE_INFO, GROUP_ADD, DEVICE_SETTINGS, DEVICE_TAGS]).size).toBe(5)
  // Both keys stand for the same path, so the list holds it twice. Another path beginning like it
  // would make this fail.
  const shares = Object.values(V2ApiPaths).filter((path) => path.startsWith(SHARE_DEVICE))
  expect(shares).toEqual([SHARE_DEVICE, DELETE_SHARE])
})

describe('with one lost request', () => {
  beforeEach(() => void vi.useFakeTimers())
  afterEach(() => void vi.useRealTimers())
  // A promise that never settles stands for a request whose answer is lost.
  const silence = () => new Promise<Response>(() => undefined)
  /** Sends a request whose first attempt is lost. Returns its error code, how long it took, and how often it was sent. */
  async function sendWithLoss(options: RequestOptions, answer: object, fields: object = { id: '1' }) {
    const begin = Date.now()
    server.mockReset().mockImplementationOnce(silence)
    server.mockImplementation(async () => new Response(JSON.stringify(answer)))
    // Attached before the clock moves, so that the time is taken at the moment of the outcome and
    // a rejection is already handled.
    const ending = send(request(options), fields).then(
      ({ error }) => [error, Date.now() - begin],
      ({ error }) => [error, Date.now() - begin],
    )
    // Longer than any expected outcome, so awaiting `ending` can't hang.
    await vi.advanceTimersByTimeAsync(30_000)
    return [...(await ending), server.mock.calls.length]
  }

  // The last column holds error code, milliseconds and number of calls. A reading request is
  // repeated after 4000 ms and answered at once: [0, 4000, 2]. A change fails after 5000 ms with
  // error code 4000, unrepeated, since a lost answer doesn't tell whether the change was made.
  test.each<[string, RequestOptions, object, unknown[]]>([
    ['a request that reads is sent again', { method: 'GET', path: 'FAMILY' }, { error: 0 }, [0, 4000, 2]],
    ['so is one that reads by POST', { method: 'POST', path: 'THING' }, { error: 0 }, [0, 4000, 2]],
    ['a sign-in is sent again', { method: 'POST', path: 'LOGIN', auth: 'sign' }, { error: 0 }, [0, 4000, 2]],
    ['a change of a name is sent once', { method: 'POST', path: 'UPDATE_DEVICE_INFO' }, {}, [4000, 5000, 1]],
    ['so is a PUT', { method: 'PUT', path: 'SMART_SCENE_V2' }, {}, [4000, 5000, 1]],
    ['so is a DELETE', { method: 'DELETE', path: 'ROOM' }, {}, [4000, 5000, 1]],
  ])('%s', async (_, options, answer, end) => {
    expect(await sendWithLoss(options, answer)).toEqual(end)
  })

  test('the second try still uses the first user’s token', async () => {
    server.mockReset().mockImplementationOnce(silence)
    server.mockImplementation(async () => new Response('{"error":0}'))
    const sent = send(request({ method: 'GET', path: 'USER_PROFILE' }), {})
    await vi.advanceTimersByTimeAsync(1000)
    // The user changes at 1000 ms, before the second try at 4000 ms. `send` reads the token once
    // at the start; if each try read it from the context, the second would go out with the next
    // user's token.
    setHttpContext({ isNetConnected: true, at: 'of the next', uniqueId: 'id', config })
    await vi.advanceTimersByTimeAsync(4000)
    await sent
    const tokens = server.mock.calls.map(([, options]) => new Headers(options?.headers).get('Authorization'))
    expect(tokens).toEqual(['Bearer token', 'Bearer token'])
  })

  test('a request isn’t repeated while its long answer is arriving', async () => {
    // The headers arrive at once, but the body never ends. Ten seconds go well past the 4000 ms at
    // which a silent request would be repeated.
    server.mockReset().mockImplementation(async () => new Response(new ReadableStream()))
    void send(request({ method: 'GET', path: 'FAMILY' }), {}).catch(() => undefined)
    await vi.advanceTimersByTimeAsync(10_000)
    expect(server).toHaveBeenCalledOnce()
  })
})
