import { request } from '../request'

/** A place of the city search; every field is a text. */
export interface City {
  country: string
  /** The state or province. */
  adm1: string
  /** The district. */
  adm2: string
  name: string
  lat: string
  lon: string
}
/** A short notice of the cloud for one user, such as a hint or an offer. */
export interface DirectionalNotice {
  /** The place in the app: "deviceList", "sceneList", "deviceShareList", or "operationPush" for offers on the home tab. */
  location: string
  /** A text, or the address of a picture. */
  content: string
  /** The page that a tap on the notice opens; may be empty. */
  url: string
}

export const regionRequests = {
  /** Finds the cloud's region for a country, by its dialling code. */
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
  /** Loads the notices for this user. */
  directionalPush: request<{ platform: 'app'; familyid?: string }, { pushList?: DirectionalNotice[] }>({
    method: 'GET',
    path: 'DIRECTIONAL_PUSH',
  }),
}
