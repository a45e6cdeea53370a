import { infraredSettings } from '../../core/config/infrared'
import type { Result } from '../../core/result'
import type { InfraredSend, RemoteControl } from '../../native/infrared'
import type { ServerItem } from '../device'
import { Fetch } from '../http/Fetch'
import { request, send } from '../http/request'
import { getKitAccount } from './kitAccount'

/** An infrared remote that is added to the home as a device. */
export interface RemoteRecord {
  /** Name and id of the blaster in the infrared kit; its id is its MAC address. */
  thirdPartyName: string
  thirdPartyDeviceId: string
  /** Id of the blaster that sends the remote's codes. */
  parentid: string
  macAddress: string
  /** The model of the blaster. */
  ir_device_type: 1 | 2
  /** The remote's id in the infrared kit, another company's software that has the codes. */
  rid: string
  /** The kind of appliance that it controls, with its name. */
  tid: number
  tname: string
  /** The appliance's brand, with its name. */
  bid: unknown
  bname: string
}

const requests = {
  add: request<RemoteRecord, { thingList?: ServerItem[] }>({ method: 'POST', path: 'INFRARED_RC' }),
  read: request<{ macAddress: string; rid: string }, RemoteControl>({ method: 'GET', path: 'INFRARED_RC', bare: true }),
  save: request<RemoteControl>({ method: 'PUT', path: 'INFRARED_RC' }),
}

/** Sends a request to the cloud of the third-party infrared kit, with the user's account there. */
function askKitCloud<T>(path: string, params: object): Promise<T> {
  const { account, password } = getKitAccount()
  const headers = { 'content-type': 'application/json', 'x-kit-account': account, 'x-kit-password': password }
  return Fetch<T>(`${infraredSettings.kitHost}${path}`, { method: 'POST', headers, params: { ...params } })
}

/** Requests about infrared remotes. The app's cloud stores them and their codes; the kit's cloud sends the codes. */
export const InfraredApi = {
  addInfraredRcByQxApi: (record: RemoteRecord) => send(requests.add, record),
  /** Reads a remote with its keys; null if the app's cloud has none. */
  async getInfraredRcByQxApi({ macAddress, rid }: { macAddress: string; rid: string }): Promise<RemoteControl | null> {
    return (await send(requests.read, { macAddress, rid })).data ?? null
  },
  async saveInfraredRcByQxApi(remote: RemoteControl): Promise<boolean> {
    return (await send(requests.save, remote)).error === 0
  },
  /** Lets the blaster send a code, by way of the kit's cloud. */
  sendInfraredCodeByYkApi: (params: InfraredSend): Promise<Result> => askKitCloud('/send', params),
  /** Asks the kit's cloud whether it reaches the blaster: `message` is "offline" if not. */
  queryDeviceStateByYkApi: (params: {
    macAddress: string
    ir_device_type: 1 | 2
  }): Promise<{ code: number; message?: string }> => askKitCloud('/state', params),
}
