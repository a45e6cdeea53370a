/*
 * Opens stored actions in the editors of scenes and timers, moves one control and compares the
 * action before and after, key by key. Tables give the pieces of light that each device type can
 * store, and every stored piece is combined with every control of its kind. Problems are gathered
 * as texts and compared with an empty list at the end, so one run names all the types that fail.
 * The last test uses the scene table again, to check that a light reads the same from numbers and
 * from texts.
 */
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { type ComponentType } from 'react'
import { expect, test, vi } from 'vitest'
import { navigationRef } from '../src/core/navigation/navigation'
import { I18n } from '../src/core/texts/I18n'
import lights from '../src/families/lights/module'
import { type LightState, readLight } from '../src/families/lights/shared/LightState'
import rows from '../src/families/lights/templates'
import SceneDeviceInfoPickerScreen from '../src/features/scenes/devices/SceneDeviceInfoPickerScreen'
import { openPage } from '../src/things/detail/openPage'
import { aHome } from '../src/things/kits/aHome'
import type { Thing } from '../src/things/model/Thing'
import { SceneDeviceTask } from '../src/things/scenes/sceneDevices'
import { waitForParts, loadSceneTypes } from '../src/things/templates/later'
import type { Params } from '../src/things/templates/template'
import { readKinds } from './simulatedTypes'

// An action may store a single part of a lamp's light: its brightness, its white or its colour. Changing one of them here must
// not add or change another.

const names = { bright: 'BRIGHTNESS', white: 'COLOUR_TEMPERATURE_WHEEL', color: 'COLOUR_PALLET' } as const
type Piece = keyof typeof names
/** One kind of light: what marks it, and its pieces in the lamp's own words. */
interface Kind extends Partial<Record<Piece, Params>> {
  /**
   * These are stored along with whichever piece is tried, and must come out unchanged.
   */
  marks?: Params
}

/** A light whose pieces are stored in a record of their own, under this key. */
const lightInRecord = (key: string, ...pieces: Piece[]): Kind => {
  const values = { bright: { br: 60 }, white: { ct: 30 }, color: { r: 10, g: 200, b: 30 } }
  // For 'white' with both pieces this gives the mark ltype 'white', brightness { white: { br: 60 }
  // } and white { white: { ct: 30 } }.
  return { marks: { ltype: key }, ...Object.fromEntries(pieces.map((piece) => [piece, { [key]: values[piece] }])) }
}
const beltWhite = { marks: { mode: 1, light_type: 2 }, bright: { bright: 60 }, white: { temperature: 30 } }
const beltColor = {
  marks: { mode: 1, light_type: 1 },
  bright: { bright: 60 },
  color: { colorR: 10, colorG: 200, colorB: 30 },
}
const ledWhite = { bright: { brightness: 60 }, white: { color: { temperature: 4321 } } }
/**
 * The same colour as in the other kinds in one number: 0x0a, 0xc8 and 0x1e are 10, 200 and 30. It
 * shares the key "color" with the white above, so the two can only be told apart inside that
 * record.
 */
const ledColor = { bright: { brightness: 60 }, color: { color: { spectrumRGB: 0x0ac81e } } }
const calledWhite = { bright: { bright: 60 }, white: { colorTemp: 30 } }
const calledColor = { bright: { bright: 60 }, color: { colorR: 10, colorG: 200, colorB: 30 } }
/**
 * Brightness has a key of its own in each mode, so moving it must write to the one that belongs to
 * the stored colorMode.
 */
const zigbeeWhite = { marks: { colorMode: 'cct' }, bright: { cctBrightness: 60 }, white: { colorTemp: 30 } }
const zigbeeColor = {
  marks: { colorMode: 'rgb' },
  bright: { rgbBrightness: 60 },
  color: { hue: 201, saturation: 47 },
}

