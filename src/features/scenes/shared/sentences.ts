import { I18n } from '../../../core/texts/I18n'
import { joinTwo } from '../../../core/util/joinList'
import { lookUp } from '../../../core/util/outside'
import { writeLength } from '../../../core/util/words'
import type { SceneConditionTrigger } from '../../../things/scenes/SceneConditionTrigger'
import type { SceneDeviceTask, SceneDeviceTriggerInfo } from '../../../things/scenes/sceneDevices'
import type { SceneTask } from '../../../things/scenes/SceneTask'
import { sceneWorld } from '../../../things/scenes/sceneWorld'

/** How a trigger or an action is shown: on a first and a second line. */
export interface Sentence {
  title: string
  desc: string
}
/** Joins texts by "and" or "or": "Kitchen opens or Hall opens". */
export const joinParts = (parts: readonly string[], key: 'SCENE_AND' | 'SCENE_OR'): string =>
  parts.length ? parts.reduce((others, last) => joinTwo(key, others, last)) : ''

const joinTexts = (...texts: string[]): string => texts.filter(Boolean).join(' · ')

type DeviceRecord = SceneDeviceTask | SceneDeviceTriggerInfo
/** A trigger or action as a sentence, such as "Turn on Hall light"; empty if there is none for this operation. */
function getSentence(record: DeviceRecord, isCondition: boolean): string {
  const [first, ...others] = record.operations.filter(({ disable }) => !disable)
  return first && !others.length ? first.getSentence(record.getOperationTitle(), isCondition) : ''
}
/** Title: the sentence, or else the device's name. Description: the operations and the room. */
function describeDevice(record: DeviceRecord, isCondition: boolean): Sentence {
  const title = getSentence(record, isCondition)
  const room = record.getTaskSubtitle()
  if (title) return { title, desc: room }
  return { title: record.getOperationTitle(), desc: joinTexts(record.getOperationDesc(), room) }
}

export function describeTrigger(trigger: SceneConditionTrigger): Sentence {
  return trigger.deviceInfo
    ? describeDevice(trigger.deviceInfo, true)
    : { title: describeStart(trigger), desc: trigger.getConditionSubtitle() }
}
/** Describes what starts a scene on a single line, without room or city. */
export function describeStart(trigger: SceneConditionTrigger): string {
  const { type, deviceInfo, otherSceneInfo } = trigger
  if (type === 'scene') {
    const { id = '', name = '' } = otherSceneInfo ?? {}
    return I18n.t('SCENE_STARTS_AFTER', {
      name: sceneWorld.isSceneGone(id) ? I18n.t('SCENE_ACTION_IS_ALREADY_DELETED') : name,
    })
  }
  if (!deviceInfo) return trigger.getConditionDesc() || trigger.getConditionTitle()
  const parts = [deviceInfo.getOperationTitle(), deviceInfo.getOperationDesc()]
  return getSentence(deviceInfo, true) || parts.filter(Boolean).join(': ')
}

const sceneActionTexts = {
  operate: 'SCENE_DOES_RUN',
  enable: 'SCENE_DOES_ENABLE',
  disable: 'SCENE_DOES_DISABLE',
} as const

export function describeTask(task: SceneTask): Sentence {
  const { deviceRecord, actionTask, delayTask, notifyTask, type } = task
  if (deviceRecord) return describeDevice(deviceRecord, false)
  if (type === 'delay' && delayTask)
    return { title: I18n.t('SCENE_DOES_WAIT', { span: writeLength(delayTask.seconds) }), desc: '' }
  if (type === 'pushNotify' && notifyTask) return { title: task.getOperationTitle(), desc: task.getOperationDesc() }
  const key = lookUp(sceneActionTexts, actionTask?.action)
  if (actionTask && key)
    return { title: I18n.t(key, { name: task.getOperationTitle() }), desc: actionTask.getFamilyName() }
  return { title: task.getOperationTitle(), desc: task.getOperationDesc() }
}
