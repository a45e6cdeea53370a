/*
 * Renders the start-up editor and follows one brightness section through off, on and off again,
 * comparing the slider's value with the change flag that the page gives its header.
 */
import { fireEvent, screen } from '@testing-library/react'
import { expect, it, vi } from 'vitest'
import { openPage } from '../../../../things/detail/openPage'
import { aHome } from '../../../../things/kits/aHome'
import { useHeader } from '../../../../ui/page/Page'
import templates from '../../templates'
import StartUpDiyScreen from './StartUpDiyScreen'

// Only `useHeader` is replaced; the real `Page` still renders the content.
vi.mock('../../../../ui/page/Page', async (load) => ({ ...(await load<object>()), useHeader: vi.fn() }))

it('turning a setting on and off again doesn’t count as a change', () => {
  const { things } = aHome(templates, { uiid: 184, params: {} })
  // Only a colour temperature is given, so brightness starts off, with 100 as its value.
  openPage(StartUpDiyScreen, things[0], { startupDiy: { powerOnColorTemp: 30 }, saveDIYData: vi.fn() } as object)
  // The fifth argument is the change flag, and the last call belongs to the latest render.
  const isChanged = () => vi.mocked(useHeader).mock.lastCall![4]
  const slider = () => screen.getByRole('slider', { name: 'Brightness' })
  const moveSlider = () => fireEvent.keyDown(slider(), { key: 'ArrowDown' })
  const toggleSection = () => fireEvent.click(screen.getByRole('switch', { name: 'Brightness' }))
  moveSlider()
  expect([slider().getAttribute('aria-valuenow'), isChanged()]).toEqual(['100', false])
  toggleSection()
  moveSlider()
  expect([slider().getAttribute('aria-valuenow'), isChanged()]).toEqual(['99', true])
  toggleSection()
  // The slider's 99 is still in the state, but a section that is off is compared as -1, just as on
  // opening.
  expect(isChanged()).toBe(false)
})