/** The kinds of light that a scene's action can store, by device type. */
const scenes: Record<number, readonly Kind[]> = {
  33: [beltWhite, beltColor, { marks: { mode: 2, speed: 80 }, bright: { bright: 60 } }],
  59: [beltWhite, beltColor, { marks: { mode: 4, speed: 80, sensitive: 3 }, bright: { bright: 60 } }],
  104: [lightInRecord('white', 'bright', 'white'), lightInRecord('color', 'bright', 'color')],
  135: [lightInRecord('white', 'bright', 'white')],
  136: [lightInRecord('white', 'bright', 'white'), lightInRecord('color', 'bright', 'color')],
  137: [{ marks: { mode: 2 }, bright: { bright: 60 }, white: { colorTemp: 30 } }],
  159: [{ marks: { mode: 2 }, bright: { bright: 60 }, white: { colorTemp: 30 } }],
  173: [{ marks: { mode: 2 }, bright: { bright: 60 }, white: { colorTemp: 30 } }],
  166: [calledWhite, calledColor],
  183: [calledWhite],
  184: [calledWhite, calledColor],
  196: [ledColor],
  197: [ledWhite],
  198: [ledWhite, ledColor],
  1257: [{ marks: { transition: 4 }, bright: { brightness: 60 } }],
  1258: [{ marks: { transition: 4 }, bright: { brightness: 60 }, white: { colorTemp: 30 } }],
  3258: [zigbeeWhite, zigbeeColor],
  7008: [{ bright: { brightness: 60 }, white: { colorTemp: 30 } }],
  7009: [zigbeeWhite, zigbeeColor],
  30001: [
    { bright: { currentLevel: 100 }, white: { colorTemperatureMireds: 200 } },
    { marks: { currentHue: 100, currentSaturation: 99 }, bright: { currentLevel: 100 } },
    { marks: { currentLevel: 100 }, color: { currentHue: 100, currentSaturation: 99 } },
  ],
}
/**
 * Both pieces share one record, so changing the brightness must not bring a "ct" into it, nor the
 * other way round.
 */
const normalWhite = { marks: { ltype: 'normal' }, bright: { normal: { br: 60 } }, white: { normal: { ct: 30 } } }
const normalColor = {
  marks: { ltype: 'normal', colorMode: 'rgb' },
  bright: { normal: { br: 60 } },
  color: { normal: { hue: 201, saturation: 47 } },
}
/** The pieces of lamps that write their light in timers otherwise than in scenes. */
const timers: typeof scenes = {
  7008: [normalWhite],
  7009: [{ ...normalWhite, marks: { ltype: 'normal', colorMode: 'cct' } }, normalColor],
}
/**
 * Types whose light is set as a whole: one of several modes or whites, or the brightness of both halves of the lamp.
 */
const whole = [42, 52, 123, 124, 125, 148, 164]

/**
 * The device's own light differs from the values in the actions, such as level 9 against 100. A
 * value copied from the device into an action therefore shows up as a change.
 */
const params = { switch: 'on', currentLevel: 9, colorTemperatureMireds: 300, currentHue: 9, currentSaturation: 9 }

type Page = ReturnType<typeof openPage>
async function pressSave({ navigation }: Page): Promise<void> {
  // The page puts its Save button in the header options, which nothing renders here. The latest
  // call counts, as an earlier header may hold handlers with old values.
  const header = navigation.setOptions.mock.calls.at(-1)![0]
  const { container, unmount } = render(<>{header.headerRight?.() ?? header.header?.({})}</>)
  const button = [...container.querySelectorAll('[role=button]')].find((one) => one.textContent === I18n.t('SAVE'))!
  await act(async () => void fireEvent.click(button))
  // Removes the extra header, so that later searches of the screen don't find it.
  unmount()
}

