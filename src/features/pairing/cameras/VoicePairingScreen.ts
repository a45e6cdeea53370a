import { IotPairStepFactory } from '../../../connectivity/pairing/IotPairStepFactory'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import { createCameraSteps } from '../run/cameraSteps'
import { plainQuit } from '../run/leave'
import { fail, type RunStep } from '../run/PairRun'
import { createProgressPage } from '../run/ProgressPage'

const { IOT_PAIR_STEP } = IotPairStepFactory
const { VOICE_PAIR } = PairErrorCode.getErrorCode()
const deviceType = 'IOT_DEVICE'
const [found, event] = ['IOT_VOICE', 'SONIC_PAIR'] as const
/** A user who leaves the page within these seconds is counted as one without a device. */
const shortVisit = 10

/** Connects to the camera once it has reported itself. The later steps follow from this. */
const { connect } = createCameraSteps({
  errors: VOICE_PAIR,
  addType: 1,
  event: [found, event],
  rows: { link: 0, identity: 1, register: 2, finish: 3 },
  deviceType,
})

/** The first step: the phone plays the home Wi-Fi as sound, until a camera reports that it has joined. */
const search: RunStep<string | undefined> = {
  step: IOT_PAIR_STEP.START_VOICE_SEARCH,
  row: 0,
  failure: () => ({ entry: VOICE_PAIR.IOTCameraStartVoiceSearchFail, deviceType }),
  judge(did, { run, task }) {
    void task.goStep(IOT_PAIR_STEP.STOP_VOICE_SEARCH)
    if (!did) fail({ ...search.failure({}), kind: 'unheard' }) // mostly because of a wrong password, which a camera can't report
    run.noteAnswer()
    run.count('FOUND_DEVICE', found)
    run.count('FOUND_DEVICE_TIME', run._getElapseTime())
    task.savePairInfo({ did })
    return connect
  },
}

/** Adds a camera, to which the phone plays the home Wi-Fi as sound. */
export default createProgressPage({
  tag: 'VoicePairingScreen ',
  rows: ['PAIR_ROW_FIND', 'PAIR_ROW_READ', 'PAIR_ROW_ACCOUNT', 'PAIR_ROW_ADD'],
  timeOut: { entry: VOICE_PAIR.IOTCameraConnectTimeout, deviceType },
  quit: plainQuit,
  deviceType,
  getEventId: () => event,
  getExit({ did }, run) {
    const value = run._getElapseTime() < shortVisit ? 'EXIT_WITHOUT_DEVICE' : did ? found : 'SEARCHING'
    return { value, record: { exit_reason: 'CANCEL_BY_USER' } }
  },
  begin(run) {
    run.count('SCREEN_NAME', 'VoicePairingScreen')
    run.go(run.createTask(run.pairType, new IotPairStepFactory()), search)
    run.noteBroadcast()
  },
})
