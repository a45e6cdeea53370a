import { ledgerAddress } from '../../core/config/matter'
import { registrationTimeout } from '../../core/config/pairing'
import { Fetch } from '../http/Fetch'
import { request, type RequestDescription, send } from '../http/request'
import { askTwice } from '../http/secondTry'
import type { ApprovedCertificate, ProductInfo } from './MatterLocalStore'

type Fields = Record<string, unknown>
/** The certificates by which a device belongs to the user's fabric. */
export interface OperationalCertificates {
  /** The device's own certificate. */
  nocCert: string
  /** The certificate of the fabric, which has signed the other one. */
  rcacCert: string
  matterFabricId: string
  matterNodeId: string
}

const requests = {
  nodeId: request<Fields, { matterNodeId: string }>({ method: 'POST', path: 'MATTER_NODE_ID' }),
  appCerts: request<Fields, OperationalCertificates & Fields>({ method: 'POST', path: 'MATTER_APP_CERTS' }),
  deviceCerts: request<Fields, OperationalCertificates>({ method: 'POST', path: 'MATTER_DEVICE_CERTS' }),
  device: request<Fields, any>({ method: 'POST', path: 'MATTER_DEVICE' }),
  subDevice: request<Fields, any>({ method: 'POST', path: 'MATTER_SUB_DEVICE' }),
  hubs: request<Fields, { hubs: any[] }>({ method: 'GET', path: 'MATTER_REACHABLE_HUBS' }),
  devices: request<Fields, { devices: any[] }>({ method: 'GET', path: 'MATTER_REACHABLE_DEVICES' }),
  deviceId: request<Fields, any>({ method: 'GET', path: 'MATTER_DEVICE_ID' }),
}

/** Sends a request for registering a device; a second time if there is no answer soon. */
const sendTwice = <Data>(description: RequestDescription<Fields, Data>, params: Fields, at: string) =>
  askTwice(() => send({ ...description, timeout: registrationTimeout }, params, { at }))

const notFound = 404
/** Reads from the public list of Matter products. */
const readLedger = <Data>(path: string): Promise<Data> =>
  askTwice((onAnswer) => Fetch<Data>(`${ledgerAddress}/dcl/${path}`, {}, undefined, false, { onAnswer }))

/** Requests about Matter devices to the cloud, and to the public list of products. */
export const MatterRequests = {
  /** Gets the id that a new device will have among the user's Matter devices. */
  getMatterNodeId: (params: Fields, at: string) => sendTwice(requests.nodeId, params, at),
  /** Gets the certificates with which the app itself controls the user's Matter devices. */
  getAppMatterCerts: (params: Fields, at: string) => sendTwice(requests.appCerts, params, at),
  getDeviceMatterCerts: (params: Fields, at: string) => sendTwice(requests.deviceCerts, params, at),
  addPartnerMatterDevice: (params: Fields, at: string) => sendTwice(requests.device, params, at),
  /** Adds a device behind a Matter bridge to the user's home. */
  addPartnerMatterSubDevice: (params: Fields, at: string) => sendTwice(requests.subDevice, params, at),
  /** The hubs through which the cloud can reach these devices. */
  getMatterReachableHubs: (params: Fields, at: string) => send(requests.hubs, params, { at }),
  getHubReachableDevices: (params: Fields, at: string) => send(requests.devices, params, { at }),
  /** No page uses it. */
  getDeviceIdByMatterCode: (params: Fields, at: string) => send(requests.deviceId, params, { at }),

  // The public list of products and makers, which asks for no account
  getMatterProduceInfo: (vid: number, pid: number) =>
    readLedger<{ model?: ProductInfo }>(`model/models/${vid}/${pid}`).catch((failure: { status?: number }) => {
      if (failure?.status !== notFound) throw failure
      return { model: undefined }
    }),
  getMatterCertificates: () => readLedger<{ approvedCertificates?: ApprovedCertificate[] }>('pki/certificates'),
}
