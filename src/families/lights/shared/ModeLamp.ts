import type { Params } from '../../../things/templates/template'
import type { LightState } from './LightState'
import type { SceneItem } from './SceneGrid'

/** Cold, both together, warm. */
export const whiteTypes = { TYPE_COLD: 1, TYPE_MIDDLE: 2, TYPE_WARM: 3 } as const

/** The three whites: on pages from warm (0) to cold (100), and by the lamps' own numbers. */
export const toShade = (type: number): number => 150 - 50 * type
export const toWhiteType = (shade: number): number => (150 - shade) / 50

/** A lamp that shows a colour, one of three whites, or a scene. */
export interface ModeLamp extends LightState {
  /** With names in the user's language. */
  getScenes(): readonly SceneItem<number>[]
  /** The running scene. */
  readonly runningScene: number | undefined
  toScene(scene: number): Params
}
