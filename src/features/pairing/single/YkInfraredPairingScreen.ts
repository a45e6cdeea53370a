import { YkInfraredHelper } from '../../../connectivity/infrared/YkInfraredHelper'
import type { PartnerReply } from '../../../connectivity/pairing/deviceRequests'
import { PairErrorCode, type PairErrorEntry } from '../../../connectivity/pairing/PairErrorCode'
import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { PairUtils } from '../../../connectivity/pairing/PairUtils'
import { YkInfraredPairStepFactory } from '../../../connectivity/pairing/YkInfraredPairStepFactory'
import { plainQuit } from '../run/leave'
import { fail, type RunStep } from '../run/PairRun'
import { createProgressPage } from '../run/ProgressPage'
import { judgePartner, rememberPartnerName } from '../run/registration'

const { YKINFRARED_STEP } = YkInfraredPairStepFactory
const { YKINFRARED_PAIR } = PairErrorCode.getErrorCode()
const deviceType = 'IR_DEVICE'
/** Creates the `failure` of a step. */
const failing = (entry: PairErrorEntry) => () => ({ entry, deviceType })
/** The product name of the second model, which the infrared kit handles in another way. */
const secondModel = '小苹果2'

const rename: RunStep = {
  step: YKINFRARED_STEP.CHANGE_DEVICE_NAME,
  row: 3,
  failure: failing(YKINFRARED_PAIR.ChangeDeviceNameFail),
  judge(_, { run, info }) {
    // it is in the account, with or without its name: the user names it on the next page
    const { deviceid, defaultName } = info as { deviceid: string; defaultName: string }
    run.mark(3, 'END')
    run.succeed({ deviceid, defaultName })
  },
}
/** Whether the params are those of the blaster itself: its remotes have the same address, and a `parentid`. */
const isBlaster =
  ({ macAddress }: PairInfo) =>
  (params: Record<string, unknown>) =>
    params['macAddress'] === macAddress && !params['parentid']
const register: RunStep<PartnerReply | false> = {
  step: YKINFRARED_STEP.REGISTER_THIRDPARTNER_DEVICE_TO_SERVER,
  row: 2,
  registers: true,
  failure: failing(YKINFRARED_PAIR.RegisterDeviceToServerFail),
  before: ({ run, info }) => rememberPartnerName(run, isBlaster(info)),
  async judge(reply, { run, task, info }) {
    const added = await judgePartner(reply, isBlaster(info))
    if (typeof added === 'number') fail({ ...register.failure(info), code: added })
    run.isRegistered = true
    const { deviceid, name } = added
    task.savePairInfo({ deviceid, defaultName: run.deviceName || name || PairUtils.getDefaultDeviceName(deviceid) })
    run.mark(2, 'END')
    return rename
  },
}
const activate: RunStep = {
  step: YKINFRARED_STEP.ACTIVE_DEVICE_FROM_YKINFRARED,
  row: 1,
  failure: failing(YKINFRARED_PAIR.ActiveDeviceFail),
  judge(isActive, { run, info }) {
    // undefined: the kit's cloud hasn't answered
    if (!isActive) fail({ ...activate.failure(info), ...(isActive === undefined && { kind: 'noCloud' }) })
    run.mark(1, 'END')
    return register
  },
}
/** The first step: sends the home Wi-Fi to the blaster. `activate`, `register` and `rename` follow. */
export const configure: RunStep<{ macAddress: string; productName: string } | undefined> = {
  step: YKINFRARED_STEP.START_YKINFRARED_ESP_TOUCH_TASK,
  row: 0,
  failure: failing(YKINFRARED_PAIR.StartYkInfraredPairTaskFail),
  async before() {
    if (!(await YkInfraredHelper.ensureHasLoginYkAccount()))
      fail(failing(YKINFRARED_PAIR.LoginAndBindYKInfraredAccountFail)())
  },
  judge(blaster, { run, task, info }) {
    if (!blaster) fail(configure.failure(info))
    run.noteAnswer()
    const { macAddress, productName } = blaster
    task.savePairInfo({
      gizWifiDevice: blaster,
      thirdPartyDeviceId: macAddress,
      thirdPartyName: productName,
      macAddress,
      ir_device_type: productName === secondModel ? 2 : 1,
    })
    run.mark(0, 'END')
    return activate
  },
}

/** Adds an infrared blaster. The infrared kit sends it the home Wi-Fi. */
export default createProgressPage({
  tag: 'YkInfraredPairingScreen ',
  rows: ['PAIR_ROW_FIND', 'PAIR_ROW_READ', 'PAIR_ROW_ACCOUNT', 'PAIR_ROW_ADD'],
  timeOut: { entry: YKINFRARED_PAIR.YkInfraredConnectTimeout, deviceType },
  quit: plainQuit,
  deviceType,
  begin(run) {
    run.go(run.createTask(run.pairType, new YkInfraredPairStepFactory()), configure)
    run.noteBroadcast()
  },
})
