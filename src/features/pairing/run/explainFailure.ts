import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import type { PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import type { TextKey } from '../../../core/texts/I18n'

interface Explanation {
  title: TextKey
  checks: readonly TextKey[]
  /** Nothing that the user does here helps. */
  isFinal?: boolean
}

const kinds = {
  notFound: { title: 'PAIR_ERROR_NOT_FOUND', checks: ['PAIR_CHECK_BLINKS', 'PAIR_CHECK_NEAR', 'PAIR_CHECK_BAND'] },
  wifi: { title: 'PAIR_ERROR_WIFI', checks: ['PAIR_CHECK_PASSWORD', 'PAIR_CHECK_BAND', 'PAIR_CHECK_BACK_HOME'] },
  silent: { title: 'PAIR_ERROR_SILENT', checks: ['PAIR_CHECK_STAY', 'PAIR_CHECK_NEAR', 'PAIR_CHECK_RESET'] },
  password: { title: 'PAIR_ERROR_CAMERA', checks: ['PAIR_CHECK_RESET_CAMERA', 'PAIR_CHECK_OTHER_ACCOUNT'] },
  refused: { title: 'PAIR_ERROR_REFUSED', checks: ['PAIR_CHECK_OTHER_ACCOUNT', 'PAIR_CHECK_SUPPORT'] },
  noCloud: { title: 'PAIR_ERROR_NO_CLOUD', checks: ['PAIR_CHECK_INTERNET', 'PAIR_CHECK_BACK_HOME'] },
  time: { title: 'PAIR_ERROR_TIME', checks: ['PAIR_CHECK_BLINKS', 'PAIR_CHECK_PASSWORD', 'PAIR_CHECK_BAND'] },
  others: { title: 'PAIR_ERROR_OTHERS', checks: ['PAIR_CHECK_ASK_OWNER'], isFinal: true },
} satisfies Record<string, Explanation>

/** By a word of the entry's name; the first that fits explains. */
const words: readonly (readonly [RegExp, keyof typeof kinds])[] = [
  [/BELONGS_TO_OTHERS|HasBeenAdded/, 'others'],
  [/PasswordWrong/, 'password'],
  [/HomeWifi|PwdWrong|NoAp|SearchWifi/i, 'wifi'],
  [/Register|FromServer|FROM_SERVER|TO_SERVER|DEVICE_INFO_ABNORMAL|PAIR_ERROR|Bind|ChangeDeviceName/, 'refused'],
  [/Time-?out/i, 'time'],
  [/Search|Scan|InvalidWifiList|GetDeviceIp/i, 'notFound'],
]

export function explainFailure({ NAME }: PairErrorEntry, code: number): Explanation {
  const [, kind = 'silent'] = words.find(([word]) => word.test(NAME.split('.').at(-1)!)) ?? []
  return kinds[kind === 'refused' && code === PairErrorCode.HTTP_FAIL_CODE ? 'noCloud' : kind]
}
