import { runInAction } from 'mobx'
import { isSame, mergeEdits } from '../changes/mergeEdits'
import type { Params } from '../templates/template'
import { mergePart, type Part } from './mergePart'
import { SceneCondition } from './SceneCondition'
import { SceneConditionTrigger } from './SceneConditionTrigger'
import { SceneEffectiveDateTime } from './SceneEffectiveDateTime'
import type { SceneEntity } from './SceneEntity'
import { SceneTask } from './SceneTask'

/** The cloud gives its parts no ids. */
interface Entry {
  id: string
  data: Params
}

const describe = (parts: readonly Part[], origin = 'place'): Entry[] =>
  parts.map((part, place) => ({ id: 'id' in part ? part.id : `${origin} ${place}`, data: part.getServerData() }))

/** What a part speaks of: somebody may have changed what it says. */
const getSubject = ({ data }: Entry): string => {
  const { actionType, triggerType, deviceInfo, deviceGroupInfo, localDeviceInfo, sceneInfo } = data
  const thing = deviceInfo?.deviceid ?? localDeviceInfo?.deviceid ?? deviceGroupInfo?.groupId ?? sceneInfo?.id
  return [actionType ?? triggerType, thing].join()
}

/** Gives the parts of the fresh scene the ids of those that they were when the editor opened. */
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

type Places = [opened: number, mine: number, fresh: number]
function mergeParts<P extends Part>(
  opened: readonly P[],
  mine: readonly P[],
  fresh: readonly P[],
  copy: (part: P) => P,
) {
  const before = describe(opened)
  const wish = describe(mine)
  const now = recognise(before, describe(fresh, 'new'))
  return mergeEdits(before, wish, now).map(({ id, data }) => {
    const [old, own, current] = [before, wish, now].map((list) => list.findIndex((one) => one.id === id)) as Places
    if (current >= 0 && isSame(now[current]!.data, data)) return fresh[current]!
    const merged = old >= 0 && current >= 0 && mergePart(opened[old]!, mine[own]!, fresh[current]!)
    return merged || copy(mine[own]!)
  })
}

const isAutomation = (condition: SceneCondition | null): condition is SceneCondition =>
  Boolean(condition) && condition!.type !== 'click' && condition!.type !== 'nfc'
const describeCondition = (condition: SceneCondition | null) => [
  condition?.getServerCondition(),
  condition?.getEffectiveDateTime(),
]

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
  const windows = [opened, mine, now].map(({ effectiveDateTimes }) => effectiveDateTimes) as [
    SceneEffectiveDateTime[],
    SceneEffectiveDateTime[],
    SceneEffectiveDateTime[],
  ]
  now.effectiveDateTimes = mergeParts(...windows, (one) => new SceneEffectiveDateTime(one))
}

const getFields = ({ name, iconIndex, showOnHomepage, notify, controller, nfcid }: SceneEntity) => ({
  name,
  iconIndex,
  showOnHomepage,
  notify,
  controller,
  nfcid,
})

/**
 * Takes into `fresh` what the user has changed from `before` to `edited`. Everything else stays as others have left it:
 * another phone may have been at the same scene.
 */
export function applyEdits(fresh: SceneEntity, before: SceneEntity, edited: SceneEntity): void {
  runInAction(() => {
    Object.assign(fresh, mergeEdits(getFields(before), getFields(edited), getFields(fresh)))
    mergeCondition(fresh, before, edited)
    fresh.taskList = mergeParts(before.taskList, edited.taskList, fresh.taskList, (task) => new SceneTask(task))
  })
}
