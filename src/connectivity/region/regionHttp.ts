import type { TimeZoneRecord } from '../../core/texts/getCountryWithTimeZone'
import { getThirdPartConfig } from '../../core/config/connectivity'
import { LanguageManager } from '../../core/texts/LanguageManager'
import { getCommonV1Params, joinUrlParams } from '../http/CommonRequestParams'
import { getHttpContext } from '../http/context'
import { orNothing } from '../http/failure'
import { Fetch } from '../http/Fetch'
import { isOwnAddress } from '../http/ownHosts'
import { V1ApiPaths } from '../http/paths'
import { createV1Header, createV2Header } from '../http/RequestHeaders'
import { type Result, send } from '../http/request'
import { type City, regionRequests } from '../http/requests/region'

/** The cloud region of a country, by its dialling code. */
export const checkRegion = (countryCode: string): Promise<Result<{ region: string }> | undefined> =>
  orNothing('checkRegion', send(regionRequests.checkRegion, { countryCode: countryCode.replace('+', '') }))

export interface CityQuery {
  keyWord?: string
  latitude?: number
  longitude?: number
}
const emptyCity: City = { country: '', adm1: '', adm2: '', name: '', lat: '', lon: '' }

function searchCity({ keyWord, latitude = 0, longitude = 0 }: CityQuery) {
  const location = keyWord || `${longitude.toFixed(2)},${latitude.toFixed(2)}`
  const fields = { location, langTag: LanguageManager.getLanguageTag() }
  return orNothing('searchCity', send(regionRequests.searchCity, fields))
}

/** Searches places by keyword or position. With `getCityStr` only the first one. */
export function getCityListByKeyWord(query: CityQuery & { getCityStr: true }): Promise<City>
export function getCityListByKeyWord(
  query: CityQuery & { getCityStr?: false },
): Promise<Partial<Result<{ locations?: City[] }>>>
export async function getCityListByKeyWord({ getCityStr, ...query }: CityQuery & { getCityStr?: boolean }) {
  const reply = await searchCity(query)
  return getCityStr ? (reply?.data?.locations?.[0] ?? emptyCity) : (reply ?? {})
}

/** Asks for the address of the file that `getAppConfigData` loads. */
export const getAppConfigDataConfigUrl = (): Promise<Result<{ url?: string }>> => send(regionRequests.clientSetting, {})

/** Loads the file with the client settings. The user's token is sent only to the cloud's own hosts. */
export function getAppConfigData(url: string): Promise<any> {
  const authorization = isOwnAddress(url) ? `Bearer ${getHttpContext().at}` : ''
  return Fetch(url, { method: 'GET', headers: createV2Header(getThirdPartConfig().appid, authorization) })
}

/** Sends a GET request of the first API version. */
function readVersion1(path: keyof typeof V1ApiPaths, params: object = {}): Promise<any> {
  const url = getHttpContext().config.v1api + V1ApiPaths[path]
  return Fetch(joinUrlParams(url, getCommonV1Params(params)), { method: 'GET', headers: createV1Header() })
}
/** Loads the cloud's notice to all users. */
export const queryServerNotice = (params?: object): Promise<any> => readVersion1('SERVER_NOTICE_SUFFIX', params)

export interface TimeZoneEntry extends TimeZoneRecord {
  zoneId?: string
  /** Hours and minutes from UTC. */
  zoneHour: number
  zoneMinu: number
  en_name: string
  /** The name in further languages, by language tag. */
  [name: `${string}_name`]: string
}
export const queryTimeZones = (): Promise<Result<TimeZoneEntry[]>> => readVersion1('GET_TIME_ZONE_LIST')
