import type { FailureKind } from '../../../connectivity/pairing/PairErrorCode'
import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import type { TextKey } from '../../../core/texts/I18n'

/** How the error page explains a failure. */
export interface Explanation {
  title: TextKey
  /** What to look at, the likeliest first. */
  checks: readonly TextKey[]
  /** What the main button does. By default it begins the next try. */
  way?: 'again' | 'password' | 'wifiSettings' | 'appSettings' | 'leave'
}

/** What the user is told to do about each kind of failure, whatever the way to the device. */
export const explanations: Record<FailureKind, Explanation> = {
  wifi: {
    title: 'PAIR_ERROR_WIFI',
    checks: ['PAIR_CHECK_PASSWORD', 'PAIR_CHECK_BAND', 'PAIR_CHECK_NEAR'],
    way: 'password',
  },
  noWifi: { title: 'PAIR_ERROR_NO_WIFI', checks: ['PAIR_CHECK_ROUTER_NEAR', 'PAIR_CHECK_BAND', 'PAIR_CHECK_STAY'] },
  unheard: {
    title: 'PAIR_ERROR_UNHEARD',
    checks: ['PAIR_CHECK_PASSWORD', 'PAIR_CHECK_BLINKS', 'PAIR_CHECK_BAND', 'PAIR_CHECK_NEAR'],
    way: 'password',
  },
  notFound: { title: 'PAIR_ERROR_NOT_FOUND', checks: ['PAIR_CHECK_BLINKS', 'PAIR_CHECK_NEAR'] },
  silent: { title: 'PAIR_ERROR_SILENT', checks: ['PAIR_CHECK_STAY', 'PAIR_CHECK_NEAR', 'PAIR_CHECK_RESET'] },
  late: { title: 'PAIR_ERROR_TIME', checks: ['PAIR_CHECK_BLINKS', 'PAIR_CHECK_NEAR', 'PAIR_CHECK_PASSWORD'] },
  locked: { title: 'PAIR_ERROR_CAMERA', checks: ['PAIR_CHECK_RESET_CAMERA', 'PAIR_CHECK_OTHER_ACCOUNT'] },
  away: { title: 'PAIR_ERROR_AWAY', checks: ['PAIR_CHECK_BACK_HOME', 'PAIR_CHECK_PASSWORD'], way: 'wifiSettings' },
  notAllowed: { title: 'PAIR_ERROR_NOT_ALLOWED', checks: ['PAIR_CHECK_ALLOWED'], way: 'appSettings' },
  noBluetooth: { title: 'PAIR_ERROR_NO_BLUETOOTH', checks: ['PAIR_CHECK_BLUETOOTH', 'PAIR_CHECK_STAY'] },
  noCloud: { title: 'PAIR_ERROR_NO_CLOUD', checks: ['PAIR_CHECK_INTERNET', 'PAIR_CHECK_BACK_HOME'] },
  refused: { title: 'PAIR_ERROR_REFUSED', checks: ['PAIR_CHECK_OTHER_ACCOUNT', 'PAIR_CHECK_SUPPORT'] },
  unregistered: { title: 'PAIR_ERROR_REFUSED', checks: ['PAIR_CHECK_OTHER_ACCOUNT', 'PAIR_CHECK_SUPPORT'] },
  unverified: { title: 'PAIR_ERROR_UNVERIFIED', checks: ['PAIR_CHECK_MAKER', 'PAIR_CHECK_STILL_ADD'] },
  unserved: { title: 'PAIR_ERROR_UNSERVED', checks: ['PAIR_CHECK_HUB_VERSION', 'PAIR_CHECK_SUPPORT'] },
  others: { title: 'PAIR_ERROR_OTHERS', checks: ['PAIR_CHECK_ASK_OWNER', 'PAIR_CHECK_USED'], way: 'leave' },
}

/**
 * Whether the failed device is on the home Wi-Fi, so that the next try only has to register it. It isn't there if the Wi-Fi
 * password seems to be wrong.
 */
export const isOnWifi = (pairInfo: PairInfo | undefined, kind: FailureKind): boolean =>
  Boolean(pairInfo?.['isOnWifi']) && explanations[kind].way !== 'password'
