/*
 * Describes the steps that follow once a device is reachable in the home's network: read its
 * identity, register it in the account, send it its settings. Each `judge` checks the reply of its
 * step, marks the row as done and returns the next step; the last one calls `finish` instead. A
 * bad reply goes to `fail`, which ends the run at that step.
 */
import type { DeviceIdentity, Registration } from '../../../connectivity/pairing/deviceRequests'
import { readDeviceReply } from '../../../connectivity/pairing/accessData'
import { EspPairStepFactory } from '../../../connectivity/pairing/EspPairStepFactory'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import { finish, saveIdentity } from '../run/hotspotSteps'
import { fail, failingAtHome, type RunStep } from '../run/PairRun'
import { getError, judgeRegistration, rememberName } from '../run/registration'

const { ESP_STEP } = EspPairStepFactory
const { ESP_PAIR } = PairErrorCode.getErrorCode()
const deviceType = 'ESP_DEVICE'
const settingsFailure = failingAtHome(ESP_PAIR.SendInfoDeviceFail, deviceType)

/** Sends the device the address of its server, after it was added to the account. */
const sendSettings = (registration: Registration): RunStep<{ error?: number } | false> => ({
  step: ESP_STEP.SEND_INFO_TO_DEVICE,
  row: 3,
  log: 'SEND_INFO_DEVICE',
  failure: settingsFailure,
  // Only a code of 0 counts as success. At this point the device is already in the account, so a
  // failure here concerns its settings alone.
  judge(reply, context) {
    const { run } = context
    const code = getError(reply)
    if (code !== 0) fail({ ...settingsFailure(), code })
    run.mark(3, 'END')
    run.count('PAIR_SUCCESS', 'ESP')
    run.log({ current_step: 'AFTER_SEND_INFO_DEVICE', pair_status: 'END', device_type: deviceType, response: reply })
    finish(context, registration)
  },
})

const register: RunStep<Registration | false> = {
  step: ESP_STEP.REGISTER_DEVICE_TO_SERVER,
  row: 2,
  log: 'REGISTER_DEVICE_TO_SERVER',
  registers: true,
  // A function, so that each failure gets a fresh object. `judge` hands the same entry to
  // `judgeRegistration`.
  failure: () => ({ entry: ESP_PAIR.RegisterDeviceToServerFail, deviceType }),
  before: rememberName,
  async judge(reply, { run, info }) {
    const registration = await judgeRegistration(reply, register.failure(info), { info })
    // Set only after the registration has been accepted, and before the settings are sent. If the
    // next step fails, the error page can thus tell that the account has the device.
    run.isRegistered = true
    run.mark(2, 'END')
    const record = { current_step: 'AFTER_REGISTER_DEVICE_TO_SERVER', pair_status: 'END', device_type: deviceType }
    run.log({ ...record, response: registration })
    // The next step is built here, because it needs the registration for `finish`.
    return sendSettings(registration)
  },
}

/** Reads the identity of a device in the home's network, registers it, and sends it the address of its server. */
export const readEspDevice: RunStep<DeviceIdentity | false> = {
  step: ESP_STEP.GET_DEVICE_META_FROM_DEVICE,
  row: 1,
  log: 'GET_DEVICE_META_FROM_DEVICE',
  failure: failingAtHome(ESP_PAIR.GetDeviceMetaFromDeviceFail, deviceType),
  judge(reply, { run, task, info }) {
    const identity = readDeviceReply(reply, {}) // in the home's network nothing is enciphered
    if (!identity) fail(readEspDevice.failure(info))
    run.mark(1, 'END')
    // Stored before `register` is returned, so the identity is in the task when that step starts.
    saveIdentity(task, identity)
    const record = { current_step: 'AFTER_GET_DEVICE_META_FROM_DEVICE', pair_status: 'END', device_type: deviceType }
    run.log({ ...record, response: identity })
    return register
  },
}
