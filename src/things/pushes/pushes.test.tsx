/*
 * Runs the push handlers against the real things store, with a made-up hub protocol and three
 * made-up device types in place of real ones. Most tests load a list, pass a message straight to a
 * handler, and then check the store, the recorded calls or the dialogs on screen. HTTP calls and
 * the sending of commands are replaced by spies where a test depends on them. Store, timers and
 * the connected world are shared by the tests, so `afterEach` puts them back.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { ThingHttp } from '../../connectivity/devices/ThingHttp'
import { HomeHttp } from '../../connectivity/homes/HomeHttp'
import { OperatorUtils } from '../../connectivity/operator/OperatorUtils'
import type { Message } from '../../connectivity/socket/MsgHandler'
import { freshness } from '../model/freshness'
import { homeStore } from '../model/HomeStore'
import { ThingsStore } from '../model/ThingsStore'
import * as navigation from '../../core/navigation/navigation'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { OverlayHost } from '../../ui/overlays/OverlayHost'
import * as leaving from '../../ui/page/leaving'
import { PROTOCOL } from '../protocol/PROTOCOL'
import { connectWorld, world } from '../protocol/world'
import { reuse } from '../templates/creators'
import { DeviceTemplateRegistry } from '../templates/DeviceTemplateRegistry'
import type { DeviceTemplate, Params } from '../templates/template'
import { un_support_template } from '../templates/unsupported'
import { NotifyHandler } from './NotifyHandler'
import { UiActiveManager } from './UiActiveManager'
import { UpdateHandler } from './UpdateHandler'
import { ZigbeeUploadHandler } from './ZigbeeUploadHandler'

const received = vi.fn()
/**
 * Stands in for the protocol of each made-up type, lamps included. It keeps the ids of its
 * sub-devices in `subs`, so that a test can see what a handler added or deleted.
 */
class Hub extends PROTOCOL {
  subs: string[] = []
  override updateParams(...[params, source]: Parameters<PROTOCOL['updateParams']>): void {
    // Values with the source `updateFromServer` aren't recorded, so `received` holds what a
    // handler passed on and not what came with a loaded list.
    if (source !== 'updateFromServer') received(params, source)
    for (const [key, value] of Object.entries(params)) this.handleCommon(key, value)
  }
  addValue(deviceid: string): void {
    this.subs.push(deviceid)
  }
  deleteSubDevice(deviceid: string): void {
    this.subs = this.subs.filter((id) => id !== deviceid)
  }
}
/**
 * Starts from the template for unsupported devices and replaces only the protocol and the given
 * parts, so a type differs from the others just in what its test is about.
 */
const makeType = (uiid: number, parts: Partial<DeviceTemplate> = {}) => ({
  uiid,
  default: { ...un_support_template.default, protocolTemplate: { creator: reuse(Hub) }, ...parts },
})
/**
 * 90030 wants to be told that the app is in use, 90031 is plain and the default of `makeDevice`,
 * and 90032 is a sub-device that a hub must not take in.
 */
const types = [
  makeType(90_030, { functionTemplate: { SUPPORT_SEND_UIACTIVE: true } }),
  makeType(90_031),
  makeType(90_032, { device: { size: 1, wave: [], isRemoteSubDevice: true } }),
]
const makeDevice = (deviceid: string, { uiid = 90_031, online = true, params = {} }: Params = {}) => ({
  itemType: 1,
  itemData: { deviceid, online, extra: { uiid }, params },
})
const group = { itemType: 3, itemData: { id: 'group', mainDeviceId: 'sub' } }
/**
 * Loads a complete list: a first page and, right after it, the end of the reading. Tests that need
 * a report to arrive in between call `beginLoad`, `saveThings` and `onFinishPage` themselves.
 */
function loadThings(...items: Parameters<typeof ThingsStore.saveFirstPage>[0]): void {
  ThingsStore.saveFirstPage(items)
  ThingsStore.onFinishPage()
}
const find = (id: string) => ThingsStore.findDeviceEntityById(id)!

/**
 * Copied before a test connects anything, so that `afterEach` can connect the original functions
 * again.
 */
const alone = { ...world }
beforeEach(() => {
  DeviceTemplateRegistry.add('pushes test', types as never)
})
afterEach(async () => {
  vi.useRealTimers()
  vi.restoreAllMocks()
  received.mockReset()
  connectWorld(alone)
  await ThingsStore.clear()
})

