import { I18n, type TextKey } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { PairCheckUtil, type WifiValidity } from './PairCheckUtil'

export interface WifiEntry {
  ssid: string
  bssid?: string
  password: string
}

/** What each result says, and whether the user may go on all the same. */
const messages: Partial<Record<WifiValidity, { text: TextKey; mayGoOn?: boolean }>> = {
  SSID_EMPTY: { text: 'WIFI_SSID_SHOULD_NOT_EMPTY' },
  IS_VELMO_SSID: { text: 'PAIR_CHOOSE_HOME_WIFI' },
  PASSWORD_EMPTY: { text: 'CONNECT_WITHOUT_WIFI_PASSWORD', mayGoOn: true },
  SSID_CONTAIN_5G: { text: 'ONLY_SUPPORT_2400HZ', mayGoOn: true },
  PASSWORD_CONTAIN_CHINESE: { text: 'PASSWORD_CONTAIN_CHINESE' },
  PASSWORD_CONTAIN_BLANK: { text: 'CONNECT_WIFI_WITH_SPACE_BLANK_PASSWORD', mayGoOn: true },
  SSID_OVERSIZE: { text: 'WIFI_INVALID_OVERSIZE' },
  PASSWORD_OVERSIZE: { text: 'WIFI_INVALID_OVERSIZE' },
}

/** What is wrong with a network. If one fault rules it out, that one alone is told. */
export function findFaults({ ssid, password }: WifiEntry, pairType: number): WifiValidity[] {
  if (PairCheckUtil.isHAPORNXWiFiSSID(ssid)) return ['IS_VELMO_SSID']
  const faults = PairCheckUtil.findWifiFaults(ssid, password, pairType)
  const refused = faults.find((name) => !messages[name]?.mayGoOn)
  return refused ? [refused] : faults
}

interface Options {
  /** Out of the device's own list, or asked about already: the device can use it, whatever its name says. */
  isListed?: boolean
  /** After any dialog, also when the user goes on. */
  onClosed?(): void
}

/** Says what is wrong with the home Wi-Fi that was entered, or goes on. */
export function checkWifi(
  entry: WifiEntry,
  pairType: number,
  goOn: () => unknown,
  { isListed, onClosed }: Options = {},
): void {
  const faults = findFaults(entry, pairType).filter((name) => !isListed || name !== 'SSID_CONTAIN_5G')
  const told = faults.flatMap((name) => messages[name] ?? [])
  if (!told.length) return void goOn()
  const mayGoOn = told.every((message) => message.mayGoOn)
  DialogUtil.createNormalDialog({
    desc: told.map(({ text }) => I18n.t(text)).join('\n'),
    confirmText: I18n.t(mayGoOn ? 'CONTINUE' : 'DIALOG_CONFIRM'),
    ...(onClosed && { onClosed }),
    ...(mayGoOn && { cancelText: I18n.t('CANCEL'), confirmCallBack: () => void goOn() }),
  })
}

/** The same with the user's decision as the answer. */
export const mayUseWifi = (entry: WifiEntry, pairType: number, isListed: boolean): Promise<boolean> =>
  new Promise((answer) => {
    checkWifi(entry, pairType, () => answer(true), { isListed, onClosed: () => answer(false) })
  })
