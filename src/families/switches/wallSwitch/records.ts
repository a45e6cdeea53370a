import { I18n, type TextKey } from '../../../core/texts/I18n'
import { lookUp } from '../../../core/util/outside'
import { orElse, orNothing, readParams } from '../../../things/history/records'
import { toPlace } from '../../../things/kits/motor/drive'
import { describePlace } from '../../../things/kits/motor/place'
import { channelRecords } from '../../../things/kits/settings'
import type { OperateRecordTemplate, Params } from '../../../things/templates/template'
import { describeLight } from './timers'

const motions: Record<number, TextKey> = {
  0: 'ROLLING_DOOR_HISTORY_OPEN',
  1: 'ROLLING_DOOR_HISTORY_STOP',
  2: 'ROLLING_DOOR_HISTORY_CLOSE',
}
/** Describes what happened to the motor or the light. */
function describeOthers(params: Params): string {
  const { electromotor, percentageControl } = params
  const motion = lookUp(motions, String(electromotor))
  if (motion) return I18n.t(motion)
  return percentageControl === undefined ? describeLight(params) : describePlace(toPlace(percentageControl))
}

/** Texts for the history of a wall switch: channels, motor and light. */
export const wallSwitchRecords = (size: number): OperateRecordTemplate => ({
  getActionDescStr: (record, tags) =>
    channelRecords(size).getActionDescStr(record, tags) || orNothing(() => describeOthers(readParams(record))),
  // leaves out changes of the work mode, which have no text
  dataFilter: (record) => orElse(true, () => !('workMode' in readParams(record))),
})
