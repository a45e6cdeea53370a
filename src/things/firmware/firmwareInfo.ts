import { toJS } from 'mobx'
import type { FirewareEntity, RunningUpdate } from './FirewareEntity'

const describeUpdate = ({ progress, otaState, binList, error, success }: RunningUpdate) => ({
  progress,
  otaState,
  binList: toJS(binList) ?? [],
  error,
  success,
})

/** The firmware of a device, in the form that its plug-in reads. */
export function getFirmwareInfo(entity?: FirewareEntity) {
  const { deviceid = '', firewareVersion = '', firewareName = '', upgradeFirewareInfo = {}, otaIngInfo } = entity ?? {}
  const { model = '', binList = [], title = '', content = [] } = upgradeFirewareInfo
  return {
    deviceid,
    firewareVersion,
    firewareName,
    upgradeFirewareInfo: { model, firewareVersion: upgradeFirewareInfo.firewareVersion ?? '', binList, title, content },
    otaIngInfo: otaIngInfo ? describeUpdate(otaIngInfo) : {},
  }
}
