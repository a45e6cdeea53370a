import type { Params } from '../../../things/templates/template'
import type { LightState } from './LightState'
import type { SceneItem } from './SceneGrid'

/** Cold, both together, warm. */
export const whiteTypes = { TYPE_COLD: 1, TYPE_MIDDLE: 2, TYPE_WARM: 3 } as const

/** The three whites between warm (0) and cold, as pages have them, and as the lamps number them. */
export const toShade = (type: number): number => 150 - 50 * type
export const toWhiteType = (shade: number): number => (150 - shade) / 50

/** A lamp that is in one of three ways: one colour, one of three whites, or a scene. */
export interface ModeLamp extends LightState {
  /** With names in the user's language. */
  getScenes(): readonly SceneItem<number>[]
  /** The one that runs. */
  readonly runningScene: number | undefined
  toScene(scene: number): Params
}
