/*
 * Checks the panel families through their public functions and screens. Things come from aHome
 * with given params, and the commands they cause are collected in its sent list, which the tests
 * compare as a whole. Requests for scenes, cities and the phone's position are mocked.
 */
import { act, cleanup, fireEvent, screen } from '@testing-library/react'
import { runInAction } from 'mobx'
import { beforeEach, expect, it, test, vi } from 'vitest'
import * as location from '../../connectivity/region/location'
import * as regionHttp from '../../connectivity/region/regionHttp'
import type { City } from '../../connectivity/http/requests/region'
import { currentUserStore } from '../../core/session/CurrentUserStore'
import { Draft } from '../../things/changes/Draft'
import { openPage } from '../../things/detail/openPage'
import { aHome } from '../../things/kits/aHome'
import { sceneHttp } from '../../things/scenes/sceneHttp'
import type { Params } from '../../things/templates/template'
import { SceneChoiceScreen } from './miravoPro/pages/screens'
import NewScreenSetting from './miravoPro/screen/NewScreenSetting'
import { arrangePages, getPages, shownPagesOf, splitPages } from './miravoPro/screen/shownPages'
import { buttonOf, getButtons } from './scenePanel/buttons'
import AddDisplayComponentScreen from './switchPanel/AddDisplayComponentScreen'
import { miravoIndexSetGeo } from './switchPanel/miravoIndexSetGeo'
import templates from './templates'

test('pages that this app doesn’t know keep their places in the order', () => {
  const params = { screenList2: ['a'], screenList4: ['b'], websites: [{ id: 'w' }], energyDevices: [] }
  const [panel] = aHome(templates, { uiid: 195, params }).things
  const pages = getPages(panel!)
  // Of these five, only 'thingList1' and 'sceneList' match a page of this panel. The other three
  // stand for entries that must survive a change of order.
  const record = ['thingList', 'thingList1', 'clock', 'energy', 'sceneList'].map((id) => ({ id }))
  const { shown, hidden } = splitPages(record, pages)
  expect([shown, hidden].map((part) => part.map(({ id }) => id))).toEqual([['thingList1', 'sceneList'], ['web']])
  const idsOf = (next: typeof shown) => arrangePages(record, pages, next).map(({ id }) => id)
  // The two known pages swap places with each other, while 'thingList', 'clock' and 'energy' stay
  // at positions 0, 2 and 3.
  expect(idsOf([...shown].reverse())).toEqual(['thingList', 'sceneList', 'clock', 'energy', 'thingList1'])
  // With one page left, 'sceneList' takes the first known place, at position 1, and the second
  // known place disappears.
  expect(idsOf([shown[1]!])).toEqual(['thingList', 'sceneList', 'clock', 'energy'])
  // A page that had no place in the record goes to the end.
  expect(idsOf([...shown, ...hidden])).toEqual([...record.map(({ id }) => id), 'web'])
})

it('pages that other clients have stored twice are listed once, and those without a name are numbered', async () => {
  const showablePannels = ['thingList', 'web', 'web', null, 'thingList1']
  const params = { screenList2: ['a'], screenList5: ['b'], websites: [{ id: 'w' }], showablePannels }
  const { things, sent } = aHome(templates, { uiid: 195, params })
  const pages = getPages(things[0]!)
  // These names come from the position of a list: 'thingList1' is the second list of devices, and
  // screenList5 gives the second list of scenes.
  expect(pages.map(({ name }) => name)).toEqual(['Devices 2', 'Scenes 2', 'Web pages'])
  const draft = new Draft(shownPagesOf(things[0]!))
  // Keeping the first two pages leaves out 'web', which is stored twice.
  draft.edit(arrangePages(draft.value, pages, pages.slice(0, 2)))
  await draft.save()
  // One command is sent. Both 'web' entries and the null are gone, and 'thingList', which is no
  // page of this panel, keeps its place at the front.
  expect(sent).toEqual([{ showablePannels: ['thingList', 'thingList1', 'sceneList1'] }])
})

