/*
 * Builds a one-line text of what starts a scene, by wording each trigger and joining the parts.
 */
import { I18n } from '../../../core/texts/I18n'
import { isolate } from '../../../core/texts/isolate'
import type { SceneConditionTrigger } from '../../../things/scenes/SceneConditionTrigger'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'
import { describeStart, joinParts } from '../shared/sentences'

const describeTrigger = (trigger: SceneConditionTrigger): string => {
  const what = isolate(describeStart(trigger))
  return trigger.type === 'device' ? I18n.t('SCENE_STARTS_WHEN', { what }) : what
}
/** What starts a scene, on one line. */
export function describeScene({ condition }: SceneEntity): string {
  if (condition?.type === 'nfc') return I18n.t('SCENE_STARTS_BY_TAG')
  const triggers = condition?.triggers.map(describeTrigger) ?? []
  // Any type but `and`, even a missing condition, joins with the "or" text; without a condition
  // the list of parts is empty.
  return joinParts(triggers, condition?.type === 'and' ? 'SCENE_AND' : 'SCENE_OR')
}
