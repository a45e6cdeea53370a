import type { Thing } from '../model/Thing'
import type { AnyState } from '../protocol/abilities'

// The interface between scenes and the device families. Imports nothing but types, so that every family can extend it.

/** Kinds of a scene's condition. */
export const SCENE_CONDITION_TYPE = {
  SCENE_CONDITION_TYPE_CLICK: 'click',
  SCENE_CONDITION_TYPE_NFC: 'nfc',
  SCENE_CONDITION_TYPE_AND: 'and',
  SCENE_CONDITION_TYPE_OR: 'or',
} as const

/** Kinds of a trigger. */
export const SCENE_CONDITION_TRIGGER_TYPE = {
  SCENE_CONDITION_TYPE_DEVICE: 'device',
  SCENE_CONDITION_TYPE_SUN: 'sun',
  SCENE_CONDITION_TYPE_TIMER: 'timer',
  SCENE_CONDITION_TYPE_SCENE: 'scene',
} as const
export type SceneTriggerType = (typeof SCENE_CONDITION_TRIGGER_TYPE)[keyof typeof SCENE_CONDITION_TRIGGER_TYPE]

/** Kinds of an action. */
export const SCENE_TASK_TYPE = {
  SCENE_TASK_TYPE_DEVICE: 'device',
  SCENE_TASK_TYPE_GROUP_DEVICE: 'deviceGroup',
  SCENE_TASK_TYPE_LOCAL_DEVICE: 'localDevice',
  SCENE_TASK_TYPE_SCENE: 'scene',
  SCENE_TASK_TYPE_DELAY: 'delay',
  SCENE_TASK_TYPE_NOTIFY: 'pushNotify',
} as const

/** What one scene can do with another. */
export const SCENE_ACTION_TASK_TYPE = {
  SCENE_ACTION_TASK_TYPE_OPERATE: 'operate',
  SCENE_ACTION_TASK_TYPE_ENABLE: 'enable',
  SCENE_ACTION_TASK_TYPE_DISABLE: 'disable',
} as const

/** The two lists of the scene tab: scenes that a tap runs, and scenes that start by themselves or by a tag. */
export const SceneType = { Manual: 'manual', Auto: 'auto' } as const
export type SceneType = (typeof SceneType)[keyof typeof SceneType]

/** How the check of a scene, a condition, an action or a device's operation ends. */
export const VERIFY_CODE = {
  SUCCESS: 0,
  LAST_TASK_IS_DELAY: 1,
  CONTINUOUS_DELAY_TASK: 2,
  TASK_DELAY_SECOND_IS_NULL: 3,
  TASK_SCENE_ID_IS_NULL: 4,
  /** The conditions can never be true at the same time. */
  SCENE_TRIGGER_CANNOT_BE_MEIDE: 5,
  CONDITION_HAVE_NO_TRIGGER: 6,
  /** Nothing is chosen for the device. */
  SINGLE_SWITCH_IS_NULL: 7,
  ALL_CHANNEL_IS_KEEP: 8,
  ZIGBEE_CURTAIN_NOT_CALIBRATION: 9,
  NO_CHOOSE_CHANNEL: 10,
  SINGLE_SUB_REMOTE_NO_CHOOSE: 11,
  /** The relay has been set to another way of working. */
  DUAL_M8_MODE_ERROR: 12,
  /** No event of a camera is chosen. */
  TYPE_NOT_IN_SELECTION: 13,
  /** The device can't have more limits for the temperature, or for the humidity. */
  SCENE_UJM8_TEMP_LIMIT: 14,
  SCENE_UJM8_HUM_LIMIT: 15,
  TIME_IS_OVER: 16,
  OUTSIDE_ACTIVE_TIME: 17,
  /** The scene that starts this one was deleted. */
  START_IS_GONE: 18,
} as const
export type VerifyCode = (typeof VERIFY_CODE)[keyof typeof VERIFY_CODE]
/** The result of a check. `msg` is what the editor shows when it refuses to save. */
export interface Verified {
  error: VerifyCode
  msg?: string
}
/** The result of a check that found nothing wrong. */
export const verified: Verified = { error: VERIFY_CODE.SUCCESS }

/** What an operation is built from; families add entries of their own. */
export interface SceneOperationProps {
  key: string
  /** Absent: the family's default. */
  value?: any
  device: Thing
  /** False: the operation starts switched off. */
  enable?: boolean
  isCondition?: boolean
  /** Rules of a plug-in device: which operation starts switched off by another's default. */
  config?: Record<string, any> | undefined
  /** The template's `otherOperationProps` of this key. */
  otherProps?: Record<string, any> | undefined
  [more: string]: unknown
}

/** Pickers call it after each change. When the operation is switched on or off, the key ends in ".disable". */
export type OnChangeOperation = (key: string, value?: any, disable?: boolean) => void

/** What a picker gets of the page that it is on, if it leads to a further page. */
export interface PickerPage {
  /** Saves the whole entry, as the page's own "Save" does. */
  onRightComponentPress(): void
  /** The entry is new. */
  isAdd: boolean
}

/**
 * One thing that a device can report or do in a scene, with the value chosen for it.
 *
 * How a family joins the scene editor: it derives a class for each of them and names it in its template's `sceneTemplate`,
 * under `conditionOperations`, `taskOperations` or both. The editor shows `renderConditionPicker` or `renderTaskPicker` as
 * one card each, in the template's order; the picker writes `value` and `disable` (nothing is chosen) and calls `onChange`.
 * `getSentence` and `getDesc` put the choice into words, `verify` refuses a wrong one. It gives its default in
 * `getDefaultValue` and the value's type as `V`: declaring the field anew would empty it after the construction.
 */
