import { runInAction } from 'mobx'
import { isSame, mergeEdits } from '../changes/mergeEdits'
import type { Params } from '../templates/template'
import { SceneCondition } from './SceneCondition'
import { SceneConditionTrigger } from './SceneConditionTrigger'
import { SceneEffectiveDateTime } from './SceneEffectiveDateTime'
import type { SceneEntity } from './SceneEntity'
import { SceneTask } from './SceneTask'

type Part = SceneTask | SceneConditionTrigger | SceneEffectiveDateTime
/** A part with an id to merge it by: the cloud's records have none. */
interface Entry {
  id: string
  data: Params
}

/** The parts in the cloud's form. Those without an id get one from their place in the list. */
const describe = (parts: readonly Part[], origin = 'place'): Entry[] =>
  parts.map((part, place) => ({ id: 'id' in part ? part.id : `${origin} ${place}`, data: part.getServerData() }))

/** The device, group or scene that a part is about: this stays when its settings are changed. */
const getSubject = ({ data }: Entry): string => {
  const { actionType, triggerType, deviceInfo, deviceGroupInfo, localDeviceInfo, sceneInfo } = data
  const thing = deviceInfo?.deviceid ?? localDeviceInfo?.deviceid ?? deviceGroupInfo?.groupId ?? sceneInfo?.id
  return [actionType ?? triggerType, thing].join()
}

/** Gives each part of the fresh scene the id that it had when the editor was opened. */
function recognise(opened: readonly Entry[], fresh: readonly Entry[]): Entry[] {
  const left = [...opened]
  const take = (isIt: (one: Entry) => boolean): string | undefined => {
    const place = left.findIndex(isIt)
    return place < 0 ? undefined : left.splice(place, 1)[0]!.id
  }
  const same = fresh.map((one) => take((other) => isSame(other.data, one.data)))
  return fresh.map((one, place) => ({
    ...one,
    id: same[place] ?? take((other) => getSubject(other) === getSubject(one)) ?? one.id,
  }))
}

/** Part by part: one that the user has changed, added or removed is as the user has left it, all others are the fresh ones. */
function mergeParts<P extends Part>(
  opened: readonly P[],
  mine: readonly P[],
  fresh: readonly P[],
  copy: (part: P) => P,
): P[] {
  const before = describe(opened)
  const wanted = describe(mine)
  const now = recognise(before, describe(fresh, 'new'))
  const merged = mergeEdits(before, wanted, now)
  // If two users have each removed what the other keeps, nothing would be left: the parts of the one who saves last stay.
  const parts = merged.length || !now.length ? merged : wanted
  // an untouched part is the fresh object itself, a changed one a copy of the user's
  return parts.map(({ id, data }) => {
    const place = now.findIndex((one) => one.id === id && isSame(one.data, data))
    return place < 0 ? copy(mine[wanted.findIndex((one) => one.id === id)]!) : fresh[place]!
  })
}

const isAutomation = (condition: SceneCondition | null): condition is SceneCondition =>
  Boolean(condition) && condition!.type !== 'click' && condition!.type !== 'nfc'
const describeCondition = (condition: SceneCondition | null) => [
  condition?.getServerCondition(),
  condition?.getEffectiveDateTime(),
]

/** Puts the user's changes of the condition into the fresh scene. */
function mergeCondition(
  fresh: SceneEntity,
  { condition: opened }: SceneEntity,
  { condition: mine }: SceneEntity,
): void {
  if (isSame(describeCondition(opened), describeCondition(mine))) return
  const now = fresh.condition
  if (!isAutomation(opened) || !isAutomation(mine) || !isAutomation(now)) {
    fresh.condition = mine && new SceneCondition(mine)
    return
  }
  if (opened.type !== mine.type) now.type = mine.type
  const copyTrigger = (one: SceneConditionTrigger) => new SceneConditionTrigger(one)
  now.triggers = mergeParts(opened.triggers, mine.triggers, now.triggers, copyTrigger)
  now.effectiveDateTimes = mergeParts(
    opened.effectiveDateTimes,
    mine.effectiveDateTimes,
    now.effectiveDateTimes,
    (one) => new SceneEffectiveDateTime(one),
  )
}

const getFields = ({ name, iconIndex, showOnHomepage, notify, controller, nfcid }: SceneEntity) => ({
  name,
  iconIndex,
  showOnHomepage,
  notify,
  controller,
  nfcid,
})

/** Puts into `fresh` what the user has changed from `before` to `edited`. All else stays as other phones have left it. */
export function applyEdits(fresh: SceneEntity, before: SceneEntity, edited: SceneEntity): void {
  runInAction(() => {
    Object.assign(fresh, mergeEdits(getFields(before), getFields(edited), getFields(fresh)))
    mergeCondition(fresh, before, edited)
    fresh.taskList = mergeParts(before.taskList, edited.taskList, fresh.taskList, (task) => new SceneTask(task))
  })
}
