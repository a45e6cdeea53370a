/*
 * Runs the content cache, the article check and the cloud notices against a stubbed `fetch`, while
 * storage and the user store are the app's own modules. Before a test the stub, the HTTP context
 * and the user are set, then the cache is started; afterwards these and the stored data are
 * cleared, as the managers are shared by the tests. Most tests queue an answer, call a manager and
 * then check both the result and the requests that reached the stub.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getHostConfig, oneDay } from '../../core/config/connectivity'
import { AppEventEmitter } from '../../core/events/AppEventEmitter'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { keyValue } from '../../core/storage/keyValue'
import { setHttpContext } from '../http/context'
import { BAIKE_TIME, getArticleTimeStorageKey, hasNewArticle } from './articles'
import { CMSManager, getBrandInfoUrl } from './CMSManager'
import { readContent, contentTypes } from './contentTypes'
import { directionalPushManager, getDirectionalMessage } from './directionalPush'

const server = vi.fn<typeof fetch>()
const createResponse = (data: object, etag = '') =>
  new Response(JSON.stringify({ err: 0, data }), { headers: { etag } })
/**
 * A 304 must have a null body, or the `Response` constructor throws.
 */
const createUnchangedResponse = () => new Response(null, { status: 304 })
const getTag = (call: number) => new Headers(server.mock.calls[call]?.[1]?.headers).get('If-None-Match')
let stop = () => {}
/** Starts with an empty memory, and with what is stored. */
function restart() {
  // Ends the old reaction before `init` adds another. `init` fires at once and empties the cache
  // in memory, but leaves storage alone, which is what a restart of the app does.
  stop()
  stop = CMSManager.init()
}

beforeEach(() => {
  vi.stubGlobal('fetch', server.mockReset())
  setHttpContext({ isNetConnected: true, at: '', uniqueId: '', config: getHostConfig('') })
  Object.assign(currentUserStore, { at: 'at', userRegion: 'EU', country: 'us', apikey: 'me' })
  restart()
})
afterEach(async () => {
  // Stops the reaction first, so that resetting the user below doesn't set it off.
  stop()
  vi.useRealTimers()
  vi.unstubAllGlobals()
  Object.assign(currentUserStore, { at: '', userRegion: '', country: '', apikey: '' })
  directionalPushManager.show([])
  await DataStorageUtils.clear()
  await keyValue.removeMany(await keyValue.getAllKeys())
})

test('the first call gives nothing; after a restart the stored content comes at once, and one request updates it', async () => {
  // Listens before the request is made, as `getData` returns without waiting for it and the event
  // is the sign that the content is stored.
  const news = new Promise((done) => AppEventEmitter.addListener(AppEventEmitter.EVENT.CMS_DATA_UPDATE, done))
  server.mockImplementation(async () => createResponse({ qa: [{}] }, 'tag'))
  expect(await CMSManager.getData({ type: 'FAQ' })).toBeNull()
  expect(await news).toEqual({ qa: [{}] })
  expect(String(server.mock.lastCall?.[0])).toMatch(/\/v2\/faq\?project=orvane&locale=en&country=US&region=eu$/)

  restart()
  server.mockReset().mockImplementation(async () => createUnchangedResponse())
  expect(await CMSManager.getData({ type: 'FAQ' })).toEqual({ qa: [{}] })
  // The stored content is returned before the background request has reached `fetch`, so the count
  // has to be waited for.
  await vi.waitFor(() => expect(server).toHaveBeenCalledTimes(1))
  expect(getTag(0)).toBe('tag')
  expect(await CMSManager.getDataFromServer({ type: 'FAQ' })).toEqual({ qa: [{}] })
})

test('content of one device is never given out for another', async () => {
  const ask = (modelName: string) =>
    CMSManager.getData({ type: 'OTA', fwVersion: '1.0', modelName }, { waitingForRequest: true })
  // Echoes the model name, which is the last parameter in the address, and gives both devices the
  // same ETag.
  server.mockImplementation(async (url) =>
    createResponse({ fwUpdate: { link: String(url).split('modelName=')[1] } }, 'same'),
  )
  expect(await ask('A')).toEqual({ fwUpdate: { link: 'A' } })
  expect(await ask('B')).toEqual({ fwUpdate: { link: 'B' } })
  // The storage key has no parameter values, so B has replaced A's content. The stored path
  // doesn't match, and no tag is sent although A's is still stored. This third call stores A
  // again, so the fourth can send the tag.
  await ask('A')
  expect([0, 1, 2].map(getTag)).toEqual([null, null, null])
  await ask('A')
  expect(getTag(3)).toBe('same')
  // A missing key fails before any request, and `getData` turns that into undefined.
  expect(await CMSManager.getData({ type: 'OTA', fwVersion: '1.0' })).toBeUndefined()
})

