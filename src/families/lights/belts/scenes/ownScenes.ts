import { I18n } from '../../../../core/texts/I18n'
import { changeTag } from '../../../../things/changes/changeTag'
import { LoadingUtil } from '../../../../ui/toasts/LoadingUtil'
import { ToastUtil } from '../../../../ui/toasts/ToastUtil'
import type { RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL } from '../protocol/BELT_PROTOCOL'
import { getSceneId, mostOwnScenes, type OwnScene, readOwnScenes } from './ownScene'

export type Draft = Omit<OwnScene, 'id'>
type Belt = RHYTHMIC_LIGHT_BELT_BRISKO_PROTOCOL
type Scenes = readonly OwnScene[]

/** Every scene gets its id for good: from now on places may change. */
const withIds = (scenes: Scenes): OwnScene[] =>
  scenes.map((scene, index) => ({ ...scene, id: getSceneId(scene, index) }))

/** Changes the list as it is in the cloud at this moment. */
async function changeScenes(belt: Belt, change: (fresh: OwnScene[]) => OwnScene[] | undefined): Promise<boolean> {
  const { data, key } = belt.getCustomizeAllScene()
  let isDone = false
  await LoadingUtil.loading()
  const { error, record } = await changeTag<OwnScene>(belt.thing, key, (fresh) => {
    const next = change(withIds(Array.isArray(fresh) ? fresh : data)) // who has no list yet begins with the common one
    isDone = next !== undefined
    return next as never
  })
  LoadingUtil.hiddenLoading()
  if (error || !isDone) {
    ToastUtil.showToast(I18n.t('OPERATE_FAIL'))
    return false
  }
  belt.setCustomizeAllScene(readOwnScenes(record))
  return true
}

/** Without an id it is a new one. Answers the id once the cloud has it. */
export async function saveOwnScene(belt: Belt, id: number | undefined, draft: Draft): Promise<number | undefined> {
  if (!draft.name.trim()) {
    ToastUtil.showToast(I18n.t('please_enter_scene_name'))
    return undefined
  }
  const newId = id ?? Date.now()
  const isSaved = await changeScenes(belt, (fresh) => {
    const readable = fresh.filter((scene) => scene.diyMode !== undefined || scene.id === id)
    const place = readable.findIndex((scene) => scene.id === newId)
    const next = { ...readable[place], ...draft, id: newId }
    const list = place < 0 ? [...readable, next] : readable.with(place, next)
    return list.length > mostOwnScenes ? undefined : list
  })
  return isSaved ? newId : undefined
}

export const deleteOwnScene = (belt: Belt, id: number): Promise<boolean> =>
  changeScenes(belt, (fresh) => fresh.filter((scene) => scene.id !== id))
