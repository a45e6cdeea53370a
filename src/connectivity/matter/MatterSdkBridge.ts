import { commandConnectTimeout, searchTimeout } from '../../core/config/matter'
import { CommonUtils } from '../../core/util/CommonUtils'
import { onNativeEvent } from '../../native/events'
import {
  type ClusterName,
  type Clusters,
  ConnectErrorCode,
  type ControllerInfo,
  createCluster,
  type DeviceHandle,
  type MatterAttribute,
  type MatterCodeType,
  type MatterEvents,
  MatterSdkModule,
  type NodeId,
  NormalErrorCode,
  PairErrorCode,
} from '../../native/matter'
import type { NativeFailure } from '../../native/types'
import { Exception } from './Exception'
import { type ConnectOptions, MatterConnections } from './MatterConnections'

type Report = MatterEvents['MatterAttributeReport']
interface Subscription {
  callBack(report: Report): void
  nodeid: NodeId
  subscribeStateCallBack(isSubscribed: boolean): void
}
interface PairOptions {
  codeType: MatterCodeType
}
let controllerInfo: ControllerInfo | undefined
const connections = new MatterConnections()
const subscriptions = new Map<DeviceHandle, Subscription>()

const listeners = new Map<string, () => void>()
/** Makes a function that sets the only listener to an event, in place of an earlier one. */
const listenTo =
  <E extends 'MatterCertificateRequest' | 'MatterAttestation' | 'MatterCommissioningInfo'>(name: E) =>
  (handler: (question: MatterEvents[E]) => unknown): void => {
    listeners.get(name)?.()
    listeners.set(name, onNativeEvent(name, handler as (question: unknown) => void))
  }

/** The certificates with which the app controls devices. Throws an error with this code if they aren't set yet. */
function getControllerInfo(code: number = PairErrorCode.PairErrorCodeNotSetControllerInfo): ControllerInfo {
  if (!controllerInfo) throw new Exception(code, 'not set controller info')
  return controllerInfo
}
const connect = async (nodeId: NodeId, options?: ConnectOptions): Promise<DeviceHandle> =>
  connections.connect(nodeId, getControllerInfo(ConnectErrorCode.ConnectErrorCodeNotSetControllerInfo), options)

/** Turns errors of the native module into an `Exception`. */
async function convertErrors<T>(work: () => Promise<T>): Promise<T> {
  try {
    return await work()
  } catch (error) {
    if (error instanceof Exception) throw error
    const { code, message } = error as NativeFailure
    throw new Exception(Number.parseInt(String(code), 10), message ?? '')
  }
}