export class SceneOperation<V = any> {
  /** The key under which the template lists the operation. */
  key: string
  value: V
  device: Thing
  uiid: number
  /** Switched off in the picker: it is neither described nor sent. */
  disable: boolean
  config?: Record<string, any> | undefined
  otherProps: Record<string, any>
  /** Further choices beside the value. Few families have them. */
  args?: any
  /** Whether the device has done it, in the log of a scene's run. */
  result?: 'success' | 'fail'

  constructor({ key, value, device, enable = true, config, otherProps }: SceneOperationProps) {
    this.key = key
    this.device = device
    this.uiid = device?.uiid
    this.disable = !enable
    this.config = config
    this.otherProps = otherProps ?? device?.sceneTemplate?.otherOperationProps?.[key] ?? {}
    this.value = value ?? this.getDefaultValue()
  }
  get protocol(): AnyState | undefined {
    return this.device?.protocol
  }
  getDefaultValue(): V {
    return undefined as V
  }

  verify(): Verified {
    return verified
  }
  /** The chosen value in words. */
  getDesc(): string {
    return ''
  }

  /** The choice as a sentence with the device's name in it, "Turn on Hall light"; without one, name and `getDesc` stand for it. */
  getSentence(_name: string, _isCondition: boolean): string {
    return ''
  }

  /** As a condition: a comparison on what the device reports; several are joined by "&&". */
  getServerStr(): string {
    if (this.disable) return ''
    const value = typeof this.value === 'string' ? `'${this.value}'` : String(this.value)
    return `${reported}${this.key}==${value}`
  }
  /** As an action: what the scene stores. */
  getServerParams(): Record<string, any> {
    return this.disable ? {} : { [this.key]: this.value }
  }
  /** Fields that the action needs even if this operation is switched off. */
  getRest?(): Record<string, any> | undefined
  /** As an action that the app runs itself: what the device gets. */
  getSendOperationParams(): Record<string, any> {
    return this.getServerParams()
  }

  /** What the scene editor renders to choose the value of a condition. */
  renderConditionPicker(_onChange: OnChangeOperation, _device?: Thing, _navigation?: any, _page?: PickerPage): any {
    return null
  }
  renderTaskPicker(_onChange: OnChangeOperation, _device?: Thing, _navigation?: any, _page?: PickerPage): any {
    return null
  }
  /** Called when the picker opens, with all operations and their choices: some exclude others. */
  begin?(operations: readonly SceneOperation[], section: 'funcsForSceneCondition' | 'funcsForSceneTask'): void
  /** Called when another operation of the same device has changed: this one may adapt. */
  onChangeOperation(
    _key: string,
    _value?: any,
    _disable?: boolean,
    _operations?: readonly SceneOperation[],
    _section?: 'funcsForSceneCondition' | 'funcsForSceneTask',
  ): void {}

  copyValue(other: SceneOperation<V>): void {
    this.value = other.value
    if (other.args) this.args = other.args
    this.disable = other.disable
  }
  toJson(): Record<string, any> {
    return { key: this.key, value: this.value, disable: this.disable }
  }

  /** The choice, in the form that the plug-in's own editor reads. */
  toCutsomSceneJson?(): Record<string, any>
  /** Whether the action goes with a temperature controller that is removed. */
  needDeleteWhenRemoveTemp?(thing: any): boolean
  /** For actions that hold a copy of a device's settings: the value with the present settings, if the copy is out of date. */
  renew?(thing: any): V | undefined
  /** The phone's voice shortcut of an action that the app sends itself. */
  getSiriObj?(): Record<string, any>

  /** Reads a trigger of a stored scene: the operations of this class that it names. */
  static createWithString(
    this: SceneOperationClass,
    expression: string,
    device: Thing,
    key = '',
    _operations?: Record<string, SceneOperationClass>,
    _index?: number,
  ): SceneOperation[] {
    const term = readTerms(expression).find((one) => one.key === key && one.sign === '==')
    return term ? [new this({ key, value: term.value, device, enable: true })] : []
  }
  /** Reads an action of a stored scene. */
  static createWithObject(
    this: SceneOperationClass,
    params: Record<string, any>,
    device: Thing,
    key = '',
  ): SceneOperation[] {
    return key in params ? [new this({ key, value: params[key], device, enable: true })] : []
  }
}

/** A subclass of `SceneOperation`, as templates name it. */
export interface SceneOperationClass {
  new (props: SceneOperationProps): SceneOperation
  createWithString(
    expression: string,
    device: Thing,
    key?: string,
    operations?: Record<string, SceneOperationClass>,
    index?: number,
  ): SceneOperation[]
  createWithObject(params: Record<string, any>, device: Thing, key?: string): SceneOperation[]
}

const reported = 'update.params.'
/** One comparison of a trigger's expression, such as `temperature>=20`. */
export interface ExpressionTerm {
  key: string
  sign: '==' | '!=' | '>=' | '<=' | '>' | '<'
  /** A quoted text, a number, true, false or null; anything else as it stands. */
  value: any
}
/** The comparisons of a trigger's expression. */
export function readTerms(expression: string): ExpressionTerm[] {
  return expression.split('&&').flatMap((part) => {
    const term = part.trim()
    const found = signs.exec(term)
    if (!found || !term.startsWith(reported)) return []
    const key = term.slice(reported.length, found.index).trimEnd()
    const value = readLiteral(term.slice(found.index + found[0].length).trimStart())
    return key ? [{ key, sign: found[0] as ExpressionTerm['sign'], value }] : []
  })
}
const signs = /[=!<>]=|[<>]/
/** Reads a value that is written as text; one that can't be read stays as it is. */
export function readLiteral(text: string): unknown {
  const quoted = /^(['"])(.*)\1$/.exec(text)
  if (quoted) return quoted[2]
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
