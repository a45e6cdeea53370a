/*
 * Checks what usage events look like at the point where they leave the app. The native modules and
 * `UserHttp` are replaced by mocks, so the tests call the reporting functions and then read the
 * recorded arguments. The region in `currentUserStore` and the recorded calls are shared by the
 * tests, so both are reset around each one.
 */
import { NativeModules } from 'react-native'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { UserHttp } from '../user/UserHttp'
import { CUSTOM_GA_PARAMS, EVENT_ID, EVENT_KEY, EVENT_VALUE } from './events'
import { EventTrackUtil } from './EventTrackUtil'
import { eventTrackingTab, trackShortCutControl } from './GAEventUtil'
import { StatisticsUtil } from './StatisticsUtil'

const sendToAnalytics = vi.fn()
beforeEach(() => {
  currentUserStore.userRegion = ''
  // Without this, the row for page 3 of `MessageScreen`, which expects no name, could still see
  // `MessageNoticeScreen` from the row before.
  sendToAnalytics.mockReset()
  // The module takes the parameters as JSON text; parsing them here lets the tests compare
  // objects.
  vi.spyOn(NativeModules['GAManagerModule'], 'sendInfoToGoogleAnalytics').mockImplementation((event, params) =>
    sendToAnalytics(event, JSON.parse(params as string)),
  )
})
afterEach(() => {
  currentUserStore.userRegion = ''
  vi.restoreAllMocks()
})

test('a usage event carries the region once it is known', () => {
  const submit = vi.spyOn(NativeModules['AndroidReactModule'], 'onEventObjectStatistics')
  const reportPressedTab = () =>
    StatisticsUtil.onSubmitStatisticsEvent(
      EVENT_ID.BOTTOM_TAB,
      EVENT_KEY.BOTTOM_TAB_CLICK,
      EVENT_VALUE.BOTTOM_TAB_CLICK.HOME_PAGE_SCREEN,
    )
  reportPressedTab()
  currentUserStore.userRegion = 'eu'
  // The same call again: only the region has changed, so the suffix `_eu` can come from nothing
  // else.
  reportPressedTab()
  expect(submit.mock.calls).toEqual([
    ['BOTTOM_TAB', 'BOTTOM_TAB_CLICK', ['HOME_PAGE_SCREEN']],
    ['BOTTOM_TAB', 'BOTTOM_TAB_CLICK_eu', ['HOME_PAGE_SCREEN']],
  ])
})

test.each([
  ['SceneHomeScreen', 1, 'SceneHomeScreen_MyScene'],
  ['MessageScreen', 2, 'MessageNoticeScreen'],
  ['MessageScreen', 3, undefined],
  ['UserScreen', 0, ''],
])('page %2$i of the tab %1$s has a name of its own', (tabType, index, name) => {
  eventTrackingTab({ tabType, index })
  // Undefined also fits when no event was sent at all, whereas the empty name needs an event that
  // carries it.
  expect(sendToAnalytics.mock.lastCall?.[1]?.screen_name).toBe(name)
})

test('switching a device is reported with its result', () => {
  trackShortCutControl({}, { uiid: 1 })
  trackShortCutControl({ error: 4, msg: 'no' }, { uiid: 1 })
  const clicks = sendToAnalytics.mock.calls.map(([, params]) => params)
  expect(clicks).toEqual([
    { click_name: CUSTOM_GA_PARAMS.ShortCutControlClick, uiid: 1, ControlInfo: 'success' },
    { click_name: CUSTOM_GA_PARAMS.ShortCutControlClick, uiid: 1, error: 4, msg: 'no' },
  ])
})

test('an event for the cloud has data only if there are any, and never rejects', async () => {
  const submit = vi.spyOn(UserHttp, 'submitEventTrack').mockResolvedValue({ error: 0 })
  await EventTrackUtil.submitNormalEventTracking('a', {})
  await EventTrackUtil.submitEventTracking('b', { platform: 'Hue' })
  // Each request holds a list of events; they are joined so that their grouping doesn't matter.
  const events = submit.mock.calls.flatMap(([record]) => record.events)
  expect(events).toEqual([
    { event: 'a', eventTime: expect.any(Number) },
    { event: 'b', eventTime: expect.any(Number), eventData: { platform: 'Hue' } },
  ])
  submit.mockRejectedValue({ error: 4000 })
  expect(await EventTrackUtil.submitNormalEventTracking('c')).toBe(false)
})
