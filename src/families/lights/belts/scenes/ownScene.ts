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

/**
 * As they are stored, with what older apps have left out: how a scene changes, and its id, for which its place stands until
 * the list is written. An entry that is no scene stays where it is.
 */
export const withIds = (stored: unknown): OwnScene[] =>
  toList<Partial<OwnScene>>(stored).map(
    (scene, place) => (isRecord(scene) ? { id: -1 - place, diyMode: 0, ...scene } : scene) as OwnScene,
  )
/** Those that can be played. */
export const readOwnScenes = (stored: unknown): OwnScene[] =>
  withIds(stored)
    .filter(isRecord)
    .map((scene) => ({ ...(scene as OwnScene), name: toText(scene['name']), diyRGB: readColors(scene['diyRGB']) }))
