/*
 * Pairs a camera through a QR code that carries the Wi-Fi details and a key from the cloud. The
 * run first gets the key, and `show` puts it into the page's state, which makes the code appear.
 * The run then waits for the camera's record, whose result decides between success and failure.
 */
import { useState } from 'react'
import { PAIR_TYPE } from '../../../connectivity/pairing/PAIR_TYPE'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import { QrCodePairStepFactory } from '../../../connectivity/pairing/QrCodePairStepFactory'
import type { PairedByCode } from '../../../connectivity/pairing/qrCodeKey'
import type { ScreenProps } from '../../../core/module'
import { I18n } from '../../../core/texts/I18n'
import { homeStore } from '../../../things/model/HomeStore'
import { QrCode } from '../../../ui/small/QrCode'
import { plainQuit } from '../run/leave'
import { fail, type RunPlan, type RunStep } from '../run/PairRun'
import { usePageRun } from '../run/ProgressPage'
import { getError } from '../run/registration'
import { CodeForCamera } from './CodeForCamera'

const { QR_CODE_STEP } = QrCodePairStepFactory
const { IOT_QR_CODE_PAIR } = PairErrorCode.getErrorCode()
const deviceType = 'IOT_DEVICE'

const waitForCamera: RunStep<PairedByCode | undefined> = {
  step: QR_CODE_STEP.WAIT_FOR_CAMERA,
  failure: () => ({ entry: IOT_QR_CODE_PAIR.IOTCameraRegisterDeviceToServerFail, deviceType }),
  judge(camera, { run }) {
    if (!camera) return
    // A result that isn't a number becomes `NaN`, which differs from 0 and so counts as a failure
    // too.
    const code = Number(camera.result)
    if (code !== 0) fail({ ...waitForCamera.failure({}), code })
    run.isRegistered = true
    const { deviceid, name } = camera
    // A camera without a name gets one from the end of its id: for an id that ends in 4821, the
    // text receives “4821”.
    run.succeed({ deviceid, defaultName: String(name || I18n.t('ORVANE_CAMERA', { id: deviceid.slice(-4) })) })
  },
}
/** Creates the step that gets the key of the QR code from the cloud, and passes it to `show`. */
export const createKeyStep = (
  show: (key: string) => void,
): RunStep<{ error: number; data?: { key: string } } | undefined> => ({
  step: QR_CODE_STEP.GET_KEY,
  failure: () => ({ entry: IOT_QR_CODE_PAIR.IOTCameraGetKeyFail, deviceType, code: PairErrorCode.HTTP_FAIL_CODE }),
  judge(reply, { task }) {
    const key = reply?.data?.key
    const entry = IOT_QR_CODE_PAIR.IOTCameraGetKeyFail
    // An answer without a key is a failure even if it reports no error. An error of 0 is then
    // replaced by the general code.
    if (!key) fail({ entry, deviceType, code: getError(reply) || PairErrorCode.HTTP_FAIL_CODE })
    task.savePairInfo({ key })
    show(key)
    return waitForCamera
  },
})
function createPlan(show: (key: string) => void): RunPlan {
  // Created outside `begin`, because `onTimeOut` asks the same factory whether the cloud has
  // answered, and then names that as the cause.
  const factory = new QrCodePairStepFactory()
  const timeOut = { entry: IOT_QR_CODE_PAIR.IOTCameraConnectTimeout, deviceType }
  return {
    tag: 'QRCodePairScreen ',
    rows: [],
    timeOut,
    onTimeOut: (run) => run.fail({ ...timeOut, ...(factory.isUnanswered && { kind: 'noCloud' }) }),
    quit: plainQuit,
    deviceType,
    begin(run) {
      // Read when the run begins, so the key is requested for the home that is current at that
      // moment.
      const { id: familyid } = homeStore.currentHome
      const task = run.createTask(PAIR_TYPE.IOT_PAIR.QR_CODE, factory, { ...run.pairInfo, familyid })
      run.go(task, createKeyStep(show))
    },
  }
}

/** Adds a camera that reads the home Wi-Fi from a code on the phone. */
export default function QRCodePairScreen(props: ScreenProps<'QRCodePairScreen'>) {
  const [key, setKey] = useState<string>()
  const { pairInfo } = usePageRun(props, () => createPlan(setKey))
  const { ssid, password } = pairInfo
  // Stays undefined until the key is there, which keeps the page in its waiting state.
  // `JSON.stringify` escapes quotes and backslashes, so a password such as a"b can't break the
  // code's content.
  const text = key && JSON.stringify({ ssid, password, key })
  return <CodeForCamera code={text && <QrCode text={text} name={I18n.t('CAMERA_CODE_SHOW')} />} />
}
