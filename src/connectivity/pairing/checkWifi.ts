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

/** Says what is wrong with the home Wi-Fi that was entered, or goes on. */
export function checkWifi({ ssid, password }: WifiEntry, pairType: number, goOn: () => unknown): void {
  const isHotspot = PairCheckUtil.isHAPORNXWiFiSSID(ssid)
  const result = isHotspot ? 'IS_VELMO_SSID' : PairCheckUtil.checkWifiValidity(ssid, password, pairType)
  const message = messages[result]
  if (!message) return void goOn()
  const { text, mayGoOn } = message
  DialogUtil.createNormalDialog({
    desc: I18n.t(text),
    confirmText: I18n.t('CONFIRM'),
    ...(mayGoOn && { cancelText: I18n.t('CANCEL'), confirmCallBack: () => void goOn() }),
  })
}
