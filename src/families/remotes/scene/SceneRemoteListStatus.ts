/*
 * Puts the last press of a scene remote into words for its card, its list row and its page. The
 * texts are worked out from the thing's present state at each call, and a missing state counts as
 * no press.
 */
import { TimeUtil } from '../../../core/util/TimeUtil'
import { describePress } from '../../../things/kits/readings/states'
import type { Thing } from '../../../things/model/Thing'
import { stateOf } from '../../../things/protocol/stateOf'
import { M2_PROTOCOL } from './protocol'

/** The last press of a scene remote in words. */
export const SceneRemoteListStatus = {
  getStatusText: (thing: Thing): string => describePress(stateOf(thing, M2_PROTOCOL)?.key ?? null),
  getTimeText: (thing: Thing): string => TimeUtil.getLastTime(stateOf(thing, M2_PROTOCOL)?.params['actionTime']),
  getRowStatusText(thing: Thing): string {
    // `key` 0 is a real press, so only undefined turns into null. Before the first press all parts
    // are empty, and the filter then leaves no lone separator.
    const { key = null, outlet } = stateOf(thing, M2_PROTOCOL) ?? {}
    const name = outlet === undefined ? '' : (thing.tags.channelName[outlet]?.name ?? '')
    return [describePress(key, name), SceneRemoteListStatus.getTimeText(thing)].filter(Boolean).join(' · ')
  },
}
