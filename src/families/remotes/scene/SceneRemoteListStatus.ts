import { now } from '../../../core/util/now'
import { TimeUtil } from '../../../core/util/TimeUtil'
import { writeMoment } from '../../../core/util/words'
import { describePress } from '../../../things/kits/readings/states'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { M2_PROTOCOL } from './protocol'

/** The last press in words. Button 0 and press 0 are as good as all others. */
export const SceneRemoteListStatus = {
  getStatusText: (thing: Thing): string => describePress(stateOf(thing, M2_PROTOCOL)?.key ?? null),
  /** A time alone is one of today. */
  getTimeText(thing: Thing): string {
    const { actionTime = '', params } = stateOf(thing, M2_PROTOCOL) ?? {}
    const [day, today] = [params?.['actionTime'], now()].map((time) => TimeUtil.getTimeFromDate(time).calendar)
    return actionTime && day !== today ? writeMoment(params!['actionTime']) : actionTime
  },
  getRowStatusText(thing: Thing): string {
    const { key = null, outlet } = stateOf(thing, M2_PROTOCOL) ?? {}
    const name = outlet === undefined ? '' : (thing.tags.channelName[outlet]?.name ?? '')
    return [describePress(key, name), SceneRemoteListStatus.getTimeText(thing)].filter(Boolean).join(' · ')
  },
}
