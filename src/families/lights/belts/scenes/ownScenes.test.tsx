import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { ThingHttp } from '../../../../connectivity/devices/ThingHttp'
import { I18n } from '../../../../core/texts/I18n'
import { aHome } from '../../../../things/kits/aHome'
import type { Params } from '../../../../things/templates/template'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import types from '../types'
import { deleteOwnScene, saveOwnScene } from './ownScenes'

const draft = { name: 'New', diySpeed: 1, diyBright: 2, diyMode: 3, diyRGB: [[1, 2, 3] as const] }
const scene = (name: string, more: object = {}) => ({ ...draft, name, ...more })

let cloud: Params
const toasts: string[] = []
beforeEach(() => {
  vi.spyOn(LoadingUtil, 'loading').mockResolvedValue()
  vi.spyOn(ToastUtil, 'showToast').mockImplementation((text) => void toasts.push(String(text)))
  vi.spyOn(ThingHttp, 'getSingleThing').mockImplementation(
    async () => ({ error: 0, thingList: [{ itemType: 1, itemData: { tags: cloud } }] }) as never,
  )
  vi.spyOn(ThingHttp, 'saveBatchTags').mockImplementation(async ({ devices }) => {
    cloud = { ...cloud, ...devices[0].tags }
    return { error: 0 }
  })
})
afterEach(() => {
  toasts.length = 0
  vi.restoreAllMocks()
})

function aBelt(diySceneArr: object[]) {
  cloud = { diySceneArr }
  const { things } = aHome(types, { uiid: 137, tags: cloud })
  return things[0]!.protocol as unknown as RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
}
const names = (belt: RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL) => belt.getCustomizeAllScene().data.map(({ name }) => name)

test('an edited scene keeps its id and what other apps know of it, also behind one that goes', async () => {
  const { diyMode: _, ...broken } = scene('Broken', { id: 1 })
  const belt = aBelt([broken, scene('First', { id: 2 }), scene('Second', { id: 3, mark: 'kept' })])
  expect(await saveOwnScene(belt, 3, scene('Changed'))).toBe(3)
  expect(names(belt)).toEqual(['First', 'Changed'])
  expect(cloud[belt.getSceneTagUserKey()][1]).toMatchObject({ id: 3, mark: 'kept', name: 'Changed' })
})

test('a scene without an id is known by its place until it is saved', async () => {
  const belt = aBelt([scene('First', { id: 2 }), scene('Old')])
  const { id } = belt.getDIYSceneMode(1)
  expect(await saveOwnScene(belt, id, scene('Renamed'))).toBe(id)
  expect(await deleteOwnScene(belt, 2)).toBe(true)
  expect(belt.getDIYSceneMode(0)).toMatchObject({ id, name: 'Renamed' })
})

test('what can’t be stored is told, and changes nothing', async () => {
  const eight = Array.from({ length: 8 }, (_, id) => scene(`Scene ${id}`, { id }))
  const belt = aBelt(eight)
  expect(await saveOwnScene(belt, undefined, scene(' '))).toBeUndefined()
  expect(await saveOwnScene(belt, undefined, draft)).toBeUndefined()
  vi.mocked(ThingHttp.saveBatchTags).mockResolvedValueOnce({ error: 500 })
  expect(await saveOwnScene(belt, 0, draft)).toBeUndefined()
  const fail = I18n.t('OPERATE_FAIL')
  expect(toasts).toEqual([I18n.t('please_enter_scene_name'), fail, fail])
  expect(names(belt)).toEqual(eight.map(({ name }) => name))
  expect(await saveOwnScene(belt, 0, draft)).toBe(0)
})
