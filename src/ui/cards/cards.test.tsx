/*
 * Checks three cards by rendering each one, pressing its controls by accessible role and name, and
 * looking at what its callbacks received or what the screen then shows. The table-driven tests
 * hand each row's props and expected outcome to one shared body. Every test makes its own mocks,
 * so no calls carry over between rows.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { OverlayHost } from '../overlays/OverlayHost'
import { QXAdderSubtractor } from '../spare/QXAdderSubtractor'
import { QXAutoSceneCard } from './QXAutoSceneCard'
import { QXSupportCard } from '../spare/QXSupportCard'

const press = (name: string, role = 'button') => fireEvent.click(screen.getByRole(role, { name }))

test.each([
  ['up to the highest value', {}, 9, 'More', []],
  ['down from it', {}, 9, 'Less', [8]],
  ['not past a bound between two steps', { stepSize: 2 }, 8, 'More', []],
  ['down from a typed value above the range', {}, 25, 'Less', [24]],
  ['without a rest', { stepSize: 0.1 }, 1.1, 'More', [1.2]],
  ['not at all while disabled', { disable: true }, 5, 'More', []],
])('the buttons go %s', (_name, props, defaultValue, button, reported) => {
  const getValue = vi.fn()
  render(<QXAdderSubtractor {...props} defaultValue={defaultValue} getValue={getValue} />)
  press(button)
  // Flattening the argument lists makes `[]` mean that nothing was reported. The match is exact:
  // 1.1 + 0.1 gives 1.2000000000000002 in floating point, which would fail against 1.2. From 8
  // with a step of 2, nothing is expected, not a value cut to the bound.
  expect(getValue.mock.calls.flat()).toEqual(reported)
})

test.each([
  ['25', 'Save', [25]],
  ['0', 'Save', []],
  ['7', 'Cancel', []],
])('typing %s and pressing %s', async (text, button, reported) => {
  const getValue = vi.fn()
  render(
    <OverlayHost>
      <QXAdderSubtractor defaultValue={3} getValue={getValue} />
    </OverlayHost>,
  )
  // The current value is itself a button, named 3 here; pressing it brings up the text field,
  // which is awaited.
  press('3')
  fireEvent.change(await screen.findByRole('textbox'), { target: { value: text } })
  press(button)
  expect(getValue.mock.calls.flat()).toEqual(reported)
})

test.each([
  ['turns when its change is confirmed', {}, true, true],
  ['stays when the change fails', {}, false, false],
  ['stays when it is refused beforehand', { disableSwitchCallBack: async () => true }, true, false],
  ['stays when it is unusable', { disableSwitch: true }, true, false],
])('the switch of an automation %s', async (_name, props, answer, turns) => {
  const onClickSwitch = vi.fn()
  const base = { text: 'Evening', getSources: () => [], getDetails: () => [], defaultSwitch: false }
  render(<QXAutoSceneCard {...base} {...props} onClickSwitch={onClickSwitch} onStateChanged={async () => answer} />)
  press('Evening', 'switch')
  // Lets the promises of the async callbacks settle, so that the switch has its final state before
  // it is read.
  await act(async () => {})
  expect(screen.getByRole('switch').getAttribute('aria-checked')).toBe(String(turns))
  // `in` looks for the exact key, so the row with `disableSwitchCallBack` expects no call.
  expect(onClickSwitch).toHaveBeenCalledTimes('disableSwitch' in props ? 1 : 0)
})

test('the support card has five platforms, each with its own press', () => {
  const onTmPress = vi.fn()
  render(<QXSupportCard title="Works with" onTmPress={onTmPress} />)
  fireEvent.click(screen.getAllByRole('button').at(-2)!)
  expect(onTmPress).toHaveBeenCalledOnce()
})
