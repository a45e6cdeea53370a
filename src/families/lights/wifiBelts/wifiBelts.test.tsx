import { act, fireEvent, screen } from '@testing-library/react'
import { NativeModules } from 'react-native'
import { expect, it, vi } from 'vitest'
import { OperatorUtils } from '../../../connectivity/operator/OperatorUtils'
import { openPage } from '../../../things/detail/openPage'
import { aHome } from '../../../things/kits/aHome'
import { PermissionUtils } from '../../../ui/permissions/PermissionUtils'
import { ToastUtil } from '../../../ui/toasts/ToastUtil'
import candlePage from '../candle/page'
import templates from '../templates'
import { _onPressCameraPicker, changeLightColor } from './changeLightColor'
import { getRecentColors, getSlots, setSlot } from './colors'
import { getListData, getRgbListData } from './modes'

const tick = () => act(() => new Promise<void>((done) => setTimeout(done)))
function aBelt(params: object = {}) {
  const deviceid = `belt ${Math.random()}`
  const { things, sent } = aHome(templates, { uiid: 59, deviceid, params: { switch: 'on', ...params } })
  return { deviceid, sent, belt: things[0]!.protocol as any }
}

it('remembers the last 21 colours that the belt has taken', async () => {
  const { belt, deviceid } = aBelt()
  for (let shade = 0; shade < 22; shade++) await changeLightColor(belt, `#0000${(16 + shade).toString(16)}`)
  await tick()
  const colors = await getRecentColors(deviceid)
  expect([colors.length, colors[0], colors.at(-1)]).toEqual([21, '#000025', '#000011'])
  vi.mocked(OperatorUtils.handle).mockResolvedValue({ error: 500 })
  expect(await changeLightColor(belt, '#ffffff')).toBe(false)
  expect(await getRecentColors(deviceid)).toEqual(colors)
})

it.each([
  [48, 0],
  [51, 1],
])('a camera colour of %i of 255 sends %i commands', async (colorR, count) => {
  const { belt, sent } = aBelt()
  vi.spyOn(PermissionUtils, 'checkPermissions').mockResolvedValue(true)
  const real = NativeModules['CameraFocusModule']
  NativeModules['CameraFocusModule'] = { launchCamera: async () => ({ colorR, colorG: 0, colorB: 0 }) }
  const toast = vi.spyOn(ToastUtil, 'showToast')
  await _onPressCameraPicker(belt)
  expect([sent.length, toast.mock.calls.length]).toEqual([count, 1 - count])
  toast.mockRestore()
  NativeModules['CameraFocusModule'] = real
})

it('keeps own colours in their fields, also before they have been read', async () => {
  const { deviceid } = aBelt()
  await setSlot(deviceid, 0, '#ff0000')
  expect(await setSlot(deviceid, 4, '#00ff00')).toEqual(['#ff0000', 0, 0, 0, '#00ff00', 0])
  expect(await getSlots(deviceid)).toHaveLength(6)
})

it('has the modes of each belt', () => {
  const numbers = (lists: typeof getListData) =>
    ['normal', 'rgb', 'diy', 'other'].map((kind) => lists(kind).map(({ mode }) => mode))
  expect(numbers(getListData)).toEqual([[1, 2, 3], [11, 8, 9, 10], [4, 5, 6, 7], []]) // prettier-ignore
  expect(numbers(getRgbListData)).toEqual([[1, 2, 3], [], [], []])
  expect(getRgbListData('normal').map(({ hiddenWheel = false }) => hiddenWheel)).toEqual([false, true, true])
})

it('a candle that flickers as it likes doesn’t flash, and has no level', async () => {
  const { things, sent } = aHome(templates, { uiid: 129, params: { switch: 'on', mode: 4, shine: 'off', bright: 5 } })
  openPage(candlePage, things[0])
  for (const name of ['Flash', 'Darker']) fireEvent.click(screen.getByRole('button', { name }))
  await tick()
  expect(sent).toEqual([])
  fireEvent.click(screen.getByRole('button', { name: 'Warm' }))
  await tick()
  expect(sent).toEqual([{ bright: 5, mode: 3 }])
  fireEvent.click(screen.getByRole('button', { name: 'Darker' }))
  await tick()
  expect(sent[1]).toEqual({ bright: 4 })
})
