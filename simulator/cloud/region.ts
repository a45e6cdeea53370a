import { V1ApiPaths } from '../../src/connectivity/http/paths'
import { countriesByRegion } from '../../src/core/config/session'
import { getTimeZones } from '@vvo/tzdb'
import { getCountryCallingCode, isSupportedCountry } from 'libphonenumber-js/min'
import { type CloudFile, ok } from '../http/Api'

/** Cities that a search for a place can find. */
const cities = [
  ['United States', 'New York', 'New York', 'New York', 40.71, -74.01],
  ['United Kingdom', 'England', 'London', 'London', 51.51, -0.13],
  ['Germany', 'Berlin', 'Berlin', 'Berlin', 52.52, 13.4],
  ['China', 'Guangdong', 'Shenzhen', 'Shenzhen', 22.54, 114.06],
  ['Philippines', 'Metro Manila', 'Manila', 'Manila', 14.6, 120.98],
].map(([country, adm1, adm2, name, lat, lon]) => ({ country, adm1, adm2, name, lat: String(lat), lon: String(lon) }))

/** Finds the cloud's region for a calling code such as 49. */
const getRegion = (callingCode: string): string =>
  Object.entries(countriesByRegion).find(([, countries]) =>
    countries.split(' ').some((id) => isSupportedCountry(id) && getCountryCallingCode(id) === callingCode),
  )?.[0] ?? 'eu'

/** Translates country codes into Chinese names. */
const inChinese = new Intl.DisplayNames('zh-Hans', { type: 'region' })
/** The names of a time zone's country and city. The app joins them, so the city's begins with the comma. */
function describeZone(zoneId: string, zone: { countryName: string; countryCode: string; mainCities: string[] }) {
  const countryZh = inChinese.of(zone.countryCode) ?? zone.countryName
  const displayEn = `, ${zone.mainCities[0]}`
  return { zoneId, countryEn: zone.countryName, displayEn, countryZh, displayZh: countryZh }
}

/** Answers requests about regions, servers and places. */
const region: CloudFile = (api) => {
  // Returns which region’s cloud serves a country.
  api.on('GET', 'CHECK_REGION', ({ fields }) => ok({ region: getRegion(fields['countryCode']) }), 'sign')
  // Returns the server for the app’s lasting connection (WebSocket).
  api.on('POST', 'DISPATCH_SUFFIX', ({ request }) => {
    const { hostname, port } = new URL(`http://${request.headers.host}`)
    return { error: 0, reason: 'ok', domain: hostname, port: Number(port || 80) }
  })
  // Returns the address of the app’s configuration file.
  api.on('GET', 'CLIENT_SETTING', ({ request }) =>
    ok({ url: `http://${request.headers.host}/content/json/client-settings.json` }),
  )
  // Finds cities by name, or the one nearest to a position.
  api.on('GET', 'SEARCH_CITYINFO', ({ fields }) => {
    const [longitude, latitude] = String(fields['location']).split(',').map(Number)
    const getDistance = (city: (typeof cities)[number]) =>
      Math.hypot(Number(city.lat) - (latitude ?? 0), Number(city.lon) - (longitude ?? 0))
    const isPlace = Number.isFinite(longitude) && Number.isFinite(latitude)
    const word = String(fields['location']).toLowerCase()
    const locations = isPlace
      ? [...cities].sort((a, b) => getDistance(a) - getDistance(b)).slice(0, 1)
      : cities.filter(({ name, country }) => `${name} ${country}`.toLowerCase().includes(word))
    return ok({ locations })
  })
  // Returns the notices that the app shows this user, such as tips and offers.
  api.on('GET', 'DIRECTIONAL_PUSH', ({ world, account }) => {
    const hasRooms = world.homes.some(({ id, rooms }) => id === account.currentFamilyId && rooms.length)
    return ok({
      pushList: [
        ...(hasRooms
          ? [{ location: 'deviceList', content: 'Tip: tap a room’s name to see its devices', url: '' }]
          : []),
        { location: 'sceneList', content: 'New: scenes can wait for the sun', url: '/content/page/scenes' },
        { location: 'operationPush', content: 'Lights out hour: three steps to a reward', url: 'activity:1' },
        { location: 'operationPush', content: 'What a kilowatt-hour really buys', url: '/content/page/energy' },
      ],
    })
  })
  // Accepts this phone’s address at the push service.
  api.on('POST', 'EXTRA_PUSH', () => ok())
  // Returns the cloud’s notice to all users.
  api.onPath('GET', V1ApiPaths.SERVER_NOTICE_SUFFIX, ({ world }) => ok(world.notice))
  api.onPath('GET', V1ApiPaths.GET_TIME_ZONE_LIST, () =>
    ok(
      getTimeZones().map(({ name, currentTimeOffsetInMinutes: offset, alternativeName, ...zone }) => ({
        id: name,
        ...describeZone(name, zone),
        zoneHour: Math.trunc(offset / 60),
        zoneMinu: Math.abs(offset % 60),
        en_name: `${zone.mainCities[0]}, ${alternativeName}`,
      })),
    ),
  )
}

export default region
