import { partnerApps } from '../../src/core/config/partners'
import { describeLinks, getPartners, createCode } from '../cloud/partners'
import type { NativeCall, NativeFile } from '../http/sim'
import { ofWorld } from '../world/ofWorld'
import type { World } from '../world/World'

// Other makers' apps on the phone, which open ours and are opened by it.

type App = keyof typeof partnerApps
/** Apps that ask ours for the user's account. */
type Asker = 'google' | 'alexa' | 'huawei'
/** The events with which each partner's app asks ours to link accounts. */
const events = { google: 'onGoogleAppFlip', alexa: 'onAlexaAccountLinking', huawei: 'onHuaWeiAppFlip' } as const

/** The other makers' apps on the phone, and what they have exchanged with ours. */
interface State {
  installed: Set<App>
  /** Requests to link accounts, by the host of the phone's app. */
  requests: Map<string, object>
  /** Our app's answers to them, the newest first. */
  answers: { app: Asker; got: string }[]
  /** The Alexa app returns to ours only when the panel says so. */
  isSlow: boolean
  /** The link with which the Alexa app will open ours again. */
  back?: { host?: string; schemeUrl: string }
  homeKit: { isAllowed: boolean; hasHomes: boolean; added: string[]; refused: string[] }
}
export const getApps = ofWorld((): State => {
  const homeKit = { isAllowed: true, hasHomes: true, added: [], refused: [] }
  return { installed: new Set(), requests: new Map(), answers: [], isSlow: false, homeKit }
})

/** Finds an app by its package on Android, or by its address on iOS. */
const findApp = (name: string): App | undefined =>
  (Object.keys(partnerApps) as App[]).find((app) => Object.values(partnerApps[app]).includes(name))
const isInstalled = (world: World, name: string): boolean => {
  const app = findApp(name)
  return app !== undefined && getApps(world).installed.has(app)
}

/** Lets a partner's app ask ours for the user's account. */
export function askToLink(world: World, app: Asker, host = ''): void {
  const request = { clientId: `${app}-client`, scopes: ['devices'], ...(app === 'huawei' && { REQUEST_CODE: 7 }) }
  getApps(world).requests.set(`${app} ${host}`, request)
  world.tell('native', { event: events[app], payload: request, host: host || undefined })
}
/** Creates an operation that returns the partner app's request to link accounts. */
const returnsRequest =
  (app: Asker) =>
  ({ world, host = '' }: NativeCall) =>
    getApps(world).requests.get(`${app} ${host}`) ?? getApps(world).requests.get(`${app} `)
/** Creates an operation that drops this request. */
const dropsRequest =
  (app: Asker) =>
  ({ world, host = '' }: NativeCall) =>
    [host, ''].forEach((one) => getApps(world).requests.delete(`${app} ${one}`))
/** Creates an operation that stores our app's answer to the partner app. */
const storesAnswer =
  (app: Asker, describe: (...args: any[]) => string) =>
  ({ world, args }: NativeCall) => {
    getApps(world).answers.unshift({ app, got: describe(...args) })
    world.tell('panel', {})
  }

/** How long the other apps take, in milliseconds. */
const answerTime = 600
/** Lets the Alexa app open ours again, with the code that links the accounts. */
export function comeBack(world: World): void {
  const { back } = getApps(world)
  if (!back) return
  getApps(world).back = undefined
  const { host, schemeUrl } = back
  world.tell('native', { event: 'ASYNC_SCHEME_DATA_URL', payload: { schemeUrl, readNfcResult: '' }, host })
  world.tell('panel', {})
}

/** New HomeKit accessories near the phone. */
const accessories = [
  { id: 'plug', name: 'Orvane plug' },
  { id: 'lamp', name: 'Orvane lamp' },
  { id: 'far', name: 'Orvane sensor, out of reach' },
]

