/*
 * Checks which of the add and delete buttons appear for a given number of colours and selection.
 */
import { render, screen } from '@testing-library/react'
import { expect, it } from 'vitest'
import { QXDefaultList } from './QXDefaultList'

const red = { r: 255, g: 0, b: 0 }

it.each([
  ['room for more', [red, red], false, ['Add a color']],
  ['full', [red, red, red], false, []],
  ['no adding', [red, red], true, []],
  ['one selected', [red, { ...red, select: true }], false, ['Remove color 2']],
  ['the last one selected', [{ ...red, select: true }], false, []],
])('%s', (_name, data, hideAddButton, buttons) => {
  const nothing = () => undefined
  const calls = { onPressColor: nothing, onPressAdd: nothing, onPressDelete: nothing }
  render(<QXDefaultList {...{ data, hideAddButton, ...calls }} MAX_LENGTH={3} MIN_LENGTH={1} />)
  // The colours themselves have the role of radio buttons, so this finds only the buttons to add
  // and delete. With a minimum of 1, a single selected colour gets neither.
  expect(screen.queryAllByRole('button').map((button) => button.getAttribute('aria-label'))).toEqual(buttons)
})
