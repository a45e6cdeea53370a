import { buildSettings } from './buildSettings'

/** Of the outside kit that knows the codes of infrared remotes; a release build brings its own. */
interface InfraredSettings {
  /** Base address of the kit's own cloud. */
  kitHost: string
  /** One for all accounts at the kit: they guard nothing of the user's. Never logged. */
  password: string
  /** Of users without a phone number and an e-mail address. */
  defaultAccount: string
  /** What our cloud calls the kit's maker when a blaster is added. */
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

/** The type of the blasters, and of the remotes that send by them. */
export const blasterType = 88

/** For every request to the kit. */
export const kitTimeout = 30_000
