import { infraredSettings, kitTimeout } from '../../core/config/infrared'
import { CommonUtils } from '../../core/util/CommonUtils'
import { YkInfraredReactModule as kit } from '../../native/infrared'
import { answerOf } from '../../native/registry'
import { addPartnerDevice, nameDevice } from './deviceRequests'
import { type PairInfo, PairStepFactory } from './PairTask'

/** Adds an infrared blaster: registers it with the infrared kit, another company's software, and with the app's cloud. */
export class YkInfraredPairStepFactory extends PairStepFactory {
  /** The steps of adding a blaster: each is the name of a method below. */
  static readonly YKINFRARED_STEP = {
    START_YKINFRARED_ESP_TOUCH_TASK: 'startEspTouchTask',
    ACTIVE_DEVICE_FROM_YKINFRARED: 'activateDevice',
    REGISTER_THIRDPARTNER_DEVICE_TO_SERVER: 'registerDeviceToServer',
    CHANGE_DEVICE_NAME: 'changeDeviceName',
  } as const

  private isSendingWifi = false

  /** Broadcasts the home Wi-Fi until a blaster has joined it. Returns that blaster. */
  async startEspTouchTask({ ssid, password }: PairInfo) {
    this.isSendingWifi = true
    const blaster = await answerOf<{ macAddress: string; productName: string } | undefined>((callback) =>
      kit.startConfig({ ssid, password }, callback),
    )
    this.stopSendingWifi()
    return blaster
  }
  private stopSendingWifi(): void {
    if (this.isSendingWifi) void answerOf((callback) => kit.stopConfig(callback)).catch(() => undefined) // older kits end by themselves
    this.isSendingWifi = false
  }
  override stopPairTask(): void {
    super.stopPairTask()
    this.stopSendingWifi()
  }
  /** Registers the blaster with the kit's own cloud. Fails if that doesn't answer. */
  activateDevice = ({ macAddress }: PairInfo) =>
    CommonUtils.timeoutCall(() => answerOf((callback) => kit.activate({ macAddress }, callback)), kitTimeout)
  /** Adds the blaster to the user's devices in the app's cloud. */
  registerDeviceToServer({ thirdPartyDeviceId, thirdPartyName, macAddress, ir_device_type }: PairInfo) {
    const partnerDevice = [{ thirdPartyDeviceId, thirdPartyName, macAddress, ir_device_type }]
    return addPartnerDevice({ type: infraredSettings.partnerType, partnerDevice })
  }
  changeDeviceName = nameDevice
}
