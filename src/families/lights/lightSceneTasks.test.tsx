/*
 * Tests how the actions of a scene turn a light's controls into the params that are stored for it.
 * The operations are built from the real light templates and changed through their pickers or
 * directly, and then their server params are compared. The cases cover turning on together with a
 * level, keeping params that another app has stored, and dimming two white channels together.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, it } from 'vitest'
import { aHome } from '../../things/kits/aHome'
import { createOperations, SceneDeviceTask } from '../../things/scenes/sceneDevices'
import { loadSceneTypes } from '../../things/templates/later'
import { ceilingTasks } from './ceiling/scenes'
import { allTasks } from './partnerCloud/scenes'
import type { LightPart } from './shared/lightParts'
import templates from './templates'
import { beltScenes } from './wifiBelts/scenes'

it.each([
  ['switch', 'bright', 100, 59, beltScenes],
  ['switch', 'brightness', 100, 198, allTasks],
])('a scene that sets how bright a light is turns it on: %s, %s', (key, levelKey, full, uiid, scenes) => {
  // Only the level's picker is rendered. It reports the switch through the callback, which passes
  // it to the separate state operation, so the two results are merged before they are compared.
  const [device] = aHome(templates, { uiid }).things
  const { [key]: State, [levelKey]: Level } = scenes.taskOperations as any
  const otherProps = scenes.otherOperationProps?.[levelKey]
  const [state, level] = [new State({ key, value: 'off', device }), new Level({ key: levelKey, device, otherProps })]
  render(level.renderTaskPicker((key: string, value: unknown) => state.onChangeOperation(key, value)))
  fireEvent.click(screen.getByRole('switch'))
  expect({ ...state.getServerParams(), ...level.getServerParams() }).toEqual({ [key]: 'on', [levelKey]: full })
  // Once the light is to be turned off, the level gives no params, so the action carries no
  // brightness along with "off".
  level.onChangeOperation(key, 'off')
  expect(level.getServerParams()).toEqual({})
})

// The first case has no switch, and the exact comparison below also shows that choosing a
// brightness doesn't add one.
it.each([
  { bright: 40, glow: 3 },
  { switch: 'on', bright: 40, glow: 3 },
])('a changed action keeps what another app has stored in it: %j', async (params) => {
  const { things } = aHome(templates, { uiid: 59 })
  await loadSceneTypes(things)
  const task = new SceneDeviceTask({ device: things[0] }, { params })
  const operations = createOperations(things[0]!, task.operations, false)
  const bright = operations.find(({ key }) => key === 'bright') as LightPart<number>
  bright.choose(70, true)
  task.operations = operations
  expect(task.getServerData()['params']).toEqual({ ...params, bright: 70 })
  // This change to the first operation ends the keeping: glow must not come back from the stored
  // params.
  operations[0]!.onChangeOperation('mode.disable', false)
  expect(task.getServerData()['params']).not.toHaveProperty('glow')
})

// With 25 taken off each channel, 117 and 255 are 92 and 230, and the expected 34 and 48 are 9 and
// 23. Both pairs stand at about 2 to 5, so the white stays the same.
it('a scene dims a lamp with a cold and a warm light without changing its white', () => {
  const [device] = aHome(templates, { uiid: 52, params: { state: 'on', channel0: 117, channel1: 255 } }).things
  const { channel0: White } = ceilingTasks.taskOperations as any
  const white = new White({ key: 'channel0', device })
  render(white.renderTaskPicker())
  fireEvent.click(screen.getByRole('switch'))
  const slider = screen.getByRole('slider', { name: 'Brightness' })
  for (let step = 0; step < 9; step++) fireEvent.keyDown(slider, { key: 'PageDown' })
  fireEvent.keyUp(slider, { key: 'PageDown' })
  expect([white.getDesc(), white.getServerParams()]).toEqual(['Brightness 10%', { channel0: 34, channel1: 48 }])
  // An action that was stored with channel0 alone is read as a brightness, too, and is given back
  // without a channel1.
  const [old] = White.createWithObject({ channel0: 60 }, device, 'channel0')
  expect([old.getDesc(), old.getServerParams()]).toEqual(['Brightness 15%', { channel0: 60 }])
})
