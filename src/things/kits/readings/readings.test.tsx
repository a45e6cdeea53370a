/*
 * Checks how readings are shown and typed, how they get a common unit, and how scene conditions
 * are read from the cloud's expressions and written back. Bare objects that have nothing but a
 * protocol take the place of devices. The tests share the language of I18n: one switches it to
 * German and back, and later ones compare English texts.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { useState } from 'react'
import { expect, it, test, vi } from 'vitest'
import { I18n } from '../../../core/texts/I18n'
import type { Thing } from '../../model/Thing'
import { ThingsStore } from '../../model/ThingsStore'
import type { SceneOperation, SceneOperationClass } from '../../scenes/sceneContract'
import {
  BrightOperation,
  getDiffOperationStr,
  HumidityComfortOperation,
  HumidityOperation,
  TemperatureOperation,
  TemperatureScreenOperation,
} from './conditions'
import { formatReading } from './format'
import { keepNumber, NumberField } from './NumberField'
import { sensorScenes } from './stateConditions'
import { inUnitOfHome } from './unitOfHome'

const aSensor = (protocol = {}) => ({ protocol }) as Thing
/**
 * Tells no unit, so it has no say in the unit of the home.
 */
const device = aSensor()

it('shows a sign for a missing reading', () => {
  // An empty text and null need care, because Number() turns both into 0, which would look like a
  // real reading.
  expect(['unavailable', 'blank', '', undefined, null].map((one) => formatReading(one, 'temperature'))).toEqual(
    Array(5).fill('--'),
  )
  // 25 °C becomes 25 × 1.8 + 32 = 77. The humidity stays 0: it isn't converted, and a zero isn't
  // taken for a missing reading.
  expect([formatReading(25, 'temperature', true), formatReading('0', 'humidity', true)]).toEqual(['77', '0'])
})

it('takes numbers as people write them', () => {
  // Arabic and full-width digits and decimal signs become plain ones. What follows the number is
  // cut off, so "--2" leaves "-", and a lone minus stays so that a negative number can be begun.
  expect(['-3,5', '٢٣٫٤', '２１．５', '21.5 °C', '--2', '-'].map(keepNumber)).toEqual([
    '-3.5',
    '23.4',
    '21.5',
    '21.5',
    '-',
    '-',
  ])
})

it('shows the decimal sign of the language while a number is being typed', () => {
  const values: (number | undefined)[] = []
  function Limit() {
    const [value, setValue] = useState<number | undefined>(21.5)
    // Records the value at each render, so a needless extra render would show up in the list too.
    values.push(value)
    return <NumberField label="Limit" unit="°C" value={value} onChange={setValue} />
  }
  I18n.setLanguage('de')
  render(<Limit />)
  const field = screen.getByRole<HTMLInputElement>('textbox')
  const shown = [field.value]
  // "22," has to stay in the field although its value is already 22, or nobody could type the 5
  // after it. This field also drops the minus of "-23.5".
  for (const value of ['22,', '22,5', '-23.5']) {
    fireEvent.change(field, { target: { value } })
    shown.push(field.value)
  }
  // Comes before the expectations, so that a failing one doesn't leave the later tests in German.
  I18n.setLanguage('en')
  expect(shown).toEqual(['21,5', '22,', '22,5', '23,5'])
  expect(values).toEqual([21.5, 22, 22.5, 23.5])
})

test('side by side, readings have the unit of most thermometers that let the user choose', () => {
  const inC = aSensor({ unit: 'c' })
  const inF = aSensor({ tempUnit: 1 })
  const show = (things: Thing[], value: string, unit: string) => {
    // The unit of the home is a computed value that nothing observes here, so MobX works it out
    // anew at each call and sees these things.
    vi.spyOn(ThingsStore, 'getDevices').mockReturnValue(things)
    return Object.values(inUnitOfHome({ value, unit })).join(' ')
  }
  expect(show([inC, inC, inF], '70.3', '℉')).toBe('21.3 ℃')
  // Two of the three that have a unit use °F, and 2 × 2 > 3. If the three without a unit counted
  // as well, 4 > 6 would fail and °C would win.
  expect(show([inF, inF, inC, device, device, device], '21.3', '℃')).toBe('70.3 ℉')
  // A missing reading still changes its sign, so that it matches its neighbours.
  expect(show([inF], '--', '℃')).toBe('-- ℉')
  expect(show([inF], '45', '%')).toBe('45 %')
  expect(show([device], '21.3', '℃')).toBe('21.3 ℃')
})

type PlainCondition = { key: string; value: object; isOpenInterval?: boolean }
/** Turns the conditions that were read into plain records, to compare them. */
const toPlain = (found: SceneOperation[]): PlainCondition[] =>
  (found as (SceneOperation & { isOpenInterval?: boolean })[]).map(({ key, value, isOpenInterval }) => ({
    key,
    value,
    ...(isOpenInterval && { isOpenInterval }),
  }))

/** Writes conditions as the cloud stores them: “bright>=7” as “update.params.bright>=7”. */
const toExpression = (terms: string): string => terms.replace(/^|&&/g, '$&update.params.')

