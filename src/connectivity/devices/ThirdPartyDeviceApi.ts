import { requestTimeout } from '../../core/config/connectivity'
import type { Result } from '../../core/result'
import type { Params } from '../device'
import { request, send } from '../http/request'
import { PLATFORM_TYPE } from '../partners/ThirdPartyHttp'

interface NewPartnerDevice {
  /** A partner's platform, or the type of a device that only listens to Bluetooth. */
  type: number | string
  /** One device, or several of a platform. */
  partnerDevice: object
}
type Added = { itemData?: { deviceid: string; name?: string; extra?: { uiid?: number } } }

const addRemote = request<NewPartnerDevice, Added>({ method: 'POST', path: 'BLE_REMOTE' })
const addPlatformDevices = request<{ thirdparty: string; partnerDevice: object }, Added>({
  method: 'POST',
  path: 'THIRDPARTY_ADD_DEVICES',
  timeout: requestTimeout, // our cloud asks the partner's before it answers
})
const addHistoryEntry = request<Params>({ method: 'POST', path: 'OPERATE_HISTORY' })
const readHistory = request<Params, { histories?: Params[] }>({ method: 'GET', path: 'OPERATE_HISTORY' })

/** Requests about partners' devices, and about devices that only listen to Bluetooth. */
export const ThirdPartyDeviceApi = {
  /** Adds a device to the user's account, or several of one platform. */
  createRemoteToServer({ type, partnerDevice, ...more }: NewPartnerDevice): Promise<Result<Added>> {
    if (type === PLATFORM_TYPE.YEE_LIGHT) return send(addPlatformDevices, { thirdparty: type, partnerDevice })
    return send(addRemote, { type, partnerDevice, ...more })
  },
  /** Adds a command to the history of a device that doesn't report anything itself. */
  sendDelaySettingToServer: (fields: Params) => send(addHistoryEntry, fields),
  /** Reads that history. */
  getDelaySettingRecord: (fields: Params) => send(readHistory, fields),
}
