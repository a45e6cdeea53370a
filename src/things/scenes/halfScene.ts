import type { Params } from '../templates/template'
import type { SceneEntity } from './SceneEntity'

/** Somebody starts them: they have no triggers, nor times at which they act. */
const started = ['manual', 'nfc']

/**
 * Whether the cloud's record lacks actions, triggers or active times that the scene has had: half an answer, and nothing
 * that anybody has taken away. Saved as it is, the scene would have lost them.
 */
export function isHalfScene({ sceneType, operations, condition, optRanges }: Params, known?: SceneEntity): boolean {
  if (!known) return false
  if (!operations && known.taskList.length) return true
  if (started.includes(sceneType) || !known.condition) return false
  const { triggers, effectiveDateTimes: windows } = known.condition
  const isRestricted = windows.some(({ type, weeks }) => type !== 'any' || weeks.length < 7)
  return (!condition?.triggers && triggers.length > 0) || (!optRanges && isRestricted)
}
