/*
 * Renders the camera settings screens against a native module whose answers are fixed, and checks
 * what the user can still operate. The first test draws each screen twice, for a guest and then
 * for an owner, and compares the usable rows. The second follows an unsaved choice through a
 * failed question and a retry.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import type { ComponentType } from 'react'
import { NativeModules } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { aHome } from '../../../things/kits/aHome'
import { ThingsStore } from '../../../things/model/ThingsStore'
import CameraEventDetectionScreen from '../events/CameraEventDetectionScreen'
import templates from '../templates'
import IOTCameraLocalRecordSettingScreen from './IOTCameraLocalRecordSettingScreen'
import IOTCameraMoreSettingScreen from './IOTCameraMoreSettingScreen'
import IOTCameraMotionSettingScreen from './IOTCameraMotionSettingScreen'
import PhoneCameraMotionSettingScreen from './PhoneCameraMotionSettingScreen'

const did = 'CAM'
const answers: Record<string, unknown> = {
  checkIsP2PConnect: '2',
  getDeviceInfo: { state: 0, total: 30_000, free: 20_000 },
  getLocalRecordStatus: '1',
  getMotionStatus: { motionStatus: 50, warningStatus: 1 },
  getCameraVolume: { speakerVolume: 75, micVolume: 75 },
  getEnvironmentalModel: 0,
  getTimeZone: { timeZoneHour: 1, timeZoneMinu: 0 },
}
const { CustomCameraModule } = NativeModules
beforeEach(() => {
  // The module is built anew for each test, so a method that one test replaces doesn't carry over
  // into the next.
  const entries = Object.entries(answers).map(([name, answer]) => [name, async () => answer])
  NativeModules['CustomCameraModule'] = Object.fromEntries(entries)
})
afterEach(() => void (NativeModules['CustomCameraModule'] = CustomCameraModule))

// Each case gives a label, the screen, the `uiid` of the thing to build, and the names of the rows
// that stay usable for a guest.
test.each<[string, ComponentType<any>, number, string[]]>([
  ['motion', IOTCameraMotionSettingScreen, 87, []],
  ['the card', IOTCameraLocalRecordSettingScreen, 87, ['Recordings on the card']],
  ['the camera itself', IOTCameraMoreSettingScreen, 87, []],
  ['events', CameraEventDetectionScreen, 87, []],
  ['motion of an old phone', PhoneCameraMotionSettingScreen, 65, []],
])('a guest can’t change what a camera detects and records: %s', async (_, Screen, uiid, free) => {
  // `motion_detect` above 0 makes the old phone's screen draw its sensitivity and notice rows too,
  // so that these are checked as well.
  const params = { partnerDevice: { ezVedioSerial: did, p2pPasswd: 'secret' }, motion_detect: 2 }
  const { things } = aHome(templates, { uiid, params })
  const thing = things[0]!
  ThingsStore.thingsList = things
  const isOwner = vi.spyOn(thing, 'belongToCurrentUser').mockReturnValue(false)
  const navigation = { push: vi.fn(), setOptions: vi.fn(), addListener: () => () => {}, isFocused: () => true }
  const route = { params: { did, thing } }
  // Collects the controls that aren't disabled, by the part of their label before the first comma.
  const findUsable = () =>
    ['switch', 'radio', 'button']
      .flatMap((role) => screen.queryAllByRole(role))
      .filter((row) => row.getAttribute('aria-disabled') !== 'true')
      .map((row) => row.getAttribute('aria-label')!.split(',')[0])
  const renderScreen = () =>
    render(
      <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
        <Screen {...{ navigation, route }} />
      </SafeAreaInsetsContext>,
    )
  const { unmount } = renderScreen()
  await vi.waitFor(() => expect(findUsable()).toEqual(free))
  // The guest's screen has to go first, or its rows would be counted together with the owner's.
  unmount()
  isOwner.mockReturnValue(true)
  renderScreen()
  // The owner must have at least two usable rows more than the guest, so three for the card. Rows
  // that are disabled for everybody would fail here.
  await vi.waitFor(() => expect(findUsable().length).toBeGreaterThan(free.length + 1))
})

test('a change that isn’t saved yet outlasts a moment in which the camera doesn’t answer', async () => {
  const params = { partnerDevice: { ezVedioSerial: did, p2pPasswd: 'secret' } }
  const { things } = aHome(templates, { uiid: 87, params })
  ThingsStore.thingsList = things
  const listeners: Record<string, () => void> = {}
  // Keeps the latest listener for each event, so that the test can fire `blur` and `focus` itself.
  const addListener = (event: string, listener: () => void) => {
    listeners[event] = listener
    return () => {}
  }
  const navigation = { setOptions: vi.fn(), addListener, isFocused: () => true }
  const route = { params: { did, thing: things[0] } }
  render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <IOTCameraMotionSettingScreen {...({ navigation, route } as any)} />
    </SafeAreaInsetsContext>,
  )
  fireEvent.click(await screen.findByRole('radio', { name: 'High' }))
  const { getMotionStatus } = NativeModules['CustomCameraModule']
  // From here on the question about motion fails, while the other answers stay as they were.
  NativeModules['CustomCameraModule'].getMotionStatus = () => Promise.reject(new Error('timeout'))
  // Leaving comes before returning, as it would when the user visits another page.
  act(() => listeners['blur']!())
  act(() => listeners['focus']!()) // asks the camera again
  const retry = await screen.findByRole('button', { name: 'Try again' })
  // The camera must answer again before the retry is pressed, or the rows wouldn't come back.
  NativeModules['CustomCameraModule'].getMotionStatus = getMotionStatus
  fireEvent.click(retry)
  // Nothing has been saved, so the choice exists only on the page and must survive both the
  // failure and the new answer.
  await screen.findByRole('radio', { name: 'High', checked: true })
})
