import { isRecord, toList, toText } from '../../../../core/util/outside'
import { readColors, type Triple } from '../../shared/lightScenes'

/** A scene that a user has composed, as the cloud stores it. */
export interface OwnScene {
  id: number
  name: string
  diySpeed: number
  diyBright: number
  /** 0 flashes, 1 breathes, 2 fades, 3 pulses. */
  diyMode: number
  diyRGB: readonly Triple[]
}

export const maxOwnScenes = 8

/**
 * An id made from the scene's content, so that all phones get the same. It is negative, unlike ids that apps create.
 */
function toId(scene: object): number {
  let sum = 0
  for (const letter of JSON.stringify(scene)) sum = (sum * 31 + letter.charCodeAt(0)) % 2 ** 40
  return -1 - sum
}

/**
 * The stored scenes, with the fields that older apps have left out: the transition, and an id made from the content.
 * Unreadable entries stay in their places.
 */
export function withIds(stored: unknown): OwnScene[] {
  const scenes = toList<Partial<OwnScene>>(stored)
  const taken = new Set(scenes.map((scene) => scene?.id))
  return scenes.map((scene) => {
    if (!isRecord(scene)) return scene as unknown as OwnScene
    let id = scene.id ?? toId(scene)
    while (scene.id === undefined && taken.has(id)) id-- // two equal scenes
    taken.add(id)
    return { diyMode: 0, ...scene, id } as OwnScene
  })
}
/** Makes a stored scene safe to show: leaves out a name and colours that can't be read. */
export const readOwnScene = (scene: OwnScene): OwnScene => ({
  ...scene,
  name: toText(scene.name),
  diyRGB: readColors(scene.diyRGB),
})
/** The stored scenes that can be played. */
export const readOwnScenes = (stored: unknown): OwnScene[] =>
  withIds(stored)
    .filter((scene) => isRecord(scene))
    .map(readOwnScene)