test('a change of the region clears the cached content', async () => {
  server.mockImplementation(async () => createResponse({ qa: [{}] }))
  await CMSManager.getData({ type: 'FAQ' }, { waitingForRequest: true })
  await currentUserStore.changeUserRegion('as')
  expect(CMSManager.cmsData).toEqual({ region: 'as', language: expect.any(String) })
})

test('invalid parts of the notes are left out; without a valid part there are no notes', () => {
  expect(readContent(contentTypes.NOTE, { hot: [null, { title: 'A' }], encyclopedia: {}, 'top-hot': [] })).toEqual({
    'top-hot': {},
    'top-encyclopedia': {},
    hot: [{ title: 'A' }],
    encyclopedia: [],
    homepageBanner: [],
    emailSubscription: {},
  })
  // `hot` must be a list, so nothing usable is left.
  expect(readContent(contentTypes.NOTE, { hot: {} })).toBeUndefined()
})

test('an article is new until the user has seen it, also if that was before the profile was loaded', async () => {
  Object.assign(currentUserStore, { country: '' })
  server.mockImplementation(async () =>
    createResponse({ hot: [{ title: 'undated' }], encyclopedia: [{ publicDate: 20 }] }),
  )
  await CMSManager.getDataFromServer({ type: 'NOTE' })
  expect(await hasNewArticle()).toBe(false) // it is older than the user’s first visit
  // The undated article counts as 0 and is never newer, so the encyclopedia decides: 20 is above
  // 10 here, but not above the 20 saved next.
  await DataStorageUtils.save(getArticleTimeStorageKey(BAIKE_TIME), 10)
  expect(await hasNewArticle()).toBe(true)
  await DataStorageUtils.save(getArticleTimeStorageKey(BAIKE_TIME), 20)
  expect(await hasNewArticle()).toBe(false)
  await currentUserStore.changeUserCountry('US')
  expect(await hasNewArticle()).toBe(false)
})

test('each brand is requested only once', async () => {
  server.mockImplementation(async () => createResponse({ brandInfo: { A: { link: 'a' } } }))
  expect(await getBrandInfoUrl(['A', 'B', 'A', ''])).toEqual({ A: { link: 'a' } })
  expect(String(server.mock.lastCall?.[0])).toContain(encodeURIComponent('["A","B"]'))
  expect(await getBrandInfoUrl([''])).toBeUndefined()
})

test('notices are loaded once a day, and only shown at known places', async () => {
  // Fakes only the date, so that timers used while waiting still run.
  vi.useFakeTimers({ toFake: ['Date'] })
  const notice = (location: string, text: string) => ({ location, content: text, url: '' })
  const pushList = [
    notice('deviceList', '1'),
    notice('deviceList', '2'),
    notice('operationPush', '3'),
    notice('operationPush', '4'),
    notice('init', '5'),
  ]
  server.mockImplementation(async () => new Response(JSON.stringify({ error: 0, data: { pushList } })))
  await getDirectionalMessage()
  expect(directionalPushManager).toMatchObject({
    deviceList: { content: '2' },
    sceneList: {},
    operationPush: [{ content: '3' }, { content: '4' }],
    init: expect.any(Function),
  })

  // Empties the shown notices, so that "2" can only come back from storage.
  directionalPushManager.show([])
  vi.setSystemTime(Date.now() + oneDay)
  await getDirectionalMessage()
  expect(directionalPushManager.deviceList.content).toBe('2')
  expect(server).toHaveBeenCalledTimes(1)
  // An age of exactly `oneDay` still counts as fresh; one millisecond more leads to the second
  // request.
  vi.setSystemTime(Date.now() + 1)
  await getDirectionalMessage()
  expect(server).toHaveBeenCalledTimes(2)
})
