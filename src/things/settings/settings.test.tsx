/*
 * Checks setting rows from the rendered group down to the command that leaves the phone. Several
 * cases render items in a `SettingGroup`, press a row by its accessible name, and compare what was
 * sent with what the row then shows. Spies stand in for the connections, toasts and dialogs, so a
 * test decides whether the device accepts, refuses or stays silent. The device's params are
 * observable, so a test can also play the device's own report and watch the row follow.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import { NativeModules } from 'react-native'
import { expect, it, vi } from 'vitest'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import { RequestQueueOperator } from '../../connectivity/operator/RequestQueueOperator'
import { WsErrors } from '../../connectivity/socket/wsErrors'
import type { ScreenNavigation } from '../../core/module'
import { registerModules } from '../../core/registry'
import { DialogUtil } from '../../ui/dialogs/DialogUtil'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { stored } from '../changes/stored'
import { knowRoutes, openPage } from '../detail/openPage'
import { aSwitch } from '../kits/aSwitch'
import type { Thing } from '../model/Thing'
import { PROTOCOL } from '../protocol/PROTOCOL'
import { choiceScreen } from './choiceScreen'
import { copies, opens, shows, switches, turnsPart } from './rows'
import { sendSetting } from './sendSetting'
import { loadSettingItems, SettingGroup } from './SettingGroup'
import type { SettingItem } from './SettingItem'

/**
 * `Object.assign` changes the new device in place, so its observable params stay connected to the
 * rows. The name matters as well: the message after a refusal contains it.
 */
const aDevice = (): Thing =>
  Object.assign(aSwitch(PROTOCOL, 1, observable({})).thing, { name: 'Desk lamp', online: true })
/**
 * All tests share this mock and its recorded calls; the cast is needed because it has nothing but
 * `push`.
 */
const navigation = { push: vi.fn() } as unknown as ScreenNavigation
/**
 * Spread it first in an item, so that an item's own `section` or `when` can replace these.
 */
const base = { section: 'info', when: () => true } as const

/**
 * Returns the device, so that a test can change its params after the rows are on the screen.
 */
function renderRows(items: SettingItem[], thing = aDevice()): Thing {
  render(<SettingGroup section="info" title="SETTING" {...{ items, thing, navigation }} />)
  return thing
}

it('shows the rows that apply, in order, without those whose page or `when` fails', () => {
  // Without this, the first `opens` row would be left out just like the one with the route
  // `Unknown`.
  knowRoutes('Known')
  renderRows([
    { ...base, at: 300, label: 'NAME', ...shows(() => 'last') },
    { ...base, at: 100, label: 'SAVE', ...opens('Known', { value: () => 'first', params: () => ({ more: 1 }) }) },
    { ...base, at: 110, label: 'DELETE', ...opens('Unknown') },
    { ...base, at: 120, label: 'CANCEL', ...shows(() => ''), when: () => JSON.parse('{') },
    { ...base, at: 130, label: 'SHARE', ...shows(() => ''), section: 'basic' },
  ])
  // The heading comes first, then the rows by `at`: 100 before 300, although they are listed the
  // other way round. The three others drop out for an unknown route, a `when` that throws, and
  // another section.
  expect(document.body.textContent).toBe('SettingsSavefirstNamelast')
  fireEvent.click(screen.getByRole('button', { name: 'Save, first' }))
  expect(navigation.push).toHaveBeenCalledWith('Known', expect.objectContaining({ more: 1 }))
})

it('if a file with rows doesn’t load, the other rows are still there', async () => {
  const row: SettingItem = { ...base, at: 1, label: 'NAME', ...shows(() => '') }
  // The loader that fails stands first, so the result also shows that a failure doesn't stop the
  // loaders after it.
  const settingRows = [async () => Promise.reject(new Error('gone')), async () => ({ default: [row] })]
  registerModules([{ name: 'test', adds: { settingRows } }])
  expect(await loadSettingItems()).toEqual([row])
})

it('a switch follows the device, and a refusal names it', async () => {
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  // `sendSetting` takes only error 0 as accepted, so this answer is a failure.
  const handle = vi.spyOn(OperatorUtils, 'handle').mockResolvedValueOnce({ error: 4711 })
  const isOn = ({ params }: Thing) => params['lock'] === 1
  const thing = renderRows([
    { ...base, at: 1, label: 'NAME', ...switches({ isOn, toParams: (next) => ({ lock: Number(next) }) }) },
  ])
  const lock = screen.getByRole('switch', { name: 'Name' })
  // The async `act` lets the promise of the command settle, so that the message has been shown
  // before the checks.
  await act(async () => void fireEvent.click(lock))
  // The command asked for 1, but the switch reads `params`, which the refusal has left alone; so
  // it stays off.
  expect([handle.mock.lastCall?.[1], lock.getAttribute('aria-checked')]).toEqual([{ lock: 1 }, 'false'])
  expect(toast.mock.calls).toEqual([['Desk lamp didn’t accept that. Try again.']])
  // Plays the device's report; the observer row redraws without another press.
  act(() => runInAction(() => void (thing.params['lock'] = 1)))
  expect(lock.getAttribute('aria-checked')).toBe('true')
})

