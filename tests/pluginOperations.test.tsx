/*
 * Follows the functions of plugin devices through scenes: an operation gets a value, writes it as
 * params or as an expression, and is read back from that. `aDevice` wraps a function model as a
 * thing, and the default fan model gives the shared `fan`, whose two tables hold operation classes
 * by function key. Tests create their own operations on these, so a value or a disabled state
 * doesn't pass from one test to the next. The last two tests render a picker and work it as a user
 * would.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, it, test, vi } from 'vitest'
import { fanModel } from '../simulator/plugins/fanModel'
import type { Thing } from '../src/things/model/Thing'
import type { SceneOperation, SceneOperationClass } from '../src/things/scenes/sceneContract'
import { DynamicDeviceScene } from '../src/things/plugins/functions/DynamicDeviceFunctions'
import '../src/things/plugins/functions/DynamicDeviceOperations'
import { DynamicFunctionTemplates } from '../src/things/plugins/functions/DynamicFunctionTemplates'
import { getSpecialDynamicScene } from '../src/things/plugins/functions/getSpecialDynamicScene'
import type { DynamicNumberDeviceOperation } from '../src/things/plugins/functions/DynamicDeviceOperations'
import { alignToStep } from '../src/things/plugins/functions/editors/NumberValueInput'
import type { FunctionModel } from '../src/things/plugins/functions/model'

type Classes = Record<string, SceneOperationClass>
/**
 * The scene template is built from the same model that the device carries, so both know the same
 * functions. The cast hides that other fields of a thing are absent: an operation that starts to
 * read one finds undefined here.
 */
const aDevice = (model: FunctionModel = fanModel) =>
  ({
    name: 'Desk fan',
    isDynamicDevice: true,
    dynamicDeviceJSON: model,
    sceneTemplate: DynamicDeviceScene(model),
    unwatchedParams: { sockets: [{}, {}] },
    template: { device: {} },
  }) as unknown as Thing
const fan = aDevice()
const tasks = fan.sceneTemplate!.taskOperations as Classes
const conditions = fan.sceneTemplate!.conditionOperations as Classes
const createTask = <T extends SceneOperation>(key: string, more = {}) =>
  new tasks[key]!({ key, device: fan, ...more }) as T

/**
 * A value for each function key of the fan, in the form in which the device stores it: 225 stands
 * for 22.5 ℃. A function that is added to the model needs an entry here, or its round trip starts
 * from undefined.
 */
const values: Record<string, unknown> = {
  switch: true,
  workMode: '0',
  targetTemp: 225,
  temperature: 236,
  mode: 'breeze',
  rinse: true,
  glow: { r: 255, g: 0, b: 0 },
  sound: 'on',
  sockets: [{ outlet: 1, switch: 'on' }],
}

// The text must not be empty, as two empty texts would also be equal. Comparing the params of the
// second operation shows that writing, reading and writing again changes nothing.
it.each(Object.entries(tasks))('the stored action %s reads back with the same text', (key, Operation) => {
  const operation = createTask(key, { value: values[key] })
  const [again] = Operation.createWithObject(operation.getServerParams(), fan, key)
  expect(operation.getDesc()).not.toBe('')
  expect([again!.getDesc(), again!.getServerParams()]).toEqual([operation.getDesc(), operation.getServerParams()])
})
it.each(Object.entries(conditions))('the stored condition %s reads back with the same text', (key, Operation) => {
  const operation = new Operation({ key, device: fan, value: values[key], isCondition: true })
  // Another comparison stands in front, so the reader has to find its own key in a joined
  // expression instead of taking the whole string.
  const expression = `update.params.other==1&&${operation.getServerStr()}`
  const [again] = Operation.createWithString(expression, fan, key, conditions, Object.keys(conditions).indexOf(key))
  expect([again!.getDesc(), again!.getServerStr()]).toEqual([operation.getDesc(), operation.getServerStr()])
})

test('a number is stored in the device’s unit, and a condition keeps its comparison', () => {
  // `ASYNC` is no function of the fan. It is kept in `extraParams`, so that saving the scene again
  // doesn't lose it.
  const [read] = tasks['targetTemp']!.createWithObject({ targetTemp: 250, ASYNC: 102 }, fan, 'targetTemp')
  expect(read).toMatchObject({ value: 250, extraParams: { ASYNC: 102 } })
  const hundredths = aDevice({
    functions: [{ key: 'lux', type: 'number', nameKey: '', multiple: 100 }],
    funcsForSceneTask: { functions: ['lux'] },
  })
  const [Lux] = Object.values(hundredths.sceneTemplate!.taskOperations as Classes)
  const lux = new Lux!({ key: 'lux', device: hundredths }) as DynamicNumberDeviceOperation
  // In floating point, 4.1 × 100 is 409.99999999999994. The operation has to round it: cutting off
  // the decimals would store 409.
  lux._onSubmitAction(4.1)
  expect(lux.value).toBe(410)
  const createTemperatureCondition = (expression: string) =>
    conditions['temperature']!.createWithString(expression, fan, 'temperature')[0]
  expect(createTemperatureCondition('update.params.temperature<=225')!.getDesc()).toBe('Temperature ≤ 22.5 ℃')
})

test('a function that a stored condition doesn’t contain is shown as disabled', () => {
  // The expression names only `switch`, yet the reader still returns an operation for `workMode`,
  // so the editor can offer it. Being disabled, it adds an empty string to the condition.
  const [mode] = conditions['workMode']!.createWithString('update.params.switch==true', fan, 'workMode', conditions, 1)
  expect([mode!.disable, mode!.getServerStr()]).toEqual([true, ''])
})

