/*
 * Checks for three sets of scene tasks that setting a light's level also turns the light on, and
 * that turning it off leaves the level with nothing to send. The level's picker reports to the
 * state operation through a callback, which links the two.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import { ceilingTasks } from '../ceiling/scenes'
import { allTasks } from '../partnerCloud/scenes'
import templates from '../templates'
import { beltScenes } from '../wifiBelts/scenes'

it.each([
  ['state', 'channel0', 255, 52, ceilingTasks],
  ['switch', 'bright', 100, 59, beltScenes],
  ['switch', 'brightness', 100, 198, allTasks],
])('a scene that sets how bright a light is turns it on: %s, %s', (key, levelKey, full, uiid, scenes) => {
  const [device] = aHome(templates, { uiid }).things
  const { [key]: State, [levelKey]: Level } = scenes.taskOperations as any
  const otherProps = scenes.otherOperationProps?.[levelKey]
  // The state starts as off, so the `on` expected below can only come through the callback.
  const [state, level] = [new State({ key, value: 'off', device }), new Level({ key: levelKey, device, otherProps })]
  render(level.renderTaskPicker((key: string, value: unknown) => state.onChangeOperation(key, value)))
  fireEvent.click(screen.getByRole('switch'))
  expect({ ...state.getServerParams(), ...level.getServerParams() }).toEqual({ [key]: 'on', [levelKey]: full })
  level.onChangeOperation(key, 'off')
  expect(level.getServerParams()).toEqual({})
})
