import { runInAction } from 'mobx'
import { SceneCondition } from './SceneCondition'
import type { SceneEntity } from './SceneEntity'
import { SceneTask } from './SceneTask'

/** The parts of a scene that a user changes as one, each as the cloud would get it. */
const parts = {
  name: ({ name }) => name,
  iconIndex: ({ iconIndex }) => iconIndex,
  showOnHomepage: ({ showOnHomepage }) => showOnHomepage,
  notify: ({ notify }) => notify,
  controller: ({ controller }) => controller,
  nfcid: ({ nfcid }) => nfcid,
  taskList: ({ taskList }) => taskList.map((task) => task.getServerData()),
  condition: ({ condition }) => [condition?.getServerCondition(), condition?.getEffectiveDateTime()],
} satisfies Partial<Record<keyof SceneEntity, (scene: SceneEntity) => unknown>>
type Part = keyof typeof parts

/**
 * Takes into `fresh` what the user has changed from `before` to `edited`. Everything else stays as others have left it:
 * another phone may have been at the same scene.
 */
export function applyEdits(fresh: SceneEntity, before: SceneEntity, edited: SceneEntity): void {
  const isChanged = (part: Part) => JSON.stringify(parts[part](before)) !== JSON.stringify(parts[part](edited))
  const copies: { [P in Part]?: () => unknown } = {
    taskList: () => edited.taskList.map((task) => new SceneTask(task)),
    condition: () => edited.condition && new SceneCondition(edited.condition),
  }
  runInAction(() => {
    for (const part of Object.keys(parts) as Part[])
      if (isChanged(part)) Object.assign(fresh, { [part]: (copies[part] ?? (() => edited[part]))() })
  })
}
