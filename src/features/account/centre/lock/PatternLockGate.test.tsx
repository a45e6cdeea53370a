/*
 * Runs the gate against the real pattern lock and layer stack, with a signed-in user whose pattern
 * is 1235. The tests start the gate, move the app between background and active, and read from the
 * layers whether something covers it. An absence is made long by moving a clock, not by waiting.
 * Because the gate keeps its state in its module, the clean-up after each test has to stop it and
 * close its layers before the next one starts.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { AppStateStore } from '../../../../core/session/AppStateStore'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { DataStore } from '../../../../core/session/DataStore'
import { I18n } from '../../../../core/texts/I18n'
import { DynamicNavigateManager } from '../../../../things/plugins/pluginBridge'
import { DialogUtil } from '../../../../ui/dialogs/DialogUtil'
import { layers, stackLayers } from '../../../../ui/overlays/layers'
import { OverlayHost } from '../../../../ui/overlays/OverlayHost'
import { signOut } from '../leave/leave'
import { patternLock } from './patternLock'
import { PatternLockGate } from './PatternLockGate'

/**
 * Serves as both insets and frame: the insets use its zeros, the frame its 390 by 844.
 */
const wholeWindow = { top: 0, left: 0, right: 0, bottom: 0, x: 0, y: 0, width: 390, height: 844 }
const initialMetrics = { insets: wholeWindow, frame: wholeWindow }
/**
 * Tests put the function that stops their gate here, so that the clean-up can call it even if a
 * test fails halfway.
 */
let stop = () => {}
const seePatternQuestion = () => screen.findByText(I18n.t('GESTURE_DRAW'))
/**
 * The cover goes only after the lock has been read, so this has to wait rather than look once.
 */
const waitUntilOpen = () => vi.waitFor(() => expect(layers.length).toBe(0))
const sendAppTo = (state: 'background' | 'active') => act(async () => AppStateStore._appStateChange(state))

// loaded when it is first needed; the tests don't wait for the compiler
beforeAll(async () => void (await import('./ForceGroundCheckGestureScreen')))
beforeEach(async () => {
  Object.assign(currentUserStore, { at: 'at', email: 'me@a.b' })
  await patternLock.set('1235')
  render(
    <SafeAreaProvider initialMetrics={initialMetrics}>
      <OverlayHost />
    </SafeAreaProvider>,
  )
})
// The gate is stopped first, so that it doesn't react when the app state and the user are cleared.
// Mocks go before the stores are cleared, so that this runs on the real functions.
afterEach(async () => {
  stop()
  vi.restoreAllMocks()
  act(() => [...layers].forEach((layer) => layer.close({ atOnce: true })))
  await AppStateStore.clear()
  await currentUserStore.clear()
})

// first, as the phone must not remember an earlier absence
test('a user who signs in while the app is in the background isn’t asked for a pattern', async () => {
  runInAction(() => (currentUserStore.at = ''))
  act(() => void (stop = PatternLockGate.start()))
  await sendAppTo('background')
  runInAction(() => (currentUserStore.at = 'at'))
  // The gate now finds a user and an absence. It stays open only because the time of leaving was
  // noted although nobody was signed in then.
  await sendAppTo('active')
  expect(PatternLockGate.isClosed).toBe(false)
})

test('asks for the pattern at a start, and still does after the user has briefly left the app', async () => {
  act(() => void (stop = PatternLockGate.start()))
  await seePatternQuestion()
  await sendAppTo('background')
  // The short absence doesn't help here: isLocked is still set from the start, and only the right
  // pattern or the loss of the sign-in clears it.
  await sendAppTo('active')
  await seePatternQuestion()
  act(() => runInAction(() => (currentUserStore.at = '')))
  await waitUntilOpen()
})

test('asks after a long absence only, and never without a lock', async () => {
  // Turned off before the start, so that the gate begins open and only the absences below can lock
  // it.
  await patternLock.turnOff()
  act(() => void (stop = PatternLockGate.start()))
  await waitUntilOpen()
  await sendAppTo('background')
  await sendAppTo('active')
  await waitUntilOpen()

  await patternLock.set('1235')
  const sendAway = vi.spyOn(DynamicNavigateManager.getInstance(), 'sendAway')
  await sendAppTo('background')
  // The question is already there while the app is away, but isLocked isn't set yet, so a quick
  // return removes it without a pattern.
  await seePatternQuestion()
  await sendAppTo('active')
  await waitUntilOpen()
  await sendAppTo('background')
  await seePatternQuestion()
  expect(sendAway).not.toHaveBeenCalled() // after a look at a message the plug-in is as it was
  // The clock stands a minute ahead from here on, which makes the absence a long one.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000)
  await sendAppTo('active')
  // The pattern cover was put up on leaving, so askForPattern returns early; onReturn itself has
  // to send the plug-in's screens away.
  expect(sendAway).toHaveBeenCalled()
  await seePatternQuestion()
})

test('without a lock, nothing covers the app at a start, except while the phone can’t tell whether there is one', async () => {
  await patternLock.turnOff()
  for (const [wasLocked, covers] of [
    [false, 0],
    [undefined, 1],
  ] as const) {
    Object.assign(currentUserStore, { wasLocked, apikey: `user ${covers}` })
    act(() => void (stop = PatternLockGate.start()))
    // Counted before the stored lock can be read, so it shows what start decided from wasLocked
    // alone: false gives no cover, undefined gives one.
    expect(layers.length).toBe(covers)
    await waitUntilOpen()
    stop()
  }
})

