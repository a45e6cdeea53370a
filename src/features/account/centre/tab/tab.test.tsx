/*
 * Checks two things without drawing the tab: which entries userCenterFunction shows under given
 * conditions, and how readSignedValues decodes a URL. The conditions are set directly on the
 * shared phone and stores, so they are put back after each test.
 */
import { afterEach, expect, test } from 'vitest'
import { currentUserStore } from '../../../../core/session/CurrentUserStore'
import { phone } from '../../../../native/phone'
import { registerModules } from '../../../../core/registry'
import { homeStore } from '../../../../things/model/HomeStore'
import { readSignedValues } from './forum'
import { userCenterFunction } from './userCenterFunction'

/**
 * Taken when the file loads, before a test changes them, so that afterEach has the first values to
 * return to.
 */
const { os } = phone
const { currentHome } = homeStore
afterEach(() => {
  Object.assign(phone, { os })
  homeStore.currentHome = currentHome
  Object.assign(currentUserStore, { userRegion: '', appForumEnterHide: true })
})

/**
 * Gives one string for each card with the ids of its visible entries, such as “support lab”. A
 * hidden entry becomes an empty list, which flatMap drops.
 */
const listEntries = () =>
  userCenterFunction().map((card) => card.flatMap(({ id, isShown }) => (isShown ? id : [])).join(' '))

test('which entries the “Me” tab has depends on region, phone, home and forum', () => {
  const load = async () => ({ default: () => null })
  // Only the widget's route is registered. The entries “share” and “watch” need routes of their
  // own, so they are missing from the lists below.
  registerModules([{ name: 'others', screens: { UserCenterWidgetScreen: load } as object }])
  Object.assign(phone, { os: 'android' })
  // The widget is missing although its route exists, as Android rules it out.
  expect(listEntries()).toEqual(['support lab', 'feedback thanks about'])
  Object.assign(phone, { os: 'ios' })
  Object.assign(currentUserStore, { userRegion: 'cn', appForumEnterHide: false })
  homeStore.currentHome = { ...currentHome, familyType: 1 }
  expect(listEntries()[0]).toBe('support applet widget community lab')
  // Only the type of the home changes here, so the widget's disappearance comes from
  // isCurrentHomeMember alone.
  homeStore.currentHome = { ...currentHome, familyType: 2 }
  expect(listEntries()[0]).toBe('support applet community lab')
})

// In the first case, %2B, %26 and %3D become +, & and =. In the second, a bare plus stays a plus,
// and %2541 is decoded just once, to %41 and not on to “A”. The third has no sig, so there is no
// result.
test.each([
  ['https://f.test/?sso=a%2Bb%261%3D&sig=s', { sso: 'a+b&1=', sig: 's' }],
  ['https://f.test/?sso=a+b%2541&sig=s%3D', { sso: 'a+b%41', sig: 's=' }],
  ['https://f.test/?sso=a', undefined],
])('the forum’s sign-in values are read from %s without changing them', (url, values) => {
  expect(readSignedValues(url)).toEqual(values)
})
