/*
 * Checks how composed scenes are read, changed and recognised when several apps write the same
 * list. The tests run the real belt protocol against a fake cloud: `cloud` holds the tags, and the
 * stubs for `ThingHttp` read and replace it. A test can therefore assign `cloud` to play another
 * phone, and the next change must work on that fresh list.
 */
import { cleanup, screen } from '@testing-library/react'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ThingHttp } from '../../../../connectivity/devices/ThingHttp'
import { HttpErrorCodes } from '../../../../core/errors/HttpErrorCodes'
import { I18n } from '../../../../core/texts/I18n'
import { entryOf } from '../../../../things/changes/stored'
import { openPage } from '../../../../things/detail/openPage'
import { aHome } from '../../../../things/kits/aHome'
import type { Params } from '../../../../things/templates/template'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import types from '../types'
import { ownScenesOf } from './ownScenes'
import { DIYSceneScreen } from './SceneEditor'

/**
 * Has no `id`, so that scenes made from it look like those of older apps unless a test adds one.
 */
const draft = { name: 'New', diySpeed: 1, diyBright: 2, diyMode: 3, diyRGB: [[1, 2, 3] as const] }
/** A scene that the user has composed. */
const scene = (name: string, more: object = {}) => ({ ...draft, name, ...more })

/** The LED strip's tags as the cloud has stored them. */
let cloud: Params
const toasts: string[] = []
beforeEach(() => {
  vi.spyOn(LoadingUtil, 'loading').mockResolvedValue()
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(String(text)))
  HttpErrorCodes.ports.showToast = (text) => ToastUtil.showToast(text)
  // Reads `cloud` at the time of the call, so it also returns what a test has put there meanwhile.
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(
    async () => ({ error: 0, thingList: [{ itemType: 1, itemData: { tags: cloud } }] }) as never,
  )
  vi.spyOn(ThingHttp, 'saveTags').mockImplementation(async (_, data) => {
    // Merges by tag: a saved list replaces the old list as a whole, while other tags stay.
    cloud = { ...cloud, ...data!.tags }
    return { error: 0 }
  })
})
afterEach(() => {
  cleanup()
  // Emptied in place, because the stub above keeps pushing to this same array.
  toasts.length = 0
  vi.restoreAllMocks()
})

/** The state of an LED strip for which the user has composed these scenes. */
function aBelt(diySceneArr: object[]) {
  cloud = { diySceneArr }
  const { things } = aHome(types, { uiid: 137, tags: cloud })
  return things[0]!.protocol as unknown as RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
}
const getSceneNames = (belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL) =>
  belt.getCustomizeAllScene().data.map(({ name }) => name)

/** Renames the scene with this id. */
const rename = (belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL, id: number, name: string) =>
  entryOf(ownScenesOf(belt), { ...draft, id }).change((fresh) => ({ ...fresh, name }))

// The null in the middle isn't listed among the names but must be written back in its place.
// Saving also fills in the missing `diyMode` of the first scene with 0.
test('a change of one scene keeps its id, the other scenes, and fields that only other apps know', async () => {
  const { diyMode: _, ...unfinished } = scene('From an old app')
  const belt = aBelt([unfinished, null as never, scene('Second', { id: 3, mark: 'kept' })])
  expect(getSceneNames(belt)).toEqual(['From an old app', 'Second'])
  expect(await rename(belt, 3, 'Changed')).toBe(true)
  expect(getSceneNames(belt)).toEqual(['From an old app', 'Changed'])
  const [old, broken, changed] = cloud[belt.getSceneTagUserKey()]
  expect([old.diyMode, broken, changed]).toMatchObject([0, null, { id: 3, mark: 'kept', name: 'Changed' }])
})

// The twins have equal content, so the second one's id is one lower than the first one's. After
// the list has lost its first scene, the ids come out the same: `ids[2]` still finds "Other", and
// `ids[3]` removes just one twin.
test('a scene without an id is found by its content, also after another phone has moved it', async () => {
  const twin = scene('Old')
  const belt = aBelt([scene('First', { id: 2 }), twin, scene('Other'), twin])
  const ids = [0, 1, 2, 3].map((place) => belt.getDIYSceneMode(place).id)
  expect(new Set(ids).size).toBe(4)
  cloud = { [belt.getSceneTagUserKey()]: [twin, scene('Other'), twin] } // by an older app
  await rename(belt, ids[2]!, 'Renamed')
  await ownScenesOf(belt).change((fresh) => fresh.filter((one) => one.id !== ids[3]))
  expect(getSceneNames(belt)).toEqual(['Old', 'Renamed'])
})

// With 8 stored scenes the limit is 8, so a ninth is refused; with 10 stored it is 10, so a rename
// that keeps the length passes. Both the refusal by the check and the error from the cloud give
// false and one toast, and the old name stays.
test('a ninth scene can’t be added; a list that is already too long can still be changed', async () => {
  const createScenes = (count: number) => Array.from({ length: count }, (_, id) => scene(`Scene ${id}`, { id }))
  const belt = aBelt(createScenes(8))
  expect(await rename(belt, 99, 'Ninth')).toBe(false)
  vi.mocked(ThingHttp.saveTags).mockResolvedValueOnce({ error: 999 })
  expect(await rename(belt, 0, 'Refused')).toBe(false)
  const fail = I18n.t('OPERATE_FAIL')
  expect([toasts, getSceneNames(belt)[0]]).toEqual([[fail, fail], 'Scene 0'])
  const long = aBelt(createScenes(10))
  expect([await rename(long, 0, 'New name'), getSceneNames(long)[0]]).toEqual([true, 'New name'])
})

// Sunset and Twin have the same colours and transition, so only the remembered id 2 tells them
// apart. Once the belt plays other colours, that id no longer counts: the content leads to Lagoon,
// or to no scene at all.
test('the scene that the LED strip plays is marked, also if another phone has started it', () => {
  const [sunset, twin] = [scene('Sunset', { id: 1 }), scene('Twin', { id: 2 })]
  const belt = aBelt([sunset, twin, scene('Lagoon', { id: 3, diyRGB: [[9, 9, 9]] })])
  const play = ({ diyRGB, diyMode }: Params) => belt.updateParams({ switch: 'on', mode: 5, diyRGB, diyMode })
  belt.setCurrentDiyModeId(2)
  play(sunset)
  expect(belt.runningScene?.name).toBe('Twin')
  play({ ...sunset, diyRGB: [[9, 9, 9]] })
  expect(belt.runningScene?.name).toBe('Lagoon')
  play({ ...sunset, diyRGB: [[7, 7, 7]] }) // a new scene is previewed
  expect(belt.runningScene).toBeUndefined()
})

// The null name must reach the text field as an empty text, and the null colours must not keep the
// page from opening.
test('a scene that another app has half written can be opened and named', async () => {
  const { thing } = aBelt([scene('', { id: 1, name: null, diyRGB: null })])
  openPage(DIYSceneScreen, thing, { sceneIndex: 0 } as object)
  expect((await screen.findByRole('textbox')).getAttribute('value')).toBe('')
})
