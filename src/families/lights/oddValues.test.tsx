/*
 * Opens lamp pages with malformed state and checks that they still render. Each case builds a
 * thing from the real templates, finds its page by route in the family's screens, then also
 * renders the timer action and the scene pickers, as these read the same state.
 */
import { cleanup, render, screen } from '@testing-library/react'
import { afterEach, expect, it, vi } from 'vitest'
import { openPage } from '../../things/detail/openPage'
import { aHome } from '../../things/kits/aHome'
import { waitForParts, loadSceneTypes } from '../../things/templates/later'
import * as link from './linked/useBleLink'
import lights from './module'
import templates from './templates'

// The last check searches the whole document, so radios left from one case would count in the
// next.
afterEach(cleanup)

// A type named "__proto__" finds an object in a plain lookup table instead of undefined. The hue
// of -1 still counts as reported, and becomes about -1.4 degrees.
it.each([
  [30001, 'Uiid30001_MatterLight_DetailScreen', { currentHue: -1, currentSaturation: 9 }],
  [104, 'Uiid104_Light_DetailScreen', { ltype: 'partyRGB', partyRGB: { rgb: null } }],
  [136, 'Uiid136_ColorLight_DetailScreen', { ltype: '__proto__' }],
  [137, 'UIID173_Rhythmic_LightBelt_DetailScreen', { mode: 1, colorB: [{}], colorTemp: [null], icNumber: [{}] }],
  [137, 'UIID173_Rhythmic_LightBelt_DetailScreen', { mode: 5, diyRGB: null }],
  [7008, 'Uiid7008_WhiteLight_DetailScreen', { colorTemp: [null], brightness: {} }],
  [7009, 'Uiid7009_ColorLight_DetailScreen', { colorTemp: [null], brightness: {}, ltype: '__proto__' }],
] as const)('the page of a lamp of type %i opens even if its state is invalid', async (uiid, route, params) => {
  vi.spyOn(link, 'useBleLink').mockReturnValue()
  const { things } = aHome(templates, { uiid, params: { switch: 'on', ...params } })
  const [thing] = things
  // Scene types load lazily, and the loop below needs them.
  await loadSceneTypes(things)
  const { default: Page } = await lights.screens![route]!()
  openPage(Page, thing)
  const { getLight, timerTemplate } = thing!.template
  getLight?.(thing!)
  const operation = timerTemplate?.operation?.({ switch: 'on' }, thing!)
  render(<>{operation && timerTemplate?.operationComponent?.(operation, thing!)}</>)
  await waitForParts()
  for (const [key, Operation] of Object.entries(thing!.sceneTemplate!.taskOperations!))
    render(<>{new Operation({ key, device: thing }).renderTaskPicker(() => {}, thing, {})}</>)
  expect(screen.queryAllByRole('radio').length).toBeGreaterThan(0)
})
