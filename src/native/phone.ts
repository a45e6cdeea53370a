import { phoneInfo } from './phoneInfo'

export type PhoneSystem = 'android' | 'ios'

export interface PhoneInfo {
  os: PhoneSystem
  /** Android's API level; 0 on other systems. */
  apiLevel: number
  systemVersion: string
  appVersion: string
  model: string
  /** The maker's code for the model. Requests to the cloud send it with the model's name. */
  hardwareId: string
  brand: string
  /** Names this phone; may be sent once the user has accepted the terms. */
  uniqueId: string
  /** Where the app was installed from: "google", "china" or another. */
  channel: string
  /** The phone's own language as a tag, such as "en-US" or "zh-Hans-CN". */
  language: string
}

/** What kind of phone this is. Use this and not React Native's `Platform`: the browser can play both kinds. */
export const phone = {
  ...phoneInfo,
  get isAndroid(): boolean {
    return this.os === 'android'
  },
  get isIOS(): boolean {
    return this.os === 'ios'
  },
}