/** Calls the phone's Matter controller. No other code does. */
export const MatterSdkBridge = {
  /** Begins to pass the devices' reports to the subscribers. Returns a function that stops this. */
  start(): () => void {
    const stops = [
      onNativeEvent('MatterAttributeReport', (report) => subscriptions.get(report.device)?.callBack(report)),
      onNativeEvent('MatterSubscriptionState', ({ device, isSubscribed }) =>
        subscriptions.get(device)?.subscribeStateCallBack(isSubscribed),
      ),
    ]
    return () => {
      for (const stop of stops) stop()
    }
  },

  /** Sets the certificates with which the app controls devices; none after a sign-out. */
  async setControllerInfo(info?: ControllerInfo): Promise<void> {
    controllerInfo = info
  },
  hasControllerInfo: (): boolean => Boolean(controllerInfo),
  /** The id of the app's fabric, the group of Matter devices that it controls. */
  getAppCompressedFabricId: async (): Promise<string> => MatterSdkModule.getAppCompressedFabricId(getControllerInfo()),

  // Commissioning: adding a device. These three set the only listener to one of its events.
  /** Sets who gets the new device its certificates, when it asks for them. */
  setNOCChainGenerationCallBack: listenTo('MatterCertificateRequest'),
  /** Sets who checks the certificates by which the new device proves its maker. */
  setPaaCheckCompleteCallback: listenTo('MatterAttestation'),
  /** Sets who learns which product the new device is. */
  setOnReadCommissiongCallBack: listenTo('MatterCommissioningInfo'),
  async createKeyPairAndCSR(): Promise<{ csr: string }> {
    try {
      return await MatterSdkModule.createKeyPairAndCSR()
    } catch {
      throw new Exception(NormalErrorCode.NormalErrorCodeCantCreateKeyPair, 'cant create key pair')
    }
  },
  shutdownCommissioning: async () => MatterSdkModule.shutdownCommissioning(getControllerInfo()),
  /** Ends the Bluetooth connection over which a device was added. */
  releaseBluetoothGatt: async () => MatterSdkModule.releaseBluetoothGatt(getControllerInfo()),
  /** Adds a device that is on the network already. */
  pairDeviceWithAddress: (address: string, setupCode: string, options: PairOptions) =>
    convertErrors(async () => MatterSdkModule.pairDeviceWithAddress(address, setupCode, getControllerInfo(), options)),
  /** `pairDeviceWithAddress` with one more value, for iPhones. No page uses it. */
  pairDeviceWithAddressWithIOS: (a: unknown, b: unknown, c: unknown, options: PairOptions) =>
    convertErrors(async () => MatterSdkModule.pairDeviceWithAddress(a, b, c, getControllerInfo(), options)),
  /** Prepares the controller of iPhones. No page uses it. */
  setiOSDeviceControllerDelegate: () => convertErrors(() => MatterSdkModule.setDeviceControllerDelegate()),
  /** Adds a device over Bluetooth, and connects it to the Wi-Fi. */
  pairDeviceWithBLE: async (
    code: string,
    nodeId: NodeId,
    options: PairOptions & { wifiMessage: { ssid: string; password: string } },
  ) => MatterSdkModule.pairDeviceWithBLE(code, getControllerInfo(), nodeId, options),
  /** Goes on adding a device, once its certificates are checked: the phone waits after the event MatterAttestation. */
  continuePairDevice: (devicePtr: unknown) => MatterSdkModule.continuePairDevice(devicePtr),
  /** Gives the phone the certificates for which MatterCertificateRequest has asked. */
  onNOCChainGeneration: (chain: Parameters<typeof MatterSdkModule.onNOCChainGeneration>[0]) =>
    MatterSdkModule.onNOCChainGeneration(chain),
  stopDevicePairing: (nodeId: NodeId) => MatterSdkModule.stopDevicePairing(nodeId),
  unPairDevice: async (nodeId: NodeId) =>
    MatterSdkModule.unPairDevice(getControllerInfo(ConnectErrorCode.ConnectErrorCodeNotSetControllerInfo), nodeId),
  /** Reads what a pairing code says about the device. */
  getSetupPayloadByCode: (code: string, isQrCode: boolean) => MatterSdkModule.getSetupPayloadByCode(code, isQrCode),

  /** Searches the network for the device with this pairing code. */
  async searchMatterDevice(code: string, options: { timeout?: number } = {}) {
    const stop = () => void MatterSdkModule.stopSearchMatterDevice().catch(() => undefined)
    const timer = setTimeout(stop, options.timeout ?? searchTimeout)
    try {
      return await MatterSdkModule.searchMatterDevice(code, options)
    } finally {
      clearTimeout(timer)
    }
  },
  stopSearchMatterDevice: () => MatterSdkModule.stopSearchMatterDevice(),

  // Nodes of the app's fabric
  /** Ends the connection to a node, and its reports. */
  manuallyDisconnectNode(nodeId: NodeId): Promise<void> {
    for (const [device, { nodeid }] of subscriptions) if (nodeid === nodeId) subscriptions.delete(device)
    return connections.drop(nodeId)
  },
  /** Connects to a node for one command. Returns the operations of one of its clusters. */
  async createClusterAndConnect<C extends ClusterName>(type: C, nodeId: NodeId): Promise<Clusters[C]> {
    return createCluster(type, await CommonUtils.timeoutCall(connect, commandConnectTimeout, nodeId))
  },
  /** Like `createClusterAndConnect`, but the connection stays open. */
  async createClusterAndConnectAndKeepAlive<C extends ClusterName>(type: C, nodeId: NodeId): Promise<Clusters[C]> {
    return createCluster(type, await connect(nodeId, { keepAlive: true }))
  },
  /** Lets another app add the node, too. */
  openCommisioningWindow: async (nodeId: NodeId, options: object = {}) =>
    MatterSdkModule.openCommisioningWindow(await connect(nodeId), options),

  /** Subscribes to a device's attributes. The first reports may come before this resolves. */
  async SubscribeDeviceStates(
    nodeid: NodeId,
    attributes: MatterAttribute[],
    callBack: Subscription['callBack'],
    options: object,
    subscribeStateCallBack: Subscription['subscribeStateCallBack'],
  ): Promise<void> {
    const device = await connect(nodeid)
    const subscription = { callBack, nodeid, subscribeStateCallBack }
    subscriptions.set(device, subscription)
    try {
      await MatterSdkModule.registerDeviceStateChange(device, attributes, options)
    } catch (error) {
      if (subscriptions.get(device) === subscription) subscriptions.delete(device)
      throw error
    }
  },
}