// A message counts as an echo only if it has a `seq` and its sender isn't the device. So no `seq`
// at all, or `seq` 5 from `device`, gives `updateFromDevice`, while `seq` 5 from `app` gives no
// source.
it.each<[Partial<Message>, string | undefined]>([
  [{}, 'updateFromDevice'],
  [{ seq: 5, userAgent: 'device' }, 'updateFromDevice'],
  [{ seq: 5, userAgent: 'app' }, undefined],
])('tells apart reports of a device and echoes of a command: %o', (fields, source) => {
  loadThings(makeDevice('lamp'))
  UpdateHandler.handle({ action: 'update', deviceid: 'lamp', params: { on: 1 }, ...fields })
  // No thing has this id, so nothing may reach a protocol: exactly one call is expected, that of
  // the lamp.
  UpdateHandler.handle({ action: 'update', deviceid: 'unknown', params: { on: 1 }, ...fields })
  expect(received.mock.calls).toEqual([[{ on: 1 }, source]])
})

it('reads again which features the cloud withholds, after a device has updated its firmware', async () => {
  connectWorld({ findFirmware: () => ({ updateFwVersion: () => undefined }) })
  const ask = vi.spyOn(ThingHttp, 'getSingleThing')
  ask.mockResolvedValueOnce({ thingList: [{ itemType: 1, itemData: { denyFeatures: ['PULSE'] } }] })
  loadThings(makeDevice('lamp', { params: { fwVersion: '1.9.9' } }))
  const report = (fwVersion: string) =>
    UpdateHandler.handle({ action: 'update', deviceid: 'lamp', params: { fwVersion } })
  // Only the first `1.10.0` may ask the cloud. `1.9.9` is what the lamp already has, `{}` isn't a
  // string, and the second `1.10.0` is no longer newer. Compared as text, `1.10.0` would come
  // before `1.9.9` and nothing would be asked.
  for (const version of ['1.9.9', {}, '1.10.0', '1.10.0']) report(version as string)
  await vi.waitFor(() => expect(find('lamp').denyFeatures).toEqual(['PULSE']))
  expect(ask).toHaveBeenCalledOnce()

  ask.mockRejectedValueOnce({ error: 500 })
  report('2.0.0')
  await vi.waitFor(() => expect(ask).toHaveBeenCalledTimes(2))
  // The failed request leaves the withheld features as they were, but the new version is still
  // applied, as `handle` doesn't wait for the answer.
  expect([find('lamp').fwVersion, find('lamp').denyFeatures]).toEqual(['2.0.0', ['PULSE']])
})

it('applies reports about a hub’s devices, also while the list is being read', () => {
  const items = [makeDevice('hub'), makeDevice('sub'), makeDevice('other'), group]
  loadThings(...items)
  const { protocol } = find('hub')
  const report = (deviceid: string, change: number, uiid = 90_031) =>
    ZigbeeUploadHandler.handle({
      action: 'subDevice',
      deviceid: 'hub',
      params: { cmds: [{ type: change, deviceid, uiid }] },
    })
  for (const id of ['sub', 'new']) report(id, 0)
  report('remote', 0, 90_032)
  // `sub` is handed to the hub although it is in the list already, and `new` although it isn't.
  // `remote` is left out because of its type.
  expect((protocol as Hub).subs).toEqual(['sub', 'new'])

  const reading = ThingsStore.beginLoad()
  ThingsStore.saveThings(items, reading)
  // The items just saved still say that `other` is online. The report must win at once and also
  // after the reading ends, when the older state could otherwise return.
  report('other', 3)
  expect(find('other').online).toBe(false)
  ThingsStore.onFinishPage(reading)
  expect(find('other').online).toBe(false)

  // Deleting a device that nobody knows must change nothing.
  report('unknown', 1)
  report('sub', 1)
  // The group is gone too, because its `mainDeviceId` is `sub`. `new` was only ever handed to the
  // hub, so it shows up in `subs` and not in this list.
  expect(ThingsStore.thingsList.map(({ deviceid }) => deviceid)).toEqual(['hub', 'other'])
  expect((protocol as Hub).subs).toEqual(['new'])
})

it('keeps reports of a device that isn’t in the list yet', () => {
  const reading = ThingsStore.beginLoad()
  ThingsStore.saveThings([makeDevice('first')], reading)
  // The reading has begun but not ended, so the report has to be kept until then; the saved item
  // itself says `online: true`.
  UpdateHandler.handle({ action: 'sysmsg', deviceid: 'first', params: { online: false } } as Message)
  ThingsStore.onFinishPage(reading)
  expect(find('first').online).toBe(false)
})

