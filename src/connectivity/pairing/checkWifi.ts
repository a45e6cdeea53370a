import { I18n, type TextKey } from '../../core/texts/I18n'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { PairCheckUtil, type WifiValidity } from './PairCheckUtil'

export interface WifiEntry {
  ssid: string
  bssid?: string
  password: string
}

/** The message for each fault, and whether the user may go on all the same. */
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

/** The faults of a Wi-Fi network. If the user can't go on with one of them, only that one. */
export function findFaults({ ssid, password }: WifiEntry, pairType: number): WifiValidity[] {
  if (PairCheckUtil.isHAPORNXWiFiSSID(ssid)) return ['IS_VELMO_SSID']
  const faults = PairCheckUtil.findWifiFaults(ssid, password, pairType)
  const refused = faults.find((name) => !messages[name]?.mayGoOn)
  return refused ? [refused] : faults
}

interface Options {
  /** The device has listed this network itself, or the user was asked before: then "5G" in its name isn't a fault. */
  isListed?: boolean
  /** Called when the dialog has closed, also when the user goes on. */
  onClosed?(): void
}

/** Calls `goOn` if the entered Wi-Fi has no fault, else shows the faults and lets the user decide. */
export function checkWifi(
  entry: WifiEntry,
  pairType: number,
  goOn: () => unknown,
  { isListed, onClosed }: Options = {},
): void {
  const faults = findFaults(entry, pairType).filter((name) => !isListed || name !== 'SSID_CONTAIN_5G')
  const found = faults.flatMap((name) => messages[name] ?? [])
  if (!found.length) return void goOn()
  const mayGoOn = found.every((message) => message.mayGoOn)
  DialogUtil.createNormalDialog({
    desc: found.map(({ text }) => I18n.t(text)).join('\n'),
    confirmText: I18n.t(mayGoOn ? 'CONTINUE' : 'DIALOG_CONFIRM'),
    ...(onClosed && { onClosed }),
    ...(mayGoOn && { cancelText: I18n.t('CANCEL'), confirmCallBack: () => void goOn() }),
  })
}

/** Like `checkWifi`, but resolves with whether to use the network. */
export const mayUseWifi = (entry: WifiEntry, pairType: number, isListed: boolean): Promise<boolean> =>
  new Promise((answer) => {
    checkWifi(entry, pairType, () => answer(true), { isListed, onClosed: () => answer(false) })
  })
