/*
 * Tests the camera family apart from calls: the state read from a device's parameters, partner
 * cameras, alarms in scenes, reports on the memory card, swipes, and links between a device and a
 * camera. `makeCamera` builds a home from the family's templates and returns its only thing, which
 * a test then reads through its protocol or hands to a component. Partner kits, loading signs and
 * toasts are replaced where a test has to control or count them.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import { expect, onTestFinished, test, vi } from 'vitest'
import { Mearikit } from '../../connectivity/cameras/Mearikit'
import type { ScreenNavigation } from '../../core/module'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { DataStorageUtils } from '../../core/storage/DataStorageUtils'
import { aHome } from '../../things/kits/aHome'
import type { Thing } from '../../things/model/Thing'
import { ThingsStore } from '../../things/model/ThingsStore'
import { stateOf } from '../../things/protocol/stateOf'
import { VERIFY_CODE } from '../../things/scenes/sceneContract'
import { SettingGroup } from '../../things/settings/SettingGroup'
import { LoadingUtil } from '../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../ui/toasts/ToastUtil'
import { BindCameraEntry } from './binding/BindCameraEntry'
import { bindCameraStore } from './binding/bindCameraStore'
import { CameraThingUtils } from './binding/CameraThingUtils'
import ownRows from './ownSettings/rows'
import { CameraAlarmOperation } from './p2p/CameraAlarmOperation'
import { IOT_CAMERA_PROTOCOL } from './p2p/protocol'
import { cameraWrite } from './shared/cameraCalls'
import { checkoutSDCard } from './shared/checkoutSDCard'
import { readSwipe } from './shared/directions'
import { writeRunning } from './shared/RecordTimeView'
import templates from './templates'

const partnerDevice = { ezVedioSerial: 'CAM-7', p2pPasswd: 'secret', partnerInfo: { model: 'M' } }
const makeCamera = (uiid: number, params = {}) => aHome(templates, { uiid, params }).things[0]!

test('a camera’s state comes from the cloud, and the chosen picture quality from the phone', async () => {
  // Without a partner record `link` is undefined. With one, as for the next camera, it pairs the
  // serial with the password.
  const plain = stateOf(makeCamera(87), IOT_CAMERA_PROTOCOL)!
  expect([plain.did, plain.password, plain.model, plain.link]).toEqual(['', '', '', undefined])
  const camera = makeCamera(87, { partnerDevice, batteryinfo: { battery: 40 } })
  const state = stateOf(camera, IOT_CAMERA_PROTOCOL)!
  expect([state.link, state.battery]).toEqual([{ did: 'CAM-7', passwd: 'secret' }, 40])
  state.setSharpness(1)
  await DataStorageUtils.get('iot_camera_sharpness_CAM-7')
  // A second protocol object for the same camera finds the quality through the storage key, which
  // ends in the camera's serial. It reads the storage asynchronously, hence the wait below.
  const next = new IOT_CAMERA_PROTOCOL({ partnerDevice }, camera)
  await vi.waitFor(() => expect(next.sharpness).toBe(1))
})

test('partner cameras without a partner record have an empty id', () => {
  // Here `partnerInfo` is a list whose entry wraps another `partnerInfo`, unlike the single object
  // of the camera above. The serial comes from the inner record.
  const partnerInfo = [{ partnerInfo: { sn: 'S', deviceId: 1, uuid: 'U', addStatus: 1, isBell: 0, more: 1 } }]
  expect(makeCamera(62, { partnerDevice: { partnerInfo } }).protocol.sn).toBe('S')
  expect([makeCamera(62).protocol.sn, makeCamera(35).protocol.ezVedioSerial]).toEqual(['', ''])
})

test('when a partner’s kit doesn’t answer, the app is free again after ten seconds', async () => {
  const bell = makeCamera(62, { partnerDevice: { partnerInfo: [{ partnerInfo: { sn: 'S', isBell: 1 } }] } })
  vi.useFakeTimers()
  // Runs even if an expectation fails, so that the tests after this one have real timers again.
  onTestFinished(() => void vi.useRealTimers())
  // This promise never settles, so only the time limit can end the loading sign.
  const ask = vi.spyOn(Mearikit, 'closeBatteryLock').mockReturnValue(new Promise(() => {}))
  const hide = vi.spyOn(LoadingUtil, 'hiddenLoading')
  const toast = vi.spyOn(ToastUtil, 'showToast').mockReturnValue()
  const navigation = {} as ScreenNavigation
  render(<SettingGroup items={ownRows} thing={bell} {...{ navigation }} section="device" title="SETTING" />)
  fireEvent.click(screen.getByRole('button', { name: 'Release the battery' }))
  expect([ask.mock.lastCall, hide.mock.calls.length]).toEqual([['S'], 0])
  await act(() => vi.advanceTimersByTimeAsync(10_000))
  expect(hide).toHaveBeenCalledTimes(1)
  expect(toast.mock.lastCall).toEqual(['The battery couldn’t be released'])
})

test('an alarm in a scene has one value', () => {
  const createAlarm = (value?: unknown) => new CameraAlarmOperation({ key: 'moveTrigger', value, device: {} as Thing })
  // An alarm without a value is accepted, while '2' is refused as outside the selection. The text
  // '1' is later sent as the number 1.
  expect([createAlarm().verify().error, createAlarm('2').verify().error]).toEqual([
    VERIFY_CODE.SUCCESS,
    VERIFY_CODE.TYPE_NOT_IN_SELECTION,
  ])
  expect(createAlarm('1').getServerParams()).toEqual({ moveTrigger: 1 })
  expect(Object.assign(createAlarm(), { disable: true }).getSendOperationParams()).toEqual({})
  // The condition holds a path, `==` and a value. The value is read back as a number, not as the
  // text after the sign.
  const [read] = CameraAlarmOperation.createWithString('update.params.moveTrigger==1', {} as Thing, 'moveTrigger')
  expect(read!.value).toBe(1)
})

// The total is given in units of which 1024 make one G, so 7.5 * 1024 is shown as 7.5G. A card a
// little below a full size also gets that size, 8G for 7.5 and 2G for 1.9. State 2 shows a dash in
// spite of its total, and the unknown state 9 is read as 1.
test.each([
  [{ state: 0, total: 7.5 * 1024 }, 0, '7.5G', '8G', true],
  [{ state: 0, total: 1.9 * 1024 }, 0, '1.9G', '2G', true],
  [{ state: 0, total: 8 * 1024 }, 0, '8G', '', false],
  [{ state: 2, total: 9000 }, 2, '-', undefined, true],
  [{ state: 4, total: 8 * 1024 }, 4, '8G', undefined, true],
  [{ state: 9 }, 1, '-', undefined, true],
])('a card report %j is read', (report, state, total, lessSize, errorText) => {
  // `lessSize` is compared only in the rows that name a size, since the spread adds nothing for
  // the others.
  expect(checkoutSDCard(report, makeCamera(87))).toMatchObject({
    state,
    total,
    errorText,
    ...(lessSize && { lessSize }),
  })
})

test('swipes, running times and refusals are read', async () => {
  const swipes = [
    [5, 5],
    [40, -50],
    [-40, -40],
    [40, 41],
    [50, 10],
  ] as const
  // The axis with the longer way decides: 40 and -50 gives 1 for a negative y, 40 and 41 gives 4
  // for a positive one. If both are equal, x wins, so -40 and -40 gives 2. A move of 5 is too
  // short for a swipe.
  expect(swipes.map(([x, y]) => readSwipe(x, y))).toEqual([undefined, 1, 2, 4, 3])
  expect([59, 60, 3600, 360_000].map(writeRunning)).toEqual(['00:00:59', '00:01:00', '01:00:00', '100:00:00'])
  // The answer '0' counts as success even as text, and 1 is a refusal. The second argument is the
  // time limit in milliseconds, here 10 for a call that never answers.
  await cameraWrite(async () => '0')
  await expect(cameraWrite(async () => 1)).rejects.toThrow('refused')
  await expect(cameraWrite(() => new Promise(() => {}), 10)).rejects.toThrow('timeout')
})

test('a camera that is linked before the stored links are read stays linked', async () => {
  const key = 'BIND_CAMERA_ann'
  // Neither of these links belongs to the two things of this home. Both must still be there after
  // the new link is saved.
  await DataStorageUtils.save(key, { bindCamera: { lamp: 'garage', gone: 'cellar' } })
  const { things } = aHome(templates, { uiid: 87 }, { uiid: 87 })
  const [door, camera] = things as [Thing, Thing]
  currentUserStore.apikey = 'ann'
  // `start` returns the function that stops the store, and the test runs it at its end.
  onTestFinished(bindCameraStore.start())
  const binding = bindCameraStore.bind(door, camera)
  expect(bindCameraStore.findCamera(door)).toBeUndefined() // nothing was read yet
  await binding
  const all = { lamp: 'garage', gone: 'cellar', [door.deviceid]: camera.deviceid }
  expect(await DataStorageUtils.get(key)).toEqual({ bindCamera: all })
  await vi.waitFor(() => expect(bindCameraStore.hasShowBindCameraMasking).toBe(false)) // now it is read
  expect(bindCameraStore.findCamera(door)?.deviceid).toBe(camera.deviceid)
})

test('the page says that the home has no camera only once the whole home is loaded', async () => {
  // An observable box, so that code which tracks `hasCamera` notices when the camera appears. A
  // plain variable would change without a signal.
  const isThere = observable.box(false)
  vi.spyOn(CameraThingUtils, 'hasCamera').mockImplementation(() => isThere.get())
  const thing = makeCamera(87)
  Object.assign(thing.template.detailTemplate.screenProps, { isCameraBindAble: true })
  const navigation = {
    push: vi.fn(),
    isFocused: () => true,
    addListener: () => () => {},
  } as unknown as ScreenNavigation
  render(<BindCameraEntry {...{ thing, navigation }} />)
  // Passes the work through without a loading sign and reports success as soon as it is done.
  const wait = vi.spyOn(LoadingUtil, 'during').mockImplementation((work) => work.then(() => true))
  // With the home only partly loaded, a press has to wait instead of saying that there is no
  // camera.
  runInAction(() => (ThingsStore.isKnownWhole = false))
  await act(async () => void fireEvent.click(screen.getByRole('button')))
  expect(wait).toHaveBeenCalledTimes(1)
  expect(navigation.push).not.toHaveBeenCalled()
  // `isKnownWhole` is still false here: a camera that turns up is enough to end the wait and open
  // the page.
  await act(async () => runInAction(() => isThere.set(true)))
  expect(navigation.push).toHaveBeenCalledWith('ChooseBindCameraScreen', { thing })
})
