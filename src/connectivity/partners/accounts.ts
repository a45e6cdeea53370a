/** Other makers' clouds and voice assistants, by the cloud's names for them. */
export const PLATFORM_TYPE = {
  HUE: 'hue',
  YEE_LIGHT: 'yeelight',
  SMART_THINGS: 'smartthings',
  MIDEA: 'midea',
  EXVIZ: 'ezviz',
  ALEXA: 'alexa',
  GOOGLE: 'google',
} as const
export type Partner = (typeof PLATFORM_TYPE)[keyof typeof PLATFORM_TYPE]

/** The cloud's record of a linked account. Each partner has other fields. */
export interface LinkRecord {
  clientid?: string
  thirdpartyUserid?: string
  /** Hue: the lamps were added, too. */
  isFinish?: boolean
  /** The partner no longer accepts the link. */
  isExpired?: boolean
}

interface Account {
  /** Reads from a record whether the account is linked; false for partners that are linked in another way. */
  isLinked: ((record: LinkRecord) => boolean) | false
  /** The cloud's code for the partner when devices are added; false for partners without devices. */
  deviceCode: number | string | false
  /** The cloud has separate requests for this partner. */
  hasOwnRequests?: true
}
const hasClient = (record: LinkRecord) => Boolean(record.clientid)
const hasUser = (record: LinkRecord) => Boolean(record.thirdpartyUserid)

/** How each partner's account is linked, and its devices are added. Names and pictures are with the pages. */
export const accounts = {
  [PLATFORM_TYPE.ALEXA]: { isLinked: hasClient, deviceCode: false },
  [PLATFORM_TYPE.GOOGLE]: { isLinked: hasClient, deviceCode: false },
  [PLATFORM_TYPE.MIDEA]: { isLinked: hasUser, deviceCode: 14 },
  [PLATFORM_TYPE.HUE]: { isLinked: () => true, deviceCode: 20 },
  [PLATFORM_TYPE.SMART_THINGS]: { isLinked: hasUser, deviceCode: 22 },
  [PLATFORM_TYPE.YEE_LIGHT]: { isLinked: hasClient, deviceCode: PLATFORM_TYPE.YEE_LIGHT, hasOwnRequests: true },
  [PLATFORM_TYPE.EXVIZ]: { isLinked: false, deviceCode: false },
} as const satisfies Record<Partner, Account>

/** The partners for which this field isn't false. */
type Having<Field extends keyof Account> = {
  [One in Partner]: (typeof accounts)[One] extends Record<Field, false> ? never : One
}[Partner]
/** Partners with accounts that can be linked. */
export type Linkable = Having<'isLinked'>
/** Partners with devices that can be added to the home. */
export type Supplier = Having<'deviceCode'>

export const isLinkable = (partner: Partner): partner is Linkable => Boolean(accounts[partner].isLinked)
export const isSupplier = (partner: Partner): partner is Supplier => Boolean(accounts[partner].deviceCode)
export const linkable = (Object.keys(accounts) as Partner[]).filter(isLinkable)
export const hasOwnRequests = (partner: Partner): boolean => 'hasOwnRequests' in accounts[partner]
