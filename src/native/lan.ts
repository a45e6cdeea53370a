import { base64 } from '@scure/base'
import { nativeModule } from './registry'
import type { Done } from './types'

export interface DeviceRequest {
  /** IP address in the local network. */
  address: string
  port?: number
  /** With its query, if it has one. */
  path: string
  method?: 'GET' | 'POST' | 'PUT' | 'DELETE'
  headers?: Record<string, string>
  /** Sent as JSON. Makes it a POST unless `method` says otherwise. */
  body?: object
  /** For connecting alone, in milliseconds: a device on the same network answers at once. */
  connectTimeout?: number
  /** For the whole answer. */
  timeout?: number
  /** HTTPS with whatever certificate the device has made for itself, as a Hue bridge does. */
  secure?: boolean
  /** Fingerprint of the only certificate that the device may show. */
  certificate?: string
}
export interface DeviceAnswer {
  status: number
  body: string
  /** Fingerprint of what the device has shown, for secure requests. */
  certificate?: string
}

/** Talks to devices in the local network, which have no names or certificates that a browser would accept. */
interface LanModule {
  request(
    request: DeviceRequest & { method: string; port: number; connectTimeout: number; timeout: number },
  ): Promise<DeviceAnswer>
  sendDatagram(address: string, port: number, base64Data: string): Promise<Done>
}
const LanModule = nativeModule<LanModule>('LanModule')

/** The `code` of a failure to connect: the device can't have received the request. */
export const unreached = 'UNREACHED'

/** Sends an HTTP request to a device. Rejects when there is no answer; any HTTP status is one. */
export const requestDevice = (request: DeviceRequest): Promise<DeviceAnswer> =>
  LanModule.request({
    method: request.body ? 'POST' : 'GET',
    port: request.secure ? 443 : 80,
    connectTimeout: 1500,
    timeout: 15_000,
    ...request,
  })

/** Sends a UDP packet to a device. */
export const sendDatagram = (address: string, port: number, data: Uint8Array): Promise<Done> =>
  LanModule.sendDatagram(address, port, base64.encode(data))
