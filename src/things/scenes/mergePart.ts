/*
 * Merges two people's changes to the same action, trigger or active time. Each part is split into
 * values that can change independently, the three states of it are merged value by value, and the
 * result is joined into a part again. The split decides what belongs together: values put into one
 * list count as a single choice.
 */
import { toList } from '../../core/util/outside'
import { isSame, mergeEdits } from '../changes/mergeEdits'
import type { Params } from '../templates/template'
import { SceneConditionTrigger } from './SceneConditionTrigger'
import { SceneEffectiveDateTime } from './SceneEffectiveDateTime'
import { SceneTask } from './SceneTask'

export type Part = SceneTask | SceneConditionTrigger | SceneEffectiveDateTime

/** What people set each by itself in a part of a scene, and the part made from it again. */
interface Fields {
  values: Params
  join(values: Params): Part | undefined
}

/**
 * Start and end can be changed by different people, but an hour stays with its minute: 7:45 and
 * 8:00 must not become 8:45. The offsets are lifted out of `sunRange` so that each is merged
 * alone, and `join` puts them back.
 */
function splitWindow(window: SceneEffectiveDateTime): Fields {
  const { startHour, startMin, endHour, endMin, sunRange, ...others } = window.write()
  const { location, extraInfo, ...offsets } = sunRange
  return {
    values: { ...others, ...offsets, from: [startHour, startMin], to: [endHour, endMin], place: [location, extraInfo] },
    join: ({ from, to, place, startOffsetMinutes, endOffsetMinutes, ...rest }) =>
      SceneEffectiveDateTime.createFromServer({
        ...rest,
        startHour: from[0],
        startMin: from[1],
        endHour: to[0],
        endMin: to[1],
        sunRange: { location: place[0], extraInfo: place[1], startOffsetMinutes, endOffsetMinutes },
      }),
  }
}

/**
 * Only weekly times and sun triggers can be split. Any other trigger gives nothing, so mergePart
 * doesn't merge it.
 */
function splitTrigger(trigger: SceneConditionTrigger): Fields | undefined {
  const { triggerType, timerInfo, sunInfo } = trigger.write()
  if (timerInfo?.type === 'dayOfWeek') {
    const { hour, minute, ...others } = timerInfo
    return {
      values: { ...others, time: [hour, minute] },
      join: ({ time, ...rest }) =>
        SceneConditionTrigger.createFromServerData({
          triggerType,
          timerInfo: { ...rest, hour: time[0], minute: time[1] },
        }),
    }
  }
  if (!sunInfo) return undefined
  // An offset is chosen for sunrise or for sunset, so it stays with its event.
  const { type, offsetMinutes, ...place } = sunInfo
  return {
    values: { event: [type, offsetMinutes], place },
    join: ({ event, place: where }) =>
      SceneConditionTrigger.createFromServerData({
        triggerType,
        sunInfo: { ...where, type: event[0], offsetMinutes: event[1] },
      }),
  }
}

/** Channels are entries of a list: each is known by its outlet. */
function splitTask(task: SceneTask): Fields | undefined {
  const params: Params | undefined = task.deviceRecord?.getServerData()['params']
  if (!params) return undefined
  // The outlet doubles as an id, by which entries are matched whatever their position. `join`
  // takes the id out again, as the device's params don't have it.
  const channels = toList<Params>(params['switches']).map((one) => ({ ...one, id: one?.['outlet'] }))
  return {
    values: { ...params, ...(channels.length && { switches: channels }) },
    join: ({ switches, ...rest }) =>
      task.withParams({ ...rest, ...(switches && { switches: switches.map(({ id: _, ...one }: Params) => one) }) }),
  }
}

function split(part: Part): Fields | undefined {
  if (part instanceof SceneEffectiveDateTime) return splitWindow(part)
  return part instanceof SceneTask ? splitTask(part) : splitTrigger(part)
}

/** A part that two people have changed: each keeps what they have set. Nothing where it is one choice. */
export function mergePart<P extends Part>(opened: P, mine: P, fresh: P): P | undefined {
  // One state that can't be split is enough to give up.
  const [before, wish, now] = [opened, mine, fresh].map(split)
  if (!before || !wish || !now) return undefined
  // Opened as 7:00–22:00, mine 8:00–22:00, fresh 7:00–23:00: the merged window is 8:00–23:00.
  const merged = mergeEdits(before.values, wish.values, now.values)
  // Returns `fresh` itself if my edits add nothing to it. Otherwise the fresh part does the
  // joining, so whatever was not split comes from the newest state.
  return isSame(merged, now.values) ? fresh : (now.join(merged) as P | undefined)
}
