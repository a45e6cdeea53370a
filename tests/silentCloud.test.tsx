/*
 * Renders the listed screens while `send`, `sendWhole` and `fetch` all reject, and expects a
 * button named "Try again" on each. The modules are registered once, before the lookup of screens
 * is used. The hook then sets up the failing requests, a signed-in user and two homes, and each
 * case loads its screen by route name and renders it inside the safe area provider.
 */
import { act, render, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import type { ComponentType } from 'react'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { beforeEach, expect, it, vi } from 'vitest'
import * as http from '../src/connectivity/http/request'
import type { Load, Routes } from '../src/core/module'
import { registerModules } from '../src/core/registry'
import { currentUserStore } from '../src/core/session/CurrentUserStore'
import { TIMER_TYPE } from '../src/features/timers/shift/ShiftItem'
import { modules } from '../src/start/modules'
import { homeStore } from '../src/things/model/HomeStore'

// A page whose content comes from the cloud must not look empty while the cloud doesn't answer: it offers to try again.

registerModules(modules)
/**
 * Screens are looked up by route name. If two modules used the same name, the later module in the
 * list would win.
 */
const pages = Object.assign({}, ...modules.map(({ screens }) => screens)) as Record<string, Load<ComponentType<any>>>
/**
 * One object serves as both the frame and the insets: a screen of 390 by 844 with no inset on any
 * side.
 */
const frame = { x: 0, y: 0, width: 390, height: 844, top: 0, bottom: 0, left: 0, right: 0 }
const navigation = {
  ...Object.fromEntries(['pop', 'push', 'goBack', 'navigate', 'setOptions'].map((name) => [name, () => undefined])),
  // Gives back a function, because callers of `addListener` use its result to unsubscribe.
  addListener: () => () => undefined,
  isFocused: () => true,
  getState: () => ({ index: 1, routes: [{ name: 'Home' }, { name: 'Page' }] }),
}

beforeEach(() => {
  const fail = () => Promise.reject({ error: undefined })
  vi.spyOn(http, 'send').mockImplementation(fail)
  vi.spyOn(http, 'sendWhole').mockImplementation(fail)
  vi.spyOn(globalThis, 'fetch').mockImplementation(fail)
  // The current home is "here", while the case of RoomEditScreen names "there", so that screen
  // gets the id of a home that isn't the current one.
  const homes = ['here', 'there'].map((id) => ({ id, familyType: 1, roomList: [{ id: 'attic', name: 'Attic' }] }))
  runInAction(() => {
    Object.assign(currentUserStore, { apikey: 'me', at: 'token' })
    Object.assign(homeStore, { currentHome: homes[0], homeList: homes })
  })
})

const loading: [name: keyof Routes, params?: object][] = [
  ['AddThirdPartyDeviceScreen'],
  ['DeviceConsumptionScreen'],
  ['DevicesShareScreen'],
  ['FeedbackHistoryScreen'],
  ['GroupListSettingScreen'],
  ['RoomEditScreen', { homeId: 'there', roomId: 'attic' }],
  ['SceneLogHistoryList'],
  ['ShareDevicesScreen'],
  ['SimulatedPresenceAtHomeScreen'],
  ['SystemNotifyScreen'],
  ['TimerShiftSelectScreen', { timerType: TIMER_TYPE.SCENE }],
]
it.each(loading)('%s offers to try again', async (name, params = {}) => {
  const Screen = (await pages[name]!()).default
  // The async form of `act` also lets promises that are already settling, such as the rejected
  // requests, update the screen before the search below.
  await act(
    async () =>
      void render(
        <SafeAreaProvider initialMetrics={{ insets: frame, frame }}>
          <Screen navigation={navigation} route={{ key: 'k', name, params }} />
        </SafeAreaProvider>,
      ),
  )
  // `findByRole` keeps looking for a while, so the button may also appear after a later render.
  expect(await screen.findByRole('button', { name: 'Try again' })).toBeTruthy()
})
