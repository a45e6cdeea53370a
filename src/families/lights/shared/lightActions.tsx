import { I18n, writePercent } from '../../../core/texts/I18n'
import type { Thing } from '../../../things/model/Thing'
import { laterView } from '../../../things/templates/later'
import type { Params, TimerOperation, TimerTemplate } from '../../../things/templates/template'
import type { Kind } from './LightChoice'
import type { LightScene } from './lightScenes'
import { isLightState } from './LightState'

// Timer actions of lights with white, colours and scenes: on or off, and with "on" one of these.

/** How a device type stores white or colour in an action. */
interface PlainForm {
  /** The params that say which kind of light it is. */
  marks: { ltype: string; colorMode?: string }
  /** The param with its values. */
  key: string
}
/** Params of a page that sets one kind of light of an action. */
export interface ActionEdit {
  thing: Thing
  operation: LightOperation
  /** The operation has changed. */
  done(): void
}
/** How the actions of a device type store each kind of light. */
export interface ActionForms {
  white: PlainForm
  color?: PlainForm
  scenes: readonly LightScene[]
  /** Kinds that are set on pages of their own, and how those open. */
  pages?: Partial<Record<Kind, (edit: ActionEdit) => void>>
}

/** A timer action of a light while it is edited. */
export interface LightOperation extends TimerOperation {
  switch: string
  ltype: string
  colorMode?: string
  /** The title of the chosen scene, as it is shown. */
  sceneLeft: string
  enableWhite: boolean
  enableColor: boolean
  enableScene: boolean
  /** Values of plain light and of scenes, under the device's own keys. */
  [values: string]: any
}

const flags = { white: 'enableWhite', color: 'enableColor', scene: 'enableScene' } as const
/** The kind of light that the action sets; undefined if it only switches the light. */
export const getKind = (op: LightOperation): Kind | undefined =>
  (Object.keys(flags) as Kind[]).find((kind) => op[flags[kind]])

/** Whether a stored action sets this kind of light. */
const matches = (action: Params, form: PlainForm | undefined): boolean =>
  form !== undefined && Object.entries(form.marks).every(([key, value]) => action[key] === value)

const turnOn = (op: LightOperation): void => void Object.assign(op, { switch: 'on', isOn: true })
/** The fields of an action that only switches the light. */
export const noKind = { enableWhite: false, enableColor: false, enableScene: false }
const turnOff = (op: LightOperation): void => void Object.assign(op, { switch: 'off', isOn: false, ...noKind })
/**
 * Returns a function that puts this kind of light into the action or takes it out. An action sets only one kind, and only if
 * it turns the light on.
 */
export const chooseKind =
  (kind: Kind) =>
  (op: LightOperation, on: boolean): void => {
    if (!on) return void (op[flags[kind]] = false)
    Object.assign(op, noKind, { [flags[kind]]: true })
    if (!op.isOn) turnOn(op)
  }
/** Whether the action turns the light on or off without setting a colour, white or scene. */
const onlySwitch = (op: LightOperation): boolean => getKind(op) === undefined

