/*
 * Words the triggers of a scene from their own titles and descriptions and joins them into one
 * string.
 */
import { I18n } from '../../../core/texts/I18n'
import type { SceneConditionTrigger } from '../../../things/scenes/SceneConditionTrigger'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'

function describeTrigger(trigger: SceneConditionTrigger): string {
  const { type, otherSceneInfo } = trigger
  const desc = trigger.getConditionDesc()
  if (type === 'scene') return I18n.t('SCENE_STARTS_AFTER', { name: otherSceneInfo?.name ?? '' })
  if (type !== 'device') return desc || trigger.getConditionTitle()
  // A title "Door" and a description "open" give "Door: open"; an empty part is dropped together
  // with the colon.
  return [trigger.getConditionTitle(), desc].filter(Boolean).join(': ')
}

/** What starts a scene, in one sentence. */
export function describeStart({ condition }: SceneEntity): string {
  if (condition?.type === 'nfc') return I18n.t('SCENE_STARTS_BY_TAG')
  const triggers = condition?.triggers.map(describeTrigger) ?? []
  // Without triggers the result is an empty string.
  return triggers.join(I18n.t(condition?.type === 'and' ? 'SCENE_AND' : 'SCENE_OR'))
}
