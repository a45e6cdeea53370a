import { nativeModule } from './registry'
import type { Done } from './types'

/** Whether a Matter code was read from a QR code, whose text begins with "MT:", or is one of digits. */
export type MatterCodeType = 'qrcode' | 'maunalPairCode'
/** The lasting id of a Matter device in the app's fabric. */
export type NodeId = string
/** Identifies a connected Matter device in later calls. */
export type DeviceHandle = string
/** Certificates and identity of the app as a Matter controller. Only the native module reads the other fields. */
export interface ControllerInfo {
  /** The app's own node id, which new devices accept as their administrator. */
  adminSubject: string
  [key: string]: unknown
}
export interface MatterAttribute {
  endpointId: number | string
  clusterId: number
  attributeId: number
}
export interface SetupPayload {
  vendorId: number
  productId: number
}

/** The phone's own Matter set-up (iOS). */
export interface QXMattertSupportBridge {
  /**
   * Lets the phone add the device with this code. If it resolves before the event `QXMatterSupportStartCommission…`, the user
   * has cancelled or it has failed.
   */
  openMatterSupport(homeName: string, code: string, codeType: MatterCodeType): Promise<Done>
}
export const QXMattertSupportBridge = nativeModule<QXMattertSupportBridge>('QXMattertSupportBridge')

/**
 * Adds Matter devices to the app's own fabric, and controls them. Failures carry one of the numbers below as `code`. What a
 * commissioning reports comes as `Matter…` events.
 */
export interface MatterSdkModule {
  connectNode(nodeId: NodeId, info: ControllerInfo, options: { keepAlive?: boolean } | undefined): Promise<DeviceHandle>
  disconnectNode(device: DeviceHandle): Promise<Done>
  /** Starts the phone's controller anew, after a failed connection. */
  useNewDeviceController(info: ControllerInfo): void
  /** Subscribes to values of a device. Reports come as MatterAttributeReport and MatterSubscriptionState. */
  registerDeviceStateChange(device: DeviceHandle, attributes: MatterAttribute[], options: object): Promise<Done>
  /** Lets another app add the device for a while. Returns the codes for that. */
  openCommisioningWindow(device: DeviceHandle, options: object): Promise<{ manualPairingCode: string; qrCode: string }>
  /** The id of the app's own fabric, in hexadecimal digits. */
  getAppCompressedFabricId(info: ControllerInfo): Promise<string>
  /** Calls an operation of a cluster. Use `createCluster` instead. */
  callCluster(device: DeviceHandle, cluster: ClusterName, method: string, args: unknown[]): Promise<unknown>

  createKeyPairAndCSR(): Promise<{ csr: string }>
  /** Finds the device with this set-up code. `type` is "address" on the IP network; anything else means Bluetooth. */
  searchMatterDevice(code: string, options: { timeout?: number }): Promise<{ type: string; address?: string }>
  stopSearchMatterDevice(): Promise<Done>
  /**
   * Adds a device that is on the network already. Android: address, set-up code, info, options. iOS: three values of the
   * caller, info, options.
   */
  pairDeviceWithAddress(
    ...args:
      | [address: string, setupCode: string, info: ControllerInfo, options: { codeType: MatterCodeType }]
      | [a: unknown, b: unknown, c: unknown, info: ControllerInfo, options: { codeType: MatterCodeType }]
  ): Promise<Done>
  pairDeviceWithBLE(
    codeOrPayload: string,
    info: ControllerInfo,
    nodeId: NodeId,
    options: { wifiMessage: { ssid: string; password: string }; codeType: MatterCodeType },
  ): Promise<Done>
  /** Continues a commissioning, which waits after the event MatterAttestation. */
  continuePairDevice(devicePtr: unknown): Promise<Done>
  /** Hands over the certificates that MatterCertificateRequest has asked for: `noc` the device's, `rcac` the fabric's. */
  onNOCChainGeneration(chain: {
    nodeid: NodeId
    rcac: string
    noc: string
    adminSubject: string
    fabricId: string
  }): Promise<Done>
  stopDevicePairing(nodeId: NodeId): Promise<Done>
  getSetupPayloadByCode(code: string, isQrCode: boolean): Promise<SetupPayload>
  /** Prepares the controller of iPhones; no page uses it. */
  setDeviceControllerDelegate(): Promise<Done>
  /** Stops whatever the phone is adding, without naming a device. */
  shutdownCommissioning(info: ControllerInfo): Promise<Done>
  releaseBluetoothGatt(info: ControllerInfo): Promise<Done>
  /** Removes the node from the fabric. */
  unPairDevice(info: ControllerInfo, nodeId: NodeId): Promise<Done>
}
export const MatterSdkModule = nativeModule<MatterSdkModule>('MatterSdkModule')

