import { I18n } from '../../../core/texts/I18n'
import type { SceneConditionTrigger } from '../../../things/scenes/SceneConditionTrigger'
import type { SceneEntity } from '../../../things/scenes/SceneEntity'

/** Names keep their own order in a line that is read the other way. */
const isolate = (text: string): string => (I18n.isRTL() ? `\u2068${text}\u2069` : text)

function describeTrigger(trigger: SceneConditionTrigger): string {
  const { type, otherSceneInfo } = trigger
  const desc = trigger.getConditionDesc()
  if (type === 'scene') return I18n.t('SCENE_STARTS_AFTER', { name: isolate(otherSceneInfo?.name ?? '') })
  if (type !== 'device') return desc || trigger.getConditionTitle()
  const what = [isolate(trigger.getConditionTitle()), desc].filter(Boolean).join(': ')
  return I18n.t('SCENE_STARTS_WHEN', { what })
}
function describeStart({ condition }: SceneEntity): string {
  if (condition?.type === 'nfc') return I18n.t('SCENE_STARTS_BY_TAG')
  const triggers = condition?.triggers.map(describeTrigger) ?? []
  return triggers.join(I18n.t(condition?.type === 'and' ? 'SCENE_AND' : 'SCENE_OR'))
}

/** What starts a scene, and where, on one line. */
export function describeScene(scene: SceneEntity): string {
  const { familyName } = scene
  return [describeStart(scene), familyName && isolate(familyName)].filter(Boolean).join(' · ')
}