// The last column holds the key, the lower and the upper bound, or undefined where the class must
// find nothing. A bound of 0 has to survive, and a bound in quotes becomes a number.
test.each([
  [TemperatureOperation, 'currentTemperature>=20&&currentTemperature<=30', ['currentTemperature', 20, 30]],
  [TemperatureOperation, 'HMITemperature>=-10', ['HMITemperature', -10]],
  [TemperatureOperation, 'diff_temperature>=2', undefined],
  [TemperatureScreenOperation, 'diff_temperature>=2', undefined],
  [HumidityComfortOperation, 'diff_humidity<=5', undefined],
  [HumidityOperation, 'humidity>=30&&humidity<=60', ['humidity', 30, 60]],
  [HumidityOperation, 'currentHumidity<=45', ['currentHumidity', undefined, 45]],
  [HumidityOperation, 'humidity>30', undefined],
  [BrightOperation, 'bright>=0', ['bright', 0]],
  [BrightOperation, 'bright >= "7"', ['bright', 7]],
] as const)('%o reads %s only if it is a condition of its own', (Operation, expression, wanted) => {
  const [key, minValue, maxValue] = wanted ?? []
  // Compares with undefined because 0 is a real bound. A missing lower bound, as in
  // "currentHumidity<=45", gives just { maxValue: 45 }.
  const value = { ...(minValue !== undefined && { minValue }), ...(maxValue !== undefined && { maxValue }) }
  expect(toPlain(Operation.createWithString(toExpression(expression), device))).toEqual(wanted ? [{ key, value }] : [])
})

// Reading and writing back must not alter an expression: ">" may not turn into ">=", and the terms
// keep their order.
it.each([
  [TemperatureOperation, 'update.params.temperature>=18&&update.params.currentTemperature<=30'],
  [TemperatureOperation, 'update.params.currentTemperature>25'],
  [TemperatureScreenOperation, 'update.params.temperature>25&&update.params.tempComfortStatus==2'],
  [HumidityComfortOperation, 'update.params.humidity>=30&&update.params.humiComfortStatus==1'],
  [HumidityComfortOperation, 'update.params.humiComfortStatus==2'],
])('%o writes what it has read', (Operation, expression) => {
  const found = Operation.createWithString(expression, device)
  // Joining the parts makes the check independent of how many conditions the expression was split
  // into.
  expect(found.map((one) => one.getServerStr()).join('&&')).toBe(expression)
})

it('reads a state that is stored as text', () => {
  const Operation = sensorScenes('lock').conditionOperations!['lock'] as unknown as SceneOperationClass
  const readOne = (term: string) => Operation.createWithString(toExpression(term), device, 'lock')[0]
  const [plain, quoted] = [readOne('lock==1'), readOne('lock=="1"')]
  expect([quoted!.getDesc(), quoted!.getServerStr()]).toEqual([plain!.getDesc(), plain!.getServerStr()])
  // Two states that weren't recognised would both be described by an empty text and so pass the
  // comparison above.
  expect(plain!.getDesc()).not.toBe('')
})

it('reads the condition for a difference between two readings, and lets a device convert its bounds', () => {
  // Only the operator and the bound of the difference are returned, without the neighbouring term
  // for brightness.
  expect(getDiffOperationStr(toExpression('diff_temperature>=2&&bright>=10'), true)).toBe('>=2')
  const getFinalLocalValue = vi.fn((value: number) => value / 10)
  const [one] = HumidityOperation.createWithString(toExpression('humidity>=300'), aSensor({ getFinalLocalValue }))
  // 300 / 10 = 30. The list of calls shows that the missing upper bound isn't converted.
  expect([one!.value, getFinalLocalValue.mock.calls]).toEqual([{ minValue: 30 }, [[300, 'humidity']]])
})

it('writes conditions in °F for a thermostat that reports °F, but keeps °C in the app', () => {
  const thermostat = aSensor({ getReported: (key: string) => (key === 'tempScale' ? 'f' : undefined) })
  const expression = 'update.params.temperature>=71'
  const [one] = TemperatureOperation.createWithString(expression, thermostat)
  // (71 − 32) / 1.8 is rounded to 21.67, and the way back has to give 71 again, not 71.006.
  expect([one!.value, one!.getDesc(), one!.getServerStr()]).toEqual([
    { minValue: 21.67 },
    'Temperature at least 71 ℉',
    expression,
  ])
})

it('offers bounds in the device’s unit, and is disabled while there are none', () => {
  const operation = new TemperatureOperation({ key: 'currentTemperature', device: aSensor({ unit: 'f' }) })
  expect([operation.disable, operation.getServerStr(), operation.getDesc()]).toEqual([true, '', ''])
  const onChange = vi.fn()
  render(operation.renderConditionPicker(onChange))
  fireEvent.change(screen.getByLabelText('Temperature, At least'), { target: { value: '86' } })
  // 86 °F is stored as 30 °C. The operation itself changes, and one bound is enough to enable it.
  expect([operation.value, operation.disable]).toEqual([{ minValue: 30 }, false])
  expect(operation.getDesc()).toBe('Temperature at least 86 ℉')

  // 68 °F is below the lower bound of 86 °F, so the bounds are crossed.
  fireEvent.change(screen.getByLabelText('Temperature, At most'), { target: { value: '68' } })
  expect(operation.verify()).toMatchObject({ msg: expect.stringContaining('lower') })
  // 140 °F lies above 86 °F, so the order is right again and only the permitted range is broken.
  fireEvent.change(screen.getByLabelText('Temperature, At most'), { target: { value: '140' } })
  expect(operation.verify()).toMatchObject({ msg: 'Choose from 32 to 122 ℉' })
  for (const field of screen.getAllByRole('textbox')) fireEvent.change(field, { target: { value: '' } })
  // With both fields empty, the value has no bounds left and the last argument reports the
  // condition as disabled again.
  expect(onChange).toHaveBeenLastCalledWith('currentTemperature', {}, true)
})
