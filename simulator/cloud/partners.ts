import { type Linkable, linkable } from '../../src/connectivity/partners/accounts'
import { type Answer, type Call, type CloudFile, ok, refuse } from '../http/Api'
import { panelCommands } from '../panel/commands'
import { ofWorld } from '../world/ofWorld'
import type { Account, Params, SimThing } from '../world/types'
import type { World } from '../world/World'
import { getOffers } from './partnerDevices'

// The other makers' clouds and voice assistants, as far as ours speaks with them.

export type PartnerName = Linkable
/** The device types that belong to each partner. */
const uiids: Partial<Record<PartnerName, number[]>> = {
  midea: [178],
  hue: [145],
  smartthings: [187, 188],
  yeelight: [196, 197, 198],
}

/** What partners and our cloud know of each other. */
interface PartnerState {
  /** Link records by account and partner. */
  links: Map<string, Partial<Record<PartnerName, Params>>>
  /** `state` values with which the app has opened a partner's sign-in page. */
  states: Set<string>
  /** Codes that a partner has given out, each good for one link. */
  codes: Set<string>
  /** The codes that apps have passed on to Alexa to link an account. */
  alexaUploads: string[]
  /** Codes for logins that were read before. */
  usedLogins: Set<string>
  /** Whether the user has allowed each login, by its code. */
  loginAnswers: Params[]
  /** The user can sign in at the partner, but the link with our cloud fails. */
  refuses?: boolean
}
/** Returns the links and codes of a simulated world, which starts with two links. */
export const getPartners = ofWorld((world): PartnerState => ({
  links: new Map([[world.accounts[0]!.apikey, { hue: {}, smartthings: { thirdpartyUserid: 'st-1' } }]]),
  states: new Set(),
  codes: new Set(),
  alexaUploads: [],
  usedLogins: new Set(),
  loginAnswers: [],
}))

/** The cloud's record of a new link. */
const linkRecords: Record<PartnerName, Params> = {
  alexa: { clientid: 'alexa-1' },
  google: { clientid: 'google-1' },
  midea: { thirdpartyUserid: 'midea-1' },
  hue: {},
  smartthings: { thirdpartyUserid: 'st-1' },
  yeelight: { clientid: 'yeelight-1' },
}
/** Links an account with a partner's, ends the link, or lets it expire. */
export function setLink(
  world: World,
  { apikey }: Account,
  partner: PartnerName,
  how: 'none' | 'linked' | 'expired',
): void {
  const { links } = getPartners(world)
  const { [partner]: _, ...others } = links.get(apikey) ?? {}
  const record = { ...linkRecords[partner], ...(how === 'expired' && { isExpired: true }) }
  links.set(apikey, how === 'none' ? others : { ...others, [partner]: record })
}
/** The links of the user who has last opened the app. */
export function describeLinks(world: World): Record<string, 'linked' | 'expired'> {
  const links = getPartners(world).links.get(world.visitor?.apikey ?? '') ?? {}
  return Object.fromEntries(
    Object.entries(links).map(([partner, record]) => [partner, record['isExpired'] ? 'expired' : 'linked']),
  )
}
/** Whether a voice assistant is linked, as the settings of devices show it. */
export function describeAssistant(world: World, { apikey }: Account, platform: string): Params {
  const key = platform === 'gaction' ? 'google' : (platform.toLowerCase() as PartnerName)
  const isBind = Boolean(getPartners(world).links.get(apikey)?.[key])
  return { isBind, ...(isBind && { language: 'en' }) }
}

/** Creates the code that a partner gives to a user who has signed in there. */
export function createCode(world: World, partner: string): string {
  const code = `${partner}-${world.createId()}`
  getPartners(world).codes.add(code)
  return code
}

// With these the panel beside the phone links and unlinks accounts, or makes new links fail.
Object.assign(panelCommands, {
  partnerLink: (world: World, { partner, how }: { partner: PartnerName; how: 'none' | 'linked' | 'expired' }) => {
    if (world.visitor) setLink(world, world.visitor, partner, how)
    world.tell('panel', {})
  },
  partnerRefuses: (world: World, { refuses }: { refuses: boolean }) => (getPartners(world).refuses = refuses),
})

/** Whether a device belongs to this partner. */
function belongsToPartner({ account }: Call, partner: PartnerName, { itemData }: SimThing): boolean {
  const isOffered = getOffers(partner).some(({ name, UIState }) => UIState === 1 && name === itemData['name'])
  const isDriven = uiids[partner]?.includes(itemData['extra']?.uiid) ?? false
  return itemData['apikey'] === account.apikey && (isOffered || isDriven)
}

/** The address of the simulated page where users sign in at a partner. */
const getSignInPage = ({ request }: Call, partner: string, state: string): string =>
  `http://${request.headers.host}/content/page/partner-sign-in?partner=${partner}&state=${state}`

/** Answers the app's request for the address where the user signs in at a partner. */
function sendSignInPage(call: Call): Answer {
  const partner = call.fields['thirdparty'] as PartnerName
  if (!linkable.includes(partner)) return refuse(400, 'no such partner')
  const state = call.world.createId()
  getPartners(call.world).states.add(state)
  const page = getSignInPage(call, partner, state)
  return ok(partner === 'yeelight' ? { oauthUrl: page } : { authUrl: page })
}

