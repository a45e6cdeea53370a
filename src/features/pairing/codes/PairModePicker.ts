import { convertToCurrentLanguageUrl } from '../../../connectivity/content/convertToCurrentLanguageUrl'
import { MatterLocalStore } from '../../../connectivity/matter/MatterLocalStore'
import { MatterSdkBridge } from '../../../connectivity/matter/MatterSdkBridge'
import { MatterServerApi } from '../../../connectivity/matter/MatterServerApi'
import { matterDeviceIdMap } from '../../../connectivity/matter/MatterTypeUtils'
import { ApPairStepFactory } from '../../../connectivity/pairing/ApPairStepFactory'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairBurPointUtils } from '../../../connectivity/pairing/PairBurPointUtils'
import { pairManager } from '../../../connectivity/pairing/PairManager'
import type { PairInfo, PairTask } from '../../../connectivity/pairing/PairTask'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { LogUtil } from '../../../core/log/LogUtil'
import type { ScreenNavigation } from '../../../core/module'
import { hasRoute } from '../../../core/registry'
import { StorageKeys } from '../../../core/storage/StorageKeys'
import { I18n } from '../../../core/texts/I18n'
import { requireWholeHome } from '../../../things/model/wholeHome'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { LoadingUtil } from '../../../ui/toasts/LoadingUtil'
import { findBridges } from '../zigbee/findBridges'

const { PAIR_MODE_AP, PAIR_MODE_SOFT_AP, PAIR_MODE_BLE_HTTP, PAIR_MODE_BLE_WS, PAIR_MODE_BLE_CONTROL } = PairUtils
const { PAIR_MODE_BLE_CAMERA_DEVICE } = PairUtils
const { SOFT_AP } = PAIR_TYPE
/** Ways to add a device, the easiest first. */
const preferred = [PAIR_MODE_BLE_HTTP, PAIR_MODE_BLE_WS, PAIR_MODE_BLE_CONTROL, PAIR_MODE_AP, PAIR_MODE_SOFT_AP]
/** Ways that use the device's own network. */
const overHotspot: readonly unknown[] = [PAIR_MODE_AP, PAIR_MODE_SOFT_AP]
/** Ways that use Bluetooth. */
const overBluetooth: readonly unknown[] = [...preferred.slice(0, 3), PAIR_MODE_BLE_CAMERA_DEVICE]

/** What is known of a scanned device. */
export interface Product {
  navigation: ScreenNavigation
  deviceid: string
  /** The ways in which the device can be added: one, or a list. */
  rePairMode?: unknown
  /** How to talk to it on its own network. */
  pairData: PairInfo
  /** For the log. */
  recordObj: object
  /** The route to return to when the user leaves the search over Bluetooth. */
  goBackKey?: string
}
/** A device whose maker has a web page that explains how to add it. */
interface Guided extends Product {
  isZigbeeSubDevice?: boolean
  /** The address of that page, and its languages. */
  laserData: { pairingGuideUrl: string; defaultLang: string; availableLangs?: readonly string[] }
}

const tellUnsupported = () => {
  DialogUtil.createNormalDialog({ desc: I18n.t('UN_SUPPORT_PAIRING_CURRENT_DEVICE') })
}
/** Opens a page, or says that this app can't add the device. */
function open(navigation: ScreenNavigation, how: 'navigate' | 'push', name: string, params: object): void {
  if (hasRoute(name)) navigation[how](name, params)
  else tellUnsupported()
}

/** The easiest of the ways in which the device can be added. */
function getSinglePairMode(pairMode: unknown): unknown {
  const modes = PairUtils.getPairMode(pairMode)
  if (modes.length > 1 || Array.isArray(pairMode)) return preferred.find((mode) => modes.includes(mode))
  return modes.length ? modes[0] : pairMode
}

