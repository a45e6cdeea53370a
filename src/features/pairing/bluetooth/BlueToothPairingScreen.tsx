/*
 * Configures a progress page that finishes adding a device after it has joined a Wi-Fi. The page
 * takes over the pairing task that already exists, and its run starts with the step that reads the
 * device's identity.
 */
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import { pairManager } from '../../../connectivity/pairing/PairManager'
import { plainQuit } from '../run/leave'
import { fail } from '../run/PairRun'
import { createProgressPage } from '../run/ProgressPage'
import { deviceType, readIdentity } from './steps'

const { BLUE_TOOTH_PAIR } = PairErrorCode.getErrorCode()
const { BLUE_TOOTH } = PAIR_TYPE

/** Registers a device that got its Wi-Fi over Bluetooth, and sends it the address of its server. */
export default createProgressPage({
  tag: 'BlueToothPairingScreen ',
  rows: ['PAIR_ROW_HAND_OVER', 'PAIR_ROW_READ', 'PAIR_ROW_ACCOUNT', 'PAIR_ROW_ADD'],
  timeOut: { entry: BLUE_TOOTH_PAIR.BlueToothPairTimeOut, deviceType },
  hints: 'setup',
  quit: plainQuit,
  deviceType,
  base: 'ScanBlueToothDeviceScreen',
  getEventId: () => 'BLUE_TOOTH_PAIR',
  getExit: ({ bleType: ble_type = 'opl' }) => ({ value: 'BLE', record: { exit_reason: 'CANCEL_BY_USER', ble_type } }),
  begin(run) {
    run.count('SCREEN_NAME', 'BlueToothPairingScreen')
    run.log({ current_step: 'START_BLE_PAIRING' })
    // The first row is finished from the start, as the device has joined its Wi-Fi before this
    // page opens.
    run.mark(0, 'END')
    const task = pairManager.getPairTaskByType(BLUE_TOOTH)
    // `fail` leaves the function, so the task is defined when the run adopts it.
    if (!task) fail({ entry: BLUE_TOOTH_PAIR.GetMetaFromDeviceFail, deviceType })
    run.go(run.adopt(BLUE_TOOTH, task, {}), readIdentity(1))
  },
})
