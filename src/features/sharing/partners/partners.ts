import { type Partner, PLATFORM_TYPE } from '../../../connectivity/partners/ThirdPartyHttp'
import type { Routes } from '../../../core/module'
import { I18n, type TextKey } from '../../../core/texts/I18n'
import { AirVent, Cctv, Lamp, Lightbulb, Mic, Plug, Speaker } from '../../../ui/icons'

/** How a partner is shown, and the pages that link it. */
export interface PartnerInfo {
  name: TextKey
  desc: TextKey
  mark: typeof Mic
  /** The highest number stands first in the list; partners without one come last. */
  sortNumber?: number
  onlySupportCn?: boolean
  /** The page that links the partner, and the one that is shown once it is linked. */
  linkPage: keyof Routes
  linkedPage: keyof Routes
  /** Its entry in the help of the content service. */
  help?: string
  /** The text for a link that the partner no longer accepts. */
  expired?: TextKey
  /** What happens while linking, one thing after another. */
  steps?: readonly TextKey[]
  /** The types of the devices that come from its cloud, and leave the home when the link ends. */
  uiids?: readonly number[]
}
const common = { linkPage: 'GotoLinkThirdPlatScreen', linkedPage: 'MideaLinkSuccessScreen' } as const
const steps = ['PARTNER_STEP_SIGN_IN', 'PARTNER_STEP_ALLOW', 'PARTNER_STEP_CHOOSE'] as const

/** How each partner looks and is explained. `connectivity/partners/accounts.ts` says which can be linked, and how. */
export const partners: Record<Partner, PartnerInfo> = {
  [PLATFORM_TYPE.ALEXA]: {
    name: 'AMAZON_ALEXA',
    desc: 'PARTNER_ALEXA_DESC',
    mark: Speaker,
    sortNumber: 60,
    linkPage: 'PairAccountLinkingStatusScreen',
    linkedPage: 'PairAccountLinkingStatusScreen',
    help: 'Alexa',
  },
  [PLATFORM_TYPE.GOOGLE]: {
    name: 'PARTNER_GOOGLE',
    desc: 'PARTNER_GOOGLE_DESC',
    mark: Mic,
    sortNumber: 50,
    linkPage: 'PairBindGoogleAppFlipScreen',
    linkedPage: 'PairBindGoogleAppFlipScreen',
  },
  [PLATFORM_TYPE.HUE]: {
    name: 'PARTNER_HUE',
    desc: 'PARTNER_HUE_DESC',
    uiids: [145],
    mark: Lightbulb,
    sortNumber: 40,
    help: 'Hue',
    expired: 'SESSION_EXPIRED',
    steps,
    ...common,
  },
  [PLATFORM_TYPE.SMART_THINGS]: {
    ...common,
    name: 'PARTNER_SMARTTHINGS',
    desc: 'PARTNER_SMARTTHINGS_DESC',
    uiids: [187, 188],
    mark: Plug,
    sortNumber: 30,
    linkPage: 'BindSmartThingsAccountScreen',
    help: 'SmartThings',
    expired: 'SMARTTHINGS_INVALID_RELINK',
    steps: ['PARTNER_STEP_SIGN_IN', 'PARTNER_STEP_LOCATION', 'PARTNER_STEP_CHOOSE'],
  },
  [PLATFORM_TYPE.YEE_LIGHT]: {
    name: 'PARTNER_YEELIGHT',
    desc: 'PARTNER_YEELIGHT_DESC',
    uiids: [196, 197, 198],
    mark: Lamp,
    sortNumber: 20,
    help: 'Yeelight',
    expired: 'FAIL_LINKED',
    steps,
    ...common,
  },
  [PLATFORM_TYPE.MIDEA]: {
    name: 'PARTNER_MIDEA',
    desc: 'PARTNER_MIDEA_DESC',
    uiids: [178],
    mark: AirVent,
    sortNumber: 10,
    onlySupportCn: true,
    help: 'Midea',
    expired: 'ACCOUNT_EXPIRE_RELINK',
    steps,
    ...common,
  },
  [PLATFORM_TYPE.EXVIZ]: {
    name: 'PARTNER_EZVIZ',
    desc: 'PARTNER_EZVIZ_DESC',
    mark: Cctv,
    help: 'Ezviz',
    ...common,
  },
}
export const getName = (type: Partner): string => I18n.t(partners[type].name)

/** Params for the pages about a partner's link; `platform` is for the statistics. */
export const getBindAccoutParam = (type: Partner) => ({ type, platform: getPlatform(type) })
/** The partner's name in the statistics. */
const getPlatform = (type: Partner): string => partners[type].help ?? type
