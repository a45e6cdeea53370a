/*
 * Tests the LED strips from their stored colours up to their pages, and a candle from a
 * neighbouring folder. Each lamp comes from `aHome`, which also gives the list of commands sent.
 * Tests that need a refusal or a late answer replace the result of `OperatorUtils.handle`, and
 * changes by another phone are played with `updateParams`.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { NativeModules } from 'react-native'
import { expect, it, vi } from 'vitest'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'
import { layers } from '../../../ui/overlays/layers'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import candlePage from '../candle/page'
import templates from '../templates'
import { _onPressCameraPicker, changeLightColor } from './changeLightColor'
import { getRecentColors, getSlots, setSlot } from './colors'
import type { LIGHT_BELT_PROTOCOL } from './LIGHT_BELT_PROTOCOL'
import { getListData, getRgbListData } from './modes'
import { MusicBeltPage } from './page'
import { _onPressDiyColor } from './sheets'

/** Waits until answers that have arrived are shown. */
const tick = () => act(() => new Promise<void>((done) => setTimeout(done)))
/** An LED strip that is on: its id, its state object and the commands that it gets. */
function aBelt(params: object = {}) {
  // Recent colours and slots are stored by device id, so a random id keeps one test's colours out
  // of another's.
  const deviceid = `belt ${Math.random()}`
  const { things, sent } = aHome(templates, { uiid: 59, deviceid, params: { switch: 'on', ...params } })
  return { deviceid, sent, belt: things[0]!.protocol as any }
}

it('remembers the last 21 colours that the LED strip has accepted', async () => {
  const { belt, deviceid } = aBelt()
  // Sends 22 colours, #000010 to #000025, one after the other, so that their order is certain.
  for (let shade = 0; shade < 22; shade++) await changeLightColor(belt, `#0000${(16 + shade).toString(16)}`)
  await tick()
  const colors = await getRecentColors(deviceid)
  // The newest comes first and the oldest, #000010, has dropped out: 0x11 to 0x25 makes 21.
  expect([colors.length, colors[0], colors.at(-1)]).toEqual([21, '#000025', '#000011'])
  // From here on commands are refused. White must then be missing from the list, which shows that
  // colours are remembered after the answer and not before.
  vi.mocked(OperatorUtils.handle).mockResolvedValue({ error: 500 })
  expect(await changeLightColor(belt, '#ffffff')).toBe(false)
  expect(await getRecentColors(deviceid)).toEqual(colors)
})

// The limit for a colour that is too dark lies between these two values. 51 is 33 in hex, hence
// #330000.
it.each([
  [48, []],
  [51, ['#330000']],
])('a colour of %i of 255 picked with the camera chooses %j', async (colorR, expected) => {
  const chosen: string[] = []
  vi.spyOn(PermissionUtils, 'checkPermissions').mockResolvedValue(true)
  const real = NativeModules['CameraFocusModule']
  NativeModules['CameraFocusModule'] = { launchCamera: async () => ({ colorR, colorG: 0, colorB: 0 }) }
  const toast = vi.spyOn(ToastUtil, 'showToast')
  await _onPressCameraPicker((hex) => chosen.push(hex))
  // One toast is due when no colour was chosen and none otherwise, which is 1 minus the number of
  // chosen colours.
  expect([chosen, toast.mock.calls.length]).toEqual([expected, 1 - expected.length])
  toast.mockRestore()
  NativeModules['CameraFocusModule'] = real
})

it('stores favourite colours in their slots, also if the stored ones haven’t been loaded', async () => {
  const { deviceid } = aBelt()
  // Nothing calls `getSlots` first, so `setSlot` has to cope with slots that haven't been read
  // yet.
  await setSlot(deviceid, 0, '#ff0000')
  expect(await setSlot(deviceid, 4, '#00ff00')).toEqual(['#ff0000', 0, 0, 0, '#00ff00', 0])
  expect(await getSlots(deviceid)).toHaveLength(6)
})

