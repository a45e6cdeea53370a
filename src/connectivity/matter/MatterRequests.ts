import { ledgerAddress } from '../../core/config/matter'
import { Fetch } from '../http/Fetch'
import { request, send } from '../http/request'
import type { ApprovedCertificate, ProductInfo } from './MatterLocalStore'

type Fields = Record<string, unknown>
/** The certificates by which a device belongs to the user's fabric. */
export interface OperationalCertificates {
  nocCert: string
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

export const MatterRequests = {
  getMatterNodeId: (params: Fields, at: string) => send(requests.nodeId, params, { at }),
  getAppMatterCerts: (params: Fields, at: string) => send(requests.appCerts, params, { at }),
  getDeviceMatterCerts: (params: Fields, at: string) => send(requests.deviceCerts, params, { at }),
  addPartnerMatterDevice: (params: Fields, at: string) => send(requests.device, params, { at }),
  addPartnerMatterSubDevice: (params: Fields, at: string) => send(requests.subDevice, params, { at }),
  getMatterReachableHubs: (params: Fields, at: string) => send(requests.hubs, params, { at }),
  getHubReachableDevices: (params: Fields, at: string) => send(requests.devices, params, { at }),
  getDeviceIdByMatterCode: (params: Fields, at: string) => send(requests.deviceId, params, { at }),

  // The public ledger, which asks for no account
  getMatterProduceInfo: (vid: number, pid: number): Promise<{ model?: ProductInfo }> =>
    Fetch(`${ledgerAddress}/dcl/model/models/${vid}/${pid}`),
  getMatterCertificates: (): Promise<{ approvedCertificates?: ApprovedCertificate[] }> =>
    Fetch(`${ledgerAddress}/dcl/pki/certificates`),
}
