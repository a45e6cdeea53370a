import { getAccessData } from '../../../connectivity/pairing/accessData'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairHttpUtil } from '../../../connectivity/pairing/PairHttpUtil'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { StatisticsUtil } from '../../../connectivity/statistics/StatisticsUtil'
import { deviceHotspot } from '../../../core/config/pairing'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import { I18n } from '../../../core/texts/I18n'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { isUnanswered } from '../../../things/changes/makeOnce'
import { tellCloudFailure } from '../../../things/changes/stored'
import { ask } from '../../../things/model/askCloud'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import { openHomeInCloud } from '../run/openHomeInCloud'
import { findAtHome } from '../run/registration'
import { needsAccount } from './needsAccount'
import { PairModePicker } from './PairModePicker'
import { getIsSoftApDevice, joinGroups } from './scanTypes'

const tag = 'ScanQrCodeScreen '
const { GSM, WIFI } = PAIR_TYPE.SCAN_QR_CODE
/** In milliseconds: the camera has to be off before the next page opens. */
const openingPause = 250
/** Milliseconds for asking the cloud about a device. */
const lookUpTimeout = 20_000

/** Printed codes may be broken into lines. */
const joinLines = (text: string): string => text.replace(' ', '').replace('\r', '').replace('\n', '')
/** The device id in a scanned code. */
export const getCodeDeviceId = (text: string): string | undefined => joinLines(text).split('id=')[1]

/** Opens the page that registers the scanned device. */
function addByCode(text: string, navigation: ScreenNavigation, pairType: number, type: 'GSM' | 'WIFI'): void {
  StatisticsUtil.onSubmitStatisticsEvent('SCAN_CODE_PAIR', 'SCAN_CODE_TYPE', type)
  const deviceid = getCodeDeviceId(text)
  navigation.navigate('RenameScreen', { deviceid, defaultName: PairUtils.getDefaultDeviceName(), pairType })
}

/** Opens the web page that introduces a product. */
export async function introduce(text: string, navigation: ScreenNavigation): Promise<void> {
  LogUtil.info(tag, 'introduction')
  await PairUtils.sleep(openingPause)
  navigation.navigate('PairWebView', { webUrl: { uri: text }, title: I18n.t('DEVICE_SCAN_TXT') })
}

/** Adds a device with a SIM card by its code. */
export function addGsmDevice(text: string, navigation: ScreenNavigation): void {
  if (!needsAccount(navigation)) addByCode(text, navigation, GSM, 'GSM')
}
export const addWifiDevice = (text: string, navigation: ScreenNavigation): void =>
  addByCode(text, navigation, WIFI, 'WIFI')

/** Adds a camera by its code, which is the camera's id. */
export function addCamera(text: string, navigation: ScreenNavigation): void {
  const did = text.trim()
  if (/\s/.test(did)) return toast('QR_CODE_INVALID')
  if (needsAccount(navigation)) return
  StatisticsUtil.onSubmitStatisticsEvent('SCAN_CODE_PAIR', 'SCAN_CODE_TYPE', 'IOT_CAMERA')
  navigation.navigate('IotManualInputScreen', { did })
}

/** Adds a home hub, which shows a code for the account of the user who scans it. */
export async function addHub(text: string, navigation: ScreenNavigation): Promise<void> {
  if (needsAccount(navigation)) return
  const [, chipid, deviceRegion, deviceid = '', qrcodeKey] = joinLines(text).split('_')
  const { userRegion } = currentUserStore
  const addToAccount = async () => {
    await openHomeInCloud()
    try {
      const reply = await ThingHttp.addByLoginQrCode({ deviceid, qrcodeKey, deviceRegion, userRegion, chipid })
      const isAdded = reply.error === 0 && reply.data?.status === 'addSucceed'
      return { error: isAdded ? 0 : reply.error || -1, name: reply.data?.deviceInfo?.itemData?.name ?? '' }
    } catch (silence) {
      const found = await findAtHome(deviceid) // the answer may have been lost
      if (!found) throw silence
      return { error: 0, name: found.itemData['name'] as string }
    }
  }
  const added = await ask(addToAccount, {
    failure: (reply) => (isUnanswered(reply) ? undefined : 'BIND_ERROR_WITH_RETRY'),
  })
  if (added) navigation.navigate('RenameScreen', { deviceid, defaultName: added.name })
}

/** Adds a device in the way that its maker has registered in the cloud. */
async function addByProduct(deviceid: string, navigation: ScreenNavigation): Promise<void> {
  // an overlay covers the app while it waits
  const readProduct = () =>
    CommonUtils.timeoutCall(PairHttpUtil.getDeviceFBInfo, lookUpTimeout, deviceid).catch(() => false as const)
  const reply = deviceid ? await readProduct() : { error: -1 }
  if (!reply) return tellCloudFailure(reply)
  const { data } = reply
  if (reply.error !== 0 || !data) return toast('QR_CODE_INVALID')
  const { uiid, productFullName, pairMode: rePairMode, pairingGuideUrl, defaultLang, availableLangs } = data
  const known = { ...(uiid && { uiid: parseInt(uiid, 10) }), ...(productFullName && { productFullName }) }
  const pairData = { ...getAccessData(data), ...known, deviceid, deviceSSID: `${deviceHotspot}${deviceid}` }
  const product = { navigation, deviceid, rePairMode, pairData, recordObj: { current_step: 'SCAN_CODE', deviceid } }
  if (!pairingGuideUrl) return PairModePicker.fastPair(product)
  const isZigbeeSubDevice = PairUtils.getPairMode(rePairMode).includes(PairUtils.PAIR_MODE_ZIGBEE_SUB_DEVICE)
  const laserData = { pairingGuideUrl, defaultLang, availableLangs } as never
  return PairModePicker.briskoPair({ ...product, isZigbeeSubDevice, laserData })
}

/** Adds a device by its Matter code, or by the id in its maker's code. */
export async function pickPairMode(text: string, navigation: ScreenNavigation): Promise<void> {
  void LoadingUtil.loading()
  if (!getIsSoftApDevice(text)) return PairModePicker.startMatterPair(joinGroups(text), navigation)
  await addByProduct(getCodeDeviceId(text) ?? '', navigation).finally(LoadingUtil.hiddenLoading)
}
