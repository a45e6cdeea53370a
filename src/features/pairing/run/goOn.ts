import { ApPairStepFactory } from '../../../connectivity/pairing/ApPairStepFactory'
import { IotPairStepFactory } from '../../../connectivity/pairing/IotPairStepFactory'
import { PairErrorCode } from '../../../connectivity/pairing/PairErrorCode'
import type { PairInfo } from '../../../connectivity/pairing/PairTask'
import { createCameraSteps } from './cameraSteps'
import { createHotspotSteps } from './hotspotSteps'
import type { PairRun } from './PairRun'

const row = 0
const cameraLinkTimeout = 60_000

const { register } = createHotspotSteps({ rows: { identity: row, settings: row, register: row }, home: 'wait' })
/** A camera is reached by its id, as it has to be set up once it is registered. */
const { connect } = createCameraSteps({
  errors: PairErrorCode.getErrorCode().IOT_AP_PAIR,
  addType: 2,
  event: ['IOT_MANUAL', 'IOT'],
  rows: { link: row, identity: row, register: row, finish: row },
  deviceType: 'IOT_DEVICE',
  linkTimeout: cameraLinkTimeout,
})

/** Adds a device that the last try has brought into the home Wi-Fi. `info`: what that try knew. */
export function goOn(run: PairRun, info: PairInfo): void {
  const did = info['thirdPartyDeviceId']
  if (!did) return run.go(run.createTask(run.pairType, new ApPairStepFactory(), info), register)
  // it isn't known whether the camera is still there: if it doesn't answer, the next try begins anew
  const known = { ...info, did, isOnWifi: false }
  run.go(run.createTask(run.pairType, new IotPairStepFactory(), known), connect)
}