/** The operations of each cluster; all but the last take the endpoint first. */
export interface Clusters {
  ClusterTypeDescription: {
    getEndpointList(): Promise<number[]>
    getServerClusterList(endpoint: number): Promise<number[]>
    getClientClusterList(endpoint: number): Promise<number[]>
    getDeviceTypeList(endpoint: number): Promise<string[]>
    /** The endpoints behind a bridged node. */
    getEndpointListByEndpointId(endpoint: number): Promise<number[]>
  }
  /** The app calls no operation of it, and only gets its reports: whether a device behind a bridge is reachable. */
  BasicInfoCluster: object
  ClusterTypeOnOff: { sendOn(endpoint: number): Promise<Done>; sendOff(endpoint: number): Promise<Done> }
  LevelControlCluster: {
    sendLevelControl(endpoint: number, level: number): Promise<Done>
    getFeatureMap(endpoint: number): Promise<number>
    getMinLevel(endpoint: number): Promise<number>
    getMaxLevel(endpoint: number): Promise<number>
  }
  ColorControlCluster: {
    sendColorXYControl(endpoint: number, x: number, y: number): Promise<Done>
    sendColorControl(endpoint: number, hue: number, saturation: number): Promise<Done>
    sendColorTemperatureControl(endpoint: number, mireds: number): Promise<Done>
    getFeatureMap(endpoint: number): Promise<number>
    /** The coldest and the warmest white, in mireds. */
    getCTPhyMin(endpoint: number): Promise<number>
    getCTPhyMax(endpoint: number): Promise<number>
    getCurrentColorMode(endpoint: number): Promise<number>
  }
  /** Ends the time in which another app can add the device. */
  ClusterTypeAdminCommissioning: { revokeCommissioning(): Promise<Done> }
}
export type ClusterName = keyof Clusters

/** An object with the operations of one cluster of a connected node. */
export const createCluster = <C extends ClusterName>(cluster: C, device: DeviceHandle): Clusters[C] =>
  new Proxy({} as Clusters[C], {
    get: (_, method) =>
      typeof method === 'symbol' || method === 'then' || method === 'toJSON'
        ? undefined
        : (...args: unknown[]) => MatterSdkModule.callCluster(device, cluster, method, args),
  })

export enum PairErrorCode {
  PairErrorCodeSuccess = 0,
  PairErrorCodeNotSetControllerInfo = 256,
  PairErrorCodeInvalidPayload = 257,
  PairErrorCodeInvalidControllerInfo = 258,
  PairErrorCodeTimeout = 259,
  PairErrorCodeInvalidWifiMessage = 264,
}
export enum ConnectErrorCode {
  ConnectErrorCodeSuccess = 0,
  ConnectErrorCodeNotSetControllerInfo = 256,
}
export enum ControlErrorCode {
  ControlErrorCodeNotSetControllerInfo = 256,
  ControlErrorCodeGetServerClusterListError = 263,
  ControlErrorCodeOpenCommissionWindowFail = 265,
  ControlErrorCodeUnPairDeviceFail = 272,
  ControlErrorCodeCloseCommissionWindowFail = 273,
}
export enum SearchErrorCode {
  SearchErrorCodeInvalidPayload = 257,
  SearchErrorCodeNOPermission = 260,
  SearchErrorCodeCantCreateScanner = 261,
  SearchErrorCodeBLEScanFail = 262,
}
export enum NormalErrorCode {
  NormalErrorCodeCantCreateKeyPair = 0,
}

export interface MatterEvents {
  /** The phone has found the device: its code, for `pairDeviceWithBLE`. This and the next may come in either order. */
  QXMatterSupportStartCommissionDeviceNotificaiton: string
  /** The name that the user gave the device. */
  QXMatterSupportStartSetNameNotificaiton: string
  MatterCommissioningInfo: SetupPayload
  /**
   * The certificates by which a new device proves its maker: `dac` its own, `pai` its maker's, `paiAkid` the id of the key
   * that has signed `pai`. The app checks them, then calls `continuePairDevice`.
   */
  MatterAttestation: { devicePtr: unknown; paiAkid: string; dac: string; pai: string }
  /** The device asks for its certificates in the app's fabric: `onNOCChainGeneration` hands them over. */
  MatterCertificateRequest: { csr: string }
  MatterAttributeReport: {
    device: DeviceHandle
    nodeId: NodeId
    endpointValue: number | string
    clusterType: ClusterName
    matterParams: { clusterId: number; attributeId: number }
    value: unknown
  }
  MatterSubscriptionState: { device: DeviceHandle; isSubscribed: boolean }
}
