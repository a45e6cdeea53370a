import type { FailureKind, PairErrorEntry } from './PairErrorCode'

const entry = (CODE: number, NAME: string, KIND: FailureKind): PairErrorEntry => ({
  CODE,
  NAME: `MATTER_PAIR.${NAME}`,
  KIND,
})

/** Errors of the app when it adds a Matter device. The cloud uses some of the same numbers for other errors. */
export const MatterPairErrorCode = {
  /** The app's own certificates, or the list of certified makers, couldn't be loaded. */
  ReqControllerOrDCLPAAFail: entry(30001, 'ReqControllerOrDCLPAAFail', 'noCloud'),
  ReqDeviceNodeIdFail: entry(30002, 'ReqDeviceNodeIdFail', 'noCloud'),
  AddDeviceTimeout: entry(30003, 'AddDeviceTimeout', 'silent'),
  /** The device's maker isn't certified, and the user has cancelled. */
  UserCancelByPaaVerifyFaild: entry(30004, 'UserCancelByPaaVerifyFaild', 'unverified'),
  findedDeviceIsNull: entry(30005, 'findedDeviceIsNull', 'notFound'),
  matterProductInfoIsNull: entry(30006, 'matterProductInfoIsNull', 'silent'),
  matterEndpointInfoGetFaild: entry(30007, 'matterEndpointInfoGetFaild', 'silent'),
  matterRegisterFaild: entry(30008, 'matterRegisterFaild', 'refused'),
  /** No hub of the home supports the device. */
  matterNotSupport: entry(30009, 'matterNotSupport', 'unserved'),
} as const
