import { toJS } from 'mobx'
import type { FirewareEntity } from './FirewareEntity'

/** What a plug-in learns of its device's firmware. */
export function getFirmwareInfo(entity?: FirewareEntity) {
  const { deviceid = '', firewareVersion = '', firewareName = '', upgradeFirewareInfo = {}, otaIngInfo } = entity ?? {}
  const { progress, otaState, binList, error, success } = otaIngInfo ?? {}
  return {
    deviceid,
    firewareVersion,
    firewareName,
    upgradeFirewareInfo: {
      model: '',
      firewareVersion: '',
      binList: [],
      title: '',
      content: [],
      ...toJS(upgradeFirewareInfo),
    },
    otaIngInfo: otaIngInfo ? { progress, otaState, binList: toJS(binList), error, success } : {},
  }
}
