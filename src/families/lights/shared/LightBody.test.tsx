import { act, fireEvent, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import lights from '../module'
import templates from '../templates'

it('the user can open another kind of light while the lamp hasn’t answered yet', async () => {
  const params = { switch: 'on', colorMode: 'rgb', rgbBrightness: 50, hue: 100, saturation: 100 }
  const [thing] = aHome(templates, { uiid: 7009, params }).things
  const { default: Page } = await lights.screens!['Uiid7009_ColorLight_DetailScreen']!()
  openPage(Page, thing)
  vi.mocked(OperatorUtils.handle).mockReturnValue(new Promise(() => {}))
  const slider = screen.getByRole('slider', { name: 'Brightness' })
  fireEvent.keyDown(slider, { key: 'ArrowRight' })
  fireEvent.keyUp(slider, { key: 'ArrowRight' })
  const white = () => screen.getByRole('radio', { name: 'Light, White' })
  expect(white().getAttribute('aria-checked')).toBe('false')
  await act(async () => void fireEvent.click(white()))
  expect(white().getAttribute('aria-checked')).toBe('true')
})
