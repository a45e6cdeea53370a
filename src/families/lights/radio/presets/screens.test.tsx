import { act, fireEvent, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { OperatorUtils } from '../../../../connectivity/operator/OperatorUtils'
import { openPage } from '../../../../things/detail/openPage'
import { aHome } from '../../../../things/kits/aHome'
import templates from '../../templates'
import { LampPresetsScreen } from './screens'

test('the preset that was started last is marked, also if the lamp is behind a gateway', async () => {
  const { things } = aHome(templates, { uiid: 166, params: { switch: 'on' } })
  vi.mocked(OperatorUtils.handle).mockImplementation(async (thing, params) => {
    await Promise.resolve() // the gateway answers later
    thing.updateParams(params)
    return { error: 0 }
  })
  openPage(LampPresetsScreen, things[0])
  const reading = screen.getByRole('radio', { name: 'Reading' })
  await act(async () => void fireEvent.click(reading))
  expect(reading.getAttribute('aria-checked')).toBe('true')
})
