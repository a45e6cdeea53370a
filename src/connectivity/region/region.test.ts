/*
 * Runs the region code against a fake `fetch`: hosts chosen by country or user, city search, and
 * the lists of device types. The stores are shared by all tests, so the setup chooses China again
 * and the cleanup signs the user out and resets locale, hosts and storage. A test sets the
 * server's reply, starts the call, and then reads the stores or the last request.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { getHostConfig } from '../../core/config/connectivity'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { localeStore } from '../../core/session/LocaleStore'
import { keyValue } from '../../core/storage/keyValue'
import { setHttpContext } from '../http/context'
import { AppConfig } from './AppConfig'
import { HostConfigStore } from './HostConfigStore'
import { getCityListByKeyWord } from './regionHttp'

const server = vi.fn<typeof fetch>()
/**
 * Builds a new Response for each call, as a body can be read only once.
 */
const answer = (data: object) => server.mockImplementation(async () => new Response(JSON.stringify({ error: 0, data })))
const getQuery = () => new URL(String(server.mock.lastCall?.[0])).searchParams

beforeEach(async () => {
  vi.stubGlobal('fetch', server.mockReset())
  setHttpContext({ isNetConnected: false, at: 'token', uniqueId: '', config: getHostConfig('eu') })
  await localeStore.changeCountry('CN', '+86')
})
afterEach(async () => {
  vi.unstubAllGlobals()
  currentUserStore.at = ''
  await localeStore.clear()
  await HostConfigStore.updateHost('')
  await keyValue.removeMany(await keyValue.getAllKeys())
})

test('the region check sends the dialling code without “+”, and switches to the region’s hosts', async () => {
  answer({ region: 'as' })
  HostConfigStore.checkRegion(localeStore.locale)
  // `checkRegion` returns no promise to await, so the test polls until the hosts have changed.
  await vi.waitFor(() => expect(HostConfigStore.config).toEqual(getHostConfig('as')))
  expect(getQuery().get('countryCode')).toBe('86')
  expect(localeStore.locale.region).toBe('as')
})

test('an answer for another country is only stored, and one after the sign-in is ignored', async () => {
  answer({ region: 'as' })
  // The chosen country is +86, so the reply for +63 goes into the map but leaves the hosts alone.
  HostConfigStore.checkRegion({ countryCode: '+63' })
  await vi.waitFor(() => expect(localeStore.storageRegionMap).toEqual({ '+63': 'as' }))
  currentUserStore.at = 'at'
  HostConfigStore.checkRegion(localeStore.locale)
  await vi.waitFor(() => expect(server).toHaveBeenCalledTimes(2))
  // Lets the steps after the reply finish first; otherwise the checks below could pass before an
  // unwanted change happens.
  await new Promise((done) => setTimeout(done))
  expect(localeStore.storageRegionMap).toEqual({ '+63': 'as' })
  expect(HostConfigStore.config).toEqual(getHostConfig(''))
})

test('a late answer doesn’t change the hosts if the region has changed since', async () => {
  // Will hold the resolver of the pending request, so that the test decides when the answer
  // arrives.
  let reply = (_: Response) => {}
  server.mockReturnValue(new Promise((done) => (reply = done)))
  HostConfigStore.checkRegion(localeStore.locale)
  await vi.waitFor(() => expect(server).toHaveBeenCalled())
  // Raises the `moves` count while the request is pending. The late `as` is then stored as the
  // country's region, but the hosts stay those of `cn`.
  await HostConfigStore.updateHost('cn')
  reply(new Response(JSON.stringify({ error: 0, data: { region: 'as' } })))
  await vi.waitFor(() => expect(localeStore.locale.region).toBe('as'))
  await new Promise((done) => setTimeout(done))
  expect(HostConfigStore.config).toEqual(getHostConfig('cn'))
})

test("the hosts are those of the user, and after the sign-out those of the country's region", async () => {
  currentUserStore.at = 'at'
  currentUserStore.userRegion = 'us'
  await HostConfigStore.init(localeStore.locale)
  expect(HostConfigStore.config).toEqual(getHostConfig('us'))
  await localeStore.changeRegion('us')
  currentUserStore.at = ''
  await localeStore.logOutUpdateRegion()
  await HostConfigStore.init(localeStore.locale)
  expect(HostConfigStore.config).toEqual(getHostConfig('cn'))
})

test('the first start uses the phone’s country', async () => {
  await localeStore.clear()
  expect(localeStore.locale).toMatchObject({
    id: expect.stringMatching(/^[A-Z]{2}$/),
    countryCode: expect.stringMatching(/^\+\d+$/),
  })
})

test('a city is found by its position, or is empty', async () => {
  answer({ locations: [] })
  const city = await getCityListByKeyWord({ latitude: 22.5, longitude: 114.05, getCityStr: true })
  // Longitude comes first, and both numbers are rounded to two decimals, so 22.5 becomes 22.50.
  expect(getQuery().get('location')).toBe('114.05,22.50')
  expect(city).toEqual({ country: '', adm1: '', adm2: '', name: '', lat: '', lon: '' })
  // The failure is swallowed on the way, so a search without `getCityStr` gives an empty object
  // instead of rejecting.
  server.mockRejectedValue(new TypeError('down'))
  expect(await getCityListByKeyWord({ keyWord: 'Bonn' })).toEqual({})
})

test.each([
  ['http://localhost/region/eu/settings.json', 'Bearer token'],
  ['https://elsewhere.example/settings.json', ''],
])('the configuration at %s is fetched with the authorization "%s"', async (url, authorization) => {
  setHttpContext({ isNetConnected: true, at: 'token', uniqueId: '', config: getHostConfig('eu') })
  // Only 1 and the entry for version 1.0 are readable: null and '4' are neither numbers nor
  // records, and the 5 isn't a version string.
  const entries = [1, null, { value: 3, minAppVersion: 5 }, { value: 2, minAppVersion: '1.0' }, '4']
  // The first reply names the file's address, the second is the file itself, with its categories
  // at the top level.
  server
    .mockResolvedValueOnce(new Response(JSON.stringify({ error: 0, data: { url } })))
    .mockResolvedValueOnce(new Response(JSON.stringify({ smartCenter: { deviceTempAndHumiDataUiidList: entries } })))
  await AppConfig.checkUpdataConfig()
  expect(server.mock.lastCall?.[1]?.headers).toHaveProperty('Authorization', authorization)
  expect(AppConfig.getTypes('smartCenter', 'deviceTempAndHumiDataUiidList')).toEqual([1, 2])
  // The file doesn't have this list, so the 45 built-in types remain.
  expect(AppConfig.getTypes('smartCenter', 'randomSwitchExectorSupportedUiidList')).toHaveLength(45)
  expect(AppConfig.getTypes('multiChannelSplit', 'jackList')).toEqual([2, 3, 4])
})