/** Moves the control of one piece by a step; turns its section on first where it is off. */
async function moveControl(piece: Piece): Promise<void> {
  // Takes the last match, because the editor stays rendered beneath a light page opened from it.
  // It is a function since the slider may appear only after its section is turned on.
  const find = () => screen.queryAllByRole('slider', { name: I18n.t(names[piece]) }).at(-1)
  if (!find()) {
    const title = { bright: 'BRIGHTNESS', white: 'RGB_WHITE_LIGHT', color: 'RGB_COLOURFUL_LIGHT' } as const
    fireEvent.click(screen.getByRole('switch', { name: I18n.t(title[piece]) }))
  }
  // One key press is one step. Press and release go together, so the control sees a finished
  // change.
  const key = { key: piece === 'color' ? 'ArrowRight' : 'ArrowDown' }
  await act(async () => {
    fireEvent.keyDown(find()!, key)
    fireEvent.keyUp(find()!, key)
  })
}

type Change = (thing: Thing, stored: Params, piece: Piece) => Promise<Params>

/** Opens a stored action as the editor of scenes does, changes one piece of it and saves. */
const changeInScene: Change = async (thing, stored, piece) => {
  // Stays empty if the page never submits; the missing "switch" then counts as a problem.
  let saved: Params = {}
  const onSubmitDeviceInfo = ({ sceneDeviceTask }: any) => void (saved = sceneDeviceTask.getServerData().params)
  const deviceRecord = new SceneDeviceTask({ device: thing }, { deviceid: thing.deviceid, params: stored })
  const route = { device: thing, isCondition: false, task: { deviceRecord }, onSubmitDeviceInfo }
  // Keeps the navigation from happening and records where it would have gone, so the page can be
  // opened by hand below.
  const opened = vi.spyOn(navigationRef, 'dispatch').mockReturnValue()
  const editor = openPage(SceneDeviceInfoPickerScreen, thing, route as object)
  // The controls are loaded later than the page, so there is nothing to move before this.
  await act(waitForParts)
  // Matches a row such as "White" or "Color 60%". Without such a row, the controls are on the
  // editor itself.
  const row = screen.queryByRole('button', { name: /^(White|Color)( \d+%)?$/ })
  if (row) {
    fireEvent.click(row) // this light has a page of its own
    const { name, params: edit } = (opened.mock.lastCall![0] as { payload: { name: string; params: object } }).payload
    const { default: Page } = (await lights.screens![name as 'StartUpDiyScreen']!()) as { default: ComponentType<any> }
    const page = openPage(Page, thing, edit as object)
    await moveControl(piece)
    // The light's page has to be saved first, as it hands its result to the editor, which is saved
    // after it.
    await pressSave(page)
  } else await moveControl(piece)
  await pressSave(editor)
  return saved
}
/** Opens a stored action as the editor of timers does, and changes one piece of it. */
const changeInTimer: Change = async (thing, stored, piece) => {
  const { operation: parse, operationComponent } = thing.template.timerTemplate!
  // The controls change this operation itself, so no Save is needed before it is turned back into
  // the timer's action.
  const operation = parse!(stored, thing)
  render(<>{operationComponent!(operation, thing)}</>)
  await act(waitForParts)
  await moveControl(piece)
  return operation.toTimerDo(operation)
}

/** The params of an action one by one, also those inside a record: "normal.br". */
const flatten = (action: Params, path = ''): Params =>
  Object.entries(action).reduce<Params>((all, [key, value]) => {
    const isRecord = typeof value === 'object' && value !== null && !Array.isArray(value)
    // { switch: 'on', normal: { br: 60 } } becomes { switch: 'on', 'normal.br': 60 }. Arrays and
    // null are kept as single values.
    return { ...all, ...(isRecord ? flatten(value, `${path}${key}.`) : { [path + key]: value }) }
  }, {})
const mergeActions = (...actions: Params[]): Params =>
  actions.reduce((all, action) => {
    // Records under the same key are joined and not replaced: { normal: { br: 60 } } and { normal:
    // { ct: 30 } } give one record with both.
    const records = Object.entries(action).map(([key, value]) =>
      typeof value === 'object' ? [key, { ...all[key], ...value }] : [key, value],
    )
    return { ...all, ...Object.fromEntries(records) }
  }, {})