// The position decides the index, so the stored 5 becomes 1. The number 7 turns into text and '3'
// into a number, while a null title and a missing icon or sceneNum fall back to the defaults of
// that position. A stored sceneNum, here 9, is kept.
it('reads the buttons of a scene panel even from malformed entries', () => {
  const HMI_resources = [
    { index: 5, title: 7, icon: '3' },
    { title: null, sceneNum: 9 },
  ]
  const { things } = aHome(templates, { uiid: 172, params: { HMI_resources } })
  expect(getButtons(things[0]!).slice(0, 2)).toEqual([
    { index: 1, title: '7', icon: 3, sceneNum: 1 },
    { index: 2, title: 'Good night', icon: 2, sceneNum: 9 },
  ])
})
it('a scene panel that has stored fewer than six buttons still shows six', async () => {
  // The icon 99 has no picture and the field more is unknown here. Both must still go back to the
  // panel as they were.
  const odd = { index: 1, title: 'Mine', icon: 99, sceneNum: 4, more: true }
  const { things, sent } = aHome(templates, { uiid: 172, params: { HMI_resources: [odd, null] } })
  expect(getButtons(things[0]!).map(({ index }) => index)).toEqual([1, 2, 3, 4, 5, 6])
  // Index 3 lies beyond the two stored entries, so this edits a default button.
  await buttonOf(things[0]!, 3).change((button) => ({ ...button, title: 'Film night' }))
  const all = sent[0]!['HMI_resources'] as Params[]
  // The two stored entries are filled up with defaults 3 to 6, and the third is then replaced. The
  // first is sent exactly as stored.
  expect([all.length, all[0], all[2]]).toEqual([6, odd, { index: 3, title: 'Film night', icon: 3, sceneNum: 3 }])
})

it('a page that was hidden and is shown again keeps its place among the panel’s pages', async () => {
  const params = { showablePannels: ['thingList1', 'sceneList', 'thingList'], screenList2: ['a'], screenList4: ['b'] }
  const { navigation } = openPage(NewScreenSetting, aHome(templates, { uiid: 195, params }).things[0]!)
  // The screen sets its options again as it changes, so only the last call tells whether the back
  // gesture is allowed.
  const mayLeave = () => navigation.setOptions.mock.lastCall![0].gestureEnabled
  // The checkboxes are looked up for each press, as the list may have been drawn anew since the
  // last one.
  const press = () => act(async () => void fireEvent.click(screen.getAllByRole('checkbox')[1]!))
  await press()
  expect(mayLeave()).toBe(false)
  await press()
  // The second press restores the stored order, so nothing is left to save and the gesture works
  // again. Had the page gone to the end, the order would differ from the stored one.
  expect(mayLeave()).toBe(true)
})

it.each([
  ['a switch panel', 133, AddDisplayComponentScreen],
  ['a large panel', 195, SceneChoiceScreen],
])('if the scenes for %s can’t be loaded, the user can try again', async (_, uiid, Screen) => {
  // The store is shared by the whole test file, so the signed-in user set here is taken out again
  // at the end.
  runInAction(() => Object.assign(currentUserStore, { at: 'token', apikey: 'alex' }))
  vi.spyOn(sceneHttp, 'readAllSceneList').mockRejectedValue({ error: 4000 })
  openPage(Screen as never, aHome(templates, { uiid, params: {} }).things[0]!)
  expect(await screen.findAllByRole('button', { name: 'Try again' })).toHaveLength(1)
  // Unmounting comes first, so that the screen doesn't react to the user being signed out.
  cleanup()
  runInAction(() => Object.assign(currentUserStore, { at: '', apikey: '' }))
})

const refused = new Error('no access to the location')
// This stands at the top level, so it runs before every test in the file, including those above
// it.
beforeEach(() => {
  vi.spyOn(regionHttp, 'getCityListByKeyWord').mockResolvedValue({ adm2: 'Bonn' } as City as never)
})
// The phone's position wins over the reported one, and the reported one is used if the phone
// refuses. Latitude 0 with longitude 0 counts as no position, and 'x,7' can't be read, so neither
// leads to a command. A known city ends the matter whatever the phone says.
it.each([
  ['its owner’s phone', { geo: '1,2' }, { latitude: 50.7, longitude: 7.1 }, [{ geo: '50.7,7.1', cityStr: 'Bonn' }]],
  ['what it had reported', { geo: '50.73,7.1' }, refused, [{ geo: '50.73,7.1', cityStr: 'Bonn' }]],
  ['nothing: the phone has no position', { geo: 'x,7' }, { latitude: 0, longitude: 0 }, []],
  ['nothing: it never had a position', {}, refused, []],
  ['nothing: it has a city', { cityStr: 'Rome' }, { latitude: 50.7, longitude: 7.1 }, []],
])('a switch panel gets its place from %s', async (_, params, position, commands) => {
  const ask = vi.spyOn(location, 'getCurrentLocationWithSelfDialog')
  // An Error in the table stands for a refusal and makes the mock reject. Other values are
  // positions to resolve with.
  if (position instanceof Error) ask.mockRejectedValue(position)
  else ask.mockResolvedValue(position)
  const { things, sent } = aHome(templates, { uiid: 133, params })
  await miravoIndexSetGeo(things[0]!)
  expect(sent).toEqual(commands)
})
