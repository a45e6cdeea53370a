import { PairCheckUtil } from '../../../connectivity/pairing/PairCheckUtil'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { phone } from '../../../native/phone'

export const chooseWifiTag = 'ChooseWifiScreen '

/** The band of the phone's network, for the log; iPhones don't report it. */
export const getBand = async (): Promise<string> => {
  if (!phone.isAndroid) return ''
  return (await PairCheckUtil.is5GWifi(netWorkStore.network.currentWifiSSID)) ? '5G' : '2.4G'
}
