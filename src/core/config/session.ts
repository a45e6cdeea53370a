/** The renewal of tokens is due this long after the sign-in or the last renewal: 25 days. */
export const tokenLifetime = 2_160_000_000

/** The long connection and the content service settle in a new language before the notices are asked for again. */
export const languageSettleTime = 4000

/** A permission prompt that is still open after this time is explained by the app itself. */
export const explainPermissionAfter = 300

/**
 * Region of a country until the cloud has named it. Countries that are not listed belong to "eu".
 */
export const countriesByRegion: Record<string, string> = {
  cn: 'CN',
  ir: 'IR',
  us: 'US CA MX BR AR CL CO PE EC UY PY BO VE CR PA GT DO PR',
  as: 'PH VN KH LA MY SG MM TH BN ID TL TW HK MO JP KR IN LK BD NP PK MN AU NZ',
}

/** Names of the values in the phone's protected storage. */
export const secretNames = {
  user: 'current_user',
  users: 'user_map',
  patterns: 'user_gesture',
} as const

/** Keys of plain storage that only the session uses. */
export const sessionKeys = {
  anonymousTip: 'has_show_anonymous_masking',
  locale: 'current_locale',
} as const
