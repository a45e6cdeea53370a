import { request } from '../request'

/** A place of the city search; every field is a text. */
export interface City {
  country: string
  adm1: string
  adm2: string
  name: string
  lat: string
  lon: string
}
export interface DirectionalNotice {
  /** Where in the app it shows. */
  location: string
  content: string
  url: string
}

export const regionRequests = {
  checkRegion: request<{ countryCode: string }, { region: string }>({
    method: 'GET',
    path: 'CHECK_REGION',
    host: 'checkRegion',
    auth: 'sign',
    force: true,
  }),
  searchCity: request<{ location: string; langTag: string }, { locations?: City[] }>({
    method: 'GET',
    path: 'SEARCH_CITYINFO',
    force: true,
  }),
  /** Gets the address of the configuration file. */
  clientSetting: request<object, { url?: string }>({ method: 'GET', path: 'CLIENT_SETTING', bare: true }),
  directionalPush: request<{ platform: 'app'; familyid?: string }, { pushList?: DirectionalNotice[] }>({
    method: 'GET',
    path: 'DIRECTIONAL_PUSH',
  }),
}
