import {
  attemptAtOnce,
  attemptStep,
  type DeviceIdentity,
  forRequests,
  readIdentityOnce,
  registerDevice,
  type Registration,
  sendWifi,
} from './deviceRequests'
import { EspPairStepFactory } from './EspPairStepFactory'
import { hotspotVisit } from './hotspotVisit'
import type { PairInfo } from './PairTask'

/** Fields about the device, which the steps find out one by one. */
export interface Learned {
  deviceid?: string
  name?: string
  uiid?: number
}

/** Adds `error: 0` to an answer without a code, as that means success. */
const withError = <R extends { error?: number }>(reply: R | false) => reply && { ...reply, error: reply.error ?? 0 }

/** Steps for one of several devices that are added together by ESP touch. Calls `onLearned` with each new field. */
export class TouchedStepFactory extends EspPairStepFactory {
  constructor(private readonly onLearned: (learned: Learned) => void) {
    super()
  }
  /** Sends a request once the phone is back on the home Wi-Fi, as it leaves that for other new devices. */
  override ask<T>(attempt: () => Promise<T | false>): Promise<T | false> {
    return hotspotVisit.askWhenHome(() => !this.end, attempt)
  }
  /** Asks the device for its id and key, again at once if one is missing. */
  override getDeviceMetaFromDevice = async (pairInfo: PairInfo): Promise<DeviceIdentity | false> => {
    const identity = await attemptStep(this, forRequests, async (count) => {
      const reply = await readIdentityOnce(pairInfo, count)
      return reply && !(reply.deviceid && reply.apikey) ? attemptAtOnce : reply
    })
    if (identity) this.onLearned({ deviceid: identity.deviceid })
    return identity
  }
  /** Adds the device to the account, and reports the name that the cloud gives it. */
  override registerDeviceToServer = async (pairInfo: PairInfo): Promise<Registration | false> => {
    const reply = withError(await registerDevice(this, pairInfo))
    const { name, extra } = (reply && reply.error === 0 && reply.data?.itemData) || {}
    if (name) this.onLearned({ name, ...(extra?.uiid !== undefined && { uiid: extra.uiid }) })
    return reply
  }
  override sendInfoToDevice = async (pairInfo: PairInfo) => withError(await sendWifi(this, pairInfo))
}
