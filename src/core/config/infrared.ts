import { buildSettings } from './buildSettings'

/** Access to the third-party kit that has the codes of infrared remotes. A release build brings its own. */
interface InfraredSettings {
  /** Base address of the kit's own cloud. */
  kitHost: string
  /** Password of all accounts at the kit, as they hold no user data. Never logged. */
  password: string
  /** The kit account of users who have neither a phone number nor an e-mail address. */
  defaultAccount: string
  /** The cloud's number for the kit's maker, sent when a blaster is added. */
  partnerType: number
}
const local: InfraredSettings = {
  kitHost: typeof location === 'undefined' ? 'http://localhost/region/kit' : `${location.origin}/region/kit`,
  password: '60418275',
  defaultAccount: 'yk_+8610000000000',
  partnerType: 9,
}
export const infraredSettings: InfraredSettings = {
  ...local,
  ...(buildSettings as { infrared?: Partial<InfraredSettings> }).infrared,
}

/** Device type of infrared blasters, and of the remotes that send through them. */
export const blasterType = 88

/** Timeout of every request to the kit. */
export const kitTimeout = 30_000
