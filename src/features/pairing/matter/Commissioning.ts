import { observableRef, runInAction } from 'mobx'
import { MatterDeviceType } from '../../../connectivity/matter/matterIds'
import { MatterLocalStore, type ProductInfo } from '../../../connectivity/matter/MatterLocalStore'
import {
  type EndpointInfo,
  getInitCutomMatterParams,
  getMatterEndpointList,
  matterMatterEndpointListCheck,
  prepareMatterControllerFunc,
  prepareMatterPAAFunc,
  verifyPaaList,
} from '../../../connectivity/matter/MatterPairUtils'
import { MatterSdkBridge } from '../../../connectivity/matter/MatterSdkBridge'
import { MatterServerApi } from '../../../connectivity/matter/MatterServerApi'
import { findHigherPriorityDeviceTypeId, matterDeviceIdMap } from '../../../connectivity/matter/MatterTypeUtils'
import { MatterHubManager } from '../../../connectivity/pairing/MatterHubManager'
import { MatterPairErrorCode as errors } from '../../../connectivity/pairing/MatterPairErrorCode'
import type { FailureKind, PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import { type BridgedDevice, parseBridgeNodeList } from '../../../connectivity/pairing/parseBridgeNodeList'
import { LogUtil } from '../../../core/log/LogUtil'
import { I18n } from '../../../core/texts/I18n'
import { CommonUtils } from '../../../core/util/CommonUtils'
import { md5Hex } from '../../../core/util/crypto'
import { onNativeEvent } from '../../../native/events'
import {
  type MatterCodeType,
  type MatterEvents,
  type NodeId,
  PairErrorCode,
  QXMattertSupportBridge,
  type SetupPayload,
} from '../../../native/matter'
import { phone } from '../../../native/phone'
import { reloadHome } from '../../../things/model/homepage'
import { homeStore } from '../../../things/model/HomeStore'
import type { ServerItem } from '../../../things/templates/template'
import { DialogUtil } from '../../../ui/dialogs/DialogUtil'
import { toast } from '../../../ui/toasts/ToastUtil'
import type { Added } from '../run/leave'
import type { RowStatus } from '../run/PairRun'
import { findInHomes } from '../run/registration'

/** How a device was found: at an address of the network, or over Bluetooth. */
export interface FoundDevice {
  type: string
  address?: string
}
/** What is needed to add a Matter device. */
export interface CommissioningOptions {
  device?: FoundDevice
  wifi: { ssid: string; password: string }
  code: string
  isQrCode: boolean
  /** The numbers of the maker and of the product, from the code. */
  vid: number
  pid: number
}
/** Why a Matter device couldn't be added. */
export interface MatterFailure {
  entry: PairErrorEntry
  /** The reason, if more is known than `entry` says. */
  kind?: FailureKind
  /** The device is still in the app's fabric: no search finds it there. */
  needsReset?: boolean
}
/** Callbacks for the page. */
interface Listener {
  failed(failure: MatterFailure): void
  /** `others`: how many devices a bridge has behind it. */
  added(device: Added, others?: number): void
}
type NodeInfo = Parameters<typeof MatterSdkBridge.onNOCChainGeneration>[0]

class Failure extends Error {
  constructor(
    readonly entry: PairErrorEntry,
    readonly kind?: FailureKind,
  ) {
    super(entry.NAME)
  }
}
/** Why the cloud has sent nothing useful: it hasn't answered, or it has refused. */
const getKind = (answer: unknown): FailureKind => (answer === undefined ? 'noCloud' : 'refused')
const { aggregator } = MatterDeviceType
/** The first iOS version that reports enough about a product to check it before it is added. */
const firstFullSystem = 16.4
const isOldIPhone = (): boolean => phone.isIOS && parseFloat(phone.systemVersion) < firstFullSystem
/** Whether the device couldn't join the Wi-Fi that it was given. */
const isForWifi = (error: unknown): boolean =>
  Number((error as { code?: unknown })?.code) === PairErrorCode.PairErrorCodeInvalidWifiMessage
/** In milliseconds. After this time without an answer from the native Matter module the run fails. */
const maxSilence = 180_000
/** In milliseconds. The user waits for this before the app says why the device couldn't be added. */
const maxRemoval = 20_000
const warn = (what: string, error: unknown) => LogUtil.warn('Commissioning ', what, ' ', (error as Error)?.message)
/** Asks the device; undefined if it refuses, or doesn't answer in that time. */
const inTime = <T>(ask: () => Promise<T>, time = maxSilence): Promise<T | undefined> =>
  CommonUtils.timeoutCall(ask, time).catch((error: unknown) => {
    warn('ask', error)
    return undefined
  })

/**
 * The run that gets the native module's questions. It ignores those that come before it pairs: they are for an earlier run.
 */
const runs: { current?: Commissioning } = {}
let isListening = false
/** Passes the native module's questions to the current run. */
function listen(): void {
  if (isListening) return
  isListening = true
  const getAsked = () => (runs.current?.isPairing ? runs.current : undefined)
  MatterSdkBridge.setNOCChainGenerationCallBack((question) => getAsked()?.certify(question))
  MatterSdkBridge.setPaaCheckCompleteCallback((question) => getAsked()?.verify(question))
  MatterSdkBridge.setOnReadCommissiongCallBack((info) => getAsked()?.rememberProduct(info))
}

/** Takes a Matter device into the app's fabric (the Matter devices that it may control), then into the user's home. */
export class Commissioning {
  static readonly rows = ['CONNECTING_DEVCIE', 'VERIFYING_DEVCIE', 'ADDING_DEVCIE'] as const
  @observableRef accessor rows: readonly RowStatus[] = ['READY', 'READY', 'READY']
  /** The native module is pairing the device. */
  isPairing = false
  private isOver = false
  /** Whether the device's certificate is valid. */
  private isVerified = true
  /**
   * Where the device is. One in the fabric alone has to leave it again, or no search finds it. `asked`: the cloud hasn't
   * said yet whether it has added the device.
   */
  private place: 'outside' | 'fabric' | 'asked' | 'home' = 'outside'
  /** The adding to the home, once it has begun. */
  private registration?: Promise<void>
  /** The removal from the fabric, once it has begun. */
  private removal?: Promise<unknown>
  private assignedId?: NodeId
  private node?: NodeInfo
  private product?: SetupPayload
  /** The digest of the device's certificate, which the cloud stores. */
  private digest = ''
  private dialog?: { close(): void }
  /** Fails the run if the native module is silent for too long. */
  private silence?: ReturnType<typeof setTimeout>
  /** What is to be called when the run ends. */
  private readonly stops: (() => void)[] = []
  /** iPhone: the system pairs the device first, and reports the name that the user has given it. */
  private readonly system = { hasBegun: false, isPaired: false, name: undefined as string | undefined }

  constructor(
    private readonly options: CommissioningOptions,
    private readonly listener: Listener,
  ) {}

  /** Ends the current row and begins the next one. */
  private advance(): void {
    const place = this.rows.indexOf('START')
    const next = this.rows.map((row, index): RowStatus => {
      if (place >= 0 && index === place) return 'END'
      return index === place + 1 ? 'START' : row
    })
    runInAction(() => (this.rows = next))
  }
  private get codeType(): MatterCodeType {
    return this.options.isQrCode ? 'qrcode' : 'maunalPairCode'
  }

  async start(): Promise<void> {
    runs.current = this
    listen()
    this.advance()
    try {
      const isReady = await prepareMatterControllerFunc()
      this.assignedId = await MatterServerApi.getServeMatterNodeId()
      if (this.isOver) return
      if (!isReady) return await this.fail(errors.ReqControllerOrDCLPAAFail)
      if (!this.assignedId) return await this.fail(errors.ReqDeviceNodeIdFail)
      if (!this.options.device) return await this.fail(errors.findedDeviceIsNull)
      if (phone.isIOS) return await this.startInSystem()
      const { device, code } = this.options
      const { codeType } = this
      if (device.type === 'address')
        await this.pair(MatterSdkBridge.pairDeviceWithAddress(device.address ?? '', code, { codeType }))
      else await this.pairOverBluetooth(code)
      void this.register()
    } catch (error) {
      warn('start', error)
      await this.fail(errors.AddDeviceTimeout, isForWifi(error) ? 'wifi' : undefined)
    }
  }
  private pairOverBluetooth(code: string) {
    const { wifi: wifiMessage } = this.options
    return this.pair(
      MatterSdkBridge.pairDeviceWithBLE(code, this.assignedId!, { wifiMessage, codeType: this.codeType }),
    )
  }
  /** Waits until the device is in the app's fabric. */
  private async pair(work: Promise<unknown>): Promise<void> {
    this.isPairing = true
    this.awaitModule()
    await work.finally(() => clearTimeout(this.silence))
    this.place = 'fabric'
    if (this.isOver) await this.removeFromFabric()
  }
  /** Starts the time in which the native module has to answer. */
  private awaitModule(): void {
    clearTimeout(this.silence)
    if (!this.isOver) this.silence = setTimeout(() => void this.fail(errors.AddDeviceTimeout), maxSilence)
  }
  /** Lets an iPhone's system add the device first, then adds it to the user's home. */
  private async startInSystem(): Promise<void> {
    const { system } = this
    const takeName = (name = '') => {
      const isFirst = system.name === undefined
      system.name = name
      if (system.isPaired && isFirst) void this.register(name)
    }
    this.stops.push(
      onNativeEvent('QXMatterSupportStartCommissionDeviceNotificaiton', async (payload) => {
        system.hasBegun = true
        try {
          await this.pairOverBluetooth(payload)
          system.isPaired = true
          if (system.name !== undefined) void this.register(system.name)
          else this.silence = setTimeout(() => takeName(), maxSilence) // it is added without one, too
        } catch (error) {
          warn('pair', error)
          if (this.node) this.place = 'fabric' // with its certificates it may be in there already
          await this.fail(errors.findedDeviceIsNull, isForWifi(error) ? 'wifi' : undefined)
        }
      }),
      onNativeEvent('QXMatterSupportStartSetNameNotificaiton', (name) => takeName(name)),
    )
    await QXMattertSupportBridge.openMatterSupport(homeStore.currentHome.name, this.options.code, this.codeType)
    if (!system.hasBegun && !system.isPaired) throw new Error('the system has added nothing')
  }

  // What the native module asks

  /** Notes what the device has said about its product, to look up the type later. */
  rememberProduct(info: SetupPayload): void {
    this.product = info
  }
  /** Checks the device's certificate. If its maker isn't on the newest list the user decides. */
  async verify({ devicePtr, paiAkid, dac, pai }: MatterEvents['MatterAttestation']): Promise<void> {
    this.digest = md5Hex(dac)
    this.advance()
    const isKnown = () => verifyPaaList(paiAkid, { pai, dac })
    const goOn = () => {
      if (this.isOver) return
      this.advance()
      this.awaitModule()
      void MatterSdkBridge.continuePairDevice(devicePtr).catch((error: unknown) => {
        warn('continue', error)
        void this.fail(errors.AddDeviceTimeout)
      })
    }
    this.isVerified = isKnown()
    if (this.isVerified) return goOn()
    // its maker may be newer than the list
    const isListFresh = await prepareMatterPAAFunc(true).catch(() => false)
    if (this.isOver) return
    if (!isListFresh) return this.fail(errors.ReqControllerOrDCLPAAFail)
    if (isKnown()) return goOn()
    clearTimeout(this.silence) // the user may take time
    this.dialog = DialogUtil.createWarnDialog({
      title: I18n.t('MATTER_NOT_VERIFY_HINT'),
      desc: I18n.t('YOU_ADDING_NOT_VERIFY_MATTER_HAS_RISK'),
      confirmText: I18n.t('STILL_ADDING'),
      cancelText: I18n.t('CANCEL'),
      confirmCallBack: goOn,
      cancelCallBack: () => void this.fail(errors.UserCancelByPaaVerifyFaild),
    })
  }
  /** Gives the device the certificates that it needs in the app's fabric. */
  async certify({ csr }: MatterEvents['MatterCertificateRequest']): Promise<void> {
    const mustCheck = !isOldIPhone() && this.isVerified
    const isServed = !mustCheck || (await this.isServed())
    if (!isServed) return this.fail(errors.matterNotSupport, isServed === undefined ? 'noCloud' : undefined)
    const certificates = await MatterServerApi.getServeDeviceMatterCerts({ matterNodeId: this.assignedId, csr })
    if (this.isOver) return
    if (!certificates) return this.fail(errors.AddDeviceTimeout, getKind(certificates))
    const { adminSubject } = MatterLocalStore.getInstance().getMatterControllerInfo() ?? {}
    if (!adminSubject) return this.fail(errors.AddDeviceTimeout)
    const { matterNodeId: nodeid, rcacCert: rcac, nocCert: noc, matterFabricId: fabricId } = certificates
    this.node = { nodeid, rcac, noc, adminSubject, fabricId }
    this.awaitModule()
    try {
      await MatterSdkBridge.onNOCChainGeneration(this.node)
    } catch (error) {
      warn('certificates', error)
      await this.fail(errors.AddDeviceTimeout)
    }
  }

  // The product

  /** The product's key in the phone's list of Matter products. */
  private get key(): string | undefined {
    return this.product && `${this.product.vendorId}_${this.product.productId}`
  }
  /** Whether the user's hubs support the product; undefined when the public list of products doesn't answer. */
  private async isServed(): Promise<boolean | undefined> {
    const { key, product } = this
    if (!key || !product) return false
    const store = MatterLocalStore.getInstance()
    if (store.getMatterProductInfoByVidAndPid(key)) return true
    const info = await MatterServerApi.getDCLMatterProduceInfo(product.vendorId, product.productId)
    if (info === undefined) return undefined
    const served = MatterHubManager.getInstance().getHubsIntersectionArray(Object.keys(matterDeviceIdMap))
    if (!info || !served.includes(String(info.deviceTypeId))) return false
    await store.setMatterProductInfo(key, info)
    return true
  }
  /** The type of the product. Without a valid certificate only the device's endpoints show it. */
  private async getProduct(node: NodeInfo): Promise<ProductInfo | undefined> {
    const { vid, pid } = this.options
    if (!isOldIPhone() && this.isVerified)
      return MatterLocalStore.getInstance().getMatterProductInfoByVidAndPid(this.key ?? `${vid}_${pid}`)
    const endpoints = await inTime(() => getMatterEndpointList(node))
    const types = endpoints?.flatMap(({ deviceType }) => deviceType) ?? []
    if (!types.length) return undefined
    const best = findHigherPriorityDeviceTypeId(types)
    if (!best) throw new Failure(errors.matterNotSupport) // the app doesn't know its kind
    const { vendorId = vid, productId = pid } = this.product ?? {}
    return { deviceTypeId: Number(best), vid: vendorId, pid: productId }
  }

  // The home

  /** Begins to add the device to the home. Closing the page waits for this. */
  private register = (name?: string): Promise<void> => (this.registration = this.bringHome(name))
  /** Adds the device to the user's home, with those behind it if it is a bridge. */
  private async bringHome(name?: string): Promise<void> {
    if (this.isOver) return
    try {
      const { node } = this
      const product = node && (await this.getProduct(node))
      if (!node || !product) throw new Failure(errors.matterProductInfoIsNull)
      const endpoints = await inTime(() => matterMatterEndpointListCheck(product, node))
      if (!endpoints) throw new Failure(errors.matterEndpointInfoGetFaild)
      if (!MatterHubManager.getInstance().checkIsSuitableHubByServiceList(product))
        throw new Failure(errors.matterNotSupport)
      const isBridge = Number(product.deviceTypeId) === aggregator
      const behind = isBridge ? await inTime(() => parseBridgeNodeList(node.nodeid, endpoints)) : []
      if (!behind) throw new Failure(errors.matterEndpointInfoGetFaild)
      if (this.isOver) return
      const added = await this.addToHome(product, node, endpoints, name)
      await this.addOthers(added.deviceid, node.nodeid, behind)
      if (this.isOver) {
        toast('PAIR_ERROR_UNFINISHED')
        return reloadHome()
      }
      this.advance()
      this.close()
      this.listener.added(added, isBridge ? behind.length : undefined)
    } catch (error) {
      warn('register', error)
      const { entry, kind } = error instanceof Failure ? error : { entry: errors.matterRegisterFaild, kind: undefined }
      await this.fail(entry, kind)
    }
  }
  /** Adds the device itself. If the cloud's answer is lost, looks for the device in the user's homes. */
  private async addToHome(
    product: ProductInfo,
    node: NodeInfo,
    endpoints: EndpointInfo[],
    name?: string,
  ): Promise<Added> {
    // its other endpoints have nothing to switch, or belong to devices behind it
    const own = endpoints.filter(({ deviceType }) => deviceType.map(Number).includes(Number(product.deviceTypeId)))
    const params = getInitCutomMatterParams(product, node, own)
    const { id: familyid } = homeStore.currentHome
    const fields = { familyid, matterNodeId: node.nodeid, dacDigest: this.digest, params, ...(name && { name }) }
    if (!params) throw new Failure(errors.matterRegisterFaild)
    this.place = 'asked'
    const reply = await MatterServerApi.addServerPartnerMatterDevice(fields)
    const isIt = ({ params: state }: ServerItem['itemData']) =>
      state?.['matterNodeId'] === node.nodeid && !state['parentid'] // not what stands behind it
    const found = reply?.itemData ? reply : await findInHomes(isIt)
    if (!found) {
      const isRefused = reply !== undefined && found === undefined
      if (isRefused) this.place = 'fabric'
      throw new Failure(errors.matterRegisterFaild, isRefused ? 'refused' : 'noCloud')
    }
    const added = found.itemData
    this.place = 'home'
    return { deviceid: added.deviceid, defaultName: name || added.name || '', uiid: added.extra?.uiid }
  }
  /** Adds the devices behind a Matter bridge. The next load of the home shows which of them were added. */
  private async addOthers(parentid: string, matterNodeId: NodeId, behind: readonly BridgedDevice[]): Promise<void> {
    for (const { endpointValue, endpointList, deviceType: matterType } of behind) {
      const fields = { parentid, matterNodeId, subDeviceEndpointValue: endpointValue, matterType, endpointList }
      await MatterServerApi.addServerPartnerMatterSubDevice(fields)
    }
  }

  // Ends

  private async fail(entry: PairErrorEntry, kind?: FailureKind): Promise<void> {
    if (this.isOver) return this.removeFromFabric() // the device may have joined it after the run had ended
    this.isOver = true // whatever comes now comes too late
    await this.removeFromFabric()
    if (runs.current !== this) return // the page was closed meanwhile
    const needsReset = this.place !== 'outside'
    this.close()
    this.listener.failed({ entry, ...(kind && { kind }), ...(needsReset && { needsReset }) })
  }
  /** Removes the device from the app's fabric, so that the next search finds it. */
  private async removeFromFabric(): Promise<void> {
    const { node } = this
    if (!node || this.place !== 'fabric') return
    this.removal ??= MatterSdkBridge.unPairDevice(node.nodeid).then(() => (this.place = 'outside'))
    await inTime(() => this.removal!, maxRemoval)
  }
  /** Ends the run and cleans up. If one step of that fails, the others are still done. */
  close(): void {
    this.isOver = true
    clearTimeout(this.silence)
    if (runs.current !== this) return
    runs.current = undefined
    this.dialog?.close()
    for (const stop of this.stops.splice(0)) stop()
    const quietly = (step: Promise<unknown>) => void step.catch((error: unknown) => warn('close', error))
    quietly(MatterSdkBridge.releaseBluetoothGatt())
    const shutDown = async () => {
      if (this.place === 'asked') await this.registration // if the cloud refuses the device, the native module has to remove it
      await this.removeFromFabric()
      if (!runs.current) await MatterSdkBridge.shutdownCommissioning()
    }
    if (this.place !== 'home') quietly(shutDown())
    if (this.node) quietly(MatterSdkBridge.stopDevicePairing(this.node.nodeid))
  }
}