/** The phone's modules through which our app and those of other makers meet. */
const file: NativeFile = {
  InstalledAppsModule: {
    /** Which of these apps are installed, by their packages (Android). */
    getPackNameInstallInfo: ({ world, args: [names] }) =>
      Object.fromEntries((names as string[]).map((name) => [name, isInstalled(world, name)])),
    /** Which of these apps are installed, by their addresses (iOS). */
    determineAppsInstallationBySchemes: ({ world, args: [names] }) =>
      (names as string[]).filter((name) => isInstalled(world, name)),
    openApp({ world, args: [name], host }) {
      if (!isInstalled(world, name)) return false
      if (findApp(name) === 'google') world.clock.after(answerTime, () => askToLink(world, 'google', host))
      return true
    },
  },
  AlexaAccountLinking: {
    hasInstallAlexa: ({ world }) => getApps(world).installed.has('alexa'),
    /** An iPhone hands the code over by itself. */
    openAlexaApp({ world, args: [address, os], host }) {
      const own = getApps(world)
      if (!own.installed.has('alexa')) return undefined
      const code = createCode(world, 'alexa')
      if (os === 'ios') return code
      const state = new URL(address).searchParams.get('state')
      own.back = { host, schemeUrl: `https://orvane.test/alexa/app2app?code=${code}&state=${state}` }
      if (!own.isSlow) world.clock.after(answerTime, () => comeBack(world))
      world.tell('panel', {})
      return undefined
    },
    getAlexaAccountLinkingJson: returnsRequest('alexa'),
    clearAlexaAccountLinkingData: dropsRequest('alexa'),
    /** Sends the Alexa app a code for the user's account; `refuseAlexaAuth` refuses that. */
    replyAlexaAuth: storesAnswer('alexa', (code) => code),
    refuseAlexaAuth: storesAnswer('alexa', () => 'refused'),
  },
  /** Google's app asks ours for the user's account ("app flip"), and gets a code or a refusal. */
  GoogleAppFlip: {
    getGoogleAppFlipJson: returnsRequest('google'),
    clearGoogleAppFlipData: dropsRequest('google'),
    replyGoogleAppFlipAuth: storesAnswer('google', (code) => code),
    refuseGoogleAppFlipAuth: storesAnswer('google', () => 'refused'),
  },
  /** Huawei's app asks ours in the same way. */
  HuaWeiAppFlip: {
    getHuaWeiAppFlip: returnsRequest('huawei'),
    clearHuaWeiAppFlipData: dropsRequest('huawei'),
    replyHuaWeiAppFlipAuth: storesAnswer('huawei', (_, code) => code),
    replyHuaWeiAppFlipAuthFail: storesAnswer('huawei', (_, reason, error) =>
      reason === 0 ? 'refused' : `failed ${error}`,
    ),
  },
  HomeKitManager: {
    /** Whether the user lets the app use HomeKit. */
    authorizationStatus: ({ world }) => getApps(world).homeKit.isAllowed,
    getHomes: ({ world }) =>
      getApps(world).homeKit.hasHomes
        ? [
            { id: 'cabin', name: 'Cabin', isPrimary: false },
            { id: 'home', name: 'Maple Street', isPrimary: true },
          ]
        : [],
    getAccessories: ({ world }) => accessories.filter(({ id }) => !getApps(world).homeKit.added.includes(id)),
    /** The first try fails, as the accessory is too far away; the second succeeds. */
    async addAccessory({ world, args: [, id] }) {
      const { added, refused } = getApps(world).homeKit
      await world.clock.pause(answerTime)
      if (id === 'far' && !refused.includes(id)) {
        refused.push(id)
        throw new Error('The accessory is out of reach.')
      }
      added.push(id)
    },
  },
  /** What the panel shows and sets of the partners' apps. */
  PartnerApps: {
    getState({ world }) {
      const { installed, answers, isSlow, back, homeKit } = getApps(world)
      const links = { links: describeLinks(world), refuses: Boolean(getPartners(world).refuses) }
      const apps = { installed: [...installed], answers: answers.slice(0, 3), isSlow, isWaiting: Boolean(back) }
      return { ...links, ...apps, homeKit }
    },
    install({ world, args: [app, isWanted] }) {
      getApps(world).installed[isWanted ? 'add' : 'delete'](app)
    },
    /** Lets a partner's app ask ours for the user's account. */
    ask: ({ world, args: [app, host] }) => askToLink(world, app, host),
    /** Lets the Alexa app return to ours only when the panel says so. */
    slow: ({ world, args: [isSlow] }) => void (getApps(world).isSlow = isSlow),
    comeBack: ({ world }) => comeBack(world),
    homeKit: ({ world, args: [change] }) => void Object.assign(getApps(world).homeKit, change),
    /** Opens our app with a link. */
    openLink: ({ world, args: [schemeUrl, host] }) =>
      world.tell('native', { event: 'ASYNC_SCHEME_DATA_URL', payload: { schemeUrl, readNfcResult: '' }, host }),
  },
}
export default file
