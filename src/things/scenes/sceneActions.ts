/*
 * Models three scene actions: a pause, a notice, and a step that runs or switches another scene.
 * Each is made with defaults or read from a stored record by `createFromServerData`; its
 * observable fields can then be edited, and `getServerData` turns them back into the record's
 * shape. Titles and descriptions are worked out from the fields at the time of the call. The step
 * for another scene keeps just that scene's id and looks the rest up in `sceneWorld`.
 */
import { observable } from 'mobx'
import { LogUtil } from '../../core/log/LogUtil'
import { I18n } from '../../core/texts/I18n'
import { isRecord, lookUp, toNumber, toText } from '../../core/util/outside'
import type { Params } from '../templates/template'
import { SCENE_ACTION_TASK_TYPE, VERIFY_CODE, type Verified, verified } from './sceneContract'
import { describeDelay } from './sceneWords'
import { sceneWorld } from './sceneWorld'

// Actions without a device. `verify` says what is missing before the scene can be saved; the cloud stores what `getServerData`
// returns; no page uses `toJson`.

/** A pause before the next action. */
export class SceneDelayTask {
  @observable accessor seconds: number
  constructor({ seconds = 0 }: { seconds?: number } = {}) {
    this.seconds = seconds
  }
  /**
   * Gives undefined for a record that isn't an object or has no `seconds`, so a caller has to deal
   * with an action that couldn't be read.
   */
  static createFromServerData(info?: Params): SceneDelayTask | undefined {
    return isRecord(info) && 'seconds' in info ? new SceneDelayTask({ seconds: toNumber(info['seconds']) }) : undefined
  }
  getOperationTitle(): string {
    return I18n.t('SCENE_TYPE_DELAY_TITLE')
  }
  getOperationDesc(): string {
    return describeDelay(this.seconds)
  }
  verify(): Verified {
    // Zero counts as not set: a new pause starts with 0 and fails here until it gets a length.
    return this.seconds ? verified : { error: VERIFY_CODE.TASK_DELAY_SECOND_IS_NULL }
  }
  getServerData(): Params {
    return { seconds: this.seconds }
  }
  toJson(): Params | null {
    return this.getServerData()
  }
}

interface PushInfo {
  text?: string
}
/** A notice on the user's phone. */
export class SceneNotifyTask {
  @observable accessor customPushInfo: PushInfo
  constructor({ customPushInfo }: { customPushInfo: PushInfo } = { customPushInfo: { text: '' } }) {
    // Copies the object, so that editing the text here doesn't change the one that the caller
    // passed in.
    this.customPushInfo = { ...customPushInfo }
  }
  /** A missing text becomes the default; an empty text stays empty. */
  static createFromServerData(info?: Params | null): SceneNotifyTask {
    const defaultInfo = { text: I18n.t('SCENE_ACTION_NOTIFY_EXECUTED') }
    return new SceneNotifyTask({
      customPushInfo: isRecord(info) && 'text' in info ? { text: toText(info['text']) } : defaultInfo,
    })
  }
  getOperationTitle(): string {
    return I18n.t('SCENE_ACTION_APP_NOTIFY_TITLE')
  }
  getOperationDesc(): string {
    // Falls back for a missing text but not for an empty one, which is the same rule as when
    // reading a record.
    return this.customPushInfo.text ?? I18n.t('SCENE_ACTION_NOTIFY_EXECUTED')
  }
  verify(): Verified {
    return verified
  }
  getServerData(): Params {
    return { text: this.customPushInfo.text }
  }
  toJson(): Params | null {
    return null
  }
}

const actionTexts = {
  [SCENE_ACTION_TASK_TYPE.SCENE_ACTION_TASK_TYPE_OPERATE]: 'SCENE_ACTION_TASK_OPERATE_DESC',
  [SCENE_ACTION_TASK_TYPE.SCENE_ACTION_TASK_TYPE_ENABLE]: 'SCENE_ACTION_TASK_ENABLE_DESC',
  [SCENE_ACTION_TASK_TYPE.SCENE_ACTION_TASK_TYPE_DISABLE]: 'SCENE_ACTION_TASK_DISABLE_DESC',
} as const

/** Runs another scene, or switches an automation on or off. */
export class SceneActionTask {
  @observable accessor id: string
  @observable accessor action: string
  constructor({ id = '', action = 'operate' }: { id?: string; action?: string } = {}) {
    this.id = id
    this.action = action
  }
  static createFromServerData(info?: Params): SceneActionTask | undefined {
    // A record without an id is logged and dropped. One that leaves out `action` is kept, and the
    // constructor makes it 'operate'.
    if (info?.['id']) return new SceneActionTask(info)
    LogUtil.info('SceneActionTask ', 'createFromServerData actionInfo id is null')
    return undefined
  }
  getOperationTitle(): string {
    // Whatever `findScene` doesn't find is titled as deleted, so the title depends on the scenes
    // being loaded.
    return sceneWorld.findScene(this.id)?.name ?? I18n.t('SCENE_ACTION_IS_ALREADY_DELETED')
  }
  getOperationDesc(): string {
    const key = lookUp(actionTexts, this.action)
    // An action that the table doesn't know gives an empty description instead of a wrong one.
    return key ? I18n.t(key) : ''
  }
  /** The name of the home that the other scene belongs to. */
  getFamilyName(): string {
    return sceneWorld.findScene(this.id)?.familyName ?? ''
  }
  getTaskSubtitle(): string {
    return this.getFamilyName()
  }
  verify(): Verified {
    // Checks that both fields are filled in, not that the other scene still exists.
    return this.id && this.action ? verified : { error: VERIFY_CODE.TASK_SCENE_ID_IS_NULL }
  }
  getServerData(): Params {
    return { id: this.id, action: this.action }
  }
  toJson(): Params | null {
    return this.getServerData()
  }
}
