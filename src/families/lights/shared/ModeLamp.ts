import type { Params } from '../../../things/templates/template'
import type { LightState } from './LightState'
import type { SceneItem } from './SceneGrid'

/** The lamps' numbers for their three whites. */
export const whiteTypes = { TYPE_COLD: 1, TYPE_MIDDLE: 2, TYPE_WARM: 3 } as const

/** Converts a lamp's number for a white to the scale of the pages, from warm (0) to cold (100). */
export const toShade = (type: number): number => 150 - 50 * type
/** The reverse of `toShade`. */
export const toWhiteType = (shade: number): number => (150 - shade) / 50

/** A lamp that shows a colour, one of three whites, or a scene. */
export interface ModeLamp extends LightState {
  /** The lamp's scenes, with names in the user's language. */
  getScenes(): readonly SceneItem<number>[]
  /** The running scene. */
  readonly runningScene: number | undefined
  /** The params that start a scene. */
  toScene(scene: number): Params
}