/** Links the user's account with the partner's, after the user has signed in there. */
function link({ world, account, fields }: Call): Answer {
  const { thirdparty: partner, code = '', state } = fields
  const own = getPartners(world)
  const isKnown = own.states.delete(state) && String(code).startsWith(`${partner}-`)
  if (!isKnown || own.refuses) return refuse(400, 'the partner refuses')
  setLink(world, account, partner, 'linked')
  return ok(partner === 'hue' ? { bridgeId: 'ECB5FAFFFE1A2B3C' } : {})
}

/** Ends a link. The partner's devices leave the home. */
function unlink(call: Call): Answer {
  const { world, account, fields } = call
  const partner = fields['thirdparty'] as PartnerName
  setLink(world, account, partner, 'none')
  const rest = world.things.filter((thing) => !belongsToPartner(call, partner, thing))
  world.things.splice(0, Infinity, ...rest)
  return ok()
}

/** Answers requests about links with partners' accounts. */
const partners: CloudFile = (api) => {
  /** Returns the present params of the devices that a request names. */
  const getStates = ({ world, account, fields }: Call) => {
    const things = (JSON.parse(fields['deviceids']) as string[]).map((id) => world.findThing(id))
    const own = things.filter((thing) => thing !== undefined && world.mayUse(account, thing))
    return ok({
      devices: own.map((thing) => ({
        deviceid: thing!.itemData['deviceid'],
        params: { ...thing!.itemData['params'], ...thing!.own },
      })),
    })
  }
  // Most requests here have two paths. Some partners use the second one, such as those with “_NEW”.
  api.on('GET', 'GET_THIRDPARTY_DEVICES_STATUS', getStates)
  api.on('GET', 'QUERY_THURDPARTY_DEVICES_STATUS', getStates)
  api.on('GET', 'GET_THIRDPARTY_OAUTH_URL', sendSignInPage)
  api.on('GET', 'GET_THIRDPARTY_OAUTH_URL_NEW', sendSignInPage)
  // Returns with which partners the account is linked.
  api.on('GET', 'THIRDPARTY_TH_LINK_STATUS', (call) => {
    const { world, account, fields } = call
    const links = getPartners(world).links.get(account.apikey) ?? {}
    const isFinish = world.things.some((thing) => belongsToPartner(call, 'hue', thing))
    const asked = JSON.parse(fields['thirdpartyList']) as PartnerName[]
    const tell = (partner: PartnerName) => ({ ...links[partner], ...(partner === 'hue' && { isFinish }) })
    return ok(asked.map((partner) => ({ [partner]: links[partner] ? [tell(partner)] : [] })))
  })
  api.on('POST', 'THIRDPARTY_LINK', link)
  api.on('POST', 'THIRDPARTY_LINK_NEW', link)
  api.on('POST', 'THIRDPARTY_UNLINK', unlink)
  api.on('POST', 'THIRDPARTY_UNLINK_NEW', unlink)
  // Returns a code with which a partner’s app may use the account.
  api.on('POST', 'THIRDPARTY_GRANT_AUTH', ({ world, account, fields: { platform } }) => {
    if (getPartners(world).refuses) return refuse(400, 'no code for them')
    if (platform !== 'hilink') setLink(world, account, platform, 'linked')
    return ok({ code: createCode(world, platform) })
  })

  // Returns the addresses at which the user allows the link with Alexa: in Alexa’s app, or on a web page.
  api.onPath(
    'POST',
    '/alexa/universal-link',
    (call) => {
      const { state } = call.fields
      const appURL = encodeURIComponent(`https://alexa.test/link?state=${state}`)
      return { error: 0, appURL, lwaURL: getSignInPage(call, 'alexa', state) }
    },
    'bearer',
  )
  // Links the account with Alexa, by the code that Alexa has given to the app.
  api.onPath(
    'POST',
    '/alexa/enablement-skill',
    ({ world, account, fields: { code } }) => {
      const { codes, alexaUploads, refuses } = getPartners(world)
      alexaUploads.push(code)
      // a page in the browser makes codes of its own
      if (refuses || !(codes.delete(code) || String(code).startsWith('alexa-page-'))) return refuse(400, 'no such code')
      setLink(world, account, 'alexa', 'linked')
      return { error: 0 }
    },
    'bearer',
  )

  // Takes the QR code with which another app wants to sign in, once the user has scanned it. Returns that app’s name.
  api.on('PUT', 'QRCODE_STATUS', ({ world, fields: { code } }) => {
    if (code.includes('expired')) return refuse(409, 'too old')
    if (getPartners(world).usedLogins.has(code) || code.includes('used')) return refuse(411, 'used before')
    return ok({ applicantName: code.includes('pimra') ? 'Pimra' : 'Orvane Forum' })
  })
  // Stores whether the user lets the app with this QR code sign in.
  api.on('POST', 'QRCODE_AUTHORIZATION', ({ world, fields: { code, isAllowed } }) => {
    const { usedLogins, loginAnswers } = getPartners(world)
    usedLogins.add(code)
    loginAnswers.push({ code, isAllowed })
    return ok()
  })
}
export default partners
