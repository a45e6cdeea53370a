import { CommonUtils } from '../../core/util/CommonUtils'
import { PairHttpUtil } from './PairHttpUtil'
import { attemptStep, forRequests, readIdentity, registerDevice } from './deviceRequests'
import { type PairInfo, PairStepFactory } from './PairTask'
import { PairUtils } from './PairUtils'

/** What the hub repeats of `sendInfoToDevice`. */
interface Confirmation {
  seq?: string
  /** The address at which the hub asks for its server. */
  dispUrl?: string
}
const { timeoutCall } = CommonUtils
/** Time limit of each step, in ms. Short, as the hub is in the same network. */
const stepTimeout = 20_000
const getHost = ({ hostName, port }: PairInfo): string =>
  `${String(hostName).includes(':') ? `[${hostName}]` : hostName}:${port}`

/** Adds a hub that is already in the home's network. */
export class MdnsPairStepFactory extends PairStepFactory {
  /** The steps of adding a hub: each is the name of a method below. */
  static readonly MDNS_PAIR_STEP = {
    START_SCAN_MDNS_DEVICE: 'startScanMdnsDevice',
    GET_DEVICE_META_FROM_SERVER: 'getDeviceMetaFromServer',
    GET_DEVICE_META_FROM_DEVICE: 'getDeviceMetaFromDevice',
    SEND_INFO_TO_DEVICE: 'sendInfoToDevice',
    REGISTER_DEVICE_TO_SERVER: 'registerDeviceToServer',
  } as const

  /** Does nothing, as `MdnsScanner` has already found the hub. */
  startScanMdnsDevice = async () => true
  /** Gets the hub's factory record, with the key that enciphers messages to it. */
  getDeviceMetaFromServer = ({ deviceid }: PairInfo) => PairHttpUtil.getDeviceFBInfo(deviceid)
  getDeviceMetaFromDevice = (info: PairInfo) =>
    timeoutCall(readIdentity, stepTimeout, this, { ...info, deviceIp: getHost(info) })

  /** Sends the address of the hub's server, which the hub has to repeat. */
  async sendInfoToDevice(info: PairInfo): Promise<Confirmation | false> {
    const { iv, secretKey: key, seq, dispUrl } = info
    if (!key) return false
    const data = PairUtils.encryptionData({ iv, key, data: JSON.stringify({ seq, dispUrl }) })
    const sendAddress = () =>
      PairHttpUtil.doPostRequestToDevice<Confirmation & { data?: string }>(`http://${getHost(info)}/ap`, { data })
    const reply = await timeoutCall(() => attemptStep(this, forRequests, sendAddress), stepTimeout)
    if (!reply || !reply.data) return reply
    return JSON.parse(PairUtils.decryptionData({ iv, key, data: reply.data })) as Confirmation
  }
  registerDeviceToServer = (info: PairInfo) => registerDevice(this, info)
}