it('a switch for one part of a record keeps what another phone has changed there meanwhile', async () => {
  type Quiet = Record<'siren' | 'light', boolean>
  // `atCloud` is the record in the cloud, and `quiet` is what this phone knows of it. They start
  // equal and are changed separately.
  let atCloud: Quiet = { siren: false, light: false }
  const quiet = observable.box(atCloud, { deep: false })
  const of = () =>
    stored<Quiet>({
      key: 'quiet',
      getKnown: () => quiet.get(),
      read: async () => atCloud,
      write: async (next) => {
        atCloud = next
        return { error: 0 }
      },
      show: (next) => runInAction(() => quiet.set(next)),
    })
  const turn = (record: Quiet, siren: boolean) => ({ ...record, siren })
  renderRows([{ ...base, at: 1, label: 'NAME', ...turnsPart({ of, isOn: ({ siren }) => siren, turn }) }])
  // Another phone turns the light on, and `quiet` isn't told.
  atCloud = { siren: false, light: true }
  const siren = screen.getByRole('switch', { name: 'Name' })
  await act(async () => void fireEvent.click(siren))
  // The change starts from the record just read, so the light stays on; from the known record it
  // would have been written as off. The switch is on because `show` has put the written record
  // into `quiet`.
  expect([siren.getAttribute('aria-checked'), atCloud]).toEqual(['true', { siren: true, light: true }])
})

it('a choice that a sleeping sensor missed is sent again when its button is pressed, once', async () => {
  const ask = vi.spyOn(DialogUtil, 'createNormalDialog').mockReturnValue({ close: vi.fn() } as never)
  // The same method is spied on in an earlier test, so recorded calls are cleared before they are
  // counted here. Only the first command then times out.
  const handle = vi
    .spyOn(OperatorUtils, 'handle')
    .mockClear()
    .mockResolvedValueOnce({ error: WsErrors.ERROR_TIMOUT.error })
  vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  const thing = aDevice()
  const Unit = choiceScreen({
    title: 'NAME',
    choices: [{ id: 1, name: 'SAVE' }],
    picked: () => undefined,
    toParams: (unit) => ({ unit }),
    sleeps: true,
  })
  const { goBack } = openPage(Unit, thing).navigation
  // Plays the report that a sensor sends when its button is pressed, which shows that it is awake.
  const pressKey = () => act(async () => thing.protocol.updateParams({ key: 0 }))
  // With no choice waiting, a press must send nothing.
  await pressKey()
  expect(handle).not.toHaveBeenCalled()
  await act(async () => void fireEvent.click(screen.getByText('Save')))
  // The silent device brings up the dialog, and the page stays open because nothing has been
  // accepted yet.
  expect([ask.mock.calls.length, goBack.mock.calls.length]).toEqual([1, 0])
  handle.mockResolvedValue({ error: 0 })
  await pressKey()
  // The second press finds nothing left to send: the two calls below are the missed one and its
  // one repetition.
  await pressKey()
  expect(handle.mock.calls.map(([, params]) => params)).toEqual([{ unit: 1 }, { unit: 1 }])
  expect(goBack).toHaveBeenCalledTimes(1)
})

it('copies a value only when the value is pressed', () => {
  const set = vi.fn()
  vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  vi.spyOn(NativeModules['PhoneModule'], 'setClipboard').mockImplementation(set)
  renderRows([{ ...base, at: 1, label: 'NAME', ...copies(() => 'd8:f1') }])
  // The label lies outside the touchable part of the row, so this press mustn't reach the
  // clipboard.
  fireEvent.click(screen.getByText('Name'))
  expect(set).not.toHaveBeenCalled()
  fireEvent.click(screen.getByRole('button', { name: 'Name, d8:f1' }))
  expect(set).toHaveBeenCalledWith('d8:f1')
})

it('sends over the connection that the caller names', async () => {
  vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  const handle = vi.spyOn(OperatorUtils, 'handleWithVibrate').mockResolvedValue({ error: 0 })
  const request = vi.spyOn(RequestQueueOperator, 'request').mockResolvedValue({ error: 0 })
  const thing = aDevice()
  await sendSetting(thing, { a: 1 }, { vibrates: true, lan: 'path' })
  await sendSetting(thing, { b: 1 }, { byQueue: true, lan: 'path', tryMyBest: true })
  // `vibrates` picks the method and `lan` adds the path. In the second call `byQueue` goes first,
  // and the path travels as `LAN` in the queue's options.
  expect(handle).toHaveBeenCalledWith(thing, { a: 1 }, 'path', true)
  expect(request).toHaveBeenCalledWith(thing, { b: 1 }, { LAN: 'path', tryMyBest: true })
})