test('a choice can disable another one, and enable it again', () => {
  // Work mode 1 rules out a target temperature. The operation loses its operator but keeps 225, so
  // going back to mode 0 restores the old choice. The change of `mode` in between must not enable
  // it, as that isn't the function that disabled it.
  const target = createTask<DynamicNumberDeviceOperation>('targetTemp', { value: 225 })
  target.onChangeOperation('workMode', '1')
  expect(target).toMatchObject({ disable: true, operator: null, value: 225 })
  target.onChangeOperation('mode', 'breeze')
  expect(target.disable).toBe(true)
  target.onChangeOperation('workMode', '0')
  expect([target.disable, target.operator]).toEqual([false, '>='])
})

test('changing the mode of a stored action removes the values that belonged to the old mode', () => {
  const params = { workMode: '0', targetTemp: 225, ASYNC: 102 }
  // Each class reads the same params and returns a list, which may be empty. The next line relies
  // on the order of the fan's functions: the mode comes before the target temperature.
  const read = Object.entries(tasks).flatMap(([key, Operation]) => Operation.createWithObject(params, fan, key))
  const [mode, target] = read as [SceneOperation, SceneOperation]
  mode.value = '1'
  target.disable = true
  // Both operations have read the same stored params, so each could bring back a stale
  // `targetTemp` when the results are merged. Only the new mode and the foreign `ASYNC` may
  // remain.
  expect(Object.assign({}, ...read.map((one) => one.getServerParams()))).toEqual({ workMode: '1', ASYNC: 102 })
})

test('a scene sends a breaker the same params as its card, and reads older scenes', () => {
  const breaker = aDevice(DynamicFunctionTemplates['uiid226'])
  const Operation = getSpecialDynamicScene(226)!.taskOperations!['switch'] as SceneOperationClass
  const createSwitchAction = (value: string) => new Operation({ key: 'switch', value, device: breaker })
  // The editor works with `on`, `off` and `flip`, while the device gets true and false. `flip` has
  // no boolean, so it goes out as it is.
  expect(createSwitchAction('on').getServerParams()).toEqual({ switch: true })
  expect(createSwitchAction('flip').getServerParams()).toEqual({ switch: 'flip' })
  expect(createSwitchAction('off').getServerStr()).toBe('update.params.switch==false')
  // Older scenes hold the text where newer ones hold a boolean. Both must become the editor's
  // text, or the stored choice wouldn't be recognised.
  for (const stored of [true, 'on'])
    expect(Operation.createWithObject({ switch: stored }, breaker, 'switch')[0]!.value).toBe('on')
  for (const stored of ['false', "'off'"])
    expect(Operation.createWithString(`update.params.switch==${stored}`, breaker, 'switch')[0]!.value).toBe('off')
})

test('a speed ends the breeze of a fan light, and has the same name as on its page', () => {
  const light = aDevice(DynamicFunctionTemplates['uiid220'])
  const operations = light.sceneTemplate!.taskOperations as Classes
  const params = { fSwitch: true, speed: '3', mode: 'manual' }
  const readOperations = (stored: object) =>
    Object.entries(operations).flatMap(([key, Operation]) => Operation.createWithObject(stored, light, key))
  // The stored action has a speed but no mode, and `mode: 'manual'` is added when it is written
  // again.
  expect(
    Object.assign({}, ...readOperations({ fSwitch: true, speed: '3' }).map((one) => one.getServerParams())),
  ).toEqual(params)
  // Three params give only two texts: the manual mode comes along with the speed and isn't listed
  // as an action of its own.
  expect(readOperations(params).map((one) => one.getDesc())).toEqual(['Fan On', 'Speed 3'])
  expect(readOperations({ mode: 'comfort' })[0]!.getDesc()).toBe('Gentle breeze')
})

test('choosing an option again removes it', async () => {
  const onChange = vi.fn()
  const mode = createTask('mode')
  await act(async () => void render(mode.renderTaskPicker(onChange)))
  const findOption = async () => screen.findByRole('radio', { name: 'Mode, Breeze' }, { timeout: 10_000 })
  fireEvent.click(await findOption())
  // The callback gets the key, the value and whether the function is disabled. The second press
  // must clear the value as well as disable the operation.
  expect([mode.value, mode.disable, onChange.mock.lastCall]).toEqual(['breeze', false, ['mode', 'breeze', false]])
  fireEvent.click(await findOption())
  expect([mode.value, mode.disable]).toEqual([null, true])
})

test('a typed number is limited at the maximum at once, and aligned to the steps in the end', async () => {
  const target = createTask<DynamicNumberDeviceOperation>('targetTemp', { value: 250 })
  await act(async () => void render(target.renderTaskPicker()))
  const field = await screen.findByRole('textbox', { name: 'Target temperature' }, { timeout: 10_000 })
  const enterValue = (value: string) => fireEvent.change(field, { target: { value } })
  enterValue('2')
  // 2 lies below the minimum of 4.0, so the value becomes 40 in tenths. The field keeps what was
  // typed, or nobody could go on from “2” to “22.4”.
  expect([(field as HTMLInputElement).value, target.value]).toEqual(['2', 40])
  enterValue('22.4')
  fireEvent.blur(field)
  // Only leaving the field aligns the number: 22.4 goes to the nearest step, 22.5, and is stored
  // as 225.
  expect(target.value).toBe(225)
  enterValue('40')
  // This time without leaving the field: 40 exceeds the maximum of 35.0, and the value is 350 at
  // once.
  expect(target.value).toBe(350)
  enterValue('')
  fireEvent.blur(field)
  expect(target.value).toBe(40)
  // The input is what 0.1 + 0.2 gives in floating point. The aligned number must not carry such a
  // tail into the field.
  expect(alignToStep(0.30000000000000004, { min: 0, step: 0.1 })).toBe(0.3)
})
