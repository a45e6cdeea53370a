/*
 * Builds the steps of a pairing run over Bluetooth. The `judge` of a step examines the answer to
 * its request, then returns the next step or ends the run through `fail`. The link goes from
 * `readFactory` to `connect`, through two more steps for devices of the maker's own type, and then
 * to whatever `ready` returns. The closing chain reads the identity, registers the device and
 * sends it the address, while `searchWifi` is a separate step for choosing a network. What one
 * step learns reaches later ones through `task.savePairInfo` and the `info` of the context.
 */
import { scanAccess } from '../../../connectivity/bluetooth/scanAccess'
import {
  BlueToothPairStepFactory,
  getAdvertisedId,
  getBluetoothAccess,
  getUniqueNetworks,
} from '../../../connectivity/pairing/BlueToothPairStepFactory'
import type { Registration } from '../../../connectivity/pairing/deviceRequests'
import { type FailureKind, PairErrorCode, type PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import type { FactoryInfo } from '../../../connectivity/pairing/PairHttpUtil'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { currentUserStore } from '../../../core/session/CurrentUserStore'
import type { BleIdentity, WifiEntry } from '../../../native/bluetooth'
import { onNativeEvent } from '../../../native/events'
import { phone } from '../../../native/phone'
import { finish } from '../run/hotspotSteps'
import { fail, type RunStep, type StepContext } from '../run/PairRun'
import { getError, judgeRegistration, rememberName } from '../run/registration'

const { BLUE_TOOTH_STEP: steps, QX_BLUE_PAIR_TYPE } = BlueToothPairStepFactory
const { BLUE_TOOTH_PAIR: errors } = PairErrorCode.getErrorCode()
export const deviceType = 'BLE_DEVICE'
/** Creates the `failure` of a step. */
const failing = (entry: PairErrorEntry) => () => ({ entry, deviceType })
/** The log record at the end of a step. */
const ended = (current_step: string, more: object = {}) => ({
  device_type: deviceType,
  current_step,
  pair_status: 'END',
  ...more,
})

/** Why the device hasn't answered: it is silent, or the phone's Bluetooth is off. */
export async function getLinkFault(): Promise<FailureKind> {
  // A look that fails is ignored, and the last known value of `isOn` decides. It has to finish
  // before the flag is read, since it may change it.
  await scanAccess.look().catch(() => undefined)
  return scanAccess.isOn ? 'silent' : 'noBluetooth'
}

/** Fails the run because the device hasn't answered. */
export async function failUnanswered(entry: PairErrorEntry): Promise<never> {
  const kind = await getLinkFault()
  // `silent` is left out, so the failure then rests on its entry alone; just `noBluetooth` is
  // passed on.
  return fail({ entry, deviceType, ...(kind === 'noBluetooth' && { kind }) })
}

/** Sends the device the address of its server, after it was added to the account. */
const sendAddress = (registration: Registration, row?: number): RunStep => ({
  step: steps.SEND_INFO_TO_DEVICE,
  row,
  failure: failing(errors.SendInfoToDeviceFail),
  async judge(answer, context) {
    const { run, info } = context
    if (!answer) {
      run.log(ended('AFTER_SEND_INFO_TO_DEVICE'))
      return failUnanswered(errors.SendInfoToDeviceFail)
    }
    // Compared with undefined because 0 is a valid row.
    if (row !== undefined) run.mark(row, 'END')
    run.count('PAIR_SUCCESS', 'BLE')
    run.log(ended('AFTER_SEND_INFO_TO_DEVICE', { device_id: info['deviceid'] }))
    finish(context, registration)
  },
})

/** Registers the device in the account. `sendAddress` follows. */
const register = (row?: number): RunStep<Registration | false> => ({
  step: steps.REGISTER_DEVICE_TO_SERVER,
  row,
  registers: true,
  failure: failing(errors.RegisterDeviceToServerFail),
  before: rememberName,
  async judge(reply, { run, task, info }) {
    const error = getError(reply)
    // Error 0 logs the whole reply, another code only that code as `response_error`, and an
    // undefined one adds nothing to the record.
    const response = error === 0 ? { response: reply } : { ...(error !== undefined && { response_error: error }) }
    run.log(ended('AFTER_REGISTER_DEVICE_TO_SERVER', response))
    const registration = await judgeRegistration(reply, failing(errors.RegisterDeviceToServerFail)(), { info })
    // Set once the reply has been accepted and before the address is sent, so if the device then
    // stays silent, the run already counts as registered.
    run.isRegistered = true
    if (row !== undefined) run.mark(row, 'END')
    task.savePairInfo({ userApiKey: currentUserStore.apikey })
    // Rows follow each other: if `readIdentity` got row 2, registering has row 3 and sending the
    // address row 4. Without a row, the later steps have none either.
    return sendAddress(registration, row === undefined ? undefined : row + 1)
  },
})

/**
 * The last steps over Bluetooth: reads the device's identity, registers it and sends it the address of its server. `row`: the
 * first of three.
 */
export const readIdentity = (row?: number): RunStep<BleIdentity | undefined> => ({
  step: steps.GET_DEVICE_META_FROM_DEVICE,
  row,
  failure: failing(errors.GetMetaFromDeviceFail),
  async judge(identity, { run, task }) {
    // Logged before the check, so a missing identity leaves a record as well. `ended` then falls
    // back to its empty default and the record has no `response`.
    run.log(ended('AFTER_GET_DEVICE_META_FROM_DEVICE', identity && { response: identity }))
    if (!identity) return failUnanswered(errors.GetMetaFromDeviceFail)
    const { deviceid, apikey, chipid } = identity
    // `chipid` is added only if the device gave one, so no undefined value is saved under that
    // key.
    task.savePairInfo({ deviceid, apikey, ...(chipid !== undefined && { chipid }) })
    if (row !== undefined) run.mark(row, 'END')
    return register(row === undefined ? undefined : row + 1)
  },
})

/** Creates the steps that link the picked device and exchange codes with it. `ready` returns the step after them. */
export function createLinkSteps(ready: (context: StepContext) => RunStep | void) {
  const log = (run: StepContext['run'], current_step: string, more: object) =>
    run.log({ current_step, pair_status: 'END', ble_type: QX_BLUE_PAIR_TYPE, ...more })

  // The steps are declared from last to first: a run goes through `readFactory`, `connect`,
  // `authenticate` and `confirm`, so read them from the bottom up.
  const confirm: RunStep = {
    step: steps.BLUE_TOOTH_CONFIRM_AUTH,
    failure: failing(errors.BlueToothDeviceAuthFail),
    async judge(answer, context) {
      if (!answer) return failUnanswered(errors.BlueToothDeviceConfirmAuthFail)
      log(context.run, 'AFTER_BLE_CONFIRM_AUTH', { response: true })
      context.run.log({ current_step: 'SUCCESS_CONNECT_OR_AUTH', pair_mode: context.info['pairMode'] })
      return ready(context)
    },
  }
  const authenticate: RunStep<{ app_uuid?: string; device_uuid?: string }> = {
    step: steps.BLUE_TOOTH_AUTHENTICATION,
    failure: failing(errors.BlueToothDeviceAuthFail),
    async judge({ app_uuid, device_uuid }, { run, task }) {
      // Both codes are needed. One without the other is treated like no answer at all.
      if (!app_uuid || !device_uuid) return failUnanswered(errors.BlueToothDeviceAuthFail)
      task.savePairInfo({ app_uuid, device_uuid })
      log(run, 'AFTER_BLE_AUTHENTICATION', { response: true }) // the codes open the device
      return confirm
    },
  }
  const connect: RunStep = {
    step: steps.CONNECT_BLUE_TOOTH_DEVICE,
    failure: failing(errors.ConnectQXBlueToothDeviceFail),
    async judge(answer, context) {
      const { run, info } = context
      const isOfMaker = info['bleType'] === QX_BLUE_PAIR_TYPE
      // An answer that carries an `errorMessage` is a failed connection too, so having an answer
      // isn't enough.
      if (!answer || answer.errorMessage !== undefined) {
        if (phone.isAndroid) {
          run.count('CONNECT_BLE_FAIL_API_LEVEL', String(phone.apiLevel))
          run.count('CONNECT_BLE_FAIL_BRAND', phone.brand)
          if (answer?.errorMessage) run.count('PAIR_ERROR_MESSAGE', answer.errorMessage)
        }
        const { ConnectQXBlueToothDeviceFail, ConnectBlueToothDeviceFail } = errors
        const entry = isOfMaker ? ConnectQXBlueToothDeviceFail : ConnectBlueToothDeviceFail
        // Unlike `failUnanswered`, this passes the kind on in both cases, `silent` included.
        // `fail` doesn't return, so the code below has a good answer.
        fail({ entry, deviceType, kind: await getLinkFault() })
      }
      // Other devices have no codes to exchange and are ready as soon as they are connected.
      if (!isOfMaker) return ready(context)
      log(run, 'AFTER_CONNECT_BLE_QX_DEVICE', { response: answer })
      return authenticate
    },
  }
  const readFactory: RunStep<FactoryInfo | false> = {
    step: steps.GET_DEVICE_META_FROM_SERVER,
    failure: failing(errors.GetMetaFromServerFail),
    before({ run, task, info }) {
      const { name } = info['bleDeviceItem'] as { name: string }
      // If no id is recognised in the name, its first three characters are cut off:
      // `qx_1000b1ee04` gives `1000b1ee04`.
      const deviceid = getAdvertisedId(name) ?? name.slice(3)
      // `connect` later compares this `bleType` to decide whether the device must authenticate.
      task.savePairInfo({ deviceid, bleType: QX_BLUE_PAIR_TYPE })
      const record = {
        current_step: 'BEFORE_GET_DEVICE_META_FROM_SERVER',
        pair_status: 'START',
        ble_type: QX_BLUE_PAIR_TYPE,
      }
      run.log({ ...record, device_id: deviceid })
    },
    judge(reply, { run, task }) {
      if (!reply || reply.error !== 0 || !reply.data) {
        const code = getError(reply)
        // `noCloud` is added when there is no error code or it is 0, for instance if the reply is
        // false. With another code, the entry stands without a kind.
        fail({ ...failing(errors.GetMetaFromServerFail)(), ...(!code && { kind: 'noCloud' }) })
      }
      // The log gets a copy of the data without `secretKey`, while `getBluetoothAccess` below
      // works from the complete data.
      const { secretKey: _, ...data } = reply.data
      task.savePairInfo({ ...getBluetoothAccess(reply.data), userApiKey: currentUserStore.apikey })
      log(run, 'AFTER_GET_DEVICE_META_FROM_SERVER', { response: { ...reply, data } })
      return connect
    },
  }
  // A run can begin at either step. One that begins at `connect` skips the saving of `bleType`
  // above, so it authenticates only if `info` already holds that type.
  return { readFactory, connect }
}
/** Whether the device is used over Bluetooth alone. */
export const needsNoWifi = ({ info }: StepContext): boolean => info['pairMode'] === PairUtils.PAIR_MODE_BLE_CONTROL

/**
 * Creates the step that asks the device which networks it sees. `onFound` gets those found so far, which come one by
 * one on Android. `done` gets the whole list, or how many were found if the search took too long.
 */
export function searchWifi(
  onFound: (networks: WifiEntry[]) => void,
  done: (result: WifiEntry[] | number | undefined, context: StepContext) => ReturnType<RunStep['judge']>,
): RunStep {
  let networks: WifiEntry[] = []
  // Does nothing until `before` has begun to listen, so `judge` can call it on every platform.
  let stop = () => undefined as void
  return {
    step: steps.START_SEARCH_WIFI,
    failure: failing(errors.SearchWifiFail),
    before({ run }) {
      // Emptied here and not just at creation, so that a step which runs again doesn't show
      // networks of its previous search.
      networks = []
      onFound(networks)
      if (!phone.isAndroid) return
      const onNetwork = (network: WifiEntry) => {
        run.log({ current_step: 'START_SEARCH_WIFI_RECEIVE', pair_status: 'RECEIVING', wifi: network })
        // Passes on the growing list, not the single network: after Home and then Shed, `onFound`
        // has had the empty list, Home, and both.
        onFound((networks = getUniqueNetworks([...networks, network])))
      }
      // Tied to the end of the run too, so the listener goes away even if the run ends before an
      // answer is judged.
      stop = run.onEnd(onNativeEvent('EVENT_GET_BLE_WIFI_ARR', onNetwork))
    },
    judge(result, context) {
      // Comes first, so that no late event can replace the final list passed to `onFound` below.
      stop()
      // A count or undefined is passed on as it is. The networks seen until then have already gone
      // to `onFound` one by one.
      if (!Array.isArray(result)) return done(result, context)
      const list = getUniqueNetworks(result)
      onFound(list)
      return done(list, context)
    },
  }
}
