import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import { ceilingTasks } from '../ceiling/scenes'
import templates from '../templates'

it('a scene that sets how bright a light is turns it on, and one that turns it off sets nothing else', () => {
  const [device] = aHome(templates, { uiid: 52 }).things
  const { state: State, channel0: Level } = ceilingTasks.taskOperations as any
  const [state, level] = [new State({ key: 'state', value: 'off', device }), new Level({ key: 'channel0', device })]
  render(level.renderTaskPicker((key: string, value: unknown) => state.onChangeOperation(key, value)))
  fireEvent.click(screen.getByRole('switch'))
  expect({ ...state.getServerParams(), ...level.getServerParams() }).toEqual({ state: 'on', channel0: 255 })
  level.onChangeOperation('state', 'off')
  expect(level.getServerParams()).toEqual({})
})
