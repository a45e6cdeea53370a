import type { FailureKind, PairErrorEntry } from './PairErrorCode'

const entry = (CODE: number, NAME: string, KIND: FailureKind): PairErrorEntry => ({
  CODE,
  NAME: `MATTER_PAIR.${NAME}`,
  KIND,
})

/** Errors of the app when it adds a Matter device. The cloud uses some of the same numbers for other errors. */
export const MatterPairErrorCode = {
  ReqControllerOrDCLPAAFail: entry(30001, 'ReqControllerOrDCLPAAFail', 'noCloud'),
  ReqDeviceNodeIdFail: entry(30002, 'ReqDeviceNodeIdFail', 'noCloud'),
  AddDeviceTimeout: entry(30003, 'AddDeviceTimeout', 'silent'),
  UserCancelByPaaVerifyFaild: entry(30004, 'UserCancelByPaaVerifyFaild', 'unverified'),
  findedDeviceIsNull: entry(30005, 'findedDeviceIsNull', 'notFound'),
  matterProductInfoIsNull: entry(30006, 'matterProductInfoIsNull', 'silent'),
  matterEndpointInfoGetFaild: entry(30007, 'matterEndpointInfoGetFaild', 'silent'),
  matterRegisterFaild: entry(30008, 'matterRegisterFaild', 'refused'),
  matterNotSupport: entry(30009, 'matterNotSupport', 'unserved'),
} as const
