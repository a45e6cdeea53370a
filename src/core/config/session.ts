/** Tokens are renewed 25 days after the sign-in or the last renewal. */
export const tokenLifetime = 2_160_000_000

/** Pause after the language was changed, before the cloud's notices are loaded in it. */
export const languageSettleTime = 4000

/** When the system's permission prompt is open for this long, the app adds an explanation. */
export const explainPermissionAfter = 300

/** The countries of each cloud region, used until the cloud has named a user's region. All others belong to "eu". */
export const countriesByRegion: Record<string, string> = {
  cn: 'CN',
  ir: 'IR',
  us: 'US CA MX BR AR CL CO PE EC UY PY BO VE CR PA GT DO PR',
  as: 'PH VN KH LA MY SG MM TH BN ID TL TW HK MO JP KR IN LK BD NP PK MN AU NZ',
}

/** Names of the values in the phone's protected storage. */
export const secretNames = {
  /** The signed-in user, with the tokens. */
  user: 'current_user',
  /** What is saved for each account that was signed in on this phone. */
  users: 'user_map',
  /** The pattern lock of each account. */
  patterns: 'user_gesture',
} as const

/** Keys of plain storage that only the session uses. */
export const sessionKeys = {
  /** Whether a guest has seen the tip about registering. */
  anonymousTip: 'has_show_anonymous_masking',
  locale: 'current_locale',
} as const