it('loads the home again after a hub has found its devices', async () => {
  vi.useFakeTimers()
  const read = vi.spyOn(HomeHttp, 'httpReadHomeList').mockResolvedValue({ error: 500 })
  currentUserStore.at = 'token'
  for (const state of [0, 1]) {
    ZigbeeUploadHandler.handle({ action: 'reportSubDevice', deviceid: 'hub', params: { state } })
    await vi.advanceTimersByTimeAsync(1000)
    // The count adds up over the loop: state 0 leaves it at 0, and state 1 brings it to 1.
    expect(read).toHaveBeenCalledTimes(state)
  }
  // `afterEach` doesn't reset the session, so the token would stay for the tests that follow.
  currentUserStore.at = ''
})

it('tells some devices again and again that the app is in use, as long as they are in the list', () => {
  vi.useFakeTimers()
  const send = vi.spyOn(OperatorUtils, 'handle').mockResolvedValue({ error: 0 })
  // Takes the recorded calls out as it reads them, so each check sees only what was sent since the
  // one before.
  const told = () => send.mock.calls.splice(0).map(([thing, params]) => [thing.deviceid, params])
  const active = { uiActive: 60 }
  loadThings(makeDevice('a', { uiid: 90_030 }), makeDevice('b', { uiid: 90_030, online: false }), makeDevice('c'))
  const stop = UiActiveManager.init()
  // `b` is offline and the type of `c` doesn't ask for the message, so only `a` is told.
  expect(told()).toEqual([['a', active]])
  find('b').updateParams({ online: true })
  // `b` is told as soon as it comes online, without a wait for the period. `a` has a timer already
  // and isn't told twice.
  expect(told()).toEqual([['b', active]])
  // The new list lacks `a`, which ends its timer; after 50 seconds only the one of `b` fires.
  loadThings(makeDevice('b', { uiid: 90_030 }))
  vi.advanceTimersByTime(50_000)
  expect(told()).toEqual([['b', active]])
  stop()
  vi.advanceTimersByTime(50_000)
  expect(told()).toEqual([])
})

it('asks the user about each home once, one after the other, but not while they are typing, nor after a sign-out', async () => {
  vi.useFakeTimers()
  Object.assign(currentUserStore, { at: 'token', apikey: 'me' })
  const { container } = render(<OverlayHost />)
  const field = container.appendChild(document.createElement('input'))
  const notifyOfHome = (familyid: string) =>
    NotifyHandler.handle({ action: 'notify', params: { familyid, familyName: familyid } })
  // Wrapped in `act`, so that React has rendered what the timers changed before the screen is
  // read.
  const waitTwoSeconds = () => act(() => vi.advanceTimersByTimeAsync(2000))
  const read = () => screen.queryAllByRole('dialog').map(({ textContent }) => textContent)
  runInAction(() => (homeStore.currentHome = { id: 'Here', name: 'Here', familyType: 1 }))

  field.focus()
  // Four messages about three homes: the second `Here` must not lead to a second question.
  for (const home of ['Here', 'Here', 'Cabin', 'Attic']) notifyOfHome(home)
  await waitTwoSeconds()
  expect(read()).toEqual([])
  field.blur()
  await waitTwoSeconds()
  expect(read()).toEqual([expect.stringContaining('Here')])
  fireEvent.click(screen.getByText('Later'))
  await waitTwoSeconds()
  expect(read()).toEqual([expect.stringContaining('Cabin')])

  // `Cabin` is on screen and `Attic` still waits at this moment; the sign-out must end both.
  act(() => runInAction(() => (currentUserStore.at = '')))
  await waitTwoSeconds()
  expect(read()).toEqual([])
})

it.each([
  ['opens the list of a home that was loaded again', false, [['HomePageScreen']]],
  ['leaves a half-filled form open', true, []],
])('%s', async (_, isUnsaved, opened) => {
  vi.useRealTimers()
  vi.spyOn(freshness, 'load').mockResolvedValue()
  vi.spyOn(leaving, 'hasUnsaved').mockReturnValue(isUnsaved)
  const navigate = vi.spyOn(navigation, 'globalNavigate').mockReturnValue()
  await NotifyHandler.reload()
  expect(navigate.mock.calls).toEqual(opened)
  // to another home the user goes only after agreeing to leave the form
  vi.spyOn(HomeHttp, 'httpSwitchHome').mockResolvedValue({ error: 0 })
  await NotifyHandler.switchTo('Cabin')
  // In the case with unsaved input `reload` opened nothing, so there this call can come only from
  // `switchTo`.
  expect(navigate.mock.lastCall).toEqual(['HomePageScreen'])
})