/** Changes each piece of an action that has one piece. Returns where that changed more, or nothing. */
async function findSideEffects(thing: Thing, { marks = {}, ...pieces }: Kind, change: Change): Promise<string[]> {
  const problems: string[] = []
  const all = Object.entries(pieces) as [Piece, Params][]
  // Pairs every stored piece with every control, including its own. Two pieces make four rounds,
  // such as moving the white of an action that stores only brightness.
  for (const [, own] of all)
    for (const [piece, values] of all) {
      const stored = mergeActions({ switch: 'on' }, marks, own)
      // The editors get a copy, so a change made in place can't reach the stored action used for
      // the comparison.
      const [before, after] = [flatten(stored), flatten(await change(thing, structuredClone(stored), piece))]
      // Unmounts this round's editor; otherwise the next round could find its sliders.
      cleanup()
      const mine = Object.keys(flatten(values))
      // Looks at the keys of both sides, so a value that was dropped counts as much as one that
      // was added.
      const changed = Object.keys({ ...before, ...after }).filter((key) => before[key] !== after[key])
      // Moving white may touch only colorTemp, for example. A change of brightness beside it is a
      // problem, and so is no change at all, which would mean that the control did nothing.
      if (changed.some((key) => !mine.includes(key)) || !changed.length)
        problems.push(`${thing.uiid}, ${piece} of ${JSON.stringify(before)}: ${JSON.stringify(after)}`)
    }
  return problems
}

test('changing one part of the light in a scene’s action or a timer changes no other', async () => {
  vi.spyOn(navigationRef, 'isReady').mockReturnValue(true)
  const { things } = aHome(rows, ...rows.map(({ uiid }) => ({ uiid, params })))
  await loadSceneTypes(things)
  const problems: string[] = []
  for (const thing of things) {
    const { uiid, sceneTemplate } = thing
    const hasLight = Object.keys(sceneTemplate?.taskOperations ?? {}).some((key) => key !== 'switch' && key !== 'state')
    // A type with a light must be in one of the two tables, so that a new lamp can't go untested
    // unnoticed.
    if (hasLight && !scenes[uiid] && !whole.includes(uiid)) problems.push(`${uiid}: which pieces has its light?`)
    // The rounds run one after another because they share one screen.
    for (const kind of scenes[uiid] ?? []) problems.push(...(await findSideEffects(thing, kind, changeInScene)))
    for (const kind of timers[uiid] ?? []) problems.push(...(await findSideEffects(thing, kind, changeInTimer)))
  }
  expect(problems).toEqual([])
}, 120_000)

test('a lamp shows the same light when its numbers come as texts', () => {
  // Goes through nested values too. Arrays become records with the index as key, and null becomes
  // an empty record.
  const writeNumbersAsTexts = (value: any): unknown =>
    typeof value === 'number'
      ? String(value)
      : typeof value === 'object'
        ? Object.fromEntries(Object.entries(value ?? {}).map(([key, one]) => [key, writeNumbersAsTexts(one)]))
        : value
  const simulated = readKinds()
  const problems: string[] = []
  for (const { uiid } of rows) {
    // Here all pieces of a kind are merged into one state, unlike above, where an action holds a
    // single piece.
    const kinds = (scenes[uiid] ?? []).map(({ marks = {}, ...pieces }) =>
      mergeActions({ switch: 'on' }, marks, ...Object.values(pieces)),
    )
    for (const told of [simulated.get(uiid)?.params ?? {}, ...kinds]) {
      // Two devices of the same type, one told numbers and one told texts, in this order.
      const [plain, texts] = aHome(
        rows,
        ...[told, writeNumbersAsTexts(told) as Params].map((params) => ({ uiid, params })),
      ).things.map(({ protocol }) =>
        JSON.stringify([(protocol as unknown as LightState).getTabs(), readLight(protocol)]),
      )
      // Both are compared as JSON, where 60 and "60" differ, so a text that was passed on without
      // conversion is found.
      if (plain !== texts) problems.push(`${uiid}: ${texts} for ${plain}`)
    }
  }
  expect(problems).toEqual([])
})
