import { isRecord, toList, toText } from '../../../../core/util/outside'
import { readColors, type Triple } from '../../shared/lightScenes'

/** A scene that somebody has composed, as the cloud keeps it. */
export interface OwnScene {
  id: number
  name: string
  diySpeed: number
  diyBright: number
  /** 0 flashes, 1 breathes, 2 fades, 3 pulses. */
  diyMode: number
  diyRGB: readonly Triple[]
}

export const mostOwnScenes = 8

/** The same for the same words, on every phone; below 0, where no app draws ids. */
function toId(scene: object): number {
  let sum = 0
  for (const letter of JSON.stringify(scene)) sum = (sum * 31 + letter.charCodeAt(0)) % 2 ** 40
  return -1 - sum
}

/**
 * As they are stored, with what older apps have left out: how a scene changes, and its id, which follows from what it says
 * until the list is written, as others may move it. An entry that is no scene stays where it is.
 */
export function withIds(stored: unknown): OwnScene[] {
  const scenes = toList<Partial<OwnScene>>(stored)
  const taken = new Set(scenes.map((scene) => scene?.id))
  return scenes.map((scene) => {
    if (!isRecord(scene)) return scene as unknown as OwnScene
    let id = scene.id ?? toId(scene)
    while (scene.id === undefined && taken.has(id)) id-- // two that say the same
    taken.add(id)
    return { diyMode: 0, ...scene, id } as OwnScene
  })
}
/** What can be shown of it. */
export const readOwnScene = (scene: OwnScene): OwnScene => ({
  ...scene,
  name: toText(scene.name),
  diyRGB: readColors(scene.diyRGB),
})
/** Those that can be played. */
export const readOwnScenes = (stored: unknown): OwnScene[] =>
  withIds(stored)
    .filter((scene) => isRecord(scene))
    .map(readOwnScene)