test('asks for a pattern that was set while the app started', async () => {
  Object.assign(currentUserStore, { wasLocked: false, apikey: 'two tabs' })
  await currentUserStore.changeGesture({ passwordSwitch: true, password: '1235' })
  act(() => void (stop = PatternLockGate.start()))
  // The user was loaded with wasLocked false, so start covers nothing. The read that follows finds
  // the lock on, and only then does askForPattern set isLocked and cover the app.
  expect(layers.length).toBe(0)
  await seePatternQuestion()
})

test('while the stored pattern can’t be read, the app stays locked, but “Forgot pattern” is offered', async () => {
  const read = vi.spyOn(patternLock, 'isOn').mockRejectedValue(new Error('locked'))
  act(() => void (stop = PatternLockGate.start()))
  await screen.findByText(I18n.t('GESTURE_UNREADABLE'), undefined, { timeout: 5000 })
  screen.getByRole('button', { name: I18n.t('GESTURE_LOCK_SCREEN_FORGET_BUTTON') })
  // Reading goes on in the meantime: once it works again, the question replaces the message
  // without the user doing anything.
  read.mockRestore()
  await screen.findByText(I18n.t('GESTURE_DRAW'), undefined, { timeout: 3000 })
})

test('turning the phone’s clock back doesn’t make an absence count as shorter', async () => {
  await patternLock.turnOff()
  act(() => void (stop = PatternLockGate.start()))
  await waitUntilOpen()
  await patternLock.set('1235')
  await sendAppTo('background')
  await seePatternQuestion()
  // Only performance.now jumps a minute ahead while Date runs on as usual. The absence must count
  // as long even if just one of the two clocks says so.
  vi.spyOn(performance, 'now').mockReturnValue(performance.now() + 60_000)
  await sendAppTo('active')
  await seePatternQuestion()
})

test('dialogs that open while the app is locked stay behind the lock, and the back key doesn’t close them', async () => {
  act(() => void (stop = PatternLockGate.start()))
  await seePatternQuestion()
  const [lock] = layers
  act(() => void DialogUtil.createNormalDialog({ title: 'Accept shared devices?', cancelable: true }))
  // The dialog was opened later, yet the lock stays last in the stack, which is the top, because
  // its layer is foremost.
  expect(stackLayers().at(-1)).toBe(lock)
  fireEvent.keyDown(document, { key: 'Escape' })
  expect(layers).toHaveLength(2)
  act(() => runInAction(() => (currentUserStore.at = '')))
  await vi.waitFor(() => expect(stackLayers()).not.toContain(lock))
  // With the lock gone the same key reaches the dialog, which is cancelable and closes.
  fireEvent.keyDown(document, { key: 'Escape' })
  await waitUntilOpen()
})

test('while a user who has forgotten the pattern is signed out, the lock still covers the home', async () => {
  const { logoutClear } = DataStore
  const wait = (time: number) => new Promise((done) => setTimeout(done, time))
  // Stands in for a slow sign-out: the sign-in is lost at once, but the rest takes 900 ms more.
  DataStore.logoutClear = async () => {
    runInAction(() => (currentUserStore.at = ''))
    await wait(900)
  }
  act(() => void (stop = PatternLockGate.start()))
  await seePatternQuestion()
  const [lock] = layers
  void signOut()
  // After 800 ms the 500 ms for rendering the sign-in page would be over if they were counted from
  // the loss of the sign-in. They begin only when the sign-out has ended, so the cover goes after
  // about 1400 ms.
  await act(() => wait(800))
  expect(stackLayers().at(-1)).toBe(lock)
  await vi.waitFor(() => expect(layers.length).toBe(0), 2000)
  // Put back by hand, as it was replaced by assignment and restoreAllMocks knows nothing of it.
  Object.assign(DataStore, { logoutClear })
})

test('the lock covers the app as soon as the user leaves it, even if the keychain is slow', async () => {
  await patternLock.turnOff()
  act(() => void (stop = PatternLockGate.start()))
  await waitUntilOpen()
  // Counts the layers in the same step as the leaving, before any promise can settle.
  const leave = () => {
    act(() => AppStateStore._appStateChange('background'))
    return layers.length
  }
  // This read never ends, so a cover can come only from what mayBeOn knows without waiting.
  vi.spyOn(patternLock, 'isOn').mockReturnValue(new Promise(() => {}))
  expect(leave()).toBe(0) // there is no lock
  await sendAppTo('active')
  vi.mocked(patternLock.isOn).mockRestore()
  await patternLock.set('1235')
  vi.spyOn(patternLock, 'isOn').mockReturnValue(new Promise(() => {}))
  expect(leave()).toBe(1)
})

test('briefly opening the app doesn’t shorten an absence: the pattern is still asked for', async () => {
  await patternLock.turnOff()
  act(() => void (stop = PatternLockGate.start()))
  await waitUntilOpen()
  await patternLock.set('1235')
  const { isOn } = patternLock
  // Each read takes 60 ms, so one that began on leaving can end after the app has changed its
  // state again.
  vi.spyOn(patternLock, 'isOn').mockImplementation(async () => {
    await new Promise((done) => setTimeout(done, 60))
    return isOn()
  })
  await sendAppTo('background')
  await sendAppTo('active')
  await sendAppTo('background')
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000)
  await sendAppTo('active')
  await seePatternQuestion()
  // The app is active again, so isClosed can be true only because isLocked is set.
  expect(PatternLockGate.isClosed).toBe(true)
})