/** Makes the functions that read and write the timer actions of a device type. */
export function createLightOperation({ white, color, scenes }: ActionForms) {
  const plain = { white, color }
  const getTitle = (scene: LightScene) => I18n.t(scene.title)
  const findByTitle = (title: string) => scenes.find((scene) => getTitle(scene) === title)
  const findByKey = (key: unknown) => scenes.find((scene) => scene.key === key)

  /** The light's present values, for those that the action leaves out. */
  function defaultOperation({ protocol }: Thing): Params {
    const lamp = isLightState(protocol) ? protocol : undefined
    const keys = new Set([white.key, color?.key ?? white.key, ...scenes.map(({ key }) => key)])
    const current = [...keys].flatMap((key) => {
      const value = lamp?.getStoredScene?.(key) ?? lamp?.getScene?.(key) ?? findByKey(key)?.values
      return value === undefined ? [] : [[key, structuredClone(value)]]
    })
    return Object.fromEntries(current)
  }

  /** The action as it is stored. */
  function toTimerDo(op: LightOperation): Params {
    const kind = getKind(op)
    if (!kind) return { switch: op.switch }
    if (kind !== 'scene') {
      const { marks, key } = plain[kind]!
      return structuredClone({ switch: op.switch, ...marks, [key]: toPlain(op[key]) })
    }
    const key = findByTitle(op.sceneLeft)?.key ?? op.ltype
    return { switch: op.switch, ltype: key, [key]: toPlain(op[key]) }
  }

  /** Makes the action that the editor changes from a stored one; without one, it turns the light on. */
  function parse(json: Params = { switch: 'on' }, thing: Thing): LightOperation {
    // Reads the stored action only: with the light's present values, a plain "off" would also set a colour.
    const stored = structuredClone(toPlain(json))
    const scene = findByKey(stored['ltype'])
    const isColor = matches(stored, color)
    const isWhite = matches(stored, white)
    const readFlag = (key: string, otherwise: boolean): boolean =>
      typeof stored[key] === 'boolean' ? stored[key] : otherwise
    return {
      ...defaultOperation(thing),
      ...(isWhite && { [white.key]: undefined }),
      ...(isColor && { [color!.key]: undefined }),
      ...stored,
      switch: stored['switch'],
      isOn: stored['switch'] === 'on',
      ltype: stored['ltype'] ?? white.marks.ltype,
      sceneLeft: stored['sceneLeft'] ?? getTitle(scene ?? scenes[0]!),
      enableWhite: readFlag('enableWhite', isWhite),
      enableColor: readFlag('enableColor', isColor),
      enableScene: readFlag('enableScene', Boolean(scene)),
      filter: (params) => 'switch' in params,
      turnOn,
      turnOff,
      switchWhite: chooseKind('white'),
      switchColor: chooseKind('color'),
      switchScene: chooseKind('scene'),
      onlySwitch,
      /** The place of the chosen scene in a list that begins with white and colour. */
      getCurrentSelected: (op: LightOperation) =>
        2 +
        Math.max(
          0,
          scenes.findIndex((one) => getTitle(one) === op.sceneLeft),
        ),
      toTimerDo,
    }
  }
  return {
    parse,
    defaultOperation,
    getKindsScenes: () => scenes.map((one) => ({ key: one.key, title: getTitle(one) })),
  }
}

/** A copy without mobx's observables. */
const toPlain = <T,>(value: T): T => (value === undefined ? value : JSON.parse(JSON.stringify(value)))

const names = { white: 'RGB_WHITE_LIGHT', color: 'RGB_COLOURFUL_LIGHT', scene: 'LIGHT_SCENE' } as const
/** "White 40 %", "White" where the brightness is left open, "Brightness 40 %" where all else is. */
export function nameLight(kind: Kind | undefined, brightness: number | undefined): string {
  const name = I18n.t(kind ? names[kind] : 'BRIGHTNESS')
  return brightness === undefined ? name : `${name} ${writePercent(brightness)}`
}
/** Describes the light that the action sets; empty if it sets none. */
export function describeLight(action: Params, { white, color, scenes }: ActionForms): string | undefined {
  const scene = scenes.find(({ key }) => key === action['ltype'])
  if (scene) return I18n.t(scene.title)
  const form = matches(action, white) ? white : matches(action, color) ? color : undefined
  return form && nameLight(form === white ? 'white' : 'color', action[form.key]?.br)
}
/** The text in lists of timers: "On, White 40 %". */
export function describeLightAction(action: Params, forms: ActionForms): string {
  const word = I18n.t(action['switch'] === 'on' ? 'ON' : 'OFF')
  const light = describeLight(action, forms)
  return light ? `${word}, ${light}` : word
}

const Editor = laterView(async () => (await import('./LightActionEditor')).LightActionEditor)

/** The timers of lights whose actions have these forms. */
export function lightTimers(forms: ActionForms, more?: TimerTemplate<LightOperation>): TimerTemplate<LightOperation> {
  const { parse } = createLightOperation(forms)
  const describe = (action: Params) => describeLightAction(action, forms)
  return {
    operation: parse,
    operationComponent: (operation, thing) => <Editor {...{ operation, thing, forms }} />,
    startOperation: parse,
    endOperation: parse,
    listItemDescription: describe,
    timerScreenDescription: (operation) => describe(operation.toTimerDo(operation)),
    outletAble: false,
    ...more,
  }
}
