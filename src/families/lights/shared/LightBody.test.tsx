/*
 * Opens the detail pages of two lamp types in a made-up home and operates them as a user would, by
 * key presses and clicks on labelled controls. The tests then check which tab is open, which
 * controls exist and which params were sent, so they cover the path from a control through the
 * page to the command.
 */
import { act, fireEvent, screen } from '@testing-library/react'
import { expect, it, onTestFinished, vi } from 'vitest'
import { ThingHttp } from '../../../connectivity/devices/ThingHttp'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { netWorkStore } from '../../../core/session/NetWorkStore'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import lights from '../module'
import templates from '../templates'

it('the user can open another kind of light while the lamp hasn’t answered yet', async () => {
  const params = { switch: 'on', colorMode: 'rgb', rgbBrightness: 50, hue: 100, saturation: 100 }
  const [thing] = aHome(templates, { uiid: 7009, params }).things
  const { default: Page } = await lights.screens!['Uiid7009_ColorLight_DetailScreen']!()
  openPage(Page, thing)
  // A promise that never settles keeps the brightness command below unanswered for the rest of the
  // test.
  vi.mocked(OperatorUtils.handle).mockReturnValue(new Promise(() => {}))
  const slider = screen.getByRole('slider', { name: 'Brightness' })
  fireEvent.keyDown(slider, { key: 'ArrowRight' })
  fireEvent.keyUp(slider, { key: 'ArrowRight' })
  // A function, so that each check looks up the radio button as it is after the latest render.
  const white = () => screen.getByRole('radio', { name: 'Light, White' })
  expect(white().getAttribute('aria-checked')).toBe('false')
  await act(async () => void fireEvent.click(white()))
  // The params still say "rgb" here; the tab follows the user's choice, not the lamp.
  expect(white().getAttribute('aria-checked')).toBe('true')
})

it('a lamp keeps the colour that another phone has chosen while this one was away', async () => {
  const { isNetConnected } = netWorkStore.network
  netWorkStore.network.isNetConnected = true
  // The network store is shared, so its earlier value is put back even if the test fails.
  onTestFinished(() => void (netWorkStore.network.isNetConnected = isNetConnected))
  const glow = (r: number, b: number) => ({ switch: 'on', ltype: 'color', color: { r, g: 0, b, br: 50 } })
  const { things, sent } = aHome(templates, { uiid: 104, params: glow(255, 0) })
  const { default: Page } = await lights.screens!['Uiid104_Light_DetailScreen']!()
  openPage(Page, things[0])
  // The home was loaded with red, but a fresh request for the lamp now returns blue, as if another
  // phone had changed it.
  vi.spyOn(ThingHttp, 'getSingleThing').mockResolvedValue({
    thingList: [{ itemType: 1, index: 0, itemData: { params: glow(0, 255) } }],
  })
  const slider = screen.getByRole('slider', { name: 'Brightness' })
  fireEvent.keyDown(slider, { key: 'ArrowRight' })
  fireEvent.keyUp(slider, { key: 'ArrowRight' })
  // One key press raises the brightness from 50 to 51. The colour sent with it must be the fetched
  // blue; red would undo the other phone's choice.
  await vi.waitFor(() => expect(sent).toEqual([{ ltype: 'color', color: { r: 0, g: 0, b: 255, br: 51 } }]))
})

it.each([
  ['the owner of a lamp uses its favourite colours, and can add more', {}, 1],
  ['a borrower uses the owner’s favourite colours, but can’t add any', { sharedBy: { apikey: 'owner' } }, 0],
])('%s', async (_, lending, count) => {
  const params = { switch: 'on', colorMode: 'rgb', rgbBrightness: 50, hue: 100, saturation: 100 }
  const tags = { shortcut_rgb: [{ r: 255, g: 0, b: 0, br: 20 }] }
  const { things, sent } = aHome(templates, { uiid: 7009, params, tags, ...lending })
  const { default: Page } = await lights.screens!['Uiid7009_ColorLight_DetailScreen']!()
  openPage(Page, things[0])
  expect(screen.queryAllByRole('button', { name: 'Save this light' })).toHaveLength(count)
  await act(async () => void fireEvent.click(screen.getByRole('radio', { name: 'Red at 20%' })))
  // The saved red (255, 0, 0) becomes hue 0 and saturation 100, and its `br` of 20 replaces the
  // present brightness of 50, all in a single command.
  await vi.waitFor(() => expect(sent).toMatchObject([{ hue: 0, saturation: 100, rgbBrightness: 20 }]))
})