it('stores no old colour as a favourite while the LED strip shows white or a moving mode', async () => {
  const { things } = aHome(templates, { uiid: 33, deviceid: 'own colours', params: { switch: 'on', colorR: 255 } })
  const belt = things[0]!.protocol as LIGHT_BELT_PROTOCOL
  await _onPressDiyColor(belt, () => {})
  render(<>{layers.at(-1)!.getContent()}</>)
  const toast = vi.spyOn(ToastUtil, 'showToast')
  // Holds the first slot for 700 ms, long enough to count as a long press, and returns what is
  // stored, not what is on the screen.
  const hold = async (params: object) => {
    belt.thing.updateParams(params)
    const slot = screen.getByRole('button', { name: 'Slot 1' })
    fireEvent.mouseDown(slot)
    await act(() => new Promise<void>((done) => setTimeout(done, 700)))
    fireEvent.mouseUp(slot)
    return (await getSlots('own colours'))[0]
  }
  // The first state is white. The second is a moving mode although its light type is that of
  // colour, so the type alone doesn't decide.
  expect([await hold({ mode: 1, light_type: 2 }), await hold({ mode: 2, light_type: 1 })]).toEqual([0, 0])
  expect(toast.mock.calls).toEqual([['Choose a color first'], ['Choose a color first']])
  // The light type 1 of the step before still applies, so plain mode 1 now shows colour and the
  // red of 255 is stored.
  expect(await hold({ mode: 1 })).toMatch(/^#ff/)
  toast.mockRestore()
})

it('shows the white that another phone sets, and resets a refused colour', async () => {
  const { belt, sent } = aBelt({ light_type: 2, temperature: 80 })
  openPage(MusicBeltPage, belt.thing)
  act(() => belt.thing.updateParams({ temperature: 10 })) // cold, which stands at the right
  const white = screen.getByRole('slider', { name: /^White/ })
  // The slider runs against the param: it shows 100 minus the temperature, so 10 stands at 90.
  // Home moves it to 0, which sends 100 below.
  expect(white.getAttribute('aria-valuenow')).toBe('90')
  fireEvent.keyDown(white, { key: 'Home' })
  fireEvent.keyUp(white, { key: 'Home' })
  await tick()
  expect(sent).toEqual([{ mode: 1, light_type: 2, temperature: 100 }])

  act(() => belt.thing.updateParams({ light_type: 1, colorR: 255, colorG: 0, colorB: 0 }))
  let answer!: (result: { error: number }) => void
  // The answer stays open until `answer` is called, so the wheel can be read both before and after
  // the refusal.
  vi.mocked(OperatorUtils.handle).mockReturnValue(new Promise((done) => (answer = done)))
  const wheel = screen.getByRole('slider', { name: 'Color wheel' })
  const getColor = () => wheel.getAttribute('aria-valuetext')
  const red = getColor()
  for (let step = 0; step < 10; step++) fireEvent.keyDown(wheel, { key: 'ArrowRight' })
  // A report that comes in during the drag and has no colour in it mustn't throw the wheel back.
  for (const word of ['off', 'on']) act(() => belt.thing.updateParams({ switch: word })) // by another phone
  fireEvent.keyUp(wheel, { key: 'ArrowRight' })
  await tick()
  // Until the answer arrives the wheel keeps the chosen colour; the refusal then brings back red.
  expect(getColor()).not.toBe(red)
  answer({ error: 403 })
  await tick()
  expect(getColor()).toBe(red)
})

it('has the modes of each type of LED strip', () => {
  const numbers = (lists: typeof getListData) =>
    ['normal', 'rgb', 'diy', 'other'].map((kind) => lists(kind).map(({ mode }) => mode))
  // The order counts as well, as the lists are compared item by item: the second one starts with
  // 11. An unknown kind gives an empty list.
  expect(numbers(getListData)).toEqual([[1, 2, 3], [11, 8, 9, 10], [4, 5, 6, 7], []]) // prettier-ignore
  expect(numbers(getRgbListData)).toEqual([[1, 2, 3], [], [], []])
  // A mode without `isEdit` counts as not editable, as the first one here.
  expect(getRgbListData('normal').map(({ isEdit = false }) => isEdit)).toEqual([false, true, true])
})

it('a candle that flickers at random can’t flash or be dimmed', async () => {
  const { things, sent } = aHome(templates, { uiid: 129, params: { switch: 'on', mode: 4, shine: 'off', bright: 5 } })
  openPage(candlePage, things[0])
  fireEvent.click(screen.getByRole('switch', { name: 'Flash' }))
  fireEvent.click(screen.getByRole('button', { name: 'Dimmer' }))
  await tick()
  expect(sent).toEqual([])
  fireEvent.click(screen.getByRole('radio', { name: 'Warm' }))
  await tick()
  // Leaving the flickering mode sends the brightness of 5 along, and from then on the dimmer
  // works: its next press sends 4.
  expect(sent).toEqual([{ bright: 5, mode: 3 }])
  fireEvent.click(screen.getByRole('button', { name: 'Dimmer' }))
  await tick()
  expect(sent[1]).toEqual({ bright: 4 })
  // These commands are never answered, yet each press must go one level below the last one: from 4
  // to 3, then to 2.
  vi.mocked(OperatorUtils.handle).mockReturnValue(new Promise(() => {}))
  for (const bright of [3, 2]) {
    await act(() => new Promise<void>((done) => setTimeout(done, 510))) // two presses that come closer are one
    fireEvent.click(screen.getByRole('button', { name: 'Dimmer' }))
    expect(vi.mocked(OperatorUtils.handle).mock.lastCall![1]).toEqual({ bright })
  }
})
