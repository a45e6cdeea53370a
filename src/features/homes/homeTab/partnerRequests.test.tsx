import { DeviceEventEmitter, NativeModules } from 'react-native'
import { afterEach, expect, test, vi } from 'vitest'
import * as navigation from '../../../core/navigation/navigation'
import { registerModules } from '../../../core/registry'
import { AppStateStore } from '../../../core/session/AppStateStore'
import { followPartnerRequests } from './partnerRequests'

afterEach(() => vi.restoreAllMocks())

test('a partner app’s request for the account opens its page once, also if it came while the app was in the background', async () => {
  registerModules([{ name: 'test', screens: { GoogleAppFlipAuthScreen: async () => ({ default: () => null }) } }])
  const open = vi.spyOn(navigation, 'globalPush').mockReturnValue(undefined)
  // Reading leaves the slot filled; only clearing empties it.
  let waiting: object | undefined = { state: 1 }
  const clearGoogleAppFlipData = () => void (waiting = undefined)
  NativeModules['GoogleAppFlip'] = { getGoogleAppFlipJson: async () => waiting, clearGoogleAppFlipData }
  const stop = followPartnerRequests({ navigate: vi.fn() } as never)
  const opened = () => open.mock.calls.map(([, params]) => (params as any).googleAppFlipData.state)
  await vi.waitFor(() => expect(opened()).toEqual([1]))

  AppStateStore._appStateChange('background')
  waiting = { state: 2 }
  AppStateStore._appStateChange('active')
  // The read has begun with state 2 but not yet resolved, so it must recognise its result as the
  // one the event brought.
  DeviceEventEmitter.emit('onGoogleAppFlip', waiting)
  await vi.waitFor(() => expect(opened()).toEqual([1, 2]))

  // Coming to the front again forgets what the last event brought, so an equal request opens a
  // third page.
  AppStateStore._appStateChange('background')
  waiting = { state: 2 } // the same once more: the user has refused, and tries again
  AppStateStore._appStateChange('active')
  await vi.waitFor(() => expect(opened()).toEqual([1, 2, 2]))
  stop()
})
