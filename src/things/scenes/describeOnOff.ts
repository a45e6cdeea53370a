import { I18n, type TextKey } from '../../core/texts/I18n'
import { lookUp } from '../../core/util/outside'

const actionTexts = { on: 'SCENE_DOES_ON', off: 'SCENE_DOES_OFF', flip: 'SCENE_DOES_FLIP' } as const
const triggerTexts = { on: 'SCENE_SEES_ON', off: 'SCENE_SEES_OFF' } as const

/** "Turn on Hall light", or "Hall light turns on" for what starts a scene. */
export function describeOnOff(name: string, word = '', isCondition = false): string {
  const key = lookUp<TextKey>(isCondition ? triggerTexts : actionTexts, word)
  return key ? I18n.t(key, { name }) : ''
}
