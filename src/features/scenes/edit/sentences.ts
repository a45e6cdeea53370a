import { I18n } from '../../../core/texts/I18n'
import { LanguageManager } from '../../../core/texts/LanguageManager'
import type { SceneConditionTrigger } from '../../../things/scenes/SceneConditionTrigger'
import type { SceneDeviceTask, SceneDeviceTriggerInfo } from '../../../things/scenes/sceneDevices'
import type { SceneTask } from '../../../things/scenes/SceneTask'
import { describeSpan } from '../../../things/timers/spans'

export interface Sentence {
  title: string
  desc: string
}
const joined = (...texts: string[]): string => texts.filter(Boolean).join(' · ')

/** Types put their channels into Chinese lists. */
const localise = (list: string): string => (LanguageManager.IsChinese() ? list : list.replaceAll('、', ', '))

/** "Turn on Hall light", in the hall; or "Ceiling lights", and what becomes of each. */
function describeDevice(record: SceneDeviceTask | SceneDeviceTriggerInfo, isCondition: boolean): Sentence {
  const name = record.getOperationTitle()
  const chosen = record.operations.filter(({ disable }) => !disable)
  const sentence = chosen.length === 1 ? chosen[0]!.getSentence(name, isCondition) : ''
  const room = record.getTaskSubtitle()
  return sentence
    ? { title: sentence, desc: room }
    : { title: name, desc: joined(localise(record.getOperationDesc()), room) }
}

export function describeTrigger(trigger: SceneConditionTrigger): Sentence {
  const { type, deviceInfo, otherSceneInfo } = trigger
  if (deviceInfo) return describeDevice(deviceInfo, true)
  if (type === 'scene') return { title: I18n.t('SCENE_STARTS_AFTER', { name: otherSceneInfo?.name ?? '' }), desc: '' }
  const isKnown = type === 'timer' || type === 'sun'
  return {
    title: isKnown ? trigger.getConditionDesc() : trigger.getConditionTitle(),
    desc: trigger.getConditionSubtitle(),
  }
}

const ofScene = { operate: 'SCENE_DOES_RUN', enable: 'SCENE_DOES_ENABLE', disable: 'SCENE_DOES_DISABLE' } as const

export function describeTask(task: SceneTask): Sentence {
  const { deviceRecord, actionTask, delayTask, notifyTask, type } = task
  if (deviceRecord) return describeDevice(deviceRecord, false)
  if (type === 'delay' && delayTask)
    return { title: I18n.t('SCENE_DOES_WAIT', { span: describeSpan(delayTask.seconds) }), desc: '' }
  if (type === 'pushNotify' && notifyTask) return { title: task.getOperationTitle(), desc: task.getOperationDesc() }
  const key = ofScene[actionTask?.action as keyof typeof ofScene]
  if (actionTask && key)
    return { title: I18n.t(key, { name: task.getOperationTitle() }), desc: actionTask.getFamilyName() }
  return { title: task.getOperationTitle(), desc: task.getOperationDesc() }
}
