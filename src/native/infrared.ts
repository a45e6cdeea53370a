import { nativeModule } from './registry'
import type { Callback } from './types'

/** A command for an infrared blaster. `ir_device_type`: blaster model. `rc_command_type`: 1 library code, 2 learned code. */
export interface InfraredSend {
  /** Another user shares the blaster with this one. Then the kit's cloud sends the code. */
  isShareReceiver: boolean
  /** The blaster's, by which the kit names it in all requests. */
  macAddress: string
  ir_device_type: 1 | 2
  /** The code's format, as `getRemoteControl` has returned it. */
  zip: unknown
  rc_command_type: 1 | 2
  /** The code to send: `srcCode` without its first two characters. */
  rc_command: string
  srcCode: string
}
/** A remote with its keys. */
export interface RemoteControl {
  rid: string
  zip: unknown
  rcCommand: Record<string, { srcCode: string }>
}
/** Appliance: 1 set-top box, 2 television, 3 DVD, 5 projector, 6 fan, 7 air conditioner, 8 light, 10 TV box. */
export type ApplianceType = 1 | 2 | 3 | 5 | 6 | 7 | 8 | 10

/**
 * The third-party kit for infrared remotes: it has their codes and sends them. A command was sent if `error` is 0. Ids: `tid`
 * kind of appliance, `bid` brand, `rid` remote.
 */
export interface YkInfraredReactModule {
  /** Signed in when both are true. */
  login(
    account: string,
    password: string,
    callback: Callback<{ isInitSuccess: boolean; isLoginSuccess: boolean }>,
  ): void
  getDeviceBrandList(
    query: { macAddress: string; tid: ApplianceType },
    callback: Callback<{ brandArray: { bid: unknown }[] }>,
  ): void
  /** The remotes of a brand, each with the code of one key, by which the user finds out which one fits. */
  getMatchRemoteControlList(
    query: { macAddress: string; tid: ApplianceType; bid: unknown },
    callback: Callback<{ matchRemoteControlArray: { rid: string; rc_command: string }[] }>,
  ): void
  /** The codes of a remote. The callback gets it as a record, or as JSON text. */
  getRemoteControl(
    query: { macAddress: string; rid: string },
    callback: Callback<{ remoteControl: RemoteControl | string }>,
  ): void
  sendInfraredCMD(command: InfraredSend, callback: Callback<{ error: number }>): void
  sendInfraredCMDInTest(command: InfraredSend, callback: Callback<{ error: number }>): void
  sendNightLight(args: unknown, callback: Callback<unknown>): void
  /** Waits until the user presses a key of another remote in front of the blaster, and returns its code. */
  startLearn(
    query: { macAddress: string },
    callback: Callback<{ dataStatus: 'DATA_LEARNING_SUCCESS' | 'DATA_LEARNING_FAILED'; data: string }>,
  ): void
  learnStop(query: { macAddress: string }, callback: Callback<unknown>): void

  /** Sends the home Wi-Fi to a new blaster. The callback gets the blaster, or nothing. */
  startConfig(
    wifi: { ssid: string; password: string },
    callback: Callback<{ macAddress: string; productName: string } | undefined>,
  ): void
  /** Stops sending the home Wi-Fi. */
  stopConfig(callback: Callback<unknown>): void
  /** Makes a new blaster usable, once it has joined the home Wi-Fi. Truthy: done. */
  activate(query: { macAddress: string }, callback: Callback<unknown>): void
}
export const YkInfraredReactModule = nativeModule<YkInfraredReactModule>('YkInfraredReactModule')
