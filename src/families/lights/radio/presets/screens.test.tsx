/*
 * Opens two preset pages over a made-up home, clicks tiles as a user would, and checks the marked
 * tile or the light that the lamp remembers afterwards. The clicks run inside an async `act`, so
 * that sending and the save after it are done before the checks.
 */
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { OperatorUtils } from '../../../../connectivity/operator/OperatorUtils'
import { openPage } from '../../../../things/detail/openPage'
import { aHome } from '../../../../things/kits/aHome'
import templates from '../../templates'
import type { BLUETOOTH_LIGHT184_QJ_PROTOCOL } from '../protocols/BLUETOOTH_LIGHT183_QJ_PROTOCOL'
import { LampPresetsScreen, SelfDevSceneListScreen } from './screens'

test('the preset that was started last is marked, also if the lamp is behind a gateway', async () => {
  const { things } = aHome(templates, { uiid: 166, params: { switch: 'on' } })
  vi.mocked(OperatorUtils.handle).mockImplementation(async (thing, params) => {
    await Promise.resolve() // the gateway answers later
    // The reported state is applied before the answer resolves, so the mark that the page saves
    // afterwards has to come on top of this update.
    thing.updateParams(params)
    return { error: 0 }
  })
  openPage(LampPresetsScreen, things[0])
  const reading = screen.getByRole('radio', { name: 'Reading' })
  await act(async () => void fireEvent.click(reading))
  expect(reading.getAttribute('aria-checked')).toBe('true')
})

test('the light of a preset counts as the lamp’s last one', async () => {
  const color = { r: 0, g: 0, b: 255 }
  const lightScenes = [{ index: 0, switch: 'on', ltype: 'color', light: 30, color }]
  const [thing] = aHome(templates, { uiid: 184, tags: { lightScenes } }).things
  const { last } = thing!.protocol as BLUETOOTH_LIGHT184_QJ_PROTOCOL
  openPage(SelfDevSceneListScreen, thing)
  // Preset 1 is in the tag, so its own blue counts; Preset 5 isn't, so the factory's white of 20
  // and 100 does.
  for (const [name, light] of [
    ['Preset 1', { scene: 0, shining: 'color', bright: 30, color }],
    ['Preset 5', { scene: 4, shining: 'white', bright: 20, colorTemp: 100 }],
  ] as const) {
    await act(async () => void fireEvent.click(screen.getByRole('radio', { name })))
    expect(last.values).toMatchObject(light)
  }
})
