import type { Params } from '../../../things/templates/template'
import type { LightState } from './LightState'
import type { SceneItem } from './SceneGrid'

/** Cold, both together, warm. */
export const whiteTypes = { TYPE_COLD: 1, TYPE_MIDDLE: 2, TYPE_WARM: 3 } as const

/** From warm (0) to cold. */
export const whiteShades: Record<number, number> = { 1: 100, 2: 50, 3: 0 }

/** A lamp that is in one of three ways: one colour, one of three whites, or a scene. */
export interface ModeLamp extends LightState {
  /** 1 cold, 2 both, 3 warm. */
  getColdWarmType(): number
  toWhiteType(type: number): Params
  /** With names in the user's language. */
  getScenes(): readonly SceneItem<number>[]
  /** The one that runs. */
  readonly runningScene: number | undefined
  toScene(scene: number): Params
}