/** Begins to add the device in the easiest way. */
async function fastPair({ navigation, pairData, recordObj, rePairMode, deviceid, goBackKey }: Product): Promise<void> {
  const mode = getSinglePairMode(rePairMode)
  const log = () => PairBurPointUtils._getFunctionByPairType('QrSoftApScreen', SOFT_AP, recordObj)
  if (!overHotspot.includes(mode)) {
    log()
    if (overBluetooth.includes(mode)) open(navigation, 'navigate', 'ScanBlueToothDeviceScreen', { deviceid, goBackKey })
    else tellUnsupported()
    return
  }
  await PairBurPointUtils.startPair(SOFT_AP)
  log() // the log of this pairing has just begun
  PairModePicker.softApTask?.stopPairTask()
  PairModePicker.softApTask = pairManager.createPairTask(SOFT_AP, new ApPairStepFactory())
  PairModePicker.softApTask.savePairInfo(pairData)
  navigation.navigate('ChooseWifiScreen', { pairType: SOFT_AP })
}

/** Lets the user choose a hub for the device. The returned text is the answer to the guide's web page. */
async function addZigbeeDevice(navigation: ScreenNavigation): Promise<string | undefined> {
  // the hub may be in a part of the home that hasn't arrived yet
  if (!findBridges().length && !(await requireWholeHome())) return undefined
  if (findBridges().length) {
    open(navigation, 'push', 'ZigbeeScanCodeAddDeviceScreen', { navigation })
    return 'showModal'
  }
  DialogUtil.createWarnDialog({ title: I18n.t('ADD_ZIGBEE_BRIDGE'), confirmCallBack: () => navigation.goBack() })
  return undefined
}

/** Opens the product's own guide, a web page that sends a message when the device is to be added. */
async function briskoPair({ isZigbeeSubDevice = false, laserData, ...product }: Guided): Promise<void> {
  const { navigation } = product
  const { pairingGuideUrl, defaultLang, availableLangs } = laserData
  const uri = convertToCurrentLanguageUrl(pairingGuideUrl, defaultLang, availableLangs)
  // its links may lead to any page
  const isGuide = (sender: string) => URL.canParse(sender) && new URL(sender).origin === new URL(uri).origin
  navigation.push('SystemBrowserScreen', {
    title: I18n.t('ADD_DEVICE'),
    alwaysOpenInApp: true,
    alwaysOpenWebview: true,
    webUrl: { uri },
    showLoading: true,
    onMessage(message: { type: string }, sender: string) {
      if (message.type !== StorageKeys.ADD_DEVICE || !isGuide(sender)) return undefined
      return isZigbeeSubDevice ? addZigbeeDevice(navigation) : fastPair(product)
    },
  })
}

/** Whether the app supports the product's type. Remembers the product for the next pages. */
async function isMatterSupported(key: string, vendorId: number, productId: number): Promise<boolean> {
  const products = MatterLocalStore.getInstance()
  if (products.getMatterProductInfoByVidAndPid(key)) return true
  const product = await MatterServerApi.getDCLMatterProduceInfo(vendorId, productId)
  if (!product) return true // the ledger doesn't list every product
  if (!matterDeviceIdMap[product.deviceTypeId]) return false
  await products.setMatterProductInfo(key, product)
  return true
}
const navigateToMatterPairScreen = (
  navigation: ScreenNavigation,
  vendorId: number,
  productId: number,
  code: string,
  isQrCode: boolean,
): void => open(navigation, 'navigate', 'MatterPreparePairingScreen', { vid: vendorId, pid: productId, code, isQrCode })

/** Reads a Matter code and opens the page that adds its device. */
async function startMatterPair(code: string, navigation: ScreenNavigation): Promise<void> {
  const isQrCode = code.includes('MT:')
  try {
    const { vendorId, productId } = await MatterSdkBridge.getSetupPayloadByCode(code, isQrCode)
    if (await isMatterSupported(`${vendorId}_${productId}`, vendorId, productId))
      navigateToMatterPairScreen(navigation, vendorId, productId, code, isQrCode)
    else tellUnsupported()
  } catch (error) {
    LogUtil.warn('PairModePicker ', 'matter ', (error as Error)?.message)
    DialogUtil.createNormalDialog({ desc: I18n.t('QR_CODE_INVALID') })
  } finally {
    LoadingUtil.hiddenLoading()
  }
}

/** Chooses the way to a device by what is known of its product. */
export const PairModePicker = {
  /** The pairing over the device's own network that a scanned code has begun. The next pages take it over. */
  softApTask: undefined as PairTask | undefined,
  getSinglePairMode,
  fastPair,
  briskoPair,
  startMatterPair,
  convertToCurrentLanguageUrl,
  navigateToMatterPairScreen,
}
